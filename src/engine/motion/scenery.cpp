#include "engine/motion/scenery.h"

#include <algorithm>

#include "engine/assets/shipped.h"
#include "engine/draw/renderer.h"
#include "engine/draw/texture.h"
#include "engine/motion/camera.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/ui/canvas.h"

namespace velden {

VELDEN_COMPONENT(SpriteRenderer)
VELDEN_COMPONENT(SpriteMask)

namespace {

// All that are switched on.
struct Scenery {
  std::vector<Camera*> cameras;
  std::vector<SpriteRenderer*> sprites;
  std::vector<SpriteMask*> masks;
};
constinit Global<Scenery> scenery;

Ref<Sprite> FindSprite(const Ref<Sprite>& shown, const String& path) {
  return shown || path.IsNullOrEmpty() ? shown : Shipped::GetSprite(path);
}

bool Sees(const Camera& camera, const Component& component) {
  return camera.cullingMask >> (component.gameObject().layer & 31) & 1;
}

struct SeenSprite {
  SpriteRenderer* renderer;
  float distance;
};

// False: a corner lies outside what the camera sees in depth, and nothing is drawn.
bool AddSprite(DrawList& list, const Camera& camera, const Transform& place, const Sprite& sprite, Rgba tint,
               Vector2 flip) {
  Vector2 half = Vector2{sprite.width, sprite.height} * (0.5f / std::max(sprite.pixelsPerUnit, 0.001f));
  static thread_local Shape shape;
  shape.Clear();
  shape.AddQuad({-half.x, -half.y, half.x * 2, half.y * 2}, sprite.uv);
  Vector2 pixels = camera.PixelSize();
  for (ShapeVertex& vertex : shape.vertices) {
    Vector3 seen = camera.WorldToViewport(place.ToWorld({vertex.x * flip.x, vertex.y * flip.y}));
    if (seen.z < camera.nearPlane || seen.z > camera.farPlane) return false;
    vertex.x = (seen.x - 0.5f) * pixels.x;
    vertex.y = (seen.y - 0.5f) * pixels.y;
  }
  list.Add(shape, sprite.texture, {}, tint);
  return true;
}

}  // namespace

void SpriteRenderer::Created() { sprite = FindSprite(sprite, spritePath); }
void SpriteRenderer::Enabled() { scenery->sprites.push_back(this); }
void SpriteRenderer::Disabled() { std::erase(scenery->sprites, this); }

void SpriteMask::Created() { sprite = FindSprite(sprite, spritePath); }
void SpriteMask::Enabled() { scenery->masks.push_back(this); }
void SpriteMask::Disabled() { std::erase(scenery->masks, this); }

void Camera::Enabled() { scenery->cameras.push_back(this); }
void Camera::Disabled() { std::erase(scenery->cameras, this); }

void DrawSprites(const Camera& camera, DrawList& list) {
  std::vector<SeenSprite> seen;
  for (SpriteRenderer* sprite : scenery->sprites)
    if (sprite->sprite && Sees(camera, *sprite))
      seen.push_back({sprite, camera.WorldToViewport(sprite->transform().WorldPosition()).z});
  std::stable_sort(seen.begin(), seen.end(), [](const SeenSprite& a, const SeenSprite& b) {
    auto order = [](const SeenSprite& s) {
      return std::tuple(s.renderer->sortingLayer.value, s.renderer->sortingOrder.value, -s.distance);
    };
    return order(a) < order(b);
  });

  bool isMasked = false;
  auto setMasked = [&](bool on) {
    if (std::exchange(isMasked, on) == on) return;
    if (!on) return list.EndMask();
    list.BeginMask();
    for (SpriteMask* mask : scenery->masks)
      if (mask->sprite && Sees(camera, *mask)) AddSprite(list, camera, mask->transform(), *mask->sprite, {}, {1, 1});
    list.BeginMasked();
  };
  for (const SeenSprite& next : seen) {
    const SpriteRenderer& sprite = *next.renderer;
    setMasked(sprite.isMasked);
    Color color = sprite.color;
    AddSprite(list, camera, sprite.transform(), *sprite.sprite, Rgba::Of(color.r, color.g, color.b, color.a),
              {sprite.flipX ? -1.f : 1.f, sprite.flipY ? -1.f : 1.f});
  }
  setMasked(false);
}

DrawList& ScreenPainter::NextList() {
  if (_used == _lists.size()) _lists.emplace_back();
  return _lists[_used++];
}

void ScreenPainter::Draw(int width, int height) {
  _used = 0;
  std::vector<Camera*> cameras = scenery->cameras;
  std::stable_sort(cameras.begin(), cameras.end(), [](Camera* a, Camera* b) { return a->depth < b->depth; });
  auto drawCanvases = [](DrawList& list, int toWidth, int toHeight, const Camera* target) {
    Interface::Draw(list, toWidth, toHeight, [target](const Canvas& canvas) {
      Camera* camera = canvas.Root().worldCamera.get();
      return (camera && camera->targetTexture ? camera : nullptr) == target;
    });
  };

  std::vector<const DrawList*> onScreen;
  std::optional<Rgba> screenColor = Rgba{0, 0, 0, 255};
  for (Camera* camera : cameras) {
    Color background = camera->backgroundColor;
    Rgba color = Rgba::Of(background.r, background.g, background.b, background.a);
    bool clears = camera->clear == CameraClear::COLOR;
    DrawList& sprites = NextList();
    Vector2 size = camera->PixelSize();
    sprites.Begin(static_cast<int>(size.x), static_cast<int>(size.y));
    DrawSprites(*camera, sprites);
    if (RenderTarget* target = camera->targetTexture.get()) {
      DrawList& canvases = NextList();
      drawCanvases(canvases, target->Width(), target->Height(), camera);
      const DrawList* lists[] = {&sprites, &canvases};
      _renderer.Draw(lists, clears ? std::optional(color) : std::nullopt, target);
      continue;
    }
    if (clears) {  // what was drawn before can't be seen
      onScreen.clear();
      screenColor = color;
    }
    onScreen.push_back(&sprites);
  }
  DrawList& canvases = NextList();
  drawCanvases(canvases, width, height, nullptr);
  onScreen.push_back(&canvases);
  _renderer.Draw(onScreen, screenColor);
}

}  // namespace velden
