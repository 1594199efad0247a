// The older lists of friends. Nothing builds or reads them.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct OldCommonFriendFriend {
  String UserId;
};

struct OldCommonFriendFollow {
  String UserId;
};

struct OldCommonFriendFollower {
  String UserId;
};

struct OldCommonFriendLike {
  String UserId;
};

struct OldCommonFriendAllList {
  Array<Ref<OldCommonFriendFriend>> FriendArray;
  Array<Ref<OldCommonFriendFollow>> FollowArray;
  Array<Ref<OldCommonFriendFollower>> FollowerArray;
  Array<Ref<OldCommonFriendLike>> LikeArray;
};

}  // namespace velden
