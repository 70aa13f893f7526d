namespace Swoonly.Game;

/// <summary>Does what the script asks of her while she is shown.</summary>
public sealed class SpineAnimationHandler : Component
{
    const int PoseTrack = 2;
    const int MotionTrack = 3;

    public DialogueManager? Manager { get; set; }

    Figure? Figure => Object.Get<Figure>();

    protected override void OnEnabled() => Manager?.OnAnimationChange.Add(OnAnimationChange);
    protected override void OnDisabled() => Manager?.OnAnimationChange.Remove(OnAnimationChange);

    public void OnAnimationChange(AnimationData.Info info)
    {
        if (info.Animation != null) Figure?.Play(MotionTrack, "3-MOTION/" + info.Animation);
        if (info.Expression != null) Figure?.Play(SpineBlinkController.EXPRESSION_TRACK, "4-EXPRESSION/" + info.Expression, loop: true);
        if (info.Pose != null) Figure?.Play(PoseTrack, "2-POSES/" + info.Pose, loop: true);
    }
}
