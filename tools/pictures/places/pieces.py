"""The hex map: ground, things that stand on it, and the round tokens of squads and enemies."""
import math

from places.beyond import HORN
from machines import machine
from places.scene import CREAM, INK, LAMP, RED, ROCK, SAND, STEEL, WALL, Scene, curve, mix, outline

TILE, PIECE = (320, 260), (160, 160)
# Squares lie 230 apart across and 100 down, so the upper face is 306 by 200 with its middle at 160,118.
HEX = [(-153, 0), (-77, -100), (77, -100), (153, 0), (77, 100), (-77, 100)]
GROUNDS = {"plain": SAND, "rock": "#d19a74", "city": "#a9a9bd", "water": "#3fa0b4", "start": "#d8bd98"}


def tile(kind):
    s, colour = Scene("day", (0, 0), sum(map(ord, kind))), GROUNDS[kind]
    cx, cy = 160, 118
    top = [(cx + x * .975, cy + y * .975) for x, y in HEX]
    low = [(x, y + 30) for x, y in top]
    s.poly(top[:1] + top[3:4] + low[3:] + low[:1], s.paint(colour, 0, .95), f'stroke="{INK}" stroke-width="5"')
    s.poly([top[0], top[5], low[5], low[0]], s.paint(colour, 0, .55))
    s.poly([top[5], top[4], low[4], low[5]], s.paint(colour, 0, .8))
    s.poly(top, s.paint(colour), f'stroke="{INK}" stroke-width="5"')
    inner = [(cx + x * .94, cy + y * .93) for x, y in HEX]
    s.poly(inner, "none", f'stroke="{mix(s.paint(colour), "#ffffff", .45)}" stroke-width="4"')
    with s.within(outline(inner)):
        globals()["ground_" + kind](s, colour, cx, cy)
    return s.document(*TILE)


def ground_plain(s, colour, *_):
    for x, y in ((70, 84), (170, 52), (214, 150), (96, 176)):
        edge = f"Q{x + 8} {y - 4} {x - 4} {y + 12}Q"
        s.flat(f"M{x - 46} {y}Q{x} {y - 22} {x + 46} {y - 6}{edge}{x - 20} {y + 2} {x - 46} {y}Z", s.paint("#ffd6a0"))
        s.flat(f"M{x + 46} {y - 6}{edge}{x + 30} {y + 10} {x + 46} {y - 6}Z", s.paint(colour, 0, .45))


def ground_rock(s, *_):
    for x, y, w, h in ((108, 84, 70, 62), (214, 104, 78, 74), (146, 168, 64, 46)):
        s.poly([(x, y), (x + w * .9, y + 4), (x + w * .4, y + 14)], s.paint(ROCK, 0, .9))
        s.mesa(x, y + 12, w, h)


