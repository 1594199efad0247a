// What each rank of a group brings, a page for each grade.
#pragma once
#include "basics/time_window.h"
#include "engine/ui/input/button.h"
#include "frame/lists/horizontal_scroll_view.h"
#include "players/ranking/parts/grade_parts.h"
#include "players/ranking/ranking_reward_list.h"

namespace velden {

class GradeRewardsScreen : public Component {
 public:
  static constexpr auto PREFAB = "UI/Ranking/Prefab/GradeRewards";

  void Set(std::uint32_t gradeId, TimeWindow period);  // opens the page of the grade, or of the nearest

 private:
  void CreatePages();
  void OnPageChanged(std::int32_t index);
  void ShowGrade();
  Task OpenGradeTable();

  Part<HorizontalScrollView> _scrollView{this, "_scrollView"};  // of the grades' icons
  Template<GradeIcon> _iconTemplate{this, "_iconPrefab", "UI/Parts/Prefab/GradeIcon"};
  Part<TextElement> _gradeText{this, "_gradeText"};
  Part<RankingRewardList> _rewards{this, "_rewards"};
  Part<Button> _helpButton{this, "_helpButton"};

  std::uint32_t _currentGradeId = 0, _minGradeId = 0, _maxGradeId = 0;
  TimeWindow _period;
};

}  // namespace velden
