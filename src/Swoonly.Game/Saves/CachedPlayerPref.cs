namespace Swoonly.Game;

/// <summary>One save key under which an object keeps a value.</summary>
public sealed class CachedPlayerPref(string name)
{
    public void SetInt(int value) => PlayerPrefs.SetInt(name, value);
    public void SetFloat(float value) => PlayerPrefs.SetFloat(name, value);
    public void SetLong(long value) => PlayerPrefs.SetLong(name, value);
    public string GetString(string defaultValue) => PlayerPrefs.GetString(name, defaultValue);
    public long GetLong(long defaultValue) => PlayerPrefs.GetLong(name, defaultValue);
}
