using System.Xml;
using System.Xml.Linq;

namespace Swoonly.Engine;

/// <summary>A mistake in a scene file, with the place to look at.</summary>
public sealed class SceneFileException(string file, int line, string problem) : Exception($"{file}:{line}: {problem}")
{
    internal static SceneFileException At(string file, XObject place, string problem) =>
        new(file, ((IXmlLineInfo)place).LineNumber, problem);
}
