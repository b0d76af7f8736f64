"""Makes every picture that the game asks for by its path, as content/pictures/contents.txt says.

What has not changed is left alone. What can't be made is told, and tables that name pictures of which nobody knows."""
import argparse
import os
import subprocess
import sys
from concurrent.futures import ProcessPoolExecutor
from hashlib import sha1
from pathlib import Path

import contents
import layers
import machines
from studio import CONTENT, Shelf, Store


def sources():
    """Changes with anything that pictures are made from, but for the tables."""
    places = [Path(__file__).parent, *(CONTENT / folder for folder in ("icons", "parts", "pictures", "story"))]
    files = (file for place in places for file in sorted(place.rglob("*.*")) if file.suffix in (".py", ".svg", ".txt"))
    return sha1(machines.mark().encode() + b"".join(file.read_bytes() for file in files)).hexdigest()


def make(job):
    """Draws one picture. Returns its name, its order and mark, or why there is none."""
    shelf, name, order, how, mark = job
    try:
        if mark:
            shelf.put(name, mark, Store.file(mark, None))
            return name, (order, mark), None
        source = layers.source_of(*how) if how else layers.source_of_part(name).encode()
        return name, (order, shelf.draw(name, source, bool(how) and how[0] == "flat")), None
    except (KeyError, TypeError, ValueError, OSError, subprocess.CalledProcessError) as error:
        return name, None, f"{name}.png can't be made: {error}"


def make_all(shelf, wanted):
    """wanted: how to make each, by its name. Returns how many are new, and what went wrong."""
    everything = sources()
    orders = {name: sha1(f"{everything} {name} {how}".encode()).hexdigest()[:16] for name, how in wanted.items()}
    known = {name: shelf.known[name] for name, order in orders.items() if shelf.has(name, order)}
    if len(known) == len(wanted) == len(shelf.known):
        return 0, []

    marks = Store.marks(everything)
    jobs = [(shelf, name, orders[name], how, marks.get(orders[name])) for name, how in wanted.items() if name not in known]
    with ProcessPoolExecutor(int(os.environ.get("JOBS") or os.cpu_count())) as pool:
        made = list(pool.map(make, jobs, chunksize=2))
    new = {name: marks for name, marks, _ in made if marks}
    shelf.close(known | new)
    Store.remember(everything, dict(new.values()))
    return sum(shelf.known.get(name, ("", ""))[1] != mark for name, (_, mark) in new.items()), [fault for *_, fault in made if fault]


def main():
    parser = argparse.ArgumentParser("pictures", description=__doc__)
    parser.add_argument("folder", type=Path)
    parser.add_argument("--parts", type=Path, help="keeps what several pictures are made from")
    parser.add_argument("--cutout", type=Path, help="the program that photographs 3D models")
    parser.add_argument("--check", action="store_true", help="only tells what is missing, and fails then")
    order = parser.parse_args()

    wanted = contents.pictures()
    if order.check:
        missing = [f"{name}.png is missing" for name in wanted if not Shelf(order.folder).file(name).exists()]
        sys.exit("\n".join(missing + contents.forgotten()) or None)

    machines.CUTOUT = order.cutout
    layers.PARTS = Shelf(order.parts)
    parts = {part: None for how in wanted.values() for part in layers.parts_of(*how) if not part.startswith("machines/")}
    _, faults = make_all(layers.PARTS, parts)
    new, more = make_all(Shelf(order.folder), wanted)
    print(f"{len(wanted)} pictures, {new} of them new", *faults, *more, *contents.forgotten(), sep="\n")


if __name__ == "__main__":
    main()
