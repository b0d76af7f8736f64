"""The people of people.txt, and the pieces of them that the game shows."""
from functools import lru_cache

from drawing import CREAM, INK, mix, tint
from people.figure import GROUND, NECK, WARDROBE, Figure
from people.parts import ARMS, BUILDS, EXTRAS, HAIR, HEADS, LEGS, NOSES
from studio import CONTENT

# Left, top, width, height in head units; width in pixels.
CROPS = {
    "full": (-500, None, 1000, 1660, 1000),
    "stand": (-430, -240, 900, 1180, 900),
    "bust": (-330, -240, 700, 700, 700),
    "face": (-186, -206, 400, 360, 400),
    "icon": (-166, -186, 340, 340, 256),
    "strip": (-755, -104, 1085, 195, 1500),
    "plate": (0, 0, 640, 120, 640),
}
PEOPLE = CONTENT / "pictures/people.txt"
NAMES = {"name", "same as", "head", "nose", "style", "build", "skin", "hair", "eyes", "eye size", "lids", "slant", "brow", "extras", "colours", "back",
         "looks", "tilt", "turn", "nod", "wear", "arms", "holds", "stance", "body", "mood"}
figure = lru_cache(64)(Figure)


@lru_cache(None)
def read_people(pose="stand"):
    """pose: stand, or triumph for draw results, victories and large cut-ins."""
    blocks = read_blocks()
    people = {}
    for key in blocks:
        if key == "everyone" or " " in key:
            continue
        source = blocks[key].get("same as", Setting(key)).text
        people[key] = Person(source, {**blocks["everyone"], **blocks[source], **blocks.get(f"{source} {pose}", {})})
    return people


def read_blocks():
    """{block: {name: Setting}}"""
    blocks, block = {}, None
    for number, line in enumerate(PEOPLE.read_text(encoding="utf-8").splitlines(), 1):
        name, equals, text = (piece.strip() for piece in line.partition("="))
        if line.startswith("["):
            block = blocks.setdefault(line.strip("[] "), {})
        elif equals and not line.startswith("#"):
            block[name] = Setting(text, number)
            if name not in NAMES:
                block[name].fail(f"{name} is none of: {', '.join(sorted(NAMES))}")
    return blocks


class Setting:
    def __init__(self, text, line=0):
        self.text, self.line = text, line

    def fail(self, why):
        raise SystemExit(f"{PEOPLE.name}:{self.line}: {why}")

    def words(self, known=None):
        words = self.text.split()
        for word in words:
            if known and word not in known:
                self.fail(f"{word} is none of: {', '.join(sorted(known))}")
        return words

    def word(self, known):
        return (self.words(known) or self.fail(f"one of these is missing: {', '.join(sorted(known))}"))[0]

    def numbers(self):
        try:
            return [float(word) for word in self.text.split()]
        except ValueError as error:
            self.fail(error)


class Person:
    def __init__(self, key, entry):
        self.key, self.name, self.mood = key, entry["name"].text, entry["mood"].text
        self.skin, self.hair, self.eye, self.back = (entry[k].text for k in ("skin", "hair", "eyes", "back"))
        self.main, self.second, self.accent, self.legs, self.leather = entry["colours"].words()
        self.head, self.nose, self.style = HEADS[entry["head"].word(HEADS)], NOSES[entry["nose"].word(NOSES)], HAIR[entry["style"].word(HAIR)]
        self.build = BUILDS[entry["build"].word(BUILDS)]
        self.wear = entry["wear"].words({word for place in WARDROBE.values() for word in place}) + ["everyone"]
        self.extras, self.arms, self.stance = entry["extras"].words(EXTRAS), entry["arms"].words(ARMS), entry["stance"].word(LEGS)
        self.holds = entry["holds"].words()
        self.body = entry["body"].numbers()
        self.brow, self.eye_size, self.lids, self.slant, self.tilt, self.turn, self.nod = (
            entry[k].numbers()[0] for k in ("brow", "eye size", "lids", "slant", "tilt", "turn", "nod"))
        self.mirrored = entry["looks"].text == "right"
        self.skin_dark = tint(self.skin, (.82, .65, .67))

    @property
    def size(self):
        return self.build[6]

    @property
    def waist(self):
        return NECK + 395 * self.size

    @property
    def feet(self):
        return NECK + (GROUND - 165) * self.size


