// A battle's frame at 720 x 1280, as the preview stages it: three riders with their tavrins against three enemies, with
// their timelines, chains, faces and shadows, the director's virtual cameras, an effect and a little interface.
// `allocations` counts the allocations of all frames, on all threads, and must be 0.
#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

#include <atomic>
#include <cstdlib>

#include "battle/shots/battle_preview.h"
#include "engine/assets/content.h"
#include "engine/assets/shipped.h"
#include "engine/draw/app_window.h"
#include "engine/draw/renderer.h"
#include "engine/motion/camera.h"
#include "engine/motion/screen_painter.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/platform/worker.h"
#include "engine/space/gpu/space_painter.h"
#include "engine/space/model_asset.h"
#include "engine/space/post_processing.h"
#include "engine/ui/canvas.h"
#include "launch/launcher.h"
#include "models/chain/swinging_chain.h"
#include "models/render/stencil_outline_filter.h"

static std::atomic<std::size_t> allocationCount;
void* operator new(std::size_t size) {
  ++allocationCount;
  if (void* memory = std::malloc(size)) return memory;
  throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

namespace velden {
namespace {

constexpr int Width = 720, Height = 1280;

struct Battlefield {
  Battlefield() {
    Interface::SetScreenSize(Width, Height);
    Templates::ProvideScenes(world);
    Launcher::Launch("BattlePreview");
    while (!IsStaged()) {
      Worker::WaitForAll();
      Step();
    }
    Templates::Create("Effect/ef_bl/bl001/ef_bl001_005")->transform.SetPosition({0, 0.8f, 0});
  }
  bool IsStaged() {
    auto preview = world.FindOne<BattlePreview>();
    return preview && !preview->IsLoading() && world.FindOne<ShotDirector>()->HasEnded();
  }
  void Step() { world.Frame(1.0 / 30); }

  World world;
};

template <class Frame>
void MeasureFrames(benchmark::State& state, Frame frame) {
  for (int i = 0; i < 300; ++i) frame();  // creates all shaders and buffers, those for closed lids at the first blink
  std::size_t allocations = 0;
  for (auto _ : state) {
    std::size_t before = allocationCount;
    frame();
    allocations += allocationCount - before;
  }
  state.counters["allocations"] = static_cast<double>(allocations);
}

// Only poses, timelines, chains and cameras.
void Move(benchmark::State& state) {
  Battlefield field;
  MeasureFrames(state, [&] { field.Step(); });
  state.counters["chains"] = static_cast<double>(field.world.FindAll<SwingingChain>().size());
}

void MoveAndSkin(benchmark::State& state) {
  Battlefield field;
  const Camera& camera = *Camera::Main();
  std::vector<DrawItem> items;
  MeasureFrames(state, [&] {
    field.Step();
    CollectDrawItems(camera, View(camera), items);
  });
}

// A frame in which a motion begins.
void SwitchMotion(benchmark::State& state) {
  Battlefield field;
  auto monster = field.world.FindOne<MonsterMotionPlayer>();
  for (auto _ : state) {
    monster->PlayMotion(MonsterMotionPlayer::MONSTER_MOTION_ID::ATTACK);
    field.Step();
  }
}

enum class Filter { NONE, OUTLINE, DEPTH_OF_FIELD };

void Draw(benchmark::State& state, Filter filter) {
  setenv("SDL_VIDEODRIVER", "offscreen", 1);
  static auto* window =
      new AppWindow({.title = "bench", .width = Width, .height = Height});  // its context stays current
  if (window->Height() != Height) return state.SkipWithError("the window is smaller than it was asked for");
  Renderer renderer;
  ScreenPainter painter(renderer);
  Battlefield field;
  GameObject& camera = Camera::Main()->gameObject();
  if (filter == Filter::OUTLINE)
    camera.GetOrAdd<StencilOutlineFilter>()->profile =
        Shipped::Load<StencilOutlineProfile>("PostProcessingProfile/VeldenStencilOutlineProfile");
  if (filter == Filter::DEPTH_OF_FIELD)
    camera.GetOrAdd<PostProcessingBehaviour>()->profile =
        Shipped::Load<PostProcessingProfile>("PostProcessingProfile/VeldenHome");
  std::size_t triangles = 0;
  MeasureFrames(state, [&] {
    field.Step();
    painter.Draw(Width, Height);
    glFinish();
    triangles = painter.Space().TakeTriangleCount();
  });
  using benchmark::Counter;
  state.counters["triangles"] = static_cast<double>(triangles);
  state.counters["each"] =
      Counter(static_cast<double>(triangles), Counter::kIsIterationInvariantRate | Counter::kInvert);
  state.SetLabel(renderer.DeviceName());
}

void ReadRider(benchmark::State& state) {
  AssetSource source{.kind = "glb", .bytes = Content::Read("Rider/pl_001_001/Model/pl_001_001_mesh.glb").value()};
  Ref<const ModelAsset> model;
  for (auto _ : state) ReadAsset(source, model);
}

BENCHMARK(Move)->UseRealTime()->Iterations(3000)->Unit(benchmark::kMillisecond);
BENCHMARK(MoveAndSkin)->UseRealTime()->Iterations(3000)->Unit(benchmark::kMillisecond);
BENCHMARK(SwitchMotion)->UseRealTime()->Iterations(1000)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Draw, plain, Filter::NONE)->UseRealTime()->Iterations(200)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Draw, outline, Filter::OUTLINE)->UseRealTime()->Iterations(200)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Draw, blur, Filter::DEPTH_OF_FIELD)->UseRealTime()->Iterations(200)->Unit(benchmark::kMillisecond);
BENCHMARK(ReadRider)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace velden

BENCHMARK_MAIN();
