#include "home/profile/other_profile.h"

#include "api/shared/shared.h"
#include "api/user/profile.h"
#include "engine/objects/templates.h"
#include "frame/helpers/utility.h"
#include "frame/popups/loading_disp.h"
#include "frame/screens/sub_screen.h"
#include "home/emblems/emblem_list.h"
#include "home/friends/friend_manager.h"
#include "home/menu/global_menu.h"
#include "home/profile/open_profile.h"
#include "net/web_request_manager.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(ProfileOtherController)

void ProfileOtherController::Set(const String& userId, bool hasCloseButton) {
  _userId = userId;
  _canvasGroup->alpha = 0;
  _closeButton->gameObject().SetActive(hasCloseButton);
  StartTask(Load());
}

Task ProfileOtherController::Load() {
  LoadingHold loading;
  if (!co_await WebRequestManager::ParallelExecute(this, {_userRequest.OtherUserProfileRequest(_userId)})) {
    gameObject().Destroy();
    co_return;
  }
  Fill(*_userRequest.UserOtherProfileResult());
  GlobalMenuController::PushBackFunc([profile = Ptr<Component>(this)] { return CloseProfile(profile); });
  _canvasGroup->alpha = 1;
  PlaySe(Se::SND_SYSTEM_WINDOW_OPEN);
}

void ProfileOtherController::Fill(const OutputUserOtherProfile& profile) {
  constexpr auto Here = EnumLocationId::OTHER_USER_PROFILE;
  _sheet->Show(profile);
  _sheet->ShowFavoriteTag(profile.RiderCategoryId, profile.TavrinId);
  _lastLoginDate->text = LastLoginText(profile.LastLoginAt);
  _emblemCtrl->Set(profile.MasterEmblemId, /*sceneBtnWork=*/false);
  _likeToggleButton->Set(_userId, profile.Relation, Here, {});
  _followToggleButton->Set(_userId, profile.Relation, Here,
                           Guard(this, [this](std::uint32_t relation) { UpdateFriendRelation(relation); }));
  UpdateFriendRelation(profile.Relation);

  OnClick(_kickButton, &ProfileOtherController::OnKickButton);
  OnClick(_emblemViewBotton, &ProfileOtherController::OnEmblemViewButton);
  OnClick(_closeButton, [this] { StartTask(CloseProfile(this)); });
}

void ProfileOtherController::UpdateFriendRelation(std::uint32_t relation) {
  using enum EnumRelation;
  auto state = static_cast<EnumRelation>(relation);
  _userRequest.UserOtherProfileResult()->Relation = relation;
  _followToggleButton->SetFollowButton(relation);
  _kickButton->gameObject().SetActive(state != OWN);
  if (state != BLOCK) _kickButton->interactable = state == FOLLOWER || state == PAIR;
  if (OnUpdateRelation) OnUpdateRelation(relation);
}

String ProfileOtherController::LastLoginText(std::uint64_t lastLoginAt) {
  constexpr std::uint64_t Day = 24 * 3600, Week = 7;
  std::uint64_t now = Utility::GetServerTimeNow(), days = now > lastLoginAt ? (now - lastLoginAt) / Day : 0;
  if (days < 2) return "１日以内";
  if (days < Week) return Format("{0}日前", days);
  return days < 4 * Week ? Format("{0}週間前", days / Week) : "1か月以上前";
}

Task ProfileOtherController::OnKickButton() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  LoadingHold loading;
  std::uint32_t relation = _userRequest.UserOtherProfileResult()->Relation;
  auto answered = [&relation](std::uint32_t now) { relation = now; };
  RunOutcome kick = co_await FriendManager::Instance()->KickUser(_userId, EnumLocationId::OTHER_USER_PROFILE, answered);
  if (!kick) relation = FriendManager::RelationAfterFailure(relation, EnumRelation::FOLLOWER, kick.errorCode);
  UpdateFriendRelation(relation);
}

Task ProfileOtherController::OnEmblemViewButton() {
  constexpr std::int32_t ModalOrder = 300;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<EmblemListController> list(EmblemListController::PREFAB,
                                       {.order = std::max(ModalOrder, _canvas->sortingOrder + 1)});
  list->Set(_userId, _userRequest.UserOtherProfileResult()->MasterEmblemId);
  co_await list.Closed();
}

}  // namespace velden
