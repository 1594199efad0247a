// A battle's frame at 720 x 1280: three riders with their tavrins against three enemies, on a stage, with two effects.
// `news` counts the allocations of a frame, and must be 0.
#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

#include <cstdlib>

#include "engine/assets/content.h"
#include "engine/assets/shipped.h"
#include "engine/draw/renderer.h"
#include "engine/draw/texture.h"
#include "engine/motion/camera.h"
#include "engine/motion/pose_mixer.h"
#include "engine/motion/scenery.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/space/gpu/space_painter.h"
#include "engine/space/lighting.h"
#include "engine/space/model_asset.h"
#include "engine/space/post_processing.h"
#include "engine/testing/offscreen_window.h"
#include "models/character/blob_shadow.h"
#include "models/render/stencil_outline_filter.h"

static thread_local std::size_t newCount = 0;
void* operator new(std::size_t size) {
  ++newCount;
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
    Templates::Create("Stage/st_001_001/Res/st_001_001_A");
    RenderSettings::Current() = {
        .fog = true, .fogColor = {0.8f, 0.92f, 0.94f, 0.45f}, .fogStartDistance = 16, .fogEndDistance = 136};
    for (int i = 1; i <= 3; ++i) {
      float z = 9.7f - 3.5f * static_cast<float>(i), x = 0.85f * static_cast<float>(i);
      GameObject& rider = AddFigure(Format("Rider/pl_00{0}_001/Model/pl_00{0}_001", i),
                                    "Rider/Rider_Common/Motion/pl_motions#wait_one", {x - 1.65f, 0, z}, -25);
      Templates::Create("Weapon/one/one001/Model/one001", rider.FindDeep("_j100"));
      AddMonster(Format("mo_000{0}", i), "_D", {x, 0, z}, -35);
      AddMonster(Format("mo_010{0}", i), "_E", {-1.6f - x / 3, 0, z - 3.6f}, 35);
    }
    Templates::Create("Effect/ef_bl/bl001/ef_bl001_001")->transform.SetPosition({-1.9f, 0.8f, 2.6f});
    Templates::Create("Effect/ef_bl/bl001/ef_bl001_005")->transform.SetPosition({0.85f, 0.8f, 6.2f});
    camera.transform().SetPosition({0, 4.3f, 13.2f});
    camera.transform().rotation = Quaternion::FromEuler({13, 180, 0});
    camera.fieldOfView = 46;
    camera.targetTexture = std::make_shared<RenderTarget>(Width, Height);
  }

  GameObject& AddFigure(const String& path, const String& clipPath, Vector3 position, float turn) {
    GameObject& figure = *Templates::Create(path);
    figure.transform.SetPosition(position);
    figure.transform.rotation = Quaternion::FromEuler({0, turn, 0});
    auto* shadow = Templates::Create<ShadeTrans>("Shadow/Shadow", &figure);
    shadow->chaseBone.Set(figure.FindDeep("_j000"));
    shadow->transform().scale = {0.18f, 0.18f, 0.18f};
    poses.push_back(PoseMixer::AddLayer(figure, MotionClip::Load(clipPath), 0));
    return figure;
  }
  void AddMonster(const String& id, const char* ending, Vector3 position, float turn) {
    AddFigure(Format("Monster/{0}/Model/{0}{1}", id, ending), Format("Monster/{0}/Motion/{0}_motions#wait", id),
              position, turn);
  }
  void Step() {
    for (auto& pose : poses) *pose = {.time = std::fmod(static_cast<float>(world.time), 2.f), .weight = 1};
    world.Frame(1.0 / 30);
  }

  World world;
  Camera& camera = *world.Create<Camera>("Main Camera");
  std::vector<Ref<PoseLayer>> poses;
};

template <class Frame>
void MeasureFrames(benchmark::State& state, Frame frame) {
  for (int i = 0; i < 10; ++i) frame();  // shaders and buffers are made
  std::size_t news = 0;
  for (auto _ : state) {
    std::size_t before = newCount;
    frame();
    news += newCount - before;
  }
  state.counters["news"] = benchmark::Counter(static_cast<double>(news), benchmark::Counter::kAvgIterations);
}

void Move(benchmark::State& state) {
  Battlefield field;
  MeasureFrames(state, [&] { field.Step(); });
}

void MoveAndSkin(benchmark::State& state) {
  Battlefield field;
  std::vector<DrawItem> items;
  MeasureFrames(state, [&] {
    field.Step();
    CollectDrawItems(field.camera, View(field.camera), items);
  });
}

enum class Filter { NONE, OUTLINE, DEPTH_OF_FIELD };

void Draw(benchmark::State& state, Filter filter) {
  OffscreenWindow();
  Renderer renderer;
  ScreenPainter painter(renderer);
  Battlefield field;
  GameObject& camera = field.camera.gameObject();
  if (filter == Filter::OUTLINE)
    camera.Add<StencilOutlineFilter>()->profile =
        Shipped::Load<StencilOutlineProfile>("PostProcessingProfile/VeldenStencilOutlineProfile");
  if (filter == Filter::DEPTH_OF_FIELD)
    camera.Add<PostProcessingBehaviour>()->profile =
        Shipped::Load<PostProcessingProfile>("PostProcessingProfile/VeldenHome");
  std::size_t triangles = 0;
  MeasureFrames(state, [&] {
    field.Step();
    field.camera.Render();
    glFinish();
    triangles = painter.Space().TakeTriangleCount();
  });
  state.counters["triangles"] = static_cast<double>(triangles);
  state.SetLabel(renderer.DeviceName());
}

void ReadRider(benchmark::State& state) {
  AssetSource source{.kind = "glb", .bytes = Content::Read("Rider/pl_001_001/Model/pl_001_001_mesh.glb").value()};
  Ref<const ModelAsset> model;
  for (auto _ : state) ReadAsset(source, model);
}

BENCHMARK(Move)->Unit(benchmark::kMillisecond);
BENCHMARK(MoveAndSkin)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Draw, plain, Filter::NONE)->UseRealTime()->MinTime(2)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Draw, outline, Filter::OUTLINE)->UseRealTime()->MinTime(2)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Draw, blur, Filter::DEPTH_OF_FIELD)->UseRealTime()->MinTime(2)->Unit(benchmark::kMillisecond);
BENCHMARK(ReadRider)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace velden

BENCHMARK_MAIN();
