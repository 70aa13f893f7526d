namespace Swoonly.Game;

public sealed partial class PhoneModel
{
    /// <summary>One entry of a chat.</summary>
    public class PhoneMessage
    {
        const float ImpatientTime = 30;

        internal string _message = "";
        internal string _alternateMessage = "";
        internal float _time;

        public short Id { get; internal set; }
        public PhoneModel Girl { get; internal init; } = null!;

        /// <summary>Set on the two texts of a reply.</summary>
        public PhoneResponse? Parent { get; internal set; }
        public PhoneMessage? NextMessage { get; internal set; }
        public bool NewConversation { get; internal set; }
        public int ConversationId { get; internal set; }

        /// <summary>Seconds after the entry before it. Whoever bought Riraz need not wait for her.</summary>
        public float Time => Girl.Id == Riraz && KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.Riraz) ? Math.Min(_time, ImpatientTime) : _time;

        public bool HasMessage => _message.Length > 0;
        public bool HasAlternateMessage => _alternateMessage.Length > 0;

        /// <summary>Whether the entry is a line of a recorded call.</summary>
        public bool IsPhoneCall(PhoneModel girl) => girl.Id switch
        {
            Nova => Id is >= 150 and <= 261,
            Renee => Id is >= 169 and <= 237,
            Mallory => Id is >= 16 and <= 125,
            _ => false,
        };

        public string GetEnglishMessage() => _message;

        public string GetTranslatedMessage(PhoneModel girl) =>
            Parent != null ? GetTranslatedResponse(girl, Parent) : Translated(girl, Id, HasAlternateMessage ? 6 : 2, _message);

        public string GetTranslatedAlternateMessage(PhoneModel girl) => Translated(girl, Id, 8, _alternateMessage);

        public string GetTranslatedResponse(PhoneModel girl, PhoneResponse response) =>
            this == response.Response2 ? Translated(girl, response.Id, 4, _message) : girl.InThisYear(Translated(girl, response.Id, 0, _message));

        /// <summary>
        /// Plays the recorded line of a call, and lets the next one wait until it was heard. Only the open chat does this: whoever just
        /// looks a text up must not start a voice.
        /// </summary>
        /// <param name="girl">Who calls.</param>
        /// <param name="column">Where the line stands in her sheet.</param>
        /// <param name="text">The line, for a voice that was not recorded.</param>
        public void PlayAudio(PhoneModel girl, string column, string text)
        {
            if (!IsPhoneCall(girl) || girl.Voice is not { } speaker) return;
            var played = Voiceover.Play(speaker, Voiceover.BundleType.Special, $"{speaker.ToLowerFriendlyString()}_{Id}_{column}", 0, text)
                || (column == "D" && Voiceover.Play(speaker, Voiceover.BundleType.Special, $"{speaker.ToLowerFriendlyString()}_{Id}_I", 0, text));
            if (!played) Log.Error($"Could not find clip {Id} column {column}");
            // What she writes later has a time of its own.
            if (NextMessage?.IsPhoneCall(girl) != true) return;
            NextMessage._time = played ? Voiceover.GetClipDuration() + 1 : ReadingTime(text);
        }

        public override string ToString() => $"{Id}:{_message}";

        // Without its recording a call goes on at the pace of reading.
        static float ReadingTime(string text) => Math.Max(2, text.Length * 0.06f);

        static string Translated(PhoneModel girl, short id, int suffix, string english) => Translations.SelectedLanguage == Translations.Language.English
            ? english
            : Translations.TryGetTranslation($"{GetTranslationId(girl.Name, girl.Id).ToLowerInvariant()}_{id}_{suffix}") is { Length: > 0 } text ? text : english;
    }

    /// <summary>The player's choice between two replies, or a single button.</summary>
    public sealed class PhoneResponse : PhoneMessage
    {
        public PhoneMessage Response1 { get; internal set; } = null!;
        public PhoneMessage Response2 { get; internal set; } = null!;
    }

    public sealed class PhoneImage : PhoneMessage
    {
        public string SpriteName1 { get; internal init; } = "";

        /// <summary>Shown instead when the player's last choice was the second reply.</summary>
        public string SpriteName2 { get; internal init; } = "";
        public bool FromPlayer { get; internal init; }
        public bool InGallery { get; internal init; } = true;
    }
}
