// The three areas that the arrow keys work in: the rows, the tool bar's buttons and its open page. Tab goes on to the
// next one.
#pragma once
#include "engine/ui/image.h"
#include "frame/screens/controller.h"

namespace velden {

class TalkScriptEditorOperation : public Component {
 public:
  VELDEN_ENUM_IN(EDITOR_CATEGORY, TAG_LIST_VIEW, EDIT_TOOL_LIST, EDIT_TOOL_MAIN)
  EDITOR_CATEGORY ActiveEditorCategory() const { return _active; }
  void SelectActiveEditorCategory(EDITOR_CATEGORY category);
  void ChangeActiveEditorCategory() { Activate(EDITOR_CATEGORY((int(_active) + 1) % 3)); }
  void Activate(EDITOR_CATEGORY category);  // ... and what has the focus there gets it
  void Setup(Color active, Color inactive);

  void Update() override;

 private:
  void StepThroughRows(float seconds);
  void Paint();
  Layout<Image> _tagListMark{this, "_tagListMark"}, _toolListMark{this, "_toolListMark"},
      _toolMainMark{this, "_toolMainMark"};
  Setting<float> _cursorWaitMoveTime{this, "_cursorWaitMoveTime", 0.15f};  // seconds between steps of a held key
  float _remainingWaitMoveTime = 0;
  EDITOR_CATEGORY _active{};
  Color _categoryActiveColor, _categoryInactiveColor;
};

}  // namespace velden
