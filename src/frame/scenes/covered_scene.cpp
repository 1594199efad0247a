#include "frame/scenes/covered_scene.h"

#include "engine/objects/completes.h"
#include "engine/objects/templates.h"
#include "frame/menu/footer_menu.h"
#include "frame/menu/game_header.h"
#include "frame/scenes/damaged_data.h"
#include "frame/screens/ui_camera.h"
#include "storage/assets/resource_loading.h"

namespace velden {

void CoveredScene::Setup() {
  // A new player's first scenes come before header and footer.
  if (_options.header || GameHeader::Exists())
    _options.header ? GameHeader::Instance()->Show() : GameHeader::Instance()->Hide();
  if (_options.footer || FooterMenu::Exists())
    _options.footer ? FooterMenu::Instance()->Show() : FooterMenu::Instance()->Hide();
  FadeInOut::Instance()->CoverAtOnce(0, 0, 0);
  StartTask(LoadAndUncover());
}

Task CoveredScene::LoadAndUncover() {
  _loading.emplace();
  bool hasFailed = !co_await Completes(this, Load()) && _isCovered;
  Uncover();
  if (hasFailed) co_await DamagedData::LeaveForRepair();
}

void CoveredScene::Uncover() {
  _loading.reset();
  if (std::exchange(_isCovered, false)) FadeInOut::Instance()->FadeIn(0, 0, 0, _options.fadeTime);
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
