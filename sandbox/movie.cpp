// movie content/movie: paints the pictures of the opening movie, in the theme's colors.
#include <algorithm>
#include <cmath>
#include <cstdio>
#include <filesystem>
#include <fstream>

#include "engine/draw/picture.h"
#include "engine/ui/theme.h"

namespace velden {
namespace {

using namespace theme;

constexpr int Width = 540, Height = 960;
struct Spot {
  float x, y;  // 0 to 1 across, 0 to 16/9 down
};

float Smooth(float from, float to, float value) {
  value = std::clamp((value - from) / (to - from), 0.0f, 1.0f);
  return value * value * (3 - 2 * value);
}
Color Mix(Color a, Color b, float part) {
  return {std::lerp(a.r, b.r, part), std::lerp(a.g, b.g, part), std::lerp(a.b, b.b, part), 1};
}
float Noise(int x, int y) {  // the same for the same place
  unsigned hash = unsigned(x) * 374761393u + unsigned(y) * 668265263u;
  hash = (hash ^ hash >> 13) * 1274126177u;
  return static_cast<float>((hash ^ hash >> 16) & 0xffff) / 65535;
}

Color Sky(Spot p, float dawn) {  // from night to morning
  Color top = Mix(Hex(0x0E1230), Hex(0x4C7FA8), dawn), middle = Mix(Hex(0x2A2350), Hex(0xE9A46B), dawn);
  Color low = Mix(Hex(0x5B3A5E), LightGold, dawn);
  Color sky = Mix(Mix(top, middle, Smooth(0, 0.8f, p.y)), low, Smooth(0.7f, 1.25f, p.y));
  int x = static_cast<int>(p.x * 90), y = static_cast<int>(p.y * 90);
  float dx = p.x * 90 - x - 0.5f, dy = p.y * 90 - y - 0.5f, star = Noise(x, y);
  float light = star > 0.975f ? Smooth(0.35f, 0.05f, std::hypot(dx, dy)) * (star - 0.97f) * 30 : 0;
  return Mix(sky, Cream, std::min(light, 1.0f) * (1 - dawn) * Smooth(1.1f, 0.4f, p.y));
}

// A ridge of mountains; its height above the lower edge.
float Ridge(float x, float seed, float height) {
  float rough =
      std::sin(x * 5 + seed) * 0.5f + std::sin(x * 11 + seed * 3) * 0.25f + std::sin(x * 29 + seed * 7) * 0.09f;
  return height * (1 + 0.35f * rough);
}
Color WithMountains(Color sky, Spot p, float dawn) {
  for (int i = 0; i < 3; ++i) {
    float up = 16 / 9.0f - p.y, edge = Ridge(p.x, 1.7f * (i + 1), 0.62f - 0.17f * i);
    Color rock = Mix(Mix(Hex(0x3B3355), Hex(0x8E7A86), dawn), Mix(Night, DarkLeather, dawn), (i + 1) / 3.0f);
    sky = Mix(sky, Mix(rock, sky, 0.35f * Smooth(edge, edge - 0.3f, up)), Smooth(edge + 0.002f, edge - 0.002f, up));
  }
  return sky;
}

// Wings spread, seen from afar; below 0 inside.
float Tavrin(Spot p, Spot at, float size) {
  float x = std::abs(p.x - at.x) / size, y = (p.y - at.y) / size;
  float wing = std::abs(y + 0.28f * std::sin(x * 3.1f) - 0.05f) - 0.11f * (1 - x) * (1 + 0.35f * std::cos(x * 22));
  float body = std::hypot(x * 3.2f, y * 0.9f - 0.02f) - 0.3f;
  return std::min(std::max(wing, x - 1), body) * size;
}

Color NightValley(Spot p) { return WithMountains(Sky(p, 0), p, 0); }

Color Egg(Spot p) {
  float x = (p.x - 0.5f) / 0.2f, y = (p.y - 0.98f) / 0.27f, shape = std::hypot(x * (1 - 0.22f * y), y);
  Color ground = Mix(WithMountains(Sky(p, 0.15f), p, 0.1f), Gold, 0.75f * std::exp(-2.4f * std::max(shape - 1, 0.0f)));
  float light = std::hypot(x + 0.35f, y + 0.45f);
  Color shell = Mix(Mix(Cream, Jade, Smooth(0.1f, 1.5f, light)), Night, 0.55f * Smooth(0.9f, 1.7f, light));
  float spot = std::sin(x * 7 + 2 * std::sin(y * 5)) * std::sin(y * 8 + 1);
  shell = Mix(shell, LightGold, 0.8f * Smooth(0.55f, 0.7f, spot));
  return Mix(ground, shell, Smooth(1.01f, 0.99f, shape));
}

Color Flight(Spot p) {
  float sun = std::hypot(p.x - 0.5f, p.y - 0.86f);
  Color sky = Mix(Sky(p, 0.85f), Cream, Smooth(0.5f, 0.1f, sun) * 0.9f);
  sky = WithMountains(sky, p, 0.8f);
  struct {
    Spot at;
    float size;
  } flock[] = {{{0.5f, 0.62f}, 0.36f}, {{0.2f, 0.4f}, 0.13f}, {{0.82f, 0.34f}, 0.1f}, {{0.66f, 0.22f}, 0.06f}};
  for (auto& one : flock) sky = Mix(sky, DarkLeather, Smooth(0.002f, -0.002f, Tavrin(p, one.at, one.size)));
  return sky;
}

Color Emblem(Spot p) {
  Color sky = Mix(Sky(p, 1), Parchment, 0.35f);
  float far = std::hypot(p.x - 0.5f, p.y - 0.8f);
  sky = Mix(sky, LightGold, 0.5f * std::exp(-3 * far) * (1 + std::cos(std::atan2(p.y - 0.8f, p.x - 0.5f) * 16)));
  sky = Mix(sky, Leather, Smooth(0.352f, 0.348f, far));
  sky = Mix(sky, Mix(LightGold, DarkGold, Smooth(0.45f, 1.15f, p.y)), Smooth(0.342f, 0.338f, far));
  sky = Mix(sky, Mix(Leather, DarkLeather, Smooth(0, 0.3f, far)), Smooth(0.302f, 0.298f, far));
  return Mix(sky, LightGold, Smooth(0.002f, -0.002f, Tavrin(p, {0.5f, 0.8f}, 0.26f)));
}

void Paint(const std::filesystem::path& file, Color (*scene)(Spot)) {
  Picture picture(Width, Height);
  for (int y = 0; y < Height; ++y)
    for (int x = 0; x < Width; ++x) {
      Color color = scene({(x + 0.5f) / Width, (y + 0.5f) / Width});
      float channels[] = {color.r, color.g, color.b, 1};
      for (int c = 0; c < 4; ++c)
        picture.pixels[(std::size_t(y) * Width + x) * 4 + c] =
            static_cast<std::uint8_t>(std::lround(std::clamp(channels[c], 0.0f, 1.0f) * 255));
    }
  auto png = picture.EncodePng();
  std::ofstream(file, std::ios::binary).write(reinterpret_cast<const char*>(png.data()), std::ssize(png));
}

}  // namespace
}  // namespace velden

int main(int count, char** arguments) {
  if (count != 2) return std::fprintf(stderr, "movie content/movie\n"), 2;
  std::filesystem::path folder = arguments[1];
  std::filesystem::create_directories(folder);
  velden::Paint(folder / "valley.png", velden::NightValley);
  velden::Paint(folder / "egg.png", velden::Egg);
  velden::Paint(folder / "flight.png", velden::Flight);
  velden::Paint(folder / "emblem.png", velden::Emblem);
}
