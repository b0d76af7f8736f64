"""Places under the open sky: the base, the desert, the mine, the observatory, the harbour."""
import math

from machines import machine
from places.scene import HEIGHT, LAMP, RED, ROCK, SAND, SNOW, STEEL, WALL, WIDTH, Scene, curve, mix


def base(light):
    s = Scene(light, {"day": (560, 190), "night": (1830, 210)}.get(light, (1560, 700)), 5)
    s.sky(820, 44 if light == "night" else 56)
    s.streaks(9, 250, 640)
    if light == "day":
        for x, y, w in ((1500, 420, 620), (2180, 330, 420), (180, 470, 460)):
            s.cloud(x, y, w, .9)
    for x, w, h, far in ((1080, 190, 110, .8), (2230, 330, 190, .72), (1960, 200, 130, .78), (130, 300, 170, .74),
                         (1330, 120, 70, .84)):
        s.mesa(x, 775, w, h, far=far)
    s.dunes(800, 34, far=.62, step=380)
    s.mist(700, 180, .6)
    s.dunes(846, 40, far=.36, step=600)
    s.add('<g transform="translate(-215 -252) scale(1.3)">')
    halls(s, 868)
    for x, model, height in ((1436, "zur_1000 Stand", 176), (1546, "zur_2100 Stand", 164)):
        machine(s, x, 890, height, model, .1, .1 if light == "day" else .34, shadow=(.3, .4))
    s.add("</g>")
    s.dunes(958, 46, far=.08, step=900, depth=150)
    s.flat("M716 930H772C860 980 1180 1000 1420 1140H880C960 1030 760 990 716 930Z", s.paint("#f7d6a4", .05, .25))
    for dx in (0, 150):
        s.stroke(f"M{732 + dx * .17} 930C{800 + dx * .4} 990 {1010 + dx} 1010 {1060 + dx * 1.2} 1140", s.paint(SAND, 0, .7), 7)
    poles(s)
    s.dunes(1080, 60, mix(SAND, "#7a5560", .45), step=1100, depth=150)
    s.foreground(700)
    return s


def halls(s, ground):
    s.block(330, ground, 130, 96, far=.22, panes=(4, 3), roof="mast tank")
    s.dome(520, ground, 118, far=.2)
    s.block(1010, ground, 170, 130, far=.22, panes=(6, 4), roof="dish tank mast")
    s.spire(905, ground, 420, far=.16)
    s.dome(720, ground + 6, 168, far=.1)
    s.block(1150, ground + 4, 120, 74, far=.14, panes=(4, 2), roof="tank")
    for x in (1236, 1270, 1304):
        s.tank(x, ground + 6, 92, .1)
    s.rect(190, ground - 10, 1180, 20, s.paint(WALL, .12, .5))
    for x in range(200, 1380, 84):
        s.rect(x, ground - 24, 12, 34, s.paint(WALL, .12, .75))
        s.disc(x + 6, ground - 27, 4, "#ffd27a")
        s.glow(x + 6, ground - 27, 40, LAMP, .5 if s.night else .15)


def poles(s):
    """Lamps and wires along the road."""
    places = [(2360, 1120, 640), (2180, 1010, 390), (2078, 952, 250), (2014, 920, 168)]
    for (x0, y0, h0), (x1, y1, h1) in zip(places, places[1:]):
        for side in (-1, 1):
            s.stroke(f"M{x0 + side * h0 * .13} {y0 - h0 * .93}Q{(x0 + x1) / 2} {(y0 - h0 + y1 - h1) / 2 + h0 * .2} "
                     f"{x1 + side * h1 * .13} {y1 - h1 * .93}", s.paint("#4a3f4c", 0, .8), max(2, h0 * .006))
    for x, y, h in places:
        s.stroke(f"M{x} {y}V{y - h}M{x - h * .15} {y - h * .92}H{x + h * .15}M{x - h * .1} {y - h * .82}H{x + h * .1}",
                 s.paint("#5f4a4c", .15 if h < 300 else 0, .75), h * .028)
        s.lantern(x - h * .06, y - h * .72, h * .025)


