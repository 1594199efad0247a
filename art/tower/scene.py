"""What stands in the tower: its stairs and wall, the tags, what the steps bring, and the light of each stretch of floors."""
from parts import SPREADING, TWINKLING, flat, group, hidden, veil

PLACE = (-80, -130)  # where the player's tag stands on the stairs
TAG = 500            # how large a cell of a tag's strip is shown ...
FEET = 0.355         # ... and how far below its middle the ground is

# The colors of the wall, the stairs, what glows, and the depth below.
LIGHTS = {"Blue": ("#6f8ff0", "#b4c8ff", "#9fd4ff", "#141a44"), "Green": ("#55b08c", "#b8ecc8", "#c8ffb4", "#0c2c2c"),
          "Red": ("#d0705c", "#ffc4a4", "#ffb460", "#36101c"), "Yellow": ("#d8ac58", "#fff0c0", "#ffe890", "#3a2810")}
WINDOWS = ["window_moon", "banner", "window_glass", "vines", "window_dusk", "crystals"]
STEPS, PLACES = 10, 5


def sprite(name):
    return f"Tower/Atlas/{name}"


def picture(name, size, at=(0, 0), color="white", **more):
    return {**group({}, at, size), "components": {"Image": {"sprite": sprite(name), "color": color, "raycastTarget": False, **more}}}


def standing(name, size, at=(0, 0), **more):
    """With its foot at the place."""
    shown = picture(name, size, at, **more)
    shown["rect"] = {"anchor": "center", "pivot": [0.5, 0], "size": size, "position": at}
    return shown


def column():
    """One step, and the wall below it."""
    deep = {**group({}, (0, -1010), (184, 1980)), "components": veil("#141a44")["components"]}
    return {"Deep": deep, "Body": picture("step", (184, 700), (0, -350))}


def stairway():
    widths = {"banner": 220, "vines": 240, "crystals": 240}
    place = group({name: picture(name, (widths.get(name, 312), 480), (0, 560)) for name in WINDOWS})
    lamp = group({"Glow": flat("glow", "#ffd89078", (0, 232), size=380), "Post": standing("lamp", (110, 300), (0, -6))}, (-40, 0))
    return {"_bricks": picture("bricks", (1800, 3600), type="TILED"), **{f"_window{index}": place for index in range(PLACES)},
            "_lightObject": group({"Glow": flat("glow", "#ffe8b058", (0, 190), size=1500)}),
            **{f"_step{index}": group({"Lamp": lamp, **column()}) for index in range(STEPS)}}


def tag(scale=1.0, more=None):
    """Its three ways to carry a rider: on a saddle, on top of a body that wobbles, and on a small one."""
    def cells(names, size):
        return {name: {**group({}, (0, size * FEET), (size, size)), "components": {"Image": {"raycastTarget": False}}} for name in names}
    shadow = {**group({}, (0, 0), (280, 54)), "components": {"Image": {"sprite": "Effect/Common/Atlas/shadow", "color": "#0a0820a0", "raycastTarget": False}}}
    size = TAG * scale
    units = {"UnitA": hidden(cells(["Monster", "Rider", "MonsterHead"], size)), "UnitB": hidden(cells(["Monster", "Rider"], size)),
             "UnitC": hidden(cells(["Monster", "Rider"], size * 0.8))}
    for unit in units.values():
        unit["rect"] = {"anchor": "center", "size": [0, 0]}
    return {**group({"Shadow": shadow, "Figure": group(units), **(more or {})}), "components": {"TimelineRiderUnitData": {}}}


def props(prefix, chest):
    """What a step brings, beside the way."""
    return {f"{prefix}Item": {**group({"Glow": flat("glow", "#ffe08a", (0, 90), size=460), "Chest": standing(chest, (190, 170))}), "active": False},
            f"{prefix}Onkei": {**group({"Glow": flat("glow", "#8affec", (0, 110), size=480), "Flower": standing("blessing", (170, 196), (0, 20)),
                                        "Motes": flat("twinkle", "#c8fff4", (0, 120), rate=10, shape="FAN", radius=110, speed=[10, 60], size=[16, 44],
                                                      lifetime=1.1, sizeCurve=TWINKLING)}), "active": False},
            f"{prefix}Unit": {**tag(0.92), "active": False}}


