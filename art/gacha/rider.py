"""The second set, once for each rider: a star lands on the shrine's floor, and the rider steps out of its light."""
from parts import *

LANDING, WHITE, WAZA, WAZA_FADE, CARD = 1, 1.55, 1.85, 2.3, 2.75
NAMED, HOLD, END = CARD + 1.5, CARD + 2.3, CARD + 2.65
RAISED = [], [0.62], [0.5, 0.76]  # when the falling star takes the next level's color
GONE = END + 0.3  # a long frame may pass the end of a card that is held
LENGTH = END + 12  # the controller counts the last twelve seconds as idle
EVENT = "GachaTimelineEventPlayableAsset"
FLOOR = {"mesh": "Ground", "facing": "EMITTER"}


def gloom(level):
    """Darkens floor and scenery, so that light shows."""
    shade = {"isAdditive": False, "sortingOrder": -5}
    return {"Floor": spatial("blob", level.dark + "d8", (0, 0.02, 0), FLOOR | shade, size=22),
            "Back": spatial("blob", level.dark + "b8", (0, 2, -6), shade | {"sortingOrder": -6}, size=30)}


def circle(level):
    return {"Pool": spatial("glow", level.color, (0, 0.03, 0), FLOOR, size=4.6),
            "Dial": spatial("dial", level.light, (0, 0.04, 0), FLOOR, size=3, spin=20),
            "Sigil": spatial("sigil", level.color, (0, 0.05, 0), FLOOR, size=2.1, spin=-30)}


def star(level):
    return {"Glow": spatial("glow", level.color, size=3), "Core": spatial("twinkle", "white", size=1.5, spin=300),
            "Flare": spatial("ring", level.light, size=3.6, lifetime=0.3, sizeCurve=SPREADING, alphaCurve=FADING),
            **in_colors("Trail", level, lambda color, count: spatial(
                "twinkle", color, rate=150 / count, isInWorld=True, radius=0.18, speed=[0, 0.7], size=[0.2, 0.6], lifetime=0.55, sizeCurve=FADING))}


def landing(level):
    """Every star begins in the low color: until it lands, it may still be raised."""
    begins = [0, *RAISED[level.index]]
    forms = list(zip(LEVELS, begins, [at + 0.05 for at in begins[1:]] + [WAZA]))  # each outlasts the next one's first frame
    parts = {"Star": star, "Gloom": gloom, "Circle": circle}
    tracks = [track(part, control(f"{part}/{each.name}", start, end)) for each, start, end in forms for part in parts]
    moved = {"Star": {"position": keys((0.1, (1.7, 6.2, -2)), (LANDING, (0, 0.25, 0)), ease="IN"), "scale": keys((LANDING, 1), (LANDING + 0.3, 0.6))},
             "Circle": {"scale": keys((0, 0.5), (LANDING, 0.7), (LANDING + 0.15, 1.25), (WAZA, 1.1))}}
    heard = [(0.15, "meteor"), *((at, "bloom", index) for index, at in enumerate(begins[1:])), (LANDING, "landing"),
             (LANDING + 0.05, "bloom", level.index)] + [(1.3, "toll", 2)] * level.is_high
    return sequence(WAZA, [curves(WAZA, moved), *tracks, sounds(*heard)],
                    {part: {"children": {each.name: hidden(make(each)) for each, _, _ in forms}} for part, make in parts.items()})


