#!/usr/bin/env python3
"""Compares the tables of translations with everything the game says in English.

    python3 content/languages/check.py [CODE ...] [--list]

For each language: what is missing (by source; --list names every key), what is left over, and where a placeholder, a line break
or a tag got lost. The last line is the share that is done, by strings and by characters.
"""
import json
import re
import sys
from collections import Counter
from functools import cache
from itertools import takewhile
from pathlib import Path
from xml.etree import ElementTree

LANGUAGES = Path(__file__).resolve().parent
CONTENT = LANGUAGES.parent
ROOT = CONTENT.parent
GAMEDATA = CONTENT / "sheets/universe/gamedata"
SEASONS = [p for p in sorted((CONTENT / "sheets/pes").glob("*")) + sorted((CONTENT / "sheets/universe/pes").glob("*")) if p.is_dir()]

STRING = r'"((?:[^"\\]|\\.)*)"'
KEY = r'"([a-z][a-z0-9]*(?:_[a-zA-Z0-9]+)+)"'
MARKS = re.compile(r"\{\d+(?::[^{}]*)?\}|\\n|</?\w+(?:=[^>]*)?>|%AGE%")
PICTURE = re.compile("(Sprite|Hidden)..")

# As in Utilities and SeasonTexts: in the main game these have a longer name, because their chat has the short one.
FORMER_PHONE_GIRLS = set("Amelia Babybelle Caitlin Honey Lake Riraz Nova Vedova Renee Ruri Sawyer Sofia Dorov Willow Generica".split())

NEVER_SHOWN = ["gift_30", "the_rest_gifts_3", "ad_reward"]


def rows(path):
    """As the game reads a sheet: quotation marks are just text, and an empty line ends it."""
    lines = path.read_text(encoding="utf-8-sig").split("\n")
    return [line.split("`") for line in takewhile(len, (line.rstrip("\r") for line in lines))]


def cell(row, column):
    return row[column] if column < len(row) else ""


def one_line(text):
    return text.replace("\r", "").replace("\n", "\\n")


class Texts(dict):
    """Key to (source, English). The first source that names a key owns it."""

    def say(self, source, key, english):
        if english.strip() and key:
            self.setdefault(key.lower(), (source, one_line(english)))


def dialogue(texts):
    for path in sorted((GAMEDATA / "dialogue").glob("*.csv")):
        name = path.stem.lower()
        for row in rows(path)[1:]:
            number = cell(row, 2).split(",")[0]
            if not number.isdigit():
                continue
            if name == "rerodivevore":
                texts.say(name, f"ginger_{number}", cell(row, 3))
                texts.say(name, f"wasabi_{number}", cell(row, 5))
            else:
                key = f"{name}_{number}"
                texts.say(name, "sutra_4" if key == "karma_0" else key, cell(row, 3))


def phone(texts):
    for path in sorted(GAMEDATA.glob("*.csv")):
        sheet = rows(path)
        if sheet[0][:2] != ["Id", "Reply1"]:
            continue
        for row in sheet[1:]:
            if not (cell(row, 1) or cell(row, 3) or cell(row, 8)):
                break
            # A reply hides what else stands in its row; so does a text that depends on the last reply.
            columns = {1: 0, 5: 4} if cell(row, 1) else {8: 6, 10: 8} if cell(row, 8) else {3: 2}
            for column, suffix in columns.items():
                text = cell(row, column)
                if text != "-" and not PICTURE.match(text):
                    texts.say("phone " + path.stem, f"{path.stem}_{cell(row, 0)}_{suffix}", text)


