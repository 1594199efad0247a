// A button of the map that leads to a kind of quests, with all that is new there.
#pragma once
#include "api/quest/quest_list.h"
#include "frame/kit/count_badge.h"
#include "quest/parts/map_buttons.h"

namespace velden {

class QuestSelectButton : public Component {
 public:
  Setting<EnumQuestListTabType> _tabType{this, "_tabType"};
  Part<Button> _button{this, "_button"};

  void UpdateMarks();
  void FollowSchedule();  // its mode may have opened or closed since
  void Created() override { OnClick(_lockButton, &QuestSelectButton::ExplainLock); }

 private:
  bool IsHeld() const;  // false: its mode is closed, and it is hidden
  bool HasNotice() const;
  Task ExplainLock();
  String ReleaseKey() const;

  Part<QuestKindButton> _kindButton{this, "_buttonController"};
  Part<CountBadge> _badge{this, "_buttonBadgeController"};
  Part<Button> _lockButton{this, "_lockButton"};
};

}  // namespace velden
