"""What stands behind the player at work in a season, and behind her on a date. Composed from things that are drawn already.

python3 season-scenes.py writes the collages, and names them in the season's tables. A row is the icon in the list, what stands
to the left and what stands to the right; the rows are in the order of the jobs and of the hobbies."""
import re
from pathlib import Path

CONTENT = Path(__file__).parents[3]
ART = CONTENT / "art"

# Which parts of a place are seen one after the other: the height in its picture, the scale, the side, and whether it is mirrored.
SPOTS = ((1010, 1, 0, 0), (1090, 1.25, 1, 1), (1060, 1.1, -1, 0), (970, 1, 0, 1), (1120, 1.4, 1, 0))
NIGHT, DUSK = "#241C5A88", "#6A2A5C55"

# The dragon reads indoors, and a pony stands on grass: where it is not its turn, they take the next place.
MOVED = ("seasons/dragon", "pony")

SEASONS = {
    "universe/pes/wildwest_dakota": dict(places=["seasons/ghost-town"], jobs="""
pancake-jail jobs/pancake-jail breakfast-table
restaurant seasons/piano gifts/teapot
cleaning gifts/cactus seasons/tumbleweed
horse-wash pony foam
art case-board pigeon
telegraph jobs/telegraph bell-rings
seasons/tumbleweed seasons/tumbleweed seasons/tumbleweed
treasure-chest coin-heap gifts/magnet
casino card-heap roulette
gifts/piano seasons/piano mail-sack""", hobbies="""
velvet-rope gifts/perfume
pony loudspeaker
seasons/piano rope-tangle
jobs/telegraph gifts/teapot
gifts/cactus splash
pony cup
bench-throne sleeping-dog
great-clock seasons/tumbleweed
town-sign ledger
gifts/moon gifts/harmonica
door pigeon
coin-heap gifts/pebble""", dates=dict(
        moonlight=("seasons/ghost-town", NIGHT, ("gifts/moon", 250, 260, 260), ("stories/pony", 880, 1130, 560)),
        movie=("stories/stage", None, ("seasons/piano", 880, 1090, 420)),
        sightseeing=("seasons/ghost-town", None, ("stories/town-sign", 190, 980, 420), ("stories/goose", 930, 1120, 260)),
        beach=("seasons/ghost-town 1.5", None, ("stories/beach-hut", 900, 640, 450), ("stories/big-umbrella", 170, 640, 540), ("stories/rowing-boat", 150, 1060, 486)))),
    "universe/pes/timewarp_polly": dict(places=["seasons/stone-age", "seasons/dark-ages", "seasons/feudal-japan", "seasons/nineties"], jobs="""
on-a-stick jobs/on-a-stick cauldron
cave jobs/cave half-price
cleaning footprint stone-wheel
lifeguard goose splash
art sand-wall pigeon
weather small-cloud snowflake
mammoth parking-meter footprint
legal podium stone-wheel
gifts/pebble gifts/pebble card-heap
seasons/tuesday stone-week seasons/tuesday""", hobbies="""
museum-vase gifts/perfume
loudspeaker pigeon
stone-wheel cup
old-monitor plug
sleeping-dog gifts/daisy
bed toast
slender-tree gifts/teapot
car goose
plug stone-wheel
gifts/mixtape lamp-bent
stone-week cat
coin-heap gifts/magnet""", dates=dict(
        moonlight=("seasons/feudal-japan", NIGHT, ("gifts/moon", 830, 260, 260)),
        movie=("seasons/dark-ages", NIGHT, ("stories/shadow-play", 540, 700, 1000)),
        sightseeing=("seasons/stone-age", None, ("stories/parking-meter", 900, 900, 190)),
        beach=("seasons/stone-age", None, ("stories/lake-water", 540, 1290, 1080), ("stories/flamingo", 160, 1010, 300), ("stories/lake-water", 540, 1570, 1080)))),
    "universe/pes/highfantasy_zugorra": dict(places=["seasons/dragon-library", "seasons/dark-ages"], jobs="""
gifts/potion cauldron gifts/potion
restaurant round-table gifts/teapot
cleaning singing-rat foam
troll jobs/troll goose
art cup black-heart
gifts/crystal-ball gifts/crystal-ball ledger
unicorn pony gifts/wand
quest-bag rope-tangle ladder
casino jobs/casino star
wizard seasons/dragon note-piles""", hobbies="""
client-cape cup
goose cat
sandwich toaster
door gifts/wand
wool scarf
podium loudspeaker
ledger note-piles
firework bang
instructions footprint
battlement gifts/moon
cat black-heart
jobs/treasure-chest gifts/magnet""", dates=dict(
        moonlight=("seasons/dark-ages", NIGHT, ("gifts/moon", 250, 260, 260), ("stories/battlement", 540, 1200, 1080)),
        movie=("stories/stage", None, ("gifts/socks", 905, 762, 282, ' Turn="180" Mirror="true"'), ("stories/round-table", 905, 940, 410), ("stories/goose", 150, 1090, 260)),
        sightseeing=("seasons/dark-ages", None, ("stories/battlement", 130, 960, 562), ("stories/sign-safe", 930, 990, 250)),
        beach=("stories/waterfall", None, ("stories/lake-water", 540, 1290, 1080), ("stories/big-umbrella", 170, 640, 540), ("stories/rowing-boat", 150, 1060, 486), ("stories/lake-water", 540, 1590, 1080)))),
    "universe/pes/fuzzy_rerodivevore": dict(places=["seasons/night-market"], jobs="""
fast-food seasons/food-truck bell-rings
restaurant cauldron great-spoon
cleaning foam gifts/teapot
lifeguard fire-breath splash
art empty-bowl speaking-bouquet
neon-sign jobs/neon-sign ladder
planter bush gifts/daisy
mushroom jobs/mushroom sleeping-dog
fortune-cookie jobs/fortune-cookie gifts/love-letter
movies pan-on-fire cup""", hobbies="""
cake-stand speaking-bouquet
service-desk bee
mail-sack cup
coffee-machine great-clock
jelly-bowl gifts/music-box
penguin great-clock
boiler gifts/teapot
cake-stand gifts/daisy
ledger cheese-wheel
splash scarf
gifts/potion closed-file
gifts/chocolates toffee""", dates=dict(
        moonlight=("seasons/night-market", NIGHT, ("gifts/moon", 250, 260, 240), ("stories/soup-stand", 880, 1080, 480)),
        movie=("stories/stage", None, ("stories/pan-on-fire", 850, 1110, 400), ("stories/cauldron", 190, 1110, 300)),
        sightseeing=("seasons/night-market", DUSK, ("seasons/food-truck", 840, 1050, 700)),
        beach=("places/beach", None, ("stories/blanket", 540, 1260, 1000), ("stories/laundry-basket", 150, 1080, 300), ("stories/laundry-basket", 940, 1080, 300)))),
    "pes/beachbash": dict(places=["places/beach"], jobs="""
ice-cream ice-van sundae
restaurant beach-hut gull
cleaning jobs/cleaning gifts/rubber-duck
lifeguard rowing-boat jobs/lifeguard
sand-castle jobs/sand-castle sand-wall""", hobbies="""
moon-in-shades flamingo
gull loudspeaker
big-umbrella cup
ice-van snowflake
shell-house crab
wave cup""", dates=dict(
        moonlight=("places/beach", NIGHT, ("gifts/moon", 250, 260, 260), ("stories/lighthouse", 250, 640, 300), ("stories/jetty", 800, 1210, 800)),
        movie=("places/beach", DUSK, ("stories/quilt", 540, 640, 860), ("stories/gull", 900, 1090, 300)),
        sightseeing=("places/beach", None, ("stories/banana-boat", 540, 900, 1035), ("stories/lake-water", 540, 1460, 1080)),
        beach=("places/date-beach", None))),
}


