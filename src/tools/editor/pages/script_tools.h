// The pages for copying, searching, filtering, and moving through the history.
#pragma once
#include "engine/ui/input/input_field.h"
#include "frame/lists/vertical_list.h"
#include "tools/editor/pages/tool_page.h"
#include "tools/editor/tag_search.h"

namespace velden {

class CopyToolPage : public ToolPage {
  void Created() override;
  void LateUpdate() override;  // the buttons show their keys while these work
  Part<Button> _copyButton{this, "_copyButton"}, _pasteButton{this, "_pasteButton"},
      _copyCancelButton{this, "_copyCancelButton"}, _deleteButton{this, "_deleteButton"};
};

class SearchToolPage : public ToolPage {
 public:
  void GoToNumber();
  void FindText(int step);  // -1 up, 1 down

  void Created() override;
  void Opened() override { _stringInput->ActivateInputField(); }
  void RunKeys() override;
  const char* Keys() const override { return "Enter・Shift+↑↓ 検索　Shift+Enter 行番号へ移動"; }
  void LateUpdate() override { _isNumberTyped = _indexInput->IsFocused(); }

 private:
  Part<InputField> _indexInput{this, "_indexInput"}, _stringInput{this, "_stringInput"};
  Part<TextElement> _resultText{this, "_resultText"};
  Part<Button> _indexButton{this, "_indexButton"}, _upButton{this, "_upButton"}, _downButton{this, "_downButton"};
  bool _isNumberTyped = false;  // as of the last frame
};

class FilterToolPage : public ToolPage {
 public:
  void AddFilter();
  void DeleteFilter(const String& word);
  void ToggleFilter(const String& word);
  void DeleteAllFilters();

  void Created() override;
  void Opened() override { _inputField->ActivateInputField(); }
  void RunKeys() override;
  const char* Keys() const override { return "Enter 追加　Shift+Space 含む・除外　Shift+Backspace 削除"; }
  void LateUpdate() override;

 private:
  using Words = std::vector<WordFilter>;
  Words::iterator Find(const String& word);
  void Apply();

  Part<InputField> _inputField{this, "_inputField"};
  Part<Button> _addButton{this, "_addButton"}, _allDeleteButton{this, "_allDeleteButton"};
  Part<GameObject> _words{this, "_words"};
  Words _filters;
  String _typed = "";  // as of the last frame
  std::uint32_t _openings = 0;
};

// One step of the history; its button undoes, or redoes, everything that was done after it.
class HistoryCell : public ListCellOf<int> {
  void Initialize() override;
  void ShowItem(const int& place) override;
  Part<TextElement> _text{this, "_text"}, _number{this, "_number"};
  Part<Button> _jumpButton{this, "_jumpButton"};
  int _place = 0;
};

class HistoryList : public VerticalListOf<int> {
 public:
  void Show(int count);
};

class HistoryToolPage : public ToolPage {
 public:
  VELDEN_ENUM_IN(HistorySide, NONE, UNDO, REDO)
  HistorySide ShownList = HistorySide::UNDO;
  const std::vector<RowEdit>& Shown() const;
  void SwitchList();
  void JumpTo(int place);

  void Created() override;
  void LateUpdate() override;

 private:
  void Show();
  Part<Button> _changeButton{this, "_changeButton"};
  Part<HistoryList> _list{this, "_list"};
  std::optional<std::uint32_t> _seenVersion;
};

}  // namespace velden
