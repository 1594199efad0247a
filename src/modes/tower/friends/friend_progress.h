// How far the player's friends have come in the tower, and the ways to its rankings, rewards and stories.
#pragma once
#include "engine/objects/templates.h"
#include "engine/ui/canvas.h"
#include "frame/screens/controller.h"
#include "modes/tower/friends/friend_list.h"

namespace velden {

class UICanvasTowerFriendProgressController : public VeldenBaseController {
 public:
  void Initialize() override;
  Task Load();  // ends when the friends have been asked for
  void Show() const;
  void Hide() const;

 private:
  template <class Screen>
  void OpenOnClick(const Layout<Button>& button, const char* path);
  template <class Screen>
  Task Open(String path);

  Layout<TowerFriendVerticalViewController> _verticalController{this, "_verticalController"};
  Layout<CanvasGroup> _canvasGroup{this, "_canvasGroup"};
  Layout<GameObject> _blockAlert{this, "_blockAlert"};
  Layout<TextElement> _blockAlertText{this, "_blockAlertText"};
  Layout<Button> _towerButton{this, "_towerButton"}, _towerRankingButton{this, "_towerRankingButton"};
  Layout<Button> _floorRewardButton{this, "_floorRewardButton"}, _storyButton{this, "_storyButton"};
  Layout<Button> _contributionRewardButton{this, "_contributionRewardButton"};
  Layout<Button> _friendLogButton{this, "_friendLogButton"}, _supportRequestButton{this, "_supportRequestButton"};
  Layout<Button> _backButton{this, "_backButton"};
};

}  // namespace velden
