#include "players/rows/friend_buttons.h"

#include "engine/objects/templates.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "players/friends/friend_manager.h"
#include "sound/se.h"
#include "state/relations.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(FollowToggle)
VELDEN_COMPONENT(LikeToggle)
VELDEN_COMPONENT(LikeAllButton)

// ---- follow

void FollowToggle::Created() {
  SetInteractable(false);
  _followToggleButton->onValueChanged.Add(Guard(this, [this](bool follows) { StartTask(OnFollowButton(follows)); }));
  _onRelation = {VeldenManager::state->onRelation, [this](const String& friendId) {
                   if (friendId == _friendId) ShowState();
                 }};
}

void FollowToggle::Set(const String& friendId, EnumLocationId location) {
  _friendId = friendId;
  _locationId = location;
  ShowState();
}

void FollowToggle::ShowState() {
  EnumRelation relation = Relations::Of(_friendId);
  bool isBlocked = relation == EnumRelation::BLOCK;
  gameObject().SetActive(relation != EnumRelation::OWN);
  SetInteractable(!isBlocked);
  if (!isBlocked) _followToggleButton->SetIsOnWithoutNotify(Relations::Has(_friendId, EnumRelation::FOLLOW));
  _icon.Load(_friendButtonIconImage, FriendManager::RelationIconPath(relation));
}

Task FollowToggle::OnFollowButton(bool follows) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  String friendId = _friendId;  // the row may show another player by then
  if (!follows && !co_await AskYesNo("確認", "フォローをやめますか？")) co_return ShowState();
  SetInteractable(false);
  LoadingHold loading;
  FriendManager& friends = *FriendManager::Instance();
  co_await (follows ? friends.FollowUser(friendId, _locationId) : friends.UnFollowUser(friendId, _locationId));
  ShowState();  // after a failure, shows the present state
}

// ---- like

void LikeToggle::Created() {
  SetInteractable(false);
  _likeToggleButton->onValueChanged.Add(Guard(this, [this](bool likes) {
    if (likes) StartTask(OnLikeButton());
  }));
  _onLikes = {VeldenManager::state->onLikes, [this](const Array<String>& liked) {
                if (liked.Contains(_friendId)) ShowState();
              }};
}

void LikeToggle::Set(const String& friendId, EnumLocationId location) {
  _friendId = friendId;
  _locationId = location;
  gameObject().SetActive(Relations::Of(friendId) != EnumRelation::OWN);
  ShowState();
}

void LikeToggle::ShowState() const {
  bool isLiked = FriendManager::Instance()->HasLikedToday(_friendId);
  if (_friendId != "") SetInteractable(!isLiked);
  _likeToggleButton->SetIsOnWithoutNotify(isLiked);
}

Task LikeToggle::OnLikeButton() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SetInteractable(false);
  LoadingHold loading;
  co_await FriendManager::Instance()->LikeUser(_friendId, _locationId).IgnoringResult();
  loading.Release();
  ShowState();  // after a failure, shows the old state
}

// ---- like all

void LikeAllButton::Created() {
  ShowState();
  _onLikes = {VeldenManager::state->onLikes, [this](auto&) { ShowState(); }};
  OnClick(_bulkLikeButton, &LikeAllButton::OnLikeAllClicked);
}

void LikeAllButton::Set(const Array<String>& friendIds, EnumLocationId location) {
  _locationId = location;
  _friendIds = friendIds.IsNull() ? Array<String>::Empty() : friendIds;
  ShowState();
}

void LikeAllButton::ShowState() { _bulkLikeButton->interactable = StillToLike().Count() > 0; }

Array<String> LikeAllButton::StillToLike() const {
  auto ids = List<String>::Empty();
  for (auto& id : _friendIds)
    if (!FriendManager::Instance()->HasLikedToday(id)) ids.Add(id);
  return ids.ToArray();
}

// After a failure it can be tried again.
Task LikeAllButton::OnLikeAllClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  _bulkLikeButton->interactable = false;
  LoadingHold loading;
  co_await FriendManager::Instance()->LikeAll(StillToLike(), _locationId).IgnoringResult();
  loading.Release();
  ShowState();
}

}  // namespace velden
