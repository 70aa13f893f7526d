using Swoonly.Trials;

const string Usage = """
    Does to the saves what computers do to files, and looks whether the player still owns everything.
      trials                    a short round
      trials --kills 1000       so many times the program is killed while it saves or sells (8)
      trials --ways 20          so many ways in which each file is damaged (2)
      trials --at-once 8        so many programs are killed side by side (4)
    """;

if (args is [Shopper.Word, var saves]) return Shopper.Run(saves);

var (kills, ways, atOnce) = (8, 2, 4);
for (var i = 0; i < args.Length; i += 2)
{
    if (i + 1 >= args.Length || !int.TryParse(args[i + 1], CultureInfo.InvariantCulture, out var number) || number < 0 || args[i] is not ("--kills" or "--ways" or "--at-once"))
    {
        Console.Error.WriteLine(Usage);
        return 2;
    }
    if (args[i] == "--kills") kills = number;
    else if (args[i] == "--ways") ways = number;
    else atOnce = Math.Max(1, number);
}
if (!RealProgram.IsBuilt)
{
    Console.Error.WriteLine("Please build the program first: dotnet build src/Swoonly.Desktop -c Release");
    return 2;
}

var folder = Directory.CreateTempSubdirectory("swoonly-trials-").FullName;
try
{
    var round = new Round(folder);
    round.Kill(kills, atOnce);
    round.StartTwice(atOnce);
    round.Damage(ways);
    round.Hold();
    round.FillDisk();
    round.LockDisk();
    Console.WriteLine(round.Losses == 0 ? "Nothing was lost without a word." : $"{round.Losses} times something was lost.");
    return round.Losses == 0 ? 0 : 1;
}
finally
{
    Directory.Delete(folder, recursive: true);
}
