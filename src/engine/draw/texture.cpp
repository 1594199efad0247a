#include "engine/draw/texture.h"

#include <algorithm>

#include "engine/draw/gpu_image.h"
#include "engine/draw/picture.h"

namespace velden {
namespace {

std::vector<std::uint8_t> GpuPixels(const Picture& picture) {
  std::vector<std::uint8_t> pixels(picture.pixels.size());
  std::size_t row = std::size_t(picture.width) * 4;
  for (int y = 0; y < picture.height; ++y) picture.CopyRowPremultiplied(y, &pixels[(picture.height - 1 - y) * row]);
  return pixels;
}

std::size_t SizeWithMipmaps(int width, int height) {
  std::size_t pixels = std::size_t(width) * height;
  while (width > 1 || height > 1) {
    width = std::max(width / 2, 1);
    height = std::max(height / 2, 1);
    pixels += std::size_t(width) * height;
  }
  return pixels * 4;
}

// Appends smaller versions of the picture, each half as large as the one before, down to a single pixel. Whoever makes
// the texture does this, which is faster than the graphics driver, and no frame has to wait.
void AddMipmaps(std::vector<std::uint8_t>& pixels, int width, int height) {
  pixels.reserve(SizeWithMipmaps(width, height));
  for (std::size_t from = 0; width > 1 || height > 1;) {
    int smallWidth = std::max(width / 2, 1), smallHeight = std::max(height / 2, 1);
    std::size_t to = pixels.size();
    pixels.resize(to + std::size_t(smallWidth) * smallHeight * 4);
    const std::uint8_t* large = &pixels[from];
    std::uint8_t* small = &pixels[to];
    std::size_t right = width > 1 ? 4 : 0, above = height > 1 ? std::size_t(width) * 4 : 0;
    for (int y = 0; y < smallHeight; ++y) {
      const std::uint8_t* at = large + std::size_t(y) * 2 * above;
      for (int x = 0; x < smallWidth; ++x, at += 2 * right)
        for (int i = 0; i < 4; ++i)
          *small++ = std::uint8_t((at[i] + at[i + right] + at[i + above] + at[i + right + above] + 2) / 4);
    }
    from = to;
    width = smallWidth;
    height = smallHeight;
  }
}

}  // namespace

Texture::Texture(const Picture& picture, TextureFilter filter, TextureWrap wrap)
    : Texture(picture.width, picture.height, PixelKind::COLOR) {
  if (Picture::keepsPixels) _pixels = GpuPixels(picture);
  if (filter == TextureFilter::MIPMAP && !_pixels.empty()) AddMipmaps(_pixels, _width, _height);
  _changedTo = _height;
  _filter = filter;
  _wrap = wrap;
}

Texture::Texture(int width, int height, PixelKind pixelKind) : _width(width), _height(height), _pixelKind(pixelKind) {}

Texture::~Texture() = default;

void Texture::LeaveGpu() { _image.reset(); }

}  // namespace velden
