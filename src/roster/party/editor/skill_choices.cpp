#include "roster/party/editor/skill_choices.h"

#include "basics/id.h"
#include "state/roster/owned.h"
#include "state/roster/roster.h"

namespace velden {
namespace {

struct FixedSlot {
  EnumBattleActiveSkillType type;
  String InputPartySetActiveSkills::* id;
};
constexpr FixedSlot FixedSlots[] = {
    {EnumBattleActiveSkillType::TAG, &InputPartySetActiveSkills::TagActiveSkillId},
    {EnumBattleActiveSkillType::RIDER, &InputPartySetActiveSkills::RiderActiveSkillId},
    {EnumBattleActiveSkillType::TAVRIN, &InputPartySetActiveSkills::TavrinActiveSkill1Id},
    {EnumBattleActiveSkillType::TAVRIN, &InputPartySetActiveSkills::TavrinActiveSkill2Id}};

const FixedSlot* FixedSlotOf(SkillChoices::Slot slot) {  // null for a free slot
  return slot < SkillChoices::Slot::FREE_1 ? &FixedSlots[static_cast<int>(slot)] : nullptr;
}

}  // namespace

SkillChoices::SkillChoices(const CommonPartyTag& tag)
    : request{.RiderActiveSkillId = tag.Rider->SelectedActiveSkill,
              .TavrinActiveSkill1Id = tag.Tavrin->SelectedActiveSkill1,
              .TavrinActiveSkill2Id = tag.Tavrin->SelectedActiveSkill2,
              .TagActiveSkillId = tag.TagActiveSkill,
              .FreeSkillListArray = List<Ref<CommonPartyFreeSkill>>(tag.FreeSkillListArray).ToArray()} {
  for (auto& skill : request.FreeSkillListArray) skill = New<CommonPartyFreeSkill>(*skill);
}

std::vector<SkillChoices::Skill> SkillChoices::Offered(const CommonPartyTag& tag, Slot slot) {
  using enum EnumBattleActiveSkillType;
  const FixedSlot* fixed = FixedSlotOf(slot);
  std::vector<Skill> skills;
  auto offer = [&](EnumBattleActiveSkillType type, const List<String>& learned) {
    if (fixed && fixed->type != type) return;
    for (const String& id : learned) skills.push_back({type, id});
  };
  Ref<RiderInfo> rider = Owned::Rider(tag.Rider->RiderId);
  Ref<TavrinInfo> tavrin = Owned::Tavrin(tag.Rider->CategoryId, tag.Tavrin->TavrinId);
  if (tavrin) offer(TAG, tavrin->LearnedTagSkillsList);
  if (rider) offer(RIDER, rider->LearnedActiveSkillsList);
  if (tavrin) offer(TAVRIN, tavrin->LearnedActiveSkillsList);
  skills.push_back({.type = fixed ? fixed->type : NONE});
  return skills;
}

CommonPartyFreeSkill* SkillChoices::FreeSkillIn(Slot slot) const {
  auto slotNo = static_cast<std::uint32_t>(slot) - static_cast<std::uint32_t>(Slot::FREE_1) + 1;
  auto* found = request.FreeSkillListArray.Find([&](auto& skill) { return skill->SlotNo == slotNo; });
  return found ? found->get() : nullptr;
}

bool SkillChoices::IsLocked(Slot slot) const { return !FixedSlotOf(slot) && !FreeSkillIn(slot); }

// However the servers write an empty slot, it is read as the skill that empties it.
SkillChoices::Skill SkillChoices::SkillIn(Slot slot) const {
  if (const FixedSlot* fixed = FixedSlotOf(slot)) {
    const String& id = request.*fixed->id;
    return {fixed->type, IsId(id) ? id : NoId};
  }
  const CommonPartyFreeSkill* free = FreeSkillIn(slot);
  if (!free || !IsId(free->SkillId)) return {};
  return {static_cast<EnumBattleActiveSkillType>(free->SkillType), free->SkillId};
}

void SkillChoices::Choose(Slot slot, const Skill& skill) {
  if (const FixedSlot* fixed = FixedSlotOf(slot)) {
    request.*fixed->id = skill.id;
  } else if (CommonPartyFreeSkill* free = FreeSkillIn(slot)) {
    free->SkillType = static_cast<std::uint32_t>(skill.type);
    free->SkillId = skill.id;
  }
}

std::optional<SkillChoices::Slot> SkillChoices::OtherSlotWith(const Skill& skill, Slot slot) const {
  if (!IsId(skill.id)) return std::nullopt;
  for (int i = 0; i < SlotCount; ++i)
    if (Slot(i) != slot && SkillIn(Slot(i)) == skill) return Slot(i);
  return std::nullopt;
}

bool SkillChoices::IsSameAs(const SkillChoices& other) const {
  for (int i = 0; i < SlotCount; ++i)
    if (SkillIn(Slot(i)) != other.SkillIn(Slot(i))) return false;
  return true;
}

}  // namespace velden
