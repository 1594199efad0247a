#include "modes/observation/team_view.h"

#include "basics/id.h"
#include "engine/ui/theme.h"
#include "master/riders/riders.h"
#include "master/rows_or_none.h"
#include "master/system/observation.h"
#include "master/tavrins/tavrins.h"
#include "state/holdings.h"
#include "state/modes/observation_manager.h"
#include "state/modes/observation_utility.h"
#include "state/roster/roster.h"
#include "storage/assets/resource_common.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(ObservationTagSlot, "ObservationTagBanner")

namespace {

using Labels = ObservationUtility::Labels;

template <class Character, class Rarity>
String RarityNameOf(const String& id, std::uint32_t Character::Record::* rarity) {
  auto row = RowOf<Character>(id);
  auto stars = row ? Rarity::Instance().Get((*row).*rarity) : nullptr;
  return stars ? stars->DisplayName : "";
}

}  // namespace

// ---- a slot

void ObservationTagSlot::Show(const ObservationMember& tag) const {
  bool isEmpty = !tag.RiderInfo;
  _emptyTagIcon->SetActive(isEmpty);
  _tagImage->gameObject().SetActive(!isEmpty);
  ShowRarity(tag);
  if (isEmpty) return;
  _tagImage->Set(tag.RiderInfo->Rider, tag.TavrinInfo ? tag.TavrinInfo->MasterTavrinCategoryId : NoId);
  _tagImage->ShowEventMarks(tag.RiderId, tag.TavrinId);
}

void ObservationTagSlot::ShowRarity(const ObservationMember& tag) const {
  _rarityBlock->SetActive(tag.IsSet());
  _riderRarityText->text =
      RarityNameOf<MasterRider, MasterRiderRarity>(tag.RiderId, &MasterRiderRecord::MasterRiderRarityId);
  _tavrinRarityText->text =
      RarityNameOf<MasterTavrin, MasterTavrinRarity>(tag.TavrinId, &MasterTavrinRecord::MasterTavrinRarityId);
}

// ---- the screen

void ObservationTeamView::SetTeam(int teamIndex) {
  _teamIndex = teamIndex;
  _team = ObservationManager::Instance()->Teams.At(teamIndex);
  _destination = MasterObservation::Instance().Find(_team->Record->MasterObservationId);
  _banner->Setup(teamIndex, DestinationBanner::BannerType::HEADING);
  ChangeState(_team->CurrentState);
}

void ObservationTeamView::UpdateTeam() {
  auto team = ObservationManager::Instance()->Members->TeamAt(_teamIndex);
  for (int i = 0; i < _tagBanners.Count(); ++i) _tagBanners[i]->Show(*team->MemberAt(i));
  UpdateReward();
  ShowCost();
  if (_currentState != EnumObservationState::NOT_STARTED) return;
  bool areAllTagsSet = ObservationUtility::CheckMembers(_teamIndex).IsReady();
  _tagInfoText->text = areAllTagsSet ? Labels::TagsChosen : Labels::ChooseTags;
  _actionButton->interactable = areAllTagsSet;
  _emptyTeamButton->interactable = team->Members().Any([](auto& member) { return member->RiderInfo != nullptr; });
}

void ObservationTeamView::ChangeState(EnumObservationState newState) {
  using enum EnumObservationState;
  if (newState == _currentState) return;
  _currentState = newState;
  _banner->ChangeState(newState);
  if (newState == NOT_OPEN) Log::Error("観測隊詳細画面：サーバー上は未開放の観測先の画面に入れている!");

  bool isReady = newState == NOT_STARTED, isAway = newState == STARTED, isBack = newState == HAS_RETURNED;
  SetTeamEditable(isReady);
  _costBlock->SetActive(isReady && IsId(_destination->ConsumeItemId));
  _ticketButton->gameObject().SetActive(isAway);
  _actionButton->gameObject().SetActive(isReady || isAway || isBack);
  _actionButton->interactable = isAway || isBack;
  ResourceLoading::FetchSprite(_actionButton->Get<Image>(),
                               isAway ? "UI/Common/Atlas/button_danger" : "UI/Common/Atlas/button");
  _actionButton->label->text = isAway ? Labels::CallBack : isBack ? Labels::Collect : Labels::Send;
  _tagInfoText->text = isAway ? Labels::Away : isBack ? Labels::Back : "";
  UpdateTeam();
}

void ObservationTeamView::SetTeamEditable(bool isEnabled) const {
  for (auto& slot : _tagBanners) slot->SetTouchable(isEnabled);
  _emptyTeamButton->interactable = isEnabled;
}

void ObservationTeamView::UpdateReward() const {
  auto rewards = List<ObservationReward>::Empty();
  for (auto& row : RowsOrNone<MasterObservationReward>(_destination->Reward))
    rewards.Add({static_cast<EnumItemType>(row->ItemType), row->ItemId, row->Amount});
  for (auto& tag : ObservationManager::Instance()->Members->TeamAt(_teamIndex)->Members()) {
    if (!tag->IsSet()) continue;
    for (EnumItemType gem : ObservationUtility::GemsFoundBy(tag->RiderId, *_destination))
      rewards.Add({gem, tag->RiderId});
  }
  _rewardList->Set(rewards);
}

bool ObservationTeamView::CanPay() const {
  auto type = static_cast<EnumItemType>(_destination->ConsumeItemType);
  return !IsId(_destination->ConsumeItemId) ||
         Holdings::GetItemAmount(type, _destination->ConsumeItemId) >= _destination->ConsumeAmount;
}

void ObservationTeamView::ShowCost() const {
  auto type = static_cast<EnumItemType>(_destination->ConsumeItemType);
  const String& id = _destination->ConsumeItemId;
  if (!IsId(id)) return;
  ResourceLoading::FetchSprite(ResourceCommon::GetItemIconPath(type, id), Guard(this, [this](Ref<Sprite> icon) {
                                 if (icon) _costIcon->SetSprite(icon);
                               }));
  _costName->text = ResourceCommon::GetItemName(type, id);
  _costAmount->text = ToText(_destination->ConsumeAmount);
  _heldAmountText->text = ToText(Holdings::GetItemAmount(type, id));
  _heldAmountText->color = CanPay() ? theme::Cream : theme::LightCrimson;
}

}  // namespace velden
