#include "frame/kit/tab_bar.h"

#include "engine/ui/text_element.h"

namespace velden {

VELDEN_COMPONENT(TabBar)

void TabBar::Created() { MakeTabs(); }

void TabBar::MakeTabs() {
  if (!_tabs.IsNull()) return;
  _tabs = List<Ptr<Toggle>>::Empty();
  for (auto& child : gameObject().children())
    if (auto* tab = child->Get<Toggle>()) Connect(*tab);
  for (const String& label : _labels.value) AddTab(label);
}

Toggle& TabBar::AddTab(const String& label) {
  MakeTabs();
  Toggle& tab = *_tabTemplate.Create(&gameObject());
  tab.gameObject().name = label;
  ComponentOfPart<TextElement>(&tab.gameObject())->text = label;
  Connect(tab);
  return tab;
}

void TabBar::Connect(Toggle& tab) {
  int index = _tabs.Count();
  _tabs.Add(&tab);
  tab.group.Set(Get<ToggleGroup>());
  if (index == _selected) tab.SetIsOnWithoutNotify(true);
  tab.onValueChanged.Add(Guard(this, [this, index](bool isOn) {
    if (!isOn) return;
    _selected = index;
    onSelected.Invoke(index);
  }));
}

Toggle& TabBar::Tab(int index) {
  MakeTabs();
  return *_tabs[index];
}

void TabBar::Select(int index) { Tab(index).SetIsOn(true); }

}  // namespace velden
