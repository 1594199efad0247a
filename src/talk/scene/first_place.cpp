// The picture of a scenario's detail, before it is read.
#include "quest/detail/scenario_detail.h"
#include "storage/assets/resource_loading.h"
#include "talk/script/script_file.h"
#include "talk/script/talk_script_utility.h"

namespace velden {
namespace {

Task FirstPlaceOf(String scriptPath, Action<const String&> then) {
  auto script = co_await ResourceLoading::Load<MasterTalkScriptRecord>(scriptPath);
  if (!script) co_return;
  for (const String& item : TalkScriptUtility::SplitTags(script->TalkScript.view())) {
    if (!item.StartsWith("<bg,")) continue;
    then(TalkScriptUtility::SplitParameters(item.view())[1]);
    co_return;
  }
}

const DoorWay firstPlace(FindFirstPlace, FirstPlaceOf);

}  // namespace
}  // namespace velden
