"""The motions and skills that all riders share."""
import stagings
from actions import Actor, Motion, action

FOLDER = "Rider/Rider_Common"
HEIGHT, LENGTH = 1.6, 0.7
MAIN, BOTH = ("メイン武器",), ("メイン武器", "サブ武器")

# By weapon type: its code, the weapon whose attacks it borrows, and what the rider holds.
WEAPONS = {
    0: ("two", "two", MAIN), 1: ("one", "one", BOTH), 2: ("ham", "ham", MAIN), 3: ("lan", "lan", BOTH),
    4: ("hbg", "hbg", MAIN), 6: ("lbg", "lbg", MAIN), 7: ("swo", "swo", BOTH), 9: ("gun", "lan", BOTH),
    10: ("bow", "bow", BOTH), 11: ("sou", "sou", BOTH), 12: ("hue", "hue", MAIN),
}
RANGED = {"bow": 0.6, "hue": 0.1, "lbg": 0, "hbg": 0}  # how high the rider has jumped when it shoots
HEIGHT_CLASSES = range(6)
PERSONALITIES = range(6)
CHEER = 1.9  # by then, the last shot of a victory has begun

SHARED = {
    "2100": Motion("fall", 1.4, {"cry": 0, "thud": 0.8}),
    "2200": Motion("ail_start", 0.6),
    "2205": Motion("ail_loop", 2),
    "2210": Motion("ail_damage", 0.6, {"hurt": 0}),
    "2220": Motion("ail_fall", 1.2, {"cry": 0, "thud": 0.6}),
    "2230": Motion("ail_end", 0.6),
    "2240": Motion("ail_end", 0.6),
    **{f"410{height}": Motion("mount", 1.2, {"jump": 0.1, "land": 0.95}) for height in HEIGHT_CLASSES},
    **{f"020{height}": Motion("ride_attack", 2.6) for height in HEIGHT_CLASSES},  # begins with a tag skill
}


def rider(weapons):
    return Actor("ライダー", f"{FOLDER}/Motion/pl_motions", HEIGHT, LENGTH, weapons)


def battle_motion(who, number, motion, weapons=BOTH):
    return f"{FOLDER}/{who}/data/timeline/btl/{number}/tl_pl_{who}_btl_{number}.action.json", action(rider(weapons), motion)


def skills(code, like, actor):
    cues = {"gather": 0.1, "shout": stagings.HIT - 0.3, "release": stagings.HIT}
    staging = stagings.shot(actor, RANGED[like]) if like in RANGED else stagings.strike(actor)
    nocked = (0.95, stagings.HIT) if code == "bow" else ()
    attack = action(actor, Motion(f"skill_{like}", stagings.SKILL_SECONDS, cues, nocked=nocked), staging)
    blessing = action(actor, Motion("bless", stagings.BLESSING_SECONDS, {"gather": 0.1, "bless": stagings.PEAK}),
                      stagings.blessing(actor))
    folder = f"{FOLDER}/com/data/timeline/waza/{code}"
    yield f"{folder}/1001/tl_pl_com_{code}_1001.action.json", attack
    yield f"{folder}/2001/tl_pl_com_{code}_2001.action.json", blessing
    if code == "swo":  # the attack by which a device's speed is measured
        yield f"{folder}/1000/tl_pl_com_waza_swo_1000.action.json", attack


def files():
    for number, motion in SHARED.items():
        yield battle_motion("com", number, motion)
    for kind, (code, like, held) in WEAPONS.items():
        yield battle_motion("com", f"01{kind:02}", Motion(f"wait_{code}", 2), held)
        attack = Motion(f"attack_{like}", 1.8, {"shout": 0.7, "swing": 0.9}, nocked=(0.55, 1) if code == "bow" else ())
        yield battle_motion("com", f"04{kind:02}", attack, held)
        yield battle_motion("com", f"09{kind:02}", Motion(f"command_{code}", 2), held)
        yield from skills(code, like, rider(held))
    for gender in "fm":
        yield battle_motion(gender, "2000r", Motion("damage", 0.8, {"hurt": 0}))
        yield battle_motion(gender, "2000l", Motion("damage", 0.8, {"hurt": 0}))
        for personality in PERSONALITIES:
            yield battle_motion(gender, f"310{personality}", Motion(f"win_{personality}", 2.4, {"cheer": CHEER}))
