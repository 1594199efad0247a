#include <algorithm>

#include "engine/draw/font.h"
#include "engine/draw/rgba_of.h"
#include "engine/objects/world.h"
#include "engine/ui/canvas.h"
#include "engine/ui/elements.h"
#include "engine/ui/graphic.h"
#include "engine/ui/mask.h"

namespace velden {
namespace {

struct InterfaceState {
  int width = 1080, height = 1920;
  std::vector<Canvas*> canvases;  // the oldest first
  ScreenElements onScreen;        // kept to reuse its memory
  Font font{{.log = [](const std::string& line) { Log::Warning(line); }}};
};
Global<InterfaceState> screen;

void DrawElement(const Element& element, DrawList& list, float pixelsPerUnit, bool isMask) {
  Graphic& graphic = *element.graphic;
  Brush brush{
      .list = list,
      .toCanvas = element.toCanvas,
      .area = element.OwnArea(),
      .color = isMask ? Rgba{} : RgbaOf(graphic.color * graphic.stateColor),
      .tint = isMask ? Rgba{} : Rgba::Of(1, 1, 1, element.alpha),
      .mode = graphic.isGray ? DrawMode::GRAY : DrawMode::NORMAL,
      .pixelsPerUnit = pixelsPerUnit,
      .hasEffects = (element.kinds & EFFECT_KIND) != 0,
  };
  if (brush.tint.a == 0 || (brush.color.a == 0 && !brush.hasEffects)) return;
  try {
    graphic.Draw(brush);
  } catch (...) {
    graphic.LogCaught("draw");
  }
}

void DrawSheet(const ScreenElements& onScreen, const Sheet& sheet, DrawList& list) {
  struct Opened {
    int end;
    bool isMask;
  };
  static thread_local std::vector<Opened> opened;
  auto closeUntil = [&](int at) {
    for (; !opened.empty() && opened.back().end <= at; opened.pop_back())
      opened.back().isMask ? list.EndMask() : list.PopClip();
  };
  for (int i = sheet.first; i < sheet.end;) {
    const Element& element = onScreen.elements[i];
    closeUntil(i);
    if (element.sheet != sheet.number) {
      i = element.end;
      continue;
    }
    ++i;
    if (element.graphic && element.kinds & MASK_KIND) {
      list.BeginMask();
      DrawElement(element, list, sheet.pixelsPerUnit, /*isMask=*/true);
      list.BeginMaskedContent();
      opened.push_back({element.end, true});
      if (!FindKind<Mask>(*element.object, MASK_KIND)->showMaskGraphic) continue;
    }
    if (element.graphic) DrawElement(element, list, sheet.pixelsPerUnit, /*isMask=*/false);
    if (element.kinds & RECT_MASK_KIND) {
      list.PushClip(element.OwnArea(), element.toCanvas);
      opened.push_back({element.end, false});
    }
  }
  closeUntil(sheet.end);
}

// From the element's own units to pixels from the screen's middle.
Affine AffineToScreen(const Transform& transform) {
  const GameObject* root = nullptr;
  float pixelsPerUnit = 1;
  for (const GameObject* at = &transform.gameObject(); at; at = at->parent())
    for (auto& component : at->components())
      if (component->elementKinds & CANVAS_KIND) {
        root = at;
        pixelsPerUnit = static_cast<Canvas&>(*component).PixelsPerUnit();
      }
  Affine toRoot;
  for (const GameObject* at = &transform.gameObject(); at && at != root; at = at->parent())
    toRoot = AffineToParent(at->transform, at->transform.Position()) * toRoot;
  return Affine::Scale(pixelsPerUnit, pixelsPerUnit) * toRoot;
}

}  // namespace

void Canvas::Created() {
  screen->canvases.push_back(this);
  if (&Root() == this) CoverScreen();
}
void Canvas::Destroyed() { std::erase(screen->canvases, this); }

void Interface::Draw(DrawList& list, int width, int height, const Func<bool, const Canvas&>& shown) {
  InterfaceState& state = *screen;
  float scale = std::min(static_cast<float>(width) / state.width, static_cast<float>(height) / state.height);
  state.onScreen.Refresh(state.canvases);
  list.Begin(width, height);
  for (const Sheet& sheet : state.onScreen.sheets) {
    if (shown && !shown(*sheet.canvas)) continue;
    list.SetCanvas(sheet.pixelsPerUnit * scale);
    DrawSheet(state.onScreen, sheet, list);
  }
}

void Interface::LayOut() { screen->onScreen.Refresh(screen->canvases); }

Graphic* Interface::HitTest(Vector2 screenPoint) {
  InterfaceState& state = *screen;
  state.onScreen.Refresh(state.canvases);
  const Element* hit = state.onScreen.HitTest(screenPoint - ScreenSize() * 0.5f);
  return hit ? hit->graphic : nullptr;
}

bool Interface::IsInteractable(const GameObject& object) {
  for (const GameObject* at = &object; at; at = at->parent())
    if (auto* group = FindKind<CanvasGroup>(*at, GROUP_KIND)) {
      if (!group->interactable) return false;
      if (group->ignoreParentGroups) return true;
    }
  return true;
}

Vector2 Interface::ToScreen(const Transform& transform, Vector2 local) {
  return AffineToScreen(transform) * local + ScreenSize() * 0.5f;
}
Vector2 Interface::FromScreen(const Transform& transform, Vector2 point) {
  return Inverse(AffineToScreen(transform)) * (point - ScreenSize() * 0.5f);
}

Vector2 Interface::ScreenSize() { return {static_cast<float>(screen->width), static_cast<float>(screen->height)}; }
void Interface::SetScreenSize(int width, int height) {
  screen->width = std::max(width, 1);
  screen->height = std::max(height, 1);
}

Rect Interface::SafeArea() { return {0, 0, ScreenSize().x, ScreenSize().y}; }

Font& Interface::TextFont() { return screen->font; }

}  // namespace velden
