#include "quest/result/result_scene.h"

#include "basics/kept_objects.h"
#include "engine/objects/completes.h"
#include "engine/objects/templates.h"
#include "frame/menu/footer_menu.h"
#include "frame/menu/game_header.h"
#include "frame/scenes/damaged_data.h"
#include "frame/scenes/fade.h"
#include "frame/sprites/preload_pictures.h"
#include "storage/assets/resource_loading.h"

namespace velden {

void ResultScene::Setup() {
  if (FooterMenu::Exists()) FooterMenu::Instance()->Hide();
  if (GameHeader::Exists()) GameHeader::Instance()->Hide();
  bool showsLastPicture = KeptObjects::Instance()->gameObject().Find("ScreenShotCamera");
  if (!showsLastPicture) FadeInOut::Instance()->CoverAtOnce(0, 0, 0);
  StartTask(LoadAndUncover());
}

Task ResultScene::LoadAndUncover() {
  TouchBlock block;
  bool isWhole = co_await Completes(this, Load());
  Uncover();
  block.Release();
  if (!isWhole) co_await DamagedData::LeaveForRepair();  // the title offers the result again
}

void ResultScene::Uncover() { FadeInOut::Instance()->UncoverAtOnce(); }

Task ResultScene::CreateScreen(String path) {
  co_await PreloadPictures(*this, {"UI/QuestCommon/Atlas", "UI/QuestCommon/Image/result_sky"});
  Templates::Create(*co_await ResourceLoading::Load<TemplateFile>(path));
}

}  // namespace velden
