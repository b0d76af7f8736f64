"""Rooms of the base: hangar, briefing room, bridge, canteen."""
import math

from machines import machine
from places.scene import CREAM, HEIGHT, LAMP, RED, STEEL, WIDTH, WOOD, Scene, mix, outline


def walls(s, half, top, near, end, parts):
    """parts: colour and shadow of ceiling, floor, left, right and end."""
    ceiling, floor, left, right, back = parts
    s.level(-half, near, half, end, top, *ceiling)
    s.level(-half, near, half, end, 0, *floor)
    s.side(-half, 0, near, top, end, *left)
    s.side(half, 0, near, top, end, *right)
    s.front(-half, 0, half, top, end, *back)


def hangar(light):
    s = Scene(light, (500, 200), 7)
    s.look(640, 4.5, 1150, 130)
    s.rect(0, 0, WIDTH, HEIGHT, s.paint("#33525c"))
    near, end, half, top, hall, frame = 5, 110, 27, 30, "#5d7f86", "#48666e"
    walls(s, half, top, near, end, ((hall, .95), ("#7c9094", .45), (hall, .85), (hall, .55), (hall, .6)))
    gate(s, end)
    s.face([(-17, 0, end), (17, 0, end), (9, 0, near), (-9, 0, near)], "#ffdca0", 0, 'fill-opacity=".34"')
    for x in (-10.5, 10.5):
        s.level(x - .25, near, x + .25, end, 0, LAMP)
    for row, models in enumerate((("3000", "2000"), ("1100", "2100"), ("2000", "1000"), ("1000", "3100"))):
        z = 92 - 20 * row
        for side, model in zip((-1, 1), models):
            s.box(side * half - (2 if side > 0 else 0), 0, z + 9, 2, top, 2.2, frame, (.4, .8, 0))
            beam = (half, top), (8, top), (8, top - 1.4), (half, top - 4)
            s.face([(side * x, y, z + 9) for x, y in beam], frame, .5)
            bay(s, side, z, f"zur_{model} Stand")
    for x, z, colour in ((-3, 40, RED), (-4.4, 38, "#f2a93c"), (5, 52, "#3f77b8"), (6.5, 30, "#2f8f6b")):
        s.worker(*s.at(x, 0, z), 1.8 * s.unit(z), colour, .5)
    for x, z, w, h, colour in ((-9, 17, 3, 1.6, "#c98f52"), (-8.4, 17.4, 1.6, 2.8, "#b97f45"), (7.4, 14, 3.4, 1.4, "#3f77b8"),
                               (8, 14.5, 2, 2.4, "#c98f52")):
        s.box(x, 0, z, w, h, 2.2, colour, (.2, .8, 0))
        for k in (.16, .76):
            s.front(x + w * k, 0, x + w * k + .24, h, z, "#f0e6d2", .35)
        s.front(x, h * .8, x + w, h * .86, z, "#33424c", .5)
    s.foreground(800, strength=.6)
    return s


def gate(s, z):
    """The open end of the hangar, with the desert behind it."""
    (x0, y0), (x1, y1) = s.at(-17, 25, z), s.at(17, 0, z)
    middle = (x0 + x1) / 2
    s.rect(x0, y0, x1 - x0, y1 - y0, s.gradient(("#5d8f94", 1), ("#e9b27e", 1), ("#ffe2a8", 1)))
    s.disc(middle + 40, y1 - 66, 34, "#fff8e2")
    s.poly([(x0, y1), (x0, y1 - 34), (x0 + 120, y1 - 50), (x0 + 230, y1 - 24), (x1, y1 - 40), (x1, y1)], "#b9785a")
    s.glow(middle, y1 - 80, 620, "#ffdc9c", .75)


