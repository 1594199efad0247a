"""The sound timeline of an action: what each cue requests, by category of the actor's set (art/voices)."""

BOTH = {
    "gather": [("COMMON", 1)], "release": [("COMMON", 2), ("COMMON", 8)], "bless": [("COMMON", 3)],
    "thud": [("COMMON", 5)], "jump": [("COMMON", 6)],
}
CUES = {
    # When riders are hurt, the battle itself plays their voices.
    "RIDER": {**BOTH, "shout": [("RIDER_VOICE", 301)], "cheer": [("RIDER_VOICE", 1001)],
              "swing": [("WEAPON", 1)], "land": [("RIDER_FOOTSTEPS", 10)],
              "release": [("WEAPON", 1), ("COMMON", 8)], "hurt": [], "cry": []},
    "MONSTER": {**BOTH, "roar": [("MONSTER", 1)], "growl": [("MONSTER", 2)], "hurt": [("MONSTER", 3)],
                "cry": [("MONSTER", 4)], "swing": [("COMMON", 4)]},
}


def timeline(actor, motion, seconds):
    def requests(cue):
        return [{"playCategory": category, "reqNo": number} for category, number in CUES[actor.parent][cue]]

    cues = [{"name": name, "start": start, "modelSound": requests(name)} for name, start in motion.cues.items()]
    return {"duration": seconds, "tracks": [{"name": "SE", "clips": cues}]}
