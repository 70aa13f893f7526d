using System.Numerics;

namespace Swoonly.Engine;

public abstract class Control : Component
{
    public bool Interactable { get; set; } = true;
    public bool CanInteract => Interactable;
}
public sealed record ButtonColors(Color Normal, Color Hover, Color Pressed, Color Off, float Fade = 0.1f);
public class Button : Control { public Signal Clicked { get; } = new(); public void Press() { } public Graphic? Face { get; set; } public ButtonColors? Colors { get; set; } }
public class ValueSlider : Control { public float Value { get; set; } public Signal<float> Changed { get; } = new(); public void SetQuietly(float value) { } public Image? Fill { get; set; } public SceneObject? Knob { get; set; } }
public class ScrollBar : Control { public float Value { get; set; } public float HandleSize { get; set; } }
public class DropDown : Control { public List<string> Options { get; set; } = []; public int Selected { get; set; } public string? SelectedText => null; public Signal<int> Changed { get; } = new(); public void SetQuietly(int index) { } }
public enum InputKind { Any, Letters, Number, Email }
public class InputField : Control { public string Text { get; set; } = ""; public Text? Label { get; set; } public int MaxLength { get; set; } public InputKind Kind { get; set; } public Signal<string> Changed { get; } = new(); public Signal<string> Submitted { get; } = new(); }
public class ScrollView : Component { public SceneObject Content { get; set; } = null!; public SceneObject Viewport { get; set; } = null!; public bool Horizontal { get; set; } public bool Vertical { get; set; } public bool Locked { get; set; } public Vector2 Scrolled { get; set; } public Signal<Vector2> Changed { get; } = new(); public void Show(SceneObject child, float margin = 0) { } }
public class Mask : Component { public bool ByPicture { get; set; } }
public class Group : Component { public float Alpha { get; set; } = 1; public bool Interactable { get; set; } = true; public bool TakesPointer { get; set; } = true; }
