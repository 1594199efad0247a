#include "roster/cards/tag_card_base.h"

#include "api/party/party.h"
#include "basics/define.h"
#include "basics/id.h"
#include "engine/objects/templates.h"
#include "frame/tutorial/content_release_popups.h"
#include "master/cities/cities.h"
#include "master/rows_or_none.h"
#include "master/tavrins/tavrins.h"
#include "roster/cards/button_actions.h"
#include "state/content_release.h"
#include "state/roster/unit_stats.h"

namespace velden {

VELDEN_COMPONENT(CityBlessingButton, "CityBlessButton")

namespace {

constexpr auto BlessingContent = Common::Define::BlessingContentOpenKey;

}  // namespace

String BlessingSpriteName(const String& cityBlessId) {
  auto city = RowOf<MasterCity>(cityBlessId);
  return Format("icon_bless_{0:D2}", city ? std::atoi(city->ResourceId.str().c_str()) : 0);
}

void CityBlessingButton::Created() { OnClick(_cityBlessLockButton, &CityBlessingButton::ExplainLock); }

void CityBlessingButton::Set(const String& cityBlessId) const {
  _cityBlessIcon->SetSpriteName(BlessingSpriteName(cityBlessId));
  ShowLock();
}

void CityBlessingButton::ShowLock() const {
  bool isOpen = ContentRelease::IsOpen(BlessingContent);
  _cityBlessIcon->gameObject().SetActive(ShowEntrance(*_button, *_cityBlessLockButton, BlessingContent, isOpen));
}

Task CityBlessingButton::ExplainLock() {
  bool goesIn = co_await TouchLockedEntrance(BlessingContent);
  ShowLock();
  if (goesIn) _button->onClick.Invoke();
}

void CityBlessingButton::SetClickedAction(Action<> action) const { ReplaceAction(_button->onClick, std::move(action)); }

void TagCardBase::SetRiderButtonClickedAction(Action<> action) const {
  ReplaceAction(_riderLongPressButton->onClickEvent, action);
  ReplaceAction(_emptyButton->onClick, std::move(action));
}

void TagCardBase::SetTavrinButtonClickedAction(Action<> action) const {
  ReplaceAction(_tavrinLongPressButton->onClickEvent, std::move(action));
}

void TagCardBase::SetRiderButtonLongPressAction(Action<> action) const {
  SetButtonLongPressAction(*_riderLongPressButton, std::move(action));
}

void TagCardBase::SetTavrinButtonLongPressAction(Action<> action) const {
  SetButtonLongPressAction(*_tavrinLongPressButton, std::move(action));
}

void TagCardBase::SetCityBlessButtonClickedAction(Action<> action) const {
  if (_cityBlessButtonOfEmptyCard) _cityBlessButtonOfEmptyCard->SetClickedAction(action);
  _cityBlessButton->SetClickedAction(std::move(action));
}

void TagCardPages::SetPassiveSkillButtonClickedAction(Action<> action) const {
  ReplaceAction(_passiveSkillButton->onClick, std::move(action));
}

void TagCardBase::SetAccessoryEquipmentButtonClickedAction(Action<> action) const {
  for (Button* button :
       {_accessoryButtonOfSkillPage.get(), _accessoryButtonOfAccessoryPage.get(), _accessoryButtonOfEmptyCard.get()})
    if (button) ReplaceAction(button->onClick, action);
}

void TagCardPages::SetAccessoryTotalEffectButtonClickedAction(Action<> action) const {
  if (_accessoryTotalEffectButton) ReplaceAction(_accessoryTotalEffectButton->onClick, std::move(action));
}

bool TagCardBase::IsEmpty(const Ref<CommonPartyTag>& tag) { return !tag || !IsId(tag->Rider->CategoryId); }

void TagCardBase::ClearTag() {
  _tagInfo = nullptr;
  _tagProfile->Hide();
  _tagImage->Set(NoId, NoId);
}

void TagCardBase::SetTagImage(bool darkensRider) const {
  _tagImage->Set(_tagInfo->Rider->RiderId, _tagInfo->Tavrin->CategoryId, darkensRider);
  _tagImage->SetRarityBg(_tagInfo->Rider->RarityId);
  _tagImage->ShowEventMarks(_tagInfo->Rider->RiderId, _tagInfo->Tavrin->TavrinId);
}

void TagCardPages::ShowPage(PAGE page) const {
  for (int index = 0; index < _pages.Count(); ++index) _pages[index]->SetActive(index == static_cast<int>(page));
}

void TagCardPages::SetResistances(const String& tavrinId) const {
  _resistancePanel->Set(MasterTavrin::Instance().Find(tavrinId));
}

void TagCardPages::SetTypes(const String& personId, const String& speciesId) const {
  _typePanel->SetTowerBonus(TowerId);
  _typePanel->Set(personId, speciesId);
}

String TagCardBase::AccessoryCountText() const {
  return Format("{0}/{1}", UnitStats::CountAccessories(_tagInfo), UnitStats::GetAccessorySlotMax());
}

void TagCardBase::SetAccessoryPage(const String& countText) const {
  _accessoryStats->Set(*UnitStats::StatsOfAccessories(_tagInfo, /*onlyOpenSlots=*/true), nullptr,
                       {.hidesMissingSkill = true});
  _accessoryButtonOfAccessoryPage->label->text = countText;
  _accessoryTotalEffectButton->interactable = UnitStats::CountActiveAccessories(_tagInfo) != 0;
}

}  // namespace velden
