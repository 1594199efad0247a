// What other rules need from the login bonuses.
#pragma once
#include "sandbox/player/player.h"

namespace velden::sandbox {

inline constexpr auto LoginToday = "login/today";  // a counter for the day: today's bonuses were granted
inline constexpr auto LoginDays = "login/days";    // ... and for all days on which they were

void StartShopLoginBonus(Player& player, const String& id);  // for a pack just bought; it begins at the next dawn
std::uint64_t ShopLoginBonusEnd(const Player& player,
                                const String& id);  // the dawn after its last day; 0: never bought

}  // namespace velden::sandbox
