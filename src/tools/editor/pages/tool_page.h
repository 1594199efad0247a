// The tool bar's six pages. One is open at a time; each watches the script by itself.
#pragma once
#include "engine/ui/image.h"
#include "engine/ui/input/button.h"
#include "frame/screens/screen_controller.h"

namespace velden {

class ToolPage : public Component {
 public:
  virtual void Opened() {}                                   // its button was pressed, even if it was open already
  virtual void RunKeys() {}                                  // called in each frame while the page has the keys
  virtual const char* Keys() const { return "Enter 決定"; }  // describes these keys
};

class ToolPages : public Component {
 public:
  VELDEN_ENUM_IN(TOOL_TYPE, ARGUMENTS, STANDARD, SEARCH, FILTER, SOUND, HISTORY)
  static constexpr int ToolCount = 6;
  TOOL_TYPE ToolType{};

  void Open(TOOL_TYPE toolType);
  void OnClickedButton(TOOL_TYPE toolType);  // opens it and gives it the keys
  void OpenFilterPage() { OnClickedButton(TOOL_TYPE::FILTER); }
  void ReopenPage() { OnClickedButton(ToolType); }
  void OpenPageAt(int toolType);  // does nothing unless it is 0 to 5
  void OpenNextPage() { OpenPageAt((int(ToolType) + 1) % ToolCount); }
  void OpenPreviousPage() { OpenPageAt((int(ToolType) + ToolCount - 1) % ToolCount); }
  void RunPageKeys() { OpenPage().RunKeys(); }
  ToolPage& OpenPage() const { return Page(int(ToolType)); }

  void Created() override;

 private:
  ToolPage& Page(int toolType) const;
  Part<GameObject> _tools{this, "_tools"}, _pages{this, "_pages"};  // a button and a page for each tool, in order
};

}  // namespace velden
