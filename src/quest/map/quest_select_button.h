// A button on the map that leads to one kind of quests, and shows what is new there.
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
  void FollowSchedule();  // for what begins, ends or fills up while the map is open
  void Created() override { OnClick(_lockButton, &QuestSelectButton::ExplainLock); }

 private:
  bool IsHeld() const;  // false: its mode is closed, and it is hidden
  bool HasNotice() const;
  Task ExplainLock();
  String ReleaseKey() const;

  Part<QuestKindButton> _kindButton{this, "_buttonController"};
  Part<CountBadge> _badge{this, "_buttonBadgeController"};
  Part<Button> _lockButton{this, "_lockButton"};
  bool _hasNotice = false;
};

}  // namespace velden
