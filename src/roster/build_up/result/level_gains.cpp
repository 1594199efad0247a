#include "roster/build_up/result/level_gains.h"

#include "api/shared/stats.h"
#include "combat/skills/sp_bonuses.h"
#include "engine/objects/templates.h"
#include "roster/build_up/result/buildup_show.h"
#include "roster/cards/stat_texts.h"
#include "state/roster/owned.h"
#include "state/roster/roster.h"
#include "state/roster/unit_stats.h"

namespace velden {

VELDEN_COMPONENT(LevelGains)

namespace {

const char* CaptionOf(BuildupType type) {
  switch (type) {
    case BuildupType::TRUST:
      return "信頼度";
    case BuildupType::POTENTIAL:
      return "潜在能力";
    case BuildupType::LEVELUP:
      return "Lv.";
    default:
      return "上限Lv.";
  }
}

// A tavrin's stats are percentages of its rider's.
Ref<CommonAllParameter> StatsAt(BuildupType type, const BuildupOutcome& outcome, std::uint32_t level) {
  if (!outcome.tavrinId.IsNullOrEmpty())
    return UnitStats::TavrinStats(outcome.tavrinId, level, /*excludesProficiency=*/false);
  auto rider = Owned::Rider(outcome.riderId);
  if (rider && type == BuildupType::TRUST)
    return UnitStats::RiderStatsWith(outcome.riderId, rider->Level, level, rider->PotentialLevel);
  if (rider && type == BuildupType::POTENTIAL)
    return UnitStats::RiderStatsWith(outcome.riderId, rider->Level, rider->Trust, level);
  return UnitStats::RiderStats(outcome.riderId, level);
}

}  // namespace

void LevelGains::Show(BuildupType type, const BuildupOutcome& outcome) const {
  ShowLevels(CaptionOf(type), outcome.levelBefore, outcome.levelAfter);
  // A higher cap changes no stats by itself.
  bool raisesCap = type != BuildupType::LEVELUP && type != BuildupType::TRUST && type != BuildupType::POTENTIAL;
  _stats->SetActive(!raisesCap);
  if (raisesCap) return;

  bool isTavrin = !outcome.tavrinId.IsNullOrEmpty();
  ShowStats(*StatsAt(type, outcome, outcome.levelBefore), *StatsAt(type, outcome, outcome.levelAfter),
            isTavrin ? "%" : "");
  if (type == BuildupType::POTENTIAL) ShowOtherGains(outcome.levelBefore, outcome.levelAfter);
}

void LevelGains::ShowLevels(const String& caption, std::uint32_t before, std::uint32_t after) const {
  _captionText->text = caption;
  _beforeText->text = ToText(before);
  _afterText->text = ToText(after);
  _othersText->gameObject().SetActive(false);
}

void LevelGains::ShowStats(const CommonAllParameter& before, const CommonAllParameter& after, const char* unit) const {
  auto oldStats = FiveStatsOf(before), newStats = FiveStatsOf(after);
  for (std::size_t stat = 0; stat < newStats.size(); ++stat) {
    _valueTexts[stat]->text = Format("{0}{1}", newStats[stat], unit);
    std::uint32_t gain = newStats[stat] > oldStats[stat] ? newStats[stat] - oldStats[stat] : 0;
    _gainTexts[stat]->text = gain == 0 ? "－" : Format("+{0}{1}", gain, unit);
  }
}

void LevelGains::ShowOtherGains(std::uint32_t potentialBefore, std::uint32_t potentialAfter) const {
  String text;
  for (auto [name, amountAt] :
       {std::pair("技スロット", &SpBonuses::FreeSkillSlotCount), std::pair("初期SP", &SpBonuses::AddedInitialSp),
        std::pair("最大SP", &SpBonuses::AddedMaxSp)}) {
    std::uint32_t before = amountAt(potentialBefore), after = amountAt(potentialAfter);
    if (after > before) text = text + (text.IsNullOrEmpty() ? "" : "　") + Format("{0}+{1}", name, after - before);
  }
  _othersText->gameObject().SetActive(!text.IsNullOrEmpty());
  _othersText->text = text;
}

}  // namespace velden
