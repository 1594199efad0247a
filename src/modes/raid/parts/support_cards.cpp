#include "modes/raid/parts/support_cards.h"

#include "api/tower/raid.h"
#include "basics/id.h"
#include "combat/skills/sp_bonuses.h"
#include "engine/objects/templates.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "roster/cards/button_actions.h"
#include "state/modes/raid_parties.h"
#include "state/modes/tower_stats.h"
#include "state/roster/unit_stats.h"

namespace velden {

VELDEN_COMPONENT(SupportTagCard)
VELDEN_COMPONENT(SupportPartyPanel)

void SupportTagCard::Set(const String& towerId, const Ref<CommonRaidPartyTag>& tagInfo, std::uint32_t order) {
  TowerId = towerId;
  _tagInfo = tagInfo;
  bool isSet = UnitStats::IsWholeTag(tagInfo);
  _orderText->text = ToText(order);
  _profileBlock->SetActive(isSet);
  _emptyGroup->SetActive(!isSet);
  String cityBless = tagInfo && tagInfo->CityBless ? tagInfo->CityBless->CityBlessId : NoId;
  (isSet ? _cityBlessIcon : _cityBlessIconOfEmptyCard)->SetSpriteName(BlessingSpriteName(cityBless));
  if (isSet) {
    _tagImage->SetUnits(tagInfo->Rider->RiderId, tagInfo->Tavrin->TavrinId);
    _tagProfile->Set(tagInfo);
    ShowCurrentPage();
  } else {
    _emptyTagText->text = Format("タッグ{0}：未設定", order);
    _accessoryCountOfEmptyCard->text =
        Format("{0}/{1}", RaidParties::CountSupportAccessories(tagInfo), UnitStats::GetAccessorySlotMax());
  }
}

void SupportTagCard::ShowNextPage() {
  _pageIndex = (_pageIndex + 1) % _pages.Count();
  ShowCurrentPage();
}

bool SupportTagCard::IsDone() const { return !UnitStats::IsWholeTag(_tagInfo) || _tagImage->IsDone(); }

void SupportTagCard::ShowCurrentPage() const {
  if (!UnitStats::IsWholeTag(_tagInfo)) return;
  auto page = static_cast<PAGE>(_pageIndex);
  ShowPage(page);
  int worn = RaidParties::CountSupportAccessoriesInUse(_tagInfo);
  String accessories = Format("{0}/{1}", worn, RaidParties::SupportAccessorySlots(_tagInfo));
  switch (page) {
    case PAGE::SKILL:
      _skillSlots.Fill(*_tagInfo);
      _accessoryCountOfSkillPage->text = accessories;
      return;
    case PAGE::TAG_PARAM:
      return ShowStats();
    case PAGE::ACCESSORY:
      _accessoryStats->Set(*RaidParties::SupportAccessoryStats(_tagInfo), nullptr, {.hidesMissingSkill = true});
      _accessoryCountOfAccessoryPage->text = accessories;
      _accessoryTotalEffectButton->interactable = worn > 0;
      return;
  }
}

void SupportTagCard::ShowStats() const {
  auto stats = TowerStats::SupportTagStats(TowerId, _tagInfo);
  _stats.Set(UnitStats::GetCombatPower(*stats), *stats);
  auto rider = MasterRider::Instance().Find(_tagInfo->Rider->RiderId);
  auto tavrin = MasterTavrin::Instance().Find(_tagInfo->Tavrin->TavrinId);
  SetTypes(rider ? rider->MasterRiderCategoryId : "", tavrin ? tavrin->MasterTavrinCategoryId : "");
  SetResistances(_tagInfo->Tavrin->TavrinId);
  _sp.Set(/*isInTower=*/true, SpBonuses::SpTotalsOfSupportTag(_tagInfo));
}

void SupportTagCard::SetSkillClickedAction(const Action<>& action) const {
  ReplaceAction(_skillEditButton->onClick, action);
  for (auto& slot : _skillSlots) slot->SetSelectButtonClickedAction(action);
}

// ---- the party

void SupportPartyPanel::Set(const String& towerId, const Ref<CommonRaidSupportParty>& party) {
  _partyInfo = party;
  for (int card = 0; card < _tagCards.Count(); ++card)
    _tagCards[card]->Set(towerId, card < party->TagListArray.Count() ? party->TagListArray[card] : nullptr, card + 1);
}

void SupportPartyPanel::ShowNextPage() const {
  for (auto& card : _tagCards) card->ShowNextPage();
}

bool SupportPartyPanel::IsDone() const {
  return std::ranges::all_of(_tagCards, [](auto& card) { return card->IsDone(); });
}

void SupportPartyPanel::ForwardToCards(const TagAction& action, auto setOnCard) const {
  for (int card = 0; card < std::min(_tagCards.Count(), _partyInfo->TagListArray.Count()); ++card)
    setOnCard(*_tagCards[card], [action, tag = _partyInfo->TagListArray[card]] { action(tag); });
}

void SupportPartyPanel::SetSkillClickedAction(const TagAction& action) const {
  ForwardToCards(action, [](auto& card, Action<> cardAction) { card.SetSkillClickedAction(cardAction); });
}

void SupportPartyPanel::SetPassiveSkillButtonClickedAction(const TagAction& action) const {
  ForwardToCards(action, [](auto& card, Action<> cardAction) { card.SetPassiveSkillButtonClickedAction(cardAction); });
}

void SupportPartyPanel::SetAccessoryTotalEffectButtonClickedAction(const TagAction& action) const {
  ForwardToCards(action,
                 [](auto& card, Action<> cardAction) { card.SetAccessoryTotalEffectButtonClickedAction(cardAction); });
}

}  // namespace velden
