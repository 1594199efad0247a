"""The rig of every battle."""
import places
from shots import arc, blend, curves, framing, group, offset, shots, timeline, virtual_camera

ANY = "なんでも良い"
COMMAND_LAYER, UI_LAYER, TOUCH_LAYER = 1 << 9, 1 << 5, 1 << 10
PANEL_HEIGHT = 940  # of the canvas's 1920
WIN_SECONDS = 0.9, 0.9, 1.8


def homes(party):
    return [f"{party}PartyPos/TargetPos{number}/UnitPos" for number in (1, 2, 3)]


def points(*parties):
    return [point for party in parties for home in homes(party) for point in places.points_of(home)]


def with_table(camera, *rows):
    """Rows are (tavrin or its size, enemies, follow offset, aim offset); the first that fits counts."""
    settings = camera["components"]["VirtualCamera"]
    rows = *rows, (ANY, ANY, settings["followOffset"], settings["lookOffset"])
    table = [dict(zip(("_name", "_enemyName", "_position", "_target"), row)) for row in rows]
    camera["components"] |= {"CameraTransInfoList": {"_assetList": table}, "BattleVirtualCameraOffset": {}}
    return camera


def over_the_shoulder(home):
    """So close that the tag fills the width, and so high that antlers don't hide its target."""
    camera = virtual_camera(follow=home, followOffset=[0.15, 4.3, -3.7], lookAt=home, lookOffset=[0.1, 0.9, 2.3], fieldOfView=66)
    return with_table(camera, ("MANUAL", ANY, [1.5, 6.5, -7.5], [0.1, 1.8, 3]), ("BIG", ANY, [0.6, 4.4, -5], [0.1, 1.1, 2.3]),
                      (ANY, "mo_0104_E", [0.15, 3.6, -4.6], [0.1, 1, 2.5]))


def tag_cameras(home, party):
    """From in front; over the shoulder at the enemies; and at the enemies alone, above the tag view."""
    return {"Self": group(places.points_of(home)), "Foes": group(points("Enemy")),
            f"CM_Solo{party}": framing(f"{home}/Self", 16, 7, fill=1.05, aim=(0.1, 0.5, 0)),
            "CM_LookEnemy": over_the_shoulder(home),
            "CM_CommandSelect": with_table(framing(f"{home}/Foes", 178, 20, nearest=9.5, aim=(0, -1.8, 0)))}


def enemy_cameras(home):
    """The first is seen from straight ahead: the one in the middle, often a boss, stands on the cameras' side of it."""
    around = 6 if home.startswith("EnemyPartyPos/TargetPos1/") else -25
    return {"Self": group(places.points_of(home)),
            "CM_SoloEnemy": framing(f"{home}/Self", around, 6, fill=1.05, aim=(0, 0.5, 0)),
            # The enemy that is announced stands above the band, and a tag's rider and tavrin stand side by side.
            "CM_BossAppear": framing(f"{home}/Self", -24, 1, fill=1.4, lens=68, aim=(0, -0.4, 0), nearest=4, farthest=5.4)}


def party(name, layout):
    cameras = {"Player": lambda home: tag_cameras(home, "Player"), "Friend": lambda home: tag_cameras(home, "Friend"),
               "Enemy": enemy_cameras}.get(name)
    children = {"TargetGroup": group()} if cameras else {}
    for index, home in enumerate(homes(name)):
        unit = places.holder([0, 0, -layout.radius], **(cameras(home) if cameras else {}))
        turn = 15 * (1 - index) if name == "LosePlayer" else 0
        children[f"TargetPos{index + 1}"] = {"rotation": [0, turn, 0], "children": {"UnitPos": unit}}
    return {"position": layout.pivot(), "rotation": [0, layout.turn, 0], "children": children}


def camera(**settings):
    lens = {"cullingMask": ~(COMMAND_LAYER | UI_LAYER | TOUCH_LAYER), "nearPlane": 0.2, **settings}
    return {"Camera": lens, "CameraAspectResolver": {},
            "PostProcessingBehaviour": {"profile": "PostProcessingProfile/VeldenStandard"}}


