#include "combat/units/ranks.h"

#include <optional>

#include "combat/core/battle_common.h"
#include "combat/core/kinds.h"
#include "combat/core/rounding.h"
#include "engine/objects/log.h"
#include "master/battle/resistances.h"

namespace velden {
namespace {

// The rates of one table, by parameter or attribute and by rank.
class RankRateGrid {
 public:
  void Enter(std::uint32_t kind, std::uint32_t rankDistance, float rate) {
    std::int64_t rank = std::int64_t{rankDistance} - BattleCommon::NeutralRank;
    if (!Holds(kind, rank)) return;
    std::optional<float>& entry = _rates[kind][rank + MaxRank];
    if (!entry) entry = rate;  // the first row counts
  }
  std::optional<float> Find(std::size_t kind, int rank) const {
    return Holds(kind, rank) ? _rates[kind][rank + MaxRank] : std::nullopt;
  }

 private:
  static constexpr int KindCount = 7;
  static constexpr int MaxRank = 4;  // an attack rank and that of the attack's attribute add up
  static bool Holds(std::size_t kind, std::int64_t rank) {
    return kind < KindCount && rank >= -MaxRank && rank <= MaxRank;
  }

  std::optional<float> _rates[KindCount][2 * MaxRank + 1];
};

struct RankRates {
  RankRateGrid params, attributes;
};
std::optional<RankRates> knownRankRates;

[[gnu::noinline]] void ReadRankRates() {
  RankRates rates;
  for (const auto& row : MasterBattleParamRank::Instance().Records())
    rates.params.Enter(row.ParameterTypeId, row.RankDistance, RateOf(row.Coef));
  for (const auto& row : MasterBattleAttributeRank::Instance().Records()) {
    float coef = static_cast<float>(row.Coef);
    bool isRaised = row.RankDistance > BattleCommon::NeutralRank;
    rates.attributes.Enter(row.AttributeId, row.RankDistance, isRaised ? coef : -coef);
  }
  knownRankRates = rates;
}

const RankRates& CurrentRankRates() {
  if (!knownRankRates) ReadRankRates();
  return *knownRankRates;
}

// Returns the rate that is used instead.
template <class Kind>
[[gnu::noinline]] float WarnOfMissingRate(const char* column, Kind kind, int rank) {
  Log::Warning(Format("MasterBattleParamRankを取得できません : {0} {1} : Rank {2}", column, NameOf(kind), rank));
  return 1;
}

}  // namespace

int ReportNoRank(EnumParameterType type) {
  Log::Error(Format("ランクアップパラメーターの指定がおかしいです : {0}", NameOf(type)));
  return -1;
}

int ReportNoRank(EnumAttribute type) {
  Log::Error(Format("属性耐性の指定がおかしいです : {0}", NameOf(type)));
  return -1;
}

float ParamRankRates::GetRankRate(EnumParameterType type, int rank) {
  if (auto rate = CurrentRankRates().params.Find(SlotOf(type), rank)) return *rate;
  return WarnOfMissingRate("Parameter", type, rank);
}

float ResistanceRankRates::GetRankRate(EnumAttribute id, int rank) {
  if (auto rate = CurrentRankRates().attributes.Find(SlotOf(id), rank)) return *rate;
  return WarnOfMissingRate("Attribute", id, rank);
}

void ForgetRankRates() { knownRankRates.reset(); }

}  // namespace velden
