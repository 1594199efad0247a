#include "client/testing/list_stage.h"

#include "frame/resources/message.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/links.h"
#include "sandbox/players.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {

ListStage::ListStage() {
  world.startedAt = 1'790'000'000'000;  // a day on which the story is open
  FillAllFromContent();
  player = SeasonedPlayer();
  ShowRosterToClient(player);
  VeldenManager::state->tutorialStep = player.tutorialStep;
  auto* loader = canvas->Add<Component>();
  StartedTask sheets = loader->StartTask(velden::Message::LoadSheets(loader));
  WaitUntil([&] { return sheets.IsOver(); });
  body = Templates::Create("UI/Kit/Screen", canvas)->FindDeep("Body");
}

List<Ref<RiderInfo>> ListStage::AllRiders() { return VeldenManager::state->roster->riderList; }

List<Ref<TavrinInfo>> ListStage::AllTavrins() {
  auto all = List<Ref<TavrinInfo>>::Empty();
  for (auto& rider : AllRiders())
    all.AddRange(VeldenManager::state->roster->tavrinsByPerson[rider->MasterRiderCategoryId]);
  return all;
}

List<Ref<EggStack>> ListStage::AllEggs() const {
  auto all = List<Ref<EggStack>>::Empty();
  for (auto& item : player.items) {
    if (item->type != EnumItemType::TAVRIN_EGG) continue;
    auto tavrin = MasterTavrin::Instance().Get(item->id);
    all.Add(New<EggStack>(tavrin->MasterTavrinCategoryId, item->id, tavrin->MasterTavrinRarityId, item->amount));
  }
  return all;
}

}  // namespace velden
