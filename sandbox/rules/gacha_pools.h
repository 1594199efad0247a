// What only the servers know about a gacha: when it is held, and what its options draw at which rates.
#pragma once
#include "api/gacha/gacha.h"
#include "master/gacha/gacha_banners.h"
#include "sandbox/player/player.h"

namespace velden::sandbox {

inline constexpr std::uint32_t Certain = 1'000'000;  // rates are parts of this

bool IsPickupOf(const MasterGachaRecord& gacha, const String& riderId);
Period GachaPeriodOf(const MasterGachaRecord& gacha);  // its counts and steps start again in each

// What an option can draw, at the rates that the player can read. A draw uses these and nothing else.
Ref<CommonGachaOptionRates> RatesOf(const Player& player, const MasterGachaRecord& gacha, const String& paramId);

// Only draws: the player gets nothing yet.
Ref<GachaDraw> DrawAtRates(Player& player, const String& gachaId, const CommonGachaOptionRates& rates);

void AcceptHeldDrawIfAny(Player& player);  // gives him a redraw's result that he left undecided (gacha.cpp)

}  // namespace velden::sandbox
