"""An action as the client reads it: src/models/timeline/staged_action_asset.h."""
from dataclasses import dataclass, field

import effects
import sounds


@dataclass
class Motion:
    """One clip of a model's motion file."""
    clip: str
    seconds: float
    cues: dict = field(default_factory=dict)  # when each sound is heard, in seconds, by its name
    state_change: float = None  # when the monster takes on another look
    nocked: tuple = ()  # from when to when a bow's arrow is out of its quiver


@dataclass
class Actor:
    track: str  # "ライダー" or "モンスター"
    motions: str  # the file of its clips
    height: float  # meters; cameras and effects go by it
    length: float
    weapons: tuple = ()  # tracks

    @property
    def parent(self):
        return "RIDER" if self.track == "ライダー" else "MONSTER"


@dataclass
class Staging:
    """What a skill has beside its motion."""
    seconds: float
    shots: list
    effects: list
    path: dict = None  # of the skeleton's root, as a curve
    lights: list = field(default_factory=list)


def track(name, *clips):
    return {"name": name, "clips": list(clips)}


def clip(start, end, **kind):
    return {"start": round(start, 4), "duration": round(end - start, 4), **kind}


def action(actor, motion, staging=None):
    seconds = staging.seconds if staging else motion.seconds
    body = track(actor.track, clip(0, seconds, motion={"clip": f"{actor.motions}#{motion.clip}"}))
    tracks = [body, *map(track, actor.weapons)]
    if motion.nocked:
        stored = {"0": 1, str(motion.nocked[0]): 0, str(motion.nocked[1]): 1, "ease": "STEP"}
        tracks[-1]["clips"].append(clip(0, seconds, curves={"": {"isStorage": stored}}))
    if motion.state_change is not None:
        tracks.append(track("StateChange", clip(motion.state_change, seconds, stateChange={"targetType": "MONSTER"})))
    if staging:
        if staging.path:
            body["clips"].append(clip(0, seconds, easeIn=0.001, motion={"bones": {"null": {"position": staging.path}}}))
        tracks.append(track("プレイヤーカメラ", *(shot.clip(side=1) for shot in staging.shots)))
        tracks.append(track("エネミーカメラ", *(shot.clip(side=-1) for shot in staging.shots)))
        if staging.lights:
            tracks.append(track("Light", *staging.lights))
    tracks += [track(name, clip(0, seconds, control={})) for name in ("エフェクト用タイムライン", "サウンド用タイムライン")]

    placed = staging.effects if staging else []
    names = [f"{effect.kind}{number}" for number, effect in enumerate(placed)]
    effect_tracks = [track(name, clip(effect.start, seconds, control={})) for name, effect in zip(names, placed)]
    return {
        "motTimelineAsset": {"tracks": tracks},
        "efTimelineAsset": {"duration": seconds, "tracks": effect_tracks},
        "snTimelineAsset": sounds.timeline(actor, motion, seconds),
        "plEffectSettingAsset": {"effSetting": [effects.setting(*each, actor.parent) for each in zip(names, placed)]},
        "emEffectSettingAsset": "same",
    }
