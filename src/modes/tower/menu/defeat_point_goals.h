// What defeat points bring in the current tower, the highest goal first.
#pragma once
#include "frame/lists/vertical_list.h"
#include "frame/screens/modal.h"

namespace velden {

struct MasterTowerDefeatPointMissionRecord;

struct DefeatPointGoal {
  const MasterTowerDefeatPointMissionRecord* row = nullptr;  // in the table
  bool isReached = false;
};

class DefeatPointGoalList : public VerticalListOf<DefeatPointGoal> {
 public:
  void Set(const List<DefeatPointGoal>& goals);  // with the next goal at the top

 private:
  void PrepareCell(GameObject& cell) override;
};

class DefeatPointGoalsModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/DefeatPointMissions";
  void Open(const String& towerId, std::uint32_t defeatPoints);

  void Initialize() override { SetUsualCloseAction(); }

 private:
  Part<TextElement> _currentDefeatPointText{this, "_currentDefeatPtText"};
  Part<DefeatPointGoalList> _list{this, "_verticalController"};
};

}  // namespace velden
