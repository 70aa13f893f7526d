namespace Swoonly.Engine;

/// <summary>Everything that decides how a text is laid out.</summary>
/// <param name="Width">Where lines end; null: only where the text says so.</param>
/// <param name="MostLines">What comes after them is replaced by "…"; null: any number.</param>
readonly record struct TextSpec(string Text, bool Tags, Font Font, float Size, int Weight, bool Narrow, float LineHeight, float? Width, TextAlign Align, int? MostLines);
