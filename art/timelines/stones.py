"""The two timelines of a memory stone. The battle's screen binds the stone's effect to the first track."""
from actions import clip, track


def files():
    message = {"name": "発動メッセージ", "start": 1.2, "event": {}}
    yield "Effect/ef_timeline/tl_MemoryStoneStart.timeline.json", {
        "tracks": [track("Stone", clip(0, 2.6, control={})), track("イベント", message)]}
    yield "Effect/ef_timeline/tl_MemoryStoneField.timeline.json", {"tracks": [track("Field", clip(0, 1.6, control={}))]}
