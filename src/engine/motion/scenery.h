// What stands in space and is flat: sprites, their masks, and how cameras put them on a surface.
#pragma once
#include <deque>

#include "engine/draw/draw_list.h"
#include "engine/draw/sprite.h"
#include "engine/objects/fields.h"

namespace velden {

class Camera;
class Renderer;

// Shows its sprite around its own place. Those of the greater order lie in front, then those nearer to the camera.
class SpriteRenderer : public Component {
 public:
  Setting<String> spritePath{this, "sprite"};  // what a template shows from the start
  Ref<Sprite> sprite;
  Setting<Color> color{this, "color"};
  Setting<bool> flipX{this, "flipX", false}, flipY{this, "flipY", false};
  Setting<std::int32_t> sortingLayer{this, "sortingLayer", 0}, sortingOrder{this, "sortingOrder", 0};
  Setting<bool> isMasked{this, "isMasked", false};  // seen only where a sprite mask lies
  void CopyState(const Component& same) override { sprite = static_cast<const SpriteRenderer&>(same).sprite; }
  void Created() override;
  void Enabled() override;
  void Disabled() override;
};

class SpriteMask : public Component {
 public:
  Setting<String> spritePath{this, "sprite"};
  Ref<Sprite> sprite;
  void CopyState(const Component& same) override { sprite = static_cast<const SpriteMask&>(same).sprite; }
  void Created() override;
  void Enabled() override;
  void Disabled() override;
};

// The sprites that the camera sees, back to front.
void DrawSprites(const Camera& camera, DrawList& list);

// Draws a frame: first the cameras with a target texture, then the others and over them the interface.
class ScreenPainter {
 public:
  explicit ScreenPainter(Renderer& renderer) : _renderer(renderer) {}
  void Draw(int width, int height);

 private:
  DrawList& NextList();
  Renderer& _renderer;
  std::deque<DrawList> _lists;  // their memory serves the next frame again
  std::size_t _used = 0;
};

}  // namespace velden
