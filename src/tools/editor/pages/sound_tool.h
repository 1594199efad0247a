// The page of sounds (UI/Developer/Editor/SoundTool): everything that a script can play, to listen to and to add to the
// script.
#pragma once
#include "engine/ui/canvas.h"
#include "engine/ui/input/button.h"
#include "engine/ui/input/dropdown.h"
#include "engine/ui/input/input_field.h"
#include "frame/screens/screen_controller.h"
#include "tools/editor/pages/tool_page.h"
#include "tools/editor/tag_panel.h"

namespace velden {

// One choice of a sound, stored as the tag that would play it.
class SoundChoice : public Component {
 public:
  void Created() override;
  void Enabled() override;  // offers what the script and its chapter have now
  void Update() override;
  void LateUpdate() override;

  void SetInUse(bool isInUse);  // if not, it only responds to a click anywhere on it: `onClicked`
  Event<> onClicked;
  void FocusKind();

  void PlaySound();
  void StopSound();  // stops the page's streams; short sounds play to their end
  void AddTag();     // after the row whose number was typed
  void ToggleFilterByStage();

 private:
  bool HasCategory() const;
  void ChooseKind();
  void ChooseCategory();
  void ChooseSound();
  void FindWhoIsOnStage();
  void HideLists();
  Task PlayChosen();

  Part<Dropdown> _dropDownTag{this, "DropdownTag"}, _dropDownCategory{this, "DropdownCategory"},
      _dropDownResourceID{this, "DropdownId"};
  Part<InputField> _rowNumberField{this, "Input"};
  Part<Button> _play{this, "Play"}, _stop{this, "Stop"}, _add{this, "Add"}, _filter{this, "Filter"};
  Part<CanvasGroup> _ioElement{this, "IOElement"};
  String _scriptName = "";  // the script whose chapter's sounds are offered
  ScriptRow _tag;
  std::vector<ParamChoice> _categories, _sounds;
  bool _isInUse = false, _filtersByStage = false, _isLineTyped = false;
  std::vector<String> _onStage;  // the categories of those who are on the script's stage
};

class SoundToolPage : public ToolPage {
 public:
  int RowInUse() const { return _rowInUse; }
  void RunKeys() override;  // Left and Right choose the row in use
  const char* Keys() const override {
    return "←→ 段　Enter 選択　Space 再生　Shift+Space 停止　Shift+Enter 追加　F5 絞り込み";
  }

  void Created() override;

 private:
  void Use(int index);
  void Choose(int index);  // chosen by the writer: it also gets the focus
  PartList<SoundChoice> _talkscriptToolSounds{this, "Sound"};
  int _rowInUse = 0;
};

}  // namespace velden
