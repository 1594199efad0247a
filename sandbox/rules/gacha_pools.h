// What only the servers know of a gacha: when it is held, and what its options draw at which rates.
#pragma once
#include "api/gacha/gacha.h"
#include "master/gacha/gacha_banners.h"
#include "sandbox/player/player.h"

namespace velden::sandbox {

inline constexpr std::uint32_t Certain = 1'000'000;  // rates are parts of this

bool IsPickupOf(const MasterGachaRecord& gacha, const String& riderId);
Period TermOf(const MasterGachaRecord& gacha);  // it is held anew in each, with its counts and steps

// The tables and bonus frames of an option, as they are published. A draw reads nothing else.
Ref<CommonGachaProbParam> RatesOf(const Player& player, const MasterGachaRecord& gacha, const String& paramId);

Ref<GachaDraw> DrawFrom(Player& player, const String& gachaId, const CommonGachaProbParam& rates);  // gives nothing yet

void KeepHeldDraw(Player& player);  // a redraw's result that was left undecided becomes the player's (gacha.cpp)

}  // namespace velden::sandbox
