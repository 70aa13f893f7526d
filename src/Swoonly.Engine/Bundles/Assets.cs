namespace Swoonly.Engine;

/// <summary>Pictures, sounds, fonts, styles and templates that ship with the program, by the names that scene files use.</summary>
public static class Assets
{
    public static T? Find<T>(string name) where T : class => Host.Current.Assets.Find<T>(name);
}
