namespace Swoonly.Engine;

/// <param name="Object">Its components are drawn in order.</param>
/// <param name="Clip">Index of the clip that holds for it.</param>
/// <param name="Alpha">The product of the groups above it and its own.</param>
/// <param name="TakesPointer">Whether a press on its rectangle stops here.</param>
readonly record struct DrawItem(SceneObject Object, int Clip, float Alpha, bool TakesPointer);
