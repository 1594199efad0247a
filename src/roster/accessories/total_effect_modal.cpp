#include "roster/accessories/total_effect_modal.h"

#include "api/box/accessories.h"
#include "api/party/party.h"
#include "api/shared/stats.h"
#include "api/tower/raid.h"
#include "basics/id.h"
#include "combat/skills/accessory_skill.h"
#include "engine/objects/templates.h"
#include "master/accessories/accessories.h"
#include "master/accessories/accessory_passives.h"
#include "sound/se.h"
#include "state/modes/raid_parties.h"
#include "state/roster/owned.h"
#include "state/roster/roster.h"
#include "state/roster/unit_stats.h"

namespace velden {
namespace {

// `passiveOf` gives the id of a slot's passive skill.
template <class Tag>
String TotalSkillTextOf(const Tag& tag, bool onlyOpenSlots, auto passiveOf) {
  if (tag.AccessoryArray.IsNull()) return "";
  auto skills = List<Ref<MasterAccessoryPassiveSkillRecord>>::Empty();
  for (const auto& slot : tag.AccessoryArray) {
    if (!IsId(slot->AccessoryId)) continue;
    auto slotRow = MasterAccessorySlotFrame::Instance().Get(slot->SlotNo);
    if (onlyOpenSlots && (!slotRow || tag.Rider->Level < slotRow->Level)) continue;
    String id = passiveOf(*slot);
    if (!IsId(id)) continue;
    if (auto skill = MasterAccessoryPassiveSkill::Instance().Find(id)) skills.Add(skill);
  }
  return BattleAccessorySkill(skills).DescribeEffects();
}

}  // namespace

void AccessoryTotalEffectModal::Open(const Ref<CommonPartyTag>& tagInfo, bool showsStats, bool onlyOpenSlots) {
  OpenWith(showsStats ? UnitStats::StatsOfAccessories(tagInfo, onlyOpenSlots) : nullptr,
           GetSkillListText(tagInfo, onlyOpenSlots));
}

void AccessoryTotalEffectModal::Open(const Ref<CommonRaidPartyTag>& tagInfo, bool showsStats) {
  OpenWith(showsStats ? RaidParties::SupportAccessoryStats(tagInfo) : nullptr,
           TotalSkillTextOf(*tagInfo, /*onlyOpenSlots=*/true,
                            [](const CommonRaidPartyAccessory& slot) { return slot.PassiveSkill; }));
}

String AccessoryTotalEffectModal::GetSkillListText(const Ref<CommonPartyTag>& tagInfo, bool onlyOpenSlots) const {
  return TotalSkillTextOf(*tagInfo, onlyOpenSlots, [](const auto& slot) {
    auto accessory = Owned::Accessory(slot.AccessoryId);
    return accessory ? accessory->PassiveSkill : String();
  });
}

void AccessoryTotalEffectModal::OpenWith(const Ref<CommonAllParameter>& stats, const String& skillList) {
  _accessoryStats->gameObject().SetActive(bool(stats));
  if (stats) _accessoryStats->Set(*stats, nullptr, {.hidesMissingSkill = true});
  _skillListText->text = skillList.IsNullOrEmpty() ? String("なし") : skillList.Trim();
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

VELDEN_COMPONENT(AccessoryTotalEffectModal, "AccessoryTotalEffectModalController")

}  // namespace velden
