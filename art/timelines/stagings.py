"""How skills and cut-ins are shown: a close view while the power gathers, then a wide one of what it does.

Nobody else is to be seen meanwhile; the battle shows the targets afterwards.
"""
from actions import Staging, clip
from cameras import Shot, View, arriving, soft, steady
from effects import Placed

SKILL_SECONDS, HIT = 2.6, 1.5
BLESSING_SECONDS, PEAK = 2.4, 1.4
CUT = 1.1  # from the close view to the wide one


def span_of(actor):
    """What a picture must cover for the whole actor to fit, seen from half in front."""
    return max(actor.height * 1.5, actor.length * 1.75)


def gathering(actor):
    span, face, front = span_of(actor), actor.height * 0.62, actor.length * 0.15
    first = View(-42, 3, span * 1.05, face * 0.9, front, roll=-5)
    return Shot(0, first, [(CUT, View(-18, 7, span * 0.82, face, front, roll=2), arriving)])


def strike(actor):
    span, middle, way = span_of(actor), actor.height * 0.5, 1.2 + actor.length
    before = View(48, 9, span * 1.55, middle, way * 0.3, lens=44)
    at_hit = View(36, 5, span * 1.35, middle, way + actor.length * 0.4, lens=52, roll=6)
    after = View(28, 8, span * 1.45, middle, way + actor.length * 0.3, lens=46, roll=2)
    front = (0, middle, actor.length * 0.5 + 0.45)
    return Staging(
        SKILL_SECONDS,
        [gathering(actor), Shot(CUT, before, [(HIT, at_hit, soft), (SKILL_SECONDS, after, arriving)], shake_at=HIT)],
        [Placed("gather", 0.1, (0, middle, 0), actor.height), Placed("dust", HIT - 0.32, (0, 0, 0), actor.height),
         Placed("slash", HIT - 0.06, front, actor.height), Placed("burst", HIT, front, actor.height)],
        path={"0": [0, 0, 0], f"{HIT - 0.34:.2f}": [0, 0, 0], f"{HIT:.2f}": [0, 0, round(way, 3)]})


def shot(actor):
    span, middle, front = span_of(actor), actor.height * 0.55, actor.length * 0.5 + 0.3
    before = View(40, 6, span * 1.2, middle, front * 0.5, lens=42)
    at_hit = View(34, 5, span * 1.1, middle, front * 0.6, lens=42, roll=-3)
    after = View(22, 7, span * 1.9, middle, front * 1.6, lens=54, roll=4)
    muzzle = (0, middle, front)
    return Staging(
        SKILL_SECONDS,
        [gathering(actor), Shot(CUT, before, [(HIT, at_hit, steady), (SKILL_SECONDS, after, arriving)], shake_at=HIT)],
        [Placed("gather", 0.25, muzzle, actor.height * 0.75), Placed("bolt", HIT, muzzle, actor.height),
         Placed("dust", HIT, (0, 0, 0), actor.height)])


def blessing(actor):
    span, middle, glow = span_of(actor), actor.height * 0.55, "#fff4dc"
    moves = [(PEAK, View(8, 5, span * 0.95, middle * 1.1), soft),
             (BLESSING_SECONDS, View(24, 16, span * 1.55, middle * 1.2, lens=46), arriving)]
    return Staging(
        BLESSING_SECONDS, [Shot(0, View(-55, 20, span * 1.35, middle * 0.8), moves)],
        [Placed("circle", 0.1, (0, 0.03, 0), span / 1.5), Placed("radiance", PEAK - 0.05, (0, 0.05, 0), span / 1.5)],
        lights=[clip(0.2, PEAK, light={"fType": "IN", "col": glow}),
                clip(1.9, BLESSING_SECONDS, light={"fType": "OUT", "col": glow})])


def mounting(tag):
    """The first cut-in: up along the tavrin to its rider, who lands in the saddle."""
    span = span_of(tag)
    last = View(24, 4, span * 0.72, tag.height * 0.7, roll=-4)
    return Staging(1.5, [Shot(0, View(70, -2, span * 1.05, tag.height * 0.5, roll=6), [(1.5, last, arriving)])],
                   [Placed("dust", 0.7, (0, 0, 0), tag.height * 0.6)])


def roar(tag):
    """The second cut-in: the tavrin's face, then both of them."""
    span, face, front = span_of(tag), tag.height * 0.42, tag.length * 0.35
    moves = [(0.6, View(-14, 2, span * 0.5, face, front, roll=-3), steady),
             (1.6, View(-28, 2, span * 1.05, tag.height * 0.52, lens=50, roll=5), arriving)]
    return Staging(1.6, [Shot(0, View(-8, 4, span * 0.56, face, front), moves, shake_at=0.6)],
                   [Placed("radiance", 0.6, (0, 0.05, 0), span / 1.8)])


def farewell(actor, seconds, flees):
    """A disaster's end: it falls, or it rises out of sight."""
    span, middle = span_of(actor), actor.height * 0.5
    last = View(30, -6, span * 1.7, actor.height * 1.5) if flees else View(30, 20, span * 1.4, middle * 0.6)
    rise = {"ease": "IN", "0": [0, 0, 0], "1": [0, 0, 0], f"{seconds}": [0, actor.height * 6, -actor.length * 2]}
    return Staging(seconds, [Shot(0, View(-20, 4, span, middle), [(seconds, last, soft)], shake_at=1)],
                   [Placed("dust", 1, (0, 0, 0), actor.height)], path=rise if flees else None)
