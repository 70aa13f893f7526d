#!/usr/bin/env python3
"""Writes the schedule of the limited-time events: two a week without a gap, for years ahead.

Ids are save format (one bit each in every save): the order of the girls below must never change, and new events are only
added behind the last one. Run it in this folder and commit the sheet.
"""
import csv
import datetime
import pathlib

START = datetime.date(2026, 12, 7)  # a Monday
LAST_ID = 640
FOLDER = pathlib.Path(__file__).parent / "universe" / "gamedata"

# Girls who are won in events, by the id of theirs; the phone sends people there by these numbers.
NEW_GIRLS = {
    2: "Odango", 4: "Dorov", 6: "Rosa", 8: "Ruri", 11: "Generica", 14: "Roxxy", 17: "Shibuki", 20: "Tessa", 23: "Sirina", 26: "Juliet",
    29: "Sawyer", 32: "Claudia", 36: "Vellatrix", 40: "Lustat", 45: "Esper", 50: "Renee", 68: "Lake", 87: "Nova", 96: "Babybelle",
    108: "MissDesiree", 120: "Amelia", 135: "Honey", 153: "Willow", 174: "Sofia", 183: "Caitlin",
}
NEWCOMER = 10
OUTFITS = ["HolidayOutfit", "BikiniOutfit", "SchoolOutfit", "WeddingOutfit"]
OUTFIT_TEXT = {"HolidayOutfit": "Winter Outfit", "BikiniOutfit": "Bathing Suit", "SchoolOutfit": "University Look", "WeddingOutfit": "Wedding Dress", "AllOutfits": "All Outfits"}
OCCASIONS = [
    "Festival of Lost Socks", "Night of a Thousand Teapots", "Pigeon Appreciation Days", "The Great Sofa Race", "Week of Small Favors", "Midnight Pancake Days",
    "The Umbrella Exchange", "Days of Mild Danger", "World Nap Championship", "The Long Picnic", "Carnival of Odd Hats", "Harvest of Compliments",
    "The Slow Parade", "Festival of Second Chances", "Balloon Rescue Days", "The Big Quiet", "Days of Warm Bread", "The Polite Riot",
]


def girls():
    with open(FOLDER / "Stats.csv", encoding="utf-8") as sheet:
        rows = list(csv.reader(sheet, delimiter="`", quoting=csv.QUOTE_NONE))[1:]
    with open(FOLDER / "Girls.csv", encoding="utf-8") as sheet:
        names = {row[0]: int(row[1]) for row in csv.reader(sheet, delimiter="`", quoting=csv.QUOTE_NONE) if row[1].isdigit()}
    return names, {int(row[0]): row[14] for row in rows}


def rewards(event, names):
    """Kind and girls: a new girl, then everything she wears, otherwise one outfit for two girls whom everybody can know."""
    if event in NEW_GIRLS:
        return "NewGirl", [names[NEW_GIRLS[event]]]
    if event - 1 in NEW_GIRLS and event != NEWCOMER:
        return "AllOutfits", [names[NEW_GIRLS[event - 1]]]
    core = [1, 2, 3, 4, 6, 7, 8, 9, 10, 11, 12, 13]
    first = event * 5 % len(core)
    return OUTFITS[event % len(OUTFITS)], [core[first], core[(first + 5) % len(core)]]


def main():
    names, shown = girls()
    lines = ["Name`EventID`StartYear`StartMonth`StartDay`EndYear`EndMonth`EndDay`Tokens`FinishCost`RewardType`RewardAmount`RewardSprite`RewardText`Girls`Missed`CostPerToken`Icon`Bundle`Items"]
    start = START
    for event in range(1, LAST_ID + 1):
        days = 3 if event % 2 else 4
        end = start + datetime.timedelta(days)
        kind, ids = rewards(event, names)
        who = " and ".join(shown[i] for i in ids)
        if kind == "NewGirl":
            name, text, missed = f"{who} Is in Town", f"Meet {who}!", f"You missed {who}. She left a note"
        else:
            what = OUTFIT_TEXT[kind]
            name, text, missed = OCCASIONS[event % len(OCCASIONS)], f"{what} for {who}", f"{what} for {who}"
        cost = 15 if kind == "NewGirl" else 7
        sprite = "girls" if kind == "NewGirl" else {"HolidayOutfit": "winter", "BikiniOutfit": "bathing", "SchoolOutfit": "university"}.get(kind, "wedding")
        cells = [name, event, start.year, start.month, start.day, end.year, end.month, end.day, days, cost * days, kind, 1, sprite, text, " ".join(map(str, ids)), missed, cost, "events", "", ""]
        lines.append("`".join(map(str, cells)))
        start = end
    (FOLDER / "Mobile LTE_Events.csv").write_text("\n".join(lines) + "\n", encoding="utf-8")


main()
