"""The sections of the climb's timeline: what the tag does in each, and what is laid over it.

The code finds them by their names and holds three of them half-way (src/modes/tower/progress): change a length, and see
that its times still fit."""
from parts import TWINKLING, canvas, clip, flat, group, keys, picture as effect, text, track, veil
from scene import PLACE, picture

PACE = 2.5  # steps a second
HOP = 1 / PACE
START, WAIT, LOOP, RAID, BOSS, GOAL, LOSE = 2.4, 6.0, 6 * HOP, 3.5, 5.2, 4.2, 3.4
MAIN = "_stairway/_mainUnit"


def running(start, end, slope=7):
    """The figure's curves while it runs, a hop for each step."""
    hops, tilts, time = [], [], start
    while time < end - 0.01:
        hops += [(time, (0, 0)), (time + HOP * 0.45, (0, 36))]
        tilts += [(time, slope - 4), (time + HOP * 0.5, slope + 3)]
        time += HOP
    return hops + [(end, (0, 0))], tilts + [(end, slope - 4)]


def section(seconds, moved, over=None, heard=()):
    """`moved` lies over what holds in every section."""
    still = {MAIN: {"position": [0, 0], "scale": 1, "stride": -1}, f"{MAIN}/Figure": {"position": [0, 0], "rotation": 0, "scale": [1, 1]},
             "_stairway": {"pace": 0, "position": list(PLACE)}, "_stairway/_gate": {"active": False},
             "_stairway/_rivalUnit": {"position": [-1400, -700]}}
    for path, curves in moved.items():
        still[path] = {**still.get(path, {}), **curves}
    tracks = [{**track("Scene", clip("Scene", 0, seconds, "curves", still)), "object": "../../Scene"}]
    children = {}
    if over:
        pictures, curves = over
        children = {"Over": canvas(20, pictures)}
        tracks.append(track("Over", clip("Over", 0, seconds, "curves", {f"Over/{path}".rstrip("/"): curve for path, curve in curves.items()})))
    if heard:
        tracks.append(track("Sounds", *({"start": round(at, 3), "sound": [{"reqNo": number}]} for at, number in heard)))
    components = {"TimelinePlayer": {"playsWhenEnabled": False, "wrap": "HOLD", "timeline": {"duration": seconds, "tracks": tracks}}}
    if heard:
        components["AudioRequest"] = {"_loadAsset": "Sound/se/tower/snd_tower_srqr"}
    return {"active": False, "components": components, "children": children}


def title(words, size, at=(0, 0), **style):
    return text(words, size, (1040, round(size * 1.5)), at, **{"color": "white", "outline": 8, "outlineColor": "night", **style})


def breathing(seconds):
    beats = [(time * 0.75, (1, 1) if time % 2 == 0 else (1.025, 0.975)) for time in range(int(seconds / 0.75) + 1)]
    return {"scale": keys(*beats)}


def start():
    hops, tilts = running(0, 1.6)
    moved = {MAIN: {"position": keys((0, (-760, -380)), (1.6, (0, 0)), ease="LINEAR"), "stride": {"0": 0, "1.6": 16, "1.61": -1}},
             f"{MAIN}/Figure": {"position": keys(*hops), "rotation": keys(*tilts, (1.8, 0))}}
    over = {"Dark": veil("night"), "Plate": group({"Ribbon": picture("ribbon", (1080, 220), color="#16224ce0"), "TextFloors": title("", 120)}, (0, 300))}
    return section(START, moved, (over, {
        "Dark": {"alpha": keys((0, 1), (0.7, 0.25), (1.7, 0.25), (2.3, 0))},
        "Plate": {"alpha": keys((0.2, 0), (0.5, 1), (1.8, 1), (2.2, 0)), "position": keys((0.2, (90, 300)), (0.6, (0, 300)), (1.8, (0, 300)), (2.2, (-90, 300)))},
        "Plate/TextFloors": {"scale": keys((0.3, 1.5), (0.65, 1), ease="OUT")}}), [(0.1, 9), (0.4, 31)])


def wait():
    hops, _ = running(1, 5.4)
    rival = {"position": keys((1, (-940, -424)), (5.4, (940, 516)), ease="LINEAR"), "stride": keys((1, 0), (5.4, 44), ease="LINEAR")}
    # His name shows only once he has passed the player: before, it would seem to be the player's. It ends at the
    # screen's signs.
    name = {"position": keys((3.36, (140, 376)), (3.9, (140, 376)), (4.4, (-73, 376)), ease="LINEAR"),
            "scale": keys((3.36, 0), (3.361, 0.7), (3.46, 1), (4.3, 1), (4.399, 0.7), (4.4, 0))}
    return section(WAIT, {f"{MAIN}/Figure": breathing(WAIT), "_stairway/_rivalUnit": rival, "_stairway/_rivalUnit/Name": name,
                          "_stairway/_rivalUnit/Figure": {"position": keys(*hops), "rotation": 6}})