def bay(s, side, z, model):
    """A mecha on its stand in a lamp's light, with a gangway beside it."""
    (x, y), unit = s.at(side * 18.5, 0, z), s.unit(z)
    s.box(side * 18.5 - 5.4, 0, z - 4, 10.8, .7, 9, "#63777c")
    s.beam([(x + a * unit, y - b * unit) for a, b in ((-1.2, 28), (1.2, 28), (8, 0), (-8, 0))], "#ffe2a6", .5)
    machine(s, x, y - .7 * unit, 17.5 * unit, model, s.far(z) * .5, -.15, flip=side < 0)
    s.glow(x, y - 28 * unit, 5 * unit, "#ffe9b8", .9)
    rail = side * 10.9
    s.box(rail - .9, 8.6, z - 3, 1.8, .5, 8, LAMP, (.35, .6, .2))
    for dz in (-2, 4):
        s.box(rail - .3, 0, z + dz, .6, 8.6, .6, "#3f5a62")


def chair(s, x, z, from_behind):
    """Drawn in centimetres from where it stands."""
    (a, b), far, edge = s.at(x, 0, z), s.far(z), "#9ff5e8"
    leather, shell, metal = ((s.paint(c, far, .3), s.paint(c, far, .85)) for c in ("#d9532b", "#3f6470", "#8fa3ad"))
    back = "M-25 -50C-32 -70 -30 -94 -24 -106Q0 -113 24 -106C30 -94 32 -70 25 -50Q0 -44 -25 -50Z"
    s.disc(a, b, 46 * s.unit(z) / 100, "#07161b", 12 * s.unit(z) / 100, 'fill-opacity=".45"')
    s.add(f'<g transform="translate({a} {b}) scale({s.unit(z) / 100})">')
    s.line, line = .6, s.line
    s.stroke("M-32 -3L0 -12L32 -3M-18 4L0 -12L18 4", metal[1], 5)
    for foot in ((-32, -1), (32, -1), (-18, 6), (18, 6)):
        s.disc(*foot, 4, "#0c1e25")
    s.rect(-4, -46, 8, 36, metal[1])
    s.rect(-4, -46, 3, 36, metal[0])
    for side in (-1, 1):
        s.stroke(f"M{side * 24} -46L{side * 35} -52V-70", metal[1], 4)
        s.rect(side * 35 - 5, -76, 10, 7, shell[0], 'rx="3"')
        s.stroke(f"M{side * 35 - 3} -76h6", edge if from_behind else metal[0], 1.5)
    s.stroke("M-8 -104V-116M8 -104V-116", metal[0], 3)
    s.cel(back, leather[0], .3, dark=leather[1])
    if from_behind:
        s.cel("M-19 -54C-24 -70 -23 -90 -18 -100Q0 -106 18 -100C23 -90 24 -70 19 -54Q0 -49 -19 -54Z",
              shell[0], .25, dark=shell[1])
        s.stroke("M0 -98V-56M-11 -74Q0 -71 11 -74M-11 -66Q0 -63 11 -66", shell[1], 2.5)
    else:
        s.stroke("M-13 -105Q-16 -78 -13 -54M13 -105Q16 -78 13 -54", leather[1], 2)
        s.cel("M-28 -55Q0 -62 28 -55L31 -46Q0 -36 -31 -46Z", leather[0], .3, dark=leather[1])
    s.cel("M-15 -110Q0 -115 15 -110L14 -125Q0 -130 -14 -125Z", leather[0], .25, dark=leather[1])
    if from_behind:
        s.stroke("M-13 -126Q0 -130.5 13 -126M-25 -100Q-25 -105 -21 -107.5Q0 -113 21 -107.5Q25 -105 25 -100", edge, 1.6)
    s.line = line
    s.add("</g>")


