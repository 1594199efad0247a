#include "engine/testing/album.h"

#include <stdlib.h>

#include "engine/draw/app_window.h"
#include "engine/draw/picture.h"
#include "engine/draw/renderer.h"
#include "engine/motion/screen_painter.h"
#include "engine/platform/files.h"
#include "engine/space/gpu/space_painter.h"
#include "engine/testing/faint_texts.h"
#include "engine/ui/canvas.h"

namespace velden {
namespace {

const char* AlbumFolder() { return getenv("VELDEN_ALBUM"); }

struct AlbumStudio {
  AppWindow window{{.title = "album", .width = Album::DesktopWidth, .height = Album::TallHeight}};
  Renderer renderer;
  ScreenPainter painter{renderer};
  AlbumStudio() { painter.Space().hasSmoothEdgesAndBloom = true; }  // like on a device
};

// One for all tests: they share their textures, and the driver leaks when it is unloaded.
AlbumStudio& Studio() {
  static auto* studio = [] {
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    return new AlbumStudio;
  }();
  return *studio;
}

}  // namespace

bool Album::IsWanted() { return AlbumFolder(); }

void Album::Open() {
  if (IsWanted()) Studio();
}

std::vector<std::string> Album::TakePicture(const std::string& name) {
  if (!AlbumFolder()) return {};
  auto width = static_cast<int>(Interface::ScreenSize().x), height = static_cast<int>(Interface::ScreenSize().y);
  auto draw = [&] {
    Studio().painter.Draw(width, height);
    return Studio().renderer.ReadPicture(width, height);
  };
  Picture picture = draw();
  std::vector<std::uint8_t> png = picture.EncodePng();
  String path = Format("{0}/{1}.png", AlbumFolder(), name);
  if (!ReplaceFile(path, {reinterpret_cast<const char*>(png.data()), png.size()}))
    throw std::runtime_error("can't write " + path.str());
  bool isFrame = name.find('/') != name.npos;  // it is a picture of a film
  return isFrame ? std::vector<std::string>() : FaintTexts(picture, draw);
}

}  // namespace velden
