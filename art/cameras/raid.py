"""What a raid adds: two rows of tags before one boss, and the line-ups of its start and its victory."""
from places import holder
from shots import blend, fixed

BOSS_Z, PLAYER_Z, FRIEND_Z, LINE_UP_Z = 6.4, -1.4, -4.4, -7
GAP = 2.35


def row(z, count, first_x, step):
    return {"children": {f"TargetPos{index + 1}": holder([round(first_x + index * step, 3), 0, z]) for index in range(count)}}


def boss():
    return {"children": {"TargetPos1": holder([0, 0, BOSS_Z], turn=180)}}


def passing(place, z, distance=5.6, around=16):
    """At one of a line-up's six."""
    return fixed([round((2.5 - place) * GAP, 3), 0.95, z], around, 8, distance)


def rig():
    start = {"PlayerAndFriendPartyPos": row(LINE_UP_Z, 6, 2.5 * GAP, -GAP), "EnemyPos": boss(),
             "RaidCM_Start": passing(0, LINE_UP_Z), "RaidCM_Half_End": passing(2, LINE_UP_Z), "RaidCM_End": passing(5, LINE_UP_Z),
             "RaidBattleStartCameraTimeline": blend(3.6, hold=0.2, brain=None)}
    turn = {"PlayerPartyPos": row(PLAYER_Z, 3, -GAP, GAP), "FriendPartyPos": row(FRIEND_Z, 3, -GAP, GAP), "EnemyPos": boss(),
            "RaidCM_TurnStart": fixed([0, 2.7, BOSS_Z - 1], 152, -3, 9.5, lens=66),
            "RaidCM_TurnEnd": fixed([0, 0.9, -0.5], 179, 23, 14, lens=66),
            "RaidTurnStartCameraTimeline": blend(1.3, brain=None)}
    win = {"PlayerAndFriendPartyPos": row(0, 6, 2.5 * GAP, -GAP), "RaidCM_WinStart": passing(5.5, 0, 6.5),
           "RaidCM_WinEnd": passing(0, 0), "RaidWinCameraTimeline": blend(3.6, brain=None)}
    groups = {"RaidBattleStartCameraParent": start, "RaidTurnStartCameraParent": turn, "RaidWinCameraParent": win}
    return {"children": {name: {"children": children} for name, children in groups.items()}}