def full(name): return name if "/" in name else "stories/" + name


def size(name):
    width, height = re.search(r'width="(\d+)" height="(\d+)"', (ART / (name + ".svg")).read_text(encoding="utf-8")[:400]).groups()
    return int(width), int(height)


def thing(name, x, ground, most_wide, most_high):
    "Stands on the ground, as large as its place allows."
    width, height = size(name)
    scale = min(most_wide / width, most_high / height)
    return f'  <Picture Name="{name}" At="{x} {round(ground - height * scale / 2)}" Scale="{scale:.2f}" />'


def write(folder, name, canvas, parts):
    (folder / (name + ".collage")).write_text("\n".join([f'<Collage Canvas="{canvas}">', *parts, "</Collage>", ""]), encoding="utf-8")


def scene(place, spot, left, right):
    y, scale, side, mirrored = spot
    background = f'  <Picture Name="{place}" At="{round(540 + side * 540 * (scale - 1))} {round(235 + (960 - y) * scale)}" Scale="{scale}"' + (' Mirror="true"' if mirrored else "") + " />"
    return [background, thing(left, 190, 452, 320, 330), thing(right, 905, 456, 250, 230)]


def slug(name): return re.sub(r"[^a-z0-9]+", "-", name.lower().replace("'", "")).strip("-")


