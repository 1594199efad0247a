#include "players/profile/other_profile.h"

#include "api/shared/relation.h"
#include "api/user/profile.h"
#include "api/user/user_request.h"
#include "basics/game_day.h"
#include "basics/utility.h"
#include "engine/objects/templates.h"
#include "frame/popups/loading_disp.h"
#include "frame/screens/open_list.h"
#include "frame/screens/sub_screen.h"
#include "players/emblems/emblem_list.h"
#include "players/friends/friend_manager.h"
#include "players/profile/open_profile.h"
#include "sound/se.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(ProfileOtherController)

void ProfileOtherController::Set(const String& userId) {
  _userId = userId;
  _canvasGroup->alpha = 0;
  StartTask(Load());
}

Task ProfileOtherController::Load() {
  LoadingHold loading;
  auto profile = co_await Send(this, UserRequest::ProfileOf(_userId));
  if (!profile) co_return gameObject().Destroy();
  _profile = profile.answer;
  Fill();
  OpenList::Of(gameObject()).way = [this] { return CloseProfile(this); };
  _canvasGroup->alpha = 1;
  PlaySe(Se::SND_SYSTEM_WINDOW_OPEN);
}

void ProfileOtherController::Fill() {
  constexpr auto Here = EnumLocationId::OTHER_USER_PROFILE;
  const OutputUserOtherProfile& profile = *_profile;
  _sheet->Show(profile);
  _sheet->ShowFavoriteTag(profile.RiderCategoryId, profile.TavrinId);
  _lastLoginDate->text = LastLoginText(profile.LastLoginAt);
  _emblemCtrl->Set(profile.MasterEmblemId, /*sceneBtnWork=*/false);
  _likeToggleButton->Set(_userId, profile.Relation, Here);
  _followToggleButton->Set(_userId, profile.Relation, Here);
  _relations = {VeldenManager::state->onRelation, [this](const String& userId, std::uint32_t relation) {
                  if (userId == _userId) UpdateFriendRelation(relation);
                }};
  VeldenManager::state->onRelation.Invoke(_userId, profile.Relation);

  OnClick(_kickButton, &ProfileOtherController::OnKickButton);
  OnClick(_emblemViewBotton, &ProfileOtherController::OnEmblemViewButton);
}

void ProfileOtherController::UpdateFriendRelation(std::uint32_t relation) {
  using enum EnumRelation;
  auto state = static_cast<EnumRelation>(relation);
  _profile->Relation = relation;
  _kickButton->gameObject().SetActive(state != OWN);
  if (state != BLOCK) _kickButton->interactable = state == FOLLOWER || state == PAIR;
}

String ProfileOtherController::LastLoginText(std::uint64_t lastLoginAt) {
  constexpr std::uint64_t Week = 7;
  std::uint64_t now = Utility::GetServerTimeNow(), days = now > lastLoginAt ? (now - lastLoginAt) / SecondsOfADay : 0;
  if (days < 2) return "１日以内";
  if (days < Week) return Format("{0}日前", days);
  return days < 4 * Week ? Format("{0}週間前", days / Week) : "1か月以上前";
}

Task ProfileOtherController::OnKickButton() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  LoadingHold loading;
  co_await FriendManager::Instance()->KickUser(_userId, _profile->Relation, EnumLocationId::OTHER_USER_PROFILE);
}

Task ProfileOtherController::OnEmblemViewButton() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<EmblemListController> list(EmblemListController::PREFAB);
  list->Set(_userId, _profile->MasterEmblemId);
  co_await list.Closed();
}

}  // namespace velden
