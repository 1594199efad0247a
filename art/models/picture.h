// A picture in memory.
#pragma once

#include <string>

#include "mesh.h"

namespace figures {

struct Picture {
  int width = 0, height = 0;
  std::vector<vec4> pixels;  // from the top left; colors are multiplied by their alpha

  Picture(int width, int height, vec4 color = {}) : width(width), height(height), pixels(width * height, color) {}
  // Reads the PNG file that a command such as rsvg-convert prints.
  static Picture PrintedBy(const std::string& command);
  vec4& At(int x, int y) { return pixels[y * width + x]; }
  vec4 Sample(vec2 uv) const;
  // Lays a color over every pixel. `paint` is called with coordinates from -1 to 1, y upwards.
  void Cover(const std::function<vec4(vec2)>& paint);
  void Lay(const Picture& other, ivec2 corner = {});
  Picture Halved() const;
  std::string Png() const;
};

}  // namespace figures
