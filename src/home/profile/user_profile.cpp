#include "home/profile/user_profile.h"

#include "api/friend/friend_calls.h"
#include "api/mission/missions.h"
#include "api/shared/shared.h"
#include "api/user/profile.h"
#include "engine/ui/player_text.h"
#include "frame/helpers/utility.h"
#include "frame/popups/loading_disp.h"
#include "frame/scenes/ex_scene_manager.h"
#include "frame/screens/spend.h"
#include "frame/screens/sub_screen.h"
#include "frame/state/velden_manager.h"
#include "home/emblems/emblem_list.h"
#include "home/friends/friend_manager.h"
#include "home/friends/friend_screens.h"
#include "home/menu/global_menu.h"
#include "home/menu/menu_manager.h"
#include "home/menu_screen/menu_controller.h"
#include "home/profile/favorite_tag.h"
#include "home/profile/profile_modals.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "net/menu_transitions.h"
#include "net/web_request_manager.h"
#include "roster/views/name_change_modal.h"
#include "sound/se.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(UserProfileController)

Task UserProfileController::GetUserProfile() {
  LoadingHold loading;
  if (co_await WebRequestManager::ParallelExecute(this, {_userRequest.UserProfileRequest()}))
    Init();
  else
    gameObject().Destroy();
}

void UserProfileController::Init() {
  const OutputUserProfile& profile = *_userRequest.UserProfileResult();
  _gameIdText->text = profile.GameId;
  _friendIdText->text = profile.FriendId;
  _userLevelText->text = Format("Lv.{0}", profile.PlayerLevel);
  _combatPowerText->text = ToText(profile.MaxTotalCombatPower);
  const CommonGameMissionTrophy& trophy = *profile.Trophy;
  for (int i = 0; std::uint32_t amount : {trophy.Bronze, trophy.Silver, trophy.Gold, trophy.Diamond})
    _trophyAmountText[i++]->text = Format("×{0}", amount);
  _followCount->text = ToText(profile.FollowCount);
  _followerCount->text = ToText(profile.FollowerCount);
  _totalLikedCount->text = ToText(profile.TotalLikedCount);
  ShowWritten();
  ShowEmblem();
  ShowFavoriteTag();

  BindButtons();
  GlobalMenuController::PushBackFunc(
      [screen = Ptr<UserProfileController>(this)] { return OnBackButtonClicked(screen); });
  _canvasGroup->alpha = 1;
  State = CONTROLLER_STATE::IDLE;
  PlaySe(Se::SND_SYSTEM_WINDOW_OPEN);
}

void UserProfileController::BindButtons() {
  OnClick(_gameIdCopyButton, [this] { CopyShownText(*_gameIdText); });
  OnClick(_friendIdCopyButton, [this] { CopyShownText(*_friendIdText); });
  OnClick(_gameIdViewButton, &UserProfileController::OnGameIdViewButtonClicked);
  OnClick(_userNameEditButton, &UserProfileController::OnUserNameEditButtonClicked);
  OnClick(_messageEditButton, &UserProfileController::OnMessageEditButtonClicked);
  OnClick(_titleEditButton, &UserProfileController::OnClickedEmblemEditBtn);
  OnClick(_favoriteTagButton, &UserProfileController::OnFavoriteTagButtonClicked);
  OnClick(_iineHistoryButton, &UserProfileController::OnLikeHistoryButtonClicked);
  OnClick(_closeButton, &UserProfileController::OnCloseButtonClicked);
}

void UserProfileController::ShowWritten() const {
  _userNameText->text = PlainText(_userRequest.UserProfileResult()->PlayerName);
  _messageText->text = PlainText(_userRequest.UserProfileResult()->CommentMessage);
}

void UserProfileController::ShowEmblem() const {
  _emblemCtrl->Set(VeldenManager::state->emblemResourceId, /*sceneBtnWork=*/false);
}

