#include "tools/editor/pages/script_tools.h"

#include <algorithm>

#include "engine/objects/templates.h"
#include "engine/ui/input_dispatcher.h"
#include "engine/ui/player_text.h"
#include "tools/editor/script_editor.h"
#include "tools/editor/tag_panel.h"

namespace velden {

VELDEN_COMPONENT(CopyToolPage, "TalkScriptToolStandard")
VELDEN_COMPONENT(SearchToolPage, "TalkScriptToolSearchTagManager")
VELDEN_COMPONENT(FilterToolPage, "TalkScriptToolFilterTagString")
VELDEN_COMPONENT(HistoryCell, "TalkScriptToolUndoRedoElement")
VELDEN_COMPONENT(HistoryToolPage, "TalkScriptToolHistory")
VELDEN_COMPONENT(HistoryList)

namespace {

using FilterWord = WordFilter;
using EditorType = ScriptEditor;
Ptr<EditorType> Editor() { return EditorType::Instance(); }

bool IsShiftPressed(int key) { return Input::ThisFrame().keyboard.IsPressedWith(Keyboard::SHIFT, key); }
// The field got the key first, and has lost the focus.
bool IsEntered() { return Input::ThisFrame().keyboard.IsPressed(Keyboard::ENTER) && Editor()->IsTyping(); }
bool IsLeftPressed() {
  const Keyboard& keyboard = Input::ThisFrame().keyboard;
  return keyboard.IsPressed(Keyboard::LEFT) && !keyboard.IsHeld(Keyboard::SHIFT) && !Editor()->IsTyping();
}

}  // namespace

void CopyToolPage::Created() {
  OnClick(_copyButton, [] { Editor()->CopyMarked(); });
  OnClick(_pasteButton, [] { Editor()->PasteRows(); });
  OnClick(_copyCancelButton, [] { Editor()->ForgetCopied(); });
  OnClick(_deleteButton, [] { Editor()->DeleteMarked(); });
}

void CopyToolPage::LateUpdate() {
  bool areOn = Editor()->preferences.useShortCut;
  for (auto [button, label, key] : {std::tuple(&_copyButton, "コピー", "　Ctrl+C"),
                                    {&_pasteButton, "貼り付け", "　Ctrl+V"},
                                    {&_copyCancelButton, "コピー解除", "　Esc"},
                                    {&_deleteButton, "削除", "　Delete"}})
    (*button)->label->text = Format("{0}{1}", label, areOn ? key : "");
}

void SearchToolPage::Created() {
  OnClick(_indexButton, &SearchToolPage::GoToNumber);
  OnClick(_upButton, [this] { FindText(-1); });
  OnClick(_downButton, [this] { FindText(1); });
}

void SearchToolPage::GoToNumber() {
  std::int32_t row = 0;
  if (TryParse(_indexInput->Text().Trim().view(), row)) Editor()->SelectRow(row);
}

void SearchToolPage::FindText(int step) {
  int found = FindCaption(Editor()->Script(), _stringInput->Text(), step);
  if (found >= 0) Editor()->JumpToRow(found);
  _resultText->text = found >= 0 ? "" : step > 0 ? "これより下にはありません" : "これより上にはありません";
}

void SearchToolPage::RunKeys() {
  if (IsShiftPressed(Keyboard::ENTER) || (IsEntered() && _isNumberTyped)) return GoToNumber();
  if (IsEntered()) {
    FindText(1);
    return _stringInput->ActivateInputField();  // for the next one
  }
  if (IsShiftPressed(Keyboard::UP)) return FindText(-1);
  if (IsShiftPressed(Keyboard::DOWN)) return FindText(1);
  if (IsLeftPressed()) _indexInput->ActivateInputField();
}

void FilterToolPage::Created() {
  OnClick(_addButton, &FilterToolPage::AddFilter);
  OnClick(_allDeleteButton, &FilterToolPage::DeleteAllFilters);
}

FilterToolPage::Words::iterator FilterToolPage::Find(const String& word) {
  return std::ranges::find(_filters, word, &FilterWord::Text);
}

void FilterToolPage::AddFilter() {
  String word = _inputField->Text();
  if (word.Trim().IsNullOrEmpty() || Find(word) != _filters.end()) return;
  _filters.push_back({.Text = word});
  Apply();
}

void FilterToolPage::DeleteFilter(const String& word) {
  if (auto found = Find(word); found != _filters.end()) _filters.erase(found);
  Apply();
}

void FilterToolPage::ToggleFilter(const String& word) {
  using STATE = FilterWord::STATE;
  if (auto found = Find(word); found != _filters.end())
    found->State = found->State == STATE::INCLUDE ? STATE::EXCLUDE : STATE::INCLUDE;
  Apply();
}

void FilterToolPage::DeleteAllFilters() {
  _filters.clear();
  Apply();
}

// The field has already applied the space or backspace, so its old text is restored.
void FilterToolPage::RunKeys() {
  if (IsShiftPressed(Keyboard::ENTER) || IsEntered()) {
    AddFilter();
    _inputField->ActivateInputField();
    return _inputField->SelectAll();  // for another word
  }
  for (auto [key, act] : {std::pair(int(Keyboard::BACKSPACE), &FilterToolPage::DeleteFilter),
                          std::pair(int(' '), &FilterToolPage::ToggleFilter)}) {
    if (!IsShiftPressed(key)) continue;
    _inputField->SetText(_typed);
    return (this->*act)(_typed);
  }
  if (IsLeftPressed()) _inputField->ActivateInputField();
}

// A script was just opened: all its rows are visible.
void FilterToolPage::LateUpdate() {
  _typed = _inputField->Text();
  std::uint32_t now = Editor()->Script().OpeningCount();
  if (std::exchange(_openings, now) != now && !_filters.empty()) DeleteAllFilters();
}

void FilterToolPage::Apply() {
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

void HistoryCell::Initialize() {
  OnClick(_jumpButton, [this] { gameObject().GetInParents<HistoryToolPage>()->JumpTo(_place); });
}

void HistoryCell::ShowItem(const int& place) {
  static constexpr const char* Labels[] = {"【追加】", "【削除】", "【更新】", "【上へ】", "【下へ】"};
  const RowEdit& step = gameObject().GetInParents<HistoryToolPage>()->Shown().at(_place = place);
  _text->text = Labels[int(step.type)] + CaptionOf(step.row);
  _number->text = ToText(step.index);
}

void HistoryList::Show(int count) {
  _itemDataList = List<int>::Empty();
  for (int i = 0; i < count; ++i) _itemDataList.Add(i);
  RefreshItems();
  if (count > 0) ShowFromIndex(count - 1);
}

const std::vector<RowEdit>& HistoryToolPage::Shown() const {
  const EditedScript& script = Editor()->Script();
  return ShownList == HistorySide::REDO ? script.Undone() : script.Done();
}

void HistoryToolPage::Created() { OnClick(_changeButton, &HistoryToolPage::SwitchList); }

void HistoryToolPage::SwitchList() {
  ShownList = ShownList == HistorySide::UNDO ? HistorySide::REDO : HistorySide::UNDO;
  Show();
}

void HistoryToolPage::JumpTo(int place) {
  bool isUndo = ShownList == HistorySide::UNDO;
  int undoStep = Shown().at(place).undoStep;
  Editor()->Edit([&](EditedScript& script) {
    while (Shown().back().undoStep != undoStep) isUndo ? script.Undo() : script.Redo();
  });
  Editor()->RevealSelected();
}

// After an undo or redo, shows that list; after an edit, shows what can be undone.
void HistoryToolPage::LateUpdate() {
  const EditedScript& script = Editor()->Script();
  if (_seenVersion == script.Version()) return;
  _seenVersion = script.Version();
  ShownList = script.WasRedone() && !script.Undone().empty() ? HistorySide::REDO : HistorySide::UNDO;
  Show();
}

void HistoryToolPage::Show() {
  _changeButton->label->text = ShownList == HistorySide::REDO ? "履歴(進む)" : "履歴(戻る)";
  _list->Show(static_cast<int>(Shown().size()));
}

}  // namespace velden
