#include "economy/stamina/parts/stamina_pool.h"

#include "api/tower/raid_calls.h"
#include "api/tower/raid_request.h"
#include "api/tower/tower_calls.h"
#include "api/tower/tower_request.h"
#include "api/user/user_request.h"
#include "basics/id.h"
#include "basics/utility.h"
#include "master/enums/items.h"
#include "master/items/tickets.h"
#include "master/system/constants.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_schedule.h"
#include "state/modes/tower_stamina_clock.h"
#include "state/stamina.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using Remedy = StaminaPool::Remedy;

template <class Table>
Ref<Remedy> RemedyIn(const String& itemId) {
  return Table::Instance().Find(itemId);
}

template <class Table>
List<Ref<Remedy>> RemediesIn() {
  auto remedies =
      Table::Instance().AllWhere([](auto& row) { return IsId(row.Id) && row.End >= Utility::GetServerTimeNow(); });
  remedies.Sort([](auto& a, auto& b) { return a->SortNo < b->SortNo; });
  return remedies;
}

std::uint32_t NoLimit() { return UINT32_MAX; }

}  // namespace

std::uint32_t StaminaPool::Room() const {
  std::uint32_t limit = Limit();
  return limit - std::min(Now(), limit);
}

TimeWindow StaminaPool::TermOf(const String& itemId) const {
  TimeWindow term = Term();
  if (auto remedy = RemedyOf(itemId)) term.end = std::min<std::uint64_t>(term.end ? term.end : UINT64_MAX, remedy->End);
  return term;
}

constinit const StaminaPool StaminaPool::Quests{
    .Name = "スタミナ",
    .ItemType = EnumItemType::STAMINA,
    .Price = EnumConfig::STAMINA_BUY_VALUE,
    .Now = [] { return QuestStamina::Now().amount; },
    .Max = [] { return VeldenManager::state->questStaminaMax; },
    .Limit = [] { return ConstantOf(EnumDefine::STAMINA_LIMIT); },
    .RemedyOf = RemedyIn<MasterItemStamina>,
    .Remedies = RemediesIn<MasterItemStamina>,
    .Use = [](const String& id, std::uint32_t amount) { return UserRequest::UseStaminaItem(id, amount); },
    .Buy = [](std::uint32_t amount) { return UserRequest::BuyStaminaWithOrbs(amount); },
    .Fetch = [] { return UserRequest::Resources({.Header = true}); },
    .Term = [] { return TimeWindow{}; },
    .ItemUseModal = "UI/Stamina/Prefab/StaminaItemUseModal",
    .OrbUseModal = "UI/Stamina/Prefab/StaminaOrbUseModal"};

constinit const StaminaPool StaminaPool::Exploration{
    .Name = "探索スタミナ",
    .ItemType = EnumItemType::TOWER_STAMINA,
    .Price = EnumConfig::TOWER_STAMINA_BUY_VALUE,
    .Now = TowerStaminaClock::TowerStaminaNow,
    .Max = [] { return TowerCommon::state->TowerStaminaMax; },
    .Limit = NoLimit,
    .RemedyOf = RemedyIn<MasterItemTowerStamina>,
    .Remedies = RemediesIn<MasterItemTowerStamina>,
    .Use = [](const String& id,
              std::uint32_t amount) { return TowerRequest::UseStaminaItem(amount, TowerCommon::CurrentTowerId(), id); },
    .Buy = [](std::uint32_t amount) { return TowerRequest::BuyStaminaWithOrbs(amount, TowerCommon::CurrentTowerId()); },
    .Fetch =
        [] { return TowerRequest::TowerResources({.MasterTowerId = TowerCommon::CurrentTowerId(), .Stamina = true}); },
    .Term = TowerSchedule::Term,
    .ItemUseModal = "UI/Tower/Prefab/BreakPowerItemUseModal",
    .OrbUseModal = "UI/Tower/Prefab/BreakPowerOrbUseModal"};

constinit const StaminaPool StaminaPool::GuardianDragons{
    .Name = "守護竜戦スタミナ",
    .ItemType = EnumItemType::RAID_STAMINA,
    .Price = EnumConfig::RAID_STAMINA_BUY_VALUE,
    .Now = TowerStaminaClock::RaidStaminaNow,
    .Max = [] { return TowerCommon::state->RaidStaminaMax; },
    .Limit = NoLimit,
    .RemedyOf = RemedyIn<MasterItemRaidStamina>,
    .Remedies = RemediesIn<MasterItemRaidStamina>,
    .Use = [](const String& id,
              std::uint32_t amount) { return RaidRequest::UseStaminaItem(amount, TowerCommon::CurrentTowerId(), id); },
    .Buy = [](std::uint32_t amount) { return RaidRequest::BuyStaminaWithOrbs(amount, TowerCommon::CurrentTowerId()); },
    .Fetch =
        [] { return RaidRequest::RaidResources({.MasterTowerId = TowerCommon::CurrentTowerId(), .Stamina = true}); },
    .Term = TowerSchedule::Term,
    .ItemUseModal = "UI/Tower/Prefab/SoulItemUseModal",
    .OrbUseModal = "UI/Tower/Prefab/SoulOrbUseModal"};

}  // namespace velden
