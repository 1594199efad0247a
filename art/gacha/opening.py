"""The first set: the player rings the shrine's bell, a constellation answers, and its stars fall."""
import math

from parts import *

LOOP = 13 / 15  # the bell floats in this rhythm until it is tapped
RING, DISH, PREMIUM, END = 1, 2.4, 6.6, 9.8
BELL_AT, SKY_AT = (0, 200), (0, 160)

# A bird with spread wings, in the order in which its lines are drawn.
BIRD = [(0, -270), (-70, -90), (-230, -20), (-340, 170), (-180, 130), (-55, 60), (0, 250), (55, 60), (180, 130), (340, 170),
        (230, -20), (70, -90)]


def omen(level):
    swing = keys((0, 0), (RING - 0.08, 0), (RING + 0.05, 24), (RING + 0.3, -19), (RING + 0.55, 12), (RING + 0.8, -6), (RING + 1, 0))
    moved = {
        "Canvas/Omen": {"position": keys((0, BELL_AT), (LOOP / 2, (0, BELL_AT[1] + 16)), (LOOP, BELL_AT)),
                        "scale": keys((0, 1), (RING - 0.08, 1), (RING + 0.05, 1.15), (1.8, 1.05), (2, 1.12), (DISH - 0.05, 0))},
        "Canvas/Omen/Pivot": {"rotation": swing},
        "Canvas/Floor": {"position": keys((1.7, (0, -640)), (2.25, (0, -1500)), ease="IN")}}
    bell = group({
        "Glow": flat("glow", level.color, size=1500),
        "Rays": flat("prism_rays" if level.is_high else "rays", "#ffffffc0" if level.is_high else level.color + "90", size=1500, spin=10),
        "Dial": flat("dial", level.light + "b0", size=860, spin=-8),
        "Pivot": group({"Bell": picture(f"bell_{level.name}", (440, 528), at=(0, -190))}, (0, 200)),
        **in_colors("Glints", level, lambda color, count: flat(
            "twinkle", color, rate=(6 + 7 * level.index) / count, shape="FAN", radius=300, speed=[-60, 140], size=[40, 100], lifetime=1.3,
            sizeCurve=TWINKLING))})
    floor = {**group({"Light": flat("glow", level.color, size=1500), "Dial": flat("dial", level.light, size=1000, spin=12),
                      "Sigil": flat("sigil", level.color, size=680, spin=-18)}, (0, -640)), "scale": [1, 0.2, 1]}
    waves = flat("ring", level.light, BELL_AT, bursts=[[0.25, 1], [0.5, 1]], size=1900, lifetime=0.9, sizeCurve=SPREADING, alphaCurve=FADING)
    rung = {**group({"Bloom": bloom(level, BELL_AT), "Waves": waves}), "active": False}
    heard = [(RING, "toll", level.index), (1.9, "cutin")] + [(RING + 0.1, "sparkle")] * level.is_high
    return sequence(DISH, [curves(DISH, moved), track("Rung", control("Canvas/Rung", RING, DISH)), sounds(*heard)],
                    {"Canvas": canvas(5, {"Floor": floor, "Rung": rung, "Omen": bell})})


def constellation(first, each):
    """Its stars and lines, and their curves: star after star from `first` on."""
    parts, moved = {}, {}
    for index, (here, following) in enumerate(zip(BIRD, BIRD[1:] + BIRD[:1])):
        at, way = first + index * each, (following[0] - here[0], following[1] - here[1])
        length = round(math.hypot(*way))
        line = {**veil("white"), "rect": {"anchor": "center", "size": [length, 7], "position": [length / 2, 0]}}
        parts[f"Line{index}"] = group({"Stroke": line}, here)
        parts[f"Star{index}"] = picture("twinkle", 130 if index % 3 == 0 else 84, at=here)
        moved[f"Line{index}"] = {"rotation": round(math.degrees(math.atan2(way[1], way[0])), 1),
                                 "scale": keys((at, (0, 1)), (at + each, (1, 1)), ease="LINEAR")}
        moved[f"Star{index}"] = {"scale": keys((at, 0), (at + 0.1, 1.9), (at + 0.35, 1))}
    return parts, moved


