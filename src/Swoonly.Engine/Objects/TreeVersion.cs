namespace Swoonly.Engine;

/// <summary>Counts changes of any tree, so that lists made by walking the trees can be kept while nothing changed.</summary>
static class TreeVersion
{
    public static int Now { get; private set; }
    public static void Changed() => Now++;
}
