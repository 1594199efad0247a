#include "sandbox/player/deeds.h"

#include "basics/id.h"
#include "master/enums/shops.h"
#include "master/missions/clear_condition_tables.h"
#include "master/missions/player_conditions.h"
#include "master/quests/quest_families.h"
#include "master/riders/riders.h"
#include "master/rows_or_none.h"
#include "master/tavrins/tavrins.h"
#include "sandbox/rule.h"

namespace velden::sandbox {
namespace {

// Kept in the player's file, so a Deed keeps its name.
String DeedKey(Deed deed, const String& conditionId, Period period) {
  return Format("deed/{0}/{1}/{2}", NameOf(deed), conditionId, Number(period));
}

void CountDeed(Player& player, Deed deed, const String& conditionId, std::uint32_t times) {
  for (Period period : {Period::EVER, Period::DAY, Period::WEEK, Period::MONTH})
    player.AddCount(DeedKey(deed, conditionId, period), period, times);
}

bool LiesIn(const QuestRow& quest, const ClearTarget& target) {
  if (quest.Category != target.category) return false;
  if (target.kind == ClearTarget::Kind::QUEST) return quest.Id == target.id;
  if (target.kind == ClearTarget::Kind::NODE) return quest.MasterQuestNodeId == target.id;
  return QuestFamily::Of(quest.Category).GetNode(quest.MasterQuestNodeId)->MasterQuestNodeGroupId == target.id;
}

template <class Row>
bool MeetsPartyCondition(const Ref<Party>& party, const Row& row) {
  auto anyTag = [&](auto matches) { return party && party->tags.Any([&](auto& tag) { return matches(*tag); }); };
  if constexpr (requires { row.TargetRiderId; }) {
    return anyTag([&](Tag& tag) { return tag.rider == row.TargetRiderId; });
  } else if constexpr (requires { row.TargetTavrinId; }) {
    return anyTag([&](Tag& tag) { return tag.tavrin == row.TargetTavrinId; });
  } else if constexpr (requires { row.TargetRiderCategoryId; }) {
    return anyTag([&](Tag& tag) {
      return IsId(tag.rider) &&
             MasterRider::Instance().Get(tag.rider)->MasterRiderCategoryId == row.TargetRiderCategoryId;
    });
  } else if constexpr (requires { row.TargetTavrinCategoryId; }) {
    return anyTag([&](Tag& tag) {
      return IsId(tag.tavrin) &&
             MasterTavrin::Instance().Get(tag.tavrin)->MasterTavrinCategoryId == row.TargetTavrinCategoryId;
    });
  } else if constexpr (requires { row.TargetRiderGroupId; }) {
    auto members = RowsOrNone<MasterGameMissionConditionQuestRiderGroup>(row.TargetRiderGroupId);
    return members.Any([&](auto& member) { return MeetsPartyCondition(party, *member); });
  } else if constexpr (requires { row.TargetTavrinGroupId; }) {
    auto members = RowsOrNone<MasterGameMissionConditionQuestTavrinGroup>(row.TargetTavrinGroupId);
    return members.Any([&](auto& member) { return MeetsPartyCondition(party, *member); });
  } else {
    return true;
  }
}

}  // namespace

void NoteDeed(Player& player, Deed deed, std::uint32_t times) {
  CountDeed(player, deed, NoId, times);
  if (deed == Deed::LEVELUP_RIDER || deed == Deed::LEVELUP_TAVRIN)
    CountDeed(player, Deed::LEVELUP_TAVRIN_RIDER, NoId, times);
}

void NoteLogin(Player& player) {
  if (!DeedCount(player, Deed::LOGIN_COUNT, NoId, Period::DAY)) NoteDeed(player, Deed::LOGIN_COUNT);
}

void NoteWin(Player& player, const QuestRow& quest, const Ref<Party>& party, std::uint32_t times) {
  NoteDeed(player, Deed::QUEST_CLEAR, times);
  ForEachClearConditionTable([&]<class Conditions>(Deed deed, std::type_identity<Conditions>) {
    for (auto& row : Conditions::Instance().Records())
      if (LiesIn(quest, ClearTargetOf(row)) && MeetsPartyCondition(party, row)) CountDeed(player, deed, row.Id, times);
  });
}

void NoteObservation(Player& player, Deed deed, const String& placeId) {
  using enum Deed;
  NoteDeed(player, deed);
  CountDeed(player, deed == OBSERVATION_START ? OBSERVATION_START_TARGET : OBSERVATION_RETURN_TARGET, placeId, 1);
}

void NotePurchase(Player& player, EnumShopCategory category, const String& shopId, std::uint32_t times) {
  using enum EnumShopCategory;
  bool isExchange = category == ZUVE || category == GEM_MEDAL;  // these shops are called exchanges, too
  for (auto& row : MasterGameMissionConditionShopCategory::Instance().Records())
    if (row.Category == Number(category) || (isExchange && row.Category == Number(EXCHANGE)))
      CountDeed(player, Deed::SHOP_CATEGORY, row.Id, times);
  for (auto& row : MasterGameMissionConditionShopBuyName::Instance().Records())
    if (row.Category == Number(category) && row.ShopId == shopId) CountDeed(player, Deed::SHOP_BUY_NAME, row.Id, times);
  if (category == DAILY || category == WEEKLY || category == MONTHLY)
    for (auto& row : MasterGameMissionConditionShopLimited::Instance().Records())
      CountDeed(player, Deed::SHOP_LIMITED, row.Id, times);
}

std::uint32_t DeedCount(const Player& player, Deed deed, const String& conditionId, Period period) {
  return player.Count(DeedKey(deed, conditionId, period), period);
}

}  // namespace velden::sandbox