def svg(person, expression="calm", crop="stand", shut=False, talking=False, name="p"):
    x, y, width, height, pixels = CROPS[crop]
    if person.mirrored and crop != "plate":
        x = -x - width
    if y is None:
        y = person.feet + 40 - height
    content = ""
    if crop != "plate":
        content = figure(person, name, crop != "strip", y + height > person.waist).draw(expression, shut, talking)
    if crop in FRAMES:
        content = FRAMES[crop](person, x, y, width, height, content)
    return (f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="{x} {y:.0f} {width} {height}" '
            f'width="{pixels}" height="{pixels * height // width}" stroke-linejoin="round" stroke-linecap="round">{content}</svg>')


def icon(person, x, y, width, height, content):
    colour = person.back
    dots = "".join(f'<circle cx="{x + 17 + 34 * i}" cy="{y + height - 17 - 34 * j}" r="{13 - 2.2 * j:.1f}"/>'
                   for i in range(10) for j in range(6))
    return (f'<rect x="{x}" y="{y}" width="{width}" height="{height}" fill="{colour}"/>'
            f'<path d="M{x} {y}H{x + width * .72}L{x} {y + height * .72}Z" fill="{mix(colour, CREAM, .35)}"/>'
            f'<g fill="{mix(colour, INK, .3)}">{dots}</g>{content}')


def strip(person, x, y, width, height, content):
    """Eyes rushing past: a slanted band with streaks, drawn for someone looking left."""
    way, colour, middle = -1 if person.mirrored else 1, person.back, y + height / 2
    left = min(x * way, (x + width) * way)
    band = f"M{left + 84} {y + 5}H{left + width - 8}L{left + width - 84} {y + height - 5}H{left + 8}Z"

    def streaks(tone, share, count, first, thick):
        """Long needles, spread evenly without a pattern."""
        lines = ((left + (first + i * .755) % 1 * width, y + (first + i * .57) % 1 * height, 200 + i * 83 % 260) for i in range(count))
        return f'<path fill="{mix(colour, tone, share)}" d="' + "".join(
            f"M{a - long:.0f} {b:.0f}L{a:.0f} {b - thick}L{a + long / 3:.0f} {b:.0f}L{a:.0f} {b + thick}Z" for a, b, long in lines) + '"/>'

    burst = "".join(f"M{a} {y - 60}H{b}L{b - 150} {y + height + 60}H{a - 150}Z" for a, b in ((-150, 330), (-230, -200), (380, 396)))
    back = (f'<path d="M{left} {y - 60}h{width}v{height + 120}h{-width}Z" fill="{colour}"/>'
            f'<path d="M{left} {y - 60}H-300L-480 {y + height + 60}H{left}Z" fill="{mix(colour, INK, .62)}"/>'
            f'<path d="{burst}" fill="{mix(colour, CREAM, .45)}"/>{streaks(INK, .35, 9, .1, 5)}{streaks(CREAM, .75, 11, .45, 3.5)}')
    front = streaks(CREAM, .9, 1, .93, 2.5) + streaks(CREAM, .9, 1, .08, 2.5)
    return (f'<clipPath id="band"><path d="{band}"/></clipPath><g transform="scale({way} 1)"><g clip-path="url(#band)">'
            f'<g transform="rotate(-6 0 {middle})">{back}</g>'
            f'<g transform="rotate(-7) translate(6 {middle - 14}) scale(1.42) translate(0 -8) scale({way} 1)">{content}</g>'
            f'<g transform="rotate(-6 0 {middle})">{front}</g></g>'
            f'<path d="{band}" fill="none" stroke="{INK}" stroke-width="9"/></g>')


def plate(person, x, y, width, height, _):
    return (f'<path d="M30 8H{width - 8}L{width - 38} {height - 8}H0Z" fill="{INK}"/>'
            f'<path d="M30 8H62L32 {height - 8}H0Z" fill="{person.back}"/>'
            f'<path d="M72 8H80L50 {height - 8}H42Z" fill="{person.back}"/>'
            f'<text x="98" y="78" font-family="Noto Sans CJK JP" font-weight="900" font-size="50" fill="{CREAM}">{person.name}</text>')


FRAMES = {"icon": icon, "strip": strip, "plate": plate}
