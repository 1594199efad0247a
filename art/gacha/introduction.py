"""The pick-up riders on the top screen's banner, which is 880 by 860: a portrait, the film of a skill, and a card."""
from parts import *

LEAD_IN, START, END = 1, 1.4, 7.4
LAST = END - 0.5  # here the next rider takes over


def image(size, at, **settings):
    return {**group({}, at, size), "components": {"Image": {"raycastTarget": False, **settings}}}


def sliced(name):
    return {"rect": "stretch", "components": {"Image": {"sprite": f"UI/Gacha/Atlas/{name}", "type": "SLICED", "raycastTarget": False}}}


def trait(name, x):
    return {f"_rider{name}Icon": image((64, 64), (x, 26)), f"_rider{name}Text": text("", 36, (90, 56), (x + 84, 26), align="LEFT")}


def template():
    film = group({"_rawImage": {**group({}, size=(316, 562)), "components": {"RawImage": {"raycastTarget": False}}}}, size=(328, 574))
    film["components"] = veil("lightGold")["components"]
    card = group({"Band": image((880, 240), (0, -10), color=NIGHT + "e8"), "Edge": picture("band", (1100, 5), "lightGold", (0, 110)),
                  "_nameText": text("", 76, (400, 100), (-190, 44), color="white", outline=6, outlineColor="#7a3c10", align="LEFT"),
                  "_voiceActorNameText": text("", 28, (400, 44), (180, 80), align="RIGHT"), **trait("Attr", 110), **trait("Roll", 262),
                  "_saleText": text("", 42, (780, 64), (0, -52), color="lightGold", align="LEFT")})
    panel = {"children": {
        "_banner": image((880, 860), (0, 0)), "Shade": veil("night 35%"), "Rays": flat("rays", "#ffffff70", (-170, 120), size=1300, spin=10),
        "Intro": group({"_blockImgChara": group({}, size=(720, 720)), "Film": film, "Card": card}), "Frame": sliced("main_frame")}}
    panel |= {**sliced("main_shade"), "active": False}
    panel["components"]["Mask"] = {"showMaskGraphic": False}
    shown = {
        "": {"alpha": keys((0, 0), (0.2, 1), (LAST - START - 0.25, 1), (LAST - START, 0))},
        "_blockImgChara": {"position": keys((0, (-420, 40)), (0.5, (-170, 40)), ease="OUT")},
        "Card": {"position": keys((0.1, (0, -540)), (0.5, (0, -312)), ease="OUT")},
        "Film": {"position": keys((0.55, (640, 108)), (0.85, (236, 108)), ease="OUT"), "rotation": -3}}
    section = {**clip("GachaIntro", START, END, "curves", shown), "object": "_safeAreaPanel/Intro"}
    fading = curves(END + 0.5, {"_safeAreaPanel": {"alpha": keys((LEAD_IN, 0), (START, 1), (LAST + 0.05, 1), (END - 0.05, 0))}})
    return {"rect": "stretch", "children": {"_safeAreaPanel": panel},
            "components": {**player(END + 0.5, [track("GachaIntro", section), fading]), "MayOverlap": {},
                           "GachaTopTimeLineController": {"_gachaTopTimeLinePrefab": ""}}}