def briefing(light):
    s = Scene(light, (400, 200), 3)
    s.look(430, 2.5, 1180, 34)
    near, end, half, top, wall = 2, 11, 6.4, 3.9, "#4c737c"
    walls(s, half, top, near, end, ((wall, 1), ("#4a6168", .75), (wall, .5), (wall, .9), (wall, .5)))
    for z in (4.4, 6.6, 8.8):
        window(s, -half, z)
        s.side(half - .02, .4, z, 3.2, z + 1.4, "#3a5961", .4)
        s.side(half - .04, 2.4, z + .2, 2.9, z + 1.2, "#63d3c8", .2)
    screen(s, end)
    for x in (-3.2, 0, 3.2):
        for z in (3, 5.5, 8):
            s.level(x - .12, z, x + .12, z + 2, top - .02, "#fff0c8")
        s.glow(*s.at(x, top, 7), 300, "#fff0c8", .25, 110)
    for x in (-3.2, -2, 2, 3.2):
        chair(s, x, 8.1, False)
    table(s)
    for x, z in ((-2.25, 4.3), (-.75, 4.3), (.75, 4.3), (2.4, 4)):
        chair(s, x, z, True)
    s.foreground(720, strength=.7)
    return s


def window(s, x, z):
    """Lets the evening fall on the wall and the floor."""
    x += .02
    pane = [s.at(x, y, z + d) for y, d in ((.9, 0), (3, 0), (3, 1.5), (.9, 1.5))]
    s.poly(pane, s.gradient(("#7fb0a4", 1), ("#ffc98c", 1), ("#ffe2ae", 1)), 'stroke="#1b3a44" stroke-width="14"')
    s.poly([pane[0], s.at(x, 1.5, z), s.at(x, 1.3, z + .8), s.at(x, 1.4, z + 1.5), pane[3]], "#b9785a")
    s.glow(sum(a for a, _ in pane) / 4, sum(b for _, b in pane) / 4, 260, "#ffc98c", .45)
    end = x + 2.58
    s.poly([pane[1], pane[2], s.at(end, 0, z + 1), s.at(end, 0, z - .4)], s.gradient(("#ffd9a0", .3), ("#ffd9a0", .04)))
    s.face([(x + .28, 0, z), (end, 0, z - .4), (end, 0, z + 1), (x + .28, 0, z + 1.4)], "#ffd49c", 0, 'fill-opacity=".5"')


def screen(s, z):
    """The map of hexes with the way of the next sortie."""
    (x0, y0), (x1, y1) = s.at(-4.3, 3.45, z), s.at(4.3, 1, z)
    s.glow((x0 + x1) / 2, (y0 + y1) / 2, 760, "#4fd0c4", .42)
    s.rect(x0 - 12, y0 - 12, x1 - x0 + 24, y1 - y0 + 24, "#0b2229")
    s.rect(x0, y0, x1 - x0, y1 - y0, s.gradient(("#11444c", 1), ("#1a6a6c", 1)))
    with s.within(outline([(x0, y0), (x1, y0), (x1, y1), (x0, y1)])):
        size = 25
        hexagon = [(size * .9 * math.sin(k * math.pi / 3), size * .9 * math.cos(k * math.pi / 3)) for k in range(6)]
        for i in range(24):
            for j in range(9):
                x, y = x0 + i * size * 1.74 + (j % 2) * size * .87, y0 + j * size * 1.5
                colour = "#2d8f8c" if (i * 7 + j * 5) % 11 > 8 else "#1f7274"
                s.poly([(x + a, y + b) for a, b in hexagon], colour, 'fill-opacity=".7"')
        s.stroke(f"M{x0 + 110} {y1 - 60}L{x0 + 240} {y1 - 110}L{x0 + 380} {y1 - 90}L{x0 + 520} {y1 - 170}"
                 f"L{x1 - 190} {y0 + 70}", LAMP, 7)
        for x, y, colour in ((x0 + 110, y1 - 60, LAMP), (x0 + 380, y1 - 90, LAMP), (x1 - 190, y0 + 70, "#ff6a4f"),
                             (x1 - 120, y0 + 130, "#ff6a4f")):
            s.glow(x, y, 70, colour, .8)
            s.disc(x, y, 13, colour)


