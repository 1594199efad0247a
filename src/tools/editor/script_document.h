// The script that the editor has open: one row for each tag, choice and run of text. Rows are plain values, and nothing
// here knows a window. What nobody edits is written back as it was read, also tags that the game doesn't know.
#pragma once
#include <span>
#include <vector>

#include "engine/values/callback.h"
#include "engine/values/enums.h"
#include "engine/values/string.h"

namespace velden {

struct ScriptItem;

struct ScriptRow {
  std::uint32_t id = 0;   // its own wherever it stands, and again once it is brought back
  String gap = "";        // blank text before it, such as a line break between two tags
  String text = "";       // as the script has it
  bool isMarked = false;  // for copying
  bool isHidden = false;  // by a filter

  bool IsTag() const { return text.view().starts_with('<') && text.view().ends_with('>'); }
  std::string_view Keyword() const;  // of a tag
  ScriptItem Item() const;           // as the game's reader gives it
  // As the game reads them. Of a text: itself. Of a choice: label, text, label, text ...
  std::vector<String> Arguments() const;
  bool CanHold(std::string_view value) const;  // as an argument: it breaks neither the tag nor the script
  // The row's text with these arguments. Those that are the same keep their spelling. Where the row can't hold one, its
  // text stays as it is.
  String With(const std::vector<String>& arguments) const;
  String With(std::size_t argument, const String& value) const;  // missing ones become what the game takes for them
};

struct RowEdits {
  VELDEN_ENUM_IN(ACTION_TYPE, ADD, REMOVE, UPDATE, MOVE_UP, MOVE_DOWN)
};

// One edit of one row, with all that it takes to do it again or take it back.
struct RowEdit {
  RowEdits::ACTION_TYPE type{};
  int index = 0;      // of the row, after a move
  int from = 0;       // ... and before it
  int undoStep = 0;   // all that was done at once has the same number
  ScriptRow row;      // of an update: as it was
  String after = "";  // of an update

  RowEdit Opposite() const;
};

class ScriptDocument {
 public:
  const std::vector<ScriptRow>& rows() const { return _rows; }
  int Count() const { return static_cast<int>(_rows.size()); }
  int PlaceOf(std::uint32_t id) const;  // where the row stands by now; -1: it is gone
  int selected = -1;                    // none
  // Where the next new row goes: behind the selected one, unless SetNextPlace has said otherwise since that was
  // selected. After a deletion it is where the rows were.
  int NextPlace() const { return _next >= 0 ? _next : selected < 0 ? Count() : selected + 1; }
  bool IsNextPlaceSet() const { return _next >= 0; }
  void SetNextPlace(int place) { _next = place; }

  // In place of all rows; the history begins anew.
  void OpenBody(std::string_view body);
  String ExportBody() const;

  // Edits. All that are made while an UndoStep lives are undone and redone together; one that is made without is a step
  // of its own. After an edit there is nothing to redo.
  class UndoStep {
   public:
    explicit UndoStep(ScriptDocument& document) : _document(document) { ++document._openUndoSteps; }
    ~UndoStep() {
      if (--_document._openUndoSteps == 0) ++_document._undoStep;
    }
    UndoStep(const UndoStep&) = delete;

   private:
    ScriptDocument& _document;
  };
  // The rows of a piece of script, or an empty one to type in. Selects the last.
  void Insert(int at, std::string_view text);
  void Remove(int at);  // selects the row that takes its place
  void SetText(int at, const String& text);
  void SetTyped(int at, const String& text);  // the same for a run of text; tags in it become rows of their own
  void Move(int from, int to);                // in the place of another row; beyond an end: nothing
  // These move a row, and all marked ones with it if it is marked. MoveBy takes each over the next row that is shown,
  // up (-1) or down (1), as long as the first of them can go on; MoveTo takes them together to another row's place.
  void MoveBy(int row, int step);
  void MoveTo(int row, int place);

  // Choosing rows changes no script. What is selected alone is marked as well; what is hidden never is.
  void Select(int at);  // beyond an end: the nearest
  void Mark(int at, bool isMarked);
  void MarkRange(int from, int to);  // and no others
  // Marks one more row below (1) or above (-1) the selected one, or one less on its other side. Gives the moved end.
  int ExtendMarks(int step);
  void MarkNone();
  std::vector<int> MarkedWith(int row) const;  // all marked ones where it is one of them, else it alone
  std::vector<ScriptRow> Marked() const;       // with the blank text between those that follow each other
  String MarkedText() const;                   // ... row behind row
  // At the next place. The new ones are marked, and the last is selected.
  void Paste(std::vector<ScriptRow> rows) { Paste(std::move(rows), /*areWritten=*/false); }
  void Paste(std::string_view text);
  void RemoveMarked();
  void HideWhere(const Func<bool, const ScriptRow&>& isHidden);

  // They mark the rows that change, and select the first. False: there is nothing to undo or redo.
  bool Undo();
  bool Redo();
  bool WasRedone() const { return _wasRedone; }  // the last change was a Redo
  void ForgetHistory();
  // The edits that can be undone, and those that undid others and can be redone, row by row; the newest is last.
  const std::vector<RowEdit>& Done() const { return _done; }
  const std::vector<RowEdit>& Undone() const { return _undone; }

  void RefreshView() { ++_viewVersion; }

  std::uint32_t Version() const { return _version; }  // another one after each change of the script or its history
  std::uint32_t ViewVersion() const { return _viewVersion; }  // ... and of what is selected, marked or hidden
  std::uint32_t OpeningCount() const { return _openings; }

 protected:
  // What a new row's text becomes behind these rows, whether it was typed, pasted or added from the palette.
  virtual String CompletedText(const ScriptRow& written, std::span<const ScriptRow>) const { return written.text; }

 private:
  std::vector<ScriptRow> Split(std::string_view text, String& tail);
  std::vector<ScriptRow> WrittenRows(std::string_view text);
  void Insert(int at, std::vector<ScriptRow> rows, bool areWritten);
  void Paste(std::vector<ScriptRow> rows, bool areWritten);
  void Do(RowEdit change);
  void Apply(const RowEdit& change);
  int NextShown(int from, int step) const;  // itself: there is none
  int EndOfMarks(int step) const;           // of those that follow the selected row
  bool ReverseLastStep(std::vector<RowEdit>& from, std::vector<RowEdit>& to);

  std::vector<ScriptRow> _rows;
  String _tail = "";  // blank text behind the last row
  std::vector<RowEdit> _done, _undone;
  bool _wasRedone = false;
  int _next = -1;
  int _undoStep = 0, _openUndoSteps = 0;
  std::uint32_t _lastId = 0, _version = 0, _viewVersion = 0, _openings = 0;
};

}  // namespace velden