def side_views():
    allies, enemies = "TargetGroupAllies", "EnemyPartyPos/TargetGroup"
    return {"TargetGroupAll": group(), allies: group(points("Player", "Friend")),
            # The party fills the width of the lower third.
            "CM_AllView": framing("TargetGroupAll", 177, 24, fill=1, lens=60, aim=(0, 1.3, 0), nearest=12.4, farthest=15),
            "CM_RaidAllView": framing("TargetGroupAll", 177, 24, fill=1.08, lens=62, aim=(0, -0.2, -0.6), nearest=10.5, farthest=16.4),
            "CM_TargetPlayerView": framing(allies, 40, 24, fill=1.08, nearest=6),
            "CM_ReactionPlayerView": framing(allies, 50, 20, fill=1.3, lens=62, aim=(0, 1.3, 0), nearest=6.5),
            "CM_RaidReactionPlayerView": framing(allies, 62, 20, fill=1.1, lens=62, aim=(0, 1.3, 0), nearest=6.5),
            "CM_TargetEnemyView": framing(enemies, -4, 25, nearest=7),
            "CM_ReactionEnemyView": framing(enemies, -38, 18, fill=1.25, lens=62, aim=(0, 0.9, 0), nearest=4)}


def opening():
    """The party's faces, then around their side to the view of all."""
    takes = (0, 0, "CM_StartFaces"), (0.12, 1.2, "CM_StartParty"), (1, 1.2, "CM_AllView")
    return {"CM_StartFaces": framing("PlayerPartyPos/TargetGroup", 46, 10, fill=1.45, lens=62, aim=(0, 1.1, 0)),
            "CM_StartParty": framing("PlayerPartyPos/TargetGroup", 60, 20, fill=1.3, lens=62, aim=(0, 1.2, 0)),
            "BattleStartCameraTimeline": timeline(2.2, shots(2.2, *takes))}


def entrance():
    """From the boss back to the view of all, in an arc over the party instead of through it."""
    crane = virtual_camera(follow="EnemyPartyPos/TargetGroup", followOffset=offset(0, 42, 9), lookAt="EnemyPartyPos/TargetGroup")
    return {"CM_BossCrane": crane, "BossAppearTimeline": arc(2.6, 1.5, "CM_BossCrane")}


def last_fall(side, turn, cameras, seconds, height):
    """The one who falls last stands alone in the middle, and the camera draws back and up by so many degrees."""
    spot, around = f"{side}StateChangePos", -1 if turn else 1
    return {spot: places.holder(turn=turn, Self=group(places.points_of(spot))),
            cameras[0]: framing(f"{spot}/Self", 15 * around, 4, fill=1, aim=(0, -0.2, 0)),
            cameras[1]: framing(f"{spot}/Self", 45 * around, height, fill=0.72, aim=(0, -0.6, 0)),
            f"{side}AllDeadCameraTimeline": blend(seconds, cameras=cameras)}


def victory(number, *views):
    """Views are (around, above, distance) of a point between rider and tavrin, and that point's height."""
    seconds, keys = WIN_SECONDS[number], 12
    position, rotation = {"ease": "LINEAR"}, {"ease": "LINEAR"}
    for key in range(keys + 1):
        part = 1 - (1 - key / keys) ** 2
        around, above, distance, height = (a + (b - a) * part for a, b in zip(*views))
        x, y, z = offset(around, above, distance)
        time = f"{seconds * key / keys:.3f}"
        position[time], rotation[time] = [x + 0.05, y + height, z], [0, round(above, 2), round(180 + around, 2)]
    tracks = [curves("../AnimationCameraParent/AnimationCamera", seconds, position=position, rotation=rotation)]
    if number == 2:
        tracks.append({"name": "CameraOffset", "clips": [{"duration": seconds, "cameraOffset": {}}]})
    return timeline(seconds, *tracks)


def room_for(line):
    """Meters that a tavrin needs beyond the usual."""
    return round((line.get("size", 1) - 1) * 2 + (0.3 if line["plan"] == "bird" else 0), 2)


