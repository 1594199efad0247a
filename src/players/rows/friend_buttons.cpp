#include "players/rows/friend_buttons.h"

#include "api/shared/relation.h"
#include "engine/objects/templates.h"
#include "frame/popups/loading_disp.h"
#include "players/friends/friend_manager.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(FollowToggle)
VELDEN_COMPONENT(LikeToggle)
VELDEN_COMPONENT(LikeAllButton)

// ---- follow

void FollowToggle::Created() {
  SetInteractable(false);
  _followToggleButton->onValueChanged.Add(Guard(this, [this](bool follows) { StartTask(OnFollowButton(follows)); }));
}

void FollowToggle::Set(const String& friendId, std::uint32_t relation, EnumLocationId location,
                       RelationCallback finished) {
  _friendId = friendId;
  _locationId = location;
  _finishedFollowAction = std::move(finished);
  SetFollowButton(relation);
}

void FollowToggle::SetFollowButton(std::uint32_t relation) {
  using enum EnumRelation;
  _relationship = relation;
  auto state = static_cast<EnumRelation>(relation);
  gameObject().SetActive(state != OWN);
  SetInteractable(state != BLOCK);
  if (state != BLOCK) _followToggleButton->SetIsOnWithoutNotify(state == FOLLOW || state == PAIR);
  _icon.Load(_imgFriendButtonIcon, FriendManager::GetFriendIconPath(relation));
}

// The row may show somebody else by the time the answer comes; the callback is that of the one who was touched.
Task FollowToggle::OnFollowButton(bool follows) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SetInteractable(false);
  LoadingHold loading;
  FriendManager& friends = *FriendManager::Instance();
  String friendId = _friendId;
  std::uint32_t relation = _relationship;
  auto finished = _finishedFollowAction;
  relation = co_await (follows ? friends.FollowUser(friendId, relation, _locationId)
                               : friends.UnFollowUser(friendId, relation, _locationId));
  loading.Release();
  if (friendId == _friendId) SetFollowButton(relation);
  if (finished) finished(relation);
}

// ---- like

void LikeToggle::Created() {
  SetInteractable(false);
  _likeToggleButton->onValueChanged.Add(Guard(this, [this](bool likes) {
    if (likes) StartTask(OnLikeButton());
  }));
}

void LikeToggle::Set(const String& friendId, std::uint32_t relation, EnumLocationId location, Action<> finished) {
  _friendId = friendId;
  _locationId = location;
  _finishedLikeAction = std::move(finished);
  gameObject().SetActive(static_cast<EnumRelation>(relation) != EnumRelation::OWN);
  ShowState();
}

void LikeToggle::ShowState() const {
  bool isLiked = FriendManager::Instance()->IsLikeToday(_friendId);
  if (_friendId != "") SetInteractable(!isLiked);
  _likeToggleButton->SetIsOnWithoutNotify(isLiked);
}

Task LikeToggle::OnLikeButton() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SetInteractable(false);
  LoadingHold loading;
  auto finished = _finishedLikeAction;
  co_await FriendManager::Instance()->LikeUser(_friendId, _locationId).IgnoringResult();
  loading.Release();
  ShowState();
  if (finished) finished();
}

// ---- like all

void LikeAllButton::Created() {
  ShowState();
  OnClick(_bulkLikeButton, &LikeAllButton::OnClickedBulkLikeButton);
}

void LikeAllButton::Set(const Array<String>& friendIds, EnumLocationId location, Action<> finished) {
  _locationId = location;
  _finishedLikeAction = std::move(finished);
  SetFriendIDs(friendIds);
}

void LikeAllButton::SetFriendIDs(const Array<String>& friendIds) {
  _friendIds = friendIds.IsNull() ? Array<String>::Empty() : friendIds;
  ShowState();
}

void LikeAllButton::ShowState() { _bulkLikeButton->interactable = StillToLike().Count() > 0; }

Array<String> LikeAllButton::StillToLike() const {
  auto ids = List<String>::Empty();
  for (auto& id : _friendIds)
    if (!FriendManager::Instance()->IsLikeToday(id)) ids.Add(id);
  return ids.ToArray();
}

// After a failure it can be tried again.
Task LikeAllButton::OnClickedBulkLikeButton() {
  if (LoadingDisp::IsShowMiniLoading()) co_return;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  _bulkLikeButton->interactable = false;
  LoadingHold loading;
  bool isDone = co_await FriendManager::Instance()->LikeFollowers(StillToLike(), _locationId);
  loading.Release();
  ShowState();
  if (isDone && _finishedLikeAction) _finishedLikeAction();
}

}  // namespace velden
