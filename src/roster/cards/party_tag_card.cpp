#include "roster/cards/party_tag_card.h"

#include "api/party/party.h"
#include "basics/id.h"
#include "combat/skills/sp_bonuses.h"
#include "engine/objects/templates.h"
#include "roster/cards/button_actions.h"
#include "state/modes/tower_stats.h"
#include "state/roster/skill_lists.h"
#include "state/roster/unit_stats.h"

namespace velden {

VELDEN_COMPONENT(PartyTagCard)

void PartyTagCard::Set(const Ref<CommonPartyTag>& tagInfo, std::uint32_t tagOrder) {
  _tagInfo = tagInfo;
  _orderText->text = ToText(tagOrder);
  _tagInfoBlock->SetActive(!IsEmpty(tagInfo));
  _emptyBlock->SetActive(IsEmpty(tagInfo));
  if (IsEmpty(tagInfo)) return SetEmpty(tagOrder);
  SetTagImage(/*darkensRider=*/false);
  UpdateProfile();
  ShowCurrentPage();
}

void PartyTagCard::SetEmpty(std::uint32_t tagOrder) const {
  _emptyTagText->text = Format("タッグ{0}：未設定", tagOrder);
  _cityBlessButtonOfEmptyCard->Set(_tagInfo ? _tagInfo->CityBless : NoId);
  _accessoryButtonOfEmptyCard->label->text = _tagInfo ? AccessoryCountText() : "";
}

void PartyTagCard::ShowNextPage() {
  _pageIndex = (_pageIndex + 1) % _pages.Count();
  ShowCurrentPage();
}

void PartyTagCard::UpdateProfile() const {
  if (_tagInfo) _tagProfile->SetWithTrustAndProficiency(_tagInfo);
}

void PartyTagCard::ShowCurrentPage() const {
  if (IsEmpty(_tagInfo)) return;
  auto page = static_cast<PAGE>(_pageIndex);
  ShowPage(page);
  String openSlotsCountText =
      Format("{0}/{1}", UnitStats::CountActiveAccessories(_tagInfo), UnitStats::CountOpenAccessorySlots(_tagInfo));
  switch (page) {
    case PAGE::SKILL:
      _skillSlots.Fill(*_tagInfo);
      _cityBlessButton->Set(_tagInfo->CityBless);
      _accessoryButtonOfSkillPage->label->text = openSlotsCountText;
      return;
    case PAGE::TAG_PARAM:
      return SetTagParamPage();
    case PAGE::ACCESSORY:
      return SetAccessoryPage(openSlotsCountText);
  }
}

void PartyTagCard::SetTagParamPage() const {
  bool isInTower = IsId(TowerId);
  auto param = isInTower ? TowerStats::TagStats(TowerId, _tagInfo) : UnitStats::TagStats(_tagInfo);
  _stats.Set(UnitStats::GetCombatPower(*param), *param);
  SetTypes(_tagInfo->Rider->CategoryId, _tagInfo->Tavrin->CategoryId);
  SetResistances(_tagInfo->Tavrin->TavrinId);
  _sp.Set(isInTower, SpBonuses::SpTotalsOfTag(_tagInfo));
}

void PartyTagCard::SetSkillEditAction(Action<> action) const {
  ReplaceAction(_skillEditButton->onClick, std::move(action));
}

void PartyTagCard::SetSkillSlotAction(ActiveSkillSlot type, Action<> action) const {
  _skillSlots[static_cast<int>(type)]->SetSelectButtonClickedAction(std::move(action));
}

void PartyTagCard::SetSlotsSelectable(bool areSelectable) const {
  _skillEditButton->gameObject().SetActive(!areSelectable);
  for (auto& row : _skillSlots) row->SetSelectButtonEnabled(areSelectable);
}

}  // namespace velden