def things(texts):
    """What the main game's sheets name."""
    for row in rows(GAMEDATA / "Achievements.csv")[1:]:
        if cell(row, 10) not in ("", "0"):
            texts.say("achievements", f"achievements_{row[10]}_0", row[1])
            texts.say("achievements", f"achievements_{row[10]}_2", row[3])
            if row[2] != row[3]:
                texts.say("achievements", f"achievements_{row[10]}_1", row[2])
    for row in rows(GAMEDATA / "Mobile LTE_Events.csv")[1:]:
        # A visit is named after the visitor.
        if row[0] and cell(row, 10) != "NewGirl":
            event = "event_" + row[0].lower().replace(" ", "_")
            texts.say("events", event, row[0])
            for column, task in ((20, 8), (21, 20)):
                if cell(row, column):
                    texts.say("events", f"{event}_task_{task}", row[column])
    source = (ROOT / "src/Swoonly.Game/Language/Translations.Things.cs").read_text()
    task_keys = re.findall(STRING, source.split("TaskKeys =")[1].split("];")[0])
    for row in rows(GAMEDATA / "LTE_Tasks.csv")[1:]:
        if cell(row, 1).isdigit() and int(row[1]) < len(task_keys):
            texts.say("tasks", "limited_time_events_" + task_keys[int(row[1])], row[0])
    job_rows(texts, "jobs", rows(GAMEDATA / "Jobs.csv"))
    hobbies = rows(GAMEDATA / "Hobbies.csv")[1:]
    for row in hobbies:
        texts.say("hobbies", f"hobby_{row[7]}_0", row[5])
        texts.say("hobbies", f"hobby_{row[7]}_1", row[1])
    for row in rows(GAMEDATA / "Gifts.csv")[1:]:
        texts.say("gifts", f"gift_{row[1]}", row[2])
    titles = {row[5] for row in hobbies}
    for row in rows(GAMEDATA / "Stats.csv")[1:]:
        if not row[0].isdigit():
            continue
        girl = int(row[0]) - 1
        texts.say("names", f"everything_else_2_{girl}", cell(row, 14) or row[12])
        # Plain numbers, days and hobbies of the game translate themselves.
        if not cell(row, 1).isdigit():
            texts.say("profiles", f"stats_{girl}_1", cell(row, 1))
        if not re.fullmatch(r"[A-Z][a-z]+ \d+", cell(row, 2)):
            texts.say("profiles", f"stats_{girl}_2", cell(row, 2))
        if re.search("[a-z]{2}", cell(row, 16)):
            texts.say("profiles", f"stats_{girl}_16", cell(row, 16))
        if cell(row, 3) not in titles:
            texts.say("profiles", f"stats_{girl}_3", cell(row, 3))
        for column in (6, 8, 15, 17):
            texts.say("profiles", f"stats_{girl}_{column}", cell(row, column))
    for row in rows(GAMEDATA / "Credits.csv")[1:]:
        if row[0]:
            category, number = "credits_" + row[0].lower().replace(" ", "_"), 0
            texts.say("credits", category, row[0])
        texts.say("credits", f"{category}_{number}", cell(row, 1))
        number += 1
    for advert in json.loads((CONTENT / "backend/adverts.json").read_text(encoding="utf-8-sig")):
        for number, part in enumerate(("Line", "Name", "Slogan", "SmallPrint")):
            texts.say("adverts", f"advert_{advert['Id']}_{number}", advert[part])


def job_rows(texts, source, sheet):
    job, level = "", 0
    for row in sheet[1:]:
        if cell(row, 1):
            job, level = row[11], 0
        texts.say(source, f"jobs_{job}_{level}", row[0])
        level += 1


def evening(texts):
    for path in sorted((CONTENT / "dates").glob("*/english.txt")):
        for line in path.read_text(encoding="utf-8-sig").splitlines():
            key, _, text = line.partition(" ")
            texts.say("evening", key, text)


def scenes(texts):
    for path in sorted((CONTENT / "scenes").rglob("*.xml")):
        for part in ElementTree.parse(path).iter():
            for name, key in part.attrib.items():
                if not name.endswith("Key") or not key or "{" in key:
                    continue
                english = part.get(name[:-3]) if name != "Key" else part.text if part.tag == "Text" else part.get("TitleKey") is None and part.get("Title") or part.get("Text") or part.get("Label")
                texts.say("scenes", key, (english or part.get("Format") or key).strip())


