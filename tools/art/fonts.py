"""The bitmap fonts: white letters with a dark rim, which a text's colour tints."""

import collections
import re

import atlas
import layouts
from cache import Work
from sources import DATA, ROOT, SHARPNESS, TYPEFACE, Fault, existing, table

ALWAYS = {chr(code) for code in range(0x20, 0x7F)}
WORDINGS = (
    "src/**/*.cpp",
    "src/**/*.h",
    "practice/**/*.cpp",
    "practice/**/*.json",
    "data/layouts/*",
    "practice/world/*.csv",
    "practice/world/*.txt",
)
SIMPLIFIED_CHINESE = 2  # the face's place in its collection
RIM = 0.07
RIM_GREY = 0x16


def all_characters():
    """Every character that a text of the game or of its practice world holds."""
    found = set()
    for pattern in WORDINGS:
        for path in ROOT.glob(pattern):
            found.update(*re.findall(r"[^\x00-\xa0]+", path.read_text(errors="ignore")))
    return found


def characters_written_in(font):
    """Reads only those layouts that name the font."""
    import xml.etree.ElementTree as Xml

    texts = (path.read_text() for path in (DATA / "layouts").glob("*.xml"))
    documents = (Xml.fromstring(text) for text in texts if f'"{font}*"' in text)
    return {letter for one in documents for text in layouts.values(one, "textValue", font) for letter in text} - {"\n"}


def glyph(font, character, rim):
    """The letter's image, its offset from the pen on the baseline, and its advance."""
    from PIL import Image, ImageDraw

    left, top, right, bottom = font.getbbox(character, stroke_width=rim, anchor="ls")
    image = Image.new("LA", (right - left, bottom - top), (RIM_GREY, 0))
    ImageDraw.Draw(image).text(
        (-left, -top), character, (255, 255), font, "ls", stroke_width=rim, stroke_fill=(RIM_GREY, 255)
    )
    return image, left, top, font.getlength(character)


def description(name, size, letters):
    units = lambda pixels: f"{pixels / SHARPNESS:g}"
    base = round(size * 1.02)
    lines = [
        f'<char id="{ord(character)}" x="{units(x)}" y="{units(y)}" width="{units(image.width)}" '
        f'height="{units(image.height)}" xoffset="{units(left)}" yoffset="{units(top + base * SHARPNESS)}" '
        f'xadvance="{units(advance)}"/>\n'
        for character, (image, left, top, advance), (x, y) in letters
    ]
    return (
        f'<font>\n<info face="{name}" size="{size}"/>\n<common lineHeight="{round(size * 1.3)}" base="{base}"/>\n'
        f'<pages><page id="0" file="{name}.png"/></pages>\n'
        f'<chars count="{len(lines)}">\n{"".join(lines)}</chars>\n</font>\n'
    )


def write(folder, pack, fonts):
    """One atlas for {name: (size, characters)}; fonts of one size share their letters."""
    from PIL import Image, ImageFont

    glyphs = {}
    for size, characters in fonts.values():
        pixels = round(size * SHARPNESS)
        face = ImageFont.truetype(str(existing(TYPEFACE)), pixels, SIMPLIFIED_CHINESE, layout_engine=0)
        for character in characters:
            if (size, character) not in glyphs:
                glyphs[size, character] = glyph(face, character, round(pixels * RIM))

    corners, whole = atlas.pack([(image.width + 1, image.height + 1) for image, *_ in glyphs.values()])
    places = dict(zip(glyphs, corners))
    sheet = Image.new("LA", whole, (RIM_GREY, 0))
    for key, (image, *_) in glyphs.items():
        sheet.paste(image, places[key])
    atlas.save(sheet, folder / f"ui/{pack}.png")
    atlas.describe(folder / f"ui/{pack}.xml", f"{pack}.png", {name: (0, 0, *whole) for name in fonts})

    (folder / "bmf").mkdir()
    for name, (size, characters) in fonts.items():
        letters = [(one, glyphs[size, one], places[size, one]) for one in characters]
        (folder / f"bmf/{name}.fnt").write_text(description(name, size, letters))


def works():
    everything = all_characters()
    packs = collections.defaultdict(dict)
    for name, row in table("art/fonts.txt").items():
        if not re.fullmatch(r"\w+ +\d+ +(all|layouts)", row):
            raise Fault(f"data/art/fonts.txt: {name} needs an atlas, a size, and all or layouts")
        pack, size, covers = row.split()
        characters = everything if covers == "all" else characters_written_in(name)
        packs[pack][name] = int(size), "".join(sorted(characters | ALWAYS))
    return [Work(write, pack, fonts, code=("fonts", "atlas")) for pack, fonts in packs.items()]
