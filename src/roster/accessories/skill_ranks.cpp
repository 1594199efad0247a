#include "roster/accessories/skill_ranks.h"

#include "api/box/accessories.h"
#include "api/shared/item.h"
#include "basics/id.h"
#include "master/accessories/accessories.h"
#include "master/enums/items.h"
#include "master/items/materials.h"
#include "roster/accessories/accessory_common.h"
#include "state/holdings.h"

namespace velden {

Rows<MasterAccessoryPassiveRandomTableRecord> AccessorySkillRanks::TableOf(const CommonBoxAccessory& accessory) {
  return MasterAccessoryPassiveRandomTable::Instance().GetListOrNone(
      AccessoryCommon::KindOf(accessory)->PassiveRandomTable);
}

std::int32_t AccessorySkillRanks::RankOf(const CommonBoxAccessory& accessory) {
  auto table = TableOf(accessory);
  std::int32_t rank = table.Count();
  for (auto& row : table) {
    --rank;
    if (row.PassiveSkill == accessory.PassiveSkill) return rank;
  }
  return table.Count();
}

Array<String> AccessorySkillRanks::CandidatesOf(const CommonBoxAccessory& accessory) {
  auto table = TableOf(accessory);
  auto ownRow =
      std::ranges::find(table, accessory.PassiveSkill, &MasterAccessoryPassiveRandomTableRecord::PassiveSkill);
  std::uint32_t ownWeight = ownRow == table.end() ? 0 : ownRow->Weight;
  bool hasSkill = IsId(accessory.PassiveSkill);
  auto candidates = List<String>::Empty();
  for (auto& row : table)
    if (!hasSkill || row.Weight < ownWeight) candidates.Add(row.PassiveSkill);
  return candidates.ToArray();
}

std::uint32_t AccessorySkillRanks::RateOfNoChange(const CommonBoxAccessory& accessory) {
  auto candidates = CandidatesOf(accessory);
  std::uint32_t rate = 0;
  for (auto& row : TableOf(accessory))
    if (!candidates.Contains(row.PassiveSkill)) rate += row.Weight;
  return rate;
}

String AccessorySkillRanks::RateText(std::uint32_t rate) {
  return Format("{0}.{1}{2}%", rate / 100, rate / 10 % 10, rate % 10);
}

Ref<CommonAllItem> AccessorySkillRanks::SkillItemOf(const CommonBoxAccessory& accessory) {
  constexpr EnumItemType Type = EnumItemType::ACCESSORY_PASSIVE_CHANGE;
  std::uint32_t rarity = AccessoryCommon::KindOf(accessory)->Rarity;
  String id =
      MasterItemAccessoryPassiveChange::Instance().FirstWhere([&](auto& item) { return item.Rarity == rarity; })->Id;
  return New<CommonAllItem>(CommonAllItem{
      .ItemType = static_cast<std::uint32_t>(Type), .ItemId = id, .Amount = Holdings::GetItemAmount(Type, id)});
}

String AccessorySkillRanks::NameOf(const String& passiveSkill) {
  auto skill = MasterAccessoryPassiveSkill::Instance().Find(passiveSkill);
  return skill ? skill->DisplayName : String("なし");
}

}  // namespace velden