def desert(light):
    s = Scene(light, (1780, 250), 11)
    s.sky(800, 62, 1000)
    for x, y, w in ((420, 400, 700), (1180, 300, 460), (2250, 470, 560)):
        s.cloud(x, y, w, .85)
    s.streaks(5, 420, 620)
    for x, w, h, far in ((700, 300, 170, .72), (980, 130, 230, .68), (1500, 240, 130, .76), (2180, 420, 250, .6)):
        s.mesa(x, 770, w, h, far=far)
    s.dunes(790, 40, far=.55, step=460)
    s.mist(690, 170, .6)
    s.mesa(300, 850, 460, 420, far=.26)
    s.mesa(30, 870, 260, 300, far=.2)
    s.dunes(860, 54, far=.26, step=700)
    s.dunes(950, 80, far=.08, step=1000, depth=240)
    machine(s, 1740, 1250, 560, "zur_1100 Stand", .2, .4, 24)
    s.dunes(1010, 46, far=.05, step=900, depth=170)
    s.glow(1730, 1000, 280, "#4a2f33", .7, 32)
    for k in range(9):
        t = k / 9
        x, y, w = 1180 - 330 * t + 90 * (k % 2), 1080 - 260 * t, 46 * (1 - t * .75)
        for dx in (-1, 0, 1):
            s.poly([(x + dx * w, y), (x + dx * w * .6 - w * .2, y - w * .5), (x + dx * w * .6 + w * .2, y - w * .36)],
                   s.paint(SAND, .1, .75))
    s.dunes(1090, 70, mix(SAND, "#7a5560", .4), step=1100, depth=120)
    s.foreground(800, strength=.45)
    return s


def mine(light):
    s = Scene(light, (1500, 470), 31)
    s.sky(760, 50, 900)
    s.streaks(7, 120, 380)
    s.peaks(760, 460, "#8d8fb4", .62, 520, .42)
    s.mist(560, 240, .5)
    s.peaks(850, 380, "#77759c", .34, 640, .3)
    s.mist(640, 260, .4)
    terrace(s, 800, 250, .3, "#8b7a90", 50, 34, 150)
    winding_tower(s, 1090, 800)
    s.block(1330, 812, 210, 110, "#b98a6a", .12, (5, 2), .8, "tank mast")
    terrace(s, 890, 230, .12, "#7a6880", 84, 44, 250)
    s.stroke("M-20 330Q900 560 1090 500M1090 500Q1700 520 2460 240", s.paint("#3a2f48", 0, .6), 5)
    for x, y in ((300, 418), (690, 493), (1500, 493), (1960, 392)):
        s.stroke(f"M{x} {y}v44", s.paint("#3a2f48", 0, .6), 5)
        s.cel(f"M{x - 38} {y + 44}H{x + 38}L{x + 30} {y + 92}H{x - 30}Z", s.paint(RED, .05, .2), 1.2, dark=s.paint(RED, .05, .8))
        s.rect(x - 24, y + 54, 48, 16, "#ffd27a")
    for k in range(15):
        t = k / 14
        w, y = 50 + 130 * t, 905 + 200 * t * t
        s.rect(1218 - w, y, 2 * w, 5 + 9 * t, s.paint("#cdb0b0", .1 - .1 * t, .2 + .4 * t), 'rx="3"')
    terrace(s, 1020, 170, 0, "#54465f", 130, 9, 520)
    for x, y in ((960, 985), (1480, 985), (830, 1060), (1610, 1060)):
        s.stroke(f"M{x} {y + 40}V{y - 60}", "#2c2238", 8)
        s.lantern(x, y - 72, 17)
    s.foreground(860, "#1a1030", .5)
    return s


def terrace(s, y, rise, far, colour, size, count, gap):
    """A row of houses up both sides of the valley, apart from the gap in its middle."""
    rnd = s.random

    def ground(x):
        return y - rise * abs((x - 1218) / 1218) ** 1.5
    line = curve([(x, ground(x) + rnd.uniform(-6, 6), False) for x in range(-200, WIDTH + 300, 200)], False)
    for _ in range(count):
        x = rnd.uniform(-40, WIDTH + 40)
        if abs(x - 1218) < gap:
            continue
        w = size * rnd.uniform(.8, 1.25)
        s.gable(x, ground(x) + 12, w, w * rnd.uniform(.8, 1.5), rnd.choice((WALL, "#d9b48a", "#c9c2c0")),
                rnd.choice(("#a8503c", "#3f6f80", "#8a5a4a")), far, .7)
    s.flat(line + f"V{HEIGHT}H-200Z", s.gradient((s.paint(colour, far, .3), 1), (s.paint(colour, far, .95), 1)))
    s.stroke(line, mix(s.paint(colour, far), s.sunlight, .4), 4)


def winding_tower(s, x, y):
    s.stroke(f"M{x - 90} {y + 10}L{x - 16} {y - 300}M{x + 90} {y + 10}L{x + 16} {y - 300}M{x - 70} {y - 70}H{x + 70}"
             f"M{x - 50} {y - 160}H{x + 50}M{x - 70} {y - 70}L{x + 50} {y - 160}M{x + 70} {y - 70}L{x - 50} {y - 160}"
             f"M{x + 10} {y - 296}L{x + 260} {y - 40}", s.paint("#5b3f4a", .1, .7), 15)
    s.disc(x, y - 316, 46, s.paint("#c9652f", .1, .3))
    s.disc(x, y - 316, 32, s.paint("#5b3f4a", .2, .6))
    s.stroke(f"M{x - 40} {y - 316}H{x + 40}M{x} {y - 356}V{y - 276}", s.paint("#c9652f", .1, .3), 8)
    s.glow(x, y - 260, 130, LAMP, .5)


