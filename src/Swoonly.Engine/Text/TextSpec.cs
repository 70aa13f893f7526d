namespace Swoonly.Engine;

/// <summary>Everything that decides how a text is laid out.</summary>
readonly record struct TextSpec(string Text, bool Tags, Font Font, float Size, int Weight, bool Narrow, float LineHeight, float? Width, TextAlign Align, int? MostLines);