def impact(level):
    ring = ("prism_ring", "white") if level.is_high else ("ring", level.light)
    return {"Waves": spatial(*ring, (0, 0.08, 0), FLOOR, bursts=[[0.14 * index, 1] for index in range(level.index + 1)], size=8, lifetime=0.7,
                             sizeCurve=SPREADING, alphaCurve=FADING),
            "Canvas": canvas(12, {"Flash": flat("glow", level.light, (0, -380), size=2000, lifetime=0.35, alphaCurve=FADING)}),
            **in_colors("Sparks", level, lambda color, count: spatial(
                "twinkle", color, bursts=[[0, (30 + 25 * level.index) // count]], shape="CONE", angle=55, speed=[3, 8], drag=2.5, size=[0.15, 0.45],
                lifetime=[0.6, 1], sizeCurve=TWINKLING))}


def pillar(level):
    tube, growing = {"mesh": "Tube", "facing": "EMITTER"}, {"0": 0.3, "0.3": 0.8, "1": 1.3}
    return {"Outer": spatial("beam", level.color, look=tube | {"aspect": 3.5}, size=1.9, spin=200, lifetime=1, sizeCurve=growing),
            "Inner": spatial("beam", level.light, look=tube | {"aspect": 9}, size=0.9, spin=-260, lifetime=1, sizeCurve=growing),
            "Rays": spatial("prism_rays" if level.is_high else "rays", "white" if level.is_high else level.color, (0, 0.9, 0), {"towardCamera": 2.5},
                            delay=0.2, size=3 + 2 * level.index, spin=50, lifetime=0.9, sizeCurve=SPREADING)}


def aura(level):
    rays = ("prism_rays", "white") if level.is_high else ("rays", level.color)
    return {**circle(level),
            "Rays": spatial(*rays, (0, 1.25, -2.4), {"sortingOrder": -3}, size=5.5 + 1.5 * level.index, spin=9),
            "Glow": spatial("glow", level.color, (0, 1.2, -2.3), {"sortingOrder": -2}, size=4.4),
            "Haze": spatial("glow", level.color, (0, 0.03, -2.3), FLOOR, size=7),  # where the floor cuts the rays off
            **in_colors("Motes", level, lambda color, count: spatial(
                "twinkle", color, rate=(10 + 9 * level.index) / count, shape="CIRCLE", radius=1.25, drift=[0, 1, 0], orbit=35, size=[0.08, 0.24],
                lifetime=[1.5, 3], sizeCurve=TWINKLING))}


def spotlight(level):
    """Around the rider who shows a skill. The skill's camera looks from any side."""
    motes = in_colors("Motes", level, lambda color, count: spatial(
        "twinkle", color, rate=60 / count, shape="CIRCLE", radius=1.7, drift=[0, 1.6, 0], orbit=50, size=[0.1, 0.26], lifetime=[1, 2],
        sizeCurve=TWINKLING))
    waves = spatial("prism_ring", "white", (0, 0.08, 0), FLOOR, rate=1.2, size=9, lifetime=1.4, sizeCurve=SPREADING, alphaCurve=FADING)
    return hidden({"Floor": gloom(level)["Floor"], **circle(level), "Waves": waves, **motes})


def glitter(level):
    falling = in_colors("Falling", level, lambda color, count: flat(
        "twinkle", color, (0, 700), rate=(1 + 8 * level.index) / count, shape="BOX", box=[1100, 1000, 0], drift=[0, -220, 0], size=[30, 70],
        lifetime=2, sizeCurve=TWINKLING))
    return {"Canvas": canvas(12, {"Bloom": bloom(level), **falling})}


def card(level):
    seconds, count = GONE - CARD, level.index + 3
    pops = [NAMED - CARD - 0.3 - 0.15 * (count - 1 - index) for index in range(count)]
    stars = {f"Star{index}": picture("star", 124, at=((index - (count - 1) / 2) * 124, 68)) for index in range(count)}
    moved = {f"Canvas/Plate/Star{index}": {"scale": keys((at - 0.1, 3), (at, 0.85), (at + 0.12, 1)), "alpha": keys((at - 0.1, 0), (at - 0.03, 1)),
                                            "rotation": keys((at - 0.1, -70), (at, 0))} for index, at in enumerate(pops)}
    name = f"_resultNameText{level.index}"
    moved |= {"Canvas/Plate/Ribbon": {"scale": keys((0.3, (1, 0)), (0.6, (1, 1)), ease="OUT"), "alpha": keys((0.3, 0), (0.5, 1))},
              f"Canvas/Plate/{name}": {"alpha": keys((0.45, 0), (0.7, 1)), "scale": keys((0.45, 1.5), (0.75, 1), ease="OUT")}}
    ribbon = group({"Band": picture("band", (1400, 290), level.dark + "e8"), "Light": picture("glow", (1000, 200), level.color + "90", (0, -50)),
                    "Top": picture("band", (1100, 5), level.light, (0, 145)), "Bottom": picture("band", (1100, 5), level.light, (0, -145))})
    plate = group({"Ribbon": ribbon, name: text("", 104, (860, 140), (0, -62), color="white", outline=8, outlineColor=level.dark), **stars}, (0, -750))
    children = {**gloom(level), "Rider": {"position": [0, 0, -0.2], "rotation": [0, -14, 0]}}
    front, heard = {"Plate": plate}, [(0, "sparkle"), *((at, "star", index) for index, at in enumerate(pops))]
    if level.is_high:
        picture_of_city = {"primitive": "Quad", "sortingOrder": -1, "material": {"shader": "velden/VFX_Alpha", "isDoubleSided": True}}
        children["Window"] = {"position": [0, 1.55, -2.2], "children": {
            "_result05CityImage": {"rotation": [0, 180, 0], "scale": [2.5, 2.5, 2.5], "components": {"MeshRenderer": picture_of_city}},
            "Frame": spatial("dial", level.light, (0, 0, 0.05), size=3.2, spin=-6)}}
        front["Cutin"] = cutin_band(level)
        moved |= {"Window": {"scale": keys((0.6, 0), (1.2, 1), ease="OUT")},
                  "Canvas/Cutin": {"rotation": 9, "scale": keys((0, (1, 1)), (0.78, (1, 1)), (0.95, (1, 0)))},
                  "Canvas/Cutin/Band/_resultRiderCutin": {"position": keys((0, (700, -150)), (0.25, (50, -150)), (0.95, (-50, -150)), ease="OUT")}}
        heard.append((0.05, "cutin"))
    return sequence(seconds, [curves(seconds, moved), sounds(*heard)], {**children, "Canvas": canvas(13, front)})


def cutin_band(level):
    lines = flat("streak", "#ffffffb0", look={"facing": "VELOCITY", "aspect": 22}, rate=60, bursts=[[0, 16]], duration=1, shape="BOX",
                 box=[2000, 940, 0], drift=[-3000, 0, 0], size=[14, 34], lifetime=0.4, alphaCurve=TWINKLING)
    band = group({"Glow": picture("glow", (2000, 1300), level.light), "Lines": lines, "_resultRiderCutin": group({}, size=(1250, 1250))}, size=(1500, 1000))
    band["components"] = {**veil(level.color)["components"], "Mask": {}}
    edges = {f"Edge{index}": picture("band", (2400, 16), at=(0, y)) for index, y in enumerate((500, -500))}
    return group({"Band": band, **edges}, (0, -30))  # it hides the model down to its feet


def cutin(number):
    return {"template": "UI/Kit/Icon", "with": {"sprite": f"Rider/pl_{number}/Full2D/Atlas/full_pl_{number}"}, "rect": "stretch"}


def second_set():
    # The screen stays white from the landing to the card, except in the showcase, whose track lifts the white.
    whiten = {"Front/Veil/White": {"alpha": keys((0, 0), (0.25, 1))}}
    to_card = {"Front/Veil/White": {"alpha": keys((CARD - WAZA_FADE + 0.03, 1), (CARD - WAZA_FADE + 0.3, 0))}}
    lifted = {"Front/Veil": {"alpha": keys((WAZA + 0.02, 1), (WAZA + 0.08, 0), (WAZA_FADE, 0), (CARD - 0.1, 1))},
              "Spotlight": {"active": {"0": False, f"{WAZA:.3f}": True, f"{CARD - 0.06:.3f}": False}}}
    shake = [(LANDING + 0.04 * step, (0, 8.5 + (-1) ** step * (1.2 - 0.2 * step), 180)) for step in range(1, 7)]
    tracks = [
        track("fade", clip("Gacha_00_fadeout", WHITE, WAZA, "curves", whiten), clip("Gacha_00_fadeout2", WAZA_FADE, END, "curves", to_card)),
        track("03_Kanpai_03", control("_kanpai0", 0, WAZA, "Gacha_03_Kanpai_03")),
        track("04_Riderwaza", clip("Gacha_04_waza", 0, CARD, "curves", lifted)),
        track("04_Riderwaza_Playable", event(EVENT, WAZA, CARD - 0.05)),
        track("05_RiderResult_05", control("_result0", CARD, GONE, "Gacha_05_RiderResult_05")),
        track("05_RiderResult_Playable", event(EVENT, CARD, GONE)),
        track("jingle", event("jingle", NAMED - 0.2, NAMED - 0.2)),
        track("skip", event("skip1", 0, WHITE + 0.25), event("skip2", WAZA, CARD - 0.05), event("skip3", CARD, NAMED), event("skip4", NAMED, HOLD)),
        curves(END, {
            "Camera": {"position": keys((0, (0, 2.6, 9)), (LANDING, (0, 2.5, 8)), (WAZA, (0, 1.9, 6)), (CARD, (0, 0.9, 3.6)), (CARD + 0.9, (0, 1.3, 4.7)),
                                        (END, (0, 1.3, 4.4))),
                       "rotation": keys((0, (0, -4, 180)), (LANDING, (0, 8.5, 180)), *shake, (CARD, (0, -1, 180)), (CARD + 0.9, (0, 5.6, 180)))},
            "Front/Dark": {"alpha": keys((0.14, 1), (0.35, 0), (HOLD + 0.1, 0), (END - 0.03, 1))}})]
    children = {"Camera": camera(-2), "Spotlight": spotlight(LEVELS[2]),
                "Front": canvas(20, {"Veil": {"rect": "stretch", "children": {"White": veil("#fffaf0")}}, "Dark": veil(NIGHT)})}
    for level in LEVELS:
        children |= {f"_kanpai{level.index}": landing(level), f"_result{level.index}": card(level)}
    for names, start, end, make in ((["ef_gacha_005", "ef_gacha_004", "ef_gacha_003"], LANDING, WAZA, impact),
                                    (["ef_gacha_008", "ef_gacha_007", "ef_gacha_006"], LANDING, WAZA, pillar),
                                    (["ef_gacha_012", "ef_gacha_011", "ef_gacha_010"], CARD, GONE, aura),
                                    (["ef_gacha_901_03", "ef_gacha_901_04", "ef_gacha_901_05"], CARD, GONE, glitter)):
        more_tracks, objects = effects(names, start, end, make)
        tracks += more_tracks
        children |= objects
    return sequence(LENGTH, tracks, children)