def code(texts):
    """`GetTranslation("key", "english")`, and the same pair in a table."""
    source = program()
    for key, english in re.findall(r"(?:Translation|Format)\(" + r'"(\w+)"' + r",\s*" + STRING, source):
        texts.say("code", key, english.replace('\\"', '"'))
    for key, english in re.findall(KEY + r",\s*" + STRING, source):
        if re.match(r"[A-Z0-9%{<+]", english):
            texts.say("code", key, english.replace('\\"', '"'))


def composed(texts):
    """Keys that the code puts together or keeps in a list. Their English is found nowhere beside them, so a table that has them tells their length."""
    source = program()
    stems = {stem for stem in re.findall(r'\$?"([a-z]\w*_)(?:\{|")', source) if len(stem) > 3} - {"stats_", "credits_"}
    known = set(re.findall(KEY, source))
    for path in sorted((LANGUAGES / "lang").glob("*/*.txt")):
        for key, text in table(path)[0].items():
            if key in known or any(re.fullmatch(stem + "[a-z0-9]+", key) for stem in stems):
                texts.say("code, composed", key, text)


@cache
def program():
    return "\n".join(path.read_text(encoding="utf-8-sig") for path in sorted((ROOT / "src").rglob("*.cs")))


def main_texts():
    texts = Texts()
    for read in (dialogue, phone, things, evening, scenes, code, composed):
        read(texts)
    for key in NEVER_SHOWN:
        # A new gift may have the number of something that the code alone knows.
        if texts.get(key, ("",))[0].startswith("code"):
            del texts[key]
    return texts


def season_texts(folder):
    """The keys of SeasonTexts, the season's own words and what announces it."""
    texts = Texts()
    data = season_json(folder, "PesData")
    for key, name in (("currency_name", "currencyNameSingular"), ("currency_name_p", "currencyNamePlural"), ("the_rest_pes_ui_4", "goalsInfoText")):
        texts.say(f"{folder.name} PesData", key, data.get(name, ""))
    for key, languages in season_json(folder, "AssetbundleLocalizations").items():
        texts.say(f"{folder.name} AssetbundleLocalizations", key, languages["en"])
    time_warp = folder.name.startswith("timewarp")
    for path in sorted(folder.glob("*.csv")):
        sheet, source = rows(path), f"{folder.name} {path.stem}"
        match path.stem:
            case "Dates" | "Girls" | "Resources":
                pass
            case "Goals":
                for number, row in enumerate(sheet[1:], 1):
                    texts.say(source, f"goals_{number}", cell(row, 6))
            case "Dialog":
                for row in sheet[1:]:
                    texts.say(source, cell(row, 11), cell(row, 3))
            case "Jobs":
                job_rows(texts, source, sheet)
            case "Hobbies":
                for row in sheet[1:]:
                    texts.say(source, f"hobby_{cell(row, 7)}_0", cell(row, 5))
                    texts.say(source, f"hobby_{cell(row, 7)}_1", cell(row, 1))
            case "Gifts":
                for row in sheet[1:]:
                    texts.say(source, f"gift_{cell(row, 10)}", cell(row, 2))
            case "Stats":
                for row in sheet[1:]:
                    for column in (2, 3, 4, 6, 8):
                        texts.say(source, f"stats_{cell(row, 0)}_{column}", cell(row, column))
            case "Tutorial":
                for number, row in enumerate(sheet[1:], 2):
                    last = "_" + cell(row, 3) if number == len(sheet) else ""
                    texts.say(source, f"tutorial_{cell(row, 0)}_{cell(row, 1)}{last}", cell(row, 4))
            case _:
                season_girl(texts, source, path.stem, sheet, time_warp)
    return texts


def season_json(folder, name):
    path = folder / f"{name}.json"
    return json.loads(path.read_text(encoding="utf-8-sig")) if path.exists() else {}


def season_table(folder, language):
    """The table that the season names, and the announcement, which has all languages beside each other."""
    bundle = season_json(folder, "PesData").get("localizations", {}).get(language)
    found, twice = table(LANGUAGES / bundle / f"{language}.txt") if bundle else ({}, [])
    announced = {key: texts[language] for key, texts in season_json(folder, "AssetbundleLocalizations").items() if texts.get(language)}
    return found | announced, twice


