// Feeds broken bytes to whatever reads actions, and plays those that it accepts:
//   scripts/build fuzz fuzz_timeline && build/fuzz/fuzz_timeline -max_total_time=60 $(mktemp -d)
//   build/made/Monster/mo_0001
#include "engine/assets/asset.h"
#include "engine/objects/world.h"
#include "models/timeline/staged_action.h"
#include "models/timeline/staged_action_asset.h"

extern "C" int LLVMFuzzerTestOneInput(const unsigned char* data, std::size_t size) {
  using namespace velden;
  Ref<StagedActionAsset> action;
  try {
    ReadAsset({"tl_mo_0001", "action", "fuzz", {reinterpret_cast<const char*>(data), size}}, action);
  } catch (const std::exception&) {
    return 0;
  }
  World world;
  Log::SetEnabled(false);
  GameObject* model = world.New("mo_0001_D");
  model->NewChild("null");
  StagedActions::CreateAction(action, {.monster = model, .wrapMode = TimelineWrap::LOOP})->Play();
  for (int frame = 0; frame < 8; ++frame) world.Frame(0.45);
  return 0;
}
