#include "roster/build_up/result/level_gains.h"

#include "engine/objects/templates.h"
#include "roster/build_up/result/performance.h"
#include "roster/cards/stat_texts.h"
#include "state/roster/unit_stats.h"

namespace velden {

VELDEN_COMPONENT(LevelGains)

// A tavrin's stats are shares of its rider's.
void LevelGains::Show(const BuildupTarget& target) const {
  bool isTavrin = !target.tavrinId.IsNullOrEmpty();
  auto statsAt = [&](std::uint32_t level) {
    return FiveStatsOf(isTavrin ? *UnitStats::GetTavrinParam(target.tavrinId, level, /*excludeProficiency=*/false)
                                : *UnitStats::GetRiderParam(target.riderId, level));
  };
  auto before = statsAt(target.levelBefore), after = statsAt(target.levelAfter);
  _beforeText->text = ToText(target.levelBefore);
  _afterText->text = ToText(target.levelAfter);
  for (std::size_t stat = 0; stat < after.size(); ++stat) {
    _valueTexts[stat]->text = Format(isTavrin ? "{0}%" : "{0}", after[stat]);
    std::uint32_t gain = after[stat] > before[stat] ? after[stat] - before[stat] : 0;
    _gainTexts[stat]->text = gain == 0 ? "－" : Format(isTavrin ? "+{0}%" : "+{0}", gain);
  }
}

}  // namespace velden
