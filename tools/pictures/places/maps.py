"""The land from above, with the way between the stages of a chapter."""
import math

from places.scene import HEIGHT, ROCK, WALL, WIDTH, Scene, curve, mix

# Where the stages of a chapter stand, in metres; at() turns them into pixels.
SPOTS = {"map_desert": [(-46, 322), (24, 392), (98, 428)], "map_city": [(-72, 333), (14, 383), (78, 424)],
         "map_snow": [(-92, 340), (-8, 352), (62, 412)]}


def overlook(light, seed):
    """Land seen from high above."""
    s = Scene(light, (300, 100), seed)
    s.stars = 0
    s.look(-1100, 277, 2400, 1500)
    return s


def course(spots):
    """Points on the way between the stages."""
    way = []
    for k, (a, b) in enumerate(zip(spots, spots[1:])):
        bend = 20 if k % 2 else -20
        for t in (t / 12 for t in range(12)):
            way.append((a[0] + (b[0] - a[0]) * t, a[1] + (b[1] - a[1]) * t + bend * math.sin(math.pi * t)))
    return way + spots[-1:]


def trail(s, points, colour, width, y=0):
    s.stroke(curve([(*s.at(x, y, z), False) for x, z in points], False), colour, width)


def signposts(s, spots, way):
    line = curve([(*s.at(x, 0, z), False) for x, z in way], False)
    s.add(f'<path d="{line}" fill="none" stroke="#fff6e6" stroke-width="9" stroke-dasharray="2 26"/>')
    for x, z in spots:
        x, y = s.at(x, 0, z)
        s.disc(x, y + 8, 74, "#07161b", 40, 'fill-opacity=".45"')
        s.disc(x, y, 70, "#fff6e6", 36)
        s.disc(x, y, 60, s.paint("#d9b48a", 0, .4), 29)


def map_desert(light):
    s = overlook(light, 61)
    rnd = s.random
    s.rect(0, 0, WIDTH, HEIGHT,
           s.gradient((s.paint("#f0b67e", .3), 1), (s.paint("#e8a873", .06), 1), (s.paint("#cf8d62", 0), 1)))
    way = course([(-110, 352)] + SPOTS["map_desert"] + [(112, 512)])
    trail(s, way, s.paint("#f7d6a4", 0, .35), 42)
    trail(s, way, s.paint("#f7d6a4"), 32)
    things = []
    for _ in range(190):
        x, z = rnd.uniform(-330, 330), rnd.uniform(290, 640)
        things.append((z, x, rnd.choice((dune, dune, dune, rock, scrub)), rnd.uniform(.7, 1.3)))
    for x, z, size in ((-40, 480, 1.3), (-105, 520, 1.5), (20, 560, 1.7), (200, 420, 1.2), (235, 480, 1.5), (-230, 430, 1.5),
                       (-190, 560, 1.6), (150, 345, .9), (110, 590, 1.6), (250, 560, 1.8), (-270, 350, 1.1)):
        things.append((z, x, table_mountain, size))
    for z, x, draw, size in sorted(things, key=lambda one: one[:2], reverse=True):
        room = {table_mountain: 34, dune: 26}.get(draw, 12) * size
        if min(math.hypot(x - a, (z - b) * 1.1) for a, b in way) > room and (
                draw is table_mountain or math.hypot(x + 112, z - 352) > 54):
            draw(s, x, z, size, max(0, (z - 380) / 800))
    x, y = s.at(-112, 0, 352)
    s.disc(x, y + 8, 300, s.paint("#c9a58a", 0, .3), 96)
    s.block(x - 170, y - 26, 90, 62, WALL, .04, (4, 2), .6, "mast")
    s.dome(x - 70, y - 6, 74)
    s.spire(x + 26, y - 20, 230)
    s.dome(x + 110, y + 20, 90)
    s.block(x + 214, y + 24, 90, 56, WALL, .04, (4, 2), .6, "dish")
    burrow(s, *s.at(112, 0, 512))
    signposts(s, SPOTS["map_desert"], way)
    s.rect(0, 0, WIDTH, 330, s.gradient(("#ffe2b4", .75), ("#ffe2b4", 0)))
    for x, y, w in ((2330, 190, 520), (230, 120, 560), (1180, 60, 480), (2330, 1010, 520)):
        s.cloud(x, y, w, .82)
    s.foreground(920, strength=.45)
    return s


