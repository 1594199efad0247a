#include "picture.h"

#include <stb/stb_image.h>
#include <stb/stb_image_write.h>

#include <cstdio>
#include <stdexcept>

namespace figures {

Picture Picture::PrintedBy(const std::string& command) {
  FILE* pipe = popen(command.c_str(), "r");
  if (!pipe) throw std::runtime_error("can't run " + command);
  std::string png;
  for (int byte; (byte = getc(pipe)) != EOF;) png += static_cast<char>(byte);
  int width = 0, height = 0;
  stbi_uc* bytes =
      stbi_load_from_memory(reinterpret_cast<const stbi_uc*>(png.data()), png.size(), &width, &height, nullptr, 4);
  if (pclose(pipe) != 0 || !bytes) throw std::runtime_error("this failed: " + command);
  Picture picture(width, height);
  const stbi_uc* next = bytes;
  for (vec4& pixel : picture.pixels) {
    pixel = vec4(next[0], next[1], next[2], 255) / 255.f * (next[3] / 255.f);
    next += 4;
  }
  stbi_image_free(bytes);
  return picture;
}

vec4 Picture::Sample(vec2 uv) const {
  vec2 p = clamp(uv * vec2(width, height) - .5f, vec2(0), vec2(width, height) - 1.001f), part = fract(p);
  const vec4* first = &pixels[int(p.y) * width + int(p.x)];
  return mix(mix(first[0], first[1], part.x), mix(first[width], first[width + 1], part.x), part.y);
}

void Picture::Cover(const std::function<vec4(vec2)>& paint) {
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < width; ++x) {
      vec4 color = paint({(x + .5f) * 2 / width - 1, 1 - (y + .5f) * 2 / height});
      At(x, y) = mix(At(x, y), vec4(vec3(color), 1), color.a);
    }
}

void Picture::Lay(const Picture& other, ivec2 corner) {
  for (int y = max(corner.y, 0); y < min(corner.y + other.height, height); ++y)
    for (int x = max(corner.x, 0); x < min(corner.x + other.width, width); ++x) {
      vec4 over = other.pixels[(y - corner.y) * other.width + x - corner.x];
      At(x, y) = over + At(x, y) * (1 - over.a);
    }
}

Picture Picture::Halved() const {
  Picture half(width / 2, height / 2);
  for (int y = 0; y < half.height * 2; ++y)
    for (int x = 0; x < half.width * 2; ++x) half.At(x / 2, y / 2) += pixels[y * width + x] / 4.f;
  return half;
}

std::string Picture::Png() const {
  std::vector<u8vec4> bytes;
  bytes.reserve(pixels.size());
  for (vec4 pixel : pixels) {
    // Clear pixels get the color of the lines, so that filtering leaves no pale fringe.
    vec3 color = pixel.a > 1e-3f ? vec3(pixel) / pixel.a : Ink;
    bytes.emplace_back(clamp(vec4(color, pixel.a), 0.f, 1.f) * 255.f + .5f);
  }
  std::string png;
  auto append = [](void* to, void* data, int size) {
    static_cast<std::string*>(to)->append(static_cast<char*>(data), size);
  };
  stbi_write_png_to_func(append, &png, width, height, 4, bytes.data(), 0);
  return png;
}

}  // namespace figures
