namespace Swoonly.Game;

public enum ReviewErrorCode { NoError, ErrorRequestingFlow, ErrorLaunchingFlow, PlayStoreNotFound }

public enum UpdateAvailability { Unknown, UpdateNotAvailable, UpdateAvailable, DeveloperTriggeredUpdateInProgress }

public enum AppUpdateStatus { Unknown, Pending, Downloading, Downloaded, Installing, Installed, Failed, Canceled }

public enum AppUpdateErrorCode
{
    NoError, NoErrorPartiallyAllowed, ErrorUnknown, ErrorApiNotAvailable, ErrorInvalidRequest, ErrorUpdateUnavailable, ErrorUpdateNotAllowed,
    ErrorDownloadNotPresent, ErrorUpdateInProgress, ErrorInternalError, ErrorUserCanceled, ErrorUpdateFailed, ErrorPlayStoreNotFound, ErrorAppNotOwned,
}

public sealed record AppUpdateInfo(UpdateAvailability Availability, AppUpdateStatus Status);

public sealed record AppUpdateResult(AppUpdateStatus Status, AppUpdateErrorCode Error);

/// <summary>The shop from which a phone has the game.</summary>
public interface IAppStore
{
    /// <summary>Whether anything was shown or written stays the store's secret.</summary>
    Task<ReviewErrorCode> Review();

    /// <summary>Null when it can't be asked.</summary>
    Task<AppUpdateInfo?> GetUpdateInfo();

    /// <param name="immediate">The game waits behind the store's own screen, which starts it anew. Otherwise play goes on.</param>
    Task<AppUpdateResult> StartUpdate(bool immediate);

    /// <summary>Installs what was downloaded and starts the game anew. An answer means that it did not.</summary>
    Task<AppUpdateErrorCode> CompleteUpdate();
}
