namespace Swoonly.Game;

/// <summary>Which sources the program was built from.</summary>
public static class HashData
{
    const int Digits = 32;

    /// <summary>The first digits of the commit; zeros for a build outside a checkout.</summary>
    public static readonly string RecentGitHash = App.Revision.PadRight(Digits, '0')[..Digits];
}