def observatory(light):
    s = Scene(light, (560, 250), 17)
    s.sky(800, 30, 520)
    if s.night:
        aurora(s)
    s.peaks(800, 300, "#7f97b8", .6, 460, .6)
    s.mist(660, 200, .5)
    s.dunes(810, 40, SNOW, .45, 560)
    s.dunes(880, 60, SNOW, .2, 820)
    x, ground = 1330, 880
    s.block(1010, ground, 190, 100, "#c9d4de", .1, (5, 2), .8, "mast dish")
    s.block(1660, ground + 4, 250, 120, "#c9d4de", .08, (6, 2), .8, "tank mast")
    telescope(s, x, ground, 240)
    s.dunes(960, 60, SNOW, .05, 1000, 160)
    s.poly([(x - 30, 905), (x + 30, 905), (x + 190, 1125), (x - 330, 1125)], s.gradient(("#ffce86", .5), ("#ffce86", 0)))
    for k in range(5):
        t = k / 4
        for side in (-1, 1):
            px, py = x - 60 * t * t + side * (70 + 290 * t), 915 + 170 * t * t
            s.stroke(f"M{px} {py}v{-36 - 60 * t}", "#24384e", 4 + 5 * t)
            s.lantern(px, py - 44 - 70 * t, 7 + 12 * t, "#ffb04a")
    for _ in range(150):
        s.disc(s.random.uniform(0, WIDTH), s.random.uniform(0, HEIGHT), s.random.choice((2, 3, 3, 6)), "#ffffff",
               extra='fill-opacity=".6"')
    s.foreground(900, "#0a1836", .5)
    return s


def aurora(s):
    for k, (colour, y, h) in enumerate((("#4fe0b0", 330, 250), ("#6fd0ff", 250, 210), ("#a98cff", 190, 170))):
        fill = s.gradient((colour, 0), (colour, .28), (colour, .5), (colour, .12))

        def foot(t):
            return y - 90 * math.sin(t * 5 + k) - 60 * math.sin(t * 11 + 2 * k)
        for i in range(90):
            t, u = i / 90, (i + 1) / 90
            top = h * (.75 + .25 * math.sin(i * 1.7 + k) * math.sin(i * .6))
            a, b = 500 + 2100 * t, 502 + 2100 * u
            s.poly([(a, foot(t)), (a, foot(t) - top), (b, foot(u) - top), (b, foot(u))], fill,
                   f'fill-opacity="{math.sin(math.pi * t) ** 1.6}"')


def telescope(s, x, ground, r):
    """Looks out of the slit of its dome."""
    s.dome(x, ground, r, "#dfe8ef", .04, False, .55)
    s.poly([(x - 34, ground - r * 1.42), (x + 60, ground - r * 1.36), (x + 76, ground - r * .6), (x - 44, ground - r * .6)],
           "#0e2236")
    s.glow(x + 14, ground - r, 280, "#ffc878", .6)
    s.poly([(x - 22, ground - r * 1.2), (x + 56, ground - r * 1.15), (x + 64, ground - r * .64), (x - 28, ground - r * .64)],
           s.gradient(("#7a5a4a", 1), ("#ffce86", 1)))
    s.add(f'<g transform="translate({x + 20} {ground - r * .98}) rotate(-28)">')
    s.cel("M-34 -190H34V60H-34Z", s.paint("#f0e6d2"), 2, lambda: s.rect(-60, -150, 120, 20, RED), s.paint("#f0e6d2", 0, .8))
    s.cel("M-44 -214H44V-186H-44Z", s.paint(STEEL), 1)
    s.add("</g>")
    s.panes(x - r * .8, ground - r * .42, r * 1.6, r * .26, 9, 1, .9)
    s.rect(x - 30, ground - 74, 60, 74, "#ffce86")
    s.glow(x, ground - 30, 260, "#ffc878", .55)