def dish(level):
    """The sky takes the low color, and is raised step by step to this level's."""
    seconds, steps = PREMIUM - DISH, [1.4 + 0.62 * index for index in range(level.index + 1)]
    reached = list(zip(steps, LEVELS))

    def tint(of, first):
        colors = [first] + [of(each) for _, each in reached]
        return keys((0, first), *(key for index, at in enumerate(steps) for key in ((at, colors[index]), (at + 0.1, colors[index + 1]))))

    stars, moved = constellation(0.15, 0.1)
    moved = {f"Canvas/Sky/Bird/{name}": curve for name, curve in moved.items()}
    beats = [key for at in steps for key in ((at - 0.14, 0.94), (at + 0.06, 1.12), (at + 0.34, 1))]
    moved |= {
        "Canvas/Sky": {"scale": keys((0, 0.8), (0.8, 1), *beats, (3.1, 1), (3.7, 1.3)), "alpha": keys((0, 0), (0.2, 1), (3.1, 1), (3.6, 0)),
                       "position": keys((3, SKY_AT), (3.9, (0, 1100)), ease="IN")},
        "Canvas/Sky/Dial": {"rotation": keys((0, 60), (seconds, -30), ease="LINEAR"), "fillAmount": keys((0, 0), (1.3, 1)),
                            "color": tint(lambda each: each.light, "#ffffff90")},
        "Canvas/Sky/Glow": {"color": tint(lambda each: each.color, "#ffffff20")},
        "Canvas/Sky/Rays": {"color": tint(lambda each: each.color + "a0", "#ffffff00"), "rotation": keys((0, 0), (seconds, 50), ease="LINEAR")}}
    dial = picture("dial", 1020)
    dial["components"]["Image"] |= {"type": "FILLED", "fill": {"method": "RADIAL_360", "origin": "TOP"}}
    sky = {"Rays": picture("rays", 2000), "Glow": picture("glow", 1500)}
    if level.is_high:
        sky["Prism"] = picture("prism_rays", 2400)
        moved["Canvas/Sky/Prism"] = {"alpha": keys((steps[-1], 0), (steps[-1] + 0.15, 1)), "rotation": keys((0, 0), (seconds, -70), ease="LINEAR")}
    blooms = {f"Bloom{each.index}": {**bloom(each, SKY_AT), "active": False} for _, each in reached}
    tracks = [track(name, control(f"Canvas/{name}", at, seconds)) for name, at in zip(blooms, steps)]
    heard = [(0.1, "swell"), *((at, "bloom", each.index) for at, each in reached), (2.95, "meteor"), (3.3, "meteor")]
    return sequence(seconds, [curves(seconds, moved), *tracks, sounds(*heard)],
                    {"Canvas": canvas(5, {"Sky": group({**sky, "Dial": dial, "Bird": group(stars)}), **blooms})})


def meteors(level):
    return {"Canvas": canvas(6, in_colors("Comets", level, lambda color, count: flat(
        "comet", color, (450, 900), {"facing": "VELOCITY", "aspect": 7}, rate=(16 + 16 * level.index) / count, shape="BOX", box=[1700, 700, 0],
        speed=[-900, 0], drift=[-900, -1900, 0], size=[50, 120], lifetime=1.1, alphaCurve=TWINKLING)))}


def horizon(level):
    return {"Canvas": canvas(4, {"Glow": flat("glow", level.color, (0, -700), size=3400, lifetime=3, alphaCurve={"0": 0, "0.35": 1})})}


def stardust(level):
    return {"Canvas": canvas(6, in_colors("Dust", level, lambda color, count: flat(
        "twinkle", color, rate=50 / count, shape="BOX", box=[1100, 2200, 0], drift=[-40, -140, 0], size=[20, 64], lifetime=0.9, sizeCurve=TWINKLING)))}


def premium():
    """Dawn breaks: the bird rises in gold, among fireworks."""
    gold, seconds = LEVELS[2], END - PREMIUM - 0.5
    stars, moved = constellation(0.1, 0.035)
    moved = {f"Canvas/Sun/Bird/{name}": curve for name, curve in moved.items()}
    moved |= {
        "Canvas/Sun": {"position": keys((0, (0, -700)), (1, (0, 100)), ease="OUT"), "scale": keys((0, 0.5), (0.9, 1), (2, 1.08), (seconds, 2.6))},
        "Canvas/Sun/Bird": {"scale": keys((0.9, (1, 1)), (1.2, (1.12, 0.86)), (1.5, (0.94, 1.1)), (1.8, (1.12, 0.86)), (2.1, (1, 1)))},
        "Canvas/Dark": {"alpha": keys((0, 1), (0.35, 0), (seconds - 0.3, 0), (seconds - 0.03, 1))}}
    sun = group({"Glow": picture("glow", 3600, "#ff8a3c"), "Rays": flat("prism_rays", "white", size=2800, spin=25),
                 "Halo": picture("prism_ring", 1350), "Core": picture("blob", 1400, "#30186c"), "Light": flat("glow", "#ff9020", size=1100),
                 "Dial": flat("dial", gold.light, size=960, spin=-30), "Bird": group(stars)})
    places = [(0.7, (0, 100)), (1.15, (-330, 640)), (1.45, (340, -520)), (1.75, (300, 700)), (2, (-320, -600))]
    fireworks = {f"Firework{index}": {**bloom(gold, at, delay), "scale": [0.45 if index else 1] * 3} for index, (delay, at) in enumerate(places)}
    heard = [(0, "swell"), (0.7, "toll", 2), (0.7, "landing"), *((delay, "sparkle") for delay, _ in places[1::2]), (2, "bloom", 2)]
    return sequence(END - PREMIUM, [curves(seconds, moved), track("Shown", control("Canvas", 0, seconds + 0.05)), sounds(*heard)],
                    {"Canvas": canvas(8, {"Sky": veil("#701c78c0"), "Sun": sun, **fireworks, "Dark": veil(NIGHT)})})


