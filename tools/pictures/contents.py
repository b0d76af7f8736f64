"""Which pictures the game asks for: contents.txt, with the rows of the master tables filled in."""
import re
from functools import lru_cache
from itertools import product

from studio import CONTENT

# What columns are called that name pictures.
PICTURES = "icon|illust(?!(Set)?Id)|banner|image|sprite|background|visual|BG$|thumbnail|resourcePath|filePath"

# What layouts show of people, beside their moods.
VIEWS = {"stand": ("900x1180", "stand"), "plate": ("640x120", "plate"), "full": ("1000x1660", "full"),
         "icon_large": ("256x256", "icon"), "icon_medium": ("160x160", "icon"), "icon_small": ("96x96", "icon")}


@lru_cache(None)
def table(name):
    lines = (CONTENT / f"master/{name}.txt").read_text(encoding="utf-8").splitlines()
    head, *rows = ([cell.strip() for cell in line.split("|")] for line in lines if line.strip() and line[0] != "#")
    return [dict(zip(head, row)) for row in rows]


def look_up(row, way):
    """contents.txt explains the ways."""
    value = row["id"]
    for step in way.split(">"):
        place, key, column = re.fullmatch(r"(?:(\w+)(?:\[(\w+)\])?\.)?(\w+)", step).groups()
        found = next((one for one in table(place) if one[key or "id"] == value), {}) if place else row
        value = found[column] if found else ""
    return value


def expand(path):
    """The path for each of its alternatives and rows, with the row."""
    choices = r"{([^{}]*\|[^{}]*)}"
    for words in product(*(choice.split("|") for choice in re.findall(choices, path))):
        one = re.sub(choices, "%s", path) % words
        owner = re.search(r"{(\w+)\.", one)
        for row in table(owner[1]) if owner else [{"id": ""}]:
            names = [look_up(row, way.removeprefix(owner[1] + ".")) for way in re.findall("{(.*?)}", one)]
            if all(names):
                name = re.sub("{.*?}", lambda _: names.pop(0), one).removesuffix(".png")
                yield name, row | {"picture": name.split("/")[-1], "word": words[-1] if words else ""}


@lru_cache(None)
def families():
    """Path, size, layers and exceptions of each; what several share; the columns that lead to no picture."""
    found, shared, none = [], {}, []
    for line in (CONTENT / "pictures/contents.txt").read_text(encoding="utf-8").splitlines():
        words = re.split(r"\s{2,}", line.strip("- "), maxsplit=2)
        if line[:1] == "-":
            none.append(words[0])
        elif line[:1] == "@" and len(words) == 2:
            shared[words[0]] = words[1]
        elif line[:1] == " ":
            found[-1][3][words[0]] = words[1]
        elif line and line[0] != "#":
            found.append((re.sub(r"@\w+", lambda form: shared[form[0]], words[0]), *words[1:], {}))
    return found, shared, none


def pictures():
    """Size and layers of each by its path."""
    found = {}
    all_families, shared, _ = families()
    for path, size, usual, exceptions in all_families:
        for name, row in expand(path):
            layers = re.sub("{(.*?)}", lambda way: look_up(row, way[1]), exceptions.get(row["picture"], usual))
            found.setdefault(name, (size, re.sub(r"@\w+", lambda form: shared.get(form[0], form[0]), layers).split(", ")))
    return found | layouts()


def layouts():
    """Those that layouts name by what they show: machines/zur_1000, people/1001_stand, people/operator_sad, places/desert."""
    found = {}
    text = "".join(file.read_text(encoding="utf-8") for file in sorted(CONTENT.rglob("*.tree")))
    for name in re.findall(r"((?:banners|machines|map|people|places)/[\w/]+)\.png", text):
        folder, rest = name.split("/", 1)
        found[name] = ("as-is", [f"machines/{rest.replace('_Boost', '.Boost.armed')}" if folder == "machines" else name])
        if folder == "people":
            who, view = rest.split("_", 1)
            size, layer = VIEWS.get(view, ("700x700", f"bust {view}"))
            found[name] = (size, [f"person {who} {layer}"])
    return found


def forgotten():
    """Columns that name pictures of which no family knows."""
    all_families, _, none = families()
    known = set(re.findall(r"\w+\.\w+", " ".join(family[0] for family in all_families))) | set(none)
    columns = (f"{file.stem}.{column}" for file in sorted((CONTENT / "master").glob("*.txt"))
               for column in (table(file.stem) or [{}])[0] if re.search(PICTURES, column, re.I))
    return [f"{column}: no family in contents.txt makes its pictures" for column in columns if column not in known]
