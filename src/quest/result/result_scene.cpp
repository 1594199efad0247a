#include "quest/result/result_scene.h"

#include "basics/kept_objects.h"
#include "engine/objects/templates.h"
#include "frame/menu/global_menu.h"
#include "frame/menu/header.h"
#include "frame/scenes/fade.h"
#include "frame/sprites/preload_pictures.h"
#include "storage/assets/resource_loading.h"

namespace velden {

void ResultScene::Setup() {
  if (GlobalMenuController::Exists()) GlobalMenuController::Instance()->ShowNothing();
  if (HeaderController::Exists()) HeaderController::Instance()->Off();
  bool showsLastPicture = KeptObjects::Instance()->gameObject().Find("ScreenShotCamera");
  if (!showsLastPicture) FadeInOut::Instance()->CoverAtOnce(0, 0, 0);
  StartTask(LoadAndUncover());
}

Task ResultScene::LoadAndUncover() {
  TouchBlock block;
  co_await Load();
  Uncover();
}

void ResultScene::Uncover() { FadeInOut::Instance()->UncoverAtOnce(); }

Task ResultScene::CreateScreen(String path) {
  co_await PreloadPictures(*this, {"UI/QuestCommon/Atlas", "UI/QuestCommon/Image/result_sky"});
  auto file = co_await ResourceLoading::Load<TemplateFile>(path);
  if (file) Templates::Create(*file);
}

}  // namespace velden
