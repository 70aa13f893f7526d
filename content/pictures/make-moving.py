#!/usr/bin/env python3
"""Writes the moving pictures of the album: people who breathe and blink, and one thing that moves.

Each row gives a bundle with its layers and their skeleton, and the still picture that the album shows. Run it in this folder and
commit what it writes. Vedova's studies move in a way of their own and are written by hand.
"""
import pathlib

HERE = pathlib.Path(__file__).parent
ALBUM = HERE / "universe" / "promos_mobile"
LENGTH = 8

# How a thing moves, within the eight seconds.
SWAY = '<Turn Layer="{0}" Keys="0: -3; 2: 3; 4: -3; 6: 3; 8: -3" />'
BOB = '<Move Layer="{0}" Keys="0: 0 0; 1: 0 14; 2: 0 0; 3: 0 14; 4: 0 0; 5: 0 14; 6: 0 0; 7: 0 14; 8: 0 0" />'
SHAKE = '<Turn Layer="{0}" Keys="0: 0; 3: 0; 3.1: 2; 3.2: -2; 3.3: 2; 3.4: -2; 3.5: 2; 3.6: 0; 8: 0" />'
SPIN = '<Turn Layer="{0}" Ease="linear" Keys="0: 0; 8: -360" />'
WOBBLE = '<Scale Layer="{0}" Keys="0: 1 1; 1: 1.02 0.96; 2: 1 1; 3: 1.02 0.96; 4: 1 1; 5: 1.02 0.96; 6: 1 1; 7: 1.02 0.96; 8: 1 1" />'
DRIFT = '<Move Layer="{0}" Keys="0: -60 0; 4: 60 20; 8: -60 0" />'

# bundle, still picture, animation, place, Glow at night or None, people (recipe, outfit, x, y, scale), the thing (art, x, y, scale, motion), still things, what it is about
PICTURES = [
    ("vedova/vedova_phone_pinup_mobile", "vedovaBEDthumbnail", "SFW", "living-room", 0.45, [("Vedova", "bunny", 540, 650, 1.25)], ("stories/small-cloud", 210, 330, 1.0, DRIFT), [("stories/quilt", 540, 1560, 1.2)], "One more page, she said, four hours ago."),
    ("suzu/suzu_animated_pinup", "SuzuPinup4QZ", "SFW", "garden", None, [("Suzu", "dress", 540, 640, 1.2)], ("jobs/planter", 880, 1480, 1.1, SWAY), [("jobs/planter", 210, 1480, 1.25)], "It has grown since breakfast."),
    ("doz/doz_6_anniversary", "doz6thSwoonly", "DozCG03 SFW", "living-room", 0.45, [("Doz", "evening", 540, 560, 1.05)], ("stories/big-cake", 540, 1600, 1.05, WOBBLE), [], "Nobody dares to cut it."),
    ("sawyer/sawyer_lake_animated_pinup", "SoyandLake", "SFW", "beach", None, [("Sawyer", "own", 320, 640, 1.05), ("Lake", "own", 770, 650, 1.05)], ("stories/rowing-boat", 540, 1480, 1.05, BOB), [], "A boat came back by itself. Both have a theory."),
    ("doz/doz_animated_pinup", "dozAnimated", "SFW", "room", None, [("Doz", "own", 400, 640, 1.2)], ("stories/washing-machine", 800, 1440, 1.2, SHAKE), [], "The last round of the night, in both senses."),
    ("revuvi/animated_pinup", "RevuviAnimated", "SFW", "cafe", 0.45, [("Revuvi", "evening", 540, 620, 1.22)], ("stories/great-clock", 170, 260, 0.4, SWAY), [("stories/date-table", 540, 1620, 1.1)], "She has turned its face to the wall before. It turned back."),
    ("zovir/animated_pinup", "ZovirAnimated", "SFW", "office", None, [("Zovir", "own", 540, 620, 1.2)], ("stories/ledger", 540, 1560, 1.1, WOBBLE), [], "The missing soul was in the other pocket."),
    ("brie/animated_pinup", "BrieAnimated", "SFW", "cafe", None, [("Brie", "own", 540, 610, 1.2)], ("stories/cheese-wheel", 540, 1540, 1.2, SPIN), [], "It is nearly ready. It has been nearly ready for a year."),
    ("suzu/suzu_animated_pinup2", "Suzu2Animatedthumbnail", "SFW", "park", None, [("Suzu", "winter", 640, 630, 1.2)], ("stories/birch", 230, 1000, 1.2, SWAY), [], "They are on speaking terms again."),
    ("didad/didad_animated_pinup", "DidadAnimatedthumbnail", "SFW", "street", None, [("Didad", "own", 540, 600, 1.2)], ("stories/marshmallow-bridge", 540, 1530, 1.1, WOBBLE), [], "It holds. It also bounces."),
    ("vaviduvev/animated_pinup", "VaviduvevAnimatedthumbnail", "sfw", "garden", 0.45, [("Vaviduvev", "own", 540, 620, 1.2)], ("stories/small-cloud", 250, 300, 1.0, DRIFT), [("stories/breakfast-table", 540, 1600, 1.1)], "The first guest who came down for breakfast."),
    ("mallory/animated_pinup", "MalloryAnimatedthumbnail", "SFW", "office", None, [("Mallory", "own", 420, 620, 1.2)], ("stories/sick-computer", 780, 1500, 1.1, SHAKE), [], "It sneezed first."),
    ("kaiju_girls/animated_pinup", "KaijuAnimatedthumbnail", "SFW", "beach", None, [("Sephia", "own", 250, 620, 1.05), ("Liz", "own", 840, 740, 0.95), ("Mortha", "own", 540, 760, 1.05)], ("stories/small-cloud", 760, 240, 1.1, DRIFT), [("stories/tiny-town", 540, 1600, 1.2)], "A quiet afternoon. Please don't wave back all at once."),
    ("beach_bash/animated_pinup", "BeachAnimatedthumbnail", "SFW", "beach", None, [("Sofia", "bathing", 230, 620, 1.21), ("Lake", "bathing", 860, 620, 1.21), ("Bonchovy", "bathing", 540, 740, 1.2)], ("stories/flamingo", 540, 1560, 1.1, BOB), [], "The flamingo was here first."),
]


