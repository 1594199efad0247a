// The player's profile, as he and others see it, and his stamina.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonAllWordCheckResult;
struct CommonBoxEmblem;
struct CommonGameMissionTrophy;

struct CommonUserLevelAndStamina {  // stamina, and the level that it goes with
  std::uint32_t Level{};
  std::uint32_t LevelExp{};
  std::uint32_t MaxAmount{};
  std::uint32_t Amount{};  // at LastRecoverTime
  std::uint64_t LastRecoverTime{};
};
struct InputUserStaminaBuy {
  static constexpr auto Endpoint = "user/stamina_buy";
  std::uint32_t Amount{};
};
struct OutputUserStaminaBuy {
  Ref<CommonUserLevelAndStamina> UserParam;
};
struct InputUserStaminaItemUse {
  static constexpr auto Endpoint = "user/stamina_item_use";
  String MasterStaminaId;
  std::uint32_t Amount{};
};
struct OutputUserStaminaItemUse {
  Ref<CommonUserLevelAndStamina> UserParam;
};

struct InputUserFavoriteTag {
  static constexpr auto Endpoint = "user/favorite_tag";
};
struct OutputUserFavoriteTag {
  String RiderCategoryId;
  String TavrinId;
};
struct InputUserSetFavoriteTag {
  static constexpr auto Endpoint = "user/set/favorite_tag";
  String RiderCategoryId;
  String TavrinId;
};
struct OutputUserSetFavoriteTag {};

struct InputUserProfile {
  static constexpr auto Endpoint = "user/profile";
};
struct OutputUserProfile {
  String PlayerName;
  std::uint32_t PlayerLevel{};
  String GameId;
  String FriendId;
  String CommentMessage;
  std::uint32_t MaxTotalCombatPower{};
  Ref<CommonGameMissionTrophy> Trophy;
  std::uint32_t FollowCount{};
  std::uint32_t FollowerCount{};
  std::uint32_t TotalLikedCount{};
};
struct InputUserOtherProfile {
  static constexpr auto Endpoint = "user/other_profile";
  String TargetUserId;
};
struct OutputUserOtherProfile {
  String PlayerName;
  std::uint32_t PlayerLevel{};
  String RiderCategoryId;
  String TavrinId;
  std::uint32_t MaxTotalCombatPower{};
  String CommentMessage;
  String MasterEmblemId;
  Ref<CommonGameMissionTrophy> Trophy;
  std::uint32_t FollowCount{};
  std::uint32_t FollowerCount{};
  std::uint32_t Relation{};
  std::uint32_t TotalLikedCount{};
  std::uint64_t LastLoginAt{};
};

struct InputUserSetName {
  static constexpr auto Endpoint = "user/set/name";
  String Name;
};
struct OutputUserSetName {
  Ref<CommonAllWordCheckResult> CheckResult;
};
struct InputUserSetCommentMessage {
  static constexpr auto Endpoint = "user/set/comment_message";
  String CommentMessage;
};
struct OutputUserSetCommentMessage {
  Ref<CommonAllWordCheckResult> CheckResult;
};

struct InputUserEmblem {
  static constexpr auto Endpoint = "user/emblem";
  String TargetUserId;
};
struct OutputUserEmblem {
  Array<Ref<CommonBoxEmblem>> BoxEmblemArray;
};
struct InputUserSetEmblem {
  static constexpr auto Endpoint = "user/set/emblem";
  String MasterEmblemId;
};
struct OutputUserSetEmblem {};

struct InputBoxEmblemCheck {
  static constexpr auto Endpoint = "box/emblem/check";
  Array<String> MasterEmblemIdListArray;
};
struct OutputBoxEmblemCheck {};

}  // namespace velden