def rename(sheet, column, name_column, rows, view, icons, folder, places, is_head):
    "Writes a scene for each row of a table, and its name into the table."
    lines, named = sheet.read_text(encoding="utf-8").split("\n"), []
    heads = [i for i, line in enumerate(lines) if i > 0 and is_head(line.split("`"))]
    for n, (i, row) in enumerate(zip(heads, rows)):
        cells = lines[i].split("`")
        key = slug(cells[name_column])
        background, *things = scene(places[(n + (row[-2] in MOVED)) % len(places)], SPOTS[n // len(places) % len(SPOTS)], *map(full, row[-2:]))
        write(folder, view + key, "1080 470", [background, *([f'  <Light Tint="{NIGHT}" />'] if key.endswith("-at-night") else []), *things])
        icon = row[0] if len(row) == 3 else ICONS[n]
        named.append(f"{key};{icon if '/' in icon else icons + '/' + icon}")
        cells[column] = key
        lines[i] = "`".join(cells)
    sheet.write_text("\n".join(lines), encoding="utf-8")
    return named


ICONS = "suave funny buff techsavvy tenderness motivation wisdom badass smart angst mysterious lucky".split()


def main():
    for season, what in SEASONS.items():
        sheets, pictures = CONTENT / "sheets" / season, CONTENT / "pictures" / (season + "_data")
        rows = lambda kind: [line.split() for line in what[kind].strip().split("\n")]
        named = rename(sheets / "Jobs.csv", 6, 0, rows("jobs"), "jobview_", "jobs", pictures, what["places"], lambda c: len(c) > 6 and c[1].isdigit())
        named += rename(sheets / "Hobbies.csv", 4, 5, rows("hobbies"), "hobbyview_", "hobbies", pictures, what["places"], lambda c: c[0].isdigit())
        for date, (place, light, *things) in what["dates"].items():
            name, *scale = place.split()
            parts = [f'  <Picture Name="{name}" At="540 {750 if size(name)[1] < 1900 else 640}" Scale="{scale[0] if scale else 1}" />']
            if light: parts.append(f'  <Light Tint="{light}" />')
            write(pictures, "DATEimg_" + date, "1080 1500", parts + [f'  <Picture Name="{thing}" At="{x} {y}" Scale="{width / size(thing)[0]:.2f}"{"".join(turned)} />' for thing, x, y, width, *turned in things])
        table = pictures / "pictures.csv"
        old = [line for line in table.read_text(encoding="utf-8").strip().split("\n") if line.split(";")[0] not in {n.split(";")[0] for n in named}]
        table.write_text("\n".join([*old, *named, ""]), encoding="utf-8")


main()
