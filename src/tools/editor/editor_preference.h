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
  // These are only kept: the game is told the first two, but nothing comes of it.
  TalkAutoPace autoPlay;
  bool viewLineNumber = false, useDefaultSpse = false;
  EditorColors colors;

  String WriteLines() const;
  // What a line doesn't say stays as it is; a size that no window can have is set to the nearest.
  void ReadLines(std::string_view text);

  static String FilePath();
  static EditorPreference Load();  // the defaults where there is no file, or none that can be read
  bool Save() const;               // false: it couldn't be written
};

}  // namespace velden