def dune(s, x, z, size, far, lit="#fbc48e", dark="#c27f5c"):
    (a, b), u = s.at(x, 0, z), s.unit(z) * size
    crest = f"Q{a - 3 * u} {b - 3 * u} {a + 15 * u} {b + 8 * u}"
    s.flat(f"M{a - 34 * u} {b + u}Q{a - 12 * u} {b - 12 * u} {a + 10 * u} {b - 9 * u}{crest}"
           f"Q{a - 12 * u} {b + 9 * u} {a - 34 * u} {b + u}Z", s.paint(lit, far, .04))
    s.flat(f"M{a + 10 * u} {b - 9 * u}{crest}Q{a + 10 * u} {b - 2 * u} {a + 10 * u} {b - 9 * u}Z", s.paint(dark, far, .4))


def rock(s, x, z, size, far):
    (a, b), u = s.at(x, 0, z), s.unit(z) * size
    s.poly([(a, b), (a + 9 * u, b + 2 * u), (a + 3 * u, b + 2 * u)], s.paint("#a8664f", far, .6))
    s.poly([(a - 3 * u, b + u), (a - 2 * u, b - 2.4 * u), (a + u, b - 3 * u), (a + 3 * u, b + u)], s.paint(ROCK, far))
    s.poly([(a + u, b - 3 * u), (a, b + u), (a + 3 * u, b + u)], s.paint(ROCK, far, .8))


def scrub(s, x, z, size, far):
    (a, b), u = s.at(x, 0, z), s.unit(z) * size
    for dx in (-2, 0, 2.4):
        s.disc(a + dx * u, b, 1.9 * u, s.paint("#7f9a5f", far, .2 + .2 * (dx > 0)), 1.4 * u)


def table_mountain(s, x, z, size, far):
    rnd, n, h = s.random, 9, 30 * size
    ring = []
    for k in range(n):
        a, b = rnd.uniform(.75, 1.1), rnd.uniform(.75, 1.1)
        ring.append((x + 25 * size * a * math.cos(2 * math.pi * k / n), z + 17 * size * b * math.sin(2 * math.pi * k / n)))
    s.poly([s.at(p + 24 * size, 0, q - 4) for p, q in ring] + [s.at(x, 0, z - 14 * size)], s.paint("#a8664f", far, .6),
           'fill-opacity=".75"')
    for step, (k0, k1, low, high) in enumerate(((1.12, 1, 0, .5), (.94, .86, .5, 1))):
        walls = [[(x + (p - x) * k, y * h, z + (q - z) * k) for k, y in ((k0, low), (k1, high))] for p, q in ring]
        for k in sorted(range(n), key=lambda k: -ring[k][1] - ring[(k + 1) % n][1]):
            (a, b), (c, d) = walls[k], walls[(k + 1) % n]
            s.poly([s.at(*p) for p in (a, b, d, c)], s.paint(ROCK, far, .15 if (a[0] + c[0]) / 2 < x - 3 * size else .75))
        s.poly([s.at(*top) for _, top in walls], s.paint("#e8ab80", far, .1 * (1 - step)))


def burrow(s, x, y):
    """The nest seen from above."""
    s.glow(x, y, 240, "#ff5a3a", .75, 150)
    s.disc(x, y, 100, "#3a1f40", 42)
    s.disc(x, y + 6, 70, "#e0503f", 24)
    for k in range(11):
        a = math.pi * 2 * k / 11
        cos, a0, b0 = math.cos(a), x + 100 * math.cos(a), y + 42 * math.sin(a)
        horn = [(a0 - 18, b0 + 6, True), (a0 + 4 * cos, b0 - 50, False), (x + 60 * cos, b0 - 96, True),
                (a0 + 20, b0 - 40, False), (a0 + 18, b0 + 6, True)]
        s.flat(curve(horn), "#3a1f40" if k % 2 else "#4d2a50")


