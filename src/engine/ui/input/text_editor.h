// A text that is being typed, with its caret and selection.
#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace velden {

// Positions are bytes and never stand inside a character.
class TextEditor {
 public:
  const std::string& text() const { return _text; }
  int selectionFrom() const { return _caret < _anchor ? _caret : _anchor; }
  int selectionTo() const { return _caret < _anchor ? _anchor : _caret; }
  bool HasSelection() const { return _caret != _anchor; }
  std::string Selected() const { return _text.substr(selectionFrom(), selectionTo() - selectionFrom()); }

  void SetText(std::string_view text);  // leaves the caret where it is, if possible
  void Insert(std::string_view more);   // replaces the selection
  void Backspace();
  void Delete();
  void MoveTo(int position, bool selects = false);
  void MoveLeft(bool selects = false);
  void MoveRight(bool selects = false);
  void SelectAll();
  int caret() const { return _caret; }

  // Letters typed one after another are undone together.
  bool Undo() { return Restore(_undoStates, _redoStates); }
  bool Redo() { return Restore(_redoStates, _undoStates); }
  bool CanUndo() const { return !_undoStates.empty(); }

 private:
  struct State {
    std::string text;
    int caret, anchor;
  };
  bool Restore(std::vector<State>& from, std::vector<State>& to);
  int PreviousPosition(int position) const;
  int NextPosition(int position) const;
  std::string _text;
  int _caret = 0, _anchor = 0;
  std::vector<State> _undoStates, _redoStates;
  int _typedUpTo = -1;  // where the letters typed one after another end
};

}  // namespace velden
