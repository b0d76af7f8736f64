"""The broken city: a street between houses that have lost their upper floors."""
from machines import machine
from places.scene import RED, WIDTH, Scene, mix, outline

BAY = 4.4
GLASS, PALE = "#39436a", "#f0e6d2"
PAPERS = ("#d98f6a", "#6fa3a0", "#d9b45f", "#b8788c", "#8fa86f", "#c9b8a8")
SIGNS = [("喫茶", "#7a3f4c", PALE), ("パン", "#e0a04a", "#4a2f3a"), ("本", "#2f6f78", PALE), ("花", "#b85f7c", PALE),
         ("時計", "#3f4c78", "#ffd27a"), ("薬", "#3f8f6f", PALE), ("写真", PALE, "#8a3f3a"), ("食堂", RED, PALE),
         ("くつ", "#6f5a8f", PALE), ("文具", "#e0a04a", "#3f4c78"), ("茶", "#5f7f4c", PALE), ("理髪", PALE, "#3f6f9a"),
         ("電器", "#3f93a0", PALE), ("酒", "#5a3f5c", "#ffd27a")]


def city(light):
    s = Scene(light, (1240, 560), 14)
    rnd = s.random
    s.sky(760, 74, 1100)
    s.streaks(6, 120, 420)
    for x, w, h in ((820, 90, 330), (930, 120, 220), (1060, 60, 420), (1420, 90, 300), (1520, 150, 380), (1640, 100, 240),
                    (700, 160, 280), (1780, 150, 300)):
        s.block(x, 690, w, h, "#8f93ab", .78, roof="mast" if h > 370 else "")
    s.look(660, 5, 1050, 250)
    street(s)
    machine(s, *s.at(2, 0, 150), 190, "zur_3100 Stand", .2, .7)
    s.glow(*s.at(3, 14, 150), 150, "#d9a8ff", .5)
    for z, left, right in ((250, "#b5a9b4", "#a7a3b8"), (180, "#a0a0b5", "#b9a9a8"), (118, "#b7a5a8", "#9a9cb4"),
                           (74, "#9b9db3", "#b8a8a6"), (40, "#a08fa6", "#b39a98")):
        s.mist(470, 330, .14)
        for side, colour in ((-1, left), (1, right)):
            storeys = {40: 6 + side, 74: 10 - 2 * side, 118: 13 + side * 3}.get(z, rnd.randint(11, 17))
            house(s, side, 15 + rnd.uniform(0, 3), z, storeys, colour)
        if z == 118:
            for low, colour, shadow in ((4.5, "#9a93ad", .8), (.8, "#ffe3cf", 0)):
                s.face([(-16, 44, 108), (14, 33, 108), (14, 33 - low, 108), (-16, 44 - low, 108)], colour, shadow)
    rubble(s)
    for side, z in ((-1, 30), (1, 50), (-1, 76)):
        (x, y), u = s.at(side * 11.6, 0, z), s.unit(z)
        s.stroke(f"M{x} {y}l{-.4 * side * u} {-8 * u}q{-.2 * side * u} {-1.4 * u} {-2.6 * side * u} {-u}",
                 s.paint("#4b5278", s.far(z), .6), .3 * u)
    s.box(-9.6, .5, 40, 3.4, 3.4, 17, "#d98a4e", (.5, .2, .1))
    s.side(-6.2, 1.9, 41, 3.2, 56, "#3c4668", .4)
    s.front(-9.2, 1.9, -6.6, 3.3, 40, "#3c4668", .5)
    s.glow(1240, 560, 620, s.sunlight, .28)
    for x, y in ((1010, 250), (1060, 226), (1120, 262), (1380, 196), (1420, 216)):
        s.stroke(f"M{x - 15} {y - 7}Q{x - 5} {y - 9} {x} {y}Q{x + 5} {y - 9} {x + 15} {y - 7}", "#4c5578", 4)
    s.vignette("#1a1c3a", .75)
    s.foreground(820, "#1a1c3a", .4)
    return s