def first_set():
    tracks = [track("Tap", control("_tap0", 0, DISH, "Tap")), track("Dish", control("_dish0", DISH, PREMIUM, "Dish")),
              track("Gacha_Premium", control("Premium", PREMIUM, END, "Gacha_06_Premium")),
              track("premium_skip", event("skip", PREMIUM, END - 0.5)),
              track("skip", event("skip1", 0, DISH), event("skip2", DISH, PREMIUM))]
    children = {"Camera": camera(-3), "Premium": premium()}
    for level in LEVELS:
        children |= {f"_tap{level.index}": omen(level), f"_dish{level.index}": dish(level)}
    for names, start, make in ((["ef_gacha_002", "ef_gacha_001", "ef_gacha_000"], DISH + 2.9, meteors),
                               (["ef_gacha_900_01", "ef_gacha_900_02", "ef_gacha_900_03"], DISH + 3, horizon),
                               (["ef_gacha_902_01", "ef_gacha_902_02", "ef_gacha_902_03"], DISH + 2.7, stardust)):
        more_tracks, objects = effects(names, start, PREMIUM, make)
        tracks += more_tracks
        children |= objects

    prompt = group({"Band": picture("band", (1000, 120), NIGHT + "c0"), "Words": text("タップして鐘を鳴らそう", 54, (800, 90))}, (0, -830))
    ripple = flat("ring", "white", BELL_AT, size=1200, lifetime=0.6, sizeCurve=SPREADING, alphaCurve=FADING)
    gathering = flat("twinkle", "white", BELL_AT, bursts=[[0, 20]], shape="FAN", radius=560, speed=[-900, -600], size=[50, 100], lifetime=0.65,
                     sizeCurve=TWINKLING)
    children["Dusk"] = canvas(3, {"Shade": veil(NIGHT), "Stars": flat(
        "twinkle", "#d0dcff", (0, 500), bursts=[[0, 30]], rate=20, duration=FOREVER, shape="BOX", box=[1100, 1400, 0], size=[12, 36], lifetime=[1, 2.4],
        sizeCurve=TWINKLING)})
    children["Greeting"] = canvas(7, {
        "_tapPrompt": prompt, "_tapRipple": {**group({"Ring": ripple, "Gathering": gathering}), "active": False},
        "Arrival": flat("blob", "white", look={"isAdditive": False}, size=5000, lifetime=0.5, alphaCurve=FADING)})
    children["Front"] = canvas(7, {"Dark": veil(NIGHT)})
    tracks += [track("Dusk", control("Dusk", 0, PREMIUM)), track("Greeting", control("Greeting", 0, DISH))]
    tracks.append(curves(END, {
        "Camera": {"position": keys((0, (0, 1.6, 11)), (1.8, (0, 1.6, 11)), (PREMIUM, (0, 2.4, 8.5))),
                   "rotation": keys((0, (0, -6, 180)), (1.7, (0, -6, 180)), (3, (0, -24, 180)), (5.3, (0, -27, 180)), (PREMIUM, (0, -2, 180)))},
        "Dusk/Shade": {"alpha": keys((1.8, 0.45), (3, 0.6), (5.4, 0.6), (PREMIUM, 0.4))},
        "Greeting/_tapPrompt/Words": {"alpha": keys((0, 1), (LOOP / 2, 0.6), (LOOP, 1))},
        "Front/Dark": {"alpha": keys((PREMIUM - 0.25, 0), (PREMIUM - 0.03, 1), (PREMIUM + 0.03, 1), (PREMIUM + 0.05, 0))}}))
    return sequence(END, tracks, children)
