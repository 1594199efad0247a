// The tabs of UI/Kit/Tabs: one of them is selected.
#pragma once
#include "engine/objects/templates.h"
#include "engine/ui/input/toggle.h"

namespace velden {

// Its tabs are the toggles among its children, then one for each of `labels`, named by its label.
class TabBar : public Component {
 public:
  Event<int> onSelected;  // the player or Select has chosen another tab

  int Selected() const { return _selected; }
  void Select(int index);
  Toggle& Tab(int index);
  Toggle& AddTab(const String& label);

  void Created() override;

 private:
  void MakeTabs();  // once; a screen may need its tabs before Created has run
  void Connect(Toggle& tab);
  Setting<Array<String>> _labels{this, "labels", Array<String>::Empty()};
  Template<Toggle> _tabTemplate{this, "tab", "UI/Kit/Tab"};
  List<Ptr<Toggle>> _tabs;
  int _selected = 0;
};

}  // namespace velden
