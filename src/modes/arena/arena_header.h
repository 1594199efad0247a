// What stands above the arena's screens: a tournament's name and period, and the way to its how-to page.
#pragma once
#include "engine/ui/input/button.h"

namespace velden {

struct QuestNodeInfo;

class ArenaHeader : public Component {
 public:
  void Set(const QuestNodeInfo& node);  // after its end, the period is that of its results
  void Created() override;

 private:
  Part<TextElement> _titleText{this, "_titleText"}, _timeLimitText{this, "_timeLimitText"};
  Part<Button> _detailButton{this, "_detailButton"};
  String _nodeId;
};

}  // namespace velden
