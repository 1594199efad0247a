// The passive skills that an accessory may draw, ranked, and the item that draws them.
#pragma once
#include "master/accessories/accessory_passives.h"

namespace velden {

struct CommonAllItem;
struct CommonBoxAccessory;

struct AccessorySkillRanks {
  static constexpr std::int32_t BestRank = 0;
  static constexpr std::uint32_t MaxItemsInBatch = 99;

  static Rows<MasterAccessoryPassiveRandomTableRecord> TableOf(const CommonBoxAccessory& accessory);  // best last
  static std::int32_t RankOf(const CommonBoxAccessory& accessory);  // below all ranks if its skill isn't in its table
  // The skills that are rarer than its own, or all if it has none.
  static Array<String> CandidatesOf(const CommonBoxAccessory& accessory);
  static std::uint32_t RateOfNoChange(const CommonBoxAccessory& accessory);    // with one item, per 10,000
  static String RateText(std::uint32_t rate);                                  // "12.50%"
  static Ref<CommonAllItem> SkillItemOf(const CommonBoxAccessory& accessory);  // with the amount that is held
  static String NameOf(const String& passiveSkill);
};

}  // namespace velden
