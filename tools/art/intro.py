"""The intro video: the scenes of data/art/intro.txt, each a drifting landscape with figures and a caption."""

import subprocess

import recipes
import sounds
from cache import Work
from sources import DESIGN, Fault, table

SIZE = 720, 1280
RATE = 30
SCENE_SECONDS = 3.6
CROSS_FADE = 0.6
DRIFT = 150  # how far the landscape moves during a scene, in design units


def scene(row):
    """The layers of a scene: rendered picture, place, how far it moves, when it appears."""
    landscape, *figures, caption = (part.strip() for part in row.split("|"))
    layers = [(recipes.named(landscape, (1080 + DRIFT, 1920)), 0, 0, -DRIFT, None)]
    for index, figure in enumerate(figures):
        name, x, y, drift = figure.split()
        layers.append((recipes.named(name), int(x), int(y), int(drift), 0.2 + 0.25 * index))
    layers.append((recipes.named("fade@1080x700"), 0, 1220, 0, None))
    layers.append((recipes.named(f"title-words:{caption}@1000x110"), 40, 1640, 0, 0.7))
    return [(recipes.work(picture), *rest) for picture, *rest in layers]


def frame(layers, seconds):
    from PIL import Image

    image = Image.new("RGB", SIZE)
    for picture, x, y, drift, appears in layers:
        shown = 1 if appears is None else min(1, (seconds - appears) / 0.6)
        if shown <= 0:
            continue
        left, fraction = divmod((x + drift * seconds / (SCENE_SECONDS + CROSS_FADE)) * DESIGN, 1)
        if fraction:
            # Slow movement by whole pixels would judder.
            further = picture.crop((-1, 0, picture.width - 1, picture.height))
            further.paste(picture.crop((0, 0, 1, picture.height)))
            picture = Image.blend(picture, further, fraction)
        mask = picture if shown == 1 else picture.getchannel("A").point(lambda alpha: round(alpha * shown))
        image.paste(picture, (int(left), round(y * DESIGN)), mask)
    return image


def frames(scenes, length):
    from PIL import Image

    black = Image.new("RGB", SIZE)
    for number in range(round(length * RATE)):
        now = number / RATE
        index = min(int(now / SCENE_SECONDS), len(scenes) - 1)
        seconds = now - index * SCENE_SECONDS
        image = frame(scenes[index], seconds)
        if seconds < CROSS_FADE:
            before = frame(scenes[index - 1], seconds + SCENE_SECONDS) if index else black
            image = Image.blend(before, image, seconds / CROSS_FADE)
        yield Image.blend(black, image, (length - now) / CROSS_FADE) if length - now < CROSS_FADE else image


def write(folder, scenes, music):
    scenes = [[(recipes.result(part), *rest) for part, *rest in layers] for layers in scenes]
    length = len(scenes) * SCENE_SECONDS + CROSS_FADE
    (folder / "video").mkdir()
    command = f"ffmpeg -v error -f rawvideo -pix_fmt rgb24 -s {SIZE[0]}x{SIZE[1]} -r {RATE} -i - -i".split()
    command += [sounds.source_file(music), "-t", str(length), "-af", f"volume=0.7,afade=out:st={length - 2}:d=2"]
    command += "-map 0:v -map 1:a -map_metadata -1 -c:v libx264 -preset veryfast -crf 23 -pix_fmt yuv420p".split()
    with subprocess.Popen([*command, folder / "video/startMv.mp4"], stdin=subprocess.PIPE) as encoder:
        for image in frames(scenes, length):
            encoder.stdin.write(image.tobytes())
    if encoder.returncode:
        raise Fault("ffmpeg couldn't encode the intro")


def works():
    rows = table("art/intro.txt")
    music = rows.pop("music")
    scenes = [scene(row) for row in rows.values()]
    needs = [part for layers in scenes for part, *_ in layers]
    return [Work(write, scenes, music, code=("intro",), needs=needs)]
