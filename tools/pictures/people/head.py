"""The head: face, hair and what is worn on it."""
from drawing import CREAM, INK, curve, ellipse, glow, lock, mix, shade
from people.parts import BEARDS, EXPRESSIONS

STEEL = "#aeb8c6"


class Head:
    def hair_back(self):
        if "fins" in self.p.extras:
            for fin in ("96,-30! 136,-76 176,-104 216,-116! 204,-66 168,-22 120,6!",
                        "-84,-36! -116,-70 -146,-90 -178,-98! -170,-58 -140,-24 -100,0!"):
                self.s.cel(curve(fin), CREAM, 1.4, lambda: self.s.stroke("M90 0L196 -100M-90 -10L-164 -84", self.p.accent, 14))
        for outline in self.p.style.get("back", []):
            self.s.cel(curve(outline), mix(self.p.hair, shade(self.p.hair), .55), 3)

    def face(self):
        p, s = self.p, self.s
        outline, hair = curve(p.head), p.style
        front = curve(hair["front"]) if hair["front"] else ""

        def skin():
            if front:
                s.flat(front, p.skin_dark, 'transform="translate(4 15)"')
            blush = mix(p.skin, "#e2464c", .2)
            s.flat(ellipse(34, 48, 17, 9) + ellipse(-68, 46, 10, 8), blush)

        s.cel(outline, p.skin, 1.3, skin, p.skin_dark)
        s.cel(curve("74,-10 90,-22 99,-6 90,24 76,30"), p.skin, .6, dark=p.skin_dark)
        for extra in p.extras:
            if extra in BEARDS:
                s.cel(curve(BEARDS[extra]), p.hair, 2.4, self.beard)
        self.marks()
        lids = EXPRESSIONS[self.expression]
        self.eyeball(-52, 15, -1, lids)
        self.eyeball(16, 21, 1, lids)
        s.flat(p.nose, p.skin_dark)
        self.mouth()
        if set(BEARDS) & set(p.extras):
            self.moustache()
        if front:
            s.cel(front, p.hair, 2.2, lambda: self.shine(hair["strands"]))
        self.brows(lids)
        for extra in p.extras:
            if hasattr(self, "extra_" + extra):
                getattr(self, "extra_" + extra)()

    def beard(self):
        s, p = self.s, self.p
        for strand in ("-58,84 -52,104 -40,122", "-30,96 -26,116 -18,134", "6,94 8,112 4,130", "40,76 38,96 28,114", "66,50 66,66 58,84"):
            s.flat(lock(strand, 4.5), mix(shade(p.hair), INK, .25))
        s.flat(curve("-46,72! -26,66 0,68! -2,84 -26,92 -42,84"), p.skin_dark)

    def moustache(self):
        self.s.cel(curve("-24,52 6,54 26,78! 4,76 -22,68! -40,76 -60,80! -50,56"), mix(self.p.hair, "#ffffff", .1), .7)

    def shine(self, strands):
        s, p = self.s, self.p
        gleam = "-96,-40! -84,-84 -46,-116 0,-126! -6,-112! 30,-124 60,-118! 44,-108! 8,-104 -14,-94! -18,-104! -54,-88 -70,-60!"
        s.flat(curve(gleam), glow(p.hair))
        for strand in strands:
            s.flat(lock(strand, 4.5), mix(shade(p.hair), INK, .3))

    def eyeball(self, cx, width, side, lids):
        s, p = self.s, self.p
        inner, outer, low, _, _, iris = lids[:6]
        height, cy = 18 * p.eye_size, 10
        width *= .6 + .4 * p.eye_size

        def x(t):
            return round(cx + side * width * t, 1)

        if self.shut:
            bend = -12 if low > .4 else 12
            s.stroke(f"M{x(-1)} {cy + 4}Q{x(0)} {cy + 4 + bend} {x(1.2)} {cy + 2 - p.slant}", INK, 6.5)
            return
        a, b, bottom = cy - height * inner * p.lids * 1.25, cy - height * outer * p.lids * 1.35, cy + height * .8 * (1 - low)
        white = (f"M{x(-1)} {cy + 4}C{x(-.6)} {a:.1f} {x(.5)} {b:.1f} {x(1)} {cy - 1 - p.slant}"
                 f"C{x(.7)} {bottom + 3:.1f} {x(-.5)} {bottom + 4:.1f} {x(-1)} {cy + 4}Z")
        s.flat(white, CREAM)
        r = height * iris
        rx, ix = r * .8 * (width / 21) ** .5, cx - 3
        with s.within(white):
            for dy, kx, ky, colour in ((-1, 1, 1, mix(p.eye, INK, .6)), (r * .35, .78, .55, p.eye), (-1, .42, .42, INK)):
                s.flat(ellipse(ix, cy + dy, rx * kx, r * ky), colour)
        s.flat(ellipse(ix + s.light[0] * .6, cy - r * .42, r * .27), "#fff")
        s.flat(f"M{x(-1.05)} {cy + 5}C{x(-.6)} {a - 3:.1f} {x(.5)} {b - 8:.1f} {x(1.3)} {cy - 5 - p.slant * 1.4}L{x(1)} {cy + 1 - p.slant}"
               f"C{x(.5)} {b:.1f} {x(-.6)} {a + 2:.1f} {x(-1.05)} {cy + 5}Z", INK)
        s.stroke(f"M{x(-.1)} {bottom:.1f}Q{x(.5)} {bottom:.1f} {x(.85)} {cy + (bottom - cy) * .4:.1f}", p.skin_dark, 2.5)

    def brows(self, lids):
        inner, outer, thick = lids[3], lids[4], self.p.brow
        colour = mix(self.p.hair, INK, .5)
        edge = f'stroke="{colour}" stroke-width="{thick * .5}"'
        for start, a, b, end, drop in ((-8, 6, 26, 46, -20), (-38, -46, -60, -74, -18)):
            self.s.flat(f"M{start} {-20 + inner + thick / 2}C{a} {-31 + inner} {b} {-34 + outer} {end} {drop + outer}"
                        f"C{b} {-27 + outer} {a} {-24 + inner} {start} {-20 + inner + thick}Z", colour, edge)

    def mouth(self):
        s = self.s
        line, opened, teeth = EXPRESSIONS[self.expression][6:]
        if not self.talking:
            if "lips" in self.p.extras:
                s.add('<g transform="translate(0 3)">')
                s.stroke(line, mix(self.p.skin, "#a32a48", .45), 12)
                s.add("</g>")
            s.stroke(line, INK, 4.5)
            return
        d = curve(opened)
        s.flat(d, "#6b1f38")
        with s.within(d):
            s.flat(ellipse(-22, 95, 18, 12), "#e0665f")
            if teeth:
                s.flat("M-60 50H20V71H-60Z", CREAM)
        s.stroke(d, INK, 3.5)

    def marks(self):
        s, p = self.s, self.p
        if "freckles" in p.extras:
            for x, y in ((18, 42), (30, 38), (42, 42), (26, 50), (38, 52), (-62, 40), (-70, 46), (-58, 50)):
                s.flat(ellipse(x, y, 2.8), p.skin_dark)
        if "scar" in p.extras:
            s.stroke("M40 -44L22 44M28 4L44 8M25 24L38 28", mix(p.skin, "#ffffff", .35), 5)
        if "lines" in p.extras:
            lines = "M-48 58Q-56 68 -54 80M10 56Q20 66 18 80M-62 30Q-54 34 -46 31M6 33Q18 38 32 32M-30 -58Q-8 -64 24 -58"
            s.stroke(lines, p.skin_dark, 3.5)
        if "glyph" in p.extras:
            s.flat("M-22 -46L-14 -32L-22 -14L-30 -32Z", p.accent)
            s.stroke("M28 34L40 46L28 60M-70 34L-62 46L-68 58", p.accent, 5)

    def extra_headband(self):
        s, p = self.s, self.p
        s.cel(curve("104,-56! 150,-30 190,-40 226,-8! 180,-8 150,0 108,-36!"), p.accent)
        s.cel("M-98 -62Q0 -92 108 -66L108 -40Q0 -66 -96 -36Z", p.accent)

    def extra_headset(self):
        s, p = self.s, self.p
        s.ribbon("M92 -10C120 -80 84 -158 6 -158", p.accent, 11)
        s.stroke("M88 26Q60 92 8 92", INK, 8)
        s.cel(curve("68,-30 104,-34 118,0 104,36 70,32 60,0"), p.accent, .8)
        s.cel(curve("-2,84 14,82 18,94 8,102 -6,98"), INK)

    def extra_goggles(self):
        s, p = self.s, self.p
        s.cel("M-102 -82Q0 -116 112 -86L112 -62Q0 -90 -100 -56Z", p.leather)
        for x, w in ((-54, 32), (22, 40)):
            s.cel(ellipse(x, -86, w, 30), STEEL)
            s.flat(ellipse(x, -86, w - 10, 20), p.accent, f'stroke="{INK}" stroke-width="3"')
            s.flat(f"M{x - 14} -82L{x + 2} -102L{x + 10} -102L{x - 8} -76Z", CREAM)

    def extra_glasses(self):
        s = self.s
        for x, w in ((-53, 23), (17, 30)):
            s.stroke(ellipse(x, 12, w, 27), INK, 5.5)
        s.stroke("M-31 8Q-22 2 -13 8M47 6L86 -4", INK, 5.5)

    def extra_monocle(self):
        s, p = self.s, self.p
        s.stroke("M44 2L92 -8", INK, 12)
        s.flat("M-14 -20H42L50 -8V26L40 38H-12L-20 26V-8Z", p.accent, f'fill-opacity=".3" stroke="{INK}" stroke-width="5"')
        s.flat("M-10 -16H8L-16 16V-8Z", CREAM, 'fill-opacity=".6"')
        s.cel(curve("76,-26 104,-28 112,0 102,26 78,22"), CREAM, .7)

    def extra_eyepatch(self):
        s = self.s
        s.stroke("M-90 -44L96 20", INK, 7)
        s.flat(curve("-14,-12! 16,-18 46,-8! 46,18 20,38 -8,26"), INK)

    def extra_earrings(self):
        self.s.cel("M88 30L100 54L88 78L76 54Z", self.p.accent, .5)

    def extra_cap(self):
        s, p = self.s, self.p
        s.cel(curve("-100,-50! -104,-120 -40,-172 30,-172 100,-140 116,-56! 40,-84 -40,-78"), p.main, 1.6,
              lambda: s.flat("M-70 -180L-36 -190L-26 -60L-66 -60Z", p.second))
        s.cel(curve("-102,-50! -60,-82 10,-88 52,-76! 0,-62 -60,-50 -136,-22! -130,-40"), p.accent)

    def extra_wrap(self):
        s, p = self.s, self.p
        s.cel(curve("100,-60! 136,-10 130,80 150,170! 110,160 84,150! 96,60 84,-30!"), p.accent, 1.5)
        s.cel(curve("-92,-22! -116,-70 -96,-140 -30,-178 50,-174 112,-130 122,-60 98,-4! 70,-52 0,-70 -60,-52"), p.accent, 1.8)
        for fold in ("-108,-66 -30,-116 60,-112 118,-66", "-96,-128 -20,-140 60,-134 112,-100", "-30,-176 30,-150 90,-146"):
            s.stroke(curve(fold, False), mix(shade(p.accent), INK, .3), 4)
