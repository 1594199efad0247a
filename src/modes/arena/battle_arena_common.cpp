#include "modes/arena/battle_arena_common.h"

#include "frame/helpers/define.h"
#include "frame/helpers/utility.h"
#include "frame/state/velden_manager.h"
#include "home/tutorial_manager.h"
#include "quest/quest_nodes.h"

namespace velden {

Ref<QuestNodeInfo> BattleArenaCommon::GetOpenQuestNodeInfo() {
  for (auto& category : VeldenManager::state->battleArenaQuestList)
    for (auto& node : category->NodeList)
      if (node->IsOpenNode() || node->IsDelayOpenNode()) return node;
  return nullptr;
}

bool BattleArenaCommon::IsOpenBattleArena() {
  return Utility::CheckAppVersion("1.01.00", Common::Define::CHECK_APP_VERSION::EQUAL_AND_OVER) &&
         TutorialManager::Instance()->IsEndTutorial() && GetOpenQuestNodeInfo();
}

}  // namespace velden
