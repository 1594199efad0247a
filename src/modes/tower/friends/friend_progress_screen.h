// How far the player's friends have come in the tower, and the ways to its rankings, rewards and stories.
#pragma once
#include "engine/objects/templates.h"
#include "engine/ui/canvas.h"
#include "frame/screens/screen_controller.h"
#include "modes/tower/friends/friend_list.h"

namespace velden {

class FriendProgressScreen : public ScreenController {
 public:
  void Initialize() override;
  Task Load();  // ends when the friends are fetched, or that has failed
  void Show() const;
  void Hide() const;

 private:
  template <class Screen>
  void OpenOnClick(const Part<Button>& button, const char* path);
  template <class Screen>
  Task Open(String path);

  Part<TowerFriendList> _list{this, "_verticalController"};
  Part<CanvasGroup> _canvasGroup{this, "_canvasGroup"};
  Part<GameObject> _alertBlock{this, "_blockAlert"};
  Part<TextElement> _alertText{this, "_blockAlertText"};
  Part<Button> _towerButton{this, "_towerButton"}, _towerRankingButton{this, "_towerRankingButton"};
  Part<Button> _floorRewardButton{this, "_floorRewardButton"}, _storyButton{this, "_storyButton"};
  Part<Button> _contributionRewardButton{this, "_contributionRewardButton"};
  Part<Button> _friendLogButton{this, "_friendLogButton"}, _supportRequestButton{this, "_supportRequestButton"};
  Part<Button> _backButton{this, "_backButton"};
};

}  // namespace velden