def street(s):
    s.rect(0, 660, WIDTH, 465,
           s.gradient((s.paint("#a39bab", .6, .3), 1), (s.paint("#8f86a4", 0, .8), 1), (s.paint("#7a7294", 0, .95), 1)))
    s.poly([s.at(-11, 0, 900), s.at(11, 0, 900), s.at(11, 0, 7), s.at(-11, 0, 7)],
           s.gradient((s.paint("#b5a5ae", .6), 1), (s.paint("#77738f", 0, .5), 1), (s.paint("#615f80", 0, .8), 1)))
    for side in (-1, 1):
        s.level(side * 11, 8, side * 60, 41, .1, "#a89db0", .75)
        for x in range(11, 59, 4):
            s.level(side * x, 8, side * (x + .1), 41, .1, "#8f86a4", 1)
        for z in (12, 16, 20, 25, 30, 35):
            s.level(side * 11, z, side * 60, z + .1, .1, "#8f86a4", 1)
        s.side(side * 11, -.1, 8, .2, 250, "#d9cbd0", .3)
    s.poly([s.at(-3, 0, 900), s.at(7, 0, 900), s.at(5.5, 0, 8), s.at(-3.5, 0, 8)],
           s.gradient((s.sunlight, .8), (s.sunlight, .2), (s.sunlight, .03)))
    for z in range(12, 260, 16):
        s.level(-.4, z, .4, z + 7, 0, "#f2ead8", .1)
    for x, z, w in ((3, 26, 2.6), (-5, 42, 3), (2, 75, 4), (-4, 17, 1.6)):
        s.disc(*s.at(x, 0, z), w * s.unit(z), "#f6d9cc", w * s.unit(z) * .12, 'fill-opacity=".7"')


class Wall:
    """u runs along it away from the corner, v up, in metres."""

    def __init__(self, s, x, z, side, colour):
        """side: -1 and 1 for a wall that faces us, left or right of the street; 0 for one along the street."""
        self.s, self.x, self.z, self.side, self.colour = s, x, z, side, colour
        self.haze, self.unit = s.far(z), s.unit(z)

    def at(self, u, v, inwards=0):
        return self.s.at(self.x + self.side * u, v, self.z + (inwards if self.side else u))

    def shape(self, points, colour, shadow=0, extra=""):
        self.s.poly([self.at(*p) for p in points], self.s.paint(colour, self.haze, shadow), extra)

    def pane(self, u0, v0, u1, v1, colour, shadow=0, extra=""):
        self.shape(((u0, v0), (u0, v1), (u1, v1), (u1, v0)), colour, shadow, extra)

    def body(self, tops, shadow):
        """The whole wall with its broken upper edge."""
        s, points = self.s, [(0, 0)]
        for k, top in enumerate(tops):
            u, v = k * BAY, top * BAY
            points += [(u, v), (u + .55 * BAY, v + s.random.uniform(-.5, .9)), (u + BAY, v - s.random.uniform(0, 1.6))]
        points.append((len(tops) * BAY, 0))
        colours = (s.paint(self.colour, min(.95, self.haze + more), shadow) for more in (0, .14))
        s.poly([self.at(*p) for p in points], s.gradient(*((colour, 1) for colour in colours)))


def house(s, side, near, z, storeys, colour):
    rnd, depth = s.random, min(40, z * .56)
    signs = [] if z > 60 else SIGNS[::2] if side < 0 else SIGNS[1::2]
    flank, front = Wall(s, side * near, z, 0, colour), Wall(s, side * near, z, side, colour)

    def tops(count, steps):
        level, heights = storeys + rnd.choice((0, 0, 1, -1)), []
        for _ in range(count):
            heights.append(max(1, level))
            level = max(storeys - 4, min(storeys + 2, level + rnd.choice(steps)))
        return heights
    heights = tops(int(depth / BAY), (-1, 0, 0, 1))
    flank.body(heights, .1 if side < 0 else .3)
    for k, top in enumerate(heights):
        for floor in range(top):
            if rnd.random() < .9:
                u, v = k * BAY + .8, floor * BAY + 1
                flank.pane(u, v, u + 2.8, v + 2.5, GLASS, .2 + .5 * rnd.random())
                if rnd.random() < .3:
                    flank.shape(((u, v), (u, v + 2.5), (u + 1.6, v + 2.5)), "#ffd9b8", 0, 'fill-opacity=".7"')
        edge(flank, k, top, .2)
    heights = tops(min(16, int(z / 4)), (-2, -1, -1, 0, 0, 1, 1, 2))
    front.body(heights, .95)
    for k, top in enumerate(heights):
        kind = rnd.choice((twin, twin, balcony, arched))
        bare = top - rnd.choice((1, 2, 2, 3))
        for floor in range(1, top):
            (room if floor >= bare else kind)(front, k * BAY, floor * BAY)
        shop(front, k * BAY, signs)
        edge(front, k, top, .95)
    front.pane(0, BAY - .35, len(heights) * BAY, BAY + .05, colour, .45)
    front.pane(0, BAY - .6, len(heights) * BAY, BAY - .35, colour, 1.1)


def edge(wall, k, top, shadow):
    """Light on the broken rim; ivy hangs from it."""
    s, rnd = wall.s, wall.s.random
    (x, y), (x1, y1) = wall.at(k * BAY, top * BAY), wall.at((k + .55) * BAY, top * BAY + .3)
    s.stroke(f"M{x} {y}L{x1} {y1}", mix(s.paint(wall.colour, wall.haze, shadow), s.sunlight, .5), max(1.5, 130 / wall.z))
    if rnd.random() < .4 and wall.z < 130:
        for du in (0, .6, 1.2, 1.7):
            ivy(wall, k * BAY + du, top * BAY + .2, rnd.uniform(2, 8))