def table(s):
    """Shows the land as a hologram."""
    s.box(-2.6, 0, 5.2, 5.2, .86, 2.3, "#36535c", (.5, .8, .1))
    s.level(-2.4, 5.3, 2.4, 7.3, .87, "#7ff0e0")
    s.glow(*s.at(0, .9, 6.3), 700, "#6ff0e0", .5, 260)
    s.poly([s.at(-2.4, .87, 6.6), s.at(2.4, .87, 6.6), s.at(3, 2.3, 6.6), s.at(-3, 2.3, 6.6)],
           s.gradient(("#8ffff0", 0), ("#8ffff0", .34)))
    for x, h in ((-1.7, .3), (-1.1, .55), (-.3, .28), (.5, .42), (1.2, .75), (1.8, .34)):
        foot, ridge, right = s.at(x + .4, .9, 6.2), s.at(x + .12, .9 + h * .86, 6.2), s.at(x + .02, .9, 6.2)
        s.poly([s.at(x - .36, .9, 6.2), s.at(x - .1, .9 + h, 6.2), ridge, foot], "#c8fff4", 'fill-opacity=".62"')
        s.poly([right, s.at(x + .02, .9 + h * .9, 6.2), ridge, foot], "#3fb8b0", 'fill-opacity=".7"')


def bridge(light):
    s = Scene(light, (1360, 560), 21)
    s.sky(700, 60, 1000)
    s.streaks(9, 160, 500)
    for x, w, h, far in ((620, 260, 130, .62), (900, 120, 190, .56), (1800, 330, 160, .6), (2120, 160, 230, .5)):
        s.mesa(x, 660, w, h, far=far)
    s.dunes(670, 36, far=.4, step=420)
    s.dunes(720, 50, far=.15, step=640)
    s.glow(1360, 600, 900, "#ffb46a", .45)
    frame, edge = "#16303a", "#ffbb7a"
    s.poly([(0, 0), (WIDTH, 0), (WIDTH, 90), (1900, 150), (536, 150), (0, 90)], s.gradient(("#0a1a21", 1), (frame, 1)))
    for x in (620, 1218, 1816):
        s.poly([(x - 120, 118), (x + 120, 118), (x + 96, 132), (x - 96, 132)], "#ffe2ae")
        s.glow(x, 126, 260, "#ffd9a0", .35, 90)
    for a, b, w in ((536, 330, 34), (1000, 930, 26), (1436, 1506, 26), (1900, 2106, 34)):
        s.poly([(a - w / 2, 140), (a + w / 2, 140), (b + w / 2, 840), (b - w / 2, 840)], frame)
        side = 1 if a < 1300 else -1
        s.poly([(x + side * k, y) for x, k, y in ((a, w / 2, 140), (a, w / 2 - 6, 140), (b, w / 2 - 6, 840), (b, w / 2, 840))],
               edge, 'fill-opacity=".8"')
    for x, side in ((0, 1), (WIDTH, -1)):
        s.poly([(x, 0), (x + side * 150, 110), (x + side * 40, 860), (x, 860)], "#0f252d")
    desk = [(0, 800), (330, 760), (930, 742), (1506, 742), (2106, 760), (WIDTH, 800)]
    s.poly(desk + [(WIDTH, HEIGHT), (0, HEIGHT)], s.gradient(("#24434c", 1), ("#0c1e25", 1)))
    s.stroke(outline(desk)[:-1], edge, 5)
    for x, y, w, lean, colour in ((190, 800, 300, -30, "#4fd0c4"), (560, 772, 300, -16, "#4fd0c4"), (930, 760, 250, -6, LAMP),
                                  (1256, 760, 250, 6, "#4fd0c4"), (1576, 772, 300, 16, "#4fd0c4"),
                                  (1946, 800, 300, 30, "#ff7a5a")):
        console(s, x, y, w, lean, colour)
    s.cel("M1080 1125V960Q1074 800 1128 780H1308Q1362 800 1356 960V1125Z", "#1d3a44", 2,
          lambda: (s.rect(1128, 812, 180, 20, RED), s.rect(1116, 860, 204, 300, "#132b34")), "#0b1b21")
    s.stroke("M1088 900Q1082 806 1132 786H1304Q1354 806 1348 900", edge, 6)
    for x in (980, 1366):
        s.cel(f"M{x} 1010H{x + 90}V1125H{x}Z", "#1d3a44", 2, dark="#0b1b21")
        s.disc(x + 45, 1030, 9, LAMP)
    s.foreground(900, strength=.55)
    return s


