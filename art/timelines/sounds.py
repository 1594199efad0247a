"""The sound timeline of an action."""


def timeline(actor, motion, seconds):
    # TODO: give each cue's clip the sound requests that it plays for this actor.
    cues = [{"name": name, "start": start} for name, start in motion.cues.items()]
    return {"duration": seconds, "tracks": [{"name": "SE", "clips": cues}]}
