namespace Swoonly.Game;

/// <summary>Everything she says, step by step, and what it opens.</summary>
public sealed partial class IntroScreen
{
    enum Answer { Next, Ok, How, Close }

    /// <param name="Report">Its number for the statistics; 0: not counted.</param>
    /// <param name="Topic">What it belongs to there.</param>
    /// <param name="Key">Of her line; without one she takes her leave.</param>
    /// <param name="English">Her line.</param>
    /// <param name="Answer">What the player says to it.</param>
    /// <param name="Then">What happens when it comes.</param>
    /// <param name="Lights">The button of the bottom bar that she means.</param>
    /// <param name="Rings">What she speaks of.</param>
    sealed record Step(int Report = 0, string Topic = "", string Key = "", string English = "", Answer Answer = Answer.Next, Action<IntroScreen>? Then = null, string Lights = "", string Rings = "")
    {
        public bool IsFinal { get; init; }

        /// <summary>It goes on with the button she means and no other.</summary>
        public bool WaitsForButton { get; init; }
    }

    const string FirstJob = "Jobs/Scroll View/Content Panel/job-row";
    const string Wishes = "Girls/Girl Information/Requirements";
    const string WaysToHerHeart = "Girls/Girl Information/Interaction Buttons";
    const string TimeBar = "Top UI/Free Time/Pill";

    static readonly (string Key, string English)[] Answers = [("everything_else_10_3", "Next"), ("everything_else_10_4", "OK"), ("text_how_question", "How?"), ("everything_else_10_0", "Close")];