def collage(lines):
    return "\n".join(['<Collage Canvas="1080 1920">', *(f"  {line}" for line in lines), "</Collage>", ""])


def ground(place, night):
    lines = [f'<Picture Name="places/{place}" />']
    return lines if night is None else lines + ['<Light Tint="#2A1A4CA0" />', f'<Picture Name="places/{place}-lights" />']


def person(recipe, mood, outfit, x, y, scale, night):
    glow = "" if night is None else f' Glow="{night}"'
    return f'<Person Name="{recipe} {mood} {outfit}" At="{x} {y}" Scale="{scale}"{glow} />'


def thing(art, x, y, scale, *_):
    return f'<Picture Name="{art}" At="{x} {y}" Scale="{scale}" />'


def main():
    for bundle, still, animation, place, night, people, moving, things, about in PICTURES:
        folder = HERE / bundle
        folder.mkdir(parents=True, exist_ok=True)

        def write(name, lines, into=folder):
            (into / f"{name}.collage").write_text(collage(lines), encoding="utf-8")

        write("ground", ground(place, night))
        write("front", [thing(*moving)])
        if things:
            write("things", [thing(*t) for t in things])
        layers, moves = ['<Layer Name="ground" Art="ground" />'], []
        for n, (recipe, outfit, x, y, scale) in enumerate(people):
            her = recipe.lower()
            write(her, [person(recipe, "likesyou", outfit, x, y, scale, night)])
            write(f"{her}-blinks", [person(recipe, "dreaming", outfit, x, y, scale, night)])
            layers.append(f'<Layer Name="{her}" Art="{her}" Pivot="{x} 1900" />')
            moves.append(f'<Scale Layer="{her}" Keys="0: 1 1; 2: 1.002 1.007; 4: 1 1; 6: 1.002 1.007; 8: 1 1" />')
            first = 2.3 + n * 0.9
            moves.append(f'<Swap Layer="{her}" Keys="0: {her}; {first:.2f}: {her}-blinks; {first + 0.14:.2f}: {her}; {first + 3.1:.2f}: {her}-blinks; {first + 3.24:.2f}: {her}" />')
        if things:
            layers.append('<Layer Name="things" Art="things" />')
        layers.append(f'<Layer Name="front" Art="front" Pivot="{moving[1]} {moving[2]}" />')
        moves.append(moving[4].format("front"))
        lines = [f"<!-- {about} -->", '<Skeleton Canvas="1080 1920">', *(f"  {x}" for x in layers), f'  <Animation Name="{animation}" Length="{LENGTH}">', *(f"    {x}" for x in moves), "  </Animation>", "</Skeleton>", ""]
        (folder / "pinup-animated.skeleton").write_text("\n".join(lines), encoding="utf-8")
        write(still, ground(place, night) + [person(who, "likesyou", *rest, night) for who, *rest in people] + [thing(*t) for t in things] + [thing(*moving)], ALBUM)


main()
