"""The settings of each rider, beast and weapon."""

# A rider's strands, by the words of its line: joints, spring, inertia.
HAIR = {"ponytail": [(110, 0.05, 0.5)], "queue": [(110, 0.06, 0.45)], "long": [(110, 0.1, 0.3)],
        "braid": [(110, 0.08, 0.4)], "veil": [(110, 0.12, 0.25)],
        "twintails": [(130, 0.06, 0.45), (140, 0.06, 0.45)]}
CLOTHES = {"cape": [(120, 0.08, 0.35)], "muffler": [(120, 0.05, 0.5)]}

# For each body plan at size 1: width, height, length, how far the top of the head is above its bone, joints of the
# tail.
PLANS = {"four_legged": (1.2, 1.8, 2.1, 0.75, 4), "bird": (1.6, 2, 1.8, 0.65, 3),
         "jelly": (1.4, 1.2, 1.2, 0.55, 0), "golem": (2, 1.85, 1.1, 0.5, 0),
         "serpent": (1.4, 2, 2.8, 0.8, 6), "beetle": (1.4, 1.6, 1.8, 0.6, 0)}
SHADOW_WIDTH = 5.5  # of Shadow/Shadow at the scale 1
RAID_HEIGHT = 4.5
RING_DEPTH = 0.45  # how far below its origin Effect/Family/ring lies

DYES = ["FIRE", "WATER", "THUNDER", "ICE", "DRAGON"]  # the colors after NORMAL

# The saddle absorbs half of the tavrin's bucking, and stops doing so when it rolls over.
RIDE = {"mSaddleAngRatio": [0.5, 1, 0.5], "mRideAngLimitUp": 30, "mRideAngLimitDown": -30, "mRideAngLimitY": 90,
        "mRideAngLimitZ": 20, "mRideAngLimitOver": 35, "mRideAngSpeed": 0.1}
RIDER_SPHERES = [{"joint": 250, "at": [0, 0.3, 0], "radius": 0.28}, {"joint": 250, "at": [0, 0.8, 0], "radius": 0.45}]


def strand(first, spring, inertia, joints=3):
    return {"joints": list(range(first, first + joints)), "spring": spring, "inertia": inertia}


def states(base, effects_by_name):
    yield f"{base}_sc.states.json", [{"stateName": name} for name in effects_by_name]
    yield f"{base}_eff_sc.states.json", list(effects_by_name.values())
    yield f"{base}_snd_sc.states.json", []  # the sounds are in the motions that change the states


def rider(number, line):
    def chain(ending, kinds, sphere):
        strands = [strand(*each) for word in line["with"].split() for each in kinds.get(word, [])]
        return strands and {"name": f"pl_{number}_{ending}", "strands": strands, "spheres": [sphere]}

    chains = {"hairChainAsset": chain("hr", HAIR, {"joint": 4, "at": [0, 0.27, 0], "radius": 0.28}),
              "bodyChainAsset": chain("bd", CLOTHES, {"joint": 0, "at": [0, 0.05, 0], "radius": 0.15})}
    base = f"Rider/pl_{number}/Model/pl_{number}"
    yield f"{base}_ms.model.json", {name: each for name, each in chains.items() if each}
    yield from states(base, {"通常": []})
# Those that smoulder even in their usual state.
LORDS_AURAS = {"0105": "aura", "0106": "aura_gold", "0107": "aura_violet", "0108": "aura_violet", "0109": "aura_jade",
               "0110": "aura"}


def effect_places(plan, size):
    _, height, _, crown, _ = PLANS[plan]
    scale = round(max(height * size / 1.8, 0.8), 2)
    middle = 0.45 if plan == "jelly" else 0.2  # above the hips; a jelly has them on the ground
    body = {"id": "0", "isRelationType": True, "scale": [scale] * 3, "offset": [0, middle * size, 0.2 * size]}
    above = {**body, "id": "4", "offset": [0, crown * size, 0]}
    ground = {**body, "id": "null", "offset": [0, round(RING_DEPTH * scale + 0.04, 2), 0.1 * size]}
    return {"default": body, **{kind: above for kind in ("SLEEP", "FLASH", "PROVOKE", "CHARM")},
            **{kind: ground for kind in ("BUFF", "DEBUFF", "HEAL")}}


def colors(line, dyes):
    """The shader multiplies, so these are the factors that turn the beast's own coat and accent into each dye's."""
    def factor(dye, part):
        return [round(to / max(own, 1), 3) for to, own in zip(bytes.fromhex(dye[part]), bytes.fromhex(line[part]))] + [1]

    return [{"colR": factor(dye, "coat"), "colG": factor(dye, "accent")} for dye in [line, *map(dyes.get, DYES)]]


def beast(number, line, dyes):
    size, base = line.get("size", 1), f"Monster/mo_{number}/Model/mo_{number}"
    width, height, length, _, tail = PLANS[line["plan"]]
    size_type = "MANUAL" if size > 1.5 else "BIG" if size > 1.2 else "SMALL" if line["plan"] == "jelly" else "NORMAL"
    enemy = {"monsterSizeType": size_type, "shadeScale": round(size * (width + length) * 0.6 / SHADOW_WIDTH, 3),
             "monsterColorSettingAsset": colors(line, dyes)}
    if size_type == "MANUAL":
        enemy["battleMonsterPosOffset"] = [0, 0, -0.8]  # its nose in line with its neighbors'
    tavrin = {**enemy, "saddleName": "saddle001", "rideParameter": RIDE}
    if tail:
        chain = {"name": f"mo_{number}_tail", "strands": [{**strand(110, 0.14, 0.15, tail), "damping": 0.2, "radius": 0.15}]}
        enemy["tailChainAsset"] = chain
        tavrin["tailChainAsset"] = {**chain, "spheres": RIDER_SPHERES}
    raid_scale = round(RAID_HEIGHT / (height * size), 2)
    yield f"{base}_E_ms.model.json", enemy
    yield f"{base}_D_ms.model.json", tavrin
    yield f"{base}_R_ms.model.json", {**enemy, "monsterSizeType": "MANUAL", "monsterScale": raid_scale}
    span = width * (2.2 if "wings" in line.get("with", "").split() else 1)
    for variant, scale in {"R": raid_scale, **({"E": 1, "D": 1} if size_type == "MANUAL" else {})}.items():
        yield f"{base}_{variant}_cms.model.json", {"MonsterAtariSize": [round(each * size * scale, 2) for each in (span, height, length)]}

    places = effect_places(line["plan"], size)
    aura = {"_effectPrefab": "Effect/State/aura", "_effectTrans": {"bone": "null", "scale": places["default"]["scale"]}}
    yield f"{base}_EffSetting.effects.json", places
    lords = [{**aura, "_effectPrefab": f"Effect/State/{LORDS_AURAS[number]}"}] if number in LORDS_AURAS else []
    yield from states(base, {"通常": lords, "変化": [aura]})


def files(cast):
    for number, line in cast["riders"].items():
        yield from rider(number, line)
        yield f"Rider/pl_{number}/Model/pl_{number}_te.talkeffects.json", {}
    for number, line in cast["beasts"].items():
        yield from beast(number, line, cast["dyes"])
        yield f"Monster/mo_{number}/Model/mo_{number}_te.talkeffects.json", {}
    for name in cast["weapons"]:
        weapon, piece = name.split("/")
        base = f"Weapon/{weapon[:3]}/{weapon}/Model/{piece}"
        yield f"{base}_ms.model.json", {}
        yield from states(base, {"抜刀": []})
