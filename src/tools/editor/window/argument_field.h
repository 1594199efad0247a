// One argument of the selected tag, as a writer edits it: a label, a help text and a control.
#pragma once
#include "engine/ui/text_element.h"
#include "frame/screens/screen_controller.h"
#include "tools/editor/tag_panel.h"

namespace velden {

class EditedScript;

class ArgumentField : public Component {
 public:
  // Creates the control for a param of the selected row below `parent`; null: it isn't shown.
  static ArgumentField* Create(GameObject& parent, const ScriptRow& row, std::size_t param);
  void Refresh(const ScriptRow& row);  // the tag has changed
  // Writes what is typed in its field into the script, as when the writer leaves the field.
  virtual void CommitTyping(EditedScript&) const {}

  void LateUpdate() override;

 protected:
  virtual void Show(const ScriptRow& row) = 0;          // its value and choices
  void ReplaceArgument(const String& value);            // in its row, and in those that change with it
  void Edit(const Action<EditedScript&, int>& change);  // changes its row, wherever that is by now
  // Replaces this argument and all after it.
  void ReplaceArgumentsFromHere(const std::vector<String>& values);
  // The same, also in a copy of the script.
  void SetArgument(EditedScript& script, int row, const String& value) const;
  void SetArgumentsFromHere(EditedScript& script, int row, const std::vector<String>& values) const;
  const TagParam& Declared() const { return PanelOf(_row).params[_param]; }

  Part<TextElement> _label{this, "ParamName"}, _description{this, "ParamDescription"};
  ScriptRow _row;
  std::size_t _param = 0;
};

}  // namespace velden
