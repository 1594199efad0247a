#include "tools/editor/pages/script_tools.h"

#include <algorithm>

#include "engine/objects/templates.h"
#include "engine/ui/input_dispatcher.h"
#include "engine/ui/player_text.h"
#include "tools/editor/script_editor.h"
#include "tools/editor/tag_panel.h"

namespace velden {

VELDEN_COMPONENT(TalkScriptToolStandard)
VELDEN_COMPONENT(TalkScriptToolSearchTagManager)
VELDEN_COMPONENT(TalkScriptToolFilterTagString)
VELDEN_COMPONENT(TalkScriptToolUndoRedoElement)
VELDEN_COMPONENT(TalkScriptToolHistory)
VELDEN_COMPONENT(HistoryList)

namespace {

using FilterWord = WordFilter;
using EditorType = ScriptEditor;
Ptr<EditorType> Editor() { return EditorType::Instance(); }

bool IsShiftPressed(int key) { return Input::ThisFrame().keyboard.IsPressedWith(Keyboard::SHIFT, key); }
// The field has heard of it first, and has let go.
bool IsEntered() { return Input::ThisFrame().keyboard.IsPressed(Keyboard::ENTER) && Editor()->IsTyping(); }
bool IsLeftPressed() {
  const Keyboard& keyboard = Input::ThisFrame().keyboard;
  return keyboard.IsPressed(Keyboard::LEFT) && !keyboard.IsHeld(Keyboard::SHIFT) && !Editor()->IsTyping();
}

}  // namespace

void TalkScriptToolStandard::Created() {
  OnClick(_copyButton, [] { Editor()->CopyMarked(); });
  OnClick(_pasteButton, [] { Editor()->PasteRows(); });
  OnClick(_copyCancelButton, [] { Editor()->ForgetCopied(); });
  OnClick(_deleteButton, [] { Editor()->DeleteMarked(); });
}

void TalkScriptToolStandard::LateUpdate() {
  bool areOn = Editor()->preferences.useShortCut;
  for (auto [button, label, key] : {std::tuple(&_copyButton, "コピー", "　Ctrl+C"),
                                    {&_pasteButton, "貼り付け", "　Ctrl+V"},
                                    {&_copyCancelButton, "コピー解除", "　Esc"},
                                    {&_deleteButton, "削除", "　Delete"}})
    (*button)->label->text = Format("{0}{1}", label, areOn ? key : "");
}

void TalkScriptToolSearchTagManager::Created() {
  OnClick(_indexButton, &TalkScriptToolSearchTagManager::GoToNumber);
  OnClick(_upButton, [this] { FindText(-1); });
  OnClick(_downButton, [this] { FindText(1); });
}

void TalkScriptToolSearchTagManager::GoToNumber() {
  std::int32_t row = 0;
  if (TryParse(_indexInput->Text().Trim().view(), row)) Editor()->SelectRow(row);
}

void TalkScriptToolSearchTagManager::FindText(int step) {
  int found = FindCaption(Editor()->Script(), _stringInput->Text(), step);
  if (found >= 0) Editor()->JumpToRow(found);
  _resultText->text = found >= 0 ? "" : step > 0 ? "これより下にはありません" : "これより上にはありません";
}

void TalkScriptToolSearchTagManager::RunKeys() {
  if (IsShiftPressed(Keyboard::ENTER) || (IsEntered() && _isNumberTyped)) return GoToNumber();
  if (IsEntered()) {
    FindText(1);
    return _stringInput->ActivateInputField();  // for the next one
  }
  if (IsShiftPressed(Keyboard::UP)) return FindText(-1);
  if (IsShiftPressed(Keyboard::DOWN)) return FindText(1);
  if (IsLeftPressed()) _indexInput->ActivateInputField();
}

void TalkScriptToolFilterTagString::Created() {
  OnClick(_addButton, &TalkScriptToolFilterTagString::AddFilter);
  OnClick(_allDeleteButton, &TalkScriptToolFilterTagString::DeleteAllFilters);
}

TalkScriptToolFilterTagString::Words::iterator TalkScriptToolFilterTagString::Find(const String& word) {
  return std::ranges::find(_filters, word, &FilterWord::Text);
}

void TalkScriptToolFilterTagString::AddFilter() {
  String word = _inputField->Text();
  if (word.Trim().IsNullOrEmpty() || Find(word) != _filters.end()) return;
  _filters.push_back({.Text = word});
  Apply();
}

void TalkScriptToolFilterTagString::DeleteFilter(const String& word) {
  if (auto found = Find(word); found != _filters.end()) _filters.erase(found);
  Apply();
}

void TalkScriptToolFilterTagString::ToggleFilter(const String& word) {
  using STATE = FilterWord::STATE;
  if (auto found = Find(word); found != _filters.end())
    found->State = found->State == STATE::INCLUDE ? STATE::EXCLUDE : STATE::INCLUDE;
  Apply();
}

void TalkScriptToolFilterTagString::DeleteAllFilters() {
  _filters.clear();
  Apply();
}

// The field has already taken the blank and the backspace: it gets back what was typed before.
void TalkScriptToolFilterTagString::RunKeys() {
  if (IsShiftPressed(Keyboard::ENTER) || IsEntered()) {
    AddFilter();
    _inputField->ActivateInputField();
    return _inputField->SelectAll();  // for another word
  }
  for (auto [key, act] : {std::pair(int(Keyboard::BACKSPACE), &TalkScriptToolFilterTagString::DeleteFilter),
                          std::pair(int(' '), &TalkScriptToolFilterTagString::ToggleFilter)}) {
    if (!IsShiftPressed(key)) continue;
    _inputField->SetText(_typed);
    return (this->*act)(_typed);
  }
  if (IsLeftPressed()) _inputField->ActivateInputField();
}

// Another script has come whole: its rows are all on display.
void TalkScriptToolFilterTagString::LateUpdate() {
  _typed = _inputField->Text();
  std::uint32_t now = Editor()->Script().OpeningCount();
  if (std::exchange(_openings, now) != now && !_filters.empty()) DeleteAllFilters();
}

void TalkScriptToolFilterTagString::Apply() {
  for (int i = _words->ChildCount() - 1; i >= 0; --i) _words->Child(i)->Destroy();
  for (const FilterWord& word : _filters) {
    GameObject& row = *Templates::Create("UI/Developer/Editor/Page/FilterWord", &*_words);
    row.FindDeep("Text")->Get<TextElement>()->text = PlainText(word.Text);
    auto* state = row.FindDeep("ButtonA")->Get<Button>();
    state->label->text = word.State == FilterWord::STATE::INCLUDE ? "含む" : "除外";
    OnClick(state, [this, text = word.Text] { ToggleFilter(text); });
    OnClick(row.FindDeep("ButtonB")->Get<Button>(), [this, text = word.Text] { DeleteFilter(text); });
  }
  Editor()->Edit([this](EditedScript& script) { FilterRows(script, _filters); });
  Editor()->ShowSelected();
}

void TalkScriptToolUndoRedoElement::Initialize() {
  OnClick(_jumpButton, [this] { gameObject().GetInParents<TalkScriptToolHistory>()->JumpTo(_place); });
}

void TalkScriptToolUndoRedoElement::ShowItem(const int& place) {
  static constexpr const char* Labels[] = {"【追加】", "【削除】", "【更新】", "【上へ】", "【下へ】"};
  const RowEdit& step = gameObject().GetInParents<TalkScriptToolHistory>()->Shown().at(_place = place);
  _text->text = Labels[int(step.type)] + CaptionOf(step.row);
  _number->text = ToText(step.index);
}

void HistoryList::Show(int count) {
  _itemDataList = List<int>::Empty();
  for (int i = 0; i < count; ++i) _itemDataList.Add(i);
  RefreshItems();
  if (count > 0) ShowFromIndex(count - 1);
}

const std::vector<RowEdit>& TalkScriptToolHistory::Shown() const {
  const EditedScript& script = Editor()->Script();
  return ShownList == HistorySide::REDO ? script.Undone() : script.Done();
}

void TalkScriptToolHistory::Created() { OnClick(_changeButton, &TalkScriptToolHistory::SwitchList); }

void TalkScriptToolHistory::SwitchList() {
  ShownList = ShownList == HistorySide::UNDO ? HistorySide::REDO : HistorySide::UNDO;
  Show();
}

void TalkScriptToolHistory::JumpTo(int place) {
  bool isUndo = ShownList == HistorySide::UNDO;
  int undoStep = Shown().at(place).undoStep;
  Editor()->Edit([&](EditedScript& script) {
    while (Shown().back().undoStep != undoStep) isUndo ? script.Undo() : script.Redo();
  });
  Editor()->RevealSelected();
}

// After a step back or forth, its list is on display; after an edit, what can be taken back.
void TalkScriptToolHistory::LateUpdate() {
  const EditedScript& script = Editor()->Script();
  if (_seenVersion == script.Version()) return;
  _seenVersion = script.Version();
  ShownList = script.WasRedone() && !script.Undone().empty() ? HistorySide::REDO : HistorySide::UNDO;
  Show();
}

void TalkScriptToolHistory::Show() {
  _changeButton->label->text = ShownList == HistorySide::REDO ? "履歴(進む)" : "履歴(戻る)";
  _list->Show(static_cast<int>(Shown().size()));
}

}  // namespace velden
