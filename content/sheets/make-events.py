#!/usr/bin/env python3
"""Writes the schedule of the limited-time events: two a week without a gap, for years ahead.

Ids are save format (one bit each in every save): the order of the girls below must never change, and new events are only
added behind the last one. Run it in this folder and commit the sheet and the pictures that belong to it.
"""
import csv
import datetime
import itertools
import pathlib

START = datetime.date(2026, 12, 7)  # a Monday
LAST_ID = 640
FOLDER = pathlib.Path(__file__).parent / "universe" / "gamedata"
PICTURES = pathlib.Path(__file__).parent.parent / "pictures" / "universe" / "events"

# Girls who are won in events, by the id of theirs; the phone sends people there by these numbers.
NEW_GIRLS = {
    2: "Odango", 4: "Dorov", 6: "Rosa", 8: "Ruri", 11: "Generica", 14: "Roxxy", 17: "Shibuki", 20: "Tessa", 23: "Sirina", 26: "Juliet",
    29: "Sawyer", 32: "Claudia", 36: "Vellatrix", 40: "Lustat", 45: "Esper", 50: "Renee", 68: "Lake", 87: "Nova", 96: "Babybelle", 99: "Amelia",
    108: "MissDesiree", 135: "Honey", 153: "Willow", 174: "Sofia", 183: "Caitlin",
}
# Whoever joins in the middle of an event gets this one for the days that are left (TaskManager.Newcomers.cs). It has no days of its
# own: he would meet again what he has won.
NEWCOMER = 10
OUTFITS = ["HolidayOutfit", "BikiniOutfit", "SchoolOutfit", "WeddingOutfit"]
# In diamonds. A girl and the event with her outfits together cost no more than the store asks for both.
TOKEN_COST = 7
# From this event on nothing is won twice until everything was won once.
FIRST_SPECIAL = 14
# Everybody's own special outfit, monsters for the first girls, and single outfits.
SPECIAL = ["UniqueOutfit", "MonsterOutfit", "single", "UniqueOutfit", "single", "single", "UniqueOutfit", "single"]
DIAMOND_DRESSERS = [
    "Yuki", "Grace", "Aurora", "Gwen", "Nightingale", "Pamulzebub", "Myro", "Polly", "Nixie", "Desdemona", "Loola", "Zugorra", "Karyn", "Moonbeam", "Abby", "LingLing", "Sugar", "Penny",
    "Kyoko", "Shelly", "Kira", "Dakota", "Pepper", "Marybelle",
]
OUTFIT_TEXT = {"HolidayOutfit": "{0} winter outfits", "BikiniOutfit": "{0} bathing suits", "SchoolOutfit": "{0} university looks", "WeddingOutfit": "{0} wedding dresses", "UniqueOutfit": "{0} special outfits", "MonsterOutfit": "{0} monster outfits", "AllOutfits": "four of {0} outfits"}
# What she wears in the picture, and where.
OUTFIT_LOOK = {"HolidayOutfit": ("winter", "street"), "BikiniOutfit": ("bathing", "beach"), "SchoolOutfit": ("university", "cafe"), "WeddingOutfit": ("wedding", "garden"), "UniqueOutfit": ("unique", "street"), "MonsterOutfit": ("monster", "park")}
# Pictures for the album, by their number there. The album's bundle holds them.
PINUPS = {
    0: "summergift", 12: "PinupBed_Alpha", 3: "SCHOOLgroup", 4: "eventCGZERADevent01", 1: "easterelle", 15: "PinupBed_Pamu", 2: "SUMMERgroup", 19: "Snowballpinup",
    16: "PinupBed_Bonnibel", 18: "YUKATAgroup", 7: "BonchovyPinup", 6: "HALLOWEENgroup", 20: "cakepinup", 8: "ChristmasPinup", 13: "PinupBed_Bearverly", 9: "SteamvalentineBG",
    24: "VedovaStudy", 29: "dozAnimated", 41: "BrieAnimated", 28: "SoyandLake", 43: "DidadAnimatedthumbnail", 42: "Suzu2Animatedthumbnail", 25: "vedovaBEDthumbnail", 31: "RevuviAnimated",
    45: "MalloryAnimatedthumbnail", 40: "ZovirAnimated", 46: "KaijuAnimatedthumbnail", 44: "VaviduvevAnimatedthumbnail",
}
# What comes with an outfit for the player's own portrait: a toy of her, and a hat where hats are celebrated.
KEEPSAKES = {"Doz": "DozPlush", "Quill": "QuillPlush", "Carnival of Odd Hats": "Anniversary2026"}
PLACES = ["park", "beach", "garden", "cafe", "street"]
# What is on, and what it calls two of the daily tasks: number 8 and number 20, the commonest.
OCCASIONS = {
    "Festival of Lost Socks": ("Match Two Lonely Socks", "Search Behind Every Dryer"),
    "Night of a Thousand Teapots": ("Warm Up Teapot No. 412", "Pour for the Whole Street"),
    "Pigeon Appreciation Days": ("Applaud a Landing", "Build a Very Small Balcony"),
    "The Great Sofa Race": ("Oil a Sofa's Wheels", "Steer With Two Cushions"),
    "Week of Small Favors": ("Hold a Stranger's Ice Cream", "Carry a Piano Real Quick"),
    "Midnight Pancake Days": ("Flip One With Eyes Closed", "Stack Them to the Third Floor"),
    "The Umbrella Exchange": ("Try On Six Umbrellas", "Wait for Rain to Test Them"),
    "Days of Mild Danger": ("Run With Blunt Scissors", "Swim Right After Lunch"),
    "World Nap Championship": ("Warm Up With a Yawn", "Sleep Through the Final"),
    "The Long Picnic": ("Negotiate With the Ants", "Unroll More of the Blanket"),
    "Carnival of Odd Hats": ("Bow Without Losing Your Hat", "Knit a Hat for a Lamppost"),
    "Harvest of Compliments": ("Pick the Ripe Ones", "Deliver Them While Fresh"),
    "The Slow Parade": ("Overtake Nobody", "Reach the Next Lamppost"),
    "Festival of Second Chances": ("Wave Again, Properly", "Rebake the Burnt Cake"),
    "Balloon Rescue Days": ("Talk One Down From a Tree", "Climb After the Red One"),
    "The Big Quiet": ("Eat Chips in Total Silence", "Oil Every Door in Town"),
    "Days of Warm Bread": ("Follow the Smell", "Read to the Sourdough"),
    "The Polite Riot": ("Paint a Sign That Says Please", "Line Up to Protest"),
}


