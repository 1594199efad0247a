// What each class of the ranking by defeat points brings.
#pragma once
#include "engine/ui/input/button.h"
#include "engine/ui/text_element.h"
#include "frame/screens/screen_controller.h"
#include "players/ranking/ranking_reward_list.h"

namespace velden {

struct TowerPyramidContent;

class DefeatRankingRewardsScreen : public ScreenController {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/DefeatRewards";
  void Open(const String& towerId, const TowerPyramidContent& info);

 private:
  Part<RankingRewardList> _list{this, "_verticalController"};
  Part<TextElement> _towerEventName{this, "_towerEventName"};
};

// Pages that tell how the ranking works. Their templates say all that they show.
class TowerRankingGuideScreen : public ScreenController {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/TowerRanking";
  void Open() {}
  void Initialize() override;

 private:
  Task OpenRewards();
  Part<Button> _rewardButton{this, "_rewardButton"};
};

class TowerRewardGuideScreen : public ScreenController {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/TowerRankingReward";
  void Initialize() override;

 private:
  Part<Button> _rankingButton{this, "_rankingButton"};
};

}  // namespace velden
