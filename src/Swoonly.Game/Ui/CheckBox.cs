namespace Swoonly.Game;

public sealed class CheckBox : Component
{
    bool toggled;

    public bool Checked
    {
        get => toggled;
        set
        {
            toggled = value;
            Object.Show("Check", value);
        }
    }

    public void ToggleCheck() => Checked = !toggled;

    // A scene file sets it before its tick is there.
    protected override void OnCreated() => Checked = toggled;
}
