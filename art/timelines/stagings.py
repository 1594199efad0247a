"""How skills and cut-ins are shown: a close view while the power gathers, then a wide one of what it does.

Nobody else is to be seen meanwhile; the battle shows the targets afterwards.
"""
from actions import Staging, clip
from cameras import Shot, View, arriving, soft, steady
from effects import Placed

SKILL_SECONDS, HIT = 2, 1.5  # the motions go on after that, back to their place, but by then the targets are shown
BLESSING_SECONDS, PEAK = 2.4, 1.4
CUT = 0.75  # from the close view to the wide one
LUNGE = 0.4  # how far the clip of a strike goes forward by itself, in heights
HIPS = "0"
BESIDE = 68  # degrees from which neither a mane nor antlers hide the rider's face


def span_of(actor):
    """What a picture must cover for the whole actor to fit, seen from half in front."""
    return max(actor.height * 1.5, actor.length * 1.75)


def gathering(actor):
    span, face, front = span_of(actor), actor.height * 0.55, actor.length * 0.15
    first = View(-46, 5, span * 1.25, face, front, roll=-5)
    return Shot(0, first, [(CUT, View(-22, 7, span * 1.02, face, front, roll=2), arriving)])


def strike(actor):
    """It leaps at the cut, and comes down on its target at the hit."""
    span, middle, way = span_of(actor), actor.height * 0.5, min(1.2 + actor.length, 2.6)
    reach = LUNGE * actor.height + actor.length * 0.4
    leap = View(55, -3, span * 1.75, actor.height * 0.95, 0.1, lens=44, roll=-4)
    apex = View(48, -2, span * 1.7, actor.height * 1.05, way * 0.6, lens=44, roll=-2)
    at_hit = View(38, 6, span * 1.5, middle * 1.2, way + reach * 0.85, lens=52, roll=6)
    after = View(26, 8, span * 1.5, middle * 1.1, way + reach * 0.45, lens=46, roll=2)
    moves = [(HIT - 0.3, apex, soft), (HIT, at_hit, soft), (SKILL_SECONDS, after, soft)]
    front = (0, middle, reach + 0.3)
    return Staging(
        SKILL_SECONDS, [gathering(actor), Shot(CUT, leap, moves, shake_at=HIT)],
        [Placed("gather", 0, (0, 0.1, 0), actor.height, bone=HIPS), Placed("dust", CUT, (0, 0, 0), actor.height),
         Placed("slash", HIT - 0.04, front, actor.height), Placed("burst", HIT, front, actor.height)],
        path={"0": [0, 0, 0], f"{CUT + 0.15:.2f}": [0, 0, 0], f"{HIT:.2f}": [0, 0, round(way, 3)]})


def shot(actor, lift=0):
    """`lift`: how far above the ground the actor is when it shoots."""
    span, middle, front = span_of(actor), actor.height * 0.55 + lift, actor.length * 0.5 + 0.45
    before = View(44, 2, span * 1.45, middle * 1.1, 0, lens=42)
    at_hit = View(36, 3, span * 1.3, middle * 1.1, front * 0.35, lens=42, roll=-3)
    after = View(24, 7, span * 1.8, middle - lift / 2, front * 0.9, lens=52, roll=4)
    return Staging(
        SKILL_SECONDS,
        [gathering(actor), Shot(CUT, before, [(HIT, at_hit, steady), (SKILL_SECONDS, after, arriving)], shake_at=HIT)],
        [Placed("gather", 0.25, (0, 0.1, 0), actor.height, bone=HIPS),
         Placed("bolt", HIT, (0, middle, front), actor.height), Placed("dust", HIT, (0, 0, 0), actor.height)])


def blessing(actor):
    span, middle, glow = span_of(actor), actor.height * 0.55, "#fff4dc"
    moves = [(PEAK, View(14, 7, span * 1.1, middle * 1.15), soft),
             (BLESSING_SECONDS, View(24, 16, span * 1.55, middle * 1.2, lens=46), arriving)]
    return Staging(
        BLESSING_SECONDS, [Shot(0, View(-55, 20, span * 1.35, middle * 0.8), moves)],
        [Placed("circle", 0.1, (0, 0.03, 0), span / 1.5), Placed("radiance", PEAK - 0.05, (0, 0.05, 0), span / 1.5)],
        lights=[clip(0.2, PEAK, light={"fType": "IN", "col": glow}),
                clip(1.9, BLESSING_SECONDS, light={"fType": "OUT", "col": glow})])


def mounting(tag):
    """The first cut-in: up along the tavrin to its rider, who lands in the saddle."""
    span = span_of(tag)
    first = View(-62, 2, span * 1.2, tag.height * 0.42, roll=6)
    moves = [(0.65, View(-58, 6, span * 1.05, tag.height * 0.72, roll=2), soft),
             (1.5, View(-BESIDE, 3, span * 1.05, tag.height * 0.58, tag.length * 0.1, roll=-4), soft)]
    return Staging(1.5, [Shot(0, first, moves)],
                   [Placed("dust", 0.95, (0, 0, 0), tag.height * 0.6)])


def roar(tag):
    """The second cut-in: the tavrin's face, then both of them, from the side to which the rider turns."""
    span, face, front = span_of(tag), tag.height * 0.48, tag.length * 0.35
    moves = [(0.5, View(14, 2, span * 0.68, face, front, roll=3), steady),
             (1.6, View(BESIDE, 3, span * 1.2, tag.height * 0.55, tag.length * 0.1, lens=50, roll=-5), arriving)]
    return Staging(1.6, [Shot(0, View(8, 4, span * 0.74, face, front), moves, shake_at=0.6)],
                   [Placed("radiance", 0.6, (0, 0.05, 0), span / 1.8)])


def farewell(actor, seconds, flees):
    """A disaster's end: it falls, or it rises out of sight."""
    span, middle = span_of(actor), actor.height * 0.5
    last = View(30, -6, span * 1.7, actor.height * 1.5) if flees else View(30, 20, span * 1.4, middle * 0.6)
    rise = {"ease": "IN", "0": [0, 0, 0], "1": [0, 0, 0], f"{seconds}": [0, actor.height * 6, -actor.length * 2]}
    return Staging(seconds, [Shot(0, View(-20, 4, span, middle), [(seconds, last, soft)], shake_at=1)],
                   [Placed("dust", 1, (0, 0, 0), actor.height)], path=rise if flees else None)