    static readonly Dictionary<int, Step> Steps = new()
    {
        [Welcome] = new(8, "tutorial", "vezara_1", "Hey there! Believe it or not, today's your lucky day! My name's VEzara, and matchmaking is my specialty! The big E is for Effort!"),
        [1] = new(10, "tutorial", "vezara_2", "That girl's name was Dadive, and I'm going to help you get a date with her. You've already broken the ice (and possibly her ribs), so the next part should be easy!"),
        [2] = new(20, "tutorial", "vezara_4", "First things first. Click the 'GIRLS' icon below to check on any girls that you have met.", Answer.Ok, static s => s.LeaveTheStreet()) { WaitsForButton = true },
        [3] = new(30, "tutorial"),

        [DadiveLesson] = new(100, "tutorial", "vezara_3", "Ouch, you hurt her pretty badly! And that 'Dozod!' you heard? That was the sound of a heart running into you!"),
        [11] = new(110, "tutorial", "vezara_5", "But look, she's saving you half of her pudding! Offer to pay the hospital bill. It's the kindest way to say sorry.", Answer.How),
        [12] = new(120, "tutorial", "vezara_6", "But first you'll have to find a job to make some money!", Then: static s => s.OpenJobs()),
        [13] = new(130, "tutorial", "vezara_8", "Try clicking the 'JOBS' icon below to find some work!", Answer.Ok, Lights: "JobsBTN"),
        [14] = new(140, "tutorial"),

        [JobLesson] = new(200, "tutorial", "vezara_7", "This is the jobs screen!"),
        [21] = new(210, "tutorial", "vezara_9", "Here you can find work, make money and advance your career!"),
        [22] = new(220, "tutorial", "vezara_10", "You have no credentials or skills. So it looks like you're going to be flipping burgers...", Rings: FirstJob),
        [23] = new(230, "tutorial", "vezara_11", "Increase your stats later to qualify for better jobs. But for now, why not give it a try?", Answer.Ok, static s => s.MarkFirstRow("Jobs", "JobsBTN", s.OnJobStarted), Rings: FirstJob),
        [24] = new(240, "tutorial", Then: static _ => WaitForWork()),

        [PayLesson] = new(300, "tutorial", "vezara_15", "Awesome!  You should be able to pay off that bill in no time!"),
        [31] = new(310, "tutorial", "vezara_12", "When that bar fills up, you get paid! Huzzah!", Rings: FirstJob + "/Progress Bar"),
        [32] = new(320, "tutorial", "vezara_13", "It's usually best to have at least one job active at all times."),
        [33] = new(330, "tutorial", "vezara_14", "Work hard for promotions to up your salary. If you stick with one company long enough you could even become CEO!"),
        [34] = new(340, "tutorial", "vezara_17", "Now that you have some income, you should check in on Dadive.", Answer.Ok, static s => s.OpenGirls(), "GirlsBTN"),
        [35] = new(350, "tutorial", Then: static _ => TutorialState = State.WaitFor250),

        [WishLesson] = new(400, "tutorial", "vezara_16", "Dadive is still in the hospital! It has a lovely garden."),
        [41] = new(410, "tutorial", "vezara_18", "The 'GIRLS' screen now contains information on what requirements Dadive has.", Then: static _ => ShowWishes(), Rings: Wishes),
        [42] = new(420, "tutorial", "vezara_19", "Meeting these requirements will allow you to reach the next stage of your relationship! They could be cash, skills or other stuff!", Rings: Wishes),
        [43] = new(430, "tutorial", "vezara_21", "Talk to girls, buy them gifts and take them on dates to increase their 'affection' meter.", Rings: WaysToHerHeart),
        [44] = new(440, "tutorial", "vezara_22", "Remember - you only have so much free time. Each Time Block is a piece of your day, and every job, hobby or date takes some. Unlock achievements to get more!", Rings: TimeBar),
        [45] = new(450, "tutorial", "vezara_23", "That's it! I've told you everything I know!  The world is yours! Just please try not to hurt *every* girl that you meet, hehe!"),
        [46] = new(470, "tutorial", Then: static s => s.OpenAlmostEverything()) { IsFinal = true },

        [HobbyLesson] = new(500, "hobby", "vezara_25", "You can now do a new hobby!"),
        [51] = new(510, "hobby", "vezara_26", "Try clicking on the hobbies button to pick up your first hobby!", Lights: "HobbyBTN"),
        [52] = new(520, "hobby", Then: static s => s.OpenHobbies()) { IsFinal = true },

        [Affection] = new(600, "affection", "vezara_44", "You've met all requirements except for affection!", Rings: "Girls/Girl Information/Affection Panel/With Hearts"),
        [61] = new(610, "affection", "vezara_27", "Try talking, gifting or dating to build up their affection.", Rings: WaysToHerHeart),
        [62] = new(620, "affection", "vezara_28", "You can also tap her, right where she stands: every tap gives you hearts!", Then: static s => s.NameWhoIsTapped()),
        [63] = new(630, "affection") { IsFinal = true },

        [TimeBlocks] = new(700, "timeblock", "vezara_45", "Yo! You're STACKED with time blocks! Good job! Let's try to make things a bit easier to read!", Rings: TimeBar),
        [71] = new(710, "timeblock", "vezara_29", "I've grouped up your time blocks into Free Time, Jobs, Hobbies and Dates. That's WAY easier to understand. Alright - GAME ON!", Rings: TimeBar),
        [72] = new(720, "timeblock") { IsFinal = true },

        [Prestige] = new(900, "prestige", "vezara_47", "Hey hot stuff! Looks like you're starting to slow down a bit. Don't worry, I've got just the thing!"),
        [91] = new(910, "prestige", "vezara_35", "To the Reset tab!", Then: static _ => PanelScript.Current?.ClickReset()),
        [92] = new(920, "prestige", "vezara_37", "Down here is the \"Reset\" button. This scary thing will reset YOUR ENTIRE GAME. Sort of. Not really. It's actually really cool.", Rings: "Reset/Bottom Box/Buttons/Reset Button"),
        [93] = new(930, "prestige", "vezara_38", "Don't worry! Once you do, it'll add this pretty boost to everything in the game! Right now that means it'll more than double your progress!", Rings: "Reset/Bottom Box/Bonus Text"),
        [94] = new(940, "prestige", "vezara_39", "It's up to you to determine when's the best time. But don't be afraid! Your diamonds, time blocks and achievements won't reset. Do it! DO IT!"),
        [95] = new(950, "prestige") { IsFinal = true },

        [PurchaseThanks] = new(0, "", "vezara_49", "Oh wow!  Thank you so much for buying those; you're INCREDIBLE!", Answer.Close),
        [101] = new(),
        [FinalImage] = new(1100, "prestige", "vezara_48", "Hey sweet cheeks! Looks like someone's fallen head over heels for ya! I knew you could do it!"),
        [111] = new(),
        [OfferwallThanks] = new(0, "", "vezara_50", "Oh wow!  Thank you so much for completing that; you're INCREDIBLE!", Answer.Close),
        [121] = new(),
    };

    void Take(Step step)
    {
        if (step.Report > 0) TrackTutorialStep(step.Report, step.Topic, step.IsFinal);
        if (step.Key == "") OnClose();
        else Speak(step);
        step.Then?.Invoke(this);
    }

    void Speak(Step step)
    {
        Say(new(step.English, step.Key), step.Answer);
        TextBox?.Value = GetIntroDialogueTranslationAndPlay(step.Key, step.English);
        Button?.Object.Active = !step.WaitsForButton && !IsArriving;
        foreach (var part in new[] { IntroBottomUI, BottomUIBg, Object.Parent?.Find("Bottom UI Gradient") }) part?.Active = step.WaitsForButton;
        PointAt(step.Lights, step.Rings);
    }
}
