// What a writer has set, as lines of "key=value" in a file of his own.
#pragma once
#include "talk/player/talk_script_manager.h"

namespace velden {

// Colors are "#RRGGBBAA".
struct EditorColors {
  String BackGroundColor = "#B4B4B4FF", MainEditorColor = "#00000080";
  String CategoryActiveColor = "#FFFF00DC", CategoryInactiveColor = "#000000DC";
  String TagColorWait = "#808080FF", TagColorText = "#FFFFFFFF", TagColorStandard = "#566196FF",
         TagColorSound = "#FFFFFFFF";
};

struct EditorPreference {
  int screenSizeX = 1024, screenSizeY = 768;
  int previewSizeX = 1080, previewSizeY = 1920;
  bool useShortCut = false;
  // These are only stored. The first two are passed to the game, but have no effect.
  TalkAutoPace autoPlay;
  bool viewLineNumber = false, useDefaultSpse = false;
  EditorColors colors;

  String WriteLines() const;
  // Settings that no line mentions stay as they are. A size that no window can have becomes the nearest possible one.
  void ReadLines(std::string_view text);

  static String FilePath();
  static EditorPreference Load();  // the defaults if there is no file, or if it can't be read
  bool Save() const;               // false: it couldn't be written
};

}  // namespace velden