def console(s, x, y, w, lean, colour):
    s.glow(x + w / 2, y + 60, 240, colour, .35)
    s.poly([(x - lean, y), (x + w - lean, y), (x + w, y + 118), (x, y + 118)], "#0a2027", 'stroke="#39616b" stroke-width="6"')
    s.poly([(x + 12 - lean, y + 12), (x + w - 12 - lean, y + 12), (x + w - 14, y + 106), (x + 14, y + 106)],
           mix(colour, "#0a2027", .72))
    for k in range(4):
        s.rect(x + 30 - lean * .6, y + 26 + 19 * k, (w - 70) * s.random.uniform(.2, .95), 7, colour, 'rx="3"')
    for k in range(7):
        s.disc(x + 24 + k * (w - 48) / 6, y + 144, 8, s.random.choice((colour, "#39616b", "#39616b", LAMP)))


def canteen(light):
    s = Scene(light, (400, 200), 9)
    s.bright, s.dark, s.haze = (1, .84, .68), (.42, .33, .36), "#c07a4c"
    s.look(500, 2, 1150, 60)
    near, end, half, top, plaster, dado = 2, 12, 6.6, 4.3, "#d9a77a", "#2f7d78"
    walls(s, half, top, near, end, ((WOOD, .95), ("#b98058", .45), (plaster, .4), (plaster, .8), (plaster, .35)))
    for k in range(-6, 7):
        s.level(k - .02, near, k + .02, end, 0, "#8a5a42", .8)
    for side in (-1, 1):
        s.side(side * half, 0, near, 1.1, end, dado, .6 + .2 * side)
    s.front(-half, 0, half, 1.1, end, dado, .4)
    for z in (4, 6.5, 9):
        s.box(-half, top - .3, z, 2 * half, .3, .3, WOOD, (.6, .8, 0))
    evening(s, end)
    counter(s, end)
    for x, z in ((1, 8.6), (3.9, 8.6), (-1.6, 6.6), (2.3, 6.2), (-4.6, 4.7), (3, 4.2)):
        long_table(s, x, z)
    for x, z in ((-4, 9), (0, 9), (4, 9), (-3.4, 6), (3.4, 6), (0, 4.6)):
        (a, b), u = s.at(x, 3.1, z), s.unit(z)
        s.stroke(f"M{a} {b - .28 * u}V{s.at(x, top, z)[1]}", "#4a2f30", 4)
        s.beam([(a - .2 * u, b), (a + .2 * u, b), (a + 1.1 * u, b + 2.1 * u), (a - 1.1 * u, b + 2.1 * u)], "#ffdf9a", .34)
        s.glow(a, b, 1.5 * u, "#ffd88a", .75)
        s.poly([(a - .07 * u, b - .3 * u), (a + .07 * u, b - .3 * u), (a + .3 * u, b), (a - .3 * u, b)], "#2a6a68")
        s.disc(a, b, .16 * u, "#fff6d8", .07 * u)
    s.foreground(820, "#2a1420", .55)
    return s


