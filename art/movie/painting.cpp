#include "painting.h"

namespace movie {
namespace {

void ForEachPixel(Picture& frame, vec2 middle, vec2 reach, auto paint) {
  vec2 size(frame.width, frame.height);
  ivec2 low = clamp(middle - reach, vec2(0), size), high = clamp(middle + reach + 1.f, vec2(0), size);
  for (int y = low.y; y < high.y; ++y)
    for (int x = low.x; x < high.x; ++x) paint(vec2(x, y) + .5f - middle, frame.At(x, y));
}

}  // namespace

void Lay(Picture& frame, const Picture& picture, const Placed& placed) {
  if (placed.alpha <= 0 || placed.zoom <= 0) return;
  vec2 size = vec2(picture.width, picture.height) * placed.zoom, perPixel = 1.f / size;
  vec2 across(cos(placed.turn), sin(placed.turn)), down(-across.y, across.x);
  vec4 tint = vec4(placed.tint, 1) * placed.alpha;
  ForEachPixel(frame, placed.middle, (abs(across) * size.x + abs(down) * size.y) / 2.f, [&](vec2 p, vec4& pixel) {
    vec2 uv = vec2(dot(p, across), dot(p, down)) * perPixel + .5f;
    if (uv.x < 0 || uv.y < 0 || uv.x >= 1 || uv.y >= 1) return;
    if (picture.pixels[int(uv.y * (picture.height - 1)) * picture.width + int(uv.x * (picture.width - 1))].a == 0)
      return;
    vec4 over = picture.Sample(uv) * tint;
    pixel = over + pixel * (1 - over.a);
  });
}

void PaintGlow(Picture& frame, vec2 middle, vec2 radii, vec4 color) {
  if (color.a <= 0) return;
  ForEachPixel(frame, middle, radii, [&](vec2 p, vec4& pixel) {
    float near = max(1 - dot(p / radii, p / radii), 0.f);
    pixel = mix(pixel, vec4(vec3(color), 1), near * near * color.a);
  });
}

void Wash(Picture& frame, vec3 color, float alpha) {
  if (alpha <= 0) return;
  for (vec4& pixel : frame.pixels) pixel = mix(pixel, vec4(color, 1), alpha);
}

Picture TitleDrawing(const std::string& id, vec2 corner, vec2 size, float zoom) {
  using std::to_string;
  std::string head = "<svg xmlns='http://www.w3.org/2000/svg' width='" + to_string(size.x) + "' height='" +
                     to_string(size.y) + "'><defs>";
  std::string foot =
      "</defs><use href='#" + id + "' x='" + to_string(-corner.x) + "' y='" + to_string(-corner.y) + "'/></svg>";
  return Picture::PrintedBy("cd art/pictures && { echo \"" + head +
                            "\"; cat shared.svg UI/Title/Image/title.svg; echo \"" + foot +
                            "\"; } | rsvg-convert --zoom " + to_string(zoom));
}

}  // namespace movie
