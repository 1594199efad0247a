"""How riders and monsters move at home and in talks."""
import faces

RIDER_CLIPS = "Rider/Rider_Common/Motion/pl_motions"
MOODS = ("glad", "angry", "sad", "shock")
OBJECTION = 500


def way(to, blend=0.25):
    return {"to": to, "blend": blend}


def rider_home():
    wait = {"clip": f"{RIDER_CLIPS}#home_0", "loop": True}
    patterns = range(1, 13)
    states = {"Start": {"clip": f"{RIDER_CLIPS}#home_start", "then": way("HomeWait")},
              "HomeWait": {**wait, "on": {f"state = {n}": way(f"Pattern{n}") for n in patterns}}}
    for n in patterns:
        leave = {f"state < {n}": way("HomeWait"), f"state > {n}": way("HomeWait")}
        states[f"Pattern{n}"] = {"clip": f"{RIDER_CLIPS}#home_{n}", "on": leave, "then": way(f"Rest{n}")}
        states[f"Rest{n}"] = {**wait, "on": leave}
    return {"start": "Start", "states": states}


def rider_talk():
    states, by_number = {}, {OBJECTION: "objection"}
    for group in range(6):
        states[f"wait{group}"] = {"clip": f"{RIDER_CLIPS}#talk_wait_{group}", "loop": True}
        by_number.update(enumerate((f"wait{group}", *MOODS), start=10 * group))
    for mood in *MOODS, "objection":
        states[mood] = {"clip": f"{RIDER_CLIPS}#talk_{mood}", "then": way(f"{mood}Loop", 0.1)}
        states[f"{mood}Loop"] = {"clip": f"{RIDER_CLIPS}#talk_{mood}_loop", "loop": True}
    return {"start": "wait0", "states": states,
            "on": {f"isChange & state = {n}": way(state, 0.2) for n, state in by_number.items()}}


def with_face(body):
    return {"parameters": {"state": 0, "eyeID": -1, "mouthID": -1, "isLipSyncing": False},
            "layers": {"Base Layer": body, "Eye Layer": faces.eye_layer(), "Mouth Layer": faces.mouth_layer()}}


def monster_home(clips):
    sleep, wake = {"state = 2": way("SleepStart")}, {"state < 2": way("SleepEnd")}
    return {"parameters": {"state": 1}, "start": "default", "states": {
        "default": {"clip": f"{clips}#home_wait", "on": {"state = 2": "Sleep", "state < 2": "HomeWait"}},
        "HomeWait": {"clip": f"{clips}#home_wait", "loop": True, "on": {**sleep, "isSearch": way("Search")}},
        "Search": {"clip": f"{clips}#home_search", "on": sleep, "then": way("HomeWait")},
        "SleepStart": {"clip": f"{clips}#sleep_start", "then": way("Sleep")},
        "Sleep": {"clip": f"{clips}#sleep_loop", "loop": True, "on": wake},
        "SleepEnd": {"clip": f"{clips}#sleep_end", "then": way("HomeWait")}}}


def monster_talk(clips):
    return {"parameters": {"state": 0}, "on": {"isChange": way("TalkWait")},
            "states": {"TalkWait": {"clip": f"{clips}#home_wait", "loop": True}}}


def files(cast):
    for gender in "fm":
        base = f"Rider/Rider_Common/{gender}/data/Animator/pl_{gender}_anim"
        yield f"{base}_home.animation.json", with_face(rider_home())
        yield f"{base}_talk.animation.json", with_face(rider_talk())
    for number in cast["beasts"]:
        base, clips = f"Monster/mo_{number}/data/Animator/mo_{number}", f"Monster/mo_{number}/Motion/mo_{number}_motions"
        yield f"{base}_home.animation.json", monster_home(clips)
        yield f"{base}_talk.animation.json", monster_talk(clips)