def ivy(wall, u, v, length):
    s, rnd = wall.s, wall.s.random
    steps = int(length / .45)
    for k in range(steps):
        x, y = wall.at(u + rnd.uniform(-.3, .3), v - k * .45)
        r = wall.unit * (.42 - .26 * k / steps) * rnd.uniform(.8, 1.2)
        s.disc(x, y, r, s.paint("#5f9a80", wall.haze, rnd.choice((.2, .5, .8))), r * 1.25)


def twin(wall, u, v):
    """Two sashes; boards, a curtain or the sky in what is left of the glass."""
    rnd = wall.s.random
    for du in (u + .55, u + 2.45):
        wall.pane(du - .12, v + .88, du + 1.52, v + 3.62, wall.colour, .45)
        wall.pane(du, v + 1, du + 1.4, v + 3.5, GLASS, .75)
        left = rnd.random()
        if left < .25:
            shards = (0, 3.5), (1.4, 3.5), (1.2, 2.5), (.8, 2.9), (.4, 1.6), (0, 2)
            wall.shape([(du + a, v + b) for a, b in shards], "#b9c6d8", .35)
        elif left < .4:
            for level, lean in ((1.5, .2), (2.5, -.15)):
                wall.shape(((du - .15, v + level), (du - .15, v + level + .4), (du + 1.55, v + level + .4 + lean),
                            (du + 1.55, v + level + lean)), "#a8713f", .6)
        elif left < .6:
            curtain = (0, 3.5), (.8, 3.5), (.35, 2.2), (.45, 1), (0, 1)
            wall.shape([(du + a, v + b) for a, b in curtain], rnd.choice(PAPERS), .55)
        wall.pane(du + .64, v + 1, du + .76, v + 3.5, wall.colour, .6)
        wall.pane(du, v + 2.6, du + 1.4, v + 2.72, wall.colour, .6)
    wall.pane(u + .3, v + .66, u + 4.1, v + .9, wall.colour, .2)
    if rnd.random() < .3:
        stain = (1, .66), (1.9, .66), (1.6, -1.6), (1.3, -.8)
        wall.shape([(u + a, v + b) for a, b in stain], wall.colour, 1.2, 'fill-opacity=".5"')


def arched(wall, u, v):
    """One arched window."""
    arch = (-1.1, 0), (-1.1, 2.3), (-.7, 3), (0, 3.25), (.7, 3), (1.1, 2.3), (1.1, 0)
    for wider, higher, colour, shadow in ((1.25, 1.08, wall.colour, .4), (1, 1, GLASS, .75)):
        wall.shape([(u + 2.2 + a * wider, v + .7 + b * higher) for a, b in arch], colour, shadow)
    wall.pane(u + 2.1, v + .7, u + 2.3, v + 3.9, wall.colour, .55)
    wall.pane(u + 1.1, v + 2.8, u + 3.3, v + 3, wall.colour, .55)
    if wall.s.random.random() < .4:
        wall.shape(((u + 1.1, v + 1.2), (u + 1.1, v + 2.8), (u + 2.1, v + 2.8), (u + 1.7, v + 2)), "#ffd9c0", .15)
    wall.pane(u + .7, v + .4, u + 3.7, v + .7, wall.colour, .2)


def balcony(wall, u, v):
    """A door behind a railing; somebody's plants have taken over."""
    rnd = wall.s.random
    wall.pane(u + 1, v + .2, u + 3.4, v + 3.5, wall.colour, .45)
    wall.pane(u + 1.15, v + .2, u + 3.25, v + 3.35, GLASS, .8)
    wall.pane(u + 2.14, v + .2, u + 2.26, v + 3.35, wall.colour, .6)
    wall.pane(u + .3, v - .25, u + 4.1, v + .15, wall.colour, .1)
    wall.pane(u + .3, v - .45, u + 4.1, v - .25, wall.colour, 1.25)
    for k in range(10):
        if rnd.random() < .85:
            wall.pane(u + .4 + k * .4, v + .15, u + .48 + k * .4, v + 1.35, "#4b4a72", .7)
    wall.pane(u + .3, v + 1.3, u + 4.1, v + 1.45, "#4b4a72", .4)
    if rnd.random() < .5:
        for du in (.6, 1, 1.4):
            ivy(wall, u + du, v + 1.5, rnd.uniform(1, 2.6))