def victories(beasts):
    rows = [{"_name": f"mo_{number}_D", "_positionList": [[room_for(line) / 2, room_for(line) / 2, -3 * room_for(line)]] * 3}
            for number, line in beasts.items() if room_for(line)]
    lens = {"active": False, "components": camera(fieldOfView=50)}
    return {"AnimationCameraParent": {"components": {"CameraOffset": {}, "BattleResultCameraOffset": {"_offsetData": rows}},
                                      "children": {"AnimationCamera": lens}},
            "WinCameraTimeline1": victory(0, (36, 3, 4.6, 0.95), (18, 7, 5.4, 0.95)),
            "WinCameraTimeline2": victory(1, (-22, 14, 5.8, 0.95), (-2, 7, 5.4, 0.95)),
            # The last picture stays behind the result, whose panels cover the lower half.
            "WinCameraTimeline3": victory(2, (24, 0, 3.8, 0.95), (8, 9, 6.8, 0.15))}


def tag_view(beasts):
    """The acting tag, close up, on a panel that rises over the party. Closed, its camera sees nothing."""
    def view(x, z):
        settings = {"follow": "ActiveUnitPos", "followOffset": [x, 1, z], "lookAt": "ActiveUnitPos",
                    "lookOffset": [0, 0.85, 0], "fieldOfView": 30}
        return {"active": False, "components": {"VirtualCamera": settings}}

    def slide(seconds, heights, alphas, far, *more):
        def key(pair):
            return {"ease": "OUT", "0": pair[0], f"{seconds}": pair[1]}
        return timeline(seconds, *more, curves("../../Canvas", seconds, alpha=key(alphas)),
                        curves("../../Canvas/Panel", seconds, scale=key([[1, height, 1] for height in heights])),
                        curves("../SubCamera", seconds, farPlane={"ease": "STEP", "0": 30, f"{seconds}": far}))

    lens = {"cullingMask": COMMAND_LAYER, "backgroundColor": [0, 0, 0, 0], "nearPlane": 0.5, "farPlane": 0.6}
    entry = shots(0.3, (0, 0, "CM_TagViewBegin"), (0, 0.3, "CM_TagView"), brain="../SubCamera")
    rows = [{"_name": f"mo_{number}_D", "_position": [-room_for(line), -room_for(line) / 2, -2 * room_for(line)]}
            for number, line in beasts.items() if room_for(line)]
    spot = places.holder([0, -2000, 0], rider=[0.62, 0, 0.5], tavrin=[-0.55, 0, -0.6])
    spot["children"]["RiderPos"]["rotation"] = [0, -14, 0]
    spot["children"]["TavrinPos"] |= {"rotation": [0, 16, 0], "components": {"BattleCommandSelectCharaOffset": {"_offsetData": rows}}}
    panel = {"sprite": "UI/Battle/Image/tag_panel", "raycastTarget": False}
    return {
        "ActiveUnitPos": spot,
        "TagView": {"layer": "Command", "children": {
            "SubCamera": {"components": {"Camera": lens, "CameraBrain": {}}},
            "CM_TagViewBegin": view(-1.2, 6.4), "CM_TagView": view(0, 6),
            "TagViewInTimeline": slide(0.3, (0.6, 1), (0, 1), 30, entry),
            "TagViewOutTimeline": slide(0.15, (1, 0.6), (1, 0), 0.6)}},
        "Canvas": {"rect": "stretch", "components": {"Canvas": {"sortingOrder": -10}, "CanvasGroup": {"alpha": 0}}, "children": {
            "Panel": {"rect": {"anchor": [0, 0, 1, PANEL_HEIGHT / 1920], "pivot": [0.5, 0]}, "components": {"Image": panel}},
            "RawImage": {"rect": {"anchor": [0.5, 0.355, 0.5, 0.355], "pivot": [0.5, 0.5], "size": [1080, 1080]},
                         "components": {"RawImage": {"raycastTarget": False}}}}}}


def rig(beasts):
    main = {"components": {**camera(lensShift=[0, -0.06]), "CameraBrain": {}}}
    return {"children": {
        "MainCamera": main, **{f"{name}PartyPos": party(name, layout) for name, layout in places.PARTIES.items()},
        **side_views(), **opening(), **entrance(), **victories(beasts), **tag_view(beasts),
        **last_fall("Enemy", 180, ("CM_WinBegin", "CM_WinEnd"), 1.1, height=9),
        **last_fall("Player", 0, ("CM_LoseBegin", "CM_LoseEnd"), 1.8, height=26),
        "BattleCameraNormalTimeline": blend(0.5), "BattleCameraShortTimeline": blend(0.25),
        "LoseCameraTimeline": blend(1.5, cameras=("CM_ReactionPlayerView", "CM_AllView"))}}
