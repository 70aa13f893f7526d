namespace Swoonly.Engine;

/// <summary>Above <see cref="Normal"/> a subtree is drawn over the rest of its scene, out of the masks of its parents.</summary>
public enum DrawLayer { Normal, Particles, Front, FrontParticles }
