// The screens of a cleared floor, and the lists of what the floors bring. Each is over when its object has gone.
#pragma once
#include "engine/motion/animator.h"
#include "engine/objects/templates.h"
#include "engine/ui/text_element.h"
#include "frame/screens/staging.h"
#include "modes/tower/friends/friend_list.h"
#include "modes/tower/parts/floor_reward_row.h"
#include "modes/tower/results/floor_modals.h"
#include "players/rows/friend_buttons.h"

namespace velden {

struct TowerEndInfo;

// Which floor was cleared, what that has brought, and what waits on the next one. Each tap leads on.
class FloorClearScreen : public Component {
 public:
  void Open(const Ref<TowerEndInfo>& walk);
  void FirstFrame() override { StartTask(Play()); }

 private:
  Task Play();
  void ShowRewards(const Part<GameObject>& row, const TowerRewards& rewards) const;
  void ChangeMusicForNextFloor() const;

  Part<TextElement> _clearFloorText{this, "_clearFloorText"};
  Part<GameObject> _clearedFloorRewards{this, "_blockNowRewardTrans"};
  Part<GameObject> _nextFloorRewards{this, "_blockNextRewardTrans"};
  Part<GameObject> _note{this, "_blockNote"};  // rewards above a limit were converted
  Part<GameObject> _overflowNote{this, "_overflowNote"};
  Part<Animator> _animator{this, "_animator"};
  Part<Staging> _staging{this, "_staging"};
  Template<FloorReward> _rewardTemplate{this, "_rewardPrefab", "UI/Parts/Prefab/FloorReward"};
  Ref<TowerEndInfo> _walk;
};

// How far the friends have come, and one button that likes them all.
class FriendsProgressModal : public TowerResultModal {
 public:
  void Open(const Ref<TowerEndInfo>& walk);

 private:
  Part<TowerFriendList> _list{this, "_verticalController"};
  Part<GameObject> _alertBlock{this, "_blockAlert"};  // instead of an empty list
  Part<LikeAllButton> _likeAllButton{this, "_likeAllButton"};
};

// The top has been reached: the player's own tag on the roof, under the stars.
class TowerClearScreen : public Component {
 public:
  void Open() { StartTask(Play()); }

 private:
  Task Play();
  Part<Animator> _animator{this, "_animator"};
  Part<Staging> _staging{this, "_staging"};
};

// The rewards of all floors, the highest first.
class FloorRewardList : public VerticalListOf<FloorStretchReward> {
 public:
  void Set(const List<FloorStretchReward>& rewards, std::uint32_t currentFloor);  // scrolled to that floor

 private:
  void PrepareCell(GameObject& cell) override;
  float CellHeightAtIndex(std::int32_t index) override;
};

class AllFloorRewardsModal : public ModalWindow {
 public:
  void Open();
  void Initialize() override { SetUsualCloseAction(); }

 private:
  Part<FloorRewardList> _list{this, "_verticalController"};
  Part<TextElement> _ownFloorText{this, "_myTowerLevel"};
};

class ContributionInfoModal : public TowerPageModal {};  // its template says all that it shows

}  // namespace velden
