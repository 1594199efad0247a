// The screens of a cleared floor, and the lists of what the floors bring. Each is over when its object has gone.
#pragma once
#include "engine/motion/animator.h"
#include "engine/objects/templates.h"
#include "engine/ui/text_element.h"
#include "frame/screens/staging.h"
#include "ui_parts/tower/walk_results.h"

namespace velden {

struct TowerEndInfo;

// Which floor was cleared, what that has brought, and what waits on the next one. Each tap leads on.
class UICanvasTowerFloorClearResultController : public Component {
 public:
  void Set(const Ref<TowerEndInfo>& endInfo);
  void FirstFrame() override { StartTask(Play()); }

 private:
  Task Play();
  void ShowRewards(const Layout<GameObject>& row, const TowerRewards& rewards) const;
  void FadeOutBgm() const;  // unless the next floor has the same music

  Layout<TextElement> _clearFloorText{this, "_clearFloorText"};
  Layout<GameObject> _blockNowRewardTrans{this, "_blockNowRewardTrans"};
  Layout<GameObject> _blockNextRewardTrans{this, "_blockNextRewardTrans"};
  Layout<GameObject> _blockNote{this, "_blockNote"};  // rewards above a limit were converted
  Layout<Animator> _animator{this, "_animator"};
  Layout<Staging> _staging{this, "_staging"};
  Template<UiParts141Controller> _rewardPrefab{this, "_rewardPrefab", "UI/Parts/Prefab/FloorReward"};
  Ref<TowerEndInfo> _towerEndInfo;
};

// TODO: the rest is announced only. Their templates begin as UI/Common/Prefab/ComingSoon.
class UICanvasTowerFloorClearSituationController : public Component {  // how far the friends have come
 public:
  void Set(const Ref<TowerEndInfo>& /*endInfo*/) {}
};

class UICanvasTowerFloorRewardController : public Component {  // of all floors
 public:
  void Set() {}
};

class UICanvasTowerContributionRewardController : public Component {};

}  // namespace velden
