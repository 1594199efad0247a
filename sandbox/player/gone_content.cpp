#include "sandbox/player/gone_content.h"

#include "api/observation/observation_calls.h"
#include "api/quest/battle_start.h"
#include "api/tower/raid.h"
#include "api/tower/raid_groups.h"
#include "api/tutorial/tutorial_steps.h"
#include "basics/id.h"
#include "master/accessories/accessories.h"
#include "master/arena/arena_quests.h"
#include "master/battle/enemies.h"
#include "master/gacha/gacha_banners.h"
#include "master/items/tower_items.h"
#include "master/party_skills/party_skills.h"
#include "master/passes/special_passes.h"
#include "master/quests/quest_families.h"
#include "master/raid/guardian_dragons.h"
#include "master/raid/raid_rewards.h"
#include "master/riders/riders.h"
#include "master/system/observation.h"
#include "master/tavrins/tavrins.h"
#include "master/tower/towers.h"
#include "sandbox/player/progress.h"
#include "sandbox/player/raid_run.h"
#include "sandbox/player/roster.h"
#include "sandbox/rule.h"
#include "storage/assets/resource_common.h"

namespace velden::sandbox {
namespace {

// Moves the entries of `from` whose ids are missing from `table` to `to`.
template <class Row, class IsKnown>
void MoveUnknown(Records<Row>& from, Records<Row>& to, IsKnown isKnown) {
  auto known = Records<Row>::Empty();
  for (auto& row : from) (isKnown(*row) ? known : to).Add(row);
  from = known;
}
template <class Table>
bool Has(const String& id) {
  return Table::Instance().ContainsKey(id);
}
bool HasQuest(EnumQuestCategory category, const String& id) {
  return id == NoId || QuestFamily::Of(category).HasQuest(id);
}

// Calls `visit` with each list that rules look up in the tables, and with how its entries are identified there.
template <class Visit>
void ForEachList(Player& player, Player& other, Visit visit) {
  visit(player.riders, other.riders, [](auto& row) { return Has<MasterRider>(row.id); });
  visit(player.tavrins, other.tavrins,
        [](auto& row) { return Has<MasterTavrin>(row.id) && Has<MasterRiderCategory>(row.owner); });
  visit(player.accessories, other.accessories, [](auto& row) { return Has<MasterAccessory>(row.masterId); });
  visit(player.proficiencies, other.proficiencies, [](auto& row) { return Has<MasterTavrinCategory>(row.category); });
  visit(player.partySkills, other.partySkills, [](auto& row) { return Has<MasterPartySkillTree>(row.id); });
  visit(player.passes, other.passes, [](auto& row) { return Has<MasterSpecialPassPass>(row.id); });
  visit(player.observations, other.observations,
        [](auto& row) { return Has<MasterObservation>(row.MasterObservationId); });
  visit(player.towers, other.towers, [](auto& row) { return Has<MasterTower>(row.tower); });
  visit(player.arenas, other.arenas, [](auto& row) { return Has<MasterQuestBattleArenaNode>(row.node); });
  visit(player.items, other.items,
        [](auto& row) { return row.type != EnumItemType::TAVRIN_EGG || Has<MasterTavrin>(row.id); });
}

template <class Table>
bool IsGone(const String& id) {
  return IsId(id) && !Has<Table>(id);
}

// ---- what was chosen or begun

void ForgetGoneMembers(Player& player) {
  for (auto& party : player.parties)
    for (auto& tag : party->tags)
      if (IsGone<MasterRider>(tag->rider) || IsGone<MasterTavrin>(tag->tavrin)) ReplaceTag(*party, *tag, {});
  for (auto& team : player.observations)
    for (auto& tag : team->PartyArray)
      if (IsGone<MasterRider>(tag->MasterRiderId) || IsGone<MasterTavrin>(tag->MasterTavrinId)) *tag = {NoId, NoId};
}

// The reward of a fulfilled order can still be received. The order for all of them then needs only the remaining ones.
void ForgetGoneOrders(Player& player) {
  int before = player.orders.Count();
  player.orders.RemoveAll(
      [](auto& order) { return order->clears < order->goal && !HasQuest(order->category, order->questId); });
  auto gone = static_cast<std::uint32_t>(before - player.orders.Count());
  for (auto& order : player.orders)
    if (!IsId(order->questId)) order->goal = std::max(order->goal - std::min(order->goal, gone), 1u);
}

bool CanBeFought(const BattleRun& run) {
  return HasQuest(run.category, run.questId) &&
         run.blocks.All([](auto& wave) { return Has<MasterBattleEnemyParty>(wave->MasterBattleEnemyPartyId); });
}

// Nobody can finish this battle, so its price is given back. If the quest is gone too, that is only the stamina, since
// the quest knows the rest.
void ForgetGoneBattle(Player& player) {
  if (!player.run || CanBeFought(*player.run)) return;
  auto run = std::exchange(player.run, nullptr);
  if (run->result) return;
  if (HasQuest(run->category, run->questId))
    Refund(player, *run);
  else
    player.GiveStamina(run->price->stamina);
}

bool IsGone(const Ref<CommonRaidBossInfo>& boss) {
  return boss && (IsGone<MasterRaidGuardianDragon>(boss->MasterRaidBossId) ||
                  IsGone<MasterRaidGuardianDragonDamageRanking>(boss->DamageRankingId));
}

// Whether its dragon is gone. A result needs only the dragon's name, and stays as long as the tables have that.
bool IsGone(const Player& player, const RaidRun& raid) {
  auto run = FindById(player.towers, &TowerRun::tower, raid.start->MasterTowerId);
  if (!run || IsGone<MasterRaidGuardianDragon>(raid.start->MasterRaidBossId)) return true;
  return !raid.result && !BossOf(*run, raid.start->RaidBattleType);
}

// The tower gets another dragon, and other finds on its next steps.
void ForgetGoneRaidsAndFinds(Player& player) {
  for (auto& run : player.towers) {
    if (IsGone(run->groupBoss)) run->groupBoss = nullptr;
    if (IsGone(run->floorBoss)) run->floorBoss = nullptr;
    if (run->steps.Any([](auto& step) { return step->find && IsGone(*step->find); })) run->steps.Clear();
  }
  if (!player.raid) return;
  if (auto& spent = player.raid->start->ActiveBlessListArray; !spent.IsNull()) {
    Records<CommonTowerActiveBless> blessings(spent);
    blessings.RemoveAll([](auto& bless) { return IsGone<MasterItemTowerBless>(bless->ItemId); });
    spent = blessings.ToArray();
  }
  if (IsGone(player, *player.raid)) ForgetRaid(player);
}

// The rest of a draw is kept. The tutorial can't show it without its banner: if that is gone, the player draws again.
void ForgetGoneDraws(Player& player) {
  if (!player.heldDraw) return;
  GachaDraw& draw = *player.heldDraw;
  draw.riders.RemoveAll([](auto& rider) { return !Has<MasterRider>(rider); });
  draw.bonuses.RemoveAll([](auto& bonus) { return IsGone(*bonus); });
  if (player.tutorialStep != Number(EnumTutorialStep::GACHA_TEN_DRAWS_RESULT) || Has<MasterGacha>(draw.gachaId)) return;
  player.heldDraw = nullptr;
  player.tutorialStep = Number(EnumTutorialStep::GACHA_TEN_DRAWS_SCENE);
}

}  // namespace

bool IsGone(const Item& item) { return !ResourceCommon::IsKnownItem(item.type, item.id); }

GoneContentAside::GoneContentAside(Player& player) {
  ForEachList(player, _aside, [](auto& from, auto& to, auto isKnown) { MoveUnknown(from, to, isKnown); });
  ForgetGoneMembers(player);
  ForgetGoneOrders(player);
  ForgetGoneBattle(player);
  ForgetGoneRaidsAndFinds(player);
  ForgetGoneDraws(player);
}

void GoneContentAside::ReturnTo(Player& player) const {
  Player aside = _aside;
  ForEachList(player, aside, [](auto& to, auto& from, auto) {
    for (auto& row : from) to.Add(row);
  });
}

}  // namespace velden::sandbox