def ground_city(s, *_):
    s.poly([(0, 96), (320, 120), (320, 142), (0, 118)], s.paint("#77768f", 0, .4))
    for x, y, w, h, shade in ((96, 92, 50, 50, "#d9bfb4"), (152, 84, 40, 32, WALL), (208, 100, 50, 62, "#b8b6cc"),
                              (84, 172, 54, 40, "#b8b6cc"), (154, 194, 46, 62, WALL), (222, 172, 50, 34, "#d9bfb4")):
        s.block(x, y, w, h, shade, panes=(2, max(2, h // 16)), lit=0)


def ground_water(s, colour, *_):
    for x, y, w in ((90, 66, 70), (190, 90, 90), (90, 128, 90), (200, 160, 80), (140, 190, 60)):
        wave = f"{x - w / 2},{y}! {x - w / 4},{y - 8} {x},{y} {x + w / 4},{y - 7} {x + w / 2},{y}! {x},{y + 7}"
        s.flat(curve(wave), mix(s.paint(colour), "#ffffff", .45))


def ground_start(s, _, x, y):
    s.disc(x, y, 98, s.paint("#8b8f95"), 64, f'stroke="{CREAM}" stroke-width="8"')
    s.stroke(f"M{x - 44} {y + 14}L{x} {y - 22}L{x + 44} {y + 14}M{x - 44} {y + 38}L{x} {y + 2}L{x + 44} {y + 38}", CREAM, 10)


def thing(kind):
    """Something that stands on a square, its foot at 80,140."""
    s = Scene("day", (0, 0), 3)
    s.disc(84, 140, 62, INK, 13, 'fill-opacity=".35"')
    s.line, start = 1.6, len(s.items)
    s.open("translate(80 140)")
    globals()["thing_" + kind](s)
    s.close()
    s.items.insert(start, f'<g fill="{INK}" stroke="{INK}" stroke-width="9">{"".join(s.contour)}</g>')
    return s.document(*PIECE)


def box(s, x, y, width, height, colour, depth=16):
    right, top, end, rise = x + width, y - height, x + width + depth, depth * .6
    s.cel(f"M{x} {y}V{top}L{x + depth} {top - rise}H{end}V{y - rise}L{right} {y}Z", colour, 0)
    s.poly([(x, top), (x + depth, top - rise), (end, top - rise), (right, top)], mix(colour, "#ffffff", .35))
    s.poly([(right, y), (right, top), (end, top - rise), (end, y - rise)], mix(colour, INK, .4))


def cross(s, x, y, size, colour):
    s.stroke(f"M{x - size} {y}H{x + size}M{x} {y - size}V{y + size}", colour, size * .72)


def thing_base(s):
    s.cel("M18 0V-104H12L4 -124H52L44 -104H38V0Z", WALL, .5)
    s.rect(12, -118, 32, 10, LAMP)
    s.cel("M-64 0V-20A48 48 0 0 1 32 -20V0Z", WALL, 1.4, lambda: s.rect(-70, -24, 110, 8, RED))
    s.rect(-34, -32, 36, 32, INK)
    s.rect(-29, -28, 26, 28, LAMP)


def thing_nest(s):
    for x, h, lean in ((-46, 76, -20), (46, 82, 22), (-24, 112, -8), (24, 118, 8)):
        s.cel(f"M{x - 18} 0Q{x - 14 + lean} {-h * .6} {x + lean * 1.4} {-h}Q{x + 18 + lean} {-h * .5} {x + 18} 0Z", "#5a3a72", 1)
    s.cel("M-58 0Q-56 -54 0 -58Q56 -54 58 0Z", "#352b52", 1)
    s.cel("M-30 0Q-26 -40 0 -42Q26 -40 30 0Z", "#ff5a3a", .4)
    s.flat("M-16 0Q-12 -24 0 -25Q12 -24 16 0Z", "#ffd08a")


def thing_recovery(s):
    box(s, -54, 0, 90, 74, "#f6ecd6", 20)
    cross(s, -9, -37, 23, "#2f9a68")


def thing_box(s):
    box(s, -54, 0, 90, 62, "#c9803f", 20)
    s.rect(-18, -62, 18, 62, LAMP)
    s.cel("M-60 -58L-50 -84H44L58 -74L36 -54H-58Z", "#e0a05a", .6)
    s.cel("M-22 -60H4V-34H-22Z", LAMP, .4)


def thing_save(s):
    s.cel("M-50 0L-38 -20H38L50 0Z", STEEL, .6)
    s.cel("M-9 -16V-64H9V-16Z", STEEL, .4)
    s.cel("M0 -128L34 -92L0 -50L-34 -92Z", "#63e0d0", .8)
    s.flat("M0 -128L10 -92L0 -50L-34 -92Z", "#c8fff4")
    s.ring(0, -92, 52, 13, INK, 13)
    s.ring(0, -92, 52, 13, CREAM, 6)


def thing_mine(s):
    s.cel("M-66 0L-52 -62L-14 -104L26 -92L58 -44L66 0Z", ROCK, 2)
    s.cel("M-32 0V-44L-20 -60H20L32 -44V0Z", "#8a5a3a", .3)
    s.flat("M-20 0V-42L-13 -50H13L20 -42V0Z", INK)
    s.cel("M-16 0V-20H16V0Z", "#63d3c8", .5)
    s.stroke("M-50 -70L46 -116M-50 -116L46 -70", INK, 17)
    s.stroke("M-50 -70L46 -116M-50 -116L46 -70", "#e0a05a", 8)
    for x in (-1, 1):
        s.stroke(f"M{x * 50 - 2} -92Q{x * 54 - 2} -117 {x * 26 - 2} -125", INK, 19)
        s.stroke(f"M{x * 50 - 2} -92Q{x * 54 - 2} -117 {x * 26 - 2} -125", "#d5dde2", 10)


def thing_story(s):
    s.cel("M-58 -122H58Q66 -122 66 -112V-54Q66 -44 58 -44H6L-22 -8L-20 -44H-58Q-66 -44 -66 -54V-112Q-66 -122 -58 -122Z",
          CREAM, .8)
    for x in (-32, 0, 32):
        s.disc(x, -83, 10, "#17343c")


def thing_turret(s):
    s.cel("M-48 0L-34 -34H34L48 0Z", STEEL, 1)
    s.cel("M-34 -36Q-36 -88 0 -90Q36 -88 34 -36Z", "#5a6f9a", 1.2)
    s.cel("M-6 -78L-54 -112L-62 -96L-18 -56Z", STEEL, .6)
    s.disc(-57, -104, 12, "#ff5a3a")
    s.disc(6, -62, 12, "#ff5a3a")


def arrows(s, colour, up):
    for y in (0, 44):
        points = [(0, -128 + y), (52, -78 + y), (52, -50 + y), (0, -96 + y), (-52, -50 + y), (-52, -78 + y)]
        s.cel("M" + "L".join(f"{x} {v if up else -134 - v}" for x, v in points) + "Z", colour, .7)


def thing_strengthen(s):
    arrows(s, "#7fe0a0", True)


def thing_weaken(s):
    arrows(s, "#b59cf0", False)


def thing_ambush(s):
    s.cel("M-66 0Q-60 -26 0 -28Q60 -26 66 0Z", "#8a5a4a", .6)
    for x, h, lean in ((-36, 90, -14), (0, 116, 0), (36, 90, 14)):
        s.cel(f"M{x - 13} -14Q{x - 16 + lean} {-h * .6} {x + lean * 1.5} {-h}Q{x + 18 + lean} {-h * .5} {x + 13} -14Z", HORN, .8)


def thing_battle(s):
    for side in (-1, 1):
        s.cel(f"M{side * 58} -128L{side * 60} -104L{-side * 26} -20L{-side * 40} -34L{side * 36} -126Z", "#dfe7ec", .6)
        s.cel(f"M{-side * 10} -18L{-side * 24} -4L{-side * 56} -36L{-side * 42} -50Z", RED, .4)
        s.cel(f"M{-side * 34} -22L{-side * 44} -32L{-side * 62} -14L{-side * 52} -4Z", "#6a4a3a", .4)


THINGS = [name[6:] for name in list(globals()) if name.startswith("thing_")]

# Shown, its height and upper end, whether it is a friend.
TOKENS = {"unit_1": ("zur_1000 Stand", 214, 32, True), "unit_2": ("zur_2100 Stand", 220, 30, True),
          "EnemyUnit_Alien": ("Alien_T", 66, 48, False), "EnemyUnit_Boss": ("Alien_Boss", 132, 30, False),
          "EnemyUnit_Zur": ("zur_3100 Stand", 236, 14, False)}


def token(name):
    """Friends are round with a bright rim and look to the right, enemies have a toothed, dark one and look to the left."""
    s = Scene("day", (0, 0), 3)
    shown, height, top, is_friend = TOKENS[name]
    colour = "#2c8fb0" if is_friend else "#f7c9a4"
    if is_friend:
        for r, fill in ((76, INK), (70, CREAM), (60, INK)):
            s.disc(80, 80, r, fill)
    else:
        for r, fill in ((79, INK), (72, "#ff8a6f")):
            teeth = ((r * (1 if k % 2 else .86), math.pi * k / 12) for k in range(24))
            s.poly([(80 + size * math.cos(a), 80 + size * math.sin(a)) for size, a in teeth], fill)
        s.disc(80, 80, 59, INK)
    with s.within("M24 80A56 56 0 0 1 136 80A56 56 0 0 1 24 80Z"):
        s.disc(80, 80, 57, colour)
        s.poly([(24, 24), (110, 24), (24, 110)], mix(colour, "#ffffff", .28))
        machine(s, 80, top + height, height, shown, flip=is_friend)
    return s.document(*PIECE)


# Recovery has the name that the tables give it.
PIECES = {f"tile_{kind}": lambda kind=kind: tile(kind) for kind in GROUNDS}
PIECES |= {"ItemMass_Recovery" if kind == "recovery" else f"mass_{kind}": lambda kind=kind: thing(kind) for kind in THINGS}
PIECES |= {name: lambda name=name: token(name) for name in TOKENS}
