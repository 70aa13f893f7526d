namespace Swoonly.Game;

/// <summary>Builds a contact's chat from its sheet. A bad row is reported and left out.</summary>
sealed class PhoneScriptReader(PhoneModel contact)
{
    /// <summary>"Sprite" or "Hidden" and one more character stand before a picture's name.</summary>
    const int PictureMark = 7;
    const int AlternateColumn = 10;
    const float FastestAnswer = 2;

    bool opensConversation;

    public void Read(List<string[]> rows)
    {
        for (var i = 1; i < rows.Count; i++)
        {
            var row = rows[i];
            if (Cell(row, 3) == "" && Cell(row, 1) == "" && Cell(row, 8) == "") return;
            if (Cell(row, 1) == "-")
            {
                opensConversation = true;
                continue;
            }
            try
            {
                var id = row.Short(0);
                var message = Cell(row, 1) == "" ? FromGirl(row) : FromPlayer(row);
                message.Id = id;
                message._time = Delay(id, row, i);
                Append(message);
            }
            catch (SheetException e)
            {
                Log.Error($"[PhoneModel] {PhoneModel.GetTranslationId(contact.AssetBundle, contact.Id)}.csv, line {i + 1}: {e.Message}");
            }
        }
    }

    void Append(PhoneModel.PhoneMessage message)
    {
        var before = contact.Messages.LastOrDefault();
        message.NewConversation = opensConversation;
        message.ConversationId = (before?.ConversationId ?? 0) + (opensConversation && before != null ? 1 : 0);
        opensConversation = false;
        before?.NextMessage = message;
        // Nobody answers in the same breath.
        if (before is PhoneModel.PhoneResponse) message._time = Math.Max(FastestAnswer, message._time);
        if (message is PhoneModel.PhoneImage { InGallery: true }) contact.SpriteCount++;
        contact.Messages.Add(message);
    }

    PhoneModel.PhoneMessage FromGirl(string[] row)
    {
        var (text, other, alternate) = (Cell(row, 3), Cell(row, 8), Cell(row, AlternateColumn));
        if (PhoneModel.StartsWithSprite(text)) return Picture(text);
        if (PhoneModel.StartsWithSprite(other))
            return alternate.Length >= PictureMark ? Picture(other, alternate[PictureMark..]) : throw new SheetException($"{other} has no second picture");
        if (PhoneModel.StartsWithHidden(text)) return Picture(text);
        if (other == "") return Plain(text);
        if (row.Length <= AlternateColumn) throw new SheetException($"\"{other}\" has no alternate text");
        return new PhoneModel.PhoneMessage { Girl = contact, _message = other, _alternateMessage = alternate };
    }

    PhoneModel.PhoneMessage FromPlayer(string[] row)
    {
        var first = Cell(row, 1);
        if (PhoneModel.StartsWithSprite(first) || PhoneModel.StartsWithHidden(first)) return Picture(first, fromPlayer: true);
        var response = new PhoneModel.PhoneResponse { Girl = contact, Response1 = Plain(first), Response2 = Plain(Cell(row, 5)) };
        response.Response1.Parent = response.Response2.Parent = response;
        return response;
    }

    PhoneModel.PhoneMessage Plain(string text) => new() { Girl = contact, _message = text };

    PhoneModel.PhoneImage Picture(string cell, string second = "", bool fromPlayer = false) =>
        new() { Girl = contact, SpriteName1 = cell[PictureMark..], SpriteName2 = second, FromPlayer = fromPlayer, InGallery = PhoneModel.StartsWithSprite(cell) };

    float Delay(short id, string[] row, int index)
    {
        // Recorded calls set their own pace while they are heard.
        var isRecorded = contact.Id switch { PhoneModel.Nova => id is >= 151 and <= 261, PhoneModel.Renee => id is >= 170 and <= 237, PhoneModel.Mallory => id is >= 16 and <= 124, _ => false };
        if (isRecorded) return 0;
        if (int.TryParse(Cell(row, 7), out var seconds)) return seconds;
        Log.Error($"{contact.Name} fling {Cell(row, 7)} (row {index}) contained bad data");
        return 0;
    }

    static string Cell(string[] row, int column) => column < row.Length ? row[column] : "";
}
