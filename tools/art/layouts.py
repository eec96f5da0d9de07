"""What the layouts ask of the art pack."""

import xml.etree.ElementTree as Xml

from sources import DATA, Fault


def documents():
    for path in sorted((DATA / "layouts").glob("*.xml")):
        try:
            yield path.name, Xml.parse(path).getroot()
        except Xml.ParseError as error:
            raise Fault(f"data/layouts/{path.name}: {error}") from None


def values(document, attribute, face=None):
    """All values of an attribute, those of template families once for each variant; of one font's texts if told."""
    for top in document:
        variants = variants_of(top)
        for node in top.iter():
            value = node.get(attribute)
            if value is None or face and node.get("face") != face + "*":
                continue
            if variants and "{" in value:
                yield from (filled(value, variant) for variant in variants)
            else:
                yield value


def variants_of(link):
    """The attributes of each template of a family. A variant's `n` may list several."""
    return [one.attrib | {"n": n} for one in link.findall("variant") for n in one.get("n", "").split(";")]


def filled(value, variant):
    for name, replacement in variant.items():
        value = value.replace(f"{{{name}}}", replacement)
    return value


def entries(text):
    return [entry for entry in (text or "").split(";") if entry]


def listed(document, name):
    """One of the lists of the document's texturepack."""
    pack = document.find("texturepack")
    return [] if pack is None else entries(pack.get(name))


def textures(document):
    return {*values(document, "texture"), *(name for text in values(document, "textures") for name in entries(text))}
