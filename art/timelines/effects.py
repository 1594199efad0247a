"""The effects of skills, in the colors and shapes of every attribute. Each is made for an actor 1.6 m tall."""
from dataclasses import dataclass

FOLDER = "Effect/Skill"
USUAL_HEIGHT = 1.6

# The tint, and the picture of the flying pieces.
ATTRIBUTES = {
    "NONE": ("#ffd060", "twinkle"), "NORMAL": ("#ffc030", "twinkle"), "NO_ATTR": ("#ffd060", "twinkle"),
    "FIRE": ("#ff6a20", "flame"), "WATER": ("#38a0ff", "drop"), "THUNDER": ("#ffe030", "bolt"),
    "ICE": ("#88e0ff", "shard"), "DRAGON": ("#b050f0", "flame"),
    "BUFF": ("#ff9040", "arrow"), "DEBUFF": ("#8860e0", "puff"), "HEAL": ("#60e890", "plus"),
}
GROW_AND_GO = {"0": 0, "0.2": 1, "0.7": 1, "1": 0}
SHRINK = {"0": 1, "1": 0, "ease": "IN"}


@dataclass
class Placed:
    kind: str
    start: float
    offset: tuple  # from the bone
    size: float  # the height of the actor that it is made for
    bone: str = "-1"  # the skeleton's root


def emitter(sprite, look=None, **system):
    return {"components": {"ParticleSystem": system,
                           "ParticleRenderer": {"sprite": f"Effect/Common/Atlas/{sprite}", **(look or {})}}}


def family(name, scale, **system):
    """One of the usual effects; a white tint lets it take the skill's."""
    return {"template": f"Effect/Family/{name}", "scale": [scale] * 3,
            "components": {"ParticleSystem": {"tint": "#ffffff", **system}}}


def gather(piece):
    streaks = {"facing": "VELOCITY", "aspect": 3, "stretch": 0.05}
    return {
        "Streaks": emitter("streak", streaks, duration=0.9, rate=45, shape="FAN", radius=1.5, speed=-4, lifetime=0.3,
                           size=[0.04, 0.08], tintPart=[0.3, 1], sizeCurve=GROW_AND_GO),
        "Pieces": emitter(piece, duration=0.9, rate=16, shape="CIRCLE", radius=0.9, speed=-0.6, orbit=260,
                          drift=[0, 0.5, 0], lifetime=0.6, size=[0.16, 0.28], sizeCurve=GROW_AND_GO),
        "Glow": emitter("glow", {"isAdditive": True}, bursts=[[0, 1]], lifetime=1.25, size=2.2, color="#ffffffa0",
                        sizeCurve={"0": 0.2, "0.85": 1, "1": 0.3}, alphaCurve={"0": 0, "0.8": 1, "1": 0}),
    }


def burst(piece):
    return {"Pieces": emitter(piece, {"towardCamera": 0.6}, bursts=[[0, 18]], radius=0.2, speed=[3, 7], drag=4, gravity=1,
                              lifetime=[0.55, 0.95], size=[0.25, 0.5], rotation=[-35, 35], sizeCurve=SHRINK)}


def bolt(piece):
    flight = {"drift": [0, 0, 7], "bursts": [[0, 1]], "lifetime": 0.9}
    stream = emitter(piece, duration=0.55, rate=90, shape="CONE", radius=0.1, angle=11, speed=[5, 8], lifetime=[0.4, 0.7],
                     size=[0.25, 0.5], rotation=[-30, 30], tintPart=[0.6, 1], sizeCurve=GROW_AND_GO)
    return {"Flash": family("spark", 0.55),
            "Glow": emitter("glow", {"isAdditive": True}, size=2, **flight),
            "Core": emitter("burst", {"sortingOrder": 2}, size=0.9, spin=900, tintPart=0.3, **flight),
            "Stream": {"rotation": [90, 0, 0], **stream}}


def circle(piece):
    sigil = {"mesh": "Ground", "facing": "EMITTER"}
    return {"Sigil": emitter("sigil", sigil, bursts=[[0, 1]], lifetime=2.3, size=2.1, spin=50,
                             sizeCurve={"0": 0.3, "0.2": 1, "ease": "OUT"}, alphaCurve=GROW_AND_GO),
            "Motes": emitter("twinkle", duration=1.4, rate=22, shape="CIRCLE", radius=0.85, orbit=120, drift=[0, 1.3, 0],
                             lifetime=[0.7, 1.1], size=[0.1, 0.24], tintPart=[0.2, 0.9], sizeCurve=GROW_AND_GO)}


def radiance(piece):
    return {"Ring": {**family("ring", 0.9), "position": [0, 0.41, 0]},
            "Pieces": emitter(piece, duration=0.5, rate=40, shape="CIRCLE", radius=0.8, speed=[0.1, 0.6],
                              drift=[0, 2.6, 0], lifetime=[0.6, 0.9], size=[0.18, 0.34], sizeCurve=GROW_AND_GO)}


def slash(_):
    return {"Slash": family("slash", 0.8)}


def dust(_):
    return {"Puffs": emitter("puff", bursts=[[0, 10]], shape="CIRCLE", radius=0.4, speed=[1.5, 3], drag=4,
                             drift=[0, 0.35, 0], lifetime=[0.45, 0.75], size=[0.3, 0.55], spin=[-40, 40], isInWorld=True,
                             color="#f4ecdcd0", tintPart=0, sizeCurve={"0": 0.4, "0.25": 1, "1": 0})}


KINDS = {kind.__name__: kind for kind in (gather, burst, bolt, circle, radiance, slash, dust)}
COLORLESS = {"dust"}


def variants(kind):
    return ["NORMAL"] if kind in COLORLESS else ATTRIBUTES


def setting(track_name, placed, parent):
    return {
        "trackName": track_name, "parentType": parent, "isBase": placed.kind in COLORLESS,
        "effSettingBase": {"id": placed.bone, "offset": [round(value, 3) for value in placed.offset],
                           "scale": [round(placed.size / USUAL_HEIGHT, 3)] * 3},
        "timelineEffectObjectList": [{"attr": attr, "effectPrefab": f"{FOLDER}/{placed.kind}_{attr.lower()}"}
                                     for attr in variants(placed.kind)],
    }


def files():
    for name, kind in KINDS.items():
        for attr in variants(name):
            tint, piece = ATTRIBUTES[attr]
            root = {"components": {"ParticleSystem": {"tint": tint}}, "children": kind(piece)}
            yield f"{FOLDER}/{name}_{attr.lower()}.json", root
