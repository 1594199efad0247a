#include "economy/stamina/stamina_by_likes_modal.h"

#include "api/shared/other_player.h"
#include "api/shared/relation.h"
#include "api/tower/tower_calls.h"
#include "api/tower/tower_request.h"
#include "economy/stamina/parts/stamina_pool.h"
#include "engine/ui/canvas.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "frame/screens/open_list.h"
#include "frame/screens/send_change.h"
#include "frame/screens/ui_utility.h"
#include "master/system/constants.h"
#include "sound/se.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_schedule.h"
#include "state/modes/tower_stamina_clock.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(StaminaByLikesModal, "StaminaLikeModalController")

namespace {

std::uint32_t TowerGain() { return ConstantOf(EnumConfig::TOWER_STAMINA_RECOVER_FOR_LIKED); }
std::uint32_t RaidGain() { return ConstantOf(EnumConfig::RAID_STAMINA_RECOVER_FOR_LIKED); }
std::uint32_t MostPerDay() { return ConstantOf(EnumConfig::MAX_STAMINA_RECOVER_COUNT_FOR_LIKED); }

}  // namespace

void StaminaByLikesModal::Initialize() { OnClick(_recoveryButton, &StaminaByLikesModal::SpendLikes); }

void StaminaByLikesModal::Open() { StartTask(FetchLikes()); }

Task StaminaByLikesModal::FetchLikes() {
  constexpr std::uint32_t MostLikes = 100;
  LoadingHold loading;
  const auto& towers = TowerCommon::state->TowerIds;
  CallOutcome<OutputTowerSupportList> likes;
  if (towers.Count()) likes = co_await Send(TowerRequest::Likes(towers[0]));
  if (!likes) {
    gameObject().Destroy();
    co_return;
  }
  _likesToday = std::min(likes->LikesToday, MostLikes);
  _usableLikes = std::min(likes->UsableLikes, _likesToday);
  _recoveryLeft = RecoveryLeft(MostPerDay(), TowerGain(), _likesToday - _usableLikes, _usableLikes);
  _recoveryButton->interactable = _usableLikes != 0;

  auto ids = List<String>::Empty();
  for (auto& user : likes->LikedUsersArray)
    if (static_cast<EnumRelation>(user->Relation) != EnumRelation::OWN) ids.Add(user->UserId);
  _likeAllButton->Set(ids.ToArray(), EnumLocationId::HOME);
  _list->Set(List<Ref<CommonOtherSummary>>(likes->LikedUsersArray), {});
  ShowLikes();
  SetUsualCloseAction();
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

// Usable likes always count, even beyond the daily maximum.
std::uint32_t StaminaByLikesModal::RecoveryLeft(std::uint32_t most, std::uint32_t gain, std::uint32_t used,
                                                std::uint32_t usable) {
  return most > gain * used ? most - gain * used : gain * usable;
}

void StaminaByLikesModal::ShowLikes() const {
  _staminaDescription->text = Format(
      "毎日、<color=stressed>朝5時以降</color>に他ユーザーからもらった<color=stressed>｢いいね｣</color>の数だけ\n"
      "<color=stressed>｢探索スタミナ｣</color>と<color=stressed>｢守護竜戦スタミナ｣</color>を回復することができます。\n"
      "（1いいねにつき、<color=stressed>{0}</color>回復します）",
      TowerGain());
  // Both tell what can still be used.
  _likesReceivedText->text = _useLikeText->text = ToText(_usableLikes);
  ShowStamina();
}

void StaminaByLikesModal::ShowStamina() const {
  std::int64_t tower = TowerStaminaClock::TowerStaminaNow(), raid = TowerStaminaClock::RaidStaminaNow();
  _explorationStaminaBefore->text = UiUtility::StaminaText(tower);
  _explorationStaminaAfter->text = UiUtility::StaminaText(tower + std::int64_t{TowerGain()} * _usableLikes);
  _guardianStaminaBefore->text = UiUtility::StaminaText(raid);
  _guardianStaminaAfter->text = UiUtility::StaminaText(raid + std::int64_t{RaidGain()} * _usableLikes);
  _remainRecoveryText->text = Format("{0}/{1}", _recoveryLeft, MostPerDay());
}

void StaminaByLikesModal::UpdateFrame() {
  ModalWindow::UpdateFrame();
  if (!_areLikesSpent) ShowStamina();
}

Task StaminaByLikesModal::SpendLikes() {
  if (_areLikesSpent) co_return;
  PlaySe(Se::SND_SYSTEM_DECIDE);
  _areLikesSpent = true;
  const String& towerId = TowerCommon::state->TowerIds[0];
  auto likesNow = TowerRequest::Likes(towerId);
  Refresh staminasAndLikes =
      Refresh().Then(StaminaPool::Exploration.Fetch()).Then(StaminaPool::GuardianDragons.Fetch()).Then(likesNow);
  Refresh refresh = Refresh().Resources({.BoxItem = true, .GameMissionInfo = true}).IfFailed(staminasAndLikes);
  auto recovered =
      co_await SendChange(TowerRequest::SpendLikes(towerId), refresh, Offer{.window = TowerSchedule::Term()});
  if (recovered.leadsToTitle) co_return;
  const Ref<OutputTowerSupportList>& current = likesNow.Answer();  // requested if the answer was lost
  _areLikesSpent = recovered || (current && current->LikesToday > 0 && current->UsableLikes < _usableLikes);
  if (!_areLikesSpent) {
    if (!TowerSchedule::Term().IsOpen()) OpenList::Leave(gameObject());
    co_return;
  }

  PlaySe(Se::SND_SYSTEM_HEAL);
  std::uint32_t spent = recovered ? recovered->SpentLikes : _usableLikes;
  co_await TellAndWait("守護竜戦スタミナ・探索スタミナ回復完了",
                       Format("{0}いいねを使って、\n守護竜戦スタミナを{1}\n探索スタミナを{2}\n回復しました。", spent,
                              spent * RaidGain(), spent * TowerGain()),
                       Se::SND_SYSTEM_DECIDE, {});
  OpenList::Leave(gameObject());
}

// After the likes were spent, the message's OK has sounded.
void StaminaByLikesModal::CloseByButton() {
  if (!_areLikesSpent) PlaySe(Se::SND_SYSTEM_CANCEL);
  ModalClose();
}

}  // namespace velden
