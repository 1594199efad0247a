"""The motions, skills and cut-ins of every tavrin and enemy."""
from dataclasses import replace

import stagings
from actions import Actor, Motion, action

# Height and length of each body plan at size 1; for a jelly, the length to which it stretches.
PLANS = {"four_legged": (1.6, 1.7), "bird": (1.7, 1.5), "jelly": (1.5, 1.1), "golem": (1.8, 1.4),
         "serpent": (1.8, 2), "beetle": (1.5, 1.7)}
RIDER_ABOVE = 0.6  # how much taller a tavrin is with its rider
FIRST_ENEMY = "0100"

BATTLE = {
    "0003": Motion("win", 2.4, {"roar": 0.6}),
    "0005": Motion("change_on", 2, {"roar": 0.8}, state_change=0.8),
    "0006": Motion("change_end", 1.2, state_change=0.5),
    "0011": Motion("wait", 2),
    "0012": Motion("ail_wait", 2),
    "0400": Motion("attack", 1.8, {"growl": 0.3, "swing": 0.9}),
    "2001": Motion("damage_s", 0.6, {"hurt": 0}),
    "2002": Motion("damage_l", 1, {"hurt": 0}),
    "2011": Motion("wince_start", 0.8, {"hurt": 0}),
    "2101": Motion("fall", 1.4, {"cry": 0, "thud": 0.8}),
    "2102": Motion("dead", 1),
    "2111": Motion("fall", 1.4, {"cry": 0, "thud": 0.8}, state_change=0.8),
    "2201": Motion("wince_loop", 2),
    "2202": Motion("wince_end", 0.8),
    "2210": Motion("refresh", 0.8),
    "2211": Motion("paralysis_start", 0.5),
    "2212": Motion("paralysis_loop", 1),
    "2216": Motion("sleep_start", 1.2),
    "2217": Motion("sleep_loop", 3),
    "2218": Motion("sleep_end", 1),
}
ATTACK_CUES = {"gather": 0.1, "growl": stagings.HIT - 0.3, "release": stagings.HIT}
STRIKE = Motion("skill_strike", stagings.SKILL_SECONDS, ATTACK_CUES)
SHOT = Motion("skill_shot", stagings.SKILL_SECONDS, ATTACK_CUES)
BLESSING = Motion("skill_bless", stagings.BLESSING_SECONDS, {"gather": 0.1, "bless": stagings.PEAK})


def files_of(number, beast):
    height, length = (meters * beast.get("size", 1) for meters in PLANS[beast["plan"]])
    alone = Actor("モンスター", f"Monster/mo_{number}/Motion/mo_{number}_motions", height, length)
    tag = replace(alone, height=height + RIDER_ABOVE)
    folder = f"Monster/mo_{number}/data/timeline"

    battle = {name: action(alone, motion) for name, motion in BATTLE.items()}
    skills = {"m_1011": action(alone, STRIKE, stagings.strike(alone)),
              "m_1021": action(alone, SHOT, stagings.shot(alone)),
              "m_2011": action(alone, BLESSING, stagings.blessing(alone))}
    if number < FIRST_ENEMY:
        battle["4100"] = action(tag, Motion("cutin_ride", 1.2), stagings.mounting(tag))
        battle["4000"] = action(tag, Motion("cutin", 1.6), stagings.roar(tag))
        skills["t_4101"] = action(tag, STRIKE, stagings.strike(tag))
        skills["t_4201"] = action(tag, BLESSING, stagings.blessing(tag))
    else:
        escape = action(alone, Motion("win", 2.4, {"roar": 0.6}), stagings.farewell(alone, 2.4, flees=True))
        defeat = action(alone, BATTLE["2101"], stagings.farewell(alone, 2.4, flees=False))
        for name, end in {"2121": escape, "2122": escape, "2131": defeat, "2132": defeat}.items():
            yield f"{folder}/dragon/{name}/tl_mo_{number}_dragon_{name}.action.json", end
    for name, content in battle.items():
        yield f"{folder}/btl/tl_mo_{number}_btl_{name}.action.json", content
    for name, content in skills.items():
        yield f"{folder}/waza/{name}/tl_mo_{number}_waza_{name}.action.json", content


def files(beasts):
    for number, beast in beasts.items():
        yield from files_of(number, beast)
