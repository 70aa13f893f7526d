namespace Swoonly.Game;

public sealed partial class Achievements
{
    /// <summary>One entry of a ladder.</summary>
    public sealed class Achievement(AchievementModel data, AchievementType type, int bit, CheckAchievement check)
    {
        string saveKey = "";
        int categoryIndex = -1;

        public AchievementModel Data { get; } = data;
        public AchievementType Type { get; } = type;
        public CheckAchievement Check { get; } = check;
        public Sprite? Icon { get; set; }

        /// <summary>Its bit: the place of its row among those of the category.</summary>
        public int Index { get; } = bit;

        public int CategoryIndex
        {
            get => categoryIndex;
            internal set
            {
                categoryIndex = value;
                saveKey = $"ACH{value}";
            }
        }

        public int Diamonds => Data.Reward;
        public string Localization => $"achievements_{Data.Localization}";
        public string Title => Translate("_0", Data.Name);
        public string Text => Data.Description == Data.Notification ? Translate("_2", Data.Notification) : Translate("_1", Data.Description);
        public string Notification => Translate("_2", Data.Notification);

        public bool Complete() => (PlayerPrefs.GetInt(saveKey) & 1 << Index) != 0;

        string Translate(string part, string english) => Data.Localization == 0 ? english : Translations.GetTranslation(Localization + part, english);
    }
}
