// The records of the calls that list, find, follow, block and like other players.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonAllPageInfo;
struct CommonCombatPowerRankingInfo;
struct CommonOtherSummary;

struct InputFriendFollows {
  static constexpr auto Endpoint = "friend/follows";
};
struct OutputFriendFollows {
  Array<Ref<CommonOtherSummary>> FollowsArray;
};

struct InputFriendFollowers {
  static constexpr auto Endpoint = "friend/followers";
  std::uint32_t Page{};  // from 1
};
struct OutputFriendFollowers {
  Array<Ref<CommonOtherSummary>> FollowersArray;
  Ref<CommonAllPageInfo> PageInfo;
};

struct InputFriendFollow {
  static constexpr auto Endpoint = "friend/follow";
  String TargetUserId;
  std::uint32_t Location{};  // EnumLocationId
};
struct OutputFriendFollow {
  std::uint32_t Relation{};  // the new EnumRelation
};

struct InputFriendUnFollow {
  static constexpr auto Endpoint = "friend/un_follow";
  String TargetUserId;
  std::uint32_t Location{};  // EnumLocationId
};
struct OutputFriendUnFollow {
  std::uint32_t Relation{};  // the new EnumRelation
};

struct InputFriendKickFollower {
  static constexpr auto Endpoint = "friend/kick_follower";
  String TargetUserId;
  std::uint32_t Location{};  // EnumLocationId
};
struct OutputFriendKickFollower {
  std::uint32_t Relation{};  // the new EnumRelation
};

struct InputFriendSearchFriendId {
  static constexpr auto Endpoint = "friend/search/friend_id";
  String FriendId;  // as a profile shows it, not the user id
};
struct OutputFriendSearchFriendId {
  Array<Ref<CommonOtherSummary>> SearchResultsArray;
};

struct InputFriendSearchName {
  static constexpr auto Endpoint = "friend/search/name";
  String Name;
};
struct OutputFriendSearchName {
  Array<Ref<CommonOtherSummary>> SearchResultsArray;
};

struct InputFriendSearchRecommends {
  static constexpr auto Endpoint = "friend/search/recommends";
};
struct OutputFriendSearchRecommends {
  Array<Ref<CommonOtherSummary>> SearchResultsArray;
};

struct InputFriendFollowsRanking {
  static constexpr auto Endpoint = "friend/follows_ranking";
};
struct OutputFriendFollowsRanking {
  Array<Ref<CommonCombatPowerRankingInfo>> RankingInfosArray;
};

struct InputFriendBlock {
  static constexpr auto Endpoint = "friend/block";
  String TargetUserId;
};
struct OutputFriendBlock {
  std::uint32_t Relation{};
};

struct InputFriendUnBlock {
  static constexpr auto Endpoint = "friend/un_block";
  String TargetUserId;
};
struct OutputFriendUnBlock {
  std::uint32_t Relation{};
};

struct InputFriendBlockList {
  static constexpr auto Endpoint = "friend/block_list";
};
struct OutputFriendBlockList {
  Array<Ref<CommonOtherSummary>> BlocksArray;
};

struct InputLikeExecute {
  static constexpr auto Endpoint = "like/execute";
  Array<String> TargetUserIdsArray;
  std::uint32_t Location{};     // EnumLocationId
  std::uint32_t ToAllListed{};  // 0: one player, from his row; 1: all players of the list
};
struct OutputLikeExecute {
  Array<String> LikedUserIdsArray;  // those who got one
};

struct InputLikeLastLikes {
  static constexpr auto Endpoint = "like/last_likes";
};
struct OutputLikeLastLikes {  // those since the last such call
  std::uint32_t Count{};
  Array<Ref<CommonOtherSummary>> LikedUsersArray;
};

struct InputLikeLikedUsers {
  static constexpr auto Endpoint = "like/liked_users";
};
struct OutputLikeLikedUsers {  // the last hundred
  Array<Ref<CommonOtherSummary>> LikedUsersArray;
};

}  // namespace velden
