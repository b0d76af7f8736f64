"""Composes the pictures of banners.txt from places, people, machines and icons."""
import configparser
from functools import lru_cache

from drawing import CREAM, mix
from machines import machine
from people import crops
from places.places import PLACES
from places.scene import HEIGHT, WIDTH, Scene
from studio import CONTENT, drawing, nested, viewed

NIGHT, MIST = "#07161b", "#c4d6d6"
# Width, height, size of the title, and of the note below it unless that is long.
KINDS = {"banner": (1000, 320, 78, 56), "strip": (840, 110, 44, 0), "short": (408, 110, 44, 0), "words": (700, 130, 76, 0),
         "picture": (1218, 562, 0, 0), "wide": (1700, 500, 0, 0), "bar": (1580, 280, 0, 0), "full": (WIDTH, HEIGHT, 136, 84)}
PEOPLE = crops.read_people()


@lru_cache(None)
def read():
    config = configparser.ConfigParser(default_section="everyone", interpolation=None)
    config.optionxform = str
    config.read(CONTENT / "pictures/banners.txt", encoding="utf-8")
    return {name: config[name] for name in config.sections()}


def place(s, words, view, width, height):
    """words: name and perhaps a light; view: middle and width of the part that is seen."""
    name, *light = words.split()
    draw, usual = PLACES[name]
    middle, level, wide = view
    tall = wide * height / width
    left, top = min(max(0, middle - wide / 2), WIDTH - wide), min(max(0, level - tall / 2), HEIGHT - tall)
    s.add(nested(draw(*light or [usual]).document(), 0, 0, width, height, f"{left} {top} {wide} {tall}", "p"))


def letters(s, words, x, y, size, colour, weight):
    s.add(f'<text x="{x}" y="{y}" font-family="Noto Sans CJK JP" font-weight="{weight}" font-size="{size}" '
          f'fill="{colour}">{words}</text>')


def title(s, entry, x, y, room, size, small):
    """Words on a slanted plate; y: foot of the title."""
    text, note = entry["title"], entry["note"]
    size = min(size * 1.3 if entry["kind"] == "banner" and not note else size, room / len(text))
    small = min(small, room * 1.12 / max(len(note), 1))
    width = max(len(text) * size, len(note) * small) + size * .3
    top, foot = y - size * 1.25, y + (small * 2 if note else size * .45)
    lean, edge = (foot - top) * .22, size * .16
    s.poly([(0, top), (x + width + lean, top), (x + width, foot), (0, foot)], NIGHT, 'fill-opacity=".82"')
    s.poly([(x + width + lean, top), (x + width + lean + edge, top), (x + width + edge, foot), (x + width, foot)],
           entry["colour"])
    letters(s, text, x, y - size * .05, size, CREAM, 900)
    letters(s, note, x, y + small * 1.3, small, MIST, 700)


def cast(s, entry, width, height, whole):
    """Machines behind, people in front, on the right."""
    crowd = [one.split() for one in entry["people"].split(",") if one.strip()]
    shared = bool(entry["machine"]) + bool(entry["alien"]) + bool(crowd) > 1
    offer = entry["kind"] == "wide"  # its right third is for tags and a price
    if entry["machine"]:
        tall = height * (1.2 if whole else 1.5)
        middle = .48 if offer else .52 if entry["alien"] else .6 if shared else .74
        machine(s, width * middle, tall + height * .04, tall, entry["machine"])
    if entry["alien"]:
        big = entry["alien"] == "Alien_Boss"
        x = width * (.84 if entry["machine"] else .65 if crowd else .76)
        machine(s, x, height * (1.16 if big else .98), height * (1.15 if big else .44), entry["alien"])
    tall, units = (height * .86, 1040) if whole else (height * 1.02, 640)
    gap = tall * (.47 if whole else .68 if entry["kind"] == "banner" else .62)
    place = .61 if offer else .86 if shared else .76
    middle = min(width * place, width - tall * (.24 if whole else .36) - gap * (len(crowd) - 1) / 2)
    for k, (key, mood) in enumerate(crowd):
        person, wide = PEOPLE[key], tall * 900 / units
        x = middle + (k - (len(crowd) - 1) / 2) * gap - wide / 2
        view = f"{-470 if person.mirrored else -430} -240 900 {units}"
        s.add(nested(crops.svg(person, mood, "stand"), x, height - tall, wide, tall, view, f"n{k}"))


def icon(s, name, x, y, size, rim=None):
    """rim: colour of the ring around it; none without."""
    if rim:
        s.disc(x + size / 2, y + size / 2, size * .62, NIGHT,
               extra=f'fill-opacity=".78" stroke="{rim}" stroke-width="{size * .05}"')
        x, y, size = x + size * .12, y + size * .12, size * .76
    svg = drawing(f"icons/{name}")
    s.add(nested(svg, x, y, size, size, viewed(svg), "i"))


def banner(entry):
    kind = entry["kind"]
    width, height, size, small = KINDS[kind]
    whole, rim, s = kind == "full", mix(entry["colour"], "#ffffff", .25), Scene("day", (0, 0))
    cut, soft = (0, 0) if kind in ("full", "words") else (height * .12, 12)
    with s.within(f"M{cut} 0H{width - soft}Q{width} 0 {width} {soft}V{height - cut}L{width - cut} {height}H{soft}"
                  f"Q0 {height} 0 {height - soft}V{cut}Z"):
        if entry["place"]:
            view = (WIDTH / 2, HEIGHT / 2, WIDTH) if whole else map(float, entry["view"].split())
            place(s, entry["place"], view, width, height)
        if kind in ("strip", "short"):
            s.poly([(0, 0), (width * .66, 0), (width * .62, height), (0, height)], NIGHT, 'fill-opacity=".78"')
            letters(s, entry["title"], 120, height * .64, size, CREAM, 700)
            icon(s, entry["icon"], 28, 17, 76)
        else:
            cast(s, entry, width, height, whole)
            if entry["title"]:
                x, y, room = {"words": (60, 94, 560), "banner": (44, 222, 500), "full": (150, 880, 1060)}[kind]
                title(s, entry, x, y, room, size, small)
            if entry["icon"]:
                icon(s, entry["icon"], *((40, 20, 84) if kind == "banner" else (70, 60, 210)), rim)
    return s.document(width, height)
