using System.Text.Json;

namespace Swoonly.Game;

/// <summary>Texts of a season by id and language code, as its bundle brings them.</summary>
public sealed class AssetBundleLocalizationData
{
    Dictionary<string, Dictionary<string, string>> texts = [];

    public void ParseJSON(string jsonString)
    {
        try
        {
            texts = JsonSerializer.Deserialize<Dictionary<string, Dictionary<string, string>>>(jsonString) ?? texts;
        }
        catch (JsonException)
        {
            Log.Error("Failed to parse JSON");
        }
    }

    /// <summary>English serves where a language has no text.</summary>
    public bool TryGetTranslation(string textId, string languageCode, out string? result)
    {
        result = null;
        if (texts.GetValueOrDefault(textId) is not { } byLanguage) return false;
        result = new[] { languageCode, "en" }.Select(c => byLanguage.GetValueOrDefault(c)).FirstOrDefault(static t => !string.IsNullOrEmpty(t));
        return result != null;
    }
}