def evening(s, z):
    """The wide window of the canteen."""
    (x0, y0), (x1, y1) = s.at(-1.6, 3.4, z), s.at(5.4, 1.3, z)
    s.rect(x0 - 12, y0 - 12, x1 - x0 + 24, y1 - y0 + 24, "#7a4a34")
    s.rect(x0, y0, x1 - x0, y1 - y0, s.gradient(("#1d3560", 1), ("#7a5078", 1), ("#ee8c62", 1), ("#ffcf8a", 1)))
    s.poly([(x0, y1), (x0, y1 - 44), (x0 + 130, y1 - 60), (x0 + 300, y1 - 30), (x0 + 460, y1 - 66), (x1, y1 - 36), (x1, y1)],
           "#8a4a5c")
    for dx, w, h in ((90, 50, 110), (150, 90, 76), (560, 70, 100)):
        s.rect(x0 + dx, y1 - 40 - h, w, h, "#8a4a5c")
    for k in range(1, 4):
        s.rect(x0 + (x1 - x0) * k / 4 - 6, y0, 12, y1 - y0, "#7a4a34")
    s.poly([(x0, y1), (x1, y1), (x1 + 260, y1 + 330), (x0 - 60, y1 + 330)], s.gradient(("#ffb070", .34), ("#ffb070", 0)))


def counter(s, end):
    """Steaming pots below the board with today's dishes."""
    s.box(-6.4, 0, 7.6, 3.4, 1.15, 3.2, "#2f7d78", (.2, .6, 0))
    s.box(-6.5, 1.15, 7.5, 3.6, .1, 3.4, "#f2c78c", (.1, .5, 0))
    x, y = s.at(-5.9, 3.3, end)
    s.rect(x, y, 330, 150, "#24404a", 'stroke="#8a5a3a" stroke-width="10"')
    for k in range(4):
        s.rect(x + 26, y + 28 + 28 * k, s.random.uniform(110, 190), 8, CREAM, 'rx="4" fill-opacity=".8"')
        s.rect(x + 250, y + 28 + 28 * k, 44, 8, LAMP, 'rx="4"')
    for x, w, colour in ((-5.8, .8, STEEL), (-4.8, .62, RED), (-3.9, .5, STEEL)):
        (x, y), w = s.at(x, 1.25, 8.4), w * s.unit(8.4)
        s.cel(f"M{x} {y - w * .8}h{w}v{w * .7}q0 {w * .1} {-w * .12} {w * .1}h{-w * .76}q{-w * .12} 0 {-w * .12} {-w * .1}Z",
              s.paint(colour), 1.4, dark=s.paint(colour, 0, .8))
        s.rect(x - 6, y - w * .86, w + 12, 9, s.paint(colour, 0, .5), 'rx="4"')
        for k in (.3, .6):
            s.stroke(f"M{x + w * k} {y - w}q-16 -28 0 -52t0 -52", mix(s.haze, "#ffffff", .6) + "66", 9)


def long_table(s, x, z, width=2.3):
    """With a bench on both sides and cups on it."""
    leg = "#5f4038"
    for px in (x + .12, x + width - .26):
        s.box(px, 0, z + .3, .14, .8, .14, leg, (.5, .8, 0))
    s.box(x, .4, z + 1.25, width, .1, .34, WOOD, (.5, .8, .25))
    s.box(x, .8, z, width, .09, 1.05, "#e0a26a", (.45, .7, 0))
    for k in range(3):
        (px, py), u = s.at(x + .4 + k * width * .33, .89, z + .35 + .3 * (k % 2)), s.unit(z)
        colour = ("#fff0d8", RED, "#3f93a0")[(k + round(z)) % 3]
        for left, wide, shadow in ((0, .15, .1), (.09, .06, .7)):
            s.rect(px + left * u, py - .17 * u, wide * u, .17 * u, s.paint(colour, 0, shadow), f'rx="{.02 * u}"')
    s.box(x, .4, z - .62, width, .1, .34, WOOD, (.5, .8, .15))
    for px in (x + .2, x + width - .3):
        s.box(px, 0, z - .5, .1, .4, .1, leg, (.6, .8, 0))
