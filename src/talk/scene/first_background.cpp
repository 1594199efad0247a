// Finds the picture for a scenario's detail, before the scenario is read.
#include "quest/detail/scenario_detail.h"
#include "storage/assets/resource_loading.h"
#include "talk/script/script_file.h"
#include "talk/script/talk_script_utility.h"

namespace velden {
namespace {

TaskOf<String> FirstBackgroundOf(String scriptPath) {
  if (auto script = co_await ResourceLoading::Load<MasterTalkScriptRecord>(scriptPath))
    for (const String& item : TalkScriptUtility::SplitTags(script->TalkScript.view()))
      if (item.StartsWith("<bg,")) co_return TalkScriptUtility::SplitParameters(item.view())[1];
  co_return nullptr;
}

const DoorWay firstBackground(FindFirstBackground, FirstBackgroundOf);

}  // namespace
}  // namespace velden
