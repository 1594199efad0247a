#include "economy/gacha/still_picture.h"

#include "basics/kept_objects.h"
#include "basics/scene_names.h"
#include "engine/draw/texture.h"
#include "engine/motion/camera.h"
#include "engine/objects/templates.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "frame/resources/render_textures.h"
#include "models/render/screen_shot_camera.h"
#include "storage/assets/resource_loading.h"

namespace velden {

void KeepStillPicture(Canvas& screen) {
  auto kept = KeptObjects::Instance();
  if (kept->gameObject().Find("ScreenShotCamera")) return Log::Error("a ScreenShotCamera is still kept");
  auto file = ResourceLoading::LoadNow<TemplateFile>("UI/Gacha/Prefab/GachaScreenShotBg");
  if (!file || !Camera::Main()) return;

  auto option = RenderTextures::TextureOptions::OfLength(static_cast<int>(TextureOption::COUNT));
  option[static_cast<int>(TextureOption::EXTERNAL)] = true;
  Vector2 size = Interface::ScreenSize();
  auto texture = RenderTextures::CreateRenderTexture("GachaScreenShot", size.x, size.y, /*depth=*/24, option);
  ScreenShotCamera& camera = ScreenShotCamera::CreateLike(*Camera::Main());
  Ptr<Camera> usualCamera = std::exchange(screen.worldCamera, camera.Get<Camera>());
  camera.RequestScreenShot(texture, /*isRepeated=*/false);
  camera.gameObject().SetActive(false);  // it would draw the picture again, without the screen
  screen.worldCamera = usualCamera;

  GameObject* background = Templates::Create(*file);
  background->name = "GachaScreenShotBg";
  background->Find("ScreenShotBg")->Get<RawImage>()->texture = texture;
  for (GameObject* object : {&camera.gameObject(), background})
    kept->KeepIn(*object, List<String>{SceneName::GachaPerformance});
}

void DropStillPicture() {
  auto kept = KeptObjects::Instance();
  for (const char* name : {"GachaScreenShotBg", "ScreenShotCamera"})
    if (kept->gameObject().Find(name)) kept->DestroyObject(name);
}

}  // namespace velden
