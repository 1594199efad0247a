// Where scenario writers work: ./run TalkScriptEditor. The script is `Script()`; whoever changes it has nothing to
// refresh, since the window shows in each frame what has changed.
#pragma once
#include "engine/ui/input/dropdown.h"
#include "engine/ui/input/input_field.h"
#include "engine/ui/input/toggle.h"
#include "frame/screens/controller.h"
#include "tools/editor/edited_script.h"
#include "tools/editor/editor_preference.h"
#include "tools/editor/window/tag_row_list.h"

namespace velden {

enum class TagType : std::int32_t;

class TalkScriptEditorController : public VeldenBaseController {
 public:
  static Ptr<TalkScriptEditorController> Instance();  // null: no editor is open
  bool IsActive = false;                              // it takes input: nothing is being read or played

  const EditedScript& Script() const { return _script; }
  // All that is done to the script goes through here; while the editor isn't active nothing happens.
  template <class Change>
  void Edit(Change change) {
    if (IsActive) change(_script);
  }

  void OnClickedRow(int row);  // with Control it is marked, with Shift all rows up to it
  void MoveTag(int row, int by);
  void SelectTagIndex(int row);  // and into view
  void TagJump(int row);         // to the top of the view

  // Files. Whatever would lose unsaved work asks first.
  Task OnClickedAddNewScript();
  Task OnClickedOpen();
  Task OpenScript(String path);
  Task OnClickedToolSaveButton();    // asks for the name
  Task SaveTalkScript();             // under the name that it has; a new script asks for one
  Task OnClickedToolExportButton();  // as plain text, for the game's content
  Task OnApplicationEndButton();

  Color ColorOf(TagType type) const;

  void Initialize() override;
  void Kill() override;
  void LateUpdate() override;

 private:
  void Begin();
  void BuildPalette();
  TaskOf<bool> MayLoseChanges(String yes);
  TaskOf<bool> MayWriteTo(String path);
  TaskOf<String> AskWhereTo(String question, String yes, String ending);
  void ShowRows();
  void ShowParams();  // of the selected row

  Layout<InputField> _talkScriptTitle{this, "_talkScriptTitle"};
  Layout<Dropdown> _cameraSetting{this, "_cameraSetting"};
  Layout<Toggle> _fullscreen{this, "_fullscreen"};
  Layout<TextElement> _fileNameText{this, "_fileNameText"}, _tagNameText{this, "_tagNameText"};
  Layout<GameObject> _tagList{this, "_tagList"}, _paramView{this, "_paramView"};
  Layout<Button> _newButton{this, "_newButton"}, _openButton{this, "_openButton"}, _saveButton{this, "_saveButton"},
      _exportButton{this, "_exportButton"}, _endButton{this, "_endButton"};
  Layout<TagRowList> _mainEditor{this, "_mainEditor"};

  EditedScript _script;
  String _path = "";  // where it was opened or saved; empty: nowhere yet
  EditorPreference _preferences;
  std::optional<std::uint32_t> _shownLooks;
};

}  // namespace velden