def map_snow(light):
    s = overlook(light, 83)
    rnd = s.random
    s.rect(0, 0, WIDTH, HEIGHT, s.gradient(("#b9cfe6", 1), ("#dfeaf4", 1), ("#c3d5e8", 1)))
    way = course([(-150, 318)] + SPOTS["map_snow"] + [(96, 470)])
    trail(s, way, "#8fa9c4", 40)
    trail(s, way, "#f6fbff", 30)
    things = []
    for _ in range(230):
        x, z = rnd.uniform(-330, 330), rnd.uniform(290, 640)
        things.append((z, x, rnd.choice((drift, drift, fir, fir, fir)), rnd.uniform(.7, 1.3)))
    for x, z, size in ((-30, 500, 1.5), (-150, 470, 1.6), (180, 400, 1.3), (230, 500, 1.7), (20, 600, 1.8), (-240, 390, 1.4)):
        things.append((z, x, peak, size))
    for z, x, draw, size in sorted(things, key=lambda one: one[:2], reverse=True):
        room = {peak: 36, drift: 26}.get(draw, 13) * size
        if min(math.hypot(x - a, (z - b) * 1.1) for a, b in way) > room:
            draw(s, x, z, size, max(0, (z - 380) / 800))
    x, y = s.at(96, 0, 470)
    s.glow(x, y - 70, 330, "#ffd48a", .8)
    s.block(x - 150, y, 90, 52, "#c9d4de", .1, (4, 2), .8, "mast")
    s.dome(x, y, 84, "#eef4f8", .04, False, .55)
    s.poly([(x - 14, y - 110), (x + 22, y - 108), (x + 130, y - 420), (x - 60, y - 420)], s.gradient(("#fff0c0", 0), ("#fff0c0", .7)))
    signposts(s, SPOTS["map_snow"], way)
    s.rect(0, 0, WIDTH, 330, s.gradient(("#9db8d8", .8), ("#9db8d8", 0)))
    for x, y, w in ((330, 190, 560), (2300, 180, 520), (1160, 60, 480), (2330, 1010, 520)):
        s.cloud(x, y, w, .85)
    s.foreground(920, "#14284a", .45)
    return s


def drift(s, x, z, size, far):
    dune(s, x, z, size, far, "#f4f9fd", "#9db6d0")


def fir(s, x, z, size, far):
    (a, b), u = s.at(x, 0, z), s.unit(z) * size
    s.disc(a + 2 * u, b, 2.6 * u, "#8da7c2", u, 'fill-opacity=".6"')
    for step, wide in ((0, 3.2), (2.6, 2.5), (5, 1.7)):
        s.poly([(a - wide * u, b - step * u), (a, b - (step + 4.4) * u), (a + wide * u, b - step * u)], "#4d7383" if step else "#3d6274")
        s.poly([(a - wide * .5 * u, b - (step + 2.2) * u), (a, b - (step + 4.4) * u), (a + wide * .2 * u, b - (step + 2.6) * u)], "#eaf3fa")


def peak(s, x, z, size, far):
    (a, b), u = s.at(x, 0, z), s.unit(z) * size
    top = b - 34 * u
    s.poly([(a - 27 * u, b), (a - 3 * u, top), (a + 4 * u, b + 5 * u)], "#dbe7f2")
    s.poly([(a - 3 * u, top), (a + 25 * u, b), (a + 4 * u, b + 5 * u)], "#8ea8c6")
    s.poly([(a - 17 * u, b - 14 * u), (a - 3 * u, top), (a - 8 * u, b - 12 * u)], "#ffffff")


