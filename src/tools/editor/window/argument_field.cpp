#include "tools/editor/window/argument_field.h"

#include <algorithm>

#include "engine/objects/templates.h"
#include "engine/ui/input/dropdown.h"
#include "engine/ui/input/input_field.h"
#include "engine/ui/input/toggle.h"
#include "engine/ui/input_dispatcher.h"
#include "engine/ui/layout.h"
#include "engine/ui/theme.h"
#include "storage/assets/resource_loading.h"
#include "tools/editor/editor_lists.h"
#include "tools/editor/script_editor.h"
#include "tools/explorer/file_explorer.h"

namespace velden {
namespace {

constexpr auto Folder = "UI/Developer/Editor/Param";

const char* TemplateFor(ParamWidget widget) {
  switch (widget) {
    case ParamWidget::CHECK_BOX:
      return "CheckBox";
    case ParamWidget::DROP_DOWN:
      return "DropDown";
    case ParamWidget::UNIT:
      return "Unit";
    case ParamWidget::LONG_TEXT:
      return "LongText";
    case ParamWidget::LEFT_CENTER_RIGHT:
      return "LeftCenterRight";
    case ParamWidget::PICTURE:
      return "Resource";
    case ParamWidget::NAMES_AND_NUMBERS:
      return "NamesAndNumbers";
    case ParamWidget::ANSWERS:
      return "Answers";
    default:
      return "FreeText";
  }
}

String NotListed(const String& value) {
  return value.IsNullOrEmpty() ? String("なし") : Format("{0}（一覧にありません）", value);
}
constexpr auto NothingToChoose = "データが存在しません。";

// Refuses letters that would break the tag, even when pasted, and ignores tabs.
void Refuse(InputField& field, std::string_view letters) {
  field.onValidateInput = [letters](char32_t typed) {
    bool isRefused = typed == '\t' || (typed < 0x80 && letters.find(static_cast<char>(typed)) != letters.npos);
    return isRefused ? U'\0' : typed;
  };
}

// What is being typed comes first; it is written when the writer leaves the field.
void ShowIn(InputField& field, const String& text) {
  if (!field.IsFocused()) field.SetTextWithoutNotify(text);
}

void FillList(Dropdown& dropdown, const std::vector<ParamChoice>& choices, std::ptrdiff_t chosen) {
  std::vector<String> texts;
  for (const ParamChoice& choice : choices) texts.push_back(choice.text);
  dropdown.SetOptions(Array<String>(std::move(texts)));
  dropdown.SetValueWithoutNotify(static_cast<int>(chosen));
}

}  // namespace

class TagParamFreeText : public ArgumentField {
  Part<InputField> _input{this, "_input"};
  // A line break is one letter here, even if the file has two.
  String Shown(const ScriptRow& row) const { return ValueOf(row, _param).Replace("\r", ""); }
  void Created() override {
    _input->onEndEdit.Add([this](const String& text) {
      if (text != Shown(_row)) _row.IsTag() || !text.Contains("<") ? ReplaceArgument(text) : ReplaceRow(text);
      const Keyboard& keyboard = Input::ThisFrame().keyboard;
      bool isName = _row.Keyword() == "talkHeader" && _param == 0;
      if (isName && keyboard.IsPressed(Keyboard::ENTER) && !keyboard.IsHeld(Keyboard::CONTROL))
        ScriptEditor::Instance()->StartTask(GoOnInText());
    });
  }
  // Goes from the speaker's name to his speech.
  Task GoOnInText() {
    co_await NextFrame();
    Ptr<ScriptEditor> editor = ScriptEditor::Instance();
    int next = editor->Script().selected + 1;
    if (next == 0 || next >= editor->Script().Count() || !editor->Script().rows()[next].text.IsNullOrEmpty()) co_return;
    editor->Edit([next](EditedScript& script) {
      std::optional<int> place = script.IsNextPlaceSet() ? std::optional(script.NextPlace()) : std::nullopt;
      script.Select(next);
      if (place) script.SetNextPlace(*place);
    });
    editor->EditSelectedRow();
  }
  void CommitTyping(EditedScript& script) const override {
    int row = script.PlaceOf(_row.id);
    if (row < 0 || _input->Text() == Shown(_row)) return;
    _row.IsTag() ? SetArgument(script, row, _input->Text()) : script.SetTyped(row, _input->Text());
  }
  void ReplaceRow(const String& text) {
    Edit([&](EditedScript& script, int row) {
      script.SetTyped(row, text);
      _row = script.rows()[row];
      _input->SetTextWithoutNotify(Shown(_row));  // its tags have rows of their own now
    });
    // A press that has ended the typing must stay over its row until it is released.
    if (Input::ThisFrame().touches.empty()) ScriptEditor::Instance()->ShowSelected();
  }
  void Show(const ScriptRow& row) override {
    ParamWidget widget = PanelOf(row).WidgetOf(_param);
    if (widget == ParamWidget::INTEGER) _input->contentType = InputContentType::INTEGER;
    if (widget == ParamWidget::DECIMAL) _input->contentType = InputContentType::DECIMAL;
    Refuse(*_input, row.IsTag() ? ",<>" : "");
    ShowIn(*_input, Shown(row));
  }
  // A field of several lines is as high as its text.
  void LateUpdate() override {
    ArgumentField::LateUpdate();
    if (_input->IsFocused() && _row.text.IsNullOrEmpty()) ScriptEditor::Instance()->ShowTyping(_row.id, _input->Text());
    constexpr float Edges = 16;
    if (_input->lineType != InputLineType::SINGLE_LINE)
      _input->Get<LayoutElement>()->preferredHeight = _input->textComponent->PreferredHeight() + Edges;
  }
};
VELDEN_COMPONENT(TagParamFreeText)

class TagParamCheckBox : public ArgumentField {
  static bool IsOn(const String& value, ArgumentType type) {  // for the game
    if (type == ArgumentType::INTEGER) return TalkScriptUtility::FirstInt(value.view()) > 0;
    return type == ArgumentType::STRICT_FLAG ? value == "1" : value != "0";
  }
  Part<Toggle> _toggle{this, "_toggle"};
  void Created() override {
    _toggle->onValueChanged.Add([this](bool isOn) { ReplaceArgument(isOn ? "1" : "0"); });
  }
  void Show(const ScriptRow& row) override {
    const TagKind* kind = PanelOf(row).Kind();
    const ArgumentKind* argument = kind ? kind->ArgumentAt(_param) : nullptr;
    _toggle->SetIsOnWithoutNotify(IsOn(ValueOf(row, _param), argument ? argument->type : ArgumentType::WAIT_FLAG));
  }
};
VELDEN_COMPONENT(TagParamCheckBox)

// A value that isn't in the list is kept, at the list's end.
class TagParamDropDown : public ArgumentField {
 protected:
  Part<Dropdown> _dropdown{this, "_dropdown"};
  std::vector<ParamChoice> _choices;
  void Created() override {
    _dropdown->onValueChanged.Add([this](int chosen) { ReplaceArgument(_choices.at(chosen).written); });
  }
  void Show(const ScriptRow& row) override {
    _choices = ChoicesOf(Declared(), row);
    int chosen = PlaceOfChosen(_choices, row, _param);
    if (chosen < 0) {
      String value = ValueOf(row, _param);
      bool isNothing = value.IsNullOrEmpty() && _choices.empty();
      chosen = static_cast<int>(_choices.size());
      _choices.push_back({isNothing ? String(NothingToChoose) : NotListed(value), value});
    }
    FillList(*_dropdown, _choices, chosen);
  }
};
VELDEN_COMPONENT(TagParamDropDown)

// Its second list has only those who speak in the script; a choice there also selects in the first.
class TagParamUnit : public TagParamDropDown {
  Part<Dropdown> _rightDropDown{this, "_rightDropDown"};
  std::vector<ParamChoice> _speakers;
  void Created() override {
    TagParamDropDown::Created();
    _rightDropDown->onValueChanged.Add([this](int chosen) {
      if (chosen > 0) ReplaceArgument(_speakers.at(chosen).written);
    });
  }
  void Show(const ScriptRow& row) override {
    TagParamDropDown::Show(row);
    const EditedScript& script = ScriptEditor::Instance()->Script();
    _speakers = TalkScriptEditorLists::SpeakersAmong(ChoicesOf(Declared(), row), script.rows());
    _speakers.insert(_speakers.begin(), {row.Keyword() == "monsterIn" ? "なし(敵)" : "なし", ""});
    auto chosen = std::ranges::find(_speakers, ValueOf(row, _param), &ParamChoice::written);
    FillList(*_rightDropDown, _speakers, chosen == _speakers.end() ? 0 : chosen - _speakers.begin());
  }
};
VELDEN_COMPONENT(TagParamUnit, "TagParamDropdownDouble")

class TagParamLeftCenterRight : public ArgumentField {
  Part<Toggle> _left{this, "_left"}, _center{this, "_center"}, _right{this, "_right"};
  void Created() override {
    for (Toggle* toggle : {&*_left, &*_center, &*_right})
      toggle->onValueChanged.Add([this](bool) {
        std::string value;
        for (Toggle* each : {&*_left, &*_center, &*_right}) value += each->IsOn() ? '1' : '0';
        ReplaceArgument(value);
      });
  }
  void Show(const ScriptRow& row) override {
    std::string value = ValueOf(row, _param).str();
    if (value.size() < 3) value = "000";
    int at = 0;
    for (Toggle* toggle : {&*_left, &*_center, &*_right}) toggle->SetIsOnWithoutNotify(value[at++] == '1');
  }
};
VELDEN_COMPONENT(TagParamLeftCenterRight, "TagParamLCR")

class TagParamPicture : public ArgumentField {
  Part<TextElement> _path{this, "_path"};
  Part<Image> _image{this, "_image"};
  Part<Button> _reference{this, "_reference"};
  void Created() override { OnClick(_reference, &TagParamPicture::OnClickReference); }
  TalkResource Type() const {
    const TagKind* kind = PanelOf(_row).Kind();
    const ArgumentKind* argument = kind ? kind->ArgumentAt(_param) : nullptr;
    return argument ? argument->resource : TalkResource::NONE;
  }
  Task OnClickReference() {
    String id = co_await AskExplorer(ScriptEditor::Instance()->resourceFileExplorer(), Type());
    if (!id.IsNullOrEmpty()) ReplaceArgument(id);
  }
  void Show(const ScriptRow& row) override {
    String id = ValueOf(row, _param), path = ResourceFileExplorer::PathOf(Type(), id);
    bool isThere = !path.IsNullOrEmpty();
    _path->text = id.IsNullOrEmpty() ? String("なし") : isThere ? Format("{0} ({1})", id, path) : NotListed(id);
    _image->gameObject().SetActive(isThere);
    if (isThere) ResourceLoading::FetchSprite(&*_image, path);
  }
};
VELDEN_COMPONENT(TagParamPicture, "TagParamResource")

// Pairs of fields. A pair that isn't complete yet is shown, but isn't in the tag. Only a label's weight may be empty.
class TagParamPairs : public ArgumentField {
 protected:
  void Listen(InputField& field, std::string_view refused) {
    Refuse(field, refused);
    field.onEndEdit.Add(Guard(this, [this](const String&) { CommitFields(); }));
  }
  void CommitFields() {
    if (auto typed = Typed()) ReplaceArgumentsFromHere(*typed);
  }
  void CommitTyping(EditedScript& script) const override {
    int row = script.PlaceOf(_row.id);
    if (auto typed = Typed(); typed && row >= 0) SetArgumentsFromHere(script, row, *typed);
  }
  std::optional<std::vector<String>> Typed() const {  // none: the fields show what is in the tag
    std::vector<String> written = ArgumentsFromHere(_row), surplus, shown, values = FilledPairs();
    for (InputField* each : Fields()) shown.push_back(each->Text());
    for (std::size_t i = shown.size(); i < written.size(); ++i) surplus.push_back(written[i]);  // a fourth answer
    written.resize(shown.size(), "");
    if (shown == written) return {};
    values.insert(values.end(), surplus.begin(), surplus.end());
    return values;
  }
  std::vector<String> FilledPairs() const {
    std::vector<String> values, pair;
    for (InputField* field : Fields()) {
      pair.push_back(field->Text());
      if (pair.size() < 2) continue;
      if (!pair[0].IsNullOrEmpty() && (_mayLackNumbers || !pair[1].IsNullOrEmpty()))
        values.insert(values.end(), pair.begin(), pair.end());
      pair.clear();
    }
    return values;
  }
  std::vector<String> ArgumentsFromHere(const ScriptRow& row) const {
    std::vector<String> values = row.Arguments();
    values.erase(values.begin(), values.begin() + std::min(std::ssize(values), std::ptrdiff_t(_param)));
    return values;
  }
  virtual std::vector<InputField*> Fields() const = 0;
  bool _mayLackNumbers = false;
};

class TagParamAnswers : public TagParamPairs {
  Part<GameObject> _answers{this, "_answers"};
  std::vector<InputField*> Fields() const override { return _answers->GetInChildren<InputField>(/*inactiveToo=*/true); }
  void Created() override {
    bool isLabel = true;
    for (InputField* field : Fields()) Listen(*field, std::exchange(isLabel, !isLabel) ? ",<>" : "<");
  }
  void Show(const ScriptRow& row) override {
    std::vector<String> written = ArgumentsFromHere(row);
    if (written == FilledPairs()) return;
    written.resize(Fields().size(), "");
    for (std::size_t i = 0; i < written.size(); ++i) ShowIn(*Fields()[i], written[i]);
  }
};
VELDEN_COMPONENT(TagParamAnswers)

class TagParamNamesAndNumbers : public TagParamPairs {
  Part<GameObject> _list{this, "_listTransform"};
  Part<Button> _addButton{this, "_addButton"}, _deleteButton{this, "_deleteButton"};
  std::vector<Ptr<GameObject>> _items;
  std::vector<InputField*> Fields() const override {
    std::vector<InputField*> fields;
    for (auto& item : _items)
      for (InputField* field : item->GetInChildren<InputField>(/*inactiveToo=*/true)) fields.push_back(field);
    return fields;
  }
  void Created() override {
    _mayLackNumbers = true;
    OnClick(_addButton, [this] { Add(); });
    OnClick(_deleteButton, [this] {
      if (_items.empty()) return;
      Drop();
      ReplaceArgumentsFromHere(FilledPairs());
    });
  }
  void Add() {
    _items.push_back(Templates::Create(Format("{0}/NameAndNumber", Folder), &*_list));
    for (InputField* field : _items.back()->GetInChildren<InputField>(/*inactiveToo=*/true)) Listen(*field, ",<>");
  }
  void Drop() {
    _items.back()->Destroy();
    _items.pop_back();
  }
  void Show(const ScriptRow& row) override {
    std::vector<String> written = ArgumentsFromHere(row);
    if (written.size() % 2 == 1) written.push_back("");
    if (written == FilledPairs()) return;
    while (_items.size() > written.size() / 2) Drop();
    while (_items.size() < written.size() / 2) Add();
    std::vector<InputField*> fields = Fields();
    for (std::size_t i = 0; i < written.size(); ++i) ShowIn(*fields[i], written[i]);
  }
};
VELDEN_COMPONENT(TagParamNamesAndNumbers, "TagParamStrIntList")

ArgumentField* ArgumentField::Create(GameObject& parent, const ScriptRow& row, std::size_t param) {
  const TagPanel& panel = PanelOf(row);
  ParamWidget widget = panel.WidgetOf(param);
  if (widget == ParamWidget::HIDDEN) return nullptr;
  auto* created = Templates::Create(Format("{0}/{1}", Folder, TemplateFor(widget)), &parent)->Get<ArgumentField>();
  created->_param = param;
  created->_label->text = panel.params[param].label;
  created->_description->text = panel.params[param].description;
  created->_description->gameObject().SetActive(*panel.params[param].description);
  created->Refresh(row);
  return created;
}

void ArgumentField::Refresh(const ScriptRow& row) {
  _row = row;
  gameObject().SetActive(!Declared().isShown || Declared().isShown(row));
  Show(row);
}

void ArgumentField::LateUpdate() {
  Ptr<GameObject> focus = InputDispatcher::Selected();
  bool isFocused = focus && focus->GetInParents<ArgumentField>() == this;
  _label->color = isFocused ? theme::LightGold : theme::Sand;
}

void ArgumentField::ReplaceArgument(const String& value) {
  Edit([&](EditedScript& script, int row) {
    SetArgument(script, row, value);
    Refresh(script.rows()[row]);  // also if the change was refused
  });
}

void ArgumentField::SetArgument(EditedScript& script, int row, const String& value) const {
  for (int each : RowsChangedWith(script, row))
    script.SetText(each, TextWith(script.rows()[each], _param, value, std::span(script.rows()).first(each)));
}

void ArgumentField::ReplaceArgumentsFromHere(const std::vector<String>& values) {
  Edit([&](EditedScript& script, int row) {
    SetArgumentsFromHere(script, row, values);
    Refresh(script.rows()[row]);
  });
}

void ArgumentField::SetArgumentsFromHere(EditedScript& script, int row, const std::vector<String>& values) const {
  std::vector<String> arguments = script.rows()[row].Arguments();
  arguments.resize(_param, "");
  arguments.insert(arguments.end(), values.begin(), values.end());
  script.SetText(row, script.rows()[row].With(arguments));
}

void ArgumentField::Edit(const Action<EditedScript&, int>& change) {
  ScriptEditor::Instance()->Edit([&](EditedScript& script) {
    if (int row = script.PlaceOf(_row.id); row >= 0) change(script, row);
  });
}

}  // namespace velden
