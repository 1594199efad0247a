#include "frame/scenes/covered_scene.h"

#include "engine/objects/completes.h"
#include "engine/objects/templates.h"
#include "frame/menu/footer_menu.h"
#include "frame/menu/header.h"
#include "frame/scenes/damaged_data.h"
#include "frame/screens/ui_camera.h"
#include "storage/assets/resource_loading.h"

namespace velden {

void CoveredScene::Setup() {
  // A new player's first scenes come before header and footer.
  if (_look.header || HeaderController::Exists())
    _look.header ? HeaderController::Instance()->Show() : HeaderController::Instance()->Hide();
  if (_look.footer || FooterMenu::Exists())
    _look.footer ? FooterMenu::Instance()->ShowRow() : FooterMenu::Instance()->ShowNothing();
  FadeInOut::Instance()->CoverAtOnce(0, 0, 0);
  StartTask(LoadAndUncover());
}

Task CoveredScene::LoadAndUncover() {
  _loading.emplace();
  bool isDead = !co_await Completes(this, Load()) && _isCovered;
  Uncover();
  if (isDead) co_await DamagedData::Leave();
}

void CoveredScene::Uncover() {
  _loading.reset();
  if (std::exchange(_isCovered, false)) FadeInOut::Instance()->FadeIn(0, 0, 0, _look.fadeTime);
}

void CoveredScene::StayCovered() {
  _loading.reset();  // a change of scene waits for the touch blocker
  _isCovered = false;
}

Task CoveredScene::CreateScreens(List<String> paths) {
  auto files = co_await ResourceLoading::LoadAll<TemplateFile>(this, paths);
  for (auto& file : files) UseUICamera(*Templates::Create(*file));
}

}  // namespace velden
