// The pictures that tests take of their screens, when scripts/album names a folder for them in VELDEN_ALBUM.
#pragma once
#include <string>
#include <vector>

namespace velden {

struct Album {
  static constexpr int Width = 720, Height = 1280, TallHeight = 1600;  // 9:16 and 9:20
  static constexpr int DesktopWidth = 1600, DesktopHeight = 1200;      // of developers' tools

  static bool IsWanted();
  static void Open();  // from here on, cameras draw into their textures
  // Saves the present screen as NAME.png, and returns which of its texts are faint.
  static std::vector<std::string> TakePicture(const std::string& name);
};

}  // namespace velden
