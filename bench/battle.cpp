// Automatic battles of three against three, without a screen. `Fighting` times only the fight, `BuildingAndFighting`
// also setting up the battle. Neither writes the file from which a battle is resumed. `Save` times writing that file
// once, in a battle's 50th turn.
#include <benchmark/benchmark.h>

#include <chrono>

#include "api/quest/battle_start.h"
#include "basics/id.h"
#include "battle/testing/quest_play.h"
#include "engine/testing/side_by_side.h"
#include "master/battle/enemies.h"
#include "state/roster_state.h"

namespace velden {
namespace {

using Clock = std::chrono::steady_clock;

double SecondsSince(Clock::time_point start) { return std::chrono::duration<double>(Clock::now() - start).count(); }

struct ThreeAgainstThree {
  PlayQuest quest;
  Ref<CommonQuestBattleBlock> wave;
  List<Ref<CommonPartyInfo>> party;

  void PutInto(ContentGame& game) const {
    game.SetQuest(quest.category, quest.id);
    game.quest->BlockList = {wave};
    game.state.roster->partyList = party;
  }
};

// Every wave of three enemies in the content, against parties of several levels.
std::vector<ThreeAgainstThree> AllMatches(ContentGame& game) {
  std::vector<ThreeAgainstThree> matches;
  for (const PlayQuest& quest : game.AllBattleQuests()) {
    game.SetQuest(quest.category, quest.id);
    for (auto& wave : game.quest->BlockList) {
      auto enemies = MasterBattleEnemyParty::Instance().Get(wave->MasterBattleEnemyPartyId);
      if (!std::ranges::all_of(std::array{enemies->TagId1, enemies->TagId2, enemies->TagId3},
                               [](const String& id) { return IsId(id); }))
        continue;
      for (std::uint32_t level : {10, 20, 40, 60}) {
        game.SetParty(game.DrawParty(static_cast<int>(matches.size()), level));
        matches.push_back({quest, wave, game.state.roster->partyList});
      }
    }
  }
  return matches;
}

void PlayMatches(benchmark::State& state, bool countsBuilding) {
  ContentGame game;
  std::vector<ThreeAgainstThree> matches = AllMatches(game);
  double actions = 0;
  int seed = 0;
  for (auto _ : state) {
    matches[seed % matches.size()].PutInto(game);
    Clock::time_point start = Clock::now();
    {
      QuestPlay play(game, {.seed = ++seed});
      if (!countsBuilding) start = Clock::now();
      play.RunToChoice();  // to the end, as nobody has to choose
      actions += play.actionCount;
      if (!countsBuilding) state.SetIterationTime(SecondsSince(start));
    }
    if (countsBuilding) state.SetIterationTime(SecondsSince(start));
  }
  state.counters["actions/s"] = benchmark::Counter(actions, benchmark::Counter::kIsRate);
  state.counters["battles/s"] = benchmark::Counter(seed, benchmark::Counter::kIsRate);
  state.counters["actions_a_battle"] = actions / seed;
}

void Fighting(benchmark::State& state) { PlayMatches(state, /*countsBuilding=*/false); }
void BuildingAndFighting(benchmark::State& state) { PlayMatches(state, /*countsBuilding=*/true); }
BENCHMARK(Fighting)->UseManualTime()->Unit(benchmark::kMicrosecond);
BENCHMARK(BuildingAndFighting)->UseManualTime()->Unit(benchmark::kMicrosecond);

void TenThousandBattlesOnAllCores(benchmark::State& state) {
  ContentGame game;
  std::vector<ThreeAgainstThree> matches = AllMatches(game);
  for (auto _ : state)
    SideBySide<BATTLE_PHASE>(10000, [&](int seed) {
      matches[seed % matches.size()].PutInto(game);
      return QuestPlay({.seed = seed}).Finish();
    });
}
BENCHMARK(TenThousandBattlesOnAllCores)->Iterations(1)->UseRealTime()->Unit(benchmark::kSecond);

// Times the step that begins an action: it fills the record, and writes the file.
void Save(benchmark::State& state) {
  constexpr int Turn = 50;
  ContentGame game;
  ThreeAgainstThree match = AllMatches(game).at(3);
  match.wave->HpRate *= 1000;
  match.PutInto(game);
  std::vector<double> milliseconds;
  for (auto _ : state) {
    QuestPlay play(game, {.seed = static_cast<int>(milliseconds.size()), .keepsRecord = true});
    while (play.RunTo(BATTLE_PHASE::BEFORE_ACTION) && play.conductor.GetBattle().turns.Turn <= Turn) {
      for (UnitPlayer* unit : play.Units().PlayerList) unit->FillHp();
      if (play.conductor.GetBattle().turns.Turn < Turn) continue;
      Clock::time_point start = Clock::now();
      play.Step();
      milliseconds.push_back(1000 * SecondsSince(start));
    }
  }
  if (milliseconds.empty()) return state.SkipWithError("no battle has lasted long enough");
  std::ranges::sort(milliseconds);
  state.counters["median_ms"] = milliseconds[milliseconds.size() / 2];
  state.counters["saves"] = static_cast<double>(milliseconds.size());
  state.counters["file_kB"] = LocalSaveManager::Load(BattleCommon::InterruptionFileName).size() / 1000.0;
}
BENCHMARK(Save)->Iterations(10)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace velden

BENCHMARK_MAIN();
