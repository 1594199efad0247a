#include "models/render/screen_shot_camera.h"

#include "engine/motion/camera.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "frame/resources/render_textures.h"

namespace velden {

VELDEN_COMPONENT(ScreenShotCamera)

ScreenShotCamera& ScreenShotCamera::CreateLike(const Camera& original) {
  auto* camera = World::Current().Create<Camera>("ScreenShotCamera");
  camera->transform().SetPosition(original.transform().WorldPosition());
  camera->transform().rotation = original.transform().WorldRotation();
  camera->fieldOfView = original.fieldOfView.value;
  camera->usePhysicalProperties = original.usePhysicalProperties.value;
  camera->sensorSize = original.sensorSize.value;
  camera->gateFit = original.gateFit.value;
  camera->lensShift = original.lensShift.value;
  camera->nearPlane = original.nearPlane.value;
  camera->farPlane = original.farPlane.value;
  camera->cullingMask = original.cullingMask.value;
  camera->backgroundColor = original.backgroundColor.value;
  return *camera->gameObject().Add<ScreenShotCamera>();
}

void ScreenShotCamera::RequestScreenShot(std::shared_ptr<RenderTarget> target, bool isRepeated) {
  _picture = target;
  gameObject().SetActive(true);
  StopTasks();
  auto* camera = Get<Camera>();
  if (!camera) return;
  camera->allowMSAA = false;
  camera->targetTexture = std::move(target);
  camera->Render();  // now: the scene may be gone before the next drawing
  if (!isRepeated) StartTask(SwitchOff());
}

void ScreenShotCamera::Destroyed() {
  if (_picture) RenderTextures::DestroyRenderTexture(_picture);
}

Task ScreenShotCamera::SwitchOff() {
  co_await NextFrame();
  gameObject().SetActive(false);
}

}  // namespace velden
