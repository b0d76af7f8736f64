"""Places beyond the land: the broken ship in orbit, the nest of the swarm."""
import math

from machines import machine
from places.scene import HEIGHT, RED, WIDTH, Scene, curve

HULL, FRAME, HORN = "#c3cad6", "#7f8da6", "#dcc6a0"
LANDS = ("150,1010! 420,880 700,800 980,820 1120,760! 1330,740 1400,800 1280,860 1330,940 1100,1010 900,980 700,1130 300,1140",
         "1500,860! 1700,790 1900,860 2100,960 2300,1130 1800,1140 1640,980",
         "1180,1060 1420,980 1540,1050 1500,1140 1200,1140")


def orbit(light):
    s = Scene(light, (520, 560), 41)
    s.sky(1125, 0)
    for x, y, r, colour in ((1700, 260, 700, "#5a3f8f"), (2100, 420, 520, "#2f6f8f"), (900, 120, 460, "#3a3f8f")):
        s.glow(x, y, r, colour, .4, r * .5)
    planet(s, 1000, 2560, 1900)
    s.glow(330, 800, 760, "#fff0c8", .95)
    s.disc(330, 795, 32, "#fffdf2")
    s.add('<g transform="translate(1390 400) rotate(17)">')
    ship(s)
    s.add("</g>")
    rnd = s.random
    for _ in range(44):
        t = rnd.random()
        x, y = 840 - 640 * t + rnd.uniform(-70, 70), 250 + 170 * t + rnd.uniform(-150, 170)
        size = rnd.uniform(5, 30) * (1 - t * .5)
        angles = sorted(rnd.uniform(0, 6.28) for _ in range(5))
        shard = [(x + size * math.cos(a), y + size * math.sin(a)) for a in angles]
        s.poly(shard, s.paint(rnd.choice((FRAME, HULL, RED))))
        s.poly(shard[1:4], s.paint(FRAME, 0, .85))
    return s


def planet(s, cx, cy, r):
    s.glow(cx, cy, r * 1.22, "#6fd0e8", 1)
    s.disc(cx, cy, r + 14, "#a8f0f0")
    s.disc(cx, cy, r, s.gradient(("#3f93a8", 1), ("#16475f", 1)))
    with s.within(f"M{cx - r} {cy}A{r} {r} 0 0 1 {cx + r} {cy}Z"):
        for land in LANDS:
            s.flat(curve(land), "#d99a68")
            s.flat(curve(land), "#a8664f", 'transform="translate(26 34)" fill-opacity=".55"')
        for x, y, w in ((500, 860, 420), (1000, 900, 520), (1560, 940, 480), (780, 1040, 600), (1300, 720, 240),
                        (1900, 1020, 380)):
            s.disc(x, y, w / 2, "#fff6ec", 12, 'fill-opacity=".75"')
            s.disc(x + w * .2, y + 16, w / 3, "#fff6ec", 8, 'fill-opacity=".6"')
        s.flat(f"M{cx + 520} 600Q1700 800 1560 1125H{WIDTH}V600Z", s.gradient(("#060c20", .72), ("#060c20", .86)))
        for _ in range(46):
            x, y = s.random.uniform(1690, 2300), s.random.uniform(930, 1120)
            s.disc(x, y, s.random.choice((2, 2, 4)), "#ffd27a", extra='fill-opacity=".8"')


def ship(s):
    """Its stern has been torn off."""
    def part(d, colour, inside=None):
        s.cel(d, s.paint(colour), 2.4, inside, s.paint(colour, 0, .82))

    def fittings():
        s.rect(-400, -40, 1200, 22, RED)
        for x in (120, 330):
            s.rect(x, -120, 26, 300, s.paint(FRAME, 0, .4))
        for k in range(16):
            s.rect(-240 + 44 * k, 16, 24, 13, "#ffd27a" if k % 3 else "#33415c")
        s.poly([(560, -30), (660, -14), (660, 14), (560, 6)], "#7fe9ff")
    s.glow(-540, 30, 520, "#ff7a3c", .7, 180)
    part("M-80 -34H40V-250H90V-34H160V40H-80Z", FRAME)
    part("M-30 -250H150L130 -300H-10Z", RED)
    part("M-60 40H60L30 250H-20Z", FRAME)
    part("M-70 250H80L60 290H-60Z", RED)
    part("M-560 -70L-470 -96L-500 -40L-420 -60L-450 0L-380 10L-430 60L-520 90L-640 40Z", FRAME)
    part("M-350 -104L-310 -60L-350 -20L-290 20L-340 70L-300 104H430L640 50L700 0L640 -54L430 -104Z", HULL, fittings)
    part("M-250 -104H-60L-100 -160H-220Z", FRAME)
    part("M180 -104H360L330 -146H210Z", HULL)
    for k in range(7):
        s.stroke(f"M{-350 - 12 * (k % 3)} {-84 + 28 * k}l{-40 - 22 * (k % 2)} {-8 + 6 * k}", "#ff9a5a", 6)


