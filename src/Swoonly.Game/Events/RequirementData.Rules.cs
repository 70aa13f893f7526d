namespace Swoonly.Game;

/// <summary>What its numbers mean, and who is too old or too new for it.</summary>
public sealed partial class RequirementData
{
    public int GetID(int index) => ids != null && index >= 0 && index < ids.Length ? ids[index] : -1;
    public int GetMinClientVersion() => GetID(0);
    public int GetCompletedLTEID() => GetID(1);
    public int GetMaxClientVersion() => GetID(2);
    public int GetMinApiLevel() => GetID(3);
    public int GetMaxApiLevel() => GetID(4);

    /// <summary>The middle number of the program's version.</summary>
    public static int GetClientVersion() => Version.TryParse(App.Version, out var version) ? version.Minor : -1;

    public bool IsClientVersionValid(HideEventRequirement flag) => GetClientVersion() is >= 0 and var version && flag switch
    {
        HideEventRequirement.MaxClientVersion => version <= GetMaxClientVersion(),
        HideEventRequirement.MinClientVersion => version >= GetMinClientVersion(),
        _ => false,
    };

    public bool IsApiLevelValid(HideEventRequirement flag) => flag switch
    {
        HideEventRequirement.MaxApiLevel => MobileFeaturesUtil.GetSDKInt() <= GetMaxApiLevel(),
        HideEventRequirement.MinApiLevel => MobileFeaturesUtil.GetSDKInt() >= GetMinApiLevel(),
        _ => false,
    };
}
