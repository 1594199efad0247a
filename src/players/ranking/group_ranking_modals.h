// The small windows of the group ranking: the table of its grades, the start of a period, and a period's result.
#pragma once
#include "engine/motion/animator.h"
#include "frame/screens/modal.h"
#include "players/ranking/parts/grade_parts.h"
#include "roster/views/parts/reward_cell.h"

namespace velden {

class GroupGradeTableModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/Ranking/Prefab/GradeTableModal";
  void Open();
  void Initialize() override { SetUsualCloseAction(); }

 private:
  Part<GameObject> _layoutGroup{this, "_layoutGroup"};
  Template<GradeRow> _rowTemplate{this, "_partsPrefab", "UI/Parts/Prefab/GradeRow"};
};

// What home announces when the player arrives.
class GroupRankingNews : public ModalWindow {
 public:
  void Initialize() override { SetUsualCloseAction(); }

 protected:
  void ShowPeriod(std::uint32_t grade, std::uint64_t start, std::uint64_t end) const;

 private:
  Part<TextElement> _periodText{this, "_rankingOpenTime"};
  Part<GradeIcon> _gradeIcon{this, "_rankingGradeController"};
};

class GroupRankingStartModal : public GroupRankingNews {
 public:
  static constexpr auto PREFAB = "UI/CommonMenu/Prefab/PowerGroupRankStartModal";
  void Open(bool isGradeUp);
  void OnModalOpenAction() override;

 private:
  void GoToRanking();
  Part<Button> _moveButton{this, "_moveButton"};
  Part<Animator> _gradeUpAnimator{this, "_gradeUpAnimator"};
};

class GroupRankingEndModal : public GroupRankingNews {
 public:
  static constexpr auto PREFAB = "UI/CommonMenu/Prefab/PowerGroupRankEndModal";
  static constexpr int RewardMax = 5;
  void Open();

 private:
  void ShowResult() const;
  Task OpenWithJingle();
  Part<TextElement> _rankingText{this, "_rankingText"};
  Part<GameObject> _rewardRoot{this, "_rewardRoot"};
  PartList<RewardCell> _rewardCells{this, "_rewardList", RewardMax};
};

}  // namespace velden
