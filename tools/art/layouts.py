"""What the layouts ask of the art pack."""

import re
import xml.etree.ElementTree as Xml

from sources import DATA, Fault


def documents():
    for path in sorted((DATA / "layouts").glob("*.xml")):
        try:
            yield path.name, Xml.parse(path).getroot()
        except Xml.ParseError as error:
            raise Fault(f"data/layouts/{path.name}: {error}") from None


def values(document, attribute, face=None):
    """All values of an attribute, with template families and parts written out; of one font's texts if told."""
    parts = {part.get("id"): part for part in document.findall("part")}
    for top in document:
        for variant in [] if top.tag == "part" else variants_of(top) or [{}]:
            for node in written_out(top, variant, parts):
                if attribute in node and (not face or node.get("face") == face + "*"):
                    yield node[attribute]


def written_out(element, variant, parts):
    """The attributes of all that lies below an element, and its own."""
    for node in element.iter():
        own = {name: filled(value, variant) for name, value in node.items()} if variant else node.attrib
        if node.tag not in ("use", "part", "variant"):
            yield own
        elif node.tag == "use" and own.get("part") in parts:
            others = dict(parts)
            part = others.pop(own["part"])
            yield from written_out(part, part.attrib | own, others)


def variants_of(link):
    """The attributes of each template of a family. A variant's `n` may list several."""
    return [one.attrib | {"n": n} for one in link.findall("variant") for n in one.get("n", "").split(";")]


def filled(value, variant):
    return re.sub(r"{(\w+)}", lambda key: variant.get(key[1], key[0]), value) if "{" in value else value


def entries(text):
    return [entry for entry in (text or "").split(";") if entry]


def listed(document, name):
    """One of the lists of the document's texturepack."""
    pack = document.find("texturepack")
    return [] if pack is None else entries(pack.get(name))


def textures(document):
    return {*values(document, "texture"), *(name for text in values(document, "textures") for name in entries(text))}