def map_city(light):
    s = overlook(light, 77)
    rnd = s.random
    s.rect(0, 0, WIDTH, HEIGHT,
           s.gradient((s.paint("#a9a7bd", .5), 1), (s.paint("#9a99b2", .15), 1), (s.paint("#85849f", 0), 1)))
    river = [(-330, 470), (-170, 457), (-60, 425), (-38, 368), (40, 322), (95, 270)]
    way = course([(-155, 296)] + SPOTS["map_city"] + [(108, 478)])

    def to_way(x, z):
        return min(math.hypot(x - a, z - b) for a, b in way)

    def to_river(x, z):
        return min(math.dist((x, z), (a + (c - a) * t / 6, b + (d - b) * t / 6))
                   for (a, b), (c, d) in zip(river, river[1:]) for t in range(7))
    water = s.paint("#6fb3c9", .1, .1)
    for width, colour, shift in ((150, s.paint("#7f7d98", 0, .7), 0), (126, water, 0), (50, mix(water, "#ffffff", .35), 14)):
        trail(s, [(x, z + shift) for x, z in river], colour, width)
    bridge = [p for p in way if to_river(*p) < 10]
    trail(s, bridge, "#4a4a78", 40, -7)
    trail(s, bridge, s.paint("#b8a5b4", 0, .6), 52, -2)
    trail(s, way, s.paint("#d9cbd0", 0, .35), 48)
    trail(s, way, s.paint("#d9cbd0"), 37)
    things = []
    for _ in range(420):
        x, z = rnd.uniform(-240, 240), rnd.uniform(290, 520)
        if 10 < to_way(x, z) < 25 and to_river(x, z) > 17:
            things.append((z, x, tree))
    for z in range(288, 684, 33):
        for x in range(-364, 376, 37):
            if min(to_way(x + 14, z + 11), to_river(x + 14, z + 11)) >= 27:
                things.append((z, x, lambda *at: quarter(*at, way)))
    for z, x, draw in sorted(things, key=lambda one: (-one[0], one[1])):
        draw(s, x, z)
    signposts(s, SPOTS["map_city"], way)
    s.rect(0, 0, WIDTH, 420, s.gradient(("#fbe3cf", .85), ("#fbe3cf", 0)))
    x, y = s.at(108, 0, 478)
    s.glow(x, y - 190, 380, "#c79aff", .75)
    right = [(x + 10, y - 286), (x + 22, y - 220), (x + 46, y)]
    s.poly([(x - 44, y), (x - 16, y - 240)] + right, s.paint("#8d84b8", .2, .2))
    s.poly([(x + 4, y)] + right, s.paint("#8d84b8", .2, .9))
    for k in range(3):
        s.ring(x, y - 190, 80 + 60 * k, 22 + 17 * k, "#f0d9ff", 7 - 2 * k, .9 - .25 * k)
    for x, y, w in ((330, 190, 620), (2330, 240, 480), (1100, 60, 460), (60, 1030, 520)):
        s.cloud(x, y, w, .8)
    s.foreground(920, "#1a1c3a", .45)
    return s


def tree(s, x, z):
    (a, b), u = s.at(x, 0, z), s.unit(z)
    s.disc(a + 2 * u, b, 2.6 * u, s.paint("#6f6d8c", 0, .7), u, 'fill-opacity=".6"')
    s.disc(a, b - 2.4 * u, 2.1 * u, s.paint("#7fa88c", 0, .8), 2.5 * u)
    s.disc(a - .5 * u, b - 2.9 * u, 1.5 * u, s.paint("#8fc09a", 0, .15), 1.8 * u)


def quarter(s, x, z, way):
    """Four plots with houses of all heights, low where they would hide the way."""
    rnd, far = s.random, max(0, (z - 400) / 520)
    s.look(*s.view[:3], 1e9 if far == 0 else -z / math.log(1 - min(.8, far)))
    s.level(x - 1, z - 1, x + 29, z + 24, 0, "#b9b6c8" if rnd.random() < .82 else "#7fa88c", .2)
    s.face([(x + 2, 0, z), (x + 40, 0, z - 4), (x + 40, 0, z + 14), (x + 2, 0, z + 22)], "#6f6d8c", .5, 'fill-opacity=".5"')
    for dx, dz, w, d in ((1, 13, 12, 9), (15, 12, 12, 10), (2, 1, 11, 9), (15, 1, 12, 8)):
        if rnd.random() < .2:
            continue
        a, b, h = x + dx, z + dz, rnd.choice((5, 8, 12, 18, 26, 38)) * rnd.uniform(.8, 1.2)
        behind = [q for p, q in way if abs(p - a - w / 2) < 22 and q > z]
        if behind:
            h = max(3, min(h, 277 * (1 - b / (min(behind) - 9))))
        s.box(a, 0, b, w, h, d, rnd.choice(("#cfc6cf", "#b8b6cc", "#d9bfb4", "#a9aac6")), (.75, .9, .05))
        for floor in range(1, int(h / 4.5)):
            s.front(a + 1, floor * 4.5, a + w - 1, floor * 4.5 + 1.8, b, "#4a5278", .7)
        if rnd.random() < .5:
            hole = (.3, 0), (.5, .5), (.35, .8), (1, 1), (1, 0)
            s.face([(a + w * p, h, b + d * q) for p, q in hole], "#4d5078", .8)
            s.face([(a + w * .3, h, b), (a + w * .6, h * .8, b), (a + w, h * .7, b), (a + w, h, b)], "#4d5078", .9)
