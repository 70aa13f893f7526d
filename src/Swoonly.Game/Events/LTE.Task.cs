namespace Swoonly.Game;

/// <summary>Limited-time events.</summary>
public static class LTE
{
    /// <summary>One task of one day. It only moves forward: not started, running, complete, claimed.</summary>
    public sealed class Task(TaskData? taskData)
    {
        /// <summary>Null when the sheet has no such task.</summary>
        public TaskData? TaskData { get; } = taskData;

        /// <summary>In ticks of the server's time; 0 is not started.</summary>
        public long DateStart { get; set; }
        public bool Complete { get; set; }
        public bool Claimed { get; set; }

        public bool IsRunning => DateStart != 0 && !Complete;
        public bool IsToken => TaskData?.RewardType == TaskManager.TaskRewardType.EventToken;

        const int SecondsPerDiamond = 300;

        int TotalSeconds => (int)(TaskData?.Duration.TotalSeconds ?? 0);

        public int ElapsedSeconds(DateTime now) => (int)Math.Clamp((now.Ticks - DateStart) / TimeSpan.TicksPerSecond, 0, int.MaxValue);
        public int SecondsLeft(DateTime now) => TotalSeconds - ElapsedSeconds(now);
        public float Progress(DateTime now) => TotalSeconds == 0 ? 1 : Math.Min(1, ElapsedSeconds(now) / (float)TotalSeconds);

        /// <summary>Time that has begun counts whole. A task that pays diamonds costs what it pays.</summary>
        public int FinishPrice(DateTime now) =>
            TaskData?.RewardType == TaskManager.TaskRewardType.Diamond ? TaskData.RewardAmount : (Math.Max(0, SecondsLeft(now)) + SecondsPerDiamond - 1) / SecondsPerDiamond;

        public void Finish() => Complete = Claimed = true;

        public void StoreState(string taskPrefix)
        {
            PlayerPrefs.SetLong(taskPrefix + "Start", DateStart);
            PlayerPrefs.SetInt(taskPrefix + "Complete", Complete ? 1 : 0);
            PlayerPrefs.SetInt(taskPrefix + "Claimed", Claimed ? 1 : 0);
        }

        public void LoadState(string taskPrefix)
        {
            DateStart = PlayerPrefs.GetLong(taskPrefix + "Start", DateStart);
            Complete = PlayerPrefs.GetInt(taskPrefix + "Complete") == 1;
            Claimed = PlayerPrefs.GetInt(taskPrefix + "Claimed") == 1;
        }

        /// <summary>What the reward is called, without its amount.</summary>
        public string ToDescriptiveString() => TaskData?.RewardType switch
        {
            TaskManager.TaskRewardType.Cash => Translations.GetTranslation("limited_time_events_money", "Money"),
            TaskManager.TaskRewardType.Hobby => Translations.GetTranslation("limited_time_events_18_1", "Minute Hobby Skip"),
            TaskManager.TaskRewardType.Reset => Translations.statsTransResetBoost,
            TaskManager.TaskRewardType.Diamond when TaskData.RewardAmount < 2 => Translations.GetTranslation("limited_time_events_44_0", "Diamond"),
            TaskManager.TaskRewardType.Diamond => Translations.GetTranslation("text_diamonds", "Diamonds"),
            TaskManager.TaskRewardType.Time => Translations.GetTranslation("limited_time_events_41_0", "Minute Time Skip"),
            TaskManager.TaskRewardType.TimeBlock when TaskData.RewardAmount > 1 => Translations.GetTranslation("everything_else_121_2", "Time Blocks"),
            TaskManager.TaskRewardType.TimeBlock => Translations.GetTranslation("text_time_block", "Time Block"),
            TaskManager.TaskRewardType.EventToken => Translations.GetTranslation("limited_time_events_3_0", "Event Token"),
            TaskManager.TaskRewardType.Job => Translations.GetTranslation("limited_time_events_18_2", "Hour Job Skip"),
            _ => "",
        };

        public override string ToString() => $"Task {TaskData?.Name} is {(Complete ? "Complete" : "Incomplete")}.";
    }
}
