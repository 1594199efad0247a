// Draws a frame: what each camera sees, and the interface. Also the sprites that stand in space, with their masks.
#pragma once
#include <memory>

#include "engine/draw/draw_list.h"
#include "engine/draw/sprite.h"
#include "engine/objects/fields.h"

namespace velden {

class Camera;
class Canvas;
class Renderer;
class SpacePainter;

// Shows its sprite around its own place. Sprites with a higher order are in front; among equals, the nearer ones.
class SpriteRenderer : public Component {
 public:
  Setting<String> spritePath{this, "sprite"};  // the sprite that a template gives it
  Ref<Sprite> sprite;
  Setting<Color> color{this, "color"};
  Setting<bool> flipX{this, "flipX", false}, flipY{this, "flipY", false};
  Setting<std::int32_t> sortingLayer{this, "sortingLayer", 0}, sortingOrder{this, "sortingOrder", 0};
  Setting<bool> isMasked{this, "isMasked", false};  // seen only where a sprite mask lies
  void CopyState(const Component& original) override { sprite = static_cast<const SpriteRenderer&>(original).sprite; }
  void Created() override;
  void Enabled() override;
  void Disabled() override;
};

class SpriteMask : public Component {
 public:
  Setting<String> spritePath{this, "sprite"};
  Ref<Sprite> sprite;
  void CopyState(const Component& original) override { sprite = static_cast<const SpriteMask&>(original).sprite; }
  void Created() override;
  void Enabled() override;
  void Disabled() override;
};

// The sprites that the camera sees, back to front.
void DrawSprites(const Camera& camera, DrawList& list);

// Draws a frame: first the cameras with a target texture, then the others and over them the interface. Each camera
// draws its meshes and particles, and over them its sprites.
class ScreenPainter {
 public:
  explicit ScreenPainter(Renderer& renderer);
  ~ScreenPainter();
  static ScreenPainter* Current();  // null without a window

  void Draw(int width, int height);
  void DrawIntoTarget(const Camera& camera);
  SpacePainter& Space() { return *_space; }

 private:
  void DrawCamera(const Camera& camera, int width, int height);
  void DrawCanvases(int width, int height, const Camera* camera);
  Renderer& _renderer;
  std::unique_ptr<SpacePainter> _space;
  DrawList _list;  // kept to reuse its memory
  std::vector<const Camera*> _cameras;
  const Camera* _canvasCamera = nullptr;  // the camera whose canvases are being drawn
  Func<bool, const Canvas&> _isCanvasShown;
};

}  // namespace velden
