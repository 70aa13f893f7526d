namespace Swoonly.Engine;

/// <summary>The running components that want frames, in the order they were enabled.</summary>
sealed class FrameList
{
    readonly List<Component> newcomers = [];
    readonly CallList frame = new();
    readonly CallList late = new();
    readonly CallList fixedStep = new();

    public void Add(Component component)
    {
        if (!component.WasStarted) newcomers.Add(component);
        if (component.Callbacks.Frame) frame.Add(component);
        if (component.Callbacks.LateFrame) late.Add(component);
        if (component.Callbacks.FixedStep) fixedStep.Add(component);
    }

    public void Remove(Component component)
    {
        if (!component.WasStarted) newcomers.Remove(component);
        if (component.Callbacks.Frame) frame.Remove(component);
        if (component.Callbacks.LateFrame) late.Remove(component);
        if (component.Callbacks.FixedStep) fixedStep.Remove(component);
    }

    /// <summary>OnStart for all newcomers before any OnFrame. Those they bring along start in the same frame.</summary>
    public void StartNewcomers()
    {
        while (newcomers.Count > 0)
        {
            var starting = newcomers.ToArray();
            newcomers.Clear();
            foreach (var component in starting)
            {
                if (component.WasStarted || !component.IsRunning) continue;
                component.WasStarted = true;
                if (component.Callbacks.Start) component.TellStart();
            }
        }
    }

    public void Frame() => frame.Call(static c => c.TellFrame());
    public void LateFrame() => late.Call(static c => c.TellLateFrame());
    public void FixedStep() => fixedStep.Call(static c => c.TellFixedStep());

    sealed class CallList
    {
        readonly List<Component?> items = [];
        readonly Dictionary<Component, int> places = [];
        int gaps;
        bool calling;

        public void Add(Component component)
        {
            places[component] = items.Count;
            items.Add(component);
        }

        public void Remove(Component component)
        {
            if (!places.Remove(component, out var place)) return;
            items[place] = null;
            gaps++;
            if (!calling) Close();
        }

        public void Call(Action<Component> call)
        {
            calling = true;
            var count = items.Count;
            for (var i = 0; i < count; i++)
                if (items[i] is { WasStarted: true } component) call(component);
            calling = false;
            Close();
        }

        // Gaps are left while a frame runs and closed in bulk: hiding a panel of 300 components must stay cheap.
        void Close()
        {
            if (gaps * 2 <= items.Count) return;
            items.RemoveAll(static c => c == null);
            for (var i = 0; i < items.Count; i++) places[items[i]!] = i;
            gaps = 0;
        }
    }
}
