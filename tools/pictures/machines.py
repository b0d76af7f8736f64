"""Mecha, aliens and weapons: photographs of the 3D models, set into a picture with its light."""
import fcntl
import math
import os
import subprocess
from functools import lru_cache
from hashlib import sha1
from pathlib import Path

from drawing import mix
from studio import CONTENT, Store, link, measured

# The program that takes the photographs; the main program sets it.
CUTOUT = Path()


@lru_cache(None)
def mark():
    """Changes with any model: they share parts and motions. Also with how they are photographed."""
    files = sorted(file for place in ("models", "motions", "stages") for file in (CONTENT / "world" / place).rglob("*.*"))
    files.append(CONTENT.parent / "tools/cutout/main.cpp")
    return sha1(b"".join(file.read_bytes() for file in files)).hexdigest()[:12]


@lru_cache(None)
def photograph(model):
    """Its file. model: name, perhaps a pose, perhaps a weapon. With the name alone it is armed and ready."""
    file = Store.FOLDER / f"{mark()}_{model.replace(' ', '_')}.png"
    file.parent.mkdir(parents=True, exist_ok=True)
    with open(file.with_suffix(".lock"), "w", encoding="utf-8") as lock:
        fcntl.flock(lock, fcntl.LOCK_EX)
        if not file.exists():
            new = file.with_suffix(".new")
            subprocess.run([CUTOUT, CONTENT / "world", new, *model.split()], check=True)
            os.replace(new, file)
    return file


def light(s, far, dim, rim):
    """Does to a picture what s.paint does to a colour; rim: shift of the edge that the sun lights."""
    s.count += 1
    name, rows = f"{s.name}-light{s.count}", []
    for i, (bright, dark) in enumerate(zip(s.bright, s.dark)):
        row = [0, 0, 0, 0, int(s.haze[1 + 2 * i:3 + 2 * i], 16) / 255 * far]
        row[i] = (bright + (dark - bright) * dim) * (1 - far)
        rows += row
    s.add(f'<filter id="{name}" color-interpolation-filters="sRGB">'
          f'<feColorMatrix values="{" ".join(map(str, rows))} 0 0 0 1 0" result="lit"/>'
          f'<feOffset in="SourceAlpha" dx="{-rim[0]}" dy="{-rim[1]}" result="moved"/>'
          f'<feFlood flood-color="{mix(s.sunlight, s.haze, far)}" flood-opacity=".75"/>'
          '<feComposite operator="in" in2="lit"/><feComposite operator="out" in2="moved" result="rim"/>'
          '<feMerge><feMergeNode in="lit"/><feMergeNode in="rim"/></feMerge></filter>')
    return f'filter="url(#{name})"'


def machine(s, x, y, height, model, far=0, dim=0, turn=0, flip=False, shadow=None):
    """Stands at x, y. far: share of haze; dim: share of shade; turn: degrees; flip: looks to the other side.
    shadow: where that of the top falls on the ground, in heights."""
    file = photograph(model)
    (whole, _), (left, top, right, foot) = measured(file)
    width, tall = right - left, foot - top
    scale, way = height / tall, -1 if flip else 1
    wide = width * scale
    image = f'<image x="{-left - width / 2}" y="{-top - tall}" width="{whole}" xlink:href="{link(file)}"'
    dark = s.paint("#3a2f3f", far, 1)
    s.disc(x, y - wide * .07, wide * .55, s.gradient((dark, .8), (dark, .5), (dark, 0), kind="radial"), wide * .1)
    if shadow:
        s.count += 1
        s.add(f'<filter id="{s.name}-dark{s.count}"><feFlood flood-color="{dark}" flood-opacity=".5"/>'
              f'<feComposite operator="in" in2="SourceAlpha"/></filter>'
              f'<g transform="matrix({way * scale} 0 {-shadow[0] * scale} {-shadow[1] * scale} {x} {y - height * .02})">'
              f'{image} filter="url(#{s.name}-dark{s.count})"/></g>')
    dx, dy = s.sun[0] - x, s.sun[1] - y + height / 2
    reach = 2.2 / scale / (math.hypot(dx, dy) or 1)
    s.add(f'<g transform="translate({x} {y}) rotate({turn}) scale({way * scale} {scale})">'
          f'{image} {light(s, far, dim, (dx * reach * way, dy * reach))}/></g>')
