#!/usr/bin/python3
"""Makes docs/strip.png and docs/film.webp from tests/journeys/long/readme.txt. It needs the package python3-pil."""
import subprocess
import tempfile
from pathlib import Path

from PIL import Image, ImageDraw

ROOT = Path(__file__).resolve().parent.parent
WIDTH, HEIGHT = 360, 640
FILM_SIZE = (297, 528)  # which keeps it at 3 MB
GAP, CORNER = 12, 22
FRAME_MS = 50  # the journey films every third frame


def read(folder, pattern):
    return [Image.open(file).convert("RGB") for file in sorted(Path(folder).glob(pattern))]


def card(picture):
    corners = Image.new("L", picture.size)
    ImageDraw.Draw(corners).rounded_rectangle((0, 0, *picture.size), CORNER * picture.width // WIDTH, fill=255)
    picture.putalpha(corners)
    return picture.resize((WIDTH, HEIGHT), Image.LANCZOS)


with tempfile.TemporaryDirectory() as folder:
    subprocess.run(["tools/run.sh", "journey", "tests/journeys/long/readme.txt", "--pictures", folder], cwd=ROOT, check=True)
    cards = [card(picture) for picture in read(folder, "strip-*.png")]
    frames = [picture.resize(FILM_SIZE, Image.LANCZOS) for picture in read(folder, "film-*.png")]

strip = Image.new("RGBA", (len(cards) * (WIDTH + GAP) - GAP, HEIGHT))
for place, picture in enumerate(cards):
    strip.paste(picture, (place * (WIDTH + GAP), 0))
strip.save(ROOT / "docs/strip.png", optimize=True)
frames[0].save(ROOT / "docs/film.webp", save_all=True, append_images=frames[1:], duration=FRAME_MS, quality=60, method=5)
