// The units' gauges with their numbers, icons and pops, and the strip of the turn's order.
// TODO: Gauges, TurnGauges, Hit, GaugeChange, BlockedHit, RankText, the texts of PackageEffect and AnomalyBegun,
// StatusIcons, PassivePop, ActionOrder and SKILL_LABEL; the lanes GAUGE and POP, and BANNER for the strip.
#pragma once
#include "battle/staging/screen_part.h"

namespace velden {

class BattleGauges : public ScreenPart<BattleGauges> {};

}  // namespace velden
