#include "players/profile/other_profile.h"

#include "api/user/profile.h"
#include "api/user/user_request.h"
#include "basics/game_day.h"
#include "basics/utility.h"
#include "engine/objects/templates.h"
#include "frame/popups/loading_holds.h"
#include "frame/screens/open_list.h"
#include "frame/screens/sub_screen.h"
#include "players/emblems/emblem_list.h"
#include "players/friends/friend_manager.h"
#include "players/profile/open_profile.h"
#include "sound/se.h"
#include "state/relations.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(OtherProfilePanel, "ProfileOtherController")

void OtherProfilePanel::Open(const String& userId) {
  _userId = userId;
  _canvasGroup->alpha = 0;
  StartTask(Load());
}

Task OtherProfilePanel::Load() {
  LoadingHold loading;
  auto profile = co_await Send(UserRequest::ProfileOf(_userId));
  if (!profile) co_return gameObject().Destroy();
  _profile = profile.answer;
  Fill();
  OpenList::EntryOf(gameObject()).back = [this] { CloseProfile(*this); };
  _canvasGroup->alpha = 1;
  PlaySe(Se::SND_SYSTEM_WINDOW_OPEN);
}

void OtherProfilePanel::Fill() {
  constexpr auto Here = EnumLocationId::OTHER_USER_PROFILE;
  const OutputUserOtherProfile& profile = *_profile;
  _countedFollows = FollowsNow();
  _sheet->Show(profile);
  _sheet->ShowFavoriteTag(profile.RiderCategoryId, profile.TavrinId);
  _lastLoginDate->text = LastLoginText(profile.LastLoginAt);
  _emblemPicture->Set(profile.MasterEmblemId, /*leadsToMenu=*/false);
  _likeToggleButton->Set(_userId, Here);
  _followToggleButton->Set(_userId, Here);
  _relations = {VeldenManager::state->onRelation, [this](const String& userId) {
                  if (userId == _userId) ShowRelation();
                }};
  _likes = {VeldenManager::state->onLikes, [this](const Array<String>& liked) {
              _profile->TotalLikedCount += liked.Contains(_userId);
              ShowCounts();
            }};
  ShowRelation();

  OnClick(_kickButton, &OtherProfilePanel::OnKickButton);
  OnClick(_emblemViewButton, &OtherProfilePanel::OnEmblemViewButton);
}

void OtherProfilePanel::ShowRelation() const {
  EnumRelation relation = Relations::Of(_userId);
  _kickButton->gameObject().SetActive(relation != EnumRelation::OWN);
  if (relation != EnumRelation::BLOCK) _kickButton->interactable = Relations::Has(_userId, EnumRelation::FOLLOWER);
  ShowCounts();
}

auto OtherProfilePanel::FollowsNow() const -> Follows {
  return {Relations::Has(_userId, EnumRelation::FOLLOW), Relations::Has(_userId, EnumRelation::FOLLOWER)};
}

void OtherProfilePanel::ShowCounts() const {
  OutputUserOtherProfile profile = *_profile;
  Follows follows = FollowsNow();
  profile.FollowerCount += follows.toHim - _countedFollows.toHim;
  profile.FollowCount += follows.fromHim - _countedFollows.fromHim;
  _sheet->Show(profile);
}

String OtherProfilePanel::LastLoginText(std::uint64_t lastLoginAt) {
  constexpr std::uint64_t Week = 7;
  std::uint64_t now = Utility::GetServerTimeNow(), days = now > lastLoginAt ? (now - lastLoginAt) / SecondsOfADay : 0;
  if (days < 1) return "24時間以内";
  if (days < Week) return Format("{0}日前", days);
  return days < 4 * Week ? Format("{0}週間前", days / Week) : "1か月以上前";
}

Task OtherProfilePanel::OnKickButton() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  LoadingHold loading;
  co_await FriendManager::Instance()->RemoveFollower(_userId, EnumLocationId::OTHER_USER_PROFILE);
}

Task OtherProfilePanel::OnEmblemViewButton() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<EmblemListModal> list(EmblemListModal::PREFAB);
  list->OpenOther(_userId, _profile->MasterEmblemId);
  co_await list.Closed();
}

}  // namespace velden