def season_girl(texts, source, girl, sheet, time_warp):
    name = girl + "full" if girl in FORMER_PHONE_GIRLS else girl
    column = 4 if "audio" in cell(sheet[0], 3).lower() else 3
    eras = {int(title[1]): i for i, head in enumerate(sheet[0]) if "Timeline" in head and len(title := head.split(" ")) > 1 and title[1].isdigit()} if time_warp else {}
    for row in sheet[1:]:
        number, kind = cell(row, 2), cell(row, 1)
        if girl == "RerodiVevore" and not time_warp:
            # As GirlModel.Split: only a row with recordings has eight cells.
            ginger, wasabi = (4, 6) if len(row) == 8 else (3, 5)
            texts.say(source, f"ginger_{number}", cell(row, ginger))
            texts.say(source, f"wasabi_{number}", cell(row, wasabi))
        elif not time_warp or "Intro" in kind or "SexyTimes" in kind:
            texts.say(source, f"{name}_{number}", cell(row, column))
        else:
            for era, where in eras.items():
                texts.say(source, f"{name}_{era}_{number}", cell(row, where))


def table(path):
    """Key to text, and the keys that stand there twice."""
    lines = [line.partition(" ") for line in path.read_text(encoding="utf-8-sig").splitlines() if line] if path.exists() else []
    found = {key.lower(): text for key, _, text in lines}
    return found, [key for key, times in Counter(key.lower() for key, _, _ in lines).items() if times > 1]


def lost(english, translated):
    """Marks that the translation lacks, and tags or placeholders that it made up. A line may break more often, a number may be told twice."""
    want, have = Counter(MARKS.findall(english)), Counter(MARKS.findall(translated))
    return sorted(mark for mark in want.keys() | have.keys() if (want[mark] and not have[mark]) or (mark != "\\n" and not want[mark]) or (mark[0] == "<" and want[mark] != have[mark]))


def report(title, texts, found, twice, verbose, elsewhere=()):
    """Prints what is wrong with one table; returns done and all, by strings and by characters."""
    missing = [key for key in texts if not found.get(key)]
    left = [key for key in found if key not in texts and key not in elsewhere]
    print(f"\n== {title}: {len(missing)} missing, {len(left)} left over")
    for source, number in Counter(texts[key][0] for key in missing).most_common():
        print(f"  missing {number:4} {source}")
        if verbose:
            print("".join(f"    {key} {texts[key][1]}\n" for key in missing if texts[key][0] == source), end="")
    if left:
        print("  left over:", " ".join(left if verbose else left[:20]), "..." if len(left) > 20 and not verbose else "")
    if twice:
        print("  twice:", " ".join(twice))
    for key, (_, english) in texts.items():
        if found.get(key) and (marks := lost(english, found[key])):
            print(f"  {' '.join(marks)} differs in {key}: {english} -> {found[key]}")
    done = [texts[key][1] for key in texts if found.get(key)]
    return Counter(strings=len(done), characters=sum(map(len, done)), all_strings=len(texts), all_characters=sum(len(english) for _, english in texts.values()))


def main(arguments):
    verbose = "--list" in arguments
    languages = [a for a in arguments if not a.startswith("-")] or sorted(p.name for p in (LANGUAGES / "lang").iterdir())
    texts, seasons = main_texts(), {folder: season_texts(folder) for folder in SEASONS}
    shares = []
    for language in languages:
        total = report(language, texts, *table(LANGUAGES / f"lang/{language}/{language}.txt"), verbose)
        for folder, said in seasons.items():
            # A season may call things of the main game otherwise.
            total += report(f"{language}, season {folder.name}", said, *season_table(folder, language), verbose, elsewhere=texts)
        shares.append(f"{language} {total['strings'] / total['all_strings']:.1%} of {total['all_strings']} strings, {total['characters'] / total['all_characters']:.1%} of {total['all_characters']} characters")
    print("\nDone: " + "; ".join(shares))


if __name__ == "__main__":
    main(sys.argv[1:])