def harbour(light):
    s = Scene(light, (1450, 250), 23)
    rnd = s.random
    s.sky(700, 64, 900)
    s.streaks(7, 140, 480)
    s.peaks(650, 130, "#3f6a80", .7, 520)
    s.water(640, "#2c8a9c", .25)
    s.shimmer(1450, 650, 130, "#eaf6ee", 400, .8)
    lighthouse(s, 1900, 650)
    for row, (foot, size, far, count) in enumerate(((655, 90, .3, 9), (700, 130, .12, 6))):
        for k in range(count):
            s.gable(40 + k * size * 1.02, foot + 10 * row, size, size * rnd.uniform(.9, 1.7),
                    rnd.choice((WALL, "#cfa07a", "#8fb0b0")), rnd.choice(("#a8503c", "#2f6a78", "#7a4a5a")), far, .85)
    quay(s)
    for x, y, w, colour, lamps in ((1180, 780, 230, RED, 3), (1730, 760, 180, "#3f93a0", 2), (1500, 880, 330, "#f0e6d2", 4)):
        boat(s, x, y, w, colour, lamps)
    for k in range(9):
        x = 880 + 165 * k
        y = rnd.uniform(940, 1050) if 1250 < x < 1900 else rnd.uniform(820, 1040)
        near = (y - 640) / 400
        s.lantern(x, y, 7 + 15 * near, rnd.choice(("#ffb04a", "#ff8a4a", "#ffd27a")))
        s.shimmer(x, y + 12 + 18 * near, 20 + 36 * near, "#ffa64a", 60 + 70 * near, .7)
    s.stroke("M40 1125V330", "#2a1c2c", 22)
    s.stroke("M2400 1125V280", "#2a1c2c", 26)
    s.garland(40, 350, 1260, 90, 120, 9, 25)
    s.garland(1260, 90, 2400, 300, 120, 9, 27)
    s.garland(-40, 210, 700, -20, 60, 5, 34)
    s.foreground(880, "#06141c", .6)
    return s


def lighthouse(s, x, y):
    s.poly([(x - 90, y + 8), (x - 60, y - 26), (x + 70, y - 30), (x + 120, y + 8)], s.paint(ROCK, .3, .7))
    s.poly([(x - 22, y - 26), (x - 13, y - 210), (x + 13, y - 210), (x + 22, y - 26)], mix(s.paint("#f0e6d2"), "#ffffff", .35))
    for k in (60, 120):
        s.rect(x - 18, y - 30 - k, 36, 24, s.paint(RED, .1, .1))
    s.add(f'<g transform="translate({x} {y - 226}) rotate(86)">')
    s.beam([(-8, 0), (8, 0), (110, 1100), (-110, 1100)], "#ffeeb8", .4)
    s.add("</g>")
    s.glow(x, y - 226, 180, "#ffe9a8", .9)
    s.rect(x - 13, y - 240, 26, 28, "#fff4c8")


def quay(s):
    """Stalls and visitors of the festival."""
    s.poly([(-10, 700), (820, 716), (700, 770), (-10, 800)], s.paint("#8a7468", 0, .2))
    s.poly([(820, 716), (700, 770), (-10, 800), (-10, 880), (706, 818), (826, 750)], s.paint("#5b4a50", 0, .85))
    for x in (90, 250, 410, 570, 700):
        s.shimmer(x, 850 - (x - 90) * .034, 46, "#ff9a3c", 240, .8)
    for x, y, w, cloth in ((170, 786, 190, RED), (430, 774, 180, "#f2a93c"), (650, 762, 150, "#2f9a90")):
        s.glow(x, y - 60, 230, "#ffb04a", .55)
        s.rect(x - w / 2, y - 100, w, 100, "#6b3a34")
        s.rect(x - w / 2 + 10, y - 96, w - 20, 50, "#ffd68a")
        step = w * 1.16 / 6
        for k in range(6):
            a = x - w * .58 + k * step
            s.poly([(a + 8, y - 140), (a + step + 2, y - 140), (a + step, y - 92), (a, y - 92)],
                   mix(cloth if k % 2 else "#fff0d8", "#3a2a4a", .12))
    for x, y, h, colour in ((300, 800, 74, "#3f77b8"), (338, 802, 70, RED), (540, 788, 66, "#2f8f6b"), (80, 812, 80, "#8a62b0"),
                            (754, 766, 56, "#e9b949")):
        s.worker(x, y, h, colour, .1)


def boat(s, x, y, w, colour, lamps):
    s.shimmer(x, y + 18, w * .5, "#ff9a3c", 200, .85)
    s.stroke(f"M{x} {y - w * .1}V{y - w * .72}", "#33222e", w * .026)
    s.cel(f"M{x - w / 2} {y - w * .12}Q{x} {y - w * .04} {x + w * .58} {y - w * .17}L{x + w * .42} {y + w * .05}H{x - w * .38}Z",
          s.paint(colour), 2, dark=s.paint(colour, 0, .8))
    s.poly([(x - w * .28, y - w * .09), (x - w * .24, y - w * .27), (x - w * .03, y - w * .27), (x - w * .02, y - w * .08)],
           s.paint(WALL, 0, .1))
    s.rect(x - w * .21, y - w * .23, w * .13, w * .08, "#ffd27a")
    s.garland(x, y - w * .7, x + w * .52, y - w * .18, w * .04, lamps, w * .036)
    s.garland(x, y - w * .7, x - w * .46, y - w * .14, w * .04, lamps, w * .036)