def room(wall, u, v):
    """Its front has fallen; the paper on the walls is still there."""
    s, rnd, deep = wall.s, wall.s.random, 2.4
    paper = mix(rnd.choice(PAPERS), "#8d84a0", .45)

    def inner(points, colour, shadow):
        s.poly([wall.at(*p) for p in points], s.paint(colour, wall.haze, shadow))

    def back(u0, v0, u1, v1, colour, shadow):
        inner(((u0, v0, deep), (u0, v1, deep), (u1, v1, deep), (u1, v0, deep)), colour, shadow)
    left, right, low, high = u + .12, u + BAY - .12, v + .15, v + BAY - .3
    with s.within(outline([wall.at(*p) for p in ((left, low), (left, high), (right, high), (right, low))])):
        back(left, low, right, high, paper, .5)
        if rnd.random() < .25:
            back(u + 1, v + 1.3, u + 2.6, v + 3.2, "#ffe3cf", 0)
        elif rnd.random() < .5:
            back(u + 1.2, low, u + 2.5, v + 2.9, "#5a4a68", .8)
        else:
            back(u + 1.4, v + 2, u + 2.4, v + 3, PALE, .4)
        inner(((right, low), (right, high), (right, high, deep), (right, low, deep)), paper, .95)
        inner(((left, high), (right, high), (right, high, deep), (left, high, deep)), "#8d84a0", 1)
        inner(((left, low), (right, low), (right, low, deep), (left, low, deep)), "#a8713f", .5)
    wall.pane(u, v - .2, u + BAY, v + .18, "#c9bfc6", .25)
    for k in range(3):
        if rnd.random() < .5:
            (x, y), r = wall.at(u + rnd.uniform(.3, 4), v - .1), wall.unit
            s.stroke(f"M{x} {y}q{rnd.uniform(-.2, .2) * r} {.4 * r} {rnd.uniform(-.5, .5) * r} {rnd.uniform(.6, 1.2) * r}",
                     "#5a4a68", 2.5)


def shop(wall, u, signs):
    """A shop with its sign; below a torn awning or a shutter."""
    s, rnd = wall.s, wall.s.random
    wall.pane(u + .3, 0, u + 4.1, 3, wall.colour, .5)
    wall.pane(u + .45, .5, u + 4, 2.9, GLASS, .85)
    kind = rnd.random()
    if kind < .35:
        for k in range(8):
            wall.pane(u + .45, 2.9 - k * .3, u + 4, 2.72 - k * .3, "#8a92a8", .4 + .1 * (k % 2))
    else:
        wall.shape(((u + .45, .5), (u + .45, 2.2), (u + 1.1, 1.2), (u + 1.9, .5)), "#b9c6d8", .45)
        wall.pane(u + 2.9, 0, u + 3.8, 2.7, "#4a3f5c", .7)
    if kind > .6:
        colour, torn = rnd.choice((RED, "#3f93a0", "#e0a04a")), rnd.randrange(6)
        for k in range(6):
            if k != torn:
                a, b = u + .2 + k * .68, u + .2 + (k + 1) * .68
                wall.shape(((a, 3), (b, 3), (b, 2.1), ((a + b) / 2, 1.95), (a, 2.1)), PALE if k % 2 else colour, .5)
    if signs and rnd.random() < .85:
        words, board, ink = signs.pop(0)
        wall.pane(u + .25, 3, u + 4.15, 3.95, board, .45)
        x, y = wall.at(u + 2.2, 3.2)
        s.add(f'<text x="{x}" y="{y}" text-anchor="middle" font-family="Noto Sans CJK JP" font-weight="900" '
              f'font-size="{wall.unit * .72}" letter-spacing="{wall.unit * .12}" fill="{s.paint(ink, 0, .3)}">{words}</text>')


def rubble(s):
    rnd = s.random
    for _ in range(46):
        z = rnd.uniform(11, 110)
        x, size = rnd.choice((-1, 1)) * rnd.uniform(11, 17), rnd.uniform(.4, 1.5)
        (a, b), u, far = s.at(x, 0, z), s.unit(z) * size, s.far(z)
        s.poly([(a - u, b), (a - u * .7, b - u * .7), (a + u * .1, b - u), (a + u * .9, b - u * .4), (a + u, b)],
               s.paint("#c9bcc6", far, .15))
        s.poly([(a + u * .1, b - u), (a - u * .2, b), (a + u, b), (a + u * .9, b - u * .4)], s.paint("#a598ac", far, 1.2))
    for _ in range(70):
        z = rnd.uniform(8, 60)
        (a, b), u = s.at(rnd.choice((-1, 1)) * rnd.uniform(11, 15), 0, z), 620 / z
        s.stroke(f"M{a} {b}q{-.1 * u} {-.5 * u} {-.4 * u} {-.8 * u}M{a} {b}q{.1 * u} {-.6 * u} {.3 * u} {-u}",
                 s.paint("#5f8f7c", s.far(z), .3), max(2, .1 * u))
