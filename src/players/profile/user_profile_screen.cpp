#include "players/profile/user_profile_screen.h"

#include "api/friend/friend_calls.h"
#include "api/shared/other_player.h"
#include "api/shared/page_info.h"
#include "api/shared/word_check.h"
#include "api/user/profile.h"
#include "frame/popups/loading_holds.h"
#include "frame/screens/open_list.h"
#include "frame/screens/send_change.h"
#include "frame/screens/sub_screen.h"
#include "net/log_request.h"
#include "net/menu_transitions.h"
#include "net/web_request_manager.h"
#include "players/emblems/emblem_list_modal.h"
#include "players/friends/friend_manager.h"
#include "players/friends/like_history_modal.h"
#include "players/profile/favorite_tag.h"
#include "players/profile/open_profile.h"
#include "players/profile/profile_modals.h"
#include "roster/views/name_change_modal.h"
#include "sound/se.h"
#include "state/relations.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(UserProfileScreen, "UserProfileController")

Task UserProfileScreen::FetchProfile() {
  LoadingHold loading;
  auto profile = co_await Send(UserRequest::Profile());
  if (!profile) co_return gameObject().Destroy();
  _profile = profile.answer;
  ShowProfile();
}

void UserProfileScreen::ShowProfile() {
  _gameIdText->text = _profile->GameId;
  _friendIdText->text = _profile->FriendId;
  _sheet->Show(*_profile);
  ShowEmblem();
  ShowFavoriteTag();

  BindButtons();
  OpenList::EntryOf(gameObject()).back = [this] { CloseProfile(*this); };
  _canvasGroup->alpha = 1;
  PlaySe(Se::SND_SYSTEM_WINDOW_OPEN);
}

void UserProfileScreen::BindButtons() {
  OnClick(_gameIdCopyButton, [this] { CopyShownText(*_gameIdText); });
  OnClick(_friendIdCopyButton, [this] { CopyShownText(*_friendIdText); });
  OnClick(_gameIdViewButton, &UserProfileScreen::OnGameIdViewButtonClicked);
  OnClick(_userNameEditButton, &UserProfileScreen::OnUserNameEditButtonClicked);
  OnClick(_messageEditButton, &UserProfileScreen::OnMessageEditButtonClicked);
  OnClick(_emblemEditButton, &UserProfileScreen::OnEmblemEditClicked);
  OnClick(_favoriteTagButton, &UserProfileScreen::OnFavoriteTagButtonClicked);
  OnClick(_likeHistoryButton, &UserProfileScreen::OnLikeHistoryButtonClicked);
  OnClick(_closeButton, &UserProfileScreen::OnCloseButtonClicked);
}

void UserProfileScreen::ShowEmblem() const {
  _emblemPicture->Set(VeldenManager::state->wornEmblemId, /*leadsToMenu=*/false);
}

void UserProfileScreen::ShowFavoriteTag() {
  const auto& [personId, tavrinId] = *VeldenManager::state->favoriteTag;
  _sheet->ShowFavoriteTag(personId, tavrinId);
}

// Shows the name or the comment as the servers have stored it, even if only the answer was lost. Returns a text that
// they have not stored.
template <class Output>
TaskOf<String> UserProfileScreen::ChangeOwnText(Call<Output> change, String OutputUserProfile::* field,
                                                String written) {
  auto profile = UserRequest::Profile();
  Refresh refresh = Refresh().Resources({.GameMissionInfo = true}).IfFailed(Refresh().Then(profile));
  auto changed = co_await SendChange(change, refresh);
  if (changed)
    (*_profile).*field = changed->CheckResult->Checked;
  else if (profile.Answer())
    _profile = profile.Answer();
  _sheet->Show(*_profile);
  if (changed && changed->CheckResult->ErrorsArray.Count() > 0) NameChangeModal::TellOfForbiddenLetters();
  co_return changed || (*_profile).*field == written ? "" : written;
}

Task UserProfileScreen::OnUserNameEditButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<NameChangeModal> modal(NameChangeModal::PREFAB);
  modal->Open(NameChangeModal::MODE::USER, _refusedName.IsNullOrEmpty() ? _profile->PlayerName : _refusedName);
  String name = co_await modal.Result();
  if (!name.IsNullOrEmpty())
    _refusedName = co_await ChangeOwnText(UserRequest::Rename(name), &OutputUserProfile::PlayerName, name);
}

Task UserProfileScreen::OnMessageEditButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<ProfileMessageModal> modal("UI/Menu/Prefab/UserProfileMessageEditModal");
  modal->OpenForChange(_refusedComment.IsNullOrEmpty() ? _profile->CommentMessage : _refusedComment);
  String comment = co_await modal.Result();
  if (!comment.IsNullOrEmpty())
    _refusedComment =
        co_await ChangeOwnText(UserRequest::ChangeComment(comment), &OutputUserProfile::CommentMessage, comment);
}

Task UserProfileScreen::OnGameIdViewButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<UserIdModal> modal("UI/Menu/Prefab/UserIDConfirmationModal");
  modal->Open(_gameIdText->text);
  co_await modal.Closed();
}

Task UserProfileScreen::OnEmblemEditClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<EmblemListModal> list(EmblemListModal::PREFAB);
  list->OpenOwn();
  co_await list.Closed();
  ShowEmblem();
}

Task UserProfileScreen::OnFavoriteTagButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  WebRequestManager::SendLogs({LogRequest::KpiTransition({}, WayFromMenu::PROFILE_TAG)});
  co_await PickFavoriteTag(&gameObject());
  ShowFavoriteTag();
}

Task UserProfileScreen::OnLikeHistoryButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  LoadingHold loading;
  auto likes = co_await FriendManager::Instance()->FetchLikeHistory();
  if (!likes) co_return;
  loading.Release();
  auto count = [&](EnumRelation relation) {
    std::uint32_t sum = 0;
    for (auto& user : likes->LikedUsersArray) sum += Relations::Has(user->UserId, relation);
    return sum;
  };
  std::uint32_t follows = count(EnumRelation::FOLLOW), followers = count(EnumRelation::FOLLOWER);
  SubScreen<LikeHistoryModal> modal(LikeHistoryModal::PREFAB, {.opener = &gameObject()});
  modal->Open(likes->LikedUsersArray, /*isLatestLikes=*/false);
  co_await modal.Closed();
  _profile->FollowCount += count(EnumRelation::FOLLOW) - follows;  // the player may have changed some there
  _profile->FollowerCount += count(EnumRelation::FOLLOWER) - followers;
  _sheet->Show(*_profile);
}

void UserProfileScreen::OnCloseButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  gameObject().Destroy();
}

}  // namespace velden
