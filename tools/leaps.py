#!/usr/bin/python3
"""leaps.py FOLDER NAME: lays side by side, in FOLDER/NAME-leaps.png, where a part of a film leaps though it was calm.

Take the film with `film NAME 1` and a small display, as `device {"facts": {"width": 180, "height": 320}}`. Each row shows
three pictures before the leap, the last one before it, the leap with its places in red, and three pictures after it. A
number that counts, a quick tunnel and a step on a calm road come up too. It needs the package python3-pil."""
import sys
from pathlib import Path

from PIL import Image, ImageChops, ImageDraw

TILES = (12, 20)
AROUND = 4  # pictures on each side that tell how calm a place is
MOST = 12   # leaps that are shown


def tiles(one, other):
    """How much each tile differs."""
    return list(ImageChops.difference(one, other).convert("L").resize(TILES, Image.BOX).getdata())


def leap(steps, i):
    """By how much each tile leaps between two pictures, beyond what moves there anyway."""
    around = steps[i - AROUND:i] + steps[i + 1:i + 1 + AROUND]
    usual = [max(values) for values in zip(*around)]
    return [now - 2.5 * calm if now > 2.5 * calm + 5 else 0 for now, calm in zip(steps[i], usual)]


def row(films, i, places):
    pictures = [Image.open(films[at]).convert("RGB") for at in (max(i - 2, 0), i, i + 1, min(i + 4, len(films) - 1))]
    width, height = pictures[0].size
    draw = ImageDraw.Draw(pictures[2])
    for at, value in enumerate(places):
        x, y = at % TILES[0] * width / TILES[0], at // TILES[0] * height / TILES[1]
        if value > 0:
            draw.rectangle([x, y, x + width / TILES[0] - 1, y + height / TILES[1] - 1], outline="red")
    result = Image.new("RGB", (4 * (width + 2), height + 12), "white")
    for column, picture in enumerate(pictures):
        result.paste(picture, (column * (width + 2), 12))
    ImageDraw.Draw(result).text((2, 0), f"{films[i + 1].name}  {sum(places):.0f}", fill="black")
    return result


folder, name = Path(sys.argv[1]), sys.argv[2]
films = sorted(folder.glob(name + "-[0-9]*.png"))
steps, before = [], None
for film in films:
    picture = Image.open(film).convert("RGB")
    if before:
        steps.append(tiles(before, picture))
    before = picture
leaps = [(leap(steps, i), i) for i in range(AROUND, len(steps) - AROUND)]
shown = []
for places, i in sorted(leaps, key=lambda found: -sum(found[0])):
    if sum(places) > 15 and len(shown) < MOST and all(abs(i - other) > 3 for _, other in shown):
        shown.append((places, i))
if not shown:
    sys.exit("nothing leaps")
rows = [row(films, i, places) for places, i in shown]
sheet = Image.new("RGB", (2 * rows[0].width + 8, (len(rows) + 1) // 2 * rows[0].height), "grey")
for at, one in enumerate(rows):
    sheet.paste(one, (at % 2 * (one.width + 8), at // 2 * one.height))
sheet.save(folder / (name + "-leaps.png"))
print(folder / (name + "-leaps.png"))
