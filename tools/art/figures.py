"""One skeletal figure for each hero, leader and monster: its painting, a light, a shadow and drifting sparks."""

import json
import random

import atlas
import recipes
from cache import Work
from sources import world_art

SIDE = 1100
# The paintings have about 500 pixels; with more a figure would only cost more of the texture budget.
SHARPNESS = 0.75
SPARKS = 7
BREATH = 3.6
# Above the feet, where a figure isn't larger than LARGEST times its square for it.
HEAD_HEIGHT = 770
LARGEST = 1.2
ORNAMENTS = {"light": "glow@180", "shadow": "shadow@240x60", "spark": "spark@60"}


def curve(duration, *values):
    """Keys at even steps, eased."""
    return [[round(duration * i / (len(values) - 1), 3), value, "inOut"] for i, value in enumerate(values)]


def drifting(duration, chance):
    """The lines of all sparks: each rises for half of the run, fading in and out."""
    bones, slots = {}, {}
    for i in range(SPARKS):
        start = duration / 2 * i / (SPARKS - 1)
        times = [round(start + duration / 2 * share, 3) for share in (0, 0.4, 1)]
        line = lambda first, last: [[times[0], first], [times[2], last]]
        bones[f"spark{i}"] = {"y": line(0, -chance.randint(160, 280)), "rotation": line(0, chance.randint(-90, 90))}
        slots[f"spark{i}"] = {"alpha": [list(key) for key in zip(times, (0, 0.9, 0))]}
    return bones, slots


def animation(duration, chance, body, light):
    bones, slots = drifting(duration, chance)
    bones["body"] = {line: curve(duration, *values) for line, values in body.items()}
    slots["light"] = {"alpha": curve(duration, *light)}
    return {"duration": duration, "bones": bones, "slots": slots}


def stance(recipe):
    """How much a figure grows and moves aside, so that heads are level and in the middle, as far as that may be."""
    kind, name = recipe.split()[:2]
    if kind != "painting" or name not in recipes.faces():
        return 1, 0
    import painters

    image = painters.portrait(name)
    (width, height), seen = image.size, image.getchannel("A").getbbox()
    left, top, side = map(int, recipes.faces()[name].split())
    unit = SIDE / max(width, height)
    growth = min(max(HEAD_HEIGHT / unit / (height - top - side / 2), 1), LARGEST)
    # A painting that its canvas cuts off there must not come away from that edge of the figure's square.
    beside = (max(width, height) - width) / 2
    rightwards, leftwards = beside + seen[0], beside + width - seen[2]
    aside = min(max(width / 2 - left - side / 2, -leftwards), rightwards)
    return round(growth, 3), round(aside * unit * growth)


def skeleton(number, growth, aside):
    chance = random.Random(number)
    side = SIDE * growth
    attachments = {
        "light": {"picture": "figure-light", "y": -SIDE * 0.55, "width": SIDE, "height": SIDE * 1.1},
        "shadow": {"picture": "figure-shadow", "y": -20, "width": SIDE * 0.7, "height": 110},
        "body": {"picture": "figure-body", "x": aside, "y": -side / 2, "width": side, "height": side},
        "spark": {"picture": "figure-spark", "width": 54, "height": 54},
    }
    bones = [{"name": "root"}, {"name": "body", "parent": "root"}]
    slots = [
        {"name": "light", "bone": "root", "attachment": "light", "alpha": 0.45},
        {"name": "shadow", "bone": "root", "attachment": "shadow"},
        {"name": "body", "bone": "body", "attachment": "body"},
    ]
    for i in range(SPARKS):
        x, y = chance.randint(200, 430) * (-1) ** i, -chance.randint(120, 760)
        bones.append({"name": f"spark{i}", "parent": "root", "x": x, "y": y})
        slots.append({"name": f"spark{i}", "bone": f"spark{i}", "attachment": "spark", "alpha": 0})

    breath = round(BREATH * chance.uniform(0.9, 1.1), 1)
    breathe = {"scaleY": (1, 1.018, 1), "scaleX": (1, 1.006, 1), "rotation": (0, 0.35, 0, -0.35, 0)}
    hop = {"scaleY": (1, 0.95, 1.05, 0.98, 1), "scaleX": (1, 1.03, 0.98, 1.01, 1), "y": (0, 0, -36, 0, 0)}
    cheer = {"scaleY": (1, 1.04, 1, 1.04, 1), "rotation": (0, 2, 0, -2, 0), "y": (0, -22, 0, -22, 0)}
    animations = {
        "idle": animation(breath, chance, breathe, (0.45, 0.7, 0.45)),
        "click": animation(0.5, chance, hop, (0.45, 1, 0.45)),
        "Lucky": animation(1.2, chance, cheer, (0.7, 1, 0.7, 1, 0.7)),
    }
    return dict(width=SIDE, height=SIDE, bones=bones, slots=slots, attachments=attachments, animations=animations)


def write(folder, number, parts, growth, aside):
    pictures = {f"figure-{name}": recipes.result(part) for name, part in parts.items()}
    atlas.write(folder / f"spine/{number}.png", pictures, SHARPNESS, ".atlas")
    (folder / f"spine/{number}.json").write_text(json.dumps(skeleton(number, growth, aside)))


def works():
    ornaments = {name: recipes.work(recipes.named(texture), SHARPNESS) for name, texture in ORNAMENTS.items()}
    for number, recipe in world_art("figure").items():
        body = recipes.of(recipe.replace("painting", "figure", 1), SIDE, SIDE)
        parts = {"body": recipes.work(body, SHARPNESS), **ornaments}
        yield Work(write, int(number), parts, *stance(recipe), code=("figures", "atlas"), needs=parts.values())
