#include "quest/result/battle/after_play.h"

#include "api/observation/observation_requests.h"
#include "api/order/quest_order_request.h"
#include "api/quest/quest_request.h"
#include "api/shop/shop_request.h"
#include "api/user/parts_changed_by_rewards.h"
#include "basics/scene_names.h"
#include "economy/shop/shop_common.h"
#include "state/quest/quest_manager.h"

namespace velden {

NextScenes NextScenesOf(const QuestManager& quest) {
  using enum QuestManager::BATTLE_CATEGORY;
  switch (quest.GetBattleCategory()) {
    case BATTLE_ARENA_QUEST:
      return {SceneName::BattleArenaResult, SceneName::BattleArena};
    case DRAGON_HEAVEN_DISASTER_QUEST:
      return {SceneName::QuestResult, SceneName::DodevoDidivaDisaster};
    case RAID_BATTLE:
      return {SceneName::RaidBattleResult, SceneName::Raid};
    case SOLO_RAID_BATTLE:
      return {SceneName::RaidBattleResult, SceneName::Tower};
    default:
      return {SceneName::QuestResult, SceneName::QuestStorySelect};
  }
}

Refresh RefreshAfterWin(EnumQuestCategory category, const String& questId, const Refresh& first) {
  List<Ref<AnyCall>> lists{ObservationRequest::Teams(), QuestRequest::EventPointTotals()};
  if (QuestManager::HasOpenOrder(questId, static_cast<std::uint32_t>(category)))
    lists.Add(QuestOrderRequest().Orders());
  if (ShopCommon::HasBoughtLevelUpPack()) lists.Add(ShopRequest::LevelUpPacks());
  Refresh refresh = first.Then(QuestRequest::Lists()).Resources(PartsChangedByRewards);
  for (auto& request : lists) refresh = refresh.Then(request);
  return refresh;
}

}  // namespace velden
