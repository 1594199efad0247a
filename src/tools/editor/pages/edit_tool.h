// The tool bar's six pages. One is open; each watches the script by itself.
#pragma once
#include "engine/ui/image.h"
#include "engine/ui/input/button.h"
#include "frame/screens/controller.h"

namespace velden {

class TalkScriptTagEditToolBase : public Component {
 public:
  virtual void Visible() {}                                  // its button was pressed, also while it is open
  virtual void UseShortCutKey() {}                           // in each frame while the keys are the page's
  virtual const char* Keys() const { return "Enter 決定"; }  // these, in words
};

class TalkScriptTagEditToolManager : public Component {
 public:
  VELDEN_ENUM_IN(TOOL_TYPE, EDIT_TAG, STANDARD, SEARCH_TAG, FILTER_TAG_STRING, SOUND, UNDO_REDO)
  static constexpr int ToolCount = 6;
  TOOL_TYPE ToolType{};

  void Open(TOOL_TYPE toolType);
  void OnClickedButton(TOOL_TYPE toolType);  // and give it the keys
  void OnClickedFilterTagString() { OnClickedButton(TOOL_TYPE::FILTER_TAG_STRING); }
  void OnClickedCurrentToolButton() { OnClickedButton(ToolType); }
  void SelectActiveToolType(int toolType);  // others than 0 to 5: nothing
  void SelectNextTool() { SelectActiveToolType((int(ToolType) + 1) % ToolCount); }
  void SelectPrevTool() { SelectActiveToolType((int(ToolType) + ToolCount - 1) % ToolCount); }
  void SelectedToolShortCut() { OpenPage().UseShortCutKey(); }
  TalkScriptTagEditToolBase& OpenPage() const { return Page(int(ToolType)); }

  void Created() override;

 private:
  TalkScriptTagEditToolBase& Page(int toolType) const;
  Layout<GameObject> _tools{this, "_tools"}, _pages{this, "_pages"};  // a button and a page for each, in their order
};

}  // namespace velden
