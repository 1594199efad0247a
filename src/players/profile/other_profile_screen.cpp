#include "players/profile/other_profile_screen.h"

#include "api/user/profile.h"
#include "api/user/user_request.h"
#include "basics/game_day.h"
#include "basics/utility.h"
#include "engine/objects/templates.h"
#include "frame/popups/loading_holds.h"
#include "frame/screens/open_list.h"
#include "frame/screens/sub_screen.h"
#include "players/emblems/emblem_list_modal.h"
#include "players/friends/friend_manager.h"
#include "players/profile/open_profile.h"
#include "sound/se.h"
#include "state/relations.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(OtherProfileScreen, "ProfileOtherController")

void OtherProfileScreen::Open(const String& userId) {
  _userId = userId;
  _canvasGroup->alpha = 0;
  StartTask(Load());
}

Task OtherProfileScreen::Load() {
  LoadingHold loading;
  auto profile = co_await Send(UserRequest::ProfileOf(_userId));
  if (!profile) co_return gameObject().Destroy();
  _profile = profile.answer;
  Fill();
  OpenList::EntryOf(gameObject()).back = [this] { CloseProfile(*this); };
  _canvasGroup->alpha = 1;
  PlaySe(Se::SND_SYSTEM_WINDOW_OPEN);
}

void OtherProfileScreen::Fill() {
  constexpr auto Here = EnumLocationId::OTHER_USER_PROFILE;
  const OutputUserOtherProfile& profile = *_profile;
  _countedFollows = FollowsNow();
  _sheet->Show(profile);
  _sheet->ShowFavoriteTag(profile.RiderCategoryId, profile.TavrinId);
  _lastLoginDate->text = LastLoginText(profile.LastLoginAt);
  _emblemPicture->Set(profile.MasterEmblemId, /*leadsToMenu=*/false);
  _likeToggleButton->Set(_userId, Here);
  _followToggleButton->Set(_userId, Here);
  _onRelation = {VeldenManager::state->onRelation, [this](const String& userId) {
                   if (userId == _userId) ShowRelation();
                 }};
  _onLikes = {VeldenManager::state->onLikes, [this](const Array<String>& liked) {
                _profile->TotalLikedCount += liked.Contains(_userId);
                ShowCounts();
              }};
  ShowRelation();

  OnClick(_kickButton, &OtherProfileScreen::OnKickButton);
  OnClick(_emblemViewButton, &OtherProfileScreen::OnEmblemViewButton);
}

void OtherProfileScreen::ShowRelation() const {
  EnumRelation relation = Relations::Of(_userId);
  _kickButton->gameObject().SetActive(relation != EnumRelation::OWN);
  if (relation != EnumRelation::BLOCK) _kickButton->interactable = Relations::Has(_userId, EnumRelation::FOLLOWER);
  ShowCounts();
}

auto OtherProfileScreen::FollowsNow() const -> Follows {
  return {Relations::Has(_userId, EnumRelation::FOLLOW), Relations::Has(_userId, EnumRelation::FOLLOWER)};
}

void OtherProfileScreen::ShowCounts() const {
  OutputUserOtherProfile profile = *_profile;
  Follows follows = FollowsNow();
  profile.FollowerCount += follows.toHim - _countedFollows.toHim;
  profile.FollowCount += follows.fromHim - _countedFollows.fromHim;
  _sheet->Show(profile);
}

String OtherProfileScreen::LastLoginText(std::uint64_t lastLoginAt) {
  constexpr std::uint64_t Week = 7;
  std::uint64_t now = Utility::GetServerTimeNow(), days = now > lastLoginAt ? (now - lastLoginAt) / SecondsOfADay : 0;
  if (days < 1) return "24時間以内";
  if (days < Week) return Format("{0}日前", days);
  return days < 4 * Week ? Format("{0}週間前", days / Week) : "1か月以上前";
}

Task OtherProfileScreen::OnKickButton() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  LoadingHold loading;
  co_await FriendManager::Instance()->RemoveFollower(_userId, EnumLocationId::OTHER_USER_PROFILE);
}

Task OtherProfileScreen::OnEmblemViewButton() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<EmblemListModal> list(EmblemListModal::PREFAB);
  list->OpenOther(_userId, _profile->MasterEmblemId);
  co_await list.Closed();
}

}  // namespace velden
