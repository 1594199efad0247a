"""How a new tower presents itself: a lantern's light climbs it window by window, up into the stars."""
from parts import TWINKLING, canvas, clip, flat, group, keys, picture as effect, text, track, veil
from scene import picture

LENGTH, FLOORS = 6.4, 9
SIZE, STAR = (1200, 3000), 1368  # of the painted tower, and how far above its middle its star is


def tower(color, **more):
    image = {"sprite": "SpriteAnim/Tower/Image/tower", "color": color, "raycastTarget": False, **more}
    return {**group({}, size=SIZE), "components": {"Image": image}}


def opening():
    glows, moved, lit = {}, {}, []
    for floor in range(FLOORS):
        at, middle = 0.6 + floor * 0.32, round(((floor + 0.5) / FLOORS - 0.5) * SIZE[1])
        glows[f"Glow{floor}"] = effect("glow", 720, "#ffc860", (0, middle))
        lit += [(at, floor / FLOORS), (at + 0.12, (floor + 1) / FLOORS)]
        moved[f"Sky/Tower/Glow{floor}"] = {"alpha": keys((0, 0), (at, 0), (at + 0.1, 0.6), (at + 0.6, 0.15))}
    moved["Sky/Tower/Light"] = {"fillAmount": keys((0, 0), *lit)}
    light = tower("#fff0dc", type="FILLED", fill={"method": "VERTICAL", "origin": "BOTTOM"}, fillAmount=0)
    climbed = {"Shine": effect("glow", 1500, "#ffd870", (0, STAR)), "Unlit": tower("#4c5ca8"), "Light": light, **glows}
    stars = flat("twinkle", "#dce6ff", (0, 1200), bursts=[[0, 60]], rate=26, duration=3600, shape="BOX", box=[1200, 4600, 0], size=[12, 44], lifetime=[1, 2.4], sizeCurve=TWINKLING)
    sky = group({"Stars": stars, "Moon": group({"Halo": effect("glow", 900, "#fff0c060"), "Disc": picture("moon", (230, 230), color="#fff4d0")}, (380, 1500)), "Tower": group(climbed, (0, 660)),
                 "Mist": flat("puff", "#8ea4e840", (0, -760), look={"isAdditive": False}, rate=9, shape="BOX", box=[1300, 160, 0], drift=[50, 20, 0], size=[300, 620], lifetime=2.6, alphaCurve=TWINKLING)})
    name = group({"Ribbon": picture("ribbon", (1080, 230), color="#16224ce0"), "_towerNameText": text("", 130, (1000, 190), (0, 0), color="lightGold", outline=9, outlineColor="night")}, (0, -520))
    moved |= {"Sky": {"position": keys((0, (0, 0)), (0.8, (0, 0)), (4.1, (0, -1600)), (LENGTH, (0, -1700)))},
              "Sky/Tower/Shine": {"scale": keys((3.4, 0), (4.0, 1.2), (LENGTH, 1.5))},
              "Name": {"alpha": keys((4.2, 0), (4.5, 1)), "scale": keys((4.2, 1.5), (4.6, 1), ease="OUT")}, "Dark": {"alpha": keys((0, 1), (0.5, 0), (LENGTH - 0.5, 0), (LENGTH - 0.05, 1))}}
    shown = canvas(90, {"Night": veil("#0c1440"), "Sky": sky, "Name": name, "Dark": veil("black")})
    sounds = [{"start": 0.6 + floor * 0.32, "sound": [{"reqNo": 6}]} for floor in range(FLOORS)] + [{"start": 4.2, "sound": [{"reqNo": 1}]}]
    timeline = {"duration": LENGTH, "tracks": [{**track("Opening", clip("Opening", 0, LENGTH, "curves", moved)), "object": "Shown"}, track("Sounds", *sounds)]}
    return {"components": {"TimelinePlayer": {"timeline": timeline}, "AudioRequest": {"_loadAsset": "Sound/se/tower/snd_tower_srqr"}}, "children": {"Shown": shown}}
