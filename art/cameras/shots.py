"""Virtual cameras, target groups and timelines as objects of a template. Paths begin at the rig's root."""
import math

LENS = 56


def offset(around, above, distance=10):
    """`around`: degrees from straight ahead (+z) towards +x; `above`: degrees over the horizon."""
    around, above = math.radians(around), math.radians(above)
    way = math.cos(above) * math.sin(around), math.sin(above), math.cos(above) * math.cos(around)
    return [round(distance * part, 3) for part in way]


def group(members=(), radius=1):
    return {"components": {"TargetGroup": {"members": list(members), "radius": radius}}}


def virtual_camera(**settings):
    return {"active": False, "components": {"VirtualCamera": {"orbits": True, "fieldOfView": LENS, **settings}}}


def framing(target, around, above, fill=1, lens=LENS, aim=(0, 0, 0), nearest=3, farthest=14):
    """Looks at a group from a direction in the group's own frame, so that it fills that much of the view."""
    return virtual_camera(follow=target, followOffset=offset(around, above), lookAt=target, lookOffset=aim,
                          framingSize=fill, fieldOfView=lens, minDistance=nearest, maxDistance=farthest)


def fixed(aim, around, above, distance, lens=LENS):
    """Looks at a point of the world."""
    place = [round(a + b, 3) for a, b in zip(aim, offset(around, above, distance))]
    return virtual_camera(follow=".", followOffset=place, lookAt=".", lookOffset=aim, fieldOfView=lens)


def timeline(seconds, *tracks):
    player = {"timeline": {"duration": seconds, "tracks": list(tracks)}, "wrap": "HOLD", "playsWhenEnabled": False}
    return {"active": False, "components": {"TimelinePlayer": player, "PhaseController": {}}}


def shots(seconds, *takes, brain="../MainCamera"):
    """A track of (start, seconds of its blend, camera beside the timeline or None for the director to choose)."""
    clips = [{"start": start, "duration": round(seconds - start, 4), "easeIn": ease, "shot": {},
              **({"object": f"../{camera}"} if camera else {})} for start, ease, camera in takes]
    return {"name": "Shots", **({"object": brain} if brain else {}), "clips": clips}


def blend(seconds, hold=0, cameras=(None, None), brain="../MainCamera"):
    takes = (0, 0, cameras[0]), (hold, round(seconds - hold, 4), cameras[1])
    return timeline(seconds, shots(seconds, *takes, brain=brain))


def arc(seconds, hold, over, **more):
    """As `blend`, but on its way the view passes a third camera, which the director leaves as it is."""
    way = seconds - hold
    track = shots(seconds, (0, 0, None), (round(hold + 0.2 * way, 4), round(0.45 * way, 4), None),
                  (hold, round(0.4 * way, 4), over), **more)
    track["clips"][2]["easeOut"] = round(0.6 * way, 4)
    return timeline(seconds, track)


def curves(target, seconds, **properties):
    return {"name": target.split("/")[-1], "object": target, "clips": [{"duration": seconds, "curves": {"": properties}}]}
