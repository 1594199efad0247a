// Where scripts are kept: "NAME.talk" is plain text, as in the game's content, "NAME.bytes" is packed for the app.
#pragma once
#include <optional>

#include "engine/values/string.h"

namespace velden {

struct ScriptFiles {
  static constexpr auto PACKED = ".bytes", PLAIN = ".talk";

  static String WritersFolder();  // the writers' own folder, "/" at its end; made where it is missing

  static String GameFolder();  // of the scripts that the game publishes, "/" at its end

  struct Loaded {
    std::optional<std::string> text;
    String problem = "";
  };
  static Loaded Load(const String& path);
  // Follows links, keeps a file's other names, and leaves a protected file as it is. Gives what went wrong, else an
  // empty text.
  static String Save(const String& path, std::string_view text);

  static bool IsScript(const String& path) { return path.EndsWith(PACKED) || path.EndsWith(PLAIN); }
  static String WithoutEnding(const String& name);  // "a" for "a.talk"; others stay
  // A name may have folders, but leads to no file outside the writers' own. It stands in the script's header as well.
  static bool IsSafeName(const String& name);
  static String PathOf(const String& name, const String& ending = PACKED) { return WritersFolder() + name + ending; }
  static String NameOf(const String& path);  // without its ending, and without folders outside these two
};

// Unsaved work, kept for the next start in case this run breaks off.
struct ScriptBackup {
  String path = "";  // where the script lies; empty: nowhere yet
  String text = "";  // empty: there is none

  static ScriptBackup Load();
  void Keep() const;  // in place of the one before
  bool operator==(const ScriptBackup&) const = default;
};

}  // namespace velden
