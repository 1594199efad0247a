#include "quest/parts/quest_party_card.h"

#include "api/party/party.h"
#include "basics/id.h"
#include "engine/ui/player_text.h"
#include "frame/scenes/scene_opening.h"
#include "master/battle/active_skills.h"
#include "master/battle/passive_skills.h"
#include "master/battle/player_parties.h"
#include "master/enums/skills.h"
#include "master/party_skills/party_skills.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "quest/parts/amounts.h"
#include "roster/cards/attribute_icon.h"
#include "sound/se.h"
#include "state/quest/event_effects.h"
#include "state/roster/party_skill.h"
#include "state/roster/unit_stats.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(PartySummaryRow)
VELDEN_COMPONENT(QuestPartyCard)

namespace {

template <class Table>
Ref<typename Table::Record> FindRow(const String& id) {  // null if the place is empty
  return IsId(id) ? Table::Instance().Find(id) : nullptr;
}

template <class Skills>
void CollectAttributes(List<EnumAttribute>& attributes, const CommonPartyTag& tag, List<String> skillIds,
                       EnumBattleActiveSkillType kind) {
  for (auto& free : tag.FreeSkillListArray)
    if (free->SkillType == static_cast<std::uint32_t>(kind)) skillIds.Add(free->SkillId);
  for (auto& id : skillIds)
    if (auto skill = FindRow<Skills>(id)) attributes.Add(static_cast<EnumAttribute>(skill->Attribute));
}

// The first element among the rider's, the tag's and the tavrin's skills.
EnumAttribute MainAttributeOf(const CommonPartyTag& tag) {
  using enum EnumBattleActiveSkillType;
  auto attributes = List<EnumAttribute>::Empty();
  CollectAttributes<MasterBattleActiveSkillRider>(attributes, tag, {tag.Rider->SelectedActiveSkill}, RIDER);
  CollectAttributes<MasterBattleActiveSkillTag>(attributes, tag, {tag.TagActiveSkill}, TAG);
  CollectAttributes<MasterBattleActiveSkillTavrin>(
      attributes, tag, {tag.Tavrin->SelectedActiveSkill1, tag.Tavrin->SelectedActiveSkill2}, TAVRIN);
  auto* element = attributes.Find([](EnumAttribute attribute) { return attribute > EnumAttribute::NORMAL; });
  return element ? *element : EnumAttribute::NORMAL;
}

}  // namespace

int PartySummaryRow::MemberCount() const { return std::min(MEMBERS, _partyInfo->TagListArray.Count()); }

void PartySummaryRow::Set(const Ref<CommonPartyInfo>& partyInfo) {
  _partyInfo = partyInfo;
  _power = UnitStats::GetCombatPower(partyInfo->TagListArray);
  _partyNameText->text = PlainText(partyInfo->Name);
  _combatPowerText->text = ToText(_power);
  for (int slot = 0; slot < MemberCount(); ++slot) SetMember(slot, partyInfo->TagListArray[slot]);
  SetPartySkill();
}

void PartySummaryRow::SetMember(int slot, const Ref<CommonPartyTag>& tag) const {
  _members[slot]->Set(FindRow<MasterRiderCategory>(tag->Rider->CategoryId),
                      FindRow<MasterTavrinCategory>(tag->Tavrin->CategoryId));
  _combatPowerIcons[slot]->SetTag(IsId(tag->Rider->CategoryId) ? tag : nullptr);
}

void QuestPartyCard::SetMember(int slot, const Ref<CommonPartyTag>& tag) const {
  PartySummaryRow::SetMember(slot, tag);
  bool isTaken = IsId(tag->Rider->CategoryId);
  _skillFrames[slot]->SetActive(isTaken);
  if (isTaken) ShowAttributeIcon(*_memberIcons[slot], MainAttributeOf(*tag));
}

void PartySummaryRow::SetPartySkill() const {
  auto* learned = VeldenManager::state->roster->partySkillTrees.Find(
      [this](auto& skill) { return skill->MasterPartySkillTreeId == _partyInfo->PartySkill && skill->Level > 0; });
  _partySkillBlock->SetActive(learned);
  _noPartySkillBlock->SetActive(!learned);
  if (!learned) return;
  auto level = MasterPartySkillTreeTable::Instance().Get((*learned)->MasterPartySkillTreeId, (*learned)->Level);
  auto skills = MasterBattlePassiveSkillPartySet::Instance().GetListOrNone(level ? level->PassiveSkillPartySet : "");
  _partySkillNameText->text = skills.Count() ? skills[0]->DisplayName : "";
  _partySkillLevelText->text = Format("Lv.{0}", (*learned)->Level);
}

bool PartySummaryRow::HasPictures() const {
  for (int slot = 0; slot < MemberCount(); ++slot)
    if (!_members[slot]->IsDone) return false;
  return true;
}

void PartySummaryRow::MeasureAgainst(EnumQuestCategory questCategory, const String& questNodeId, const String& questId,
                                     std::uint32_t recommendedCombatPower) const {
  bool isLent = bool(MasterBattlePlayerParty::LentFor(questCategory, questId));
  bool isStrongEnough = isLent || _power >= recommendedCombatPower;
  _combatPowerText->color = ColorOfAmount(isStrongEnough);
  for (int slot = 0; slot < MemberCount(); ++slot) {
    const CommonPartyTag& tag = *_partyInfo->TagListArray[slot];
    auto effects =
        EventEffects::KindsForTag(questCategory, questNodeId, questId, tag.Rider->RiderId, tag.Tavrin->TavrinId);
    if (isLent) effects.Clear();
    _eventBonusBadges[slot]->gameObject().SetActive(effects.Count() > 0);
    _eventBonusBadges[slot]->SetEventCategoryList(effects);
    _combatPowerIcons[slot]->ShowWhetherActive(isStrongEnough);
  }
  _choices->SetActive(!isLent);
}

void PartySummaryRow::OnClickedPartyEditButton() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  VeldenManager::state->roster->selectedPartyNo = _partyInfo->SetNo;
  LoadScene(this, SceneName::Party, {.isInHistory = true});
}

}  // namespace velden
