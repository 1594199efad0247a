#include "frame/menu/menu_canvas.h"

#include "engine/motion/camera.h"
#include "engine/objects/templates.h"
#include "engine/ui/canvas.h"
#include "frame/screens/ui_camera.h"
#include "storage/assets/life_span.h"
#include "storage/assets/resource_loading.h"

namespace velden {

GameObject& CreateResidentCanvas(const String& path, const String& name) {
  auto file = ResourceLoading::LoadNow<TemplateFile>(path, LifeSpan::FOREVER);
  GameObject& canvas = *(file ? Templates::Create(*file) : Templates::Create(path));
  canvas.name = name;
  canvas.KeepAcrossScenes();
  UseUICamera(canvas);
  return canvas;
}

void AdjustResidentCanvas(const GameObject& canvas, std::int32_t sortingOrder) {
  World& world = canvas.world();
  if (!world.Find("EventSystem")) world.New("EventSystem");
  if (!world.Find("UICamera")) {
    auto* camera = world.Create<Camera>("UICamera");
    camera->clear = CameraClear::DEPTH;
    camera->cullingMask = MaskOf(Layer::UI);
  }
  UseUICamera(canvas);
  if (auto* own = canvas.Get<Canvas>()) own->sortingOrder = sortingOrder;
}

}  // namespace velden
