"""Light, sky, ground, buildings and rooms: what every place is built from."""
import math
import random

from drawing import CREAM, INK, Sheet, curve, mix  # noqa: F401

WIDTH, HEIGHT = 2436, 1125
LAMP, RED = "#ffb52b", "#d9532b"
SAND, ROCK, STEEL, WALL, SNOW, WOOD = "#eeb27c", "#c98a6b", "#8fa3ad", "#e6d6bd", "#eaf3f7", "#a8713f"

# Sky from the top down, what distance fades to, light and shade on things, colour of the sun, stars.
LIGHTS = {
    "dawn": ("#12324a #2b6273 #7d9a92 #e2ad80 #ffcf94 #ffe6b8", "#f3bd92", (1, .84, .74), (.46, .40, .52), "#fff4d6", 60),
    "day": ("#1f7f9c #4ba4b0 #93cdc4 #d7e6cd #fbeccb #fdf0d6", "#cfe0cf", (1, .97, .9), (.66, .56, .66), "#fffbe8", 0),
    "dusk": ("#1d2350 #47346f #8f4a76 #dc6f63 #ffa562 #ffd08a", "#b8607a", (.98, .66, .6), (.36, .27, .45), "#ffe9b0", 50),
    "night": ("#071522 #0c2536 #13394a #1d5162 #2f6c77 #4a8787", "#1f5262", (.36, .52, .62), (.15, .26, .35), "#eaf6ee", 190),
    "cold": ("#0a1030 #14245a #1d4479 #2f7396 #6fb3b8 #b9e0d4", "#5f9db0", (.62, .78, .92), (.27, .39, .60), "#f0fff8", 170),
    "mist": ("#52739c #7f9bb8 #afb8c9 #e3c3c0 #f7d3bd #fbe3cf", "#d9c2c6", (.93, .86, .87), (.47, .47, .62), "#fff3df", 0),
    "inside": ("#0c2028 #0f2a33 #123640 #17434d #1b4e58 #205a63", "#2c6a70", (.82, .85, .82), (.29, .40, .46), "#fff4d6", 0),
    "space": ("#050914 #081024 #0d1a38 #14254a #1c3560 #284a78", "#3a5f92", (.9, .88, .9), (.18, .22, .38), "#ffffff", 420),
    "nest": ("#12081c #220c2c #3d1238 #6c1c40 #a32f43 #dc5a43", "#7a2244", (.86, .55, .6), (.32, .19, .33), "#ffc08a", 0),
}


def outline(points):
    return "M" + "L".join(f"{x} {y}" for x, y in points) + "Z"


