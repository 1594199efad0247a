#include "engine/draw/texture.h"

#include "engine/draw/gpu_image.h"
#include "engine/draw/picture.h"

namespace velden {
namespace {

std::vector<std::uint8_t> GpuPixels(const Picture& picture) {
  std::vector<std::uint8_t> pixels(picture.pixels.size());
  std::size_t row = std::size_t(picture.width) * 4;
  for (int y = 0; y < picture.height; ++y) {
    const std::uint8_t* from = picture.pixels.data() + y * row;
    std::uint8_t* to = pixels.data() + (picture.height - 1 - y) * row;
    for (std::size_t x = 0; x < row; x += 4) {
      unsigned alpha = from[x + 3];
      for (int i = 0; i < 3; ++i) to[x + i] = std::uint8_t((from[x + i] * alpha + 127) / 255);
      to[x + 3] = std::uint8_t(alpha);
    }
  }
  return pixels;
}

}  // namespace

Texture::Texture(const Picture& picture, TextureFilter filter, TextureWrap wrap)
    : Texture(picture.width, picture.height, Content::COLOR) {
  if (Picture::hasViewer) _pixels = GpuPixels(picture);
  _changedTo = _height;
  _filter = filter;
  _wrap = wrap;
}

Texture::Texture(int width, int height, Content content) : _width(width), _height(height), _content(content) {}

Texture::~Texture() = default;

void Texture::LeaveGpu() { _image.reset(); }

}  // namespace velden
