"""Camera moves around an actor who stands at the origin and faces +z."""
import math
from dataclasses import astuple, dataclass

KEYS_PER_SECOND = 30
SHAKE_SECONDS = 0.4
FARTHEST = 8.5  # meters: the scenery begins farther off, so the lens widens instead


@dataclass
class View:
    around: float  # degrees from straight in front of the actor
    above: float  # degrees
    span: float  # meters that the picture covers from top to bottom, at the point where it aims
    aim_y: float
    aim_z: float = 0
    lens: float = 38  # field of view
    roll: float = 0


def soft(part):
    return part * part * (3 - 2 * part)


def arriving(part):
    return 1 - (1 - part) ** 3


def steady(part):
    return part


@dataclass
class Shot:
    """From one view to the next, without a cut."""
    start: float
    first: View
    moves: list  # (seconds at which it is reached, view, ease)
    shake_at: float = None

    def view_at(self, time):
        since, before = self.start, self.first
        for until, view, ease in self.moves:
            if time <= until:
                part = ease((time - since) / (until - since))
                return View(*(a + (b - a) * part for a, b in zip(astuple(before), astuple(view))))
            since, before = until, view
        return before

    def shake(self, time):
        """Degrees of pitch: a jolt that dies away, with a swing on every key."""
        age = time - self.shake_at if self.shake_at is not None else -1
        if not 0 <= age < SHAKE_SECONDS:
            return 0
        return 1.3 * (1 - age / SHAKE_SECONDS) ** 2 * math.cos(age * 2 * math.pi * 11)

    def clip(self, side):
        """The enemy's camera (side -1) is the player's in a mirror."""
        seconds = self.moves[-1][0] - self.start
        steps = math.ceil(seconds * KEYS_PER_SECOND)
        curves = {name: {"ease": "LINEAR"} for name in ("position", "rotation", "fieldOfView")}
        for step in range(steps + 1):
            passed = seconds * step / steps
            view, shake = self.view_at(self.start + passed), self.shake(self.start + passed)
            around, above = math.radians(view.around * side), math.radians(view.above)
            distance = min(view.span / 2 / math.tan(math.radians(view.lens / 2)), FARTHEST)
            level = distance * math.cos(above)
            place = level * math.sin(around), view.aim_y + distance * math.sin(above), view.aim_z + level * math.cos(around)
            turn = view.roll * side + shake / 2, view.above + shake, 180 + view.around * side  # about z, x and y
            key = f"{passed:.3f}"
            curves["position"][key] = [round(value, 3) for value in place]
            curves["rotation"][key] = [round(value, 2) for value in turn]
            curves["fieldOfView"][key] = round(2 * math.degrees(math.atan(view.span / 2 / distance)), 2)
        return {"start": self.start, "duration": round(seconds, 4), "curves": {"": curves}}
