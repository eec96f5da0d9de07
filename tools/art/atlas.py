"""Puts pictures together into an atlas: one image and its description."""

import math
from xml.sax.saxutils import quoteattr

from sources import SHARPNESS

WIDEST = 2048


def pack(sizes):
    """Places boxes without overlap. Gives their top left corners, in order, and the size of the whole."""
    widest = max((w for w, _ in sizes), default=1)
    side = max(widest, math.sqrt(sum(w * h for w, h in sizes)))
    # Multiples of the widest suit landscapes, which are all alike.
    widths = {math.ceil(side * share / 20) for share in range(16, 40)} | {widest * count for count in range(1, 5)}
    tries = [pack_into(sizes, width) for width in sorted(widths) if widest <= width <= max(widest, WIDEST)]
    return min(tries, key=lambda one: (math.ceil(max(one[1]) / WIDEST), one[1][0] * one[1][1]))


def pack_into(sizes, width):
    places = [None] * len(sizes)
    rooms = [(0, 0, width, math.inf)]
    right = bottom = 1
    for index in sorted(range(len(sizes)), key=lambda i: (-sizes[i][1], -sizes[i][0])):
        w, h = sizes[index]
        found = next(i for i in reversed(range(len(rooms))) if rooms[i][2] >= w and rooms[i][3] >= h)
        x, y, room_w, room_h = rooms[found]
        rest = [(x, y + h, room_w, room_h - h), (x + w, y, room_w - w, h)]
        rooms[found : found + 1] = [room for room in rest if room[2] > 4 and room[3] > 4 or room[3] == math.inf]
        places[index] = x, y
        right, bottom = max(right, x + w), max(bottom, y + h)
    return places, (right, bottom)


def sheet_of(pictures):
    """One image of all pictures, each with its edge repeated once round it, and the box of each."""
    import numpy
    from PIL import Image

    places, size = pack([(picture.width + 2, picture.height + 2) for picture in pictures])
    sheet = Image.new("RGBA", size)
    for picture, place in zip(pictures, places):
        pixels = numpy.asarray(picture.convert("RGBA"))
        sheet.paste(Image.fromarray(numpy.pad(pixels, ((1, 1), (1, 1), (0, 0)), "edge")), place)
    return sheet, [(x + 1, y + 1, *picture.size) for picture, (x, y) in zip(pictures, places)]


def save(image, path):
    path.parent.mkdir(parents=True, exist_ok=True)
    if path.suffix == ".jpg":
        image.convert("RGB").save(path, quality=90, subsampling=0)
    else:
        image.save(path, compress_level=3)


def describe(path, image_name, boxes, scale=SHARPNESS):
    parts = "".join(
        f'  <SubTexture name={quoteattr(name)} x="{x}" y="{y}" width="{w}" height="{h}"/>\n'
        for name, (x, y, w, h) in boxes.items()
    )
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_text(f'<TextureAtlas imagePath="{image_name}" scale="{scale:g}">\n{parts}</TextureAtlas>\n')


def write(image_path, pictures, scale=SHARPNESS, ending=".xml"):
    """Writes the atlas of {name: picture}."""
    sheet, boxes = sheet_of(list(pictures.values()))
    save(sheet, image_path)
    describe(image_path.with_suffix(ending), image_path.name, dict(zip(pictures, boxes)), scale)
