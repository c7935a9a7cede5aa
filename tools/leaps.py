#!/usr/bin/python3
"""leaps.py FOLDER NAME: the pictures of a film at which it leaps most, compared with the movement around them.

Take the film with `film NAME 1` and a small display. A cut between two screens is far above 5; from about 2 on, look at
the pictures beside it: a camera or a hero may have jumped. It needs the package python3-pil."""
import sys
from pathlib import Path

from PIL import Image, ImageChops, ImageStat

AROUND = 3  # pictures on each side
SIZE = (54, 96)


def difference(one, other):
    return sum(ImageStat.Stat(ImageChops.difference(one, other)).mean) / 3


files = sorted(Path(sys.argv[1]).glob(sys.argv[2] + "-*.png"))
pictures = [Image.open(file).convert("RGB").resize(SIZE, Image.BOX) for file in files]
steps = [difference(one, other) for one, other in zip(pictures, pictures[1:])]
leaps = []
for i in range(AROUND, len(steps) - AROUND):
    usual = max(steps[i - AROUND:i] + steps[i + 1:i + 1 + AROUND])
    leaps.append((steps[i] / (usual + 0.5), files[i + 1].name))
for leap, name in sorted(leaps, reverse=True)[:12]:
    print(f"{leap:5.1f}  {name}")
