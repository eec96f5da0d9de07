"""The pictures that the game's data names by number: icons, heroes, skill names and single files."""

import json

import atlas
import recipes
from cache import Work
from layout_atlases import LANDSCAPE_SHARPNESS, atlas_work
from recipes import Picture
from sources import DATA, WORLD, table, world_art

ICON_SIDE = 132
ICON_MARGIN = 6
HERO_SIDE = 177
EQUIPMENT_SIDE = 480
PLAIN_SKILL = 0
EQUIPMENT_NUMBERS = range(50000, 60000)
SCREEN = 1080, 1920
CODE = ("icons", "atlas")


def item_icon(recipe):
    """A skill's picture fills the frame; all else keeps clear of it."""
    if recipe.startswith("skill"):
        return recipes.of(recipe, ICON_SIDE, ICON_SIDE)
    inner = ICON_SIDE - 2 * ICON_MARGIN
    return layered(ICON_SIDE, ICON_SIDE, (recipes.of(recipe, inner, inner), ICON_MARGIN, ICON_MARGIN))


def hero_icon(recipe):
    recipe = recipe.replace("painting", "face", 1) if recipe.startswith("painting") else recipe + " 0.6"
    return recipes.of(recipe, HERO_SIDE, HERO_SIDE)


def icon_work(name, pictures):
    parts = {int(number): recipes.work(picture) for number, picture in pictures.items()}
    return Work(write_icons, name, parts, code=CODE, needs=parts.values())


def write_icons(folder, name, parts):
    """The whole sheet is the one part of the atlas NAMEall; NAME.xml cuts it up."""
    pictures = {number: recipes.result(part) for number, part in parts.items()}
    if name == "heroicon":
        pictures |= {number * 10 + 1: picture.convert("LA") for number, picture in pictures.items()}
    sheet, places = atlas.sheet_of(list(pictures.values()))
    boxes = dict(zip(pictures, places))
    if name == "heroicon":
        # The big pictures are the small ones: a frame scales what it shows.
        for number in parts:
            boxes |= {number * 10: boxes[number], number * 100 + 1: boxes[number * 10 + 1]}
    atlas.save(sheet, folder / f"icon/{name}all.png")
    atlas.describe(folder / f"icon/{name}all.xml", f"{name}all.png", {name: (0, 0, *sheet.size)}, scale=1)
    atlas.describe(folder / f"icon/{name}.xml", f"{name}.png", {f"icon{n}": box for n, box in boxes.items()})


def skill_names():
    """For the battle's banner, which only combined and active skills have."""
    skills = json.loads((WORLD / "skills.json").read_text())
    name = lambda text: recipes.of("lettering holy *", 104 * len(text) + 16, 126, text)
    return {f"skillName_{skill['icon']}": name(skill["name"]) for skill in skills if skill["type"] != PLAIN_SKILL}


def layered(width, height, *parts):
    return Picture("layers", ((width, height), *parts), width, height)


def hero_card(recipe):
    ground, figure = recipes.named("mountains-05:35@480x735"), recipes.of(recipe, 735, 735)
    return layered(480, 735, (ground, 0, 0), (recipes.named("glow@600"), -60, 0), (figure, -128, 0))


def advert(recipe):
    """The recipe is "figure | headline | message | where a tap leads"."""
    painting, headline, message, link = recipe.split(" | ")
    parts = [("bridge-sun:25@960x1380", 0, 0), ("rays@1400", -220, -60), ("fade@960x620", 0, 760)]
    parts += [("ribbon@860x104", 50, 1076), ("gold@480x116", 240, 1210), ("frame@960x1380", 0, 0)]
    back, rays, *front = [(recipes.named(name), x, y) for name, x, y in parts]
    figure = recipes.of(painting.replace("painting", "figure", 1), 1100, 1100), -70, 60
    lines = [("full #ffe27a #5a2c05", 760, 190, headline, 870), ("48 #fff4d6", 720, 90, message, 1076)]
    lines += [("52 #fffaf0 #5a2c05", 440, 110, link, 1210)]
    words = [(recipes.of("words * " + style, w, h, text), (960 - w) // 2, y) for style, w, h, text, y in lines]
    return layered(960, 1380, back, rays, figure, *front, *words)


def equipment(recipe):
    """A thing in its frame, with the room round it that its page expects."""
    frame, thing = recipes.named("slot3@320"), recipes.of(recipe, 272, 272)
    return layered(EQUIPMENT_SIDE, EQUIPMENT_SIDE, (frame, 80, 80), (thing, 104, 104))


def extra(recipe):
    """The figure or the title of an event."""
    kind, _, text = recipe.partition(" ")
    if kind == "text":
        return recipes.of("words * full #ffe27a #5a2c05", 590, 150, text)
    return recipes.of(recipe, 460, 470)


def single_files():
    for number, recipe in world_art("icon").items():
        if int(number) in EQUIPMENT_NUMBERS:
            yield f"equipicon/{number}.png", equipment(recipe)
    for name, recipe in world_art("herobg").items():
        yield f"herobg/{name}.jpg", hero_card(recipe) if name.isdigit() else advert(recipe)
    for name, recipe in world_art("exload").items():
        yield f"exLoad/{name}.png", extra(recipe)


def write_picture(folder, path, picture):
    atlas.save(recipes.result(picture), folder / path)


def write_bytes(folder, path, content):
    (folder / path).parent.mkdir(parents=True, exist_ok=True)
    (folder / path).write_bytes(content)


def works():
    yield icon_work("icon", {number: item_icon(recipe) for number, recipe in world_art("icon", "skill").items()})
    yield icon_work("heroicon", {number: hero_icon(recipe) for number, recipe in world_art("heroicon").items()})
    yield atlas_work("skillName/skillName.png", skill_names())

    pictures = list(single_files())
    for path, source in table("art/files.txt").items():
        if source.startswith(("data/", "practice/")):
            yield Work(write_bytes, path, (DATA.parent / source).read_bytes(), code=CODE)
        else:
            pictures.append((path, recipes.named(source)))
    # A single file can't tell its scale, so it has one pixel a unit, unless the client stretches it.
    rendered = {path: recipes.work(picture, sharpness=1) for path, picture in pictures}
    for area, recipe in world_art("landscape").items():
        picture = recipes.of(recipe, *SCREEN)
        rendered[f"landscape/{area}.jpg"] = recipes.work(picture, LANDSCAPE_SHARPNESS)
    for path, work in rendered.items():
        yield Work(write_picture, path, work, code=CODE, needs=[work])
