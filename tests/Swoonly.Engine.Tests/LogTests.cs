namespace Swoonly.Engine.Tests;

public sealed class LogTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_ends_the_program_is_kept_with_what_led_to_it(bool keeps)
    {
        var saves = Directory.CreateTempSubdirectory("swoonly");
        try
        {
            using var program = TestProgram.Start("crash", saves.FullName, keeps.ToString());
            Assert.Contains("nobody expects this", program.StandardOutput.ReadToEnd(), StringComparison.Ordinal);
            program.WaitForExit();
            Assert.NotEqual(0, program.ExitCode);
            var reports = saves.GetFiles("crash-*.txt", SearchOption.AllDirectories);
            if (!keeps)
            {
                Assert.Empty(reports);
                return;
            }
            var report = File.ReadAllText(Assert.Single(reports).FullName);
            Assert.Contains("the last step before", report, StringComparison.Ordinal);
            Assert.Contains("nobody expects this", report, StringComparison.Ordinal);
        }
        finally
        {
            saves.Delete(recursive: true);
        }
    }
}