def loop():
    hops, tilts = running(0, LOOP)
    return section(LOOP, {"_stairway": {"pace": PACE}, MAIN: {"stride": keys((0, 0), (LOOP, 24), ease="LINEAR")},
                          f"{MAIN}/Figure": {"position": keys(*hops), "rotation": keys(*tilts)}})


def raid():
    hops, tilts = running(0, 0.8)
    warning = group({"Band": picture("ribbon", (1080, 150), color="#b01830e0"), "Words": title("守護竜と遭遇！", 84)}, (0, 700))
    exclaim = {**effect("exclaim", 190, "#ffdc50", (PLACE[0] + 60, PLACE[1] + 420))}
    over = {"FadeBlack": veil("black"), "FadeRed": veil("#c01028"), "Glow": flat("glow", "#ff4030", (230, 380), size=1500),
            "_guardian0": {**group({}, (230, 380), (820, 820)), "components": {"Image": {"color": "#1c0818", "raycastTarget": False}}},
            "Embers": flat("flame", "#ff9040", (0, -200), rate=26, shape="BOX", box=[1100, 900, 0], drift=[60, 420, 0], size=[16, 50], lifetime=1.3, sizeCurve=TWINKLING),
            "Warning": warning, "Exclamation": exclaim, "Flash": veil("white")}
    shake = [(1.5 + 0.05 * step, (PLACE[0] + (-1) ** step * 10, PLACE[1] + (-1) ** (step // 2) * 8)) for step in range(12)]
    moved = {"_stairway": {"pace": {"0": PACE, "0.5": PACE, "0.51": 0}, "position": keys((0, PLACE), *shake, (2.2, PLACE))},
             MAIN: {"stride": {"0": 0, "0.8": 8, "0.81": -1}},
             f"{MAIN}/Figure": {"position": keys(*hops, (0.95, (0, 0)), (1.05, (0, 70)), (1.2, (0, 0))), "rotation": keys(*tilts, (0.95, 0), (1.6, 0), (1.8, -6))}}
    return section(RAID, moved, (over, {
        "FadeBlack": {"alpha": keys((0.8, 0), (1.4, 0.45), (RAID - 0.3, 0.45), (RAID, 1))},
        "FadeRed": {"alpha": keys((0.9, 0), (1, 0.45), (1.15, 0.1), (1.3, 0.4), (1.5, 0.16))},
        "Glow": {"scale": keys((1.1, 0), (1.7, 1))},
        "_guardian0": {"position": keys((1.1, (980, 980)), (1.75, (230, 380)), (2.7, (215, 390)), ease="OUT"), "scale": keys((1.1, 0.4), (1.75, 1), (2.8, 1.04), (RAID, 2.4)),
                       "alpha": keys((1.1, 0), (1.3, 1))},
        "Warning": {"scale": keys((1.5, (1, 0)), (1.75, (1, 1)), ease="OUT"), "alpha": keys((1.5, 0), (1.6, 1), (2.8, 1), (3, 0))},
        "Exclamation": {"scale": keys((0.9, 0), (1.02, 1.35), (1.15, 1), (1.7, 1), (1.85, 0))},
        "Flash": {"alpha": keys((RAID - 0.5, 0), (RAID - 0.3, 0.9), (RAID - 0.05, 0))}}), [(0.9, 8), (1.5, 33)])


def boss():
    over = {"FadeBlack": veil("black"), "Glow": flat("glow", "#a030ff", (0, 180), size=1900),
            "FloorBoss": group({"_guardian1": {**group({}, (0, 0), (980, 980)), "components": {"Image": {"color": "#10061c", "raycastTarget": False}}}}, (0, 160)),
            "Mist": flat("puff", "#6a4a9050", (0, -500), look={"isAdditive": False}, rate=10, shape="BOX", box=[1300, 200, 0], drift=[0, 90, 0], size=[300, 600], lifetime=2.4,
                         alphaCurve=TWINKLING),
            "TextBoss": group({"Band": picture("ribbon", (1080, 230), color="#3a1060e0"), "Words": title("階層守護竜", 128), "Small": title("行く手に待ち受けるもの", 40, (0, 150))}, (0, -420)),
            "End": veil("black")}
    shake = [(2.6 + 0.05 * step, ((-1) ** step * 16 * (1 - step / 20), 160 + (-1) ** (step // 2) * 12 * (1 - step / 20))) for step in range(20)]
    moved = {f"{MAIN}/Figure": {**breathing(BOSS), "rotation": keys((0.6, 0), (1, -7))}}
    return section(BOSS, moved, (over, {
        "FadeBlack": {"alpha": keys((0, 0), (0.9, 0.72))},
        "Glow": {"scale": keys((0.5, 0), (1.8, 1), (2.6, 1), (2.9, 1.5))},
        "FloorBoss": {"alpha": keys((0.6, 0), (0.9, 1)), "position": keys((0.6, (0, -700)), (2.1, (0, 160)), *shake, (3.7, (0, 160)), ease="OUT"), "scale": keys((0.6, 0.7), (2.1, 0.86), (2.6, 0.86), (2.9, 1), (BOSS, 1.1))},
        "FloorBoss/_guardian1": {"color": {"2.5": "#10061c", "2.95": "#ffffff"}},
        "TextBoss": {"alpha": keys((2.7, 0), (2.95, 1)), "scale": keys((2.7, 1.6), (3, 1), ease="IN")},
        "End": {"alpha": keys((BOSS - 0.8, 0), (BOSS - 0.1, 1))}}), [(0.4, 8), (2.55, 33)])


def goal():
    hops, tilts = running(0, 1.5)
    held = GOAL - 2.4666667
    inside = held + 1.7
    run_in, _ = running(held + 0.9, inside)
    over = {"Clear": group({"TextClear01": title("踏破！", 190, (0, 60), color="lightGold"), "TextClear02": title("この階層をのぼりきった", 46, (0, -90)),
                            "Stars": flat("twinkle", "#ffeaa0", rate=22, shape="BOX", box=[900, 300, 0], drift=[0, -60, 0], size=[20, 70], lifetime=0.9, sizeCurve=TWINKLING)}, (0, 700)),
            "White": veil("#fffaf0")}
    gate = "_stairway/_gate/Ground/Gate"
    moved = {"_stairway": {"pace": {"0": PACE, "1.25": PACE, "1.26": 0}}, "_stairway/_gate": {"active": True},
             MAIN: {"position": keys((held + 0.9, (0, 0)), (inside, (300, 0)), ease="IN"), "scale": keys((held + 1.1, 1), (inside, 0.6)),
                    "stride": {"0": 0, "1.5": 15, "1.51": -1, f"{held + 0.89:.3f}": -1, f"{held + 0.9:.3f}": 0, f"{inside:.3f}": 10},
                    "isCheering": {"0": False, f"{held + 0.2:.3f}": True}},
             f"{MAIN}/Figure": {"position": keys(*hops, (held, (0, 0)), (held + 0.15, (0, 90)), (held + 0.35, (0, 0)), (held + 0.5, (0, 60)), (held + 0.7, (0, 0)), *run_in),
                                "rotation": keys(*tilts, (1.65, 0))},
             f"{gate}/Left": {"scale": keys((held, (1, 1)), (held + 0.8, (0.12, 1)))}, f"{gate}/Right": {"scale": keys((held, (1, 1)), (held + 0.8, (0.12, 1)))},
             f"{gate}/Shine": {"scale": keys((held, 0), (held + 0.9, 1.4))}}
    return section(GOAL, moved, (over, {
        "Clear": {"alpha": keys((held + 0.2, 0), (held + 0.35, 1), (inside + 0.2, 1), (inside + 0.45, 0)), "scale": keys((held + 0.2, 1.7), (held + 0.5, 1), ease="OUT")},
        "White": {"alpha": keys((inside - 0.3, 0), (inside + 0.4, 1))}}), [(held + 0.05, 35)])


def lose():
    moved = {"_stairway": {"pace": {"0": 0, "0.3": 0, "0.31": -9, "1.9": -9, "1.91": 0}},
             MAIN: {"position": keys((0.1, (0, 0)), (0.4, (60, 160)), (1.9, (-40, 120)), (2.2, (0, 0)), ease="IN")},
             f"{MAIN}/Figure": {"rotation": keys((0.1, 0), (2.1, 1080), (2.2, 1080), ease="LINEAR"), "scale": keys((2.15, (1, 1)), (2.27, (1.25, 0.7)), (2.45, (0.94, 1.08)), (2.6, (1, 1)))}}
    dizzy = flat("twinkle", "#ffe070", (PLACE[0], PLACE[1] + 400), rate=7, shape="CIRCLE", radius=110, orbit=200, size=[34, 60], lifetime=1, sizeCurve=TWINKLING)
    over = {"FadeBlack": veil("#200818"), "Dizzy": group({"Stars": dizzy}),
            "Wind": flat("streak", "#ffffff80", (0, -900), look={"facing": "VELOCITY", "aspect": 18}, rate=40, shape="BOX", box=[1300, 300, 0], drift=[700, 2100, 0], size=[8, 20],
                         lifetime=1, alphaCurve=TWINKLING)}
    return section(LOSE, moved, (over, {
        "FadeBlack": {"alpha": keys((0, 1), (0.3, 0.35), (2.4, 0.35), (LOSE, 0))}, "Dizzy": {"active": {"0": False, "2.3": True}},
        "Wind": {"active": {"0": True, "1.9": False}}}), [(0.2, 8), (2.2, 33)])


SECTIONS = {"Tower_start": (START, start), "Tower_wait": (WAIT, wait), "Tower_loop": (LOOP, loop), "Tower_Raid": (RAID, raid),
            "Tower_Boss": (BOSS, boss), "Tower_goal": (GOAL, goal), "Tower_lose": (LOSE, lose)}
