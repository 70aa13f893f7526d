namespace Swoonly.Game;

/// <summary>Some prefer to talk.</summary>
public sealed partial class Cellphone
{
    const double PickingUp = 2;

    bool inCall;
    float callTime;

    static bool IsCall(PhoneModel.PhoneMessage entry) => (int)entry.Time == Ringing;

    void ShowIncomingCall()
    {
        Object.Write(Messenger + "/Incoming Call/Name", Translations.GetCellphoneName(CurrentGirl!));
        Object.Find<Image>(Messenger + "/Incoming Call/Icon")?.Sprite = IconOf(CurrentGirl!);
        Object.Show(Messenger + "/Incoming Call", true);
        // A picture that somebody looks at would hide who calls.
        if (IsOpen("Phone UI/Full Image")) BackArrow();
    }

    public void AcceptCall()
    {
        if (message != null && ((int)currentTime == Ringing || IsCall(message)))
        {
            callTime = 0;
            currentTime = PickingUp;
        }
        Object.Show(Messenger + "/Incoming Call", false);
    }

    /// <summary>The clock of a call runs as long as she talks, and a computer that sleeps hears nothing.</summary>
    void UpdateCall()
    {
        var isTalking = message!.IsPhoneCall(CurrentGirl!) && !IsOpen(Messenger + "/Incoming Call");
        if (isTalking != inCall)
        {
            inCall = isTalking;
            callTime = 0;
            Object.Show(Messenger + "/Call", inCall);
            Object.Write(Messenger + "/Call/Name", Translations.GetCellphoneName(CurrentGirl!));
        }
        if (!inCall) return;
        callTime += Time.Delta;
        Object.Write(Messenger + "/Call/Counter", $"{(int)callTime / 60}:{(int)callTime % 60:D2}");
    }
}
