"""The levels of rarity, and short ways to write templates and timelines."""
from dataclasses import dataclass


@dataclass
class Level:
    index: int
    name: str
    color: str
    light: str
    dark: str

    @property
    def is_high(self):
        return self.index == 2


LEVELS = [Level(0, "low", "#3c9cff", "#b8e4ff", "#0a1848"), Level(1, "middle", "#c060ff", "#f0ccff", "#220c4c"),
          Level(2, "high", "#ffae28", "#fff0b0", "#2c1238")]
PRISM = ["#ff7a8c", "#ffee70", "#80f0a0", "#70d4ff", "#c090ff"]
NIGHT = "#080a24"
COMMON_SPRITES = {"glow", "blob", "ring", "twinkle", "beam", "sigil", "streak", "puff", "flame", "exclaim", "petal", "heart"}
SOUNDS = {"toll": 1, "bloom": 4, "swell": 7, "meteor": 8, "landing": 9, "sparkle": 10, "cutin": 11, "star": 21}

FOREVER = 3600
TWINKLING = {"0": 0, "0.2": 1, "0.6": 0.8, "1": 0}
FADING = {"0": 1, "1": 0}
SPREADING = {"0": 0.1, "1": 1, "ease": "OUT"}


def sprite(name):
    return f"Effect/{'Common' if name in COMMON_SPRITES else 'Gacha'}/Atlas/{name}"


# ---- timelines

def keys(*pairs, ease="SOFT"):
    return {"ease": ease, **{f"{time:.3f}": value for time, value in pairs}}


def clip(name, start, end, kind, data=None):
    return {"name": name, "start": round(start, 4), "duration": round(end - start, 4), kind: data or {}}


def control(target, start, end, name=None):
    return {**clip(name or target, start, end, "control"), "object": target}


def event(name, start, end):
    return clip(name, start, end, "gachaEvent")


def track(name, *clips):
    return {"name": name, "object": ".", "clips": list(clips)}


def curves(seconds, moved, name="Curves"):
    return track(name, clip(name, 0, seconds, "curves", moved))


def sounds(*heard):
    """Each is (seconds, name), or with the steps to add to the sound's number."""
    return track("Sounds", *({"start": round(at, 3), "sound": [{"reqNo": SOUNDS[name] + sum(steps)}]} for at, name, *steps in heard))


def player(seconds, tracks):
    components = {"TimelinePlayer": {"playsWhenEnabled": False, "wrap": "HOLD", "timeline": {"duration": round(seconds, 4), "tracks": tracks}}}
    if any(each["name"] == "Sounds" for each in tracks):
        components["AudioRequest"] = {"_loadAsset": "Sound/se/gacha/snd_gacha_srqr"}
    return components


def sequence(seconds, tracks, children):
    return {**hidden(children), "components": player(seconds, tracks)}


def effects(names, start, end, make):
    """A track and an object for each level's form of an effect."""
    return [track(name, control(name, start, end)) for name in names], {name: hidden(make(level)) for name, level in zip(names, LEVELS)}


# ---- objects

def hidden(children):
    return {"active": False, "children": children}


def camera(depth):
    return {"components": {"Camera": {"depth": depth, "fieldOfView": 42, "usePhysicalProperties": True, "sensorSize": [9, 16], "gateFit": "HORIZONTAL"}}}


def canvas(order, children):
    return {"components": {"Canvas": {"sortingOrder": order}, "MayOverlap": {}}, "children": children}


def group(children, at=(0, 0), size=(0, 0), anchor="center"):
    return {"rect": {"anchor": anchor, "size": size, "position": at}, "children": children}


def picture(name, size, color="white", at=(0, 0)):
    size = size if isinstance(size, tuple) else (size, size)
    return {**group({}, at, size), "components": {"Image": {"sprite": sprite(name), "color": color, "raycastTarget": False}}}


def veil(color):
    return {"rect": "stretch", "components": {"Image": {"color": color, "raycastTarget": False}}}


def text(words, size, box, at=(0, 0), **style):
    return {"template": "UI/Kit/Outlined", "with": {"text": words, "size": size, **style}, "rect": {"anchor": "center", "size": box, "position": at}}


# ---- particles. Without a `rate` or `bursts`, an emitter shows one particle.

def emitter(color, settings):
    if "rate" in settings:
        return {"color": color, "isLooping": "duration" not in settings, **settings}
    return {"color": color, "bursts": [[0, 1]], "lifetime": FOREVER, **settings}


def flat(name, color, at=(0, 0), look=None, **settings):
    """On a canvas."""
    shown = {"sprite": sprite(name), "isAdditive": True, **(look or {})}
    return {**group({}, at), "components": {"ParticleSystem": emitter(color, settings), "ParticleImage": shown}}


def spatial(name, color, at=(0, 0, 0), look=None, **settings):
    shown = {"sprite": sprite(name), "isAdditive": True, "sortingOrder": 5, **(look or {})}
    return {"position": at, "components": {"ParticleSystem": emitter(color, settings), "ParticleRenderer": shown}}


def in_colors(name, level, make):
    """One emitter for each of the level's colors; `make` gets a color and the number of them."""
    colors = PRISM if level.is_high else [level.color, level.light]
    return {f"{name}{index}": make(color, len(colors)) for index, color in enumerate(colors)}


def bloom(level, at=(0, 0), delay=0):
    """A burst of light on a canvas."""
    return group({
        "Flash": flat("glow", level.color, delay=delay, size=2200 + 700 * level.index, lifetime=0.6, alphaCurve=FADING),
        "Wave": flat("prism_ring" if level.is_high else "ring", "white" if level.is_high else level.light, delay=delay, size=2000,
                     lifetime=0.9, sizeCurve=SPREADING, alphaCurve=FADING),
        **in_colors("Sparks", level, lambda color, count: flat(
            "twinkle", color, delay=delay, bursts=[[0, (24 + 18 * level.index) // count]], shape="FAN", radius=60, speed=[500, 1900],
            drag=2.6, size=[40, 120], lifetime=[0.7, 1.3], sizeCurve=TWINKLING))}, at)
