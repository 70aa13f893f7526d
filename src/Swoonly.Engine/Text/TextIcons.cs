namespace Swoonly.Engine;

/// <summary>The pictures that stand inside texts, on one sheet. A season's currency replaces the diamond in every text at once.</summary>
public sealed class TextIcons(Texture sheet, int columns, int rows)
{
    public Texture Sheet { get; } = sheet;
    public int Columns { get; } = columns;
    public int Rows { get; } = rows;

    public static TextIcons? Current
    {
        get => Host.Current.TextIcons;
        set
        {
            Host.Current.TextIcons = value;
            Changes.Looks();
        }
    }
}
