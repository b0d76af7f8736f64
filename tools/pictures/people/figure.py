"""Draws one person: the clothes of wardrobe.txt, cut for an upright body, are bent into the pose."""
import math
from copy import copy, deepcopy

from drawing import CREAM, INK, Sheet, curve, limb, lock, mix, points, shade
from people.head import STEEL, Head
from people.parts import ARMS, LEGS
from studio import CONTENT

MIDDLE = 24
NECK = 138
ANKLE, GROUND = 1238, 1310
SKIRT = 590


def read_wardrobe():
    """{place: {word: [[words, outline, inner pieces]]}}"""
    places, block = {}, None
    with open(CONTENT / "pictures/wardrobe.txt", encoding="utf-8") as file:
        for line in file:
            tokens = line.split()
            if not tokens or line.startswith("#"):
                continue
            if line.startswith("["):
                *words, place = line.strip("[]\n").split()
                block = []
                places.setdefault(place, {}).update(dict.fromkeys(words, block))
                continue
            pieces = block[-1][2] if line.startswith(" ") else block
            outline = " ".join(t for t in tokens if "," in t)
            if "," in tokens[0]:
                pieces[-1][1] += " " + outline
            else:
                pieces.append([[t for t in tokens if "," not in t], outline, []])
    return places


WARDROBE = read_wardrobe()


def mirrored(outline):
    return " ".join(f"{-float(x):g},{y}" for x, y in (point.split(",") for point in outline.split()))


def evened(outline):
    """The right half and its mirror image."""
    return mirrored(" ".join(outline.split()[::-1])) + " " + outline


def along(joints, t, soft=.18):
    """The point at t, counted in joints, and the unit vector across."""
    def at(t):
        i = min(max(int(t), 0), len(joints) - 2)
        return [a + (b - a) * (t - i) for a, b in zip(joints[i], joints[i + 1])]
    before, here, after = at(t - soft), at(t), at(t + soft)
    dx, dy = after[0] - before[0], after[1] - before[1]
    size = math.hypot(dx, dy) or 1
    return [(a + b + c) / 3 for a, b, c in zip(before, here, after)], (dy / size, -dx / size)


