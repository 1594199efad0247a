// The whole open script: its name, header and rows.
#pragma once
#include <optional>

#include "tools/editor/script_header.h"

namespace velden {

class EditedScript : public ScriptDocument {
 public:
  String fileName = "new_talkScript";  // relative to the writers' folder, without its ending
  ScriptSettings settings;
  void TakeSettings(ScriptSettings taken);  // undone and redone with the rows that are edited in the same step

  void Open(std::string_view script);
  // The header as it was opened, with what the rows and settings have changed since.
  String ExportHeader() const { return ExportHeader(fileName); }
  String ExportText() const { return ExportText(fileName); }
  String ExportText(const String& name) const { return ExportHeader(name) + ExportBody(); }  // for a file of this name

  void RewriteHeader();  // replaces the one that was opened

  bool IsDirty() const;  // it differs from what was last opened or saved
  void MarkSaved() { _saved = ExportText(); }
  void MarkUnsaved() { _saved = ""; }

 private:
  // Gives a new speech its speaker's typing sound, color and place.
  String CompletedText(const ScriptRow& written, std::span<const ScriptRow> before) const override;
  void Reversed(int undoStep) override;
  String ExportHeader(const String& name) const;

  struct TakenSettings {
    int undoStep;
    ScriptSettings now, other;  // those that its next undo or redo replaces, and their replacement
  };
  std::vector<TakenSettings> _taken;
  ScriptHeader _opened;
  String _saved = "";

  // What IsDirty compared last, so that it exports the script again only after a change.
  struct Check {
    std::uint32_t version;
    ScriptSettings settings;
    String fileName, saved;
    bool operator==(const Check&) const = default;
  };
  mutable std::optional<Check> _checked;
  mutable bool _isDirty = false;
};

std::string BodyOf(std::string_view script);  // without its header

// A piece of a body reaches from one "<" to the next. Returns the numbers of those that the game reads differently
// afterwards.
std::vector<int> ChangedPieces(std::string_view before, std::string_view after);

}  // namespace velden
