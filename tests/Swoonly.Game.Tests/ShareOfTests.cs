using System.Reflection;
using Xunit.Abstractions;
using Xunit.Sdk;

[assembly: TestFramework("Swoonly.Game.Tests.ShareOfTests", "Swoonly.Game.Tests")]

namespace Swoonly.Game.Tests;

/// <summary>
/// One game runs in a process, so several processes share the tests: "2/4" runs the second of every four. Neighbours, which are
/// often equally slow, end up in different ones.
/// </summary>
public sealed class ShareOfTests(IMessageSink messages) : XunitTestFramework(messages)
{
    static readonly int[] Share = [.. (Environment.GetEnvironmentVariable("SWOONLY_TESTS") ?? "1/1").Split('/').Select(static n => int.Parse(n, CultureInfo.InvariantCulture))];

    protected override ITestFrameworkExecutor CreateExecutor(AssemblyName assemblyName) => new Executor(assemblyName, SourceInformationProvider, DiagnosticMessageSink);

    sealed class Executor(AssemblyName assembly, ISourceInformationProvider source, IMessageSink messages) : XunitTestFrameworkExecutor(assembly, source, messages)
    {
        protected override void RunTestCases(IEnumerable<IXunitTestCase> testCases, IMessageSink executionMessageSink, ITestFrameworkExecutionOptions executionOptions) =>
            base.RunTestCases(testCases.OrderBy(static t => t.DisplayName + t.UniqueID, StringComparer.Ordinal).Where(static (_, i) => i % Share[1] == Share[0] - 1), executionMessageSink, executionOptions);
    }
}