class Scene(Sheet):
    """Things have their own colour; the light of the place, and distance (0 near, 1 far), change it."""

    def __init__(self, light="day", sun=(1650, 640), seed=1):
        super().__init__("s", line=2)
        sky, self.haze, self.bright, self.dark, self.sunlight, self.stars = LIGHTS[light]
        self.sky_colours, self.sun, self.random, self.defs = sky.split(), sun, random.Random(seed), {}
        self.night = light in ("night", "cold", "inside", "dusk", "nest")

    def paint(self, colour, far=0, shadow=0):
        channels = (int(colour[i:i + 2], 16) for i in (1, 3, 5))
        lit = "#" + "".join("%02x" % round(c * (a + (b - a) * shadow)) for c, a, b in zip(channels, self.bright, self.dark))
        return mix(lit, self.haze, far)

    def gradient(self, *stops, kind="linear"):
        """stops: (colour, opacity), evenly spaced from the top down or from the middle out."""
        return "url(#%s)" % self.defs.setdefault((kind, stops), f"{self.name}g{len(self.defs)}")

    def rect(self, x, y, width, height, colour, extra=""):
        self.add(f'<rect x="{x}" y="{y}" width="{width}" height="{height}" fill="{colour}" {extra}/>')

    def poly(self, points, colour, extra=""):
        self.flat(outline(points), colour, extra)

    def disc(self, x, y, r, colour, ry=None, extra=""):
        self.add(f'<ellipse cx="{x}" cy="{y}" rx="{r}" ry="{ry or r}" fill="{colour}" {extra}/>')

    def ring(self, x, y, rx, ry, colour, width, opacity=1):
        self.add(f'<ellipse cx="{x}" cy="{y}" rx="{rx}" ry="{ry}" fill="none" stroke="{colour}" stroke-width="{width}" '
                 f'stroke-opacity="{opacity}"/>')

    # Light

    def glow(self, x, y, r, colour=LAMP, strength=.6, ry=None):
        stops = ((colour, strength), (colour, strength * .36), (colour, strength * .1), (colour, 0))
        self.disc(x, y, r, self.gradient(*stops, kind="radial"), ry)

    def beam(self, points, colour, strength=.35):
        """Light that fades from the top down."""
        self.poly(points, self.gradient((colour, strength), (colour, strength * .4), (colour, 0)))

    def mist(self, y, height, strength=.7, colour=None):
        colour = colour or self.haze
        self.rect(0, y, WIDTH, height, self.gradient((colour, 0), (colour, strength), (colour, 0)))

    def foreground(self, y=760, colour="#07161b", strength=.6):
        """Darkens the lower edge, where people and panels stand."""
        self.rect(0, y, WIDTH, HEIGHT - y, self.gradient((colour, 0), (colour, strength)))

    def vignette(self, colour="#07161b", strength=.5):
        """Darkens the sides and corners."""
        stops = ((colour, 0), (colour, 0), (colour, 0), (colour, strength * .4), (colour, strength))
        self.rect(-WIDTH * .1, -HEIGHT * .25, WIDTH * 1.2, HEIGHT * 1.5, self.gradient(*stops, kind="radial"))

    # Sky

    def sky(self, height=820, disc=52, reach=900):
        self.rect(0, 0, WIDTH, HEIGHT, self.sky_colours[-1])
        self.rect(0, 0, WIDTH, height, self.gradient(*((c, 1) for c in self.sky_colours)))
        for _ in range(self.stars):
            x, y = self.random.uniform(0, WIDTH), height * self.random.random() ** 1.6
            self.disc(x, y, self.random.choice((1.3, 1.3, 1.8, 3)), CREAM, extra=f'fill-opacity="{.85 * (1 - y / height)}"')
        if disc:
            self.glow(*self.sun, reach, self.sunlight, .8)
            self.disc(*self.sun, disc, self.sunlight)

    def streaks(self, count, top, bottom, colour=None, strength=.75):
        """Thin clouds, lit from below."""
        colour = colour or mix(self.haze, "#ffffff", .35)
        fill = self.gradient((mix(colour, self.sky_colours[1], .6), strength), (colour, strength))
        for _ in range(count):
            x, y, w = self.random.uniform(-100, WIDTH), self.random.uniform(top, bottom), self.random.uniform(260, 900)
            for dx, dy, k in ((0, 0, 1), (w * .35, 17, .55), (-w * .2, -13, .4)):
                a, b, c, size = x + dx - w * k / 2, x + dx + w * k / 2, y + dy, w * k
                t = size * .022 + 3
                self.flat(f"M{a} {c}C{a + size * .25} {c - 2 * t} {b - size * .3} {c - 2.4 * t} {b} {c}"
                          f"C{b - size * .3} {c + t * .7} {a + size * .3} {c + t * .6} {a} {c}Z", fill)

    def cloud(self, x, y, width, strength=1):
        """A heap with a flat base and one hard shade."""
        r, rings, lights, side = width * .14, [], [], -1 if self.sun[0] < x else 1
        for k in range(13):
            t = k / 12
            size = r * (.46 + math.sin(math.pi * t) * self.random.uniform(.45, 1.05))
            cx = x + (t - .5) * width * .9
            rings.append((cx, y - size * .35, size))
            lights.append((cx + side * size * .14, y - size * .62 - r * .42, size * .86))
        self.add(f'<g opacity="{strength}">')
        with self.within(f"M{x - width} {y - width}h{2 * width}v{width}h{-2 * width}Z"):
            for circles, colour in ((rings, self.paint("#ffffff", .5, .9)), (lights, mix(self.haze, "#ffffff", .72))):
                for circle in circles:
                    self.disc(*circle, colour)
        self.add("</g>")

    # Ground

    def lee(self):
        """1 if shade falls to the right."""
        return 1 if self.sun[0] < WIDTH / 2 else -1

    def dunes(self, y, rise, colour=SAND, far=0, step=520, depth=None):
        """A row of dunes with a sharp crest; the side away from the sun lies in shade."""
        rnd, x, depth = self.random, -self.random.uniform(.3, .9) * step, depth or rise * 2.4
        line, crests = [(x, y, False)], []
        while x < WIDTH + step:
            crest = x + step * rnd.uniform(.5, .85), y - rise * rnd.uniform(.45, 1)
            x = crest[0] + step * rnd.uniform(.3, .5)
            line += [(*crest, True), (x, y + rise * rnd.uniform(-.1, .15), False)]
            crests.append((*crest, x, line[-1][1]))
        body = curve(line, False) + f"V{HEIGHT + 20}H-{step * 2}Z"
        self.add("<g>" if self.lee() > 0 else f'<g transform="translate({WIDTH} 0) scale(-1 1)">')
        self.flat(body, self.gradient((self.paint(colour, far), 1), (self.paint(colour, far * .7, .3), 1)))
        with self.within(body):
            for cx, cy, tx, ty in crests:
                s, d = tx - cx, depth * rnd.uniform(.8, 1.2)
                self.flat(f"M{cx} {cy}V{cy - rise}H{tx}V{ty}"
                          f"C{tx - s * .2} {ty + d * .2} {cx + s * .9} {cy + d * .8} {cx - s * .1} {cy + d}"
                          f"C{cx + s * .5} {cy + d * .6} {cx - s * .25} {cy + d * .35} {cx} {cy}Z", self.paint(colour, far, .72))
                for _ in range(3 if far < .5 else 0):
                    a, b = cx - step * rnd.uniform(.2, .5), cy + d * rnd.uniform(.3, .8)
                    self.stroke(f"M{a} {b}q{step * .12} {-rise * .1} {step * .26} {rise * .02}",
                                self.paint(colour, far, .28), 3.5)
        if far < .5:
            self.stroke(curve(line, False), mix(self.paint(colour, far), self.sunlight, .4), 3 if far > .1 else 4)
        self.add("</g>")

    def peaks(self, y, rise, colour, far=0, step=420, snow=0):
        """Mountains of hard facets; snow: share of the height that is white."""
        rnd, x, lee = self.random, -step * .5, self.lee()
        while x < WIDTH + step:
            top, w = y - rise * rnd.uniform(.5, 1), step * rnd.uniform(.7, 1.1)
            h = y - top

            def edge(side):
                levels = [(x + side * w * t, top + h * t ** .9 + h * .05 * rnd.uniform(-1, 1)) for t in (.12, .3, .5, .72)]
                return levels + [(x + side * w, y)]
            left, right = edge(-1), edge(1)
            spine = [(x + lee * w * k, top + h * t) for t, k in ((.18, .05), (.34, -.06), (.55, .1), (.78, -.02), (1, .14))]
            whole, shaded = left[::-1] + [(x, top)] + right, [(x, top)] + (right if lee > 0 else left) + spine[::-1]
            self.poly(whole + [(x + w, HEIGHT), (x - w, HEIGHT)],
                      self.gradient((self.paint(colour, far), 1), (self.paint(colour, min(1, far + .25)), 1)))
            self.poly(shaded, self.paint(colour, far, .8))
            if snow:
                edges = enumerate((-.7, -.34, -.22, -.12, -.03, .06, .15, .24, .36, .7))
                line = [(x + w * k, top + h * snow * (1 if i % 2 else .66)) for i, k in edges]
                with self.within(outline([(x - w, top - 9)] + line + [(x + w, top - 9)])):
                    self.poly(whole, self.paint(SNOW, far * .8))
                    self.poly(shaded, self.paint(SNOW, far * .8, .7))
            x += step * rnd.uniform(.55, .95)

    def mesa(self, x, y, width, height, colour=ROCK, far=0):
        """A table mountain of upright columns on a skirt of rubble."""
        rnd, lee = self.random, self.lee()
        foot = y - height * .34
        self.poly([(x - width * .78, y), (x - width * .5, foot), (x + width * .5, foot), (x + width * .78, y)],
                  self.paint(colour, far, .2))
        self.poly([(x + lee * width * k, level) for k, level in ((.16, foot), (.5, foot), (.78, y), (.3, y))],
                  self.paint(colour, far, .7))
        edges = sorted(rnd.uniform(.12, .88) for _ in range(3 if width > 160 else 1)) + [1]
        start = 0
        for k, end in enumerate(edges):
            a, b = x + (start - .5) * width, x + (end - .5) * width
            top = y - height * (rnd.uniform(.8, 1) if 0 < k < len(edges) - 1 else rnd.uniform(.55, .85))
            cut = a + (b - a) * (.62 if lee > 0 else .38)
            bevel = (b - a) * .12
            self.poly([(a, foot + 2), (a + bevel * .4, top + 12), (a + bevel, top), (b - bevel, top), (b - bevel * .4, top + 12),
                       (b, foot + 2)], self.paint(colour, far))
            out = b if lee > 0 else a
            self.poly([(cut, foot + 2), (cut, top), (out - lee * bevel, top), (out - lee * bevel * .4, top + 12),
                       (out, foot + 2)], self.paint(colour, far, .75))
            for inset, level, thick, shadow in ((.4, .13, max(3, height * .035), .5), (.2, .3, max(2, height * .018), .6)):
                self.rect(a + bevel * inset, top + height * level, b - a - 2 * bevel * inset, thick,
                          self.paint(colour, far, shadow), 'fill-opacity=".55"')
            start = end

    def water(self, y, colour, far=.2):
        self.rect(0, y, WIDTH, HEIGHT - y, self.gradient((self.paint(colour, far), 1), (self.paint(colour, 0, .7), 1)))

    def shimmer(self, x, y, width, colour, depth=300, strength=.8):
        """A light mirrored in water: strokes that widen towards the front."""
        k = 0
        while k < 1:
            w = width * (.5 + k) * self.random.uniform(.35, 1)
            dx = width * .3 * self.random.uniform(-1, 1) * (.4 + k)
            self.rect(x + dx - w / 2, y + depth * k, w, 3 + 6 * k, colour,
                      f'rx="{2 + 3 * k}" fill-opacity="{strength * (1 - k * .8)}"')
            k += .035 + .05 * k

    # Buildings: x is the middle, y the foot

    def panes(self, x, y, width, height, columns, rows, lit=.4, far=0, colour="#ffd27a"):
        dark = self.paint("#3d5563", far, .5)
        w, h = width / columns, height / rows
        for i in range(columns):
            for j in range(rows):
                pane = mix(colour, self.haze, far * .5) if self.random.random() < lit else dark
                self.rect(x + (i + .22) * w, y + (j + .25) * h, w * .56, h * .5, pane)

    def block(self, x, y, width, height, colour=WALL, far=0, panes=None, lit=None, roof=""):
        """A house seen from the corner. panes: columns, rows."""
        lee, side = self.lee(), width * .3
        left = x - width / 2
        self.rect(left, y - height, width, height, self.paint(colour, far, .12))
        self.rect(left + width - side if lee > 0 else left, y - height, side, height, self.paint(colour, far, .85))
        self.rect(left - 4, y - height - 7, width + 8, 12, self.paint(colour, far, .45))
        if panes:
            lit = (.5 if self.night else .12) if lit is None else lit
            self.panes(left + (0 if lee > 0 else side), y - height * .94, width - side, height * .8, *panes, lit, far)
        for k, thing in enumerate(roof.split()):
            getattr(self, thing)(left + width * (.22 + .3 * k), y - height - 6, height * .35 + 22, far)

    def mast(self, x, y, height, far=0):
        colour = self.paint("#5f6f78", far, .6)
        self.stroke(f"M{x} {y}V{y - height}M{x - 9} {y - height * .7}H{x + 9}M{x - 6} {y - height * .84}H{x + 6}", colour, 4)
        self.glow(x, y - height, 26, "#ff6a4f", .8)
        self.disc(x, y - height, 3.6, "#ff8a6f")

    def tank(self, x, y, height, far=0):
        w = height * .5
        self.stroke(f"M{x - w * .4} {y}V{y - height * .4}M{x + w * .4} {y}V{y - height * .4}", self.paint(STEEL, far, .9), 5)
        shaded = x if self.lee() > 0 else x - w / 2
        for left, width, shadow in ((x - w / 2, w, 0), (shaded, w / 2, .8)):
            self.rect(left, y - height, width, height * .65, self.paint(STEEL, far, shadow), f'rx="{w * .16}"')

    def dish(self, x, y, height, far=0):
        r = height * .42
        self.stroke(f"M{x} {y}V{y - height * .5}", self.paint(STEEL, far, .8), 6)
        self.add(f'<g transform="translate({x} {y - height * .66}) rotate(-38)">')
        self.stroke(f"M0 0V{-r * .75}", self.paint(STEEL, far, .6), 4)
        self.flat(f"M{-r} {-r * .3}A{r} {r} 0 0 0 {r} {-r * .3}Z", self.paint(WALL, far, .1))
        self.flat(f"M{r * .1} {r * .62}A{r} {r} 0 0 0 {r} {-r * .3}H{r * .4}Z", self.paint(WALL, far, .8))
        self.add("</g>")

    def dome(self, x, y, r, colour=WALL, far=0, gate=True, wall=.3):
        """A round hall with ribs and a lit gate."""
        lee, foot = self.lee(), r * wall
        body = f"M{x - r} {y}V{y - foot}A{r} {r * .86} 0 0 1 {x + r} {y - foot}V{y}Z"
        self.flat(body, self.paint(colour, far, .05))
        with self.within(body):
            edge = x + lee * r * .25
            self.flat(f"M{edge} {y - r * 2}Q{edge + lee * r * .5} {y - r * .7} {edge + lee * r * .28} {y}"
                      f"H{x + lee * r * 1.2}V{y - r * 2}Z", self.paint(colour, far, .8))
            for k in (.28, .62, .9):
                self.ring(x, y - foot, r * k, r * .86, self.paint(colour, far, .5), max(2, r * .014))
            self.rect(x - r, y - foot - 3, 2 * r, r * .05, self.paint(RED, far, .35))
        if gate:
            w, h = r * .78, r * .62
            self.poly([(x - w / 2 - 8, y), (x - w / 2 + 4, y - h - 8), (x + w / 2 - 4, y - h - 8), (x + w / 2 + 8, y)],
                      self.paint("#44545c", far, .4))
            self.rect(x - w / 2, y - h, w, h,
                      self.gradient((mix("#c9792f", self.haze, far * .6), 1), (mix("#ffd68a", self.haze, far * .4), 1)))
            self.glow(x, y - h * .3, r * .9, "#ffc46a", .5 if self.night else .22)

    def spire(self, x, y, height, far=0):
        """The control tower."""
        w, lee, top = height * .07, self.lee(), y - height
        self.poly([(x - w, y), (x - w * .55, top), (x + w * .55, top), (x + w, y)], self.paint(WALL, far, .1))
        self.poly([(x, y), (x, top), (x + lee * w * .55, top), (x + lee * w, y)], self.paint(WALL, far, .85))
        for k in (.3, .5, .68):
            self.rect(x - w, y - height * k, 2 * w, height * .02, self.paint(RED, far, .4))

        def ring(wide, low, wider, high, colour):
            corners = ((-wide, low), (-wider, high), (wider, high), (wide, low))
            self.poly([(x + w * a, top - height * b) for a, b in corners], colour)
        ring(1.6, 0, 2.7, .09, self.paint(STEEL, far, .5))
        ring(2.7, .09, 2.3, .17, self.paint("#33505c", far, .3))
        ring(2.9, .17, 1.9, .2, self.paint(WALL, far, .2))
        ring(2.55, .1, 2.25, .16, mix("#ffd27a", self.haze, far * .5))
        for k in (-1.2, 0, 1.2):
            self.rect(x + k * w - 3, top - height * .165, 6, height * .07, self.paint(STEEL, far, .7))
        self.glow(x, top - height * .13, height * .3, "#ffc46a", .45 if self.night else .15)
        self.mast(x + w * .5, top - height * .2, height * .22, far)

    def gable(self, x, y, width, height, colour=WALL, roof="#a8503c", far=0, lit=.75):
        """A small house with a pitched roof."""
        lee, rise, half = self.lee(), width * .42, width / 2
        self.rect(x - half, y - height, width, height, self.paint(colour, far, .1))
        self.rect(x + (half * .3 if lee > 0 else -half), y - height, half * .7, height, self.paint(colour, far, .8))
        rows = max(1, round(height / width * 2))
        self.panes(x - half * (.9 if lee > 0 else .2), y - height * .9, half * 1.1, height * .75, 2, rows, lit, far)
        ridge = x - lee * half * .4, y - height - rise
        self.poly([(x - half * 1.22, y - height), ridge, (x + half * 1.22, y - height)], self.paint(roof, far, .05))
        self.poly([(x + lee * half * 1.22, y - height), ridge, (x + lee * half * .34, y - height)], self.paint(roof, far, .75))
        self.glow(x, y - height * .4, width * 1.1, LAMP, .3 * (1 - far))

    def worker(self, x, y, height, colour=RED, dim=.4):
        """A person far off."""
        h, coat = height / 10, self.paint(colour, 0, dim)
        self.disc(x, y - 9.1 * h, .8 * h, self.paint("#c98f6a", 0, dim))
        self.poly([(x + a * h, y - b * h) for a, b in ((-1.3, 8), (1.3, 8), (1.1, 4.4), (-1.1, 4.4))], coat,
                  f'stroke="{coat}" stroke-width="{.6 * h}"')
        legs = ((-1.1, 4.6), (1.1, 4.6), (1.2, 0), (.3, 0), (0, 3.4), (-.3, 0), (-1.2, 0))
        self.poly([(x + a * h, y - b * h) for a, b in legs], self.paint("#34385c", 0, dim))

    def lantern(self, x, y, size, colour="#ff9a3c"):
        self.glow(x, y, size * 4.2, colour, .5)
        paper = self.gradient(("#fff0b8", 1), (colour, 1), (mix(colour, "#c2402a", .5), 1), kind="radial")
        self.disc(x, y, size, paper, size * 1.16)
        for level in (-1.35, 1.05):
            self.rect(x - size * .45, y + size * level, size * .9, size * .3, "#4a2430")

    def garland(self, x0, y0, x1, y1, sag, count, size):
        """Lanterns on a line."""
        self.stroke(f"M{x0} {y0}Q{(x0 + x1) / 2} {(y0 + y1) / 2 + 2 * sag} {x1} {y1}", self.paint("#3a3040", 0, .8), 3)
        for k in range(count):
            t = (k + .5) / count
            y = y0 + (y1 - y0) * t + 4 * sag * t * (1 - t)
            self.lantern(x0 + (x1 - x0) * t, y + size * 1.4, size, ("#ff9a3c", "#ffc04a", "#ff7a4a")[k % 3])

    # Depth: x to the right, y up, z away, in metres; the eye looks along z

    def look(self, horizon=520, height=1.7, focal=1300, fog=60):
        self.view = horizon, height, focal, fog

    def at(self, x, y, z):
        horizon, height, focal, _ = self.view
        return WIDTH / 2 + focal * x / z, horizon + focal * (height - y) / z

    def unit(self, z):
        """Pixels of a metre."""
        return self.view[2] / z

    def far(self, z):
        return 1 - math.exp(-z / self.view[3])

    def face(self, points, colour, shadow=0, extra=""):
        far = self.far(sum(z for _, _, z in points) / len(points))
        self.poly([self.at(*p) for p in points], self.paint(colour, far, shadow), extra)

    def front(self, x0, y0, x1, y1, z, colour, shadow=0, extra=""):
        """Upright, turned to the eye."""
        self.face([(x0, y0, z), (x0, y1, z), (x1, y1, z), (x1, y0, z)], colour, shadow, extra)

    def side(self, x, y0, z0, y1, z1, colour, shadow=0, extra=""):
        """Upright, along the way."""
        self.face([(x, y0, z0), (x, y1, z0), (x, y1, z1), (x, y0, z1)], colour, shadow, extra)

    def level(self, x0, z0, x1, z1, y, colour, shadow=0, extra=""):
        """Lying, as a floor or a ceiling."""
        self.face([(x0, y, z0), (x1, y, z0), (x1, y, z1), (x0, y, z1)], colour, shadow, extra)

    def box(self, x, y, z, width, height, depth, colour, shadows=(.25, .7, 0)):
        """x, y, z: near lower left corner. shadows of front, side and top."""
        right, top, end, eye = x + width, y + height, z + depth, self.view[1]
        if x > 0 or right < 0:
            self.side(x if x > 0 else right, y, z, top, end, colour, shadows[1])
        if top < eye:
            self.level(x, z, right, end, top, colour, shadows[2])
        elif y > eye:
            self.level(x, z, right, end, y, colour, .9)
        self.front(x, y, right, top, z, colour, shadows[0])

    def document(self, width=WIDTH, height=HEIGHT):
        defs = []
        for (kind, stops), name in self.defs.items():
            inner = "".join(f'<stop offset="{i / (len(stops) - 1)}" stop-color="{colour}" stop-opacity="{opacity}"/>'
                            for i, (colour, opacity) in enumerate(stops))
            way = 'x2="0" y2="1"' if kind == "linear" else ""
            defs.append(f'<{kind}Gradient id="{name}" {way}>{inner}</{kind}Gradient>')
        return (f'<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" width="{width}" '
                f'height="{height}" viewBox="0 0 {width} {height}" stroke-linejoin="round" stroke-linecap="round">'
                f'<defs>{"".join(defs)}</defs>{"".join(self.items)}</svg>')
