// The ways from the party editor to the screens and modals of a tag.
#include "basics/id.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/sub_screen.h"
#include "roster/accessories/total_effect_modal.h"
#include "roster/build_up/parts/buildup_menu_modal.h"
#include "roster/cities/city_blessing_screen.h"
#include "roster/party/editor/editor_base.h"
#include "roster/party/editor/tag_skills_screen.h"
#include "roster/party/pickers/rider_picker_screen.h"
#include "roster/party/pickers/tavrin_picker_screen.h"
#include "roster/party_skills/choice_screen.h"
#include "roster/party_skills/passive_skill_list_modal.h"
#include "sound/se.h"
#include "state/roster/owned.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {

const Ref<CommonPartyTag>& PartyEditorBase::TagAt(std::uint32_t setNo, std::uint32_t order) const {
  return _partyList[std::int64_t{setNo} - 1]->TagListArray[std::int64_t{order} - 1];
}

TagPlace PartyEditorBase::TagPlaceOf(std::uint32_t setNo, std::uint32_t order) const {
  return {static_cast<EnumPartyType>(_partyList[std::int64_t{setNo} - 1]->Type), setNo, order, TowerId()};
}

Task PartyEditorBase::Visit(std::uint32_t setNo, TaskOf<bool> screen, bool isShortcut) {
  if (!isShortcut) PlaySe(Se::SND_SYSTEM_CURSOR);
  OnScreenClosed(setNo, co_await std::move(screen));
}

// The tag's own rider, and every rider whose category is in the party's other tags.
RidersInUse PartyEditorBase::RidersFor(std::uint32_t setNo, std::uint32_t order) const {
  auto ids = List<String>::Empty();
  for (auto& tag : _partyList[setNo - 1]->TagListArray) {
    if (!IsId(tag->Rider->CategoryId)) continue;
    if (tag == TagAt(setNo, order)) {
      ids.Add(tag->Rider->RiderId);
      continue;
    }
    for (auto& rider : VeldenManager::state->roster->riderList)
      if (rider->MasterRiderCategoryId == tag->Rider->CategoryId) ids.Add(rider->Rider);
  }
  return {.current = TagAt(setNo, order)->Rider->RiderId, .inUse = ids};
}

void PartyEditorBase::OnClickedRiderButton(std::uint32_t setNo, std::uint32_t order) {
  TagPick pick{.place = TagPlaceOf(setNo, order)};
  Act(Visit(setNo, RiderPickerScreen::Open(&gameObject(), pick, RidersFor(setNo, order))));
}

void PartyEditorBase::OnClickedTavrinButton(std::uint32_t setNo, std::uint32_t order) {
  Ref<CommonPartyTag> tag = TagAt(setNo, order);
  if (!IsId(tag->Rider->CategoryId)) return;
  TagPick pick{.place = TagPlaceOf(setNo, order)};
  Ref<RiderInfo> rider = Owned::Rider(tag->Rider->RiderId);
  Ref<TavrinInfo> current = Owned::Tavrin(tag->Rider->CategoryId, tag->Tavrin->TavrinId);
  Act(Visit(setNo, TavrinPickerScreen::Open(&gameObject(), pick, rider, current)));
}

void PartyEditorBase::OnClickedCityBlessButton(std::uint32_t setNo, std::uint32_t order) {
  Act(Visit(setNo, CityBlessingScreen::Open(&gameObject(), TagPlaceOf(setNo, order))));
}

void PartyEditorBase::OnClickedActiveSkillButton(std::uint32_t setNo, std::uint32_t order, ActiveSkillSlot slotType,
                                                 bool isShortcut) {
  if (SkillChoices(*TagAt(setNo, order)).IsLocked(slotType)) return;
  auto skills = TagSkillsScreen::Open(&gameObject(), EditorPlaceAt(setNo, order), slotType);
  Act(Visit(setNo, std::move(skills), isShortcut));
}

void PartyEditorBase::OpenPartySkills(bool isShortcut) {
  std::uint32_t setNo = _currentIndex + 1;
  auto type = static_cast<EnumPartyType>(GetCurrentPartyInfo()->Type);
  EditorPlace party{.place = {type, setNo}, .copiedParty = _copyFromPartyIndex};
  Act(Visit(setNo, PartySkillChoiceScreen::Open(&gameObject(), party), isShortcut));
}

EditorPlace PartyEditorBase::EditorPlaceAt(std::uint32_t setNo, std::uint32_t order) const {
  const CommonPartyTag& tag = *TagAt(setNo, order);
  return {TagPlaceOf(setNo, order), tag.Rider->RiderId, tag.Tavrin->TavrinId, _copyFromPartyIndex};
}

void PartyEditorBase::Reopen(const SceneOpening& opening) {
  if (opening.page == ScenePage::PARTY_SKILL) return OpenPartySkills(/*isShortcut=*/true);
  if (opening.page != ScenePage::PARTY_TAG_SKILLS) return;
  int tagIndex = GetCurrentPartyInfo()->TagListArray.FindIndex([&](auto& tag) {
    return tag->Rider->RiderId == opening.party->riderId && tag->Tavrin->TavrinId == opening.party->tavrinId;
  });
  if (tagIndex >= 0)
    OnClickedActiveSkillButton(_currentIndex + 1, tagIndex + 1, ActiveSkillSlot::TAG, /*isShortcut=*/true);
}

Task PartyEditorBase::OpenPassiveSkillList(std::uint32_t setNo, std::uint32_t order) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<PassiveSkillListModal> modal(PassiveSkillListModal::PREFAB);
  modal->Open(TagAt(setNo, order), _partyList[setNo - 1]->PartySkill);
  co_await modal.Closed();
  OnScreenClosed(setNo, /*isUpdated=*/true);
}

Task PartyEditorBase::OpenAccessoryTotalEffect(std::uint32_t setNo, std::uint32_t order) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<AccessoryTotalEffectModal> modal(AccessoryTotalEffectModal::PREFAB);
  modal->Open(TagAt(setNo, order), /*showsStats=*/false, /*onlyOpenSlots=*/true);
  co_await modal.Closed();
}

Task PartyEditorBase::OpenBuildupMenu(std::uint32_t setNo, std::uint32_t order) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  _scrollView->SetEnabled(false);
  SubScreen<BuildupMenuModal> menu(BuildupMenuModal::PREFAB);
  menu->Open(EditorPlaceAt(setNo, order), {.party = EditorPlaceAt(setNo, order)});
  co_await menu.Closed();
  _scrollView->SetEnabled(true);
}

void PartyEditorBase::OnClickedAccessoryEquipmentButton(std::uint32_t setNo, std::uint32_t order) {
  if (!_action.IsOver()) return;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  EditorPlace place = EditorPlaceAt(setNo, order);
  LoadScene(this, SceneName::Buildup,
            {.page = ScenePage::BUILDUP_ACCESSORY,
             .party = place,
             .isInHistory = true,
             .onReturn = New<SceneOpening>(SceneOpening{.party = place})});
}

}  // namespace velden
