#include "engine/motion/screen_painter.h"

#include <algorithm>

#include "engine/assets/shipped.h"
#include "engine/draw/renderer.h"
#include "engine/draw/rgba_of.h"
#include "engine/draw/texture.h"
#include "engine/motion/camera.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/space/gpu/space_painter.h"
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
ScreenPainter* currentPainter = nullptr;

Ref<Sprite> FindSprite(const Ref<Sprite>& shown, const String& path) {
  return shown || path.IsNullOrEmpty() ? shown : Shipped::GetSprite(path);
}

struct SeenSprite {
  SpriteRenderer* renderer;
  float distance;
};

// False: the sprite isn't drawn, because a corner is too near to the camera or too far away.
bool AddSprite(DrawList& list, const Camera& camera, const Transform& transform, const Sprite& sprite, Rgba tint,
               Vector2 flip) {
  Vector2 half = Vector2{sprite.width, sprite.height} * (0.5f / std::max(sprite.pixelsPerUnit, 0.001f));
  static thread_local Shape shape;
  shape.Clear();
  shape.AddQuad({-half.x, -half.y, half.x * 2, half.y * 2}, sprite.uv);
  Vector2 pixels = camera.SizeInPixels();
  for (ShapeVertex& vertex : shape.vertices) {
    Vector3 seen = camera.WorldToViewport(transform.ToWorld({vertex.x * flip.x, vertex.y * flip.y}));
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

const std::vector<Camera*>& Camera::All() { return scenery->cameras; }
void Camera::Enabled() { scenery->cameras.push_back(this); }
void Camera::Disabled() { std::erase(scenery->cameras, this); }

void Camera::Render() const {
  if (currentPainter && targetTexture) currentPainter->DrawIntoTarget(*this);
}

void DrawSprites(const Camera& camera, DrawList& list) {
  auto order = [](const SeenSprite& s) {
    return std::tuple(s.renderer->sortingLayer.value, s.renderer->sortingOrder.value, -s.distance);
  };
  static thread_local std::vector<SeenSprite> seen;  // static to reuse its memory
  seen.clear();
  for (SpriteRenderer* sprite : scenery->sprites) {
    if (!sprite->sprite || !camera.SeesLayerOf(sprite->gameObject())) continue;
    SeenSprite next{sprite, camera.WorldToViewport(sprite->transform().WorldPosition()).z};
    seen.insert(std::ranges::upper_bound(seen, order(next), {}, order), next);
  }

  bool isMasked = false;
  auto setMasked = [&](bool on) {
    if (std::exchange(isMasked, on) == on) return;
    if (!on) return list.EndMask();
    list.BeginMask();
    for (SpriteMask* mask : scenery->masks)
      if (mask->sprite && camera.SeesLayerOf(mask->gameObject()))
        AddSprite(list, camera, mask->transform(), *mask->sprite, {}, {1, 1});
    list.BeginMaskedContent();
  };
  for (const SeenSprite& next : seen) {
    const SpriteRenderer& sprite = *next.renderer;
    setMasked(sprite.isMasked);
    AddSprite(list, camera, sprite.transform(), *sprite.sprite, RgbaOf(sprite.color),
              {sprite.flipX ? -1.f : 1.f, sprite.flipY ? -1.f : 1.f});
  }
  setMasked(false);
}

ScreenPainter::ScreenPainter(Renderer& renderer)
    : _renderer(renderer), _space(std::make_unique<SpacePainter>(renderer)) {
  currentPainter = this;
  _isCanvasShown = [this](const Canvas& canvas) {
    const Camera* camera = canvas.Root().worldCamera.get();
    return (camera && camera->targetTexture ? camera : nullptr) == _canvasCamera;
  };
}

ScreenPainter::~ScreenPainter() {
  if (currentPainter == this) currentPainter = nullptr;
}

ScreenPainter* ScreenPainter::Current() { return currentPainter; }

void ScreenPainter::Draw(int width, int height) {
  _cameras.clear();
  for (const Camera* camera : scenery->cameras) {
    auto depthOf = [](const Camera* other) { return other->depth.value; };
    _cameras.insert(std::ranges::upper_bound(_cameras, depthOf(camera), {}, depthOf), camera);
  }
  for (const Camera* camera : _cameras)
    if (camera->targetTexture) DrawIntoTarget(*camera);
  std::erase_if(_cameras, [](const Camera* camera) { return camera->targetTexture != nullptr; });

  // What is drawn before the last camera that clears the screen can't be seen.
  std::optional<std::size_t> lastClearing;
  for (std::size_t i = 0; i < _cameras.size(); ++i)
    if (_cameras[i]->clear == CameraClear::COLOR && !_cameras[i]->isOverInterface) lastClearing = i;
  if (!lastClearing) {
    _list.Begin(width, height);
    _renderer.Draw(_list, Rgba{0, 0, 0, 255});
  }
  for (std::size_t i = lastClearing.value_or(0); i < _cameras.size(); ++i)
    if (!_cameras[i]->isOverInterface) DrawCamera(*_cameras[i], width, height);
  DrawCanvases(width, height, nullptr);
  for (const Camera* camera : _cameras)
    if (camera->isOverInterface) DrawCamera(*camera, width, height);
}

void ScreenPainter::DrawIntoTarget(const Camera& camera) {
  const RenderTarget& target = *camera.targetTexture;
  DrawCamera(camera, target.Width(), target.Height());
  DrawCanvases(target.Width(), target.Height(), &camera);
}

void ScreenPainter::DrawCamera(const Camera& camera, int width, int height) {
  _space->Draw(camera, width, height);
  _list.Begin(width, height);
  DrawSprites(camera, _list);
  if (!_list.Commands().empty()) _renderer.Draw(_list, std::nullopt, camera.targetTexture.get());
}

// Draws the canvases of a camera with a target texture. Without a `camera`, those of the screen.
void ScreenPainter::DrawCanvases(int width, int height, const Camera* camera) {
  _canvasCamera = camera;
  Interface::Draw(_list, width, height, _isCanvasShown);
  _renderer.Draw(_list, std::nullopt, camera ? camera->targetTexture.get() : nullptr);
}

}  // namespace velden
