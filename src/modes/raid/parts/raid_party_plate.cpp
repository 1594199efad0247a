#include "modes/raid/parts/raid_party_plate.h"

#include "api/party/party.h"
#include "api/tower/raid.h"
#include "basics/id.h"
#include "engine/objects/templates.h"
#include "engine/ui/player_text.h"
#include "master/quests/event_effects.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "roster/cards/button_actions.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_stats.h"
#include "state/quest/event_effects.h"

namespace velden {

VELDEN_COMPONENT(RaidEffectMarks)
VELDEN_COMPONENT(RaidPartyPlate)

void RaidEffectMarks::ShowEffects(const List<EnumEventSpecialEffectCategory>& categories) const {
  _damageUpMark->SetActive(categories.Contains(EnumEventSpecialEffectCategory::DAMAGE_UP));
  _progressUpMark->SetActive(categories.Contains(EnumEventSpecialEffectCategory::PROGRESS_UP));
}

void RaidPartyPlate::ResetBlocks() const {
  _contentBlock->SetActive(true);
  _partyBlock->SetActive(true);
  _powerBlock->SetActive(true);
  for (GameObject* block : {_removalBlock.get(), _nobodyMetNote.get(), _noPartyNote.get(), _partyNameEnding.get()})
    block->SetActive(false);
  _selectionMarks->Set(false, false);
}

void RaidPartyPlate::ShowRemoval() const {
  _contentBlock->SetActive(false);
  _removalBlock->SetActive(true);
  _selectionMarks->Set(false, false);
}

template <class Tag>
void RaidPartyPlate::SetTags(const Array<Ref<Tag>>& tags, bool showsSpecialEffects) const {
  for (int index = 0; index < TagCount; ++index) {
    if (index >= tags.Count()) {
      SetTag(index, NoId, NoId, 0, 0, showsSpecialEffects);
      continue;
    }
    const Tag& tag = *tags[index];
    SetTag(index, tag.Rider->RiderId, tag.Tavrin->TavrinId, tag.Rider->Level, tag.Tavrin->Level, showsSpecialEffects);
  }
}

void RaidPartyPlate::Set(const Ref<CommonPartyInfo>& party) {
  ResetBlocks();
  _partyNameText->text = "守護竜戦パーティ";
  _combatPowerText->text = ToText(TowerStats::PartyPower(TowerCommon::CurrentTowerId(), party->TagListArray));
  SetTags(party->TagListArray, /*showsSpecialEffects=*/true);
}

void RaidPartyPlate::Set(const Ref<CommonRaidSupportParty>& party, bool showsSpecialEffects) {
  ResetBlocks();
  if (!party) {
    bool hasMetAny = !TowerCommon::state->SupportPartyList.IsNullOrEmpty();
    _partyBlock->SetActive(false);
    _nobodyMetNote->SetActive(!hasMetAny);
    _noPartyNote->SetActive(hasMetAny);
    _partyNameText->text = "未設定";
    _powerBlock->SetActive(false);
    return;
  }
  _partyNameText->text = PlainText(party->PartyName);
  _partyNameEnding->SetActive(true);
  _combatPowerText->text = ToText(TowerStats::SupportPartyPower(TowerCommon::CurrentTowerId(), party->TagListArray));
  SetTags(party->TagListArray, showsSpecialEffects);
}

void RaidPartyPlate::SetTag(int index, const String& riderId, const String& tavrinId, std::uint32_t riderLevel,
                            std::uint32_t tavrinLevel, bool showsSpecialEffects) const {
  auto rider = MasterRider::Instance().Find(riderId);
  auto tavrin = MasterTavrin::Instance().Find(tavrinId);
  _members[index]->SetUnits(riderId, tavrinId);

  bool isSet = rider && tavrin;
  _types[index]->gameObject().SetActive(isSet);
  _effectMarks[index]->gameObject().SetActive(isSet && showsSpecialEffects);
  if (!isSet) return;
  String towerId = TowerCommon::CurrentTowerId();
  _effectMarks[index]->ShowEffects(EventEffects::KindsForTagInTower(towerId, riderId, tavrinId));
  _types[index]->SetTowerBonus(towerId);
  _types[index]->Set(riderLevel, tavrinLevel, rider->MasterRiderCategoryId, tavrin->MasterTavrinCategoryId);
}

bool RaidPartyPlate::IsDone() const {
  if (!_contentBlock->activeSelf() || !_partyBlock->activeSelf()) return true;
  return std::ranges::all_of(_members, [](auto& image) { return image->IsDone(); });
}

void RaidPartyPlate::SetClickedAction(Action<> action) const {
  ReplaceAction(_longPressButton->onClickEvent, std::move(action));
}

void RaidPartyPlate::SetDetailsAction(Action<> action) const {
  _informationButton->gameObject().SetActive(static_cast<bool>(action));
  ReplaceAction(_informationButton->onClick, std::move(action));
}

void RaidPartyPlate::SetDeleteAction(Action<> action) const {
  _deleteButton->gameObject().SetActive(static_cast<bool>(action));
  ReplaceAction(_deleteButton->onClick, std::move(action));
}

}  // namespace velden
