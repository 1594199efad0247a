"""Riders' faces. Cells are (column, row) of the atlases in art/models/README.md."""
import json
import struct

CLIPS = "Rider/Rider_Common/Motion/pl_faces"

# Eyes and mouth. Mouths of the first three columns and six rows can talk.
USUAL = {"WAIT": ((0, 0), (0, 0)), "GLAD": ((3, 1), (2, 2)), "ANGRY": ((1, 0), (1, 1)), "SAD": ((2, 0), (2, 3)),
         "SHOCK": ((3, 2), (0, 2))}
RESERVED = {"GLAD": ((0, 0), (2, 0)), "ANGRY": ((1, 0), (1, 0)), "SAD": ((2, 7), (2, 3)), "SHOCK": ((3, 2), (0, 1))}
GENTLE = {"WAIT": ((0, 0), (2, 0)), "GLAD": ((3, 1), (2, 1)), "ANGRY": ((1, 0), (1, 0))}
LOUD = {"GLAD": ((3, 1), (0, 5)), "ANGRY": ((1, 0), (1, 2))}
PROUD = {"GLAD": ((1, 0), (2, 1)), "SAD": ((2, 3), (2, 3))}
PERSONALITIES = {"f": [{}, RESERVED, GENTLE, LOUD, PROUD, LOUD], "m": [GENTLE, RESERVED, GENTLE, LOUD, PROUD, RESERVED]}

BLINK = [(0, 1), (0.04, 2), (0.12, 1), (0.17, 1)]  # seconds and row
SPEECH = [1, 2, 1, 0, 1, 2, 2, 1, 0, 1, 1, 0, 1]  # shut, half or wide open, for a syllable's part each
SPEECH_STEP = 0.075
MOUTH_KINDS = range(6)


def eye_position(column, row):
    return [-2.5 * column, -1.25 * row]


def mouth_scale(column, row):
    return [25 * column, 12.5 * row]


def eye_layer():
    return {"start": "Open", "on": {"isBlink": "Blink", "isEyeChange": "Open"},
            "states": {"Open": {}, "Blink": {"clip": f"{CLIPS}#blink", "then": "Open"}}}


def mouth_layer():
    """A mouth that is left to the motion (-1) takes only its rows from the first kind."""
    def holds(kind):
        return f"isLipSyncing & mouthID > {3 * kind - 1 if kind else -2} & mouthID < {3 * kind + 3}"

    return {"start": "Still", "on": {"!isLipSyncing": "Still", **{holds(kind): f"Talk{kind}" for kind in MOUTH_KINDS}},
            "states": {"Still": {}, **{f"Talk{kind}": {"clip": f"{CLIPS}#talk_{kind}", "loop": True} for kind in MOUTH_KINDS}}}


def glb(clips):
    """Binary glTF of clips that each step one property of the face bone through (seconds, [x, y, z])."""
    data, views, accessors, animations = b"", [], [], []

    def add(numbers, count, kind, **limits):
        nonlocal data
        views.append({"buffer": 0, "byteOffset": len(data), "byteLength": 4 * len(numbers)})
        data += struct.pack(f"<{len(numbers)}f", *numbers)
        accessors.append({"bufferView": len(views) - 1, "componentType": 5126, "count": count, "type": kind, **limits})
        return len(accessors) - 1

    for name, (path, keys) in clips.items():
        times = [time for time, _ in keys]
        sampler = {"input": add(times, len(keys), "SCALAR", min=times[:1], max=times[-1:]), "interpolation": "STEP",
                   "output": add([number for _, value in keys for number in value], len(keys), "VEC3")}
        animations.append({"name": name, "samplers": [sampler], "channels": [{"sampler": 0, "target": {"node": 0, "path": path}}]})
    text = json.dumps({"asset": {"version": "2.0"}, "scene": 0, "scenes": [{"nodes": [0]}], "nodes": [{"name": "_j200"}],
                       "buffers": [{"byteLength": len(data)}], "bufferViews": views, "accessors": accessors,
                       "animations": animations}).encode()
    text += b" " * (-len(text) % 4)
    chunks = struct.pack("<I4s", len(text), b"JSON") + text + struct.pack("<I4s", len(data), b"BIN\0") + data
    return struct.pack("<4sII", b"glTF", 2, 12 + len(chunks)) + chunks


def files():
    clips = {"blink": ("translation", [(time, [*eye_position(0, row), 0]) for time, row in BLINK])}
    for kind in MOUTH_KINDS:
        clips[f"talk_{kind}"] = "scale", [(step * SPEECH_STEP, [*mouth_scale(kind % 3, kind // 3 * 3 + opening), 1])
                                          for step, opening in enumerate(SPEECH)]
    yield f"{CLIPS}.glb", glb(clips)
    for gender, personalities in PERSONALITIES.items():
        for number, own in enumerate(personalities):
            preset = {face: {"eyeUV": eye_position(*eyes), "mouthUV": mouth_scale(*mouth)}
                      for face, (eyes, mouth) in {**USUAL, **own}.items()}
            yield f"Rider/Rider_Common/{gender}/data/Animator/pl_{gender}_anim_{number:03}_fa.faces.json", preset
