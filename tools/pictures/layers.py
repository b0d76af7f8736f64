"""What a picture is made from. Each layer adds to what is below it in a box, and takes the words behind its name."""
import math
import re
from types import SimpleNamespace

import banners
from drawing import CREAM, INK
from machines import photograph
from people import crops
from places.pieces import PIECES
from places.places import PLACES
from studio import CONTENT, Shelf, document, drawing, image, measured, nested, viewed

# Pictures that others are made from; the main program sets it.
PARTS = Shelf("")

# Fragments of pilots and of machines: outline, what shines, what lies in the shade.
CRYSTAL = "M47 3L80 19L91 59L60 93L18 82L5 36Z", "M47 3L28 37L5 36ZM47 3L80 19L64 31Z", "M91 59L60 93L64 74Z"
NUT = "M48 4L87 26V70L48 92L9 70V26Z", "M48 4L9 26V46L48 24L68 35L87 26Z", "M87 70L48 92V80L87 58Z"


def part(name):
    """The file of a picture that others are made from."""
    folder, model = name.split("/", 1)
    return photograph(model.replace(".", " ")) if folder == "machines" else PARTS.file(name)


def source_of_part(name):
    """places/NAME, banners/FOLDER/NAME, with _alone for its title without the note, map/NAME, or people/WHO_MOOD with _shut and _talking."""
    folder, rest = name.split("/", 1)
    if folder == "places":
        draw, light = PLACES[rest]
        return draw(light).document()
    if folder == "banners":
        entry = dict(banners.read()[rest.removesuffix("_alone")])
        return banners.banner(entry | {"note": ""} if rest.endswith("_alone") else entry)
    if folder == "map":
        return PIECES[rest]()
    if folder == "people":
        who, mood, *state = rest.split("_")
        return crops.svg(crops.read_people()[who], mood, "bust", "shut" in state, "talking" in state)
    raise ValueError(f"{name}: nobody draws it")


def person(box, below, name, who, crop="stand", mood="own", pose="stand", state=""):
    """mood: own is that of the pose."""
    one = crops.read_people(pose)[who]
    svg = crops.svg(one, one.mood if mood == "own" else mood, crop, "shut" in state, "talking" in state, name)
    return below + nested(svg, 0, 0, *box, viewed(svg), name)


def cast(box, below, name, picture, *view):
    """view: left, top and width of what is seen, in pixels of the picture; the whole without."""
    (wide, tall), _ = measured(part(picture))
    left, top, across = map(float, view or (0, 0, wide))
    down = across * box[1] / box[0] if view else tall
    return (f'{below}<svg width="{box[0]}" height="{box[1]}" viewBox="{left} {top} {across} {down}" '
            f'preserveAspectRatio="xMidYMid slice">{image(part(picture))}</svg>')


def whole(box, below, name, picture):
    """As large as it fits, without the empty edges."""
    _, (left, top, right, foot) = measured(part(picture))
    return (f'{below}<svg width="{box[0]}" height="{box[1]}" viewBox="{left} {top} {right - left} {foot - top}">'
            f'{image(part(picture))}</svg>')


def weapon(box, below, name, number, slope):
    """Points to the upper right, as steep as slope says in degrees; a bright rim keeps dark ones visible."""
    file = photograph(f"weapon_{number}")
    _, (left, top, right, foot) = measured(file)
    wide, tall = right - left, foot - top
    long, rise = math.hypot(wide, tall) * 1.14, math.radians(float(slope))
    scale = min(box[0] / math.cos(rise), box[1] / max(math.sin(rise), .36)) / long
    turn = math.degrees(math.atan2(tall, wide)) - float(slope)
    place = f"translate({box[0] / 2} {box[1] / 2}) rotate({turn}) scale({scale}) translate({-left - wide / 2} {-top - tall / 2})"
    return (f'{below}<filter id="{name}"><feMorphology in="SourceAlpha" operator="dilate" radius="{1.6 / scale}" result="rim"/>'
            f'<feFlood flood-color="{CREAM}"/><feComposite operator="in" in2="rim"/>'
            f'<feMerge><feMergeNode/><feMergeNode in="SourceGraphic"/></feMerge></filter>'
            f'<g transform="{place}" filter="url(#{name})">{image(file)}</g>')


def ground(box, below, name, colour):
    """As behind the faces of the pilots."""
    return below + crops.icon(SimpleNamespace(back=colour), 0, 0, *box, "")