def girls():
    with open(FOLDER / "Stats.csv", encoding="utf-8") as sheet:
        rows = list(csv.reader(sheet, delimiter="`", quoting=csv.QUOTE_NONE))[1:]
    with open(FOLDER / "Girls.csv", encoding="utf-8") as sheet:
        names = {row[0]: int(row[1]) for row in csv.reader(sheet, delimiter="`", quoting=csv.QUOTE_NONE) if row[1].isdigit()}
    return names, {int(row[0]): row[14] for row in rows}


def pairs(girls):
    """Two at a time; who is left over comes with the first."""
    return list(zip(girls[::2], girls[1::2] + girls[:1]))


def early(event):
    """The first weeks: an outfit for two girls whom everybody can know."""
    core = [1, 2, 3, 4, 6, 7, 8, 9, 10, 11, 12, 13]
    first = event * 5 % len(core)
    return OUTFITS[event % len(OUTFITS)], [core[first], core[(first + 5) % len(core)]]


def with_visitors(girls, visitors):
    """A second chance for whoever missed what an event's girl wears, and beside her somebody whose outfit is new to all."""
    return [*zip(girls, visitors), *pairs(girls[len(visitors):])]


def single_outfits(girls, visitors, given):
    """Each outfit of each girl once. The kinds take turns, and each begins with other girls."""
    kinds = []
    for place, kind in enumerate(OUTFITS):
        left = [girl for girl in girls if (kind, girl) not in given]
        turn = place * len(left) // len(OUTFITS)
        kinds.append([(kind, pair) for pair in with_visitors(left[turn:] + left[:turn], visitors)])
    return [prize for prizes in itertools.zip_longest(*kinds) for prize in prizes if prize]


def supply(names, everybody, in_town):
    """What is won between the newcomers, for ever: everything once, then again from the start."""
    given = {(kind, girl) for kind, girls in map(early, range(1, FIRST_SPECIAL)) for girl in girls}
    first = everybody[:16]
    visitors = [names[girl] for girl in NEW_GIRLS.values()]
    others = [girl for girl in everybody if girl not in visitors]
    while True:
        left = {
            "single": single_outfits(first + [names[girl] for girl in DIAMOND_DRESSERS], visitors, given),
            "UniqueOutfit": [("UniqueOutfit", pair) for pair in with_visitors(others, visitors)],
            "MonsterOutfit": [("MonsterOutfit", pair) for pair in pairs(first)],
        }
        for kind in itertools.cycle(SPECIAL):
            if not any(left.values()):
                break
            pool = next(pool for pool in (left[kind], *left.values()) if pool)
            # Nobody's clothes arrive before her.
            yield pool.pop(next((place for place, (_, girls) in enumerate(pool) if in_town.issuperset(girls)), 0))


def rewards(event, names, special):
    """Kind and girls: a new girl, then everything she wears, otherwise outfits for two."""
    if event in NEW_GIRLS:
        return "NewGirl", [names[NEW_GIRLS[event]]]
    if event - 1 in NEW_GIRLS and event != NEWCOMER:
        return "AllOutfits", [names[NEW_GIRLS[event - 1]]]
    return next(special) if event >= FIRST_SPECIAL else early(event)


