using System.Buffers.Binary;

namespace Swoonly.Game;

public sealed partial class PhoneModel
{
    /// <summary>How far a chat has come, and which replies were chosen: a few bytes, one bit for each choice.</summary>
    public sealed class PhonePrefs
    {
        /// <summary>The last token of a chat that has ended or waits for its next conversation.</summary>
        public const int Paused = -4;

        /// <summary>Tokens of the replies. Every other entry that was shown is 0.</summary>
        public const int FirstReply = -1;
        public const int SecondReply = -2;

        /// <summary>The path told no time.</summary>
        const int NoTime = int.MaxValue;
        const int HeadSize = 8;

        // Honey's chat once ended one entry earlier.
        const ushort HoneysOldEnd = 459;

        public ushort NumMessages { get; private set; }
        public ushort NumChoices { get; private set; }
        public byte[] PlayerChoices { get; private set; } = [];

        /// <summary>Seconds until the next entry, or <see cref="Paused"/>.</summary>
        public int CurrentTime { get; private set; }

        public int Size => HeadSize + PlayerChoices.Length;

        /// <summary>How many tokens the path has, without building it.</summary>
        public int Tokens => NumMessages == 0 ? 0 : CurrentTime is Paused or NoTime ? NumMessages : NumMessages + 1;

        /// <summary>What cannot be read ends the path.</summary>
        public static PhonePrefs FromOldSave(string path) =>
            Of([.. path.Split(Separator).Select(static t => int.TryParse(t, out var token) ? token : (int?)null).TakeWhile(static t => t != null).Select(static t => t!.Value)]);

        /// <param name="tokens">One for each entry that was shown, and the seconds until the next one.</param>
        internal static PhonePrefs Of(int[] tokens)
        {
            if (tokens.Length == 0) return new();
            var choices = tokens.Where(static t => t < 0).ToArray();
            var prefs = new PhonePrefs
            {
                CurrentTime = tokens[^1] >= 0 ? tokens[^1] : tokens.Contains(Paused) ? Paused : NoTime,
                NumMessages = (ushort)(tokens.Take(tokens.Length - 1).Count(static t => t <= 0) + (tokens[^1] < 0 ? 1 : 0)),
                NumChoices = (ushort)choices.Length,
                PlayerChoices = new byte[(choices.Length + 7) / 8],
            };
            for (var i = 0; i < choices.Length; i++)
                if (choices[i] == SecondReply) prefs.PlayerChoices[i / 8] |= (byte)(1 << i % 8);
            return prefs;
        }

        public string ToOldSave(PhoneModel girl)
        {
            if (NumMessages == 0) return "";
            var tokens = new List<int>(NumMessages + 1);
            var message = girl.FirstMessage;
            var choice = 0;
            while (tokens.Count < NumMessages)
            {
                tokens.Add(message is PhoneResponse && choice < NumChoices ? Chosen(choice++) : 0);
                message = message?.NextMessage ?? message;
            }
            if (CurrentTime == Paused) tokens[^1] = Paused;
            else if (CurrentTime != NoTime) tokens.Add(CurrentTime);
            return string.Join(Separator, tokens);
        }

        /// <summary>A damaged record counts as a chat that has not begun.</summary>
        internal static PhonePrefs Read(string text, short girl)
        {
            if (text.Length == 0) return new();
            var data = new byte[text.Length];
            if (!Convert.TryFromBase64String(text, data, out var size) || size < HeadSize)
            {
                Log.Error("[PhonePrefs] the record of a chat is damaged");
                return new();
            }
            var messages = BinaryPrimitives.ReadUInt16LittleEndian(data);
            return new()
            {
                NumMessages = girl == Honey && messages == HoneysOldEnd ? (ushort)(messages + 1) : messages,
                NumChoices = BinaryPrimitives.ReadUInt16LittleEndian(data.AsSpan(2)),
                CurrentTime = BinaryPrimitives.ReadInt32LittleEndian(data.AsSpan(4)),
                PlayerChoices = data[HeadSize..size],
            };
        }

        internal string Write()
        {
            var data = new byte[Size];
            BinaryPrimitives.WriteUInt16LittleEndian(data, NumMessages);
            BinaryPrimitives.WriteUInt16LittleEndian(data.AsSpan(2), NumChoices);
            BinaryPrimitives.WriteInt32LittleEndian(data.AsSpan(4), CurrentTime);
            PlayerChoices.CopyTo(data, HeadSize);
            return Convert.ToBase64String(data);
        }

        internal int Chosen(int choice) => choice / 8 < PlayerChoices.Length && (PlayerChoices[choice / 8] & 1 << choice % 8) != 0 ? SecondReply : FirstReply;
    }
}
