// The missions of an arena's quest. Its template is UI/Parts/Prefab/ArenaMissionList.
// TODO: slots of its own with each mission's score rate and the mark of a failure, and the footers with the total.
#pragma once
#include "quest/mission_judge.h"
#include "ui_parts/quest/mission_rows.h"

namespace velden {

struct ArenaMissionDisplayData;

class Package106Controller : public Component {
 public:
  static constexpr float DELAY_TIMER = 0.5f;  // seconds before a new failure is marked

  void Set(const List<Ref<ArenaMissionDisplayData>>& list, bool readOnly) const;
  void SetClearIcon(int idx, MissionJudge::JUDGE_TYPE type, bool isAnim) const;
  void SetUnscaledTimeClearIconAnimator() const;

 private:
  Layouts<UiParts037Controller> _missionArray{this, "_missionArray"};
};

}  // namespace velden
