namespace Swoonly.Game;

public enum AgeSignalsStatusType { UNSPECIFIED, SHARED, NOT_SHARED, VERIFICATION_REQUIRED }

public enum AgeRangeSourceType { NONE = -1, UNSPECIFIED, TIER_A, TIER_B, TIER_C, TIER_D }

public enum SignificantChangeStatusType { NONE = -1, UNSPECIFIED, APPROVED, PENDING, DECLINED }

public enum AgeSignalsErrorCode
{
    NO_ERROR = 0, API_NOT_AVAILABLE = -1, PLAY_STORE_NOT_FOUND = -2, NETWORK_ERROR = -3, PLAY_SERVICES_NOT_FOUND = -4, CANNOT_BIND_TO_SERVICE = -5,
    PLAY_STORE_VERSION_OUTDATED = -6, PLAY_SERVICES_VERSION_OUTDATED = -7, CLIENT_TRANSIENT_ERROR = -8, APP_NOT_OWNED = -9, SDK_VERSION_OUTDATED = -10, INTERNAL_ERROR = -100,
}

/// <summary>What the app store knows of the player's age. Written and read as JSON under these names.</summary>
public record struct AgeSignalsResultData()
{
    public AgeSignalsStatusType ageSignalsStatus { get; set; }
    public AgeRangeSourceType ageRangeSource { get; set; }

    /// <summary>−1 for none, like the upper end.</summary>
    public int ageLower { get; set; } = -1;
    public int ageUpper { get; set; } = -1;
    public SignificantChangeStatusType significantChangeStatus { get; set; }
    public string? installId { get; set; }

    /// <summary>Milliseconds since 1970; 0 for none.</summary>
    public long significantChangeApprovalDate { get; set; }

    [System.Text.Json.Serialization.JsonIgnore]
    public DateTime SignificantChangeApprovalDate
    {
        readonly get => significantChangeApprovalDate <= 0 ? DateTime.MinValue : DateTimeOffset.FromUnixTimeMilliseconds(significantChangeApprovalDate).LocalDateTime;
        set => significantChangeApprovalDate = value == DateTime.MinValue ? 0 : new DateTimeOffset(value).ToUnixTimeMilliseconds();
    }

    [System.Text.Json.Serialization.JsonIgnore]
    public readonly bool IsShared => ageSignalsStatus == AgeSignalsStatusType.SHARED;
    [System.Text.Json.Serialization.JsonIgnore]
    public readonly bool IsNotShared => ageSignalsStatus == AgeSignalsStatusType.NOT_SHARED;
    [System.Text.Json.Serialization.JsonIgnore]
    public readonly bool RequiresVerification => ageSignalsStatus == AgeSignalsStatusType.VERIFICATION_REQUIRED;
}

public readonly record struct AgeSignalsError(AgeSignalsErrorCode errorCode, string message)
{
    public bool IsRetryable =>
        errorCode is AgeSignalsErrorCode.INTERNAL_ERROR or (>= AgeSignalsErrorCode.CLIENT_TRANSIENT_ERROR and <= AgeSignalsErrorCode.API_NOT_AVAILABLE);
}

public sealed class AgeSignalsVerificationException(AgeSignalsErrorCode code, string message) : Exception(message)
{
    public AgeSignalsErrorCode ErrorCode { get; } = code;
}
