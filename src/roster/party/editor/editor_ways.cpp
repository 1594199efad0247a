// The ways from the party editor to the screens and modals of a tag.
#include "frame/scenes/party_shortcut.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/sub_screen.h"
#include "roster/accessories/total_effect_modal.h"
#include "roster/build_up/parts/buildup_menu_modal.h"
#include "roster/cities/bless_select.h"
#include "roster/party/editor/editor_base.h"
#include "roster/party/editor/skill_screen.h"
#include "roster/party/pickers/rider_picker.h"
#include "roster/party/pickers/tavrin_picker.h"
#include "roster/party_skills/passive_list_modal.h"
#include "roster/party_skills/set_screen.h"
#include "sound/se.h"
#include "state/roster/owned.h"
#include "state/velden_manager.h"

namespace velden {

const Ref<CommonPartyTag>& PartyEditBaseController::TagAt(std::uint32_t setNo, std::uint32_t order) const {
  return _partyList[std::int64_t{setNo} - 1]->TagListArray[std::int64_t{order} - 1];
}

// The editor is out of sight meanwhile, unless it is a modal.
template <class Screen>
Task PartyEditBaseController::Visit(std::uint32_t setNo, Action<Screen&> prepare) {
  _editPartySetNo = setNo;
  auto update = New<bool>(false);
  SubScreenOptions options;
  if (!std::is_base_of_v<VeldenModalBaseController, Screen>) options.opener = &gameObject();
  SubScreen<Screen> screen(Screen::PREFAB, options);
  screen->OnDestroyAction = [update](bool isUpdated) { *update = isUpdated; };
  prepare(*screen.operator->());
  co_await screen.Closed();
  OnNextScreenDestroyAction(*update);
}

template <class Screen>
void PartyEditBaseController::EditTag(std::uint32_t setNo, std::uint32_t order, Action<Screen&> prepare) {
  Act(Visit<Screen>(setNo, [=, this](Screen& screen) {
    screen.PartyType = static_cast<EnumPartyType>(_partyList[setNo - 1]->Type);
    screen.PartySetNo = setNo;
    screen.TagOrder = order;
    prepare(screen);
  }));
}

// The tag's own rider, and every rider of the categories that stand in the party's other tags.
List<String> PartyEditBaseController::RidersInUse(std::uint32_t setNo, std::uint32_t order) const {
  auto ids = List<String>::Empty();
  for (auto& tag : _partyList[setNo - 1]->TagListArray) {
    if (tag->Rider->CategoryId == "なし") continue;
    if (tag == TagAt(setNo, order)) {
      ids.Add(tag->Rider->RiderId);
      continue;
    }
    for (auto& rider : VeldenManager::state->riderList)
      if (rider->MasterRiderCategoryId == tag->Rider->CategoryId) ids.Add(rider->Rider);
  }
  return ids;
}

void PartyEditBaseController::OnClickedRiderButton(std::uint32_t setNo, std::uint32_t order) {
  EditTag<PartyRiderListController>(setNo, order, [=, this](auto& picker) {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    picker.CurrentRiderId = TagAt(setNo, order)->Rider->RiderId;
    picker.SettingRiderList = RidersInUse(setNo, order);
    picker.TowerId = TowerId();
  });
}

void PartyEditBaseController::OnClickedTavrinButton(std::uint32_t setNo, std::uint32_t order) {
  Ref<CommonPartyTag> tag = TagAt(setNo, order);
  if (tag->Rider->CategoryId == "なし") return;
  EditTag<PartyTavrinListController>(setNo, order, [=, this](auto& picker) {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    picker.SelectedRiderInfo = Owned::Rider(tag->Rider->RiderId);
    picker.CurrentTavrinInfo = Owned::Tavrin(tag->Rider->CategoryId, tag->Tavrin->TavrinId);
    picker.TowerId = TowerId();
  });
}

void PartyEditBaseController::OnClickedCityBlessButton(std::uint32_t setNo, std::uint32_t order) {
  EditTag<BlessSelectController>(setNo, order, [=, this](auto& screen) {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    screen.CurrentCityBless = TagAt(setNo, order)->CityBless;
    screen.TowerId = TowerId();
  });
}

void PartyEditBaseController::OnClickedActiveSkillButton(std::uint32_t setNo, std::uint32_t order, SlotType slotType,
                                                         bool isShortcut) {
  if (SkillChoices(*TagAt(setNo, order)).IsLocked(slotType)) return;
  EditTag<PartyRiderSkillController>(setNo, order, [=, this](auto& screen) {
    if (!isShortcut) PlaySe(Se::SND_SYSTEM_CURSOR);
    screen.CopyFromPartyIndex = _copyFromPartyIndex;
    screen.IsExtendSelect = true;
    screen.DispSkillSlotType = slotType;
  });
}

void PartyEditBaseController::OnPartySkillChangeButtonAction(bool isShortcut) {
  std::uint32_t setNo = _currentIndex + 1;
  Act(Visit<PartyCharacteristicSetController>(setNo, [=, this](auto& screen) {
    if (!isShortcut) PlaySe(Se::SND_SYSTEM_CURSOR);
    screen.CopyFromPartyIndex = _copyFromPartyIndex;
    screen.Open(static_cast<EnumPartyType>(GetCurrentPartyInfo()->Type), setNo);
  }));
}

void PartyEditBaseController::Reopen(const PartyShortcutManager& shortcut) {
  using enum PartyShortcutManager::BackScreenType;
  if (const Ref<CommonPartyTag>& left = shortcut.PartyInfo; left && shortcut.BackScreen == PARTY_ACTIVE_SKILL) {
    int place = GetCurrentPartyInfo()->TagListArray.FindIndex([&](auto& tag) {
      return tag->Rider->RiderId == left->Rider->RiderId && tag->Tavrin->TavrinId == left->Tavrin->TavrinId;
    });
    if (place >= 0) OnClickedActiveSkillButton(_currentIndex + 1, place + 1, SlotType::TAG, /*isShortcut=*/true);
  }
  if (shortcut.BackScreen == PARTY_SKILL_CHANGE) OnPartySkillChangeButtonAction(/*isShortcut=*/true);
}

Task PartyEditBaseController::OpenPassiveSkillList(std::uint32_t setNo, std::uint32_t order) {
  return Visit<PartyCharacteristicListModalController>(setNo, [=, this](auto& modal) {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    modal.Set(TagAt(setNo, order), _partyList[setNo - 1]->PartySkill);
  });
}

Task PartyEditBaseController::OpenAccessoryTotalEffect(std::uint32_t setNo, std::uint32_t order) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<AccessoryTotalEffectModalController> modal(AccessoryTotalEffectModalController::PREFAB);
  modal->Set(TagAt(setNo, order), /*isParamDisp=*/false, /*isReleaseLevelCheckEnable=*/true);
  co_await modal.Closed();
}

