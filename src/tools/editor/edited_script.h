// The script that is open, whole: its name, header and rows.
#pragma once
#include <optional>

#include "tools/editor/script_header.h"

namespace velden {

class EditedScript : public ScriptDocument {
 public:
  String fileName = "new_talkScript";  // below the writers' folder, without its ending
  ScriptSettings settings;

  void Open(std::string_view script);
  // Of the header only that is changed which the rows or the settings now say otherwise.
  String ExportHeader() const { return ExportHeader(fileName); }
  String ExportText() const { return ExportText(fileName); }
  String ExportText(const String& name) const { return ExportHeader(name) + ExportBody(); }  // for a file of this name

  void RewriteHeader();  // in place of the one that was opened

  bool IsDirty() const;  // it differs from what was opened or saved last
  void MarkSaved() { _saved = ExportText(); }
  void MarkUnsaved() { _saved = ""; }

 private:
  // A speaker has his own sound, color and place.
  String CompletedValue(const ScriptRow& written, std::span<const ScriptRow> before) const override;
  String ExportHeader(const String& name) const;

  ScriptHeader _opened;
  String _saved = "";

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

// The places of the body's pieces, each from one "<" to the next, that mean something else afterwards.
std::vector<int> ChangedPieces(std::string_view before, std::string_view after);

}  // namespace velden