class Figure(Head):
    """A dressed body in its pose; draw() adds the face. The pieces appear in the order of the calls."""

    def __init__(self, person, name="p", arms=True, legs=True):
        self.p, self.arms, self.legs = person, arms, legs
        self.s = Sheet(name, mirrored=person.mirrored)
        self.outer = 1
        sleeve = person.second if {"vest", "apron"} & set(person.wear) else person.main
        glove = person.skin if "rolled" in person.wear else person.leather
        self.colours = dict(main=person.main, second=person.second, accent=person.accent, legs=person.legs, leather=person.leather,
                            skin=person.skin, steel=STEEL, cream=CREAM, ink=INK, crate="#c98f52", sleeve=sleeve, glove=glove)
        self.head = f"rotate({person.tilt} 20 110)"
        self.body = f"translate(20 {NECK}) scale({person.size}) translate(-20 -165)"
        self.draw_body()

    def draw(self, expression, shut=False, talking=False):
        figure = copy(self)
        figure.s = deepcopy(self.s)
        figure.expression, figure.shut, figure.talking = expression, shut, talking
        return figure.draw_head()

    def draw_head(self):
        s = self.s
        s.open(self.head)
        with s.bend(self.gaze):
            self.face()
        s.close()
        s.open(self.body)
        self.arm(-1, "over")
        self.arm(1, "over")
        s.close()
        text = s.text(mix(self.p.back, CREAM, .6))
        return f'<g transform="scale(-1 1)">{text}</g>' if self.p.mirrored else text

    def draw_body(self):
        p, s = self.p, self.s
        s.open(self.head)
        self.hair_back()
        s.close()
        s.open(self.body)
        with s.bend(self.torso):
            self.dress("back")
        self.arm(-1, "behind")
        self.arm(1, "behind")
        if self.legs:
            trousers = ""
            for side in (-1, 1):
                with s.bend(self.leg(side)):
                    self.dress("leg", side)
                    trousers += self.outlines("leg", side)
            self.outer = 1
            with s.bend(self.torso):
                self.dress("hips")
                self.shadow(self.outlines("body"), trousers)
        s.close()
        s.cel("M-14 60L-18 170L26 214L68 170L64 40Z", p.skin, dark=p.skin_dark,
              inside=lambda: s.flat(curve(p.head), p.skin_dark, 'transform="translate(8 26)"'))
        s.open(self.body)
        with s.bend(self.torso):
            self.dress("body")
            self.chest = self.outlines("body")
        self.arm(-1, "front")
        self.arm(1, "front")
        with s.bend(self.torso):
            self.dress("shoulders")
        with s.bend(self.collar):
            self.dress("neck")
        s.close()

    # The pose

    def gaze(self, x, y):
        """Turns the head by moving what is in the middle of the face."""
        bulge = max(0, 1 - (x / 112) ** 2) * max(0, 1 - ((y - 10) / 170) ** 2)
        return x + self.p.turn * bulge, y + self.p.nod * bulge

    def half(self, y):
        """Half the width of the body."""
        shoulders, chest, waist, hips = self.p.build[:4]
        knots = ((165, shoulders), (225, shoulders), (320, chest), (460, waist), (SKIRT, hips), (9999, hips))
        for (a, wide), (b, next_wide) in zip(knots, knots[1:]):
            if y < b:
                t = max(0, (y - a) / (b - a))
                return wide + (next_wide - wide) * t * t * (3 - 2 * t)

    def torso(self, share, y):
        x = share / 100 * self.half(y)
        return self.spine(x * (.92 if x < 0 else 1), y)

    def spine(self, x, y):
        sway, hips, shoulders, swing = self.p.body
        t = min(max((y - 190) / 380, 0), 1)
        soft = t * t * (3 - 2 * t)
        angle = math.radians(shoulders + (hips - shoulders) * soft) * min(1, max(.2, 1 - (y - SKIRT) / 500))
        middle = MIDDLE + sway * (soft - .35 * math.sin(math.pi * t)) + swing * (max(0, y - SKIRT) / 400) ** 1.5
        return middle + x * math.cos(angle), y + x * math.sin(angle)

    def collar(self, x, y):
        return x, y + (x - MIDDLE) * math.sin(math.radians(self.p.body[2]))

    def leg(self, side):
        p = self.p
        hips, thick = p.build[3], p.build[5]
        foot, lift, bend, toe, pitch = LEGS[p.stance][side > 0]
        wide = min(hips * .53, 68) * thick / 100
        hip = self.spine(side * hips * .46, 604)
        ankle = MIDDLE + foot * hips / 100, ANKLE - lift
        knee = (hip[0] + ankle[0]) / 2 + bend, (hip[1] + ankle[1]) / 2 - abs(bend) * .1
        turn, flip = math.radians(pitch), -1 if toe < 0 else 1
        self.outer = side * flip

        def move(x, y):
            if y <= 200:
                (a, b), (nx, ny) = along((hip, knee, ankle), y / 100)
                return a + nx * x * wide * flip, b + ny * x * wide * flip
            (a, b), _ = along((hip, knee, ankle), 2)
            x = (x if x > -50 else -50 + (x + 50) * abs(toe)) * wide
            return a + flip * (x * math.cos(turn) + (y - 200) * math.sin(turn)), b + (y - 200) * math.cos(turn) - x * math.sin(turn)
        return move

    def joints(self, side):
        p = self.p
        shoulders, _, _, hips, thick = p.build[:5]
        anchor, x, y, bend, layer, hand, turn = ARMS[p.arms[side > 0]]
        upper, fore = 192, 168
        shoulder = self.spine(side * (shoulders - thick * .95), 214 + thick * .7)
        if anchor == "hip":
            wrist = self.spine(side * (hips + x), 540 + y)
        elif anchor == "chest":
            wrist = self.spine(side * x, 390 + y)
        else:
            wrist = shoulder[0] + side * x, shoulder[1] + y
        dx, dy = wrist[0] - shoulder[0], wrist[1] - shoulder[1]
        reach = math.hypot(dx, dy)
        far = min(reach, upper + fore - 2)
        dx, dy = dx / reach, dy / reach
        a = (upper ** 2 - fore ** 2 + far ** 2) / (2 * far)
        b = math.sqrt(max(upper ** 2 - a * a, 0)) * bend * side
        elbow = shoulder[0] + dx * a + dy * b, shoulder[1] + dy * a - dx * b
        wrist = shoulder[0] + dx * far, shoulder[1] + dy * far
        return (shoulder, elbow, wrist), layer, hand, turn

    def arm(self, side, layer):
        s, p = self.s, self.p
        joints, own_layer, hand, turn = self.joints(side)
        if own_layer != layer or not self.arms:
            return
        colours = self.colours
        if "steel-arm" in p.wear and side > 0:
            self.colours = {**colours, "sleeve": STEEL, "glove": STEEL}
        thick = p.build[4] / 100

        def move(x, y):
            (a, b), (nx, ny) = along(joints, y / 100)
            return a + nx * x * thick * side, b + ny * x * thick * side

        _, elbow, wrist = joints
        angle = math.degrees(math.atan2(elbow[0] - wrist[0], wrist[1] - elbow[1])) + turn * side
        flip = -side if hand[0] != "-" else side
        size = .78 + .3 * p.build[4] / 50
        s.open(f"translate({wrist[0]:.1f} {wrist[1]:.1f}) rotate({angle:.1f}) scale({flip * size:.3f} {size:.3f})")
        for piece in WARDROBE["hand"].get(hand.strip("-"), []):
            if piece[0][0] != "thing":
                self.piece(piece, side)
            elif p.holds and (p.holds[0] == "near") == (side > 0):
                s.open(f"translate(0 34) scale({flip / size:.3f} {1 / size:.3f}) rotate({float(p.holds[2]) - angle:.1f})")
                for part in WARDROBE["thing"][p.holds[1]]:
                    self.piece(part, side)
                s.close()
        s.close()
        with s.bend(move):
            if layer != "behind":
                self.shadow(self.outlines("arm", side), self.chest)
            self.dress("arm", side)
            if hand != "none":
                self.dress("wrist", side)
        self.colours = colours

    # Clothes

    def dress(self, place, side=0):
        for word, pieces in WARDROBE.get(place, {}).items():
            if word in self.p.wear:
                for piece in pieces:
                    self.piece(piece, side)

    def outlines(self, place, side=0):
        """All shapes worn there, as they lie in the picture."""
        return "".join(self.s.path(curve(evened(outline) if words[0] == "even" else outline))
                       for word, pieces in WARDROBE[place].items() if word in self.p.wear
                       for words, outline, _ in pieces if "shape" in words[:2])

    def shadow(self, outline, below):
        with self.s.bend(None), self.s.within(below):
            self.s.flat(outline, INK, 'opacity=".3" transform="translate(%g 18)"' % (-self.s.light[0] * .8))

    def colour(self, word):
        plain = self.colours[word.strip("+-")]
        return shade(plain) if word.endswith("-") else mix(plain, "#ffffff", .14) if word.endswith("+") else plain

    def piece(self, piece, side):
        words, outline, inner = piece
        words = list(words)
        if words[0] in ("near", "far", "outer"):
            if words[0] != ("far" if side > 0 else "near"):
                with self.s.bend(self.outwards(self.s.move)):
                    self.piece((words[1:], outline, inner), side)
            return
        if words[0] == "on":
            move = self.s.move
            with self.s.bend(None), self.s.within(self.below), self.s.bend(move):
                self.piece((words[1:], outline, inner), side)
            return
        if words[0] == "both":
            self.piece((words[1:], outline, inner), side)
            self.piece((words[1:], mirrored(outline), inner), side)
            return
        if words[0] == "even":
            words, outline = words[1:], evened(outline)
        s, kind, colour = self.s, words[0], self.colour(words[1])
        size = float(words[2]) if len(words) > 2 else None
        dark = self.p.skin_dark if colour == self.p.skin else None
        if kind == "shape":
            self.below = s.path(curve(outline))
            s.cel(curve(outline), colour, size or 2, lambda: [self.piece(p, side) for p in inner], dark)
        elif kind == "finger":
            tip = [tuple(map(float, point.split(","))) for point in outline.split()][::-1]
            s.cel(limb(tip, [size * .8] + [size] * (len(tip) - 1)), colour, .5, dark=dark)
        elif kind == "patch":
            s.flat(curve(outline), colour, f'stroke="{mix(shade(colour), INK, .7)}" stroke-width="{size or 4}"')
        elif kind == "area":
            s.flat(curve(outline), colour)
        elif kind == "band":
            s.ribbon(curve(outline, False), colour, size)
        elif kind == "line":
            s.stroke(curve(outline, False), colour, size or 4)
        elif kind == "fold":
            self.fold(outline, colour, size or 5)
        else:
            raise ValueError(f"wardrobe.txt: unknown piece {kind}")

    def outwards(self, move):
        """Legs count x from toe to heel, pieces for one side from the inner to the outer side."""
        outer = self.outer
        return lambda x, y: move(x * outer, y)

    def fold(self, outline, colour, width):
        """Bent before it gets its width, so that it is equally thick on every limb."""
        move = self.s.move or (lambda x, y: (x, y))
        moved = " ".join("%.1f,%.1f" % move(*p[:2]) for p in points(outline))
        with self.s.bend(None):
            self.s.flat(lock(moved, width), colour)
