#pragma once
#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include "engine/draw/shapes.h"

namespace velden {

class Texture;
class TextLayout;

enum class DrawMode : std::uint8_t {
  NORMAL,
  GRAY,      // the picture without its colors
  FLAT,      // the picture's shape, filled with the tint
  ADDITIVE,  // brightens what lies below
};

// Everything visible in a frame, or in one of its canvases, back to front. Coordinates are in the canvas' units, with y
// up and the origin in the middle of the surface. What lies outside the surface or the clip is dropped at once.
//
//   list.Begin(width, height);            // the surface, in pixels
//   list.SetCanvas(pixelsPerUnit);
//   list.Add(shape, texture, transform);  // `transform` puts the element's own coordinates on the canvas
//
// The edges of tilted shapes fade out, because they would look jagged otherwise.
class DrawList {
 public:
  void Begin(int width, int height);
  // From here on one unit is `pixelsPerUnit` pixels. (x, y) is the canvas' origin, in pixels from the middle.
  void SetCanvas(float pixelsPerUnit, float x = 0, float y = 0);

  // Without a texture the shape is filled with its colors. `tint` multiplies them.
  void Add(const Shape& shape, const std::shared_ptr<Texture>& texture, const Affine& transform = {}, Rgba tint = {},
           DrawMode mode = DrawMode::NORMAL);
  void AddQuad(const Area& area, const std::shared_ptr<Texture>& texture, const Affine& transform = {}, Rgba tint = {},
               const Area& uv = {0, 0, 1, 1}, DrawMode mode = DrawMode::NORMAL);
  // Glyphs are aligned with whole pixels if the text isn't rotated and was built for this scale.
  void Add(const TextLayout& text, const Affine& transform = {}, Rgba tint = {}, DrawMode mode = DrawMode::NORMAL);

  // Clips what follows to `area`, and to the clips around it. A rotated area clips by its bounding box.
  void PushClip(const Area& area, const Affine& transform = {});
  void PopClip();

  // What is added between BeginMask and BeginMaskedContent is the mask, and isn't visible itself. What follows until
  // EndMask is visible only where the mask's alpha is at least a half. Masks nest.
  void BeginMask();
  void BeginMaskedContent();
  void EndMask();

  // ---- for the renderer and the tests

  struct Vertex {
    float x, y;  // pixels from the lower left
    float u, v;
    std::uint32_t color;  // multiplied by alpha; without alpha if it is ADDITIVE
  };
  struct Bounds {
    float left, bottom, right, top;  // pixels
    bool operator==(const Bounds&) const = default;
  };
  enum class Stencil : std::uint8_t { SHOW, RAISE, LOWER };
  struct State {
    std::shared_ptr<Texture> texture;
    std::uint8_t halvings = 0;  // how often the picture is halved before it is drawn small, so that it stays smooth
    DrawMode mode = DrawMode::NORMAL;  // never ADDITIVE: the colors say that
    Stencil stencil = Stencil::SHOW;
    std::uint8_t maskLevel = 0;  // how many masks are around it
    Bounds clip;                 // the whole surface if nothing clips it
    bool operator==(const State&) const = default;
  };
  struct Command {
    State state;
    std::uint32_t firstIndex;
    std::uint32_t indexCount;
    Bounds bounds;
  };
  int Width() const { return _width; }
  int Height() const { return _height; }
  const std::vector<Vertex>& Vertices() const { return _vertices; }
  const std::vector<std::uint32_t>& Indices() const { return _indices; }
  const std::vector<Command>& Commands() const { return _commands; }

 private:
  struct Mask {
    std::size_t firstCommand;
    std::size_t endCommand;
  };
  struct Paint {
    const std::shared_ptr<Texture>& texture;
    Rgba tint;
    DrawMode mode;
    std::uint8_t halvings = 0;
  };
  void AddShape(std::span<const ShapeVertex> vertices, std::span<const std::uint32_t> indices,
                const std::shared_ptr<Texture>& texture, const Affine& transform, Rgba tint, DrawMode mode);
  void AddTriangles(std::span<const ShapeVertex> vertices, std::span<const std::uint32_t> indices,
                    const Affine& transform, const Paint& paint);
  void AddFadingEdges(std::span<const ShapeVertex> vertices, std::span<const std::uint32_t> indices,
                      const Affine& transform, const Paint& paint);
  Bounds Surface() const { return {0, 0, float(_width), float(_height)}; }

  int _width = 0;
  int _height = 0;
  Affine _canvas;
  std::vector<Vertex> _vertices;
  std::vector<std::uint32_t> _indices;
  std::vector<Command> _commands;
  std::vector<Bounds> _openClips;
  std::vector<Mask> _openMasks;
  Shape _fadingEdges;  // a member so that its memory is reused
  Stencil _stencil = Stencil::SHOW;
};

}  // namespace velden
