#include "engine/testing/album.h"

#include <stdlib.h>

#include <algorithm>
#include <fstream>

#include "engine/draw/picture.h"
#include "engine/draw/renderer.h"
#include "engine/draw/window.h"
#include "engine/motion/scenery.h"
#include "engine/objects/world.h"
#include "engine/platform/files.h"
#include "engine/ui/canvas.h"
#include "engine/ui/elements.h"
#include "engine/ui/text_element.h"
#include "engine/ui/theme.h"

namespace velden {
namespace {

const char* AlbumFolder() { return getenv("VELDEN_ALBUM"); }

struct AlbumStudio {
  Window window{{.title = "album", .width = Album::Width, .height = Album::TallHeight}};
  Renderer renderer;
  ScreenPainter painter{renderer};
};

// One for all tests: they share their textures, and the driver leaks when it is unloaded.
AlbumStudio& Studio() {
  static auto* studio = [] {
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    return new AlbumStudio;
  }();
  return *studio;
}

// Texts whose color hardly differs from what is drawn around them, into contrast.txt.
void NoteFaintTexts(const std::string& name, const Picture& picture) {
  constexpr float Enough = 4.5f;
  std::ofstream notes(Format("{0}/contrast.txt", AlbumFolder()).str(), std::ios::app);
  ElementRow row;
  row.Refresh(World::Current().FindAll<Canvas>());
  for (const Sheet& sheet : row.sheets)
    for (int i = sheet.first; i < sheet.end; ++i) {
      const Element& element = row.elements[i];
      auto* text = element.sheet == sheet.number ? dynamic_cast<TextElement*>(element.graphic) : nullptr;
      if (!text || text->text->IsNullOrEmpty() || text->style->outlineWidth > 0 || element.alpha < 0.9f) continue;
      Affine place = element.place;
      auto column = [&](float x) {
        return static_cast<int>(picture.width / 2.0f + (place.dx + x) * sheet.pixelsPerUnit);
      };
      auto line = [&](float y) {
        return static_cast<int>(picture.height / 2.0f - (place.dy + y) * sheet.pixelsPerUnit);
      };
      Area area = element.OwnArea();
      float most = 0;
      std::vector<std::pair<float, Color>> grounds;
      for (int y = std::max(0, line(area.y + area.height)); y < std::min(picture.height, line(area.y)); y += 2)
        for (int x = std::max(0, column(area.x)); x < std::min(picture.width, column(area.x + area.width)); x += 2) {
          const std::uint8_t* p = picture.At(x, y);
          Color pixel{p[0] / 255.0f, p[1] / 255.0f, p[2] / 255.0f, 1};
          grounds.emplace_back(theme::Contrast(pixel, text->color), pixel);
          most = std::max(most, grounds.back().first);
        }
      if (grounds.empty()) continue;
      auto middle = grounds.begin() + static_cast<std::ptrdiff_t>(grounds.size() / 2);
      std::ranges::nth_element(grounds, middle, {}, &std::pair<float, Color>::first);
      float least = std::ranges::min(grounds, {}, &std::pair<float, Color>::first).first;
      if (least > 1.15f || middle->first >= Enough) continue;  // covered by something else, or readable
      auto hex = [](const Color& c) {
        return Format("#{0:X2}{1:X2}{2:X2}", int(c.r * 255), int(c.g * 255), int(c.b * 255)).str();
      };
      notes << Format("{0:F1}", middle->first).view() << ' ' << name << ' ' << element.object->name.view() << ' '
            << text->fontSize.value << ' ' << hex(text->color) << " on " << hex(middle->second) << ": "
            << text->text->Replace("\n", " ").view() << '\n';
    }
}

}  // namespace

void Album::Open() {
  if (AlbumFolder()) Studio();
}

void Album::Take(const std::string& name) {
  if (!AlbumFolder()) return;
  auto width = static_cast<int>(Interface::ScreenSize().x), height = static_cast<int>(Interface::ScreenSize().y);
  Studio().painter.Draw(width, height);
  Picture picture = Studio().renderer.Read(width, height);
  NoteFaintTexts(name, picture);
  std::vector<std::uint8_t> png = picture.EncodePng();
  String path = Format("{0}/{1}.png", AlbumFolder(), name);
  if (!ReplaceFile(path, {reinterpret_cast<const char*>(png.data()), png.size()}))
    throw std::runtime_error("can't write " + path.str());
}

}  // namespace velden
