"""Where drawings come from and become PNG files."""
import base64
import os
import re
import subprocess
import time
from functools import lru_cache
from hashlib import sha1
from pathlib import Path

from PIL import Image

CONTENT = Path(__file__).resolve().parents[2] / "content"


class Store:
    """What was ever drawn on this computer, for every clone and kind of build. What nobody took for a month goes."""
    FOLDER = Path(os.environ.get("XDG_CACHE_HOME") or Path.home() / ".cache") / "qevarro-pictures"

    @classmethod
    def file(cls, mark, make):
        """The picture that was made from what has this mark."""
        file = cls.FOLDER / f"{mark}.png"
        if file.exists():
            os.utime(file)
        else:
            cls.FOLDER.mkdir(parents=True, exist_ok=True)
            replace(file, make())
        return file

    @classmethod
    def marks(cls, sources):
        """The mark of each order that was carried out with these sources."""
        notes = cls.FOLDER / f"{sources}.txt"
        lines = notes.read_text(encoding="utf-8").splitlines() if notes.exists() else []
        return {order: mark for order, mark in (line.split("  ") for line in lines) if (cls.FOLDER / f"{mark}.png").exists()}

    @classmethod
    def remember(cls, sources, marks):
        marks = cls.marks(sources) | marks
        replace(cls.FOLDER / f"{sources}.txt", "".join(f"{order}  {mark}\n" for order, mark in marks.items()).encode())
        for file in cls.FOLDER.glob("*.*"):
            if time.time() - file.stat().st_mtime > 30 * 24 * 3600:
                file.unlink(missing_ok=True)


class Shelf:
    """A folder of pictures, with notes of what each was made from: one is drawn again only if that has changed."""

    def __init__(self, folder):
        self.folder, self.notes = Path(folder), Path(folder) / "drawn.txt"
        lines = self.notes.read_text(encoding="utf-8").splitlines() if self.notes.exists() else []
        self.known = {name: tuple(marks) for name, *marks in (line.split("  ") for line in lines)}

    def file(self, name):
        return self.folder / f"{name}.png"

    def has(self, name, order):
        """Whether it is there as ordered, so that nobody need think about it."""
        return self.known.get(name, ("",))[0] == order and self.file(name).exists()

    def draw(self, name, source, is_flat=False):
        """source: an SVG, or a finished picture. Returns its mark."""
        mark = sha1(b"flat" * is_flat + source).hexdigest()
        self.put(name, mark, Store.file(mark, lambda: png_of(source, is_flat)))
        return mark

    def put(self, name, mark, picture):
        if mark != self.known.get(name, ("", ""))[1] or not self.file(name).exists():
            self.file(name).parent.mkdir(parents=True, exist_ok=True)
            replace(self.file(name), picture.read_bytes())

    def close(self, known):
        """Drops what nobody wants any more. known: order and mark of each that is there."""
        for name in self.known.keys() - known.keys():
            self.file(name).unlink(missing_ok=True)
        self.folder.mkdir(parents=True, exist_ok=True)
        replace(self.notes, "".join(f"{name}  {order}  {mark}\n" for name, (order, mark) in sorted(known.items())).encode())


def replace(file, content):
    """Whoever reads the file meanwhile gets it whole."""
    new = file.with_name(f"{file.name}.{os.getpid()}")
    new.write_bytes(content)
    new.replace(file)


def png_of(source, is_flat=False):
    if source.startswith(b"\x89PNG"):
        return few_colours(source) if is_flat else source
    png = subprocess.run(["rsvg-convert", "--unlimited"], input=source, check=True, capture_output=True).stdout
    return png if re.search(b"<image|Gradient", source) and not is_flat else few_colours(png)


def few_colours(png):
    """Flat colours lose nothing by it, and files half their size."""
    if len(png) < 50_000:
        return png
    return subprocess.run(["pngquant", "--speed", "11", "--strip", "256", "-"], input=png, check=True, capture_output=True).stdout


@lru_cache(None)
def measured(file):
    """The picture's size, and left, top, right and lower edge of what is not empty."""
    with Image.open(file) as picture:
        return picture.size, picture.getchannel("A").getbbox() if "A" in picture.getbands() else (0, 0, *picture.size)


@lru_cache(64)
def link(file):
    return "data:image/png;base64," + base64.b64encode(file.read_bytes()).decode()


def image(file, extra=""):
    (wide, tall), _ = measured(file)
    return f'<image width="{wide}" height="{tall}" xlink:href="{link(file)}" {extra}/>'


def viewed(svg):
    return re.search(r'viewBox="([^"]*)"', svg)[1]


def nested(svg, x, y, width, height, view, prefix):
    """A whole SVG as a part of another; its ids get a prefix."""
    head, body = re.match(r"\s*(<svg[^>]*>)(.*)", svg, re.S).groups()
    head = re.sub(r' (width|height|viewBox)="[^"]*"', "", head)
    body = re.sub(r'(\bid="|url\(#|href="#)', rf"\g<1>{prefix}", body)
    frame = f'<svg x="{x}" y="{y}" width="{width}" height="{height}" viewBox="{view}" preserveAspectRatio="xMidYMid slice"'
    return head.replace("<svg", frame, 1) + body


def document(width, height, content):
    return (f'<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" width="{width}" height="{height}" '
            f'stroke-linejoin="round" stroke-linecap="round">{content}</svg>')


def drawing(name):
    """One of the interface's: icons/NAME or parts/NAME."""
    return (CONTENT / f"{name}.svg").read_text(encoding="utf-8")