Task PartyEditBaseController::OpenBuildupMenu(std::uint32_t setNo, std::uint32_t order) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  _scrollView->SetEnabled(false);
  SubScreen<CanvasBuildupMenuModalController> menu(CanvasBuildupMenuModalController::PREFAB);
  menu->TagInfo = TagAt(setNo, order);
  menu->CopyFromPartyIndex = _copyFromPartyIndex;
  menu->Set();
  co_await menu.Closed();
  _scrollView->SetEnabled(true);
}

void PartyEditBaseController::OnClickedAccessoryEquipmentButton(std::uint32_t setNo, std::uint32_t order) {
  if (!_action.IsOver()) return;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  auto shortcut = PartyShortcutManager::Keep(_partyEditType == PartyEditType::RAID
                                                 ? Array<String>{SceneName::Buildup, SceneName::Raid, SceneName::Tower}
                                                 : Array<String>{SceneName::Buildup});
  shortcut->Type = PartyShortcutManager::ShortcutType::ACCESSORY_EQUIPMENT;
  shortcut->PartyInfo = TagAt(setNo, order);
  shortcut->PartyType = static_cast<EnumPartyType>(_partyList[setNo - 1]->Type);
  shortcut->PartySetNo = setNo;
  shortcut->TagOrder = order;
  shortcut->CopyFromPartyIndex = _copyFromPartyIndex;
  LoadScene(this, SceneName::Buildup, {.isInHistory = true});
}

}  // namespace velden
