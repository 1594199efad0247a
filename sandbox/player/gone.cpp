#include "sandbox/player/gone.h"

#include "api/observation/observation_calls.h"
#include "basics/id.h"
#include "master/accessories/accessories.h"
#include "master/arena/arena_quests.h"
#include "master/party_skills/party_skills.h"
#include "master/passes/special_passes.h"
#include "master/quests/quest_families.h"
#include "master/riders/riders.h"
#include "master/system/observation.h"
#include "master/tavrins/tavrins.h"
#include "master/tower/towers.h"

namespace velden::sandbox {
namespace {

// The rows of `from` whose id `table` lacks go over to `to`.
template <class Row, class IsKnown>
void MoveUnless(Records<Row>& from, Records<Row>& to, IsKnown isKnown) {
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

// Calls `visit` with each list that rules look up in the tables, and how its rows are known there.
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
  visit(player.orders, other.orders, [](auto& row) { return HasQuest(row.category, row.questId); });
}

}  // namespace

WhatHasGone::WhatHasGone(Player& player) {
  ForEachList(player, _had, [](auto& from, auto& to, auto isKnown) { MoveUnless(from, to, isKnown); });
  if (player.run && !HasQuest(player.run->category, player.run->questId)) player.run = nullptr;  // nobody can end it
}

void WhatHasGone::Return(Player& player) const {
  Player had = _had;
  ForEachList(player, had, [](auto& to, auto& from, auto) {
    for (auto& row : from) to.Add(row);
  });
}

}  // namespace velden::sandbox
