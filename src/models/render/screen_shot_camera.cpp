#include "models/render/screen_shot_camera.h"

#include "engine/motion/camera.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "frame/resources/render_textures.h"

namespace velden {

VELDEN_COMPONENT(ScreenShotCamera)

ScreenShotCamera& ScreenShotCamera::CreateLike(const Camera& model) {
  auto* camera = World::Current().Create<Camera>("ScreenShotCamera");
  camera->transform().SetPosition(model.transform().WorldPosition());
  camera->transform().rotation = model.transform().WorldRotation();
  camera->fieldOfView = model.fieldOfView.value;
  camera->usePhysicalProperties = model.usePhysicalProperties.value;
  camera->sensorSize = model.sensorSize.value;
  camera->gateFit = model.gateFit.value;
  camera->lensShift = model.lensShift.value;
  camera->nearPlane = model.nearPlane.value;
  camera->farPlane = model.farPlane.value;
  camera->cullingMask = model.cullingMask.value;
  camera->backgroundColor = model.backgroundColor.value;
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
