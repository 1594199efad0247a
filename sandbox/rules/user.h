// What rules in other domains need from the rules for the player.
#pragma once
#include "api/shared/word_check.h"
#include "api/user/profile.h"
#include "api/user/resource.h"
#include "sandbox/rule.h"

namespace velden::sandbox {

inline constexpr auto GameId = "100000001";    // by which support knows the player
inline constexpr auto FriendId = "200000000";  // by which others would find him

Ref<CommonUserLevelAndStamina> UserParamOf(const Player& player);
Ref<CommonResourceItems> ItemsView(const Player& player);

// A typed text with "*" for each forbidden letter. Refuses one whose length is outside the two settings.
Ref<CommonAllWordCheckResult> CheckWords(const String& text, EnumConfig shortest, EnumConfig longest);

}  // namespace velden::sandbox
