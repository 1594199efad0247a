// Where scripts are kept: "NAME.talk" is plain text, as in the game's content, "NAME.bytes" is packed for the app.
#pragma once
#include <optional>

#include "engine/values/string.h"

namespace velden {

struct ScriptFiles {
  static constexpr auto PACKED = ".bytes", PLAIN = ".talk";

  static String WritersFolder();  // the writers' own folder, with "/" at its end; created if it is missing

  static String GameFolder();  // has the scripts that the game publishes; with "/" at its end

  struct Loaded {
    std::optional<std::string> text;
    String problem = "";
  };
  static Loaded Load(const String& path);
  // Follows links, keeps hard links, and leaves a protected file as it is. Returns what went wrong, or an empty text.
  static String Save(const String& path, std::string_view text);

  static bool IsScript(const String& path) { return path.EndsWith(PACKED) || path.EndsWith(PLAIN); }
  static String WithoutEnding(const String& name);  // "a" for "a.talk"; others stay
  // A safe name may have folders, but never leads outside the writers' own. It is also written into the script's
  // header.
  static bool IsSafeName(const String& name);
  static String PathOf(const String& name, const String& ending = PACKED) { return WritersFolder() + name + ending; }
  // Relative to one of these two folders, without its ending. For a file outside them, only the file's name.
  static String NameOf(const String& path);
};

// Unsaved work, stored for the next start in case this run crashes.
struct ScriptBackup {
  String path = "";  // the script's file; empty: it has none yet
  String text = "";  // empty: there is none

  static ScriptBackup Load();
  void Keep() const;  // replaces the last one
  bool operator==(const ScriptBackup&) const = default;
};

}  // namespace velden
