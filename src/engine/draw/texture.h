#pragma once
#include <cstdint>
#include <memory>
#include <vector>

namespace velden {

struct Picture;
struct GpuImage;

enum class TextureFilter : std::uint8_t { LINEAR, NEAREST, MIPMAP };  // MIPMAP: smooth also from afar
enum class TextureWrap : std::uint8_t { CLAMP, REPEAT };

// What the renderer paints shapes with. Can be made anywhere, even on a worker or without a screen. It reaches the GPU
// when it is first drawn, and leaves it with its last holder. Texture coordinates run from (0, 0) at the lower left to
// (1, 1).
class Texture {
 public:
  explicit Texture(const Picture& picture, TextureFilter filter = TextureFilter::LINEAR,
                   TextureWrap wrap = TextureWrap::CLAMP);
  virtual ~Texture();
  Texture(const Texture&) = delete;
  Texture& operator=(const Texture&) = delete;

  int Width() const { return _width; }
  int Height() const { return _height; }
  TextureFilter Filter() const { return _filter; }
  // Whether the renderer may draw a smaller copy of it where it is shown small. Not for glyphs and for what cameras
  // have drawn: those are made in the right size.
  bool CanBeHalved() const {
    return _pixelKind == PixelKind::COLOR && _filter == TextureFilter::LINEAR && _wrap == TextureWrap::CLAMP;
  }
  bool IsCoverage() const { return _pixelKind == PixelKind::COVERAGE; }  // for glyphs, whose color comes from the shape

 protected:
  enum class PixelKind : std::uint8_t { COLOR, COVERAGE, TARGET };
  Texture(int width, int height, PixelKind pixelKind);
  void LeaveGpu();

  // Rows from the bottom up, colors multiplied by their alpha; COVERAGE has one byte per pixel. With MIPMAP the smaller
  // pictures follow. COLOR drops them once the GPU has them.
  std::vector<std::uint8_t> _pixels;
  int _changedFrom = 0;  // the rows that the GPU has not seen yet
  int _changedTo = 0;

 private:
  friend class Renderer;
  int _width;
  int _height;
  PixelKind _pixelKind;
  TextureFilter _filter = TextureFilter::LINEAR;
  TextureWrap _wrap = TextureWrap::CLAMP;
  std::shared_ptr<GpuImage> _image;
};

// A texture that the renderer draws into: Renderer::Draw(lists, background, &target). Empty until then.
class RenderTarget : public Texture {
 public:
  RenderTarget(int width, int height) : Texture(width, height, PixelKind::TARGET) {}
  void Release() { LeaveGpu(); }  // frees its memory; it can be drawn into again
};

}  // namespace velden
