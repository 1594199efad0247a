// The records of the servers' developer calls for friends, likes and invitations.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct InputFriendDebugKickMe {
  static constexpr auto Endpoint = "friend/debug/kick_me";
  String TargetGameId;
};
struct OutputFriendDebugKickMe {};

struct InputFriendDebugRegisterFollowers {
  static constexpr auto Endpoint = "friend/debug/register_followers";
  std::uint32_t Amount{};
};
struct OutputFriendDebugRegisterFollowers {};

struct InputFriendDebugRegisterFollows {
  static constexpr auto Endpoint = "friend/debug/register_follows";
  std::uint32_t Amount{};
};
struct OutputFriendDebugRegisterFollows {};

struct InputFriendDebugSpecificBlock {
  static constexpr auto Endpoint = "friend/debug/specific_block";
  String GameId;
};
struct OutputFriendDebugSpecificBlock {};

struct InputFriendDebugSpecificFollow {
  static constexpr auto Endpoint = "friend/debug/specific_follow";
  String GameId;
};
struct OutputFriendDebugSpecificFollow {};

struct InputLikeDebugAddLikes {
  static constexpr auto Endpoint = "like/debug/add_likes";
  String TargetGameId;
  std::int32_t Amount{};
};
struct OutputLikeDebugAddLikes {};

struct InputLikeDebugResetLikedHistory {
  static constexpr auto Endpoint = "like/debug/reset_liked_history";
};
struct OutputLikeDebugResetLikedHistory {};

struct InputLikeDebugTodayFlush {
  static constexpr auto Endpoint = "like/debug/today_flush";
};
struct OutputLikeDebugTodayFlush {};

struct CommonDebugInvitation {
  String InvitedUserId;
  std::uint32_t ResultCode{};
};

struct InputInvitationDebugAddInvitation {
  static constexpr auto Endpoint = "invitation/debug/add_invitation";
  String InviteUserId;
  Array<String> InvitedUserIdsArray;
};
struct OutputInvitationDebugAddInvitation {
  Array<Ref<CommonDebugInvitation>> InvitedResultsArray;
};

struct InputInvitationDebugFlag {
  static constexpr auto Endpoint = "invitation/debug/flag";
  bool Flag{};
};
struct OutputInvitationDebugFlag {
  bool Flag{};
};

}  // namespace velden
