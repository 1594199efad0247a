// What each kind of condition measures.
#include "api/box/items.h"
#include "basics/id.h"
#include "master/missions/clear_condition_tables.h"
#include "master/missions/player_conditions.h"
#include "master/riders/riders.h"
#include "sandbox/player/progress.h"
#include "sandbox/player/roster.h"
#include "sandbox/rule.h"
#include "sandbox/rules/missions.h"
#include "state/roster/growth_rules.h"

namespace velden::sandbox {
namespace {

constexpr std::uint32_t CollectedRiderLevel = 40;

template <class Rows, class Measure>
std::uint32_t SumOver(const Rows& rows, Measure measure) {
  std::uint32_t sum = 0;
  for (auto& row : rows) sum += measure(row);
  return sum;
}

template <class Conditions>
std::uint32_t TargetIn(const String& conditionId) {
  return Conditions::Instance().Get(conditionId)->TargetValue;
}

MissionProgress Measure(const Player& player, Deed deed, const String& id, Period period, std::uint32_t goal) {
  using enum Deed;
  std::uint32_t deeds = DeedCount(player, deed, id, period);
  switch (deed) {
    case USER_LEVEL:
      return {player.Level(), TargetIn<MasterGameMissionConditionUserLevel>(id)};
    case USER_COMBAT_POWER:
      return {player.bestPower, TargetIn<MasterGameMissionConditionUserCombatPower>(id)};
    case SHOP_LIMITED:
      return {deeds, TargetIn<MasterGameMissionConditionShopLimited>(id)};
    case SHOP_CATEGORY:
      return {deeds, TargetIn<MasterGameMissionConditionShopCategory>(id)};
    case SHOP_BUY_NAME:
      return {deeds, TargetIn<MasterGameMissionConditionShopBuyName>(id)};
    case RIDER_LEVEL_TARGET: {
      auto row = MasterGameMissionConditionRiderLevelTarget::Instance().Get(id);
      auto rider = FindById(player.riders, &Rider::id, row->RiderName);
      return {rider ? rider->level : 0, row->TargetValue};
    }
    case RIDER_TRUST_LEVEL: {
      auto row = MasterGameMissionConditionRiderTrustLevel::Instance().Get(id);
      auto* rider = player.riders.Find([&](auto& rider) { return PersonOf(*rider) == row->RiderCategoryId; });
      return {rider ? (*rider)->trust : 0, row->TargetValue};
    }
    case QUEST_CLEAR_QUEST_GROUP: {
      auto row = MasterGameMissionConditionQuestClearQuestGroup::Instance().Get(id);
      auto quests = MasterGameMissionConditionQuestQuestGroup::Instance().GetList(row->TargetQuestGroupId);
      auto isCleared = [&](auto& quest) {
        return player.HasCleared(static_cast<EnumQuestCategory>(quest.Category), quest.QuestId);
      };
      return {SumOver(quests, isCleared), row->TargetValue};
    }
    case CITY_BLESS_RELEASE: {
      auto isReleased = [&](auto& city) { return city->IsActive && IsContentOpen(player, "加護"); };
      return {SumOver(CityBlessViews(player), isReleased), goal};
    }
    case COLLECT_RIDER_RARITY_5: {
      auto hasFiveStars = [](auto& rider) { return MasterRider::Instance().Get(rider->id)->MasterRiderRarityId == 5; };
      return {SumOver(player.riders, hasFiveStars), goal};
    }
    case COLLECT_RIDER_LEVEL:
      return {SumOver(player.riders, [](auto& rider) { return rider->level >= CollectedRiderLevel; }), goal};
    case COLLECT_RIDER_POTENTIAL_LEVEL:
      return {SumOver(player.riders, [](auto& rider) { return rider->potential - 1; }), goal};
    case COLLECT_TAVRIN_PROFICIENCY_LEVEL: {
      auto hasGrown = [](auto& kind) {
        return GrowthRules::ProficiencyLevelFor(kind->category, kind->exp) >
               GrowthRules::ProficiencyLevelFor(kind->category, 0);
      };
      return {SumOver(player.proficiencies, hasGrown), goal};
    }
    default:
      ForEachClearConditionTable([&]<class Conditions>(Deed kind, std::type_identity<Conditions>) {
        if (kind == deed) goal = TargetIn<Conditions>(id);
      });
      return {deeds, goal};
  }
}

}  // namespace

bool IsReachedForGood(Deed deed) {
  using enum Deed;
  constexpr Deed Kinds[] = {USER_LEVEL,
                            USER_COMBAT_POWER,
                            RIDER_LEVEL_TARGET,
                            RIDER_TRUST_LEVEL,
                            QUEST_CLEAR_QUEST_GROUP,
                            CITY_BLESS_RELEASE,
                            COLLECT_RIDER_RARITY_5,
                            COLLECT_RIDER_LEVEL,
                            COLLECT_RIDER_POTENTIAL_LEVEL,
                            COLLECT_TAVRIN_PROFICIENCY_LEVEL};
  return std::ranges::count(Kinds, deed) > 0;
}

MissionProgress ProgressOf(const Player& player, std::uint32_t conditionType, const String& conditionId,
                           Period period) {
  auto goal = static_cast<std::uint32_t>(std::atoi(conditionId.str().c_str()));
  MissionProgress progress =
      Measure(player, static_cast<Deed>(conditionType), goal ? NoId : conditionId, period, std::max(goal, 1u));
  return {std::min(progress.now, progress.goal), progress.goal};
}

}  // namespace velden::sandbox
