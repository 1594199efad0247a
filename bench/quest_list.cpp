// The first opening of a list of 500 new quests: the work of the touch and of the next three frames together, with
// their draw lists.
#include <benchmark/benchmark.h>

#include "battle/testing/quest_play.h"
#include "engine/draw/draw_list.h"
#include "master/quests/challenge_quests.h"
#include "master/testing/fill_table.h"
#include "quest/lists/quest_lists.h"
#include "state/quest/quest_nodes.h"
#include "storage/local_save_manager.h"

namespace velden {
namespace {

constexpr int QuestCount = 500, FrameCount = 3;

Ref<QuestNodeInfo> NodeOfManyQuests() {
  std::string rows = "MasterQuestNodeId | Id | DisplayName | QuestType | MasterBattleBlockSetId | StaminaCost";
  auto quests = List<Ref<CommonQuestInfo>>::Empty();
  for (int i = 0; i < QuestCount; ++i) {
    rows += Format("\nruins_fire | trial_{0} | 試練 その{0} | 1 | ruins_fire_1 | 10", i).str();
    quests.Add(New<CommonQuestInfo>(Format("trial_{0}", i), /*IsNew=*/true));
  }
  FillTable<MasterQuestChallengeQuest>(rows);
  auto node = New<QuestNodeInfo>();
  node->Set(
      EnumQuestCategory::CHALLENGE_QUEST,
      New<CommonQuestNode>(CommonQuestNode{
          .Id = "ruins_fire", .EndDate = 1ull << 40, .NodeGroupId = "ruins", .QuestListArray = quests.ToArray()}));
  return node;
}

void OpenQuestList(benchmark::State& state) {
  ContentGame game;
  Log::SetEnabled(false);
  game.SetParty(game.DrawParty(1, 30));
  Interface::SetScreenSize(1080, 2400);
  auto node = NodeOfManyQuests();
  DrawList drawing;
  GameObject* screens = nullptr;
  for (auto _ : state) {
    state.PauseTiming();
    if (screens) screens->Destroy();
    LocalSaveManager::Delete("newQuest.dat", LocalSaveManager::SavePath());
    screens = Templates::Create("UI/QuestStory/Prefab/QuestStorySelect");
    game.world.Frame(1.0 / 60);
    auto* lists = screens->Get<QuestLists>();
    state.ResumeTiming();

    lists->StartTask(lists->ShowQuests(node));
    for (int frame = 0; frame < FrameCount; ++frame) {
      game.world.Frame(1.0 / 60);
      drawing = {};
      Interface::Draw(drawing, 1080, 2400);
    }
  }
  state.counters["banners"] = static_cast<double>(screens->GetInChildren<ListCell>().size());
}
BENCHMARK(OpenQuestList)->Unit(benchmark::kMillisecond)->Iterations(30);

}  // namespace
}  // namespace velden

BENCHMARK_MAIN();
