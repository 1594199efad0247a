#pragma once
#include <cstddef>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace velden {

// Pixels in memory: red, green, blue, alpha (not multiplied), from the top row down.
struct Picture {
  // Decodes a PNG or JPEG. Gives nothing if the bytes are broken or the picture is too large; `reason` then says why.
  static std::optional<Picture> Decode(std::span<const std::uint8_t> bytes, std::string* reason = nullptr);
  static std::optional<Picture> Decode(std::string_view bytes, std::string* reason = nullptr);
  // Off in tests that draw nothing, such as roads: a decoded picture then has its size, but no pixels.
  static inline bool keepsPixels = true;
  // Shown in place of a broken picture: a checkerboard.
  static Picture Placeholder();

  Picture() = default;
  Picture(int width, int height) : width(width), height(height), pixels(std::size_t(width) * height * 4) {}

  std::vector<std::uint8_t> EncodePng() const;
  const std::uint8_t* At(int x, int y) const { return &pixels[(std::size_t(y) * width + x) * 4]; }
  std::uint8_t* At(int x, int y) { return &pixels[(std::size_t(y) * width + x) * 4]; }
  void CopyRowPremultiplied(int y, std::uint8_t* to) const;  // as textures hold it: colors multiplied by their alpha

  int width = 0;
  int height = 0;
  std::vector<std::uint8_t> pixels;
};

}  // namespace velden
