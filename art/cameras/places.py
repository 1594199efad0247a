"""Where parties and figures stand. A party stands on an arc: the director turns each unit's pivot by its size."""
from dataclasses import dataclass

# In a unit's own frame. The rider stands on the cameras' side, a step ahead.
RIDER, TAVRIN = [0.68, 0, 0.45], [-0.42, 0, -0.3]


@dataclass
class Party:
    z: float  # of its middle unit
    radius: float
    turn: float = 0

    def pivot(self):
        return [0, 0, self.z + (-self.radius if self.turn else self.radius)]


PARTIES = {"Player": Party(-3.2, 9), "Enemy": Party(3.6, 10, 180), "Friend": Party(-6.4, 9),
           "WinPlayer": Party(0, 0), "LosePlayer": Party(-3.2, 9)}


def hit_volume():
    """Each point counts as a ball of 1 m. The director scales x and z by the unit's width."""
    points = {"Top": [0, 1.3, 0], "Left": [-0.4, 1, 0], "Right": [0.4, 1, 0], "Front": [0, 1, 0.3], "Back": [0, 1, -0.3]}
    return {"children": {name: {"position": place} for name, place in points.items()}}


def points_of(holder):
    return [f"{holder}/Atari/{name}" for name in hit_volume()["children"]]


def holder(position=(0, 0, 0), turn=0, rider=RIDER, tavrin=TAVRIN, **more):
    places = {"RiderPos": {"position": rider}, "TavrinPos": {"position": tavrin}, "MonsterPos": {}, "Atari": hit_volume()}
    return {"position": position, "rotation": [0, turn, 0], "children": {**places, **more}}


def layout_asset():
    parties = [{"parentPos": {"pos": party.pivot(), "rotation": [0, party.turn, 0]},
                "unitPosList": [{"pos": [0, 0, -party.radius]}] * 3} for party in PARTIES.values()]
    tag = {"riderPos": {"pos": RIDER}, "monsterPos": {"pos": TAVRIN}}
    return {"partyLayouts": parties, "unitLayouts": [tag, {}, tag]}