def nest(light):
    s = Scene(light, (1218, 560), 53)
    s.rect(0, 0, WIDTH, HEIGHT, "#2a0c26")
    s.glow(1218, 560, 1300, "#e0503f", .9, 760)
    s.glow(1218, 540, 560, "#ffd08a", .9)
    rnd = s.random
    ground = curve([(x, 760 + rnd.uniform(-16, 16), False) for x in range(-100, WIDTH + 200, 160)], False)
    s.flat(ground + f"V{HEIGHT}H-100Z", s.gradient(("#a33a48", 1), ("#2a0c26", 1)))
    machine(s, 1218, 800, 470, "Alien_Boss", .2, .2)
    for k, far in ((.74, .5), (.98, .36)):
        arch(s, k, far)
    for x, y, h in ((820, 850, 90), (880, 870, 110), (1640, 860, 100), (1580, 890, 84), (1700, 900, 130), (760, 910, 140)):
        egg(s, x, y, h)
    for x, y, h in ((1040, 880, 80), (1420, 890, 84), (1130, 950, 116)):
        machine(s, x, y, h, "Alien_T", .1, 0)
    arch(s, 1.32, .18)
    for x, y, h in ((600, 1010, 190), (700, 1050, 150), (1800, 1030, 210), (1690, 1070, 140)):
        egg(s, x, y, h)
    arch(s, 1.8, 0)
    for _ in range(60):
        s.disc(rnd.uniform(300, 2100), rnd.uniform(80, 1000), rnd.choice((2, 3, 5)), "#ffc08a", extra='fill-opacity=".7"')
    s.foreground(900, "#12081c", .5)
    return s


def arch(s, k, far):
    """A rib of the gallery; k: its size."""
    def line(wide, high):
        w, top, foot = 470 * k * wide, 560 - 430 * k * high, 560 + 300 * k
        half = [(w * .98, foot, True), (w * 1.12, foot - 250 * k, False), (w * .9, top + 170 * k, False),
                (w * .36, top + 26 * k, False)]
        left, right = [(1218 - x, y, c) for x, y, c in half], [(1218 + x, y, c) for x, y, c in half[::-1]]
        return curve(left + [(1218, top - 34 * k, True)] + right)
    inner, hole = line(1, 1), 'fill-rule="evenodd"'
    s.flat(line(1.2, 1.24) + f"M-10 -10H{WIDTH + 10}V{HEIGHT + 10}H-10Z",
           s.gradient((s.paint("#4d2a50", far, .9), 1), (s.paint("#6a3050", far, .6), 1)), hole)
    for side in (-1, 1):
        for t, size, wide in ((.14, .8, 1.1), (.42, 1, 1.17), (.72, .7, 1.1)):
            x, y, u = 1218 + side * 470 * k * wide, 560 + 300 * k - 520 * k * t, side * k
            s.flat(f"M{x + 30 * u} {y - 34 * k}Q{x - 40 * u} {y - 20 * k} {x - 90 * u * size} {y + 36 * k}"
                   f"Q{x - 20 * u} {y + 20 * k} {x + 30 * u} {y + 24 * k}Z", s.paint(HORN, far, .5))
    s.flat(inner + line(1.2, 1.24), s.paint("#7a3f68", far, .75), hole)
    s.flat(inner + line(1.07, 1.1), s.paint("#c06a70", far, .1), hole)


def egg(s, x, y, h):
    def inside():
        s.disc(x, y - h * .36, h * .26, "#ffa870", h * .3)
        s.disc(x - h * .03, y - h * .3, h * .15, "#ffdc9c", h * .17)
        s.stroke(f"M{x - h * .3} {y - h * .2}Q{x - h * .1} {y - h * .5} {x} {y - h}"
                 f"M{x + h * .3} {y - h * .2}Q{x + h * .16} {y - h * .5} {x} {y - h}", "#b8404c", h * .03)
    s.glow(x, y - h * .5, h * 1.5, "#ff8a5a", .45)
    shell = [(-.34, 0, True), (-.42, -.4, False), (0, -1, False), (.42, -.4, False), (.34, 0, True)]
    s.cel(curve([(x + a * h, y + b * h, corner) for a, b, corner in shell]), "#e8705a", h * .015, inside, "#8a2a4c")