def picture(kind, girls, number):
    """Who is won stands there and waves; outfits are worn by those who get them, or by one girl four times."""
    outfit, place = OUTFIT_LOOK.get(kind, ("own", PLACES[number % len(PLACES)]))
    people = {
        "NewGirl": [(girls[0], "happy own", 400, 330, 0.74)],
        "AllOutfits": [(girls[0], look, x, y, 0.54) for look, x, y in (("likesyou bathing", 105, 420), ("likesyou winter", 695, 420), ("happy university", 302, 510), ("happy wedding", 502, 510))],
    }.get(kind) or [(girls[1], f"happy {outfit}", 560, 320, 0.64), (girls[0], f"likesyou {outfit}", 250, 390, 0.66)]
    # Amelia's ponytail hangs to the left: drawn from the right, it hides no face.
    if (kind, girls[0]) == ("AllOutfits", "Amelia"):
        people.sort(key=lambda person: -person[2])
    lines = ['<Collage Canvas="800 1000">', f'  <Picture Name="places/{place}" At="400 420" Scale="0.76" />']
    lines += [f'  <Person Name="{who} {look}" At="{x} {y}" Scale="{scale}" />' for who, look, x, y, scale in people]
    return "\n".join(lines + ["</Collage>", ""])


def main():
    names, shown = girls()
    called = {number: name for name, number in names.items()}
    # Velvora never comes, and two leave when they are won.
    everybody = [number for number in sorted(called) if called[number] not in ("Velvora", "DarkOne", "RUravizuru")]
    in_town = {*everybody} - {names[girl] for girl in NEW_GIRLS.values()}
    special = supply(names, everybody, in_town)
    occasions = list(OCCASIONS)
    icons = set()
    pinups = list(PINUPS.items())
    free = 0
    PICTURES.mkdir(exist_ok=True)
    for old in PICTURES.iterdir():
        old.unlink()
    lines = ["Name`EventID`StartYear`StartMonth`StartDay`EndYear`EndMonth`EndDay`Tokens`FinishCost`RewardType`RewardAmount`RewardSprite`RewardText`Girls`Missed`CostPerToken`Icon`Bundle`Items`Task8`Task20"]
    start = START
    for event in range(1, LAST_ID + 1):
        days = 0 if event == NEWCOMER else 3 if start.weekday() == 0 else 4
        end = start + datetime.timedelta(days)
        amount, bundle = 1, "events"
        # Between two girls every second reward is a picture, while there are any.
        is_free = event > NEWCOMER and event not in NEW_GIRLS and event - 1 not in NEW_GIRLS
        free += is_free
        if is_free and free % 2 == 1 and pinups:
            kind, ids, bundle = "ExclusivePinup", [], "promos_mobile"
            amount, sprite = pinups.pop(0)
        else:
            kind, ids = rewards(event, names, special)
        in_town.update(ids)
        who = " and ".join(shown[i] for i in ids)
        if kind == "NewGirl":
            name, text, missed = f"{who} Is in Town", f"You've unlocked {who}!", f"You missed {who}. She left a note"
        elif kind == "ExclusivePinup":
            name, text, missed = occasions[event % len(occasions)], "You've unlocked a picture for your album!", "You missed a picture"
        else:
            what = OUTFIT_TEXT[kind].format(" and ".join(f"{shown[i]}'s" for i in ids))
            name, text, missed = occasions[event % len(occasions)], f"You've unlocked {what}!", f"You missed {what}"
        items = []
        if kind == "ExclusivePinup":
            icon = sprite
        else:
            items = [KEEPSAKES[what] for what in [*(called[i] for i in ids), name] if what in KEEPSAKES]
            people = [called[i] for i in ids]
            sprite, icon = f"event-{kind}-{'-'.join(people)}", f"event-icon-{people[0]}"
            (PICTURES / f"{sprite}.collage").write_text(picture(kind, people, event), encoding="utf-8")
            icons.add(f"{icon};{people[0]};happy;own;Icon")
        cells = [name, event, start.year, start.month, start.day, end.year, end.month, end.day, days, TOKEN_COST * days, kind, amount, sprite, text, " ".join(map(str, ids)), missed, TOKEN_COST, icon, bundle, ",".join(items), *OCCASIONS.get(name, ("", ""))]
        lines.append("`".join(map(str, cells)))
        start = end
    (PICTURES / "figures.csv").write_text("\n".join(["asset;recipe;mood;outfit;frame", *sorted(icons), ""]), encoding="utf-8")
    (FOLDER / "Mobile LTE_Events.csv").write_text("\n".join(lines) + "\n", encoding="utf-8")


main()
