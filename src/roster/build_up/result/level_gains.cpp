#include "roster/build_up/result/level_gains.h"

#include "engine/objects/templates.h"
#include "roster/build_up/result/performance.h"
#include "roster/cards/stat_texts.h"
#include "state/roster/owned.h"
#include "state/roster/roster.h"
#include "state/roster/unit_stats.h"

namespace velden {

VELDEN_COMPONENT(LevelGains)

namespace {

const char* CaptionOf(BuildupBreedType type) {
  switch (type) {
    case BuildupBreedType::TRUST:
      return "信頼度";
    case BuildupBreedType::POTENTIAL:
      return "潜在能力";
    case BuildupBreedType::LEVELUP:
      return "Lv.";
    default:
      return "上限Lv.";
  }
}

// A tavrin's stats are shares of its rider's.
Ref<CommonAllParameter> StatsAt(BuildupBreedType type, const BuildupTarget& target, std::uint32_t level) {
  if (!target.tavrinId.IsNullOrEmpty())
    return UnitStats::GetTavrinParam(target.tavrinId, level, /*excludeProficiency=*/false);
  auto rider = Owned::Rider(target.riderId);
  if (rider && type == BuildupBreedType::TRUST)
    return UnitStats::GetNoBoxRiderParam(target.riderId, rider->Level, level, rider->PotentialLevel);
  if (rider && type == BuildupBreedType::POTENTIAL)
    return UnitStats::GetNoBoxRiderParam(target.riderId, rider->Level, rider->Trust, level);
  return UnitStats::GetRiderParam(target.riderId, level);
}

}  // namespace

void LevelGains::Show(BuildupBreedType type, const BuildupTarget& target) const {
  _captionText->text = CaptionOf(type);
  _beforeText->text = ToText(target.levelBefore);
  _afterText->text = ToText(target.levelAfter);
  bool isLimit = type != BuildupBreedType::LEVELUP && type != BuildupBreedType::TRUST &&
                 type != BuildupBreedType::POTENTIAL;  // it lets the stats grow, later
  _stats->SetActive(!isLimit);
  if (isLimit) return;

  bool isTavrin = !target.tavrinId.IsNullOrEmpty();
  auto before = FiveStatsOf(*StatsAt(type, target, target.levelBefore)),
       after = FiveStatsOf(*StatsAt(type, target, target.levelAfter));
  for (std::size_t stat = 0; stat < after.size(); ++stat) {
    _valueTexts[stat]->text = Format(isTavrin ? "{0}%" : "{0}", after[stat]);
    std::uint32_t gain = after[stat] > before[stat] ? after[stat] - before[stat] : 0;
    _gainTexts[stat]->text = gain == 0 ? "－" : Format(isTavrin ? "+{0}%" : "+{0}", gain);
  }
}

}  // namespace velden
