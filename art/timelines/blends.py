"""How many frames, of 30 a second, a motion takes to come in over the one before it."""
import riders

FOLDER = "Assets/BundlizeTarget"
NO_MOTION = "-"  # as the last of a chain: an empty name would fit every motion


def rules(model, *blends):
    return {"ModelName": model, "BlendDatas": [
        {"SrcMotionName": source, "DestMotionName": destination, "LastMotionName": NO_MOTION, "SrcBlendTimeOut": 0,
         "DestBlendTimeIn": frames, "DestBlendTimeOut": 0, "LastBlendTimeIn": 0}
        for source, destination, frames in blends]}


def files():
    timelines = f"{FOLDER}/Rider/Rider_Common/com/data/timeline"
    for code, like, _ in riders.WEAPONS.values():
        settle = 10 if like in ("two", "lan") else 7  # heavy weapons come to rest slowly
        yield f"{timelines}/waza/{code}/tl_mot_blend.json", rules(code, ("", "btl_04", 4), ("btl_04", "btl_01", settle))
    yield f"{timelines}/tl_mot_blend_common.json", rules(
        "pl_com", ("", "btl_410", 0), ("btl_410", "btl_020", 4), ("", "btl_020", 0), ("", "btl_2000", 2),
        ("", "btl_2210", 2), ("", "btl_2100", 3), ("", "btl_2220", 3), ("", "", 7))
    yield f"{FOLDER}/Monster/tl_mot_blend.json", rules(
        "mo", ("", "btl_200", 2), ("", "btl_2011", 2), ("", "btl_21", 3), ("", "btl_0400", 4), ("", "", 7))
