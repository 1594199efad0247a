// What only the servers know of a gacha: when it is held, and what its options draw at which rates.
#pragma once
#include "api/gacha/gacha.h"
#include "master/gacha/gacha_banners.h"
#include "sandbox/player/player.h"

namespace velden::sandbox {

inline constexpr std::uint32_t Certain = 1'000'000;  // rates are parts of this

bool IsPickupOf(const MasterGachaRecord& gacha, const String& riderId);
Period GachaPeriodOf(const MasterGachaRecord& gacha);  // it is held anew in each, with its counts and steps

// What an option can draw, with the rates as the player can read them. A draw uses nothing else.
Ref<CommonGachaOptionRates> RatesOf(const Player& player, const MasterGachaRecord& gacha, const String& paramId);

// Only draws: the player gets nothing yet.
Ref<GachaDraw> DrawAtRates(Player& player, const String& gachaId, const CommonGachaOptionRates& rates);

void AcceptHeldDrawIfAny(Player& player);  // a redraw's result that was left undecided, if any, becomes his (gacha.cpp)

}  // namespace velden::sandbox
