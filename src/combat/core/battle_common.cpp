#include "combat/core/battle_common.h"

#include <cstdlib>

#include "combat/core/trace.h"
#include "combat/units/ranks.h"
#include "state/quest/quest_manager.h"
#include "state/user_local_data.h"

namespace velden {

bool isBattleTraced = std::getenv("VELDEN_LOG") != nullptr;

bool BattleCommon::IsRaidBattle() { return QuestManager && QuestManager->IsRaidBattle(); }

BattleMenuSettings BattleCommon::CurrentMenuSettings() {
  if (MenuSettings) return *MenuSettings;
  Ref<UserLocalData> saved = UserLocalData::Load();
  return {.autoId = saved->AutoType, .demoSkipId = saved->SkipsDemos, .speedId = saved->SpeedType};
}

void BattleCommon::ForgetAll() {
  View = nullptr;
  Battle = nullptr;
  BattleConductor = nullptr;
  QuestManager = nullptr;
  MenuSettings.reset();
  ForgetRankRates();
}

}  // namespace velden
