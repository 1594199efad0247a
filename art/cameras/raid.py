"""What a raid adds: two rows of tags before one boss, the wedge in which they meet it, and the line-up of their victory."""
from places import holder
from shots import arc, blend, fixed

BOSS_Z, PLAYER_Z, FRIEND_Z = 6.4, -1.4, -4.4
GAP = 2.35
WEDGE = (0, -2.5), (-1.9, -3.2), (1.9, -3.2), (0, -5.1), (-1.9, -5.8), (1.9, -5.8)  # x and z


def row(z, count, first_x, step):
    return {"children": {f"TargetPos{index + 1}": holder([round(first_x + index * step, 3), 0, z]) for index in range(count)}}


def boss():
    return {"children": {"TargetPos1": holder([0, 0, BOSS_Z], turn=180)}}


def wedge():
    return {"children": {f"TargetPos{index + 1}": holder([x, 0, z]) for index, (x, z) in enumerate(WEDGE)}}


def passing(place, distance=5.6):
    """At one of the line-up's six."""
    return fixed([round((2.5 - place) * GAP, 3), 0.95, 0], 16, 8, distance)


def rig():
    # The boss roars when the start begins, and is announced when it ends, so it stays in sight while the camera backs
    # away.
    over_the_parties = fixed([0, 2, BOSS_Z], 178, 42, 9.5)
    start = {"PlayerAndFriendPartyPos": wedge(), "EnemyPos": boss(), "RaidCM_Crane": over_the_parties,
             "RaidCM_Start": fixed([0, 3, BOSS_Z], 168, 4, 8, lens=66),
             "RaidCM_Half_End": fixed([0, 2.2, 0.5], 178, 17, 12.5, lens=66),
             "RaidCM_End": fixed([0, 2, -1], 179, 25, 13.5, lens=66),
             "RaidBattleStartCameraTimeline": arc(3.6, 1.6, "RaidCM_Crane", brain=None)}
    turn = {"PlayerPartyPos": row(PLAYER_Z, 3, -GAP, GAP), "FriendPartyPos": row(FRIEND_Z, 3, -GAP, GAP), "EnemyPos": boss(),
            "RaidCM_Crane": over_the_parties,
            "RaidCM_TurnStart": fixed([0, 3.4, BOSS_Z], 146, -5, 8.5, lens=66),
            "RaidCM_TurnEnd": fixed([0, 0.9, -0.5], 179, 23, 14, lens=66),
            "RaidTurnStartCameraTimeline": arc(1.3, 0, "RaidCM_Crane", brain=None)}
    win = {"PlayerAndFriendPartyPos": row(0, 6, 2.5 * GAP, -GAP), "RaidCM_WinStart": passing(5.5, 6.5),
           "RaidCM_WinEnd": passing(0), "RaidWinCameraTimeline": blend(3.6, brain=None)}
    groups = {"RaidBattleStartCameraParent": start, "RaidTurnStartCameraParent": turn, "RaidWinCameraParent": win}
    return {"children": {name: {"children": children} for name, children in groups.items()}}