def found(color, light, name, count=18):
    """A burst where something is picked up."""
    return {**group({
        "Flash": flat("glow", color, size=900, lifetime=0.5, alphaCurve={"0": 1, "1": 0}),
        "Wave": flat("ring", light, size=760, lifetime=0.55, sizeCurve=SPREADING, alphaCurve={"0": 1, "1": 0}),
        "Pieces": flat(name, light, bursts=[[0, count]], shape="FAN", radius=40, speed=[300, 900], drag=2.4, gravity=500, size=[34, 84],
                       lifetime=[0.6, 1], sizeCurve={"0": 1, "0.6": 0.8, "1": 0}),
        "Stars": flat("twinkle", "white", bursts=[[0, 14]], shape="FAN", radius=60, speed=[100, 520], drag=2, size=[30, 90], lifetime=[0.5, 1],
                      sizeCurve=TWINKLING)}, (70, 190)), "active": False}


def gate():
    """On a landing of five steps. The tag comes to stand on the first of them."""
    doors = {"Left": group({"Door": picture("door", (204, 740), (102, 370))}, (-204, 0)),
             "Right": group({"Door": {**picture("door", (204, 740), (-102, 370)), "scale": [-1, 1, 1]}}, (204, 0))}
    light = {**group({}, (0, 370), (400, 720)), "components": {"Image": {"color": "#fffbe6", "raycastTarget": False}}}
    landing = {f"Landing{index}": group(column(), (180 * (index - 2), 0)) for index in range(5)}
    arch = group({"Shine": flat("glow", "#fff4c8", (0, 420), size=1500), "Light": light, **doors, "Arch": standing("gate", (640, 860), (0, -8))}, (-60, 0))
    return {**group({"Ground": group({**landing, "Gate": arch}, (0, -180))}), "active": False}


def scene():
    dust = {"alphaCurve": {"0": 0.8, "1": 0}, "sizeCurve": {"0": 0.5, "1": 1.2}}
    moving = {**group({
        "Dust": flat("puff", "#ffffff70", (-90, 16), look={"isAdditive": False}, rate=22, shape="FAN", radius=20, speed=[40, 160], drift=[-360, -60, 0],
                     size=[40, 110], lifetime=0.5, **dust),
        "Wind": flat("streak", "#ffffff70", (700, 420), look={"facing": "VELOCITY", "aspect": 16}, rate=9, shape="BOX", box=[300, 1300, 0],
                     drift=[-2100, -1050, 0], size=[8, 18], lifetime=0.8, alphaCurve=TWINKLING)}), "active": False}
    braking = {**group({"Dust": flat("puff", "#ffffff90", (60, 10), look={"isAdditive": False}, rate=46, duration=0.3, shape="FAN", radius=30, speed=[60, 300],
                                     drift=[160, 90, 0], size=[50, 150], lifetime=0.55, **dust)}), "active": False}
    name = {"template": "UI/Kit/Outlined", "with": {"text": "", "size": 32, "color": "white", "outlineColor": "night", "align": "RIGHT"},
            "rect": {"anchor": "center", "pivot": [1, 0.5], "size": [560, 48]}}
    motes = flat("twinkle", "#fff4d0", (0, 300), look={"isAdditive": True}, rate=5, shape="BOX", box=[1100, 1500, 0], drift=[-30, 46, 0],
                 size=[10, 30], lifetime=[2, 4], alphaCurve=TWINKLING)
    on_stairs = {
        **stairway(), "_gate": gate(), "_after": group(props("After", "chest_open")), "_before": group(props("Before", "chest")),
        "_rivalUnit": tag(0.86, {"Name": name}), "_moveEft": moving, "_mainUnit": tag(), "_brakeEft": braking,
        "GetItem": found("#ffc23c", "#ffe9a0", "star"), "GetFriend": found("#ff7cb0", "#ffd0e4", "heart"),
        "GetOnkei": found("#3cd8c8", "#c4fff2", "petal")}
    return {"_stairway": {**group(on_stairs, PLACE), "components": {"Stairway": {}}}, "Motes": motes,
            "Top": {**picture("veil", (1080, 760)), "rect": {"anchor": "stretch top", "size": [0, 760]}}}


def lit(name):
    """The colors of one light, for the curves of its track."""
    wall, stairs, glow, deep = LIGHTS[name]
    colors = {"_stairway/_bricks": wall, "Top": deep + "e0", "Motes": glow}
    columns = [f"_stairway/_step{index}" for index in range(STEPS)] + [f"_stairway/_gate/Ground/Landing{index}" for index in range(5)]
    for each in columns:
        colors |= {f"{each}/Body": stairs, f"{each}/Deep": deep}
    return {path: {"color": color} for path, color in colors.items()}
