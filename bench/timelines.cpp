// A battle's worth of assembled figures: three armed riders and six monsters, with their faces, shadows and chains,
// each with one motion under another. Counts what a frame allocates, which must be nothing.
#include <benchmark/benchmark.h>

#include <atomic>
#include <cstdlib>

#include "engine/motion/camera.h"
#include "engine/objects/world.h"
#include "engine/platform/worker.h"
#include "master/riders/riders.h"
#include "models/assembly/monster_model_create.h"
#include "models/assembly/rider_model_create.h"
#include "models/chain/tiny_chain_manager.h"
#include "models/timeline/monster_timeline_controller.h"
#include "models/timeline/rider_timeline_controller.h"
#include "storage/assets/asset_bundle_manager.h"

static std::atomic<std::int64_t> allocations;
void* operator new(std::size_t size) {
  ++allocations;
  return std::malloc(size);
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

namespace velden {
namespace {

constexpr double FrameSeconds = 1.0 / 60;

struct Parties {
  Parties() {
    AssetBundleManager::readsContent = true;
    world.Create<TinyChainManager>("TinyChainManager");
    world.Create<Camera>("Main Camera")->transform().SetPosition({0, 1, -12});
    for (auto [id, weapon] : {std::pair{"001_001", "one001"}, {"002_001", "bow001"}, {"003_001", "sou001"}}) {
      auto row = New<MasterRiderResourceRecord>(
          MasterRiderResourceRecord{.Gender = 2, .Personality = 1, .Height = 5, .ResourceId = id});
      riders.push_back(Load<RiderTimelineController>(
          RiderModelCreate::CreateModel({row, RiderModelCreate::RIDER_MODEL_TYPE::BATTLE, weapon})));
    }
    for (const char* id : {"0001", "0002", "0003", "0102", "0103", "0104"})
      monsters.push_back(Load<MonsterTimelineController>(
          MonsterModelCreate::CreateModel({id, MONSTER_TYPE::ENEMY, MonsterModelCreate::MONSTER_MODEL_TYPE::BATTLE})));
  }
  template <class Player>
  Player* Load(const Ref<ModelHandle>& handle) {
    while (!handle->IsCompleted()) Settle(1);
    bool isLoaded = false;
    auto* player = handle->ModelObj()->Get<Player>();
    player->LoadTimelineAsset(true, [&] { isLoaded = true; });
    while (!isLoaded) Settle(1);
    return player;
  }
  void Settle(int frames) {
    while (frames-- > 0) {
      Worker::Finish();
      world.Frame(FrameSeconds);
    }
  }

  World world;
  std::vector<RiderTimelineController*> riders;
  std::vector<MonsterTimelineController*> monsters;
};

void FrameOfNineModels(benchmark::State& state) {
  Parties parties;
  for (auto* rider : parties.riders) rider->SetMotion(RiderTimelineController::RIDER_MOTION_ID::ANOMARY_WAIT_LOOP);
  for (auto* monster : parties.monsters) monster->SetMotion(MonsterTimelineController::MONSTER_MOTION_ID::ANOMALY_WAIT);
  parties.Settle(60);
  std::int64_t allocated = 0;
  for (auto _ : state) {
    std::int64_t before = allocations;
    parties.world.Frame(FrameSeconds);
    allocated += allocations - before;
  }
  state.counters["allocations"] = static_cast<double>(allocated);
  if (allocated > 0) state.SkipWithError(Format("{0} allocations", allocated).str().c_str());
}
BENCHMARK(FrameOfNineModels)->Unit(benchmark::kMicrosecond);

void SwitchOfMotion(benchmark::State& state) {
  Parties parties;
  for (auto _ : state) {
    parties.monsters[0]->SetMotion(MonsterTimelineController::MONSTER_MOTION_ID::ATTACK);
    parties.world.Frame(FrameSeconds);
  }
}
BENCHMARK(SwitchOfMotion)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace velden

BENCHMARK_MAIN();
