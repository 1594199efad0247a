#include "api/box/egg_request.h"

#include "api/box/box_cache.h"
#include "api/box/egg_calls.h"
#include "api/box/tavrins.h"
#include "api/tutorial/tutorial_twin.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

constexpr auto ApplyHatch = [](const auto& answer) {
  auto& tavrins = answer->Stock->TavrinsArray;
  if (tavrins.IsNull()) tavrins = Array<Ref<CommonBoxTavrin>>::Empty();  // here nil is an empty stock
  CheckStock(answer->Stock);
  ReplaceStock(*answer->Stock);
};

}  // namespace

Ref<AnyCall> EggRequest::Hatch(const String& personId, const String& tavrinId, std::uint32_t slotNo,
                               std::uint32_t location) {
  if (IsInTutorial())
    return MakeTutorialAnyCall<OutputTutorialBoxEggHatch>(
        InputTutorialBoxEggHatch{personId, tavrinId, slotNo, location}, ApplyHatch);
  return MakeAnyCall<OutputBoxEggHatch>(InputBoxEggHatch{personId, tavrinId, slotNo, location}, ApplyHatch);
}

}  // namespace velden
