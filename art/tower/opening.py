"""How a new tower presents itself: a lantern's light climbs it window by window, up into the stars."""
from parts import TWINKLING, canvas, clip, flat, group, keys, picture as effect, text, track, veil
from scene import picture

LENGTH, FLOORS = 6.4, 9


def opening():
    windows, moved = {}, {}
    for floor in range(FLOORS):
        at, width = 0.6 + floor * 0.32, 620 - floor * 34
        body = {**picture("bricks", (width, 400), color="#5468b4", type="TILED")}
        ledge = {**group({}, (0, 200), (width + 44, 26)), "components": {"Image": {"color": "#8fa4ec", "raycastTarget": False}}}
        light = picture("window_glass" if floor % 2 else "window_dusk", (156, 240), (0, 0))
        windows[f"Floor{floor}"] = group({"Body": body, "Ledge": ledge, "Dark": picture("window_moon", (156, 240), color="#3c4a8c"), "Light": light,
                                          "Glow": effect("glow", 720, "#ffc860")}, (0, floor * 400))
        path = f"Sky/Tower/Floor{floor}"
        moved |= {f"{path}/Light": {"alpha": keys((at, 0), (at + 0.12, 1))}, f"{path}/Glow": {"alpha": keys((at, 0), (at + 0.1, 0.9), (at + 0.6, 0.3))}}
    top = FLOORS * 400
    crown = group({"Roof": {**picture("gate", (420, 560), (0, 60)), "scale": [0.9, 0.9, 1]}, "Star": picture("star", (520, 520), (0, 420), "#fff4c0"), "Shine": effect("glow", 1500, "#ffd870", (0, 380))}, (0, top))
    stars = flat("twinkle", "#dce6ff", (0, 1200), bursts=[[0, 60]], rate=26, duration=3600, shape="BOX", box=[1200, 4600, 0], size=[12, 44], lifetime=[1, 2.4], sizeCurve=TWINKLING)
    sky = group({"Stars": stars, "Moon": group({"Halo": effect("glow", 900, "#fff0c060"), "Disc": picture("moon", (230, 230), color="#fff4d0")}, (380, 2700)), "Tower": group({**windows, "Crown": crown}, (0, -500)),
                 "Mist": flat("puff", "#8ea4e840", (0, -760), look={"isAdditive": False}, rate=9, shape="BOX", box=[1300, 160, 0], drift=[50, 20, 0], size=[300, 620], lifetime=2.6, alphaCurve=TWINKLING)})
    name = group({"Ribbon": picture("ribbon", (1080, 230), color="#16224ce0"), "_towerNameText": text("", 130, (1000, 190), (0, 0), color="lightGold", outline=9, outlineColor="night")}, (0, -520))
    moved |= {"Sky": {"position": keys((0, (0, 0)), (0.8, (0, 0)), (4.1, (0, -3300)), (LENGTH, (0, -3420)))},
              "Sky/Tower/Crown/Shine": {"scale": keys((3.7, 0), (4.3, 1.2), (LENGTH, 1.5))}, "Sky/Tower/Crown/Star": {"scale": keys((3.7, 0), (4.0, 1.4), (4.3, 1)), "rotation": keys((3.7, 0), (LENGTH, 90), ease="LINEAR")},
              "Name": {"alpha": keys((4.2, 0), (4.5, 1)), "scale": keys((4.2, 1.5), (4.6, 1), ease="OUT")}, "Dark": {"alpha": keys((0, 1), (0.5, 0), (LENGTH - 0.5, 0), (LENGTH - 0.05, 1))}}
    shown = canvas(90, {"Night": veil("#0c1440"), "Sky": sky, "Name": name, "Dark": veil("black")})
    sounds = [{"start": 0.6 + floor * 0.32, "sound": [{"reqNo": 6}]} for floor in range(FLOORS)] + [{"start": 4.2, "sound": [{"reqNo": 1}]}]
    timeline = {"duration": LENGTH, "tracks": [{**track("Opening", clip("Opening", 0, LENGTH, "curves", moved)), "object": "Shown"}, track("Sounds", *sounds)]}
    return {"components": {"TimelinePlayer": {"timeline": timeline}, "AudioRequest": {"_loadAsset": "Sound/se/tower/snd_tower_srqr"}}, "children": {"Shown": shown}}
