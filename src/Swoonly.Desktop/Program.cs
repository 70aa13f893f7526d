Console.WriteLine("Swoonly");