def icon(box, below, name, file, size="100", x="50", y="50", tint="#fff"):
    """One of the interface's drawings; its width and middle in percent of the box. tint: for white ones."""
    svg = drawing(file if file.startswith("parts/") else f"icons/{file}").replace('"#fff"', f'"{tint}"')
    wide, tall = map(float, viewed(svg).split()[2:])
    across = box[0] * float(size) / 100
    down = across * tall / wide
    left, top = box[0] * float(x) / 100 - across / 2, box[1] * float(y) / 100 - down / 2
    return below + nested(svg, left, top, across, down, viewed(svg), name)


def grey(box, below, name):
    """What is below it without colours, which the game gives it."""
    tones = "".join(f'<feFunc{one} type="linear" slope="2.2"/>' for one in "RGB")
    return (f'<filter id="{name}"><feColorMatrix type="saturate" values="0"/><feComponentTransfer>{tones}</feComponentTransfer></filter>'
            f'<g filter="url(#{name})">{below}</g>')


def plate(box, below, name, colour, *words):
    """A name as on the plates of the pilots; colour: also that of one of them."""
    back = crops.read_people()[colour].back if colour in crops.read_people() else colour
    text = crops.plate(SimpleNamespace(name=" ".join(words), back=back), 0, 0, box[0] * 120 / box[1], 120, "")
    return f'{below}<g transform="scale({box[1] / 120})">{text}</g>'


def letters(box, below, name, text):
    """The rarity, at the foot."""
    return (f'{below}<text x="{box[0] / 2}" y="{box[1] * .84}" font-size="{box[1] * .36}" text-anchor="middle" fill="{CREAM}" '
            f'font-family="Noto Sans CJK JP" font-weight="900" stroke="{INK}" stroke-width="{box[0] * .06}" paint-order="stroke">'
            f'{text}</text>')


def stage(box, below, name, rank):
    """Two ranks of a skill share a picture, so five make three."""
    count = (int(rank) + 1) // 2
    marks = "".join(f'<rect x="{49 - count * 10 + i * 20}" y="86" width="17" height="8" rx="4"/>' for i in range(count))
    return f'{below}<g transform="scale({box[0] / 96})" fill="#fff">{marks}</g>'


def shard(box, below, name, shape="crystal", zoom="1"):
    """Makes a fragment of what is below."""
    edge, light, shade = NUT if shape == "nut" else CRYSTAL
    return (f'<g transform="scale({box[0] / 96})"><clipPath id="{name}"><path d="{edge}"/></clipPath><g clip-path="url(#{name})">'
            f'<g transform="translate(48 -15) scale({zoom}) translate(-48 15) scale({96 / box[0]})">{below}</g>'
            f'<path d="{light}" fill="#fff" fill-opacity=".35"/><path d="{shade}" fill="{INK}" fill-opacity=".3"/></g>'
            f'<path d="{edge}" fill="none" stroke="#0a1a20" stroke-width="5"/></g>')


def opening(box, below, name, story):
    """The first place of a story and who enters there."""
    for picture, *view in parts_of_opening(story):
        below = cast(box, below, name, picture, *view)
    return below


def parts_of_opening(story):
    text = (CONTENT / f"story/{story}.txt").read_text(encoding="utf-8")
    found = [("places/" + re.search(r"^place (\S+)", text, re.M)[1],)]
    for who, side, mood in re.findall(r"^enter (\S+) (\S+) (\S+)", text, re.M)[:2]:
        found.append((f"people/{who}_{mood}", {"left": 10, "centre": -190, "right": -390}[side], -30, 1100))
    return found


def parts_of(size, layers):
    """The names of what must be drawn before."""
    if "x" not in size:
        return layers
    words = [layer.split() for layer in layers]
    parts = [one[1] for one in words if one[0] in ("cast", "whole")]
    return parts + [picture for one in words if one[0] == "opening" for picture, *_ in parts_of_opening(one[1])]


LAYERS = {layer.__name__: layer for layer in (person, cast, whole, weapon, ground, icon, grey, plate, letters, stage, shard, opening)}


def source_of(size, layers):
    """An SVG, or a finished picture."""
    if "x" not in size:
        return part(layers[0]).read_bytes()
    box, picture = tuple(map(int, size.split("x"))), ""
    for i, layer in enumerate(layers):
        word, *rest = layer.split()
        if word not in LAYERS:
            raise ValueError("it needs a line of its own in contents.txt" if word == "its-own-line" else f"{word} is no layer")
        picture = LAYERS[word](box, picture, f"l{i}", *rest)
    return document(*box, picture).encode()
