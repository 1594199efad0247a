// The buttons by which the player follows and likes others, wherever they are listed.
//
//   _followToggleButton->Set(user->UserId, EnumLocationId::TOWER);
//   _likeToggleButton->Set(user->UserId, EnumLocationId::TOWER);
//
// Each shows only what the servers have confirmed, including what another button for the same player has changed. Their
// templates are UI/Parts/Prefab/FollowToggle, LikeToggle and LikeAllButton.
#pragma once
#include "api/shared/location_id.h"
#include "engine/ui/input/button.h"
#include "engine/ui/input/toggle.h"
#include "frame/sprites/latest_sprite.h"

namespace velden {

class FollowToggle : public Component {
 public:
  void Set(const String& friendId, EnumLocationId location);
  void SetInteractable(bool isOn) const { _followToggleButton->interactable = isOn; }
  void Created() override;

 private:
  Task OnFollowButton(bool follows);
  void ShowState();

  Part<AtlasImage> _friendButtonIconImage{this, "_imgFriendButtonIcon"};
  Part<Toggle> _followToggleButton{this, "_followToggleButton"};
  LatestSprite _icon;
  String _friendId = "";
  EnumLocationId _locationId{};
  Listening _onRelation;
};

// A like can't be taken back, and can be given again on the next day of the game.
class LikeToggle : public Component {
 public:
  void Set(const String& friendId, EnumLocationId location);
  void SetInteractable(bool isOn) const { _likeToggleButton->interactable = isOn; }
  void Created() override;

 private:
  Task OnLikeButton();
  void ShowState() const;

  Part<Toggle> _likeToggleButton{this, "_likeToggleButton"};
  String _friendId = "";
  EnumLocationId _locationId{};
  Listening _onLikes;
};

// Likes all the players it is given, except those already liked today, which it checks when it is touched.
class LikeAllButton : public Component {
 public:
  void Set(const Array<String>& friendIds, EnumLocationId location);
  void Created() override;

 private:
  void ShowState();  // off if nobody is left to like
  Task OnLikeAllClicked();
  Array<String> StillToLike() const;

  Part<Button> _bulkLikeButton{this, "_bulkLikeButton"};
  Array<String> _friendIds = Array<String>::Empty();
  EnumLocationId _locationId{};
  Listening _onLikes;
};

}  // namespace velden
