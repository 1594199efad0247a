// Other players in a tower: the ticker of what they do, and the row of a friend's progress.
#pragma once
#include "engine/motion/animator.h"
#include "engine/objects/templates.h"
#include "engine/ui/text_element.h"
#include "frame/screens/screen_controller.h"
#include "frame/sprites/latest_sprite.h"
#include "players/rows/friend_buttons.h"
#include "roster/thumbnails/tag_thumbnail.h"

namespace velden {

struct CommonTowerPlayerProgress;

// Shows the tower's log line by line, over and over.
class TowerLogTicker : public Component {
 public:
  void AllowLike(bool isEnabled);  // false: whoever is shown can't be liked for now
  void ShowLine();                 // the present line
  void Created() override;
  void Update() override;

 private:
  Part<TextElement> _logText{this, "_logText"};
  Part<LikeToggle> _likeButton{this, "_likeButton"};
  Part<TagThumbnail> _tagThumbnail{this, "_tagThumbnailController"};
  Part<Animator> _logAnimator{this, "_logAnimator"};
  Part<Button> _logTouchButton{this, "_logTouchButton"};  // goes on to the next line
  int _currentLogIndex = 0;
  std::int32_t _shownState = 0;
  String _currentLogUserId = "";
  bool _canLike = true;
};

struct FriendProgress {
  String TowerId = "";
  Ref<CommonTowerPlayerProgress> Climber;
};

class FriendProgressRow : public ScreenController {
 public:
  void Set(const FriendProgress& progress);
  void ShowPicture() const;
  void ResetLoading() const { _tagThumbnail->ResetLoading(); }

 private:
  Part<AtlasImage> _towerBlockBadge{this, "_towerBlockBadge"};  // the stretch of floors that the friend is in
  Part<TextElement> _floorLabel{this, "_floorLabel"}, _playerName{this, "_playerName"};
  Part<LikeToggle> _likeToggleButton{this, "_likeToggleButton"};
  Part<TagThumbnail> _tagThumbnail{this, "_tagThumbnailController"};
  LatestSprite _badge;
  FriendProgress _progress;
};

// Shows the stamina that a step has cost. It flies up, and disappears.
class StaminaPop : public Component {
 public:
  void SetStamina(std::int32_t stamina) const { _useStamina->text = ToText(-stamina); }
  void Update() override;

 private:
  Part<Animator> _animator{this, "_animator"};
  Part<TextElement> _useStamina{this, "_useStamina"};
  bool _hasBegun = false;
};

}  // namespace velden
