// The script that the editor has open: one row for each tag, choice and run of text. Rows are plain values, and nothing
// here knows about windows. Whatever nobody edits is written back as it was read, even tags that the game doesn't know.
#pragma once
#include <span>
#include <vector>

#include "engine/values/callback.h"
#include "engine/values/enums.h"
#include "engine/values/string.h"

namespace velden {

struct ScriptItem;

struct ScriptRow {
  std::uint32_t id = 0;   // unique; stays the same if the row is moved, or removed and restored
  String gap = "";        // blank text before it, such as a line break between two tags
  String text = "";       // as in the script
  bool isMarked = false;  // for copying
  bool isHidden = false;  // by a filter

  bool IsTag() const { return text.view().starts_with('<') && text.view().ends_with('>'); }
  std::string_view Keyword() const;  // of a tag
  ScriptItem Item() const;           // as the game's reader gives it
  // As the game reads them. A text has one argument, itself; a choice has label, text, label, text ...
  std::vector<String> Arguments() const;
  bool CanHold(std::string_view value) const;  // as an argument, without breaking the tag or the script
  // The row's text with these arguments. Unchanged ones keep their spelling. If the row can't hold one of them, its
  // text stays as it is.
  String With(const std::vector<String>& arguments) const;
  String With(std::size_t argument, const String& value) const;  // missing ones become what the game assumes
};

struct RowEdits {
  VELDEN_ENUM_IN(ACTION_TYPE, ADD, REMOVE, UPDATE, MOVE_UP, MOVE_DOWN)
};

// One edit of one row, with everything needed to undo or redo it.
struct RowEdit {
  RowEdits::ACTION_TYPE type{};
  int index = 0;      // the row's place; for a move, the new one
  int from = 0;       // for a move: the old place
  int undoStep = 0;   // edits that were made together have the same number
  ScriptRow row;      // for an update: the row before it
  String after = "";  // for an update: the text after it

  RowEdit Opposite() const;
};

class ScriptDocument {
 public:
  const std::vector<ScriptRow>& rows() const { return _rows; }
  int Count() const { return static_cast<int>(_rows.size()); }
  int PlaceOf(std::uint32_t id) const;  // the row's current place; -1: it is gone
  int selected = -1;                    // -1: none
  // Where the next new row goes: after the selected one, unless SetNextPlace was called since that was selected. After
  // a deletion, it is where the rows were.
  int NextPlace() const { return _next >= 0 ? _next : selected < 0 ? Count() : selected + 1; }
  bool IsNextPlaceSet() const { return _next >= 0; }
  void SetNextPlace(int place) { _next = place; }

  // Replaces all rows and clears the history.
  void OpenBody(std::string_view body);
  String ExportBody() const;

  // Edits. All edits during the life of an UndoStep are undone and redone together; an edit without one is a step of
  // its own. After an edit there is nothing to redo.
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
  // Inserts the rows of a piece of script, or an empty row to type in. Selects the last.
  void Insert(int at, std::string_view text);
  void Remove(int at);  // selects the row that takes its place
  void SetText(int at, const String& text);
  void SetTyped(int at, const String& text);  // the same for a run of text; tags in it become rows of their own
  void Move(int from, int to);                // to another row's place; does nothing beyond either end
  // These move a row, or all marked ones if it is marked. MoveBy moves each past the next visible row, up (-1) or down
  // (1), as long as the first of them can move; MoveTo moves them together to another row's place.
  void MoveBy(int row, int step);
  void MoveTo(int row, int place);

  // Selecting and marking don't change the script. A row that is selected alone is also marked; hidden rows never are.
  void Select(int at);  // beyond either end, the nearest row
  void Mark(int at, bool isMarked);
  void MarkRange(int from, int to);  // unmarks all others
  // Marks one more row below (1) or above (-1) the selected one, or one less on its other side. Returns the end that
  // moved.
  int ExtendMarks(int step);
  void MarkNone();
  std::vector<int> MarkedWith(int row) const;  // all marked rows if it is one of them, else only this one
  std::vector<ScriptRow> Marked() const;       // including the blank text between adjacent rows
  String MarkedText() const;                   // the same, as one text
  // Pastes at the next place. The new rows are marked, and the last one is selected.
  void Paste(std::vector<ScriptRow> rows) { Paste(std::move(rows), /*areWritten=*/false); }
  void Paste(std::string_view text);
  void RemoveMarked();
  void HideWhere(const Func<bool, const ScriptRow&>& isHidden);

  // These mark the rows that change, and select the first. False: there was nothing to undo or redo.
  bool Undo();
  bool Redo();
  bool WasRedone() const { return _wasRedone; }  // the last change was a Redo
  void ForgetHistory();
  // The edits that can be undone, and the undone ones that can be redone, row by row; the newest is last.
  const std::vector<RowEdit>& Done() const { return _done; }
  const std::vector<RowEdit>& Undone() const { return _undone; }

  void RefreshView() { ++_viewVersion; }

  std::uint32_t Version() const { return _version; }          // changes with the script and its history
  std::uint32_t ViewVersion() const { return _viewVersion; }  // also changes with what is selected, marked or hidden
  std::uint32_t OpeningCount() const { return _openings; }

 protected:
  // Completes the text of a new row that follows these rows, whether it was typed, pasted or added from the palette.
  virtual String CompletedText(const ScriptRow& written, std::span<const ScriptRow>) const { return written.text; }
  virtual void Reversed(int /*undoStep*/) {}  // all edits with this number have been undone or redone
  int UndoStepNow() const { return _undoStep; }

 private:
  std::vector<ScriptRow> Split(std::string_view text, String& tail);
  std::vector<ScriptRow> WrittenRows(std::string_view text);
  void Insert(int at, std::vector<ScriptRow> rows, bool areWritten);
  void Paste(std::vector<ScriptRow> rows, bool areWritten);
  void Do(RowEdit change);
  void Apply(const RowEdit& change);
  int NextShown(int from, int step) const;  // `from` itself if there is none
  int EndOfMarks(int step) const;           // the end of the adjacent marked rows that include the selected one
  bool ReverseLastStep(std::vector<RowEdit>& from, std::vector<RowEdit>& to);

  std::vector<ScriptRow> _rows;
  String _tail = "";  // blank text after the last row
  std::vector<RowEdit> _done, _undone;
  bool _wasRedone = false;
  int _next = -1;
  int _undoStep = 0, _openUndoSteps = 0;
  std::uint32_t _lastId = 0, _version = 0, _viewVersion = 0, _openings = 0;
};

}  // namespace velden
