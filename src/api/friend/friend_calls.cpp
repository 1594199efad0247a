// Every call of friends, likes and invitations.
#include "api/friend/friend_calls.h"

#include "api/friend/friend_debug_calls.h"
#include "api/ranking/combat_power.h"
#include "api/shared/item.h"
#include "api/shared/other_player.h"
#include "api/shared/page_info.h"
#include "net/api_registry.h"

namespace velden {

VELDEN_API(FriendFollows)
VELDEN_API(FriendFollowers)
VELDEN_API(FriendFollow)
VELDEN_API(FriendUnFollow)
VELDEN_API(FriendKickFollower)
VELDEN_API(FriendSearchFriendId)
VELDEN_API(FriendSearchName)
VELDEN_API(FriendSearchRecommends)
VELDEN_API(FriendFollowsRanking)
VELDEN_API(FriendBlock)
VELDEN_API(FriendUnBlock)
VELDEN_API(FriendBlockList)
VELDEN_API(LikeExecute)
VELDEN_API(LikeLastLikes)
VELDEN_API(LikeLikedUsers)

VELDEN_API(FriendDebugKickMe)
VELDEN_API(FriendDebugRegisterFollowers)
VELDEN_API(FriendDebugRegisterFollows)
VELDEN_API(FriendDebugSpecificBlock)
VELDEN_API(FriendDebugSpecificFollow)
VELDEN_API(LikeDebugAddLikes)
VELDEN_API(LikeDebugResetLikedHistory)
VELDEN_API(LikeDebugTodayFlush)
VELDEN_API(InvitationDebugAddInvitation)
VELDEN_API(InvitationDebugFlag)

}  // namespace velden