void UserProfileController::ShowFavoriteTag() {
  const auto& [riderCategoryId, tavrinId] = *VeldenManager::state->favoriteTag;
  if (!Utility::CheckExistIDValue(riderCategoryId) || !Utility::CheckExistIDValue(tavrinId)) return;
  auto rider = MasterRiderCategory::Instance().Get(riderCategoryId);
  auto tavrin = MasterTavrinCategory::Instance().Get(MasterTavrin::Instance().Get(tavrinId)->MasterTavrinCategoryId);
  _tagThumbnailController->SetByResourceId(rider, tavrin);
  _riderSprite.Load(_riderImage, ResourceCommon::GetRiderFull2DPath(rider->ResourceId, rider->MasterRiderColorId));
  _tavrinSprite.Load(_tavrinImage,
                     ResourceCommon::GetTavrinFull2DPath(tavrin->ResourceId, tavrin->MasterTavrinColorId));
}

// Shows the name or the comment as the servers have stored it.
Task UserProfileController::ChangeWritten(Ref<RequestTask> request, String OutputUserProfile::* field) {
  if (!co_await Spend(this, {request}, Refresh().Resources({.GameMissionInfo = true}))) co_return;
  const CommonAllWordCheckResult& result = *_userRequest.AllWordCheckResult();
  (*_userRequest.UserProfileResult()).*field = result.Checked;
  ShowWritten();
  if (result.ErrorsArray.Count() > 0) PartyNameChangeController::GenerateNGWordModal();
}

Task UserProfileController::OnUserNameEditButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  String name;
  SubScreen<PartyNameChangeController> modal(PartyNameChangeController::PREFAB);
  modal->Mode = PartyNameChangeController::MODE::USER;
  modal->InputedName = _userRequest.UserProfileResult()->PlayerName;
  modal->OnChangeAction = [&name](const String& entered) { name = entered; };
  co_await modal.Closed();
  if (!name.IsNullOrEmpty())
    co_await ChangeWritten(_userRequest.UserSetNameRequest(name), &OutputUserProfile::PlayerName);
}

Task UserProfileController::OnMessageEditButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  String comment;
  SubScreen<UserProfileMessageEditController> modal("UI/Menu/Prefab/UserProfileMessageEditModal");
  modal->InputedMessage = _userRequest.UserProfileResult()->CommentMessage;
  modal->OnChangeAction = [&comment](const String& entered) { comment = entered; };
  co_await modal.Closed();
  if (!comment.IsNullOrEmpty())
    co_await ChangeWritten(_userRequest.UserSetCommentMessageRequest(comment), &OutputUserProfile::CommentMessage);
}

Task UserProfileController::OnGameIdViewButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<UserIDConfirmationModalController> modal("UI/Menu/Prefab/UserIDConfirmationModal");
  modal->Set(_gameIdText->text);
  co_await modal.Closed();
}

Task UserProfileController::OnClickedEmblemEditBtn() {
  constexpr std::int32_t ModalOrder = 300;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<EmblemListController> list(EmblemListController::PREFAB,
                                       {.order = std::max(ModalOrder, _canvas->sortingOrder + 1)});
  list->SetMyList();
  co_await list.Closed();
  ShowEmblem();
}

Task UserProfileController::OnFavoriteTagButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  MenuController::KpiLogTransition(MenuController::MENU_TRANSITION::PROFILE_TAG);
  co_await PickFavoriteTag(&gameObject(), _canvas->sortingOrder);
  ShowFavoriteTag();
}

Task UserProfileController::OnLikeHistoryButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  auto likes = New<OutputLikeLikedUsers>();
  LoadingHold loading;
  if (!co_await FriendManager::Instance()->LikesHistory([likes](const auto& answer) { *likes = *answer; })) co_return;
  loading.Release();
  SubScreen<LikeHistoryModalContorller> modal("UI/Home/Prefab/IineModal", {.opener = &gameObject()});
  modal->Set(likes->LikedUsersArray, /*isLatestLikes=*/false);
  co_await modal.Closed();
}

void UserProfileController::OnCloseButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  gameObject().Destroy();
}

Task UserProfileController::OnBackButtonClicked(Ptr<UserProfileController> screen) {
  PlaySe(Se::SND_SYSTEM_CANCEL);
  if (MenuManager::IsForEmblemPage())
    ExSceneManager::LoadScene(GlobalMenuController::Instance(), ExSceneManager::state->BeforeSceneName,
                              FadeInOut::FADE_TIME::SUPER_SHORT, /*isHistorySave=*/true);
  if (screen) screen->gameObject().Destroy();
  co_return;
}

}  // namespace velden
