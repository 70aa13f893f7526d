namespace Swoonly.Game;

/// <summary>Which voices are loaded: the guide's, the present girl's, and those of a story or a call.</summary>
public sealed partial class Voiceover
{
    const string Guide = "vezara/audio_intro";

    VoiceBank? _vezaraBundle;
    VoiceBank? _girlBundle;
    VoiceBank? _specialBundle;

    /// <summary>Only the last one asked for arrives.</summary>
    int girlLoads;

    VoiceBank? CurrentBank => _currentBundleType switch { BundleType.Tutorial => _vezaraBundle, BundleType.Special => _specialBundle, _ => _girlBundle };

    public static void LoadBundle(Girl? girl)
    {
        if (girl != null) LoadBundle(girl.GirlName);
    }

    public static void LoadBundle(Balance.GirlName girl) => Current?.Load(girl);

    /// <param name="girl">Who is about to speak.</param>
    /// <param name="force">Also while voices are switched off or were not bought.</param>
    public static IEnumerator LoadSpecialBundle(Balance.GirlName girl, bool force) => Current?.LoadSpecial(Current.GetBundleName(girl), girl, force) ?? Nothing();

    /// <summary>Some who speak are no girls of the game.</summary>
    public static IEnumerator LoadSpecialBundle(string girlName, bool force)
    {
        var girl = Utilities.GirlFromString(girlName);
        return Current?.LoadSpecial(girl == Balance.GirlName.Unknown ? Current.GetBundleName(girlName.ToLowerInvariant()) : Current.GetBundleName(girl), girl, force) ?? Nothing();
    }

    public static void UnloadSpecialBundle(Balance.GirlName girl, bool forceUnload) => Current?.UnloadSpecial(girl, forceUnload);
    public static void UnloadSpecialBundle(string girlName, bool forceUnload) => UnloadSpecialBundle(Utilities.GirlFromString(girlName), forceUnload);

    public string GetBundleName(Balance.GirlName girl) => girl == Balance.GirlName.VezaraIntro ? Guide : GetBundleName(girl.ToLowerFriendlyString());

    public string GetBundleName(string girlName)
    {
        var name = girlName + "/audio" + (_cellphoneActive ? "_pf" : "");
        if (Universe.PES) return PesManager.PesTheme is not { Length: > 0 } theme || (theme == "spooky" && girlName != "vaviduvev") ? name : $"{name}_{theme}";
        if (girlName != "bearverly") return name;
        return name + (Girl.FindGirl(Balance.GirlName.Bearverly) is { IsLover: false } ? "_bear" : "_human");
    }

    /// <summary>Fetches ahead what the player may want to hear.</summary>
    public static void CacheBundles()
    {
        Current?.CacheAll();
    }

    void CacheAll()
    {
        if (!HasVolume) return;
        var names = HasVoiceBundle
            ? Universe.GirlList.Values.Select(static g => g.GirlName).Where(static g => g is not Balance.GirlName.Velvora && (g < Balance.GirlName.Zovir || Girls.IsUnlocked(g)))
            : MobileDlcGirlList.Where(Girls.IsUnlocked);
        foreach (var girl in names.ToArray()) Cache(GetBundleName(girl));
        if (HasVoiceBundle) Cache(Guide);
    }

    void Load(Balance.GirlName girl)
    {
        girlLoads++;
        _dlcGirlActive = MobileDlcGirlList.Contains(girl);
        if (!IsEnabled)
        {
            Silence();
            UnloadGirl();
            return;
        }
        var name = GetBundleName(girl);
        if (_girlBundle?.Name == name) return;
        UnloadGirl();
        _girlQueuedData = default;
        ForgetLast();
        if (Universe.PES) return;
        var load = girlLoads;
        Fetch(name, bank =>
        {
            if (load != girlLoads)
            {
                bank?.Close();
                return;
            }
            _girlBundle = bank;
            PlayQueuedId(girl, BundleType.Girl);
        });
    }

    void LoadGuide()
    {
        if (HasVoiceBundle && _vezaraBundle == null) Fetch(Guide, bank =>
        {
            _vezaraBundle = bank;
            PlayQueuedId(Balance.GirlName.VezaraIntro, BundleType.Tutorial);
        });
    }

    IEnumerator LoadSpecial(string name, Balance.GirlName girl, bool force)
    {
        _otherQueuedData = default;
        if (!IsEnabled && !force) yield break;
        if (_girlBundle?.Name == name) _specialBundle = _girlBundle;
        else
        {
            var arrived = false;
            Fetch(name, bank => (_specialBundle, arrived) = (bank, true));
            yield return Wait.Until(() => arrived);
        }
        _currentBundleType = BundleType.Special;
        PlayQueuedId(girl, BundleType.Special);
    }

    void UnloadSpecial(Balance.GirlName girl, bool forceUnload)
    {
        // She goes on talking while the guide arrives.
        if (girl != Balance.GirlName.Dadive) Silence();
        var current = Girls.CurrentGirl?.GirlName;
        if (current is { } shown) _dlcGirlActive = MobileDlcGirlList.Contains(shown);
        if (!forceUnload && girl == current && _girlBundle == null && _specialBundle?.Name == GetBundleName(girl)) _girlBundle = _specialBundle;
        else if (_specialBundle != _girlBundle) _specialBundle?.Close();
        _specialBundle = null;
        _otherQueuedData = default;
        _currentBundleType = BundleType.Girl;
    }

    public void UnloadGirl()
    {
        if (_girlBundle != _specialBundle) _girlBundle?.Close();
        _girlBundle = null;
    }

    public void UnloadAll()
    {
        UnloadGirl();
        _specialBundle?.Close();
        _vezaraBundle?.Close();
        _specialBundle = _vezaraBundle = null;
    }

    /// <summary>Who was never recorded has a bank all the same.</summary>
    static void Fetch(string name, Action<VoiceBank?> arrived)
    {
        if (GameState.AssetManager is { } bundles && bundles.IsInManifest(name))
            bundles.GetBundle(name, downloadWithoutPrompt: false, bundle => arrived(bundle == null ? null : new VoiceBank(name, bundle)));
        else arrived(new VoiceBank(name, null));
    }

    static void Cache(string name)
    {
        if (GameState.AssetManager is { } bundles && bundles.IsInManifest(name) && !bundles.IsCached(name))
            bundles.GetBundle(name, downloadWithoutPrompt: false, bundle => bundles.UnloadBundle(bundle));
    }

    static IEnumerator Nothing() { yield break; }
}
