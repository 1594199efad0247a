// The tool bar's six pages. One is open; each watches the script by itself.
#pragma once
#include "engine/ui/image.h"
#include "engine/ui/input/button.h"
#include "frame/screens/screen_controller.h"

namespace velden {

class ToolPage : public Component {
 public:
  virtual void Opened() {}                                   // its button was pressed, also while it is open
  virtual void RunKeys() {}                                  // in each frame while the keys are the page's
  virtual const char* Keys() const { return "Enter 決定"; }  // these, in words
};

class ToolPages : public Component {
 public:
  VELDEN_ENUM_IN(TOOL_TYPE, ARGUMENTS, STANDARD, SEARCH, FILTER, SOUND, HISTORY)
  static constexpr int ToolCount = 6;
  TOOL_TYPE ToolType{};

  void Open(TOOL_TYPE toolType);
  void OnClickedButton(TOOL_TYPE toolType);  // and give it the keys
  void OpenFilterPage() { OnClickedButton(TOOL_TYPE::FILTER); }
  void ReopenPage() { OnClickedButton(ToolType); }
  void OpenPageAt(int toolType);  // others than 0 to 5: nothing
  void OpenNextPage() { OpenPageAt((int(ToolType) + 1) % ToolCount); }
  void OpenPreviousPage() { OpenPageAt((int(ToolType) + ToolCount - 1) % ToolCount); }
  void RunPageKeys() { OpenPage().RunKeys(); }
  ToolPage& OpenPage() const { return Page(int(ToolType)); }

  void Created() override;

 private:
  ToolPage& Page(int toolType) const;
  Part<GameObject> _tools{this, "_tools"}, _pages{this, "_pages"};  // a button and a page for each, in their order
};

}  // namespace velden
