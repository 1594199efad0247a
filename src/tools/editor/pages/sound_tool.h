// The page of sounds (UI/Developer/Editor/SoundTool): all that a script can play, to listen to and to put into the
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

// One choice of a sound. It is kept as the tag that would play it.
class SoundChoice : public Component {
 public:
  void Created() override;
  void Enabled() override;  // with what the script and its chapter have now
  void Update() override;
  void LateUpdate() override;

  void SetInUse(bool isInUse);  // else only a click on the whole counts: `onClicked`
  Event<> onClicked;
  void FocusKind();

  void PlaySound();
  void StopSound();  // of the page's streams; short sounds play to their end
  void AddTag();     // behind the row of the number that is typed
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
  String _scriptName = "";  // whose chapter's sounds are on offer
  ScriptRow _tag;
  std::vector<ParamChoice> _categories, _sounds;
  bool _isInUse = false, _filtersByStage = false, _isLineTyped = false;
  std::vector<String> _onStage;  // who is on the script's stage, by the names of the categories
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
  void Choose(int index);  // by hand: it gets the focus as well
  PartList<SoundChoice> _talkscriptToolSounds{this, "Sound"};
  int _rowInUse = 0;
};

}  // namespace velden
