"""The art pack's tool: packing, the cache, and what it takes from layouts."""

import contextlib
import io
import itertools
import json
import os
import random
import re
import sys
import tempfile
import unittest
import xml.etree.ElementTree as Xml
from pathlib import Path

SCRATCH = tempfile.TemporaryDirectory()
os.environ["XDG_CACHE_HOME"] = SCRATCH.name
sys.path.insert(0, str(Path(__file__).resolve().parents[2] / "tools/art"))

import atlas
import cache
import layout_atlases
import layouts
import sounds
from sources import DATA, WORLD, Fault, table


def write_text(folder, name, text, journal):
    with open(journal, "a") as lines:
        lines.write(name + "\n")
    (folder / name).write_text(text)
    if text == "broken":
        raise Fault("broken")


class Packing(unittest.TestCase):
    def test_boxes_stay_inside_and_apart(self):
        chance = random.Random(1)
        sizes = [(chance.randint(1, 300), chance.randint(1, 300)) for _ in range(150)] + [(2500, 3)]
        places, (width, height) = atlas.pack(sizes)
        boxes = [(x, y, x + w, y + h) for (x, y), (w, h) in zip(places, sizes)]
        self.assertTrue(all(box[2] <= width and box[3] <= height for box in boxes))
        for a, b in itertools.combinations(boxes, 2):
            self.assertTrue(a[2] <= b[0] or b[2] <= a[0] or a[3] <= b[1] or b[3] <= a[1], (a, b))


class Cache(unittest.TestCase):
    def setUp(self):
        self.folder = Path(tempfile.mkdtemp(dir=SCRATCH.name))
        self.journal = self.folder / "journal"

    def build(self, name, **files):
        works = [cache.Work(write_text, *file, str(self.journal), code=()) for file in files.items()]
        cache.render(works)
        cache.install(works, self.folder / name, self.folder / f"{name}.stamp")
        return {path.name: path.read_text() for path in (self.folder / name).iterdir()}

    def test_only_what_changed_is_rendered_whichever_build_asks(self):
        self.build("one", a="1", b="1", c="1")
        self.assertEqual(self.build("two", a="1", b="2"), {"a": "1", "b": "2"})
        self.assertEqual(self.build("one", a="1", b="2"), {"a": "1", "b": "2"})
        self.assertEqual(sorted(self.journal.read_text().split()), ["a", "b", "b", "c"])

    def test_a_failed_render_is_not_kept(self):
        for _ in range(2):
            self.assertRaises(Fault, self.build, "one", a="broken")


class Layouts(unittest.TestCase):
    def test_pictures_go_to_the_layouts_atlases_and_an_unknown_one_is_named(self):
        document = Xml.fromstring(
            """<ui><texturepack packs="100;7;7bg:jpg"/>
                 <scale9image texture="panel"/> <image texture="coast:45@300x200"/> <image texture="nobody@9"/>
                 <part id="flip" suit="h"><movieclip textures=";card:{rank}{suit}@60x80;"/></part>
                 <link name="face{n}"><use part="flip" rank="{n}"/><variant n="2;3"/></link>
               </ui>"""
        )
        with contextlib.redirect_stderr(io.StringIO()) as report:
            atlases = layout_atlases.contents([("7.xml", document)])
        self.assertEqual(set(atlases["7"]), {"card:2h@60x80", "card:3h@60x80"})
        self.assertEqual(set(atlases["7bg:jpg"]), {"coast:45@300x200"})
        self.assertIn("panel", atlases["100"])
        self.assertRegex(report.getvalue(), "7.xml.*nobody")


class BattleEffects(unittest.TestCase):
    templates = set(layouts.values(Xml.parse(DATA / "layouts/3002.xml").getroot(), "name"))

    def test_every_attack_and_skill_of_the_world_shows(self):
        def numbers(file, key):
            return set(re.findall(rf'"{key}": *(\d+)', (WORLD / file).read_text()))

        attacks = numbers("heroes.json", "attackType") | numbers("monsters.json", "attackType")
        skills = json.loads((WORLD / "skills.json").read_text())
        wanted = {f"Attack.{step}{n}" for n in attacks for step in ("Action", "Bullet", "Hurt")}
        wanted |= {f"Skill.Action{skill['resId']}" for skill in skills}
        wanted |= {f"Skill.PetStatusTop{skill['resId']}" for skill in skills if skill["showBuff"]}
        self.assertTrue(attacks and skills)
        self.assertEqual(wanted - self.templates, set())

    def test_an_effect_drawn_from_a_cards_corner_serves_only_skills_that_are_shown_there(self):
        on_cards = {214, 215, 216, 217, 219, 220, 222}
        links = Xml.parse(DATA / "layouts/3002.xml").findall("link[@name='Skill.PlayBuff{n}']")
        shifted = [link for link in links if link.find(".//use[@x]") is not None]
        cornered = {int(one["n"]) for link in shifted for one in layouts.variants_of(link)}
        skills = json.loads((WORLD / "skills.json").read_text())
        misplaced = [one["id"] for one in skills if (one["resId"] in cornered) != (one["logicId"] in on_cards)]
        self.assertEqual(misplaced, [])

    def test_every_step_has_its_sound(self):
        steps = re.findall(r"\.((?:Action|Bullet|Hurt|PlayBuff)\d+)", " ".join(self.templates))
        known = {name for key in table("sounds/effects.txt") for name in sounds.names_of(key)}
        self.assertTrue(steps)
        self.assertEqual(set(steps) - known, set())


if __name__ == "__main__":
    unittest.main()
