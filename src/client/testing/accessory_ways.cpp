#include "client/testing/accessory_ways.h"

#include "api/box/accessories.h"
#include "engine/app/finder.h"
#include "frame/popups/popup.h"
#include "frame/thumbnails/thumbnail_base.h"
#include "master/accessories/accessories.h"
#include "master/accessories/accessory_passives.h"
#include "roster/thumbnails/accessory_thumbnail_list.h"

namespace velden {

void AccessoryWays::StartWith(const std::vector<GivenAccessory>& givenAccessories,
                              const std::function<void(SandboxPlayer&)>& change) {
  StartAs(SeasonedPlayer);
  app->server.game.Change([&](SandboxPlayer& player) {
    player.accessories.Clear();
    for (const GivenAccessory& given : givenAccessories) {
      auto skills = MasterAccessoryPassiveRandomTable::Instance().GetListOrNone(
          MasterAccessory::Instance().Get(given.kind)->PassiveRandomTable);
      player.accessories.Add(New<sandbox::Accessory>(
          given.id, given.kind, skills.Count() ? skills[0]->PassiveSkill : String("なし"), 0u, given.level));
    }
    if (change) change(player);
  });
  ArriveAtHome();
}

void AccessoryWays::OpenAccessoryMenu(const char* button) {
  OpenBuildupEntry("_accessoryButton");
  WaitFor("_skillChangeButton");
  if (button) Touch(button);
}

GameObject& AccessoryWays::ThumbnailOf(const String& accessoryId) {
  WaitUntil([this] { return WhyNoTouch(OnTop("_sortButton")).IsNull(); });
  auto& list = *OnTop("_sortBar").GetInParents<AccessoryThumbnailList>();
  int index = list.Shown().FindIndex([&](auto& entry) { return entry->accessoryInfo->AccessoryId == accessoryId; });
  WaitUntil([&] { return list.Grid().ThumbnailAt(index) && list.Grid().IsLoaded(); }, 5);
  app->stage.Wait(0.2);
  return list.Grid().ThumbnailAt(index)->gameObject();
}

void AccessoryWays::OpenDetail(GameObject& thumbnail) {
  app->stage.Hold(thumbnail, 1.2);
  WaitFor("閉じる");
}

void AccessoryWays::SkipStaging() {
  WaitUntil([this] { return app->stage.IsShown("_targetImage"); });
  Touch("_staging");
  WaitUntil([this] { return !app->stage.IsShown("_staging"); });
}

void AccessoryWays::CloseError() {
  WaitUntil([] { return Popup::IsErrorOpen(); });
  Touch("OK");
  app->stage.Wait(0.6);
}

GameObject& AccessoryWays::OnTop(const char* name) {
  GameObject* top = nullptr;
  for (auto& root : app->stage.world.roots())
    if (GameObject* found = root->FindDeep(name); found && root->activeSelf()) top = found;
  return top ? *top : app->stage.Find(name);
}

bool AccessoryWays::IsTextShown(const char* text) const { return std::ranges::count(app->stage.Texts(), text) > 0; }

Ref<sandbox::Accessory> AccessoryWays::AccessoryOnServer(const String& accessoryId) {
  return FindById(PlayerOnServer().accessories, &sandbox::Accessory::id, accessoryId);
}

}  // namespace velden
