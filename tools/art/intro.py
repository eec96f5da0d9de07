"""The intro video: the scenes of data/art/intro.txt, each a drifting landscape with figures and a caption."""

import subprocess

import recipes
import sounds
from cache import Work
from sources import DESIGN, Fault, run, table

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


def surface(rendered):
    """A part's picture, as cairo keeps them."""
    import cairo

    picture = recipes.result(rendered)
    pixels = bytearray(picture.convert("RGBa").tobytes("raw", "BGRa"))
    return cairo.ImageSurface.create_for_data(pixels, cairo.FORMAT_ARGB32, *picture.size)


def draw(canvas, layers, seconds, opacity=1):
    """The scene as it looks after so many seconds, over what the canvas shows."""
    canvas.push_group()
    for picture, x, y, drift, appears in layers:
        shown = 1 if appears is None else min(1, (seconds - appears) / 0.6)
        if shown > 0:
            # Not rounded: slow movement by whole pixels would judder.
            left = (x + drift * seconds / (SCENE_SECONDS + CROSS_FADE)) * DESIGN
            canvas.set_source_surface(picture, left, round(y * DESIGN))
            canvas.paint_with_alpha(shown)
    canvas.pop_group_to_source()
    canvas.paint_with_alpha(opacity)


def frames(layers, before, is_last):
    """A scene rises out of the one before it, or out of the dark. The last one sinks back into it."""
    import cairo

    image = cairo.ImageSurface(cairo.FORMAT_RGB24, *SIZE)
    canvas = cairo.Context(image)
    length = SCENE_SECONDS + (CROSS_FADE if is_last else 0)
    for number in range(round(length * RATE)):
        seconds = number / RATE
        canvas.set_source_rgb(0, 0, 0)
        canvas.paint()
        if seconds < CROSS_FADE:
            draw(canvas, before, seconds + SCENE_SECONDS)
        draw(canvas, layers, seconds, min(1, seconds / CROSS_FADE, (length - seconds) / CROSS_FADE if is_last else 1))
        image.flush()
        yield image.get_data()


def write_scene(folder, layers, before, is_last):
    layers, before = ([(surface(part), *rest) for part, *rest in one] for one in (layers, before))
    command = f"ffmpeg -v error -f rawvideo -pix_fmt bgr0 -s {SIZE[0]}x{SIZE[1]} -r {RATE} -i -".split()
    command += "-c:v libx264 -preset veryfast -crf 23 -pix_fmt yuv420p".split()
    with subprocess.Popen([*command, folder / "scene.mp4"], stdin=subprocess.PIPE) as encoder:
        for image in frames(layers, before, is_last):
            encoder.stdin.write(image)
    if encoder.returncode:
        raise Fault("ffmpeg couldn't encode the intro")


def write(folder, scenes, music):
    length = len(scenes) * SCENE_SECONDS + CROSS_FADE
    (folder / "video").mkdir()
    playlist = folder / "scenes.txt"
    names = [str(scene.folder / "scene.mp4").replace("'", r"'\''") for scene in scenes]
    playlist.write_text("".join(f"file '{name}'\n" for name in names))
    command = ["ffmpeg", "-v", "error", "-f", "concat", "-safe", "0", "-i", playlist, "-i", sounds.source_file(music)]
    command += ["-t", str(length), "-af", f"volume=0.7,afade=out:st={length - 2}:d=2"]
    run(*command, *"-map 0:v -map 1:a -map_metadata -1 -c:v copy".split(), folder / "video/startMv.mp4")
    playlist.unlink()


def works():
    rows = table("art/intro.txt")
    music = rows.pop("music")
    scenes = [scene(row) for row in rows.values()]
    rendered = []
    for before, layers in zip([[], *scenes], scenes):
        needs = [part for part, *_ in layers + before]
        rendered.append(Work(write_scene, layers, before, layers is scenes[-1], code=("intro",), needs=needs))
    return [Work(write, rendered, music, code=("intro", "sounds"), needs=rendered)]
