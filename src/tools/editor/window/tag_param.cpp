#include "tools/editor/window/tag_param.h"

#include <algorithm>

#include "engine/objects/templates.h"
#include "engine/ui/input/dropdown.h"
#include "engine/ui/input/input_field.h"
#include "engine/ui/input/toggle.h"
#include "tools/editor/talk_script_editor_controller.h"

namespace velden {
namespace {

constexpr auto Folder = "UI/Developer/Editor/Param";

const char* TemplateFor(ParamWidget widget) {
  switch (widget) {
    case ParamWidget::CHECK_BOX:
      return "CheckBox";
    case ParamWidget::DROP_DOWN:
      return "DropDown";
    case ParamWidget::LONG_TEXT:
      return "LongText";
    default:
      return "FreeText";  // TODO: three toggles, pictures, rows and answers
  }
}

}  // namespace

class TagParamFreeText : public TalkScriptEditorTagParam {
  Layout<InputField> _input{this, "_input"};
  void Created() override {
    _input->onValidateInput = [this](const String&, int, char32_t typed) {
      char letter = typed < 0x80 ? static_cast<char>(typed) : ' ';
      return _row.CanHold({&letter, 1}) ? typed : U'\0';
    };
    _input->onEndEdit.Add([this](const String& text) { Write(text); });
  }
  void Show(const ScriptRow& row) override { _input->SetTextWithoutNotify(ValueOf(row, _param)); }
};
VELDEN_COMPONENT(TagParamFreeText)

class TagParamCheckBox : public TalkScriptEditorTagParam {
  Layout<Toggle> _toggle{this, "_toggle"};
  void Created() override {
    _toggle->onValueChanged.Add([this](bool isOn) { Write(isOn ? "1" : "0"); });
  }
  void Show(const ScriptRow& row) override { _toggle->SetIsOnWithoutNotify(ValueOf(row, _param) != "0"); }
};
VELDEN_COMPONENT(TagParamCheckBox)

// A value that its list lacks stays, at the list's end.
class TagParamDropDown : public TalkScriptEditorTagParam {
  Layout<Dropdown> _dropdown{this, "_dropdown"};
  std::vector<ParamChoice> _choices;
  void Created() override {
    _dropdown->onValueChanged.Add([this](int chosen) { Write(_choices.at(chosen).written); });
  }
  void Show(const ScriptRow& row) override {
    _choices = ChoicesOf(Declared(), row);
    String value = ValueOf(row, _param);
    auto chosen = std::ranges::find(_choices, value, &ParamChoice::written);
    if (chosen == _choices.end())
      chosen = _choices.insert(_choices.end(), {Format("{0}（一覧にありません）", value), value});
    std::vector<String> texts;
    for (const ParamChoice& choice : _choices) texts.push_back(choice.text);
    _dropdown->SetOptions(Array<String>(std::move(texts)));
    _dropdown->SetValueWithoutNotify(static_cast<int>(chosen - _choices.begin()));
  }
};
VELDEN_COMPONENT(TagParamDropDown)

void TalkScriptEditorTagParam::Create(GameObject& parent, const ScriptRow& row, std::size_t param) {
  const TagPanel& panel = PanelOf(row);
  ParamWidget widget = panel.WidgetOf(param);
  if (widget == ParamWidget::HIDDEN) return;
  auto* created =
      Templates::Create(Format("{0}/{1}", Folder, TemplateFor(widget)), &parent)->Get<TalkScriptEditorTagParam>();
  created->_row = row;
  created->_param = param;
  created->_label->text = panel.params[param].label;
  created->_description->text = panel.params[param].description;
  created->Show(row);
}

void TalkScriptEditorTagParam::Write(const String& value) {
  TalkScriptEditorController::Instance()->Edit([&](EditedScript& script) {
    auto row = std::ranges::find(script.rows(), _row.id, &ScriptRow::id);
    if (row == script.rows().end()) return;
    script.SetText(static_cast<int>(row - script.rows().begin()), Changed(*row, _param, value));
  });
}

}  // namespace velden
