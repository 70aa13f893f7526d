namespace Swoonly.Game;

public static partial class Utilities
{
    public static SceneObject? GetChildWithName(SceneObject rootTransform, string transformName) =>
        rootTransform.Children.FirstOrDefault(c => c.Name == transformName);

    public static SceneObject? GetTransformFromPath(SceneObject rootTransform, string path)
    {
        var at = rootTransform;
        foreach (var step in path.Split('/'))
        {
            if (GetChildWithName(at, step) is not { } next)
            {
                Log.Error($"No transform found for: {path}  at: {step}");
                return null;
            }
            at = next;
        }
        return at;
    }

    public static void OpenPrivacyPolicy() => LegalPages.Open("privacy.html");
    public static void OpenTermsOfUse() => LegalPages.Open("termsofuse.html");
    public static void OpenPrivacyPolicyPartners() => LegalPages.Open("privacy.html#third-party");

    public static bool IsValidEmail(string? email) => email is { Length: >= 3 } && email.Contains('@');

    /// <summary>Every element leaves its place.</summary>
    public static void Shuffle<T>(T[] array)
    {
        for (var i = array.Length - 1; i > 0; i--)
        {
            var j = Chance.Range(0, i);
            (array[i], array[j]) = (array[j], array[i]);
        }
    }
}
