// The three areas that the arrow keys work in: the rows, the tool bar's buttons and its open page. Tab goes on to the
// next one, and Control with Left leads from the rows to the palette. The window's last line shows the keys that work.
#pragma once
#include "engine/ui/image.h"
#include "engine/ui/input/input_field.h"
#include "engine/ui/text_element.h"
#include "frame/screens/screen_controller.h"
#include "tools/editor/window/key_area.h"

namespace velden {

class ToolPages;

class EditorKeyAreas : public Component, public PasteHandler {
 public:
  VELDEN_ENUM_IN(EditorArea, ROWS, TOOL_BAR, PAGE)
  void MarkArea(EditorArea area);  // from now on the arrow keys work there
  void GoToNextArea() { Activate(EditorArea((int(_markedArea) + 1) % 3)); }
  void Activate(EditorArea area);              // marks it, and opens its page again or shows the selected row
  bool IsInRows() const { return _isInRows; }  // the rows have the keys, since the last frame
  void SetColors(Color active, Color inactive);

  bool TakesPaste(const String& text) override;  // if a script is pasted into a field, the rows take it
  void Update() override;
  void LateUpdate() override;

 private:
  void StepThroughRows(float seconds);
  void Paint();
  Part<Image> _rowsMark{this, "_tagListMark"}, _toolBarMark{this, "_toolListMark"}, _pageMark{this, "_toolMainMark"};
  Part<TextElement> _keysText{this, "_keysText"};
  Part<KeyArea> _palette{this, "_palette"}, _page{this, "_page"};
  Part<ToolPages> _toolBar{this, "_toolBar"};
  Setting<float> _cursorWaitMoveTime{this, "_cursorWaitMoveTime", 0.15f};  // seconds between steps of a held key
  float _secondsToNextStep = 0;
  EditorArea _markedArea{};
  bool _isInRows = true;
  EditorArea _areaWithKeys{};  // the marked one, or the open page while the mouse has chosen one of its fields, lists
                               // or check boxes
  Color _activeColor, _inactiveColor;
};

}  // namespace velden
