#include "roster/skills/skill_slots.h"

#include "api/party/party.h"
#include "api/tower/raid.h"
#include "basics/id.h"
#include "engine/objects/templates.h"
#include "master/enums/skills.h"
#include "roster/cards/button_actions.h"
#include "roster/skills/active_skill_summary.h"

namespace velden {

VELDEN_COMPONENT(SkillSlotRow)

namespace {

constexpr std::array SlotNames{"タッグ技",   "ライダー技", "タヴリン技１", "タヴリン技２",
                               "自由技枠１", "自由技枠２", "自由技枠３",   "自由技枠４"};
constexpr std::uint32_t FreeSlotCount = 4;

template <class Tag>
void FillSlots(const SkillSlots& rows, const Tag& tag) {
  using enum EnumBattleActiveSkillType;
  auto set = [&](ActiveSkillSlot slot, EnumBattleActiveSkillType type, const String& skillId, bool isLocked = false) {
    rows[static_cast<int>(slot)]->Set(slot, type, skillId, isLocked);
  };
  auto freeSlot = [](std::uint32_t slotNo) {
    return static_cast<ActiveSkillSlot>(static_cast<std::uint32_t>(ActiveSkillSlot::FREE_1) + slotNo - 1);
  };
  set(ActiveSkillSlot::TAG, TAG, tag.TagActiveSkill);
  set(ActiveSkillSlot::RIDER, RIDER, tag.Rider->SelectedActiveSkill);
  set(ActiveSkillSlot::TAVRIN_1, TAVRIN, tag.Tavrin->SelectedActiveSkill1);
  set(ActiveSkillSlot::TAVRIN_2, TAVRIN, tag.Tavrin->SelectedActiveSkill2);
  for (std::uint32_t slotNo = 1; slotNo <= FreeSlotCount; ++slotNo)
    set(freeSlot(slotNo), NONE, NoId, /*isLocked=*/true);
  if (tag.FreeSkillListArray.IsNullOrEmpty()) return;
  for (auto& free : tag.FreeSkillListArray)
    if (free->SlotNo >= 1 && free->SlotNo <= FreeSlotCount)
      set(freeSlot(free->SlotNo), static_cast<EnumBattleActiveSkillType>(free->SkillType), free->SkillId);
}

}  // namespace

String SlotNameOf(ActiveSkillSlot slotType) { return SlotNames.at(static_cast<std::size_t>(slotType)); }

void SkillSlotRow::Set(ActiveSkillSlot slotType, EnumBattleActiveSkillType skillType, const String& skillId,
                       bool isLocked) const {
  bool isSet = IsId(skillId);
  String slotName = SlotNameOf(slotType);
  _skillTypeIcon->SetActive(!isSet && slotType < ActiveSkillSlot::FREE_1);
  _slotName->gameObject().SetActive(!isSet);
  _slotName->text = slotName;
  _slotLock->SetActive(isLocked);
  _lockedSlotName->text = slotName;

  // A skill that deals damage shows its attribute's icon, any other one its own.
  auto skill = ActiveSkillSummary::Of(skillType, skillId);
  _slotSkillName->gameObject().SetActive(isSet);
  _slotSkillName->text = skill ? skill->displayName : "";
  _atlasSkillIcon->gameObject().SetActive(skill && !skill->isDamage);
  _atlasAttributeIcon->gameObject().SetActive(false);
  if (!skill) return;
  if (skill->isDamage)
    skill->ShowAttribute(*_atlasAttributeIcon);
  else
    _atlasSkillIcon->SetSpriteName(skill->iconName);
}

void SkillSlotRow::SetSelectButtonEnabled(bool isEnabled) const { _selectButton->SetEnabled(isEnabled); }

void SkillSlotRow::SetSelectButtonClickedAction(Action<> action) const {
  ReplaceAction(_selectButton->onClick, std::move(action));
}

void SkillSlots::Fill(const CommonPartyTag& tag) const { FillSlots(*this, tag); }
void SkillSlots::Fill(const CommonRaidPartyTag& tag) const { FillSlots(*this, tag); }

}  // namespace velden
