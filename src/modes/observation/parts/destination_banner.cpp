#include "modes/observation/parts/destination_banner.h"

#include "basics/utility.h"
#include "frame/input/long_press.h"
#include "master/riders/riders.h"
#include "master/system/observation.h"
#include "master/tavrins/tavrins.h"
#include "state/modes/observation_manager.h"
#include "state/modes/observation_utility.h"
#include "state/roster/roster.h"

namespace velden {

VELDEN_COMPONENT(DestinationBanner, "ObservationBanner")

void DestinationBanner::Created() {
  for (auto& thumbnail : _thumbnails) thumbnail->Get<LongPressButton>()->SetEnabled(false);
  OnClick(_button, [this] {
    if (_callback) _callback(*this);
  });
}

void DestinationBanner::Setup(int teamIndex, BannerType bannerType) {
  auto manager = ObservationManager::Instance();
  auto team = manager->Teams.At(teamIndex);
  if (!team || !team->Record) return Log::Debug("観測隊のバナー:通信結果が正しく取得できませんでした。");
  auto destination = MasterObservation::Instance().Find(team->Record->MasterObservationId);
  if (!destination) return Log::Debug("観測隊のバナー:マスター情報が正しく取得できませんでした。");

  TeamIndex = teamIndex;
  _bannerType = bannerType;
  _team = team;
  _picture.Load(_background,
                Format("UI/ObservationBanner/100/Atlas/observation_area_{0:D3}", destination->BannerId + 1));
  _fieldText->text = destination->DisplayName;
  _rewardAmountText->text = ObservationUtility::RewardAmountText(destination->Distance);
  _requiredTimeText->color = ObservationUtility::AwayColor;
  _requiredTimeText->text = ObservationUtility::ClockText(destination->Time);
  _lockText->text = ObservationUtility::HowToUnlock(destination->ReleaseStoryQuest);
  _bannerAnimator->gameObject().SetActive(bannerType == BannerType::IN_LIST);
  if (bannerType == BannerType::IN_LIST)
    for (int i = 0; i < ObservationUtility::TagsPerTeam; ++i) SetTag(i, manager->Members->MemberAt(teamIndex, i));
  ChangeState(team->CurrentState);
  SetVisible(true);
}

void DestinationBanner::ChangeState(EnumObservationState newState) {
  using enum EnumObservationState;
  bool canSend = newState == NOT_STARTED && ObservationUtility::CanFillTeam(TeamIndex);
  _exclamationMark->SetActive(_bannerType == BannerType::IN_LIST && (canSend || newState == HAS_RETURNED));
  if (newState == _currentState) return;
  _currentState = newState;
  bool isLocked = newState == NOT_OPEN, isReady = newState == NOT_STARTED;
  bool isAway = newState == STARTED, isBack = newState == HAS_RETURNED;
  bool isListed = _bannerType == BannerType::IN_LIST;

  _requiredTimeLabel->SetActive(isLocked || isReady);
  _remainTimeLabel->SetActive(isAway || isBack);
  _remainingTimeText->color = isBack ? ObservationUtility::BackColor : ObservationUtility::AwayColor;
  _notSentBadge->SetActive(isReady);
  _awayBadge->SetActive(isAway);
  _awayFrame->SetActive(isAway);
  _returnedBadge->SetActive(isBack);
  _lockMark->SetActive(isLocked);
  _button->SetEnabled(isListed && !isLocked);
  _bannerAnimator->SetTrigger(isBack ? "Return" : "Stay");
  UpdateTimeLeft();
}

void DestinationBanner::Update() {
  if (_currentState == EnumObservationState::STARTED) UpdateTimeLeft();
}

void DestinationBanner::UpdateTimeLeft() const {
  bool isAway = _team && _currentState == EnumObservationState::STARTED;
  double seconds = isAway ? static_cast<double>(_team->TimeLeft().count()) : 0;
  _remainingTimeText->text = ObservationUtility::ClockText(seconds / 60);
}

void DestinationBanner::SetTag(int memberIndex, const Ref<ObservationMember>& tag) const {
  auto* thumbnail = GetThumbnail(memberIndex);
  if (!tag || !thumbnail) return;
  auto rider = tag->RiderInfo ? LookOfRider(tag->RiderInfo->Rider) : nullptr;
  auto tavrin =
      tag->TavrinInfo ? MasterTavrinCategory::Instance().Find(tag->TavrinInfo->MasterTavrinCategoryId) : nullptr;
  thumbnail->Set(rider, tavrin);
  thumbnail->SetBgHidden(true);
}

TagThumbnail* DestinationBanner::GetThumbnail(int index) const {
  return index >= 0 && index < _thumbnails.Count() ? _thumbnails[index] : nullptr;
}

}  // namespace velden
