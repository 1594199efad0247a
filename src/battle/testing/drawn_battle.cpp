#include "battle/testing/drawn_battle.h"

#include <cstdlib>

#include "api/box/accessories.h"
#include "api/party/party.h"
#include "api/quest/battle_start.h"
#include "api/tower/raid.h"
#include "master/accessories/accessories.h"
#include "master/accessories/accessory_passives.h"
#include "master/items/tower_items.h"
#include "master/party_skills/party_skills.h"
#include "master/raid/guardian_dragons.h"
#include "master/riders/rider_trust.h"
#include "master/riders/riders.h"
#include "state/modes/tower_common.h"
#include "state/roster/party_skill.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"

namespace velden {
namespace {

constexpr int HighestDrawnLevel = 80, DrawnAccessoryCount = 3;

template <class Table>
auto DrawRow(Random& chance) {
  auto rows = Table::Instance().Records();
  return rows[chance.Range(0, rows.Count())];
}

std::uint32_t DrawUpTo(Random& chance, int most) { return chance.Range(1, most + 1); }

int NumberOfVariable(const char* variable, int otherwise) {
  const char* text = std::getenv(variable);
  return text ? std::atoi(text) : otherwise;
}

void Equip(CommonPartyTag& tag, Random& chance) {
  VeldenState& state = *VeldenManager::state;
  auto rider = New<RiderInfo>();
  rider->Rider = tag.Rider->RiderId;
  rider->MasterRiderCategoryId = tag.Rider->CategoryId;
  rider->Trust = 1;
  rider->PotentialLevel = DrawRow<MasterRiderPotentialTable>(chance)->Level;
  state.roster->riderList.Add(rider);

  tag.AccessoryArray = Array<Ref<CommonBoxAccessorySlot>>::OfLength(chance.Range(0, DrawnAccessoryCount + 1));
  std::uint32_t slotNo = 0;
  for (auto& slot : tag.AccessoryArray) {
    String id = Format("worn{0}", state.roster->accessoryList.Count());
    state.roster->accessoryList.Add(
        New<CommonBoxAccessory>(CommonBoxAccessory{.AccessoryId = id,
                                                   .MasterAccessoryId = DrawRow<MasterAccessory>(chance)->Id,
                                                   .Level = 1,
                                                   .PassiveSkill = DrawRow<MasterAccessoryPassiveSkill>(chance)->Id}));
    slot = New<CommonBoxAccessorySlot>(id, ++slotNo);
  }
}

void SetDrawnParty(Random& chance, std::uint32_t level) {
  VeldenState& state = *VeldenManager::state;
  PlaySetup::SetParty(PlaySetup::DrawParty(static_cast<int>(chance.Next()), level));
  state.roster->riderList.Clear();
  state.roster->accessoryList.Clear();
  CommonPartyInfo& party = *state.roster->partyList[0];
  for (auto& tag : party.TagListArray) Equip(*tag, chance);
  auto skill = DrawRow<MasterPartySkillTreeTable>(chance);
  party.PartySkill = skill->Id;
  state.roster->partySkillTrees = {New<PartySkillTreeState>(skill->Id, skill->SkillLevel)};
}

void SetDrawnRaid(const MasterRaidGuardianDragonRecord& boss, Random& chance, std::uint32_t level) {
  bool isSolo = chance.Range(0, 2) == 0;
  PlaySetup::SetRaid(boss.Id, boss.Level, DrawUpTo(chance, static_cast<int>(boss.Hp)), isSolo);
  auto& blessings = QuestManager::Current()->RaidBattleInfo->ActiveBlessListArray;
  blessings = Array<Ref<CommonTowerActiveBless>>::OfLength(chance.Range(0, 6));
  for (auto& blessing : blessings)
    blessing = New<CommonTowerActiveBless>(
        CommonTowerActiveBless{.ItemId = DrawRow<MasterItemTowerBless>(chance)->Id, .Amount = DrawUpTo(chance, 3)});
  if (!isSolo) PlaySetup::LendParty(PlaySetup::DrawParty(static_cast<int>(chance.Next()), level));
}

// Half of the quests grow with the party. Otherwise its late skills would end them with one blow.
void SetDrawnQuest(const PlayQuest& quest, Random& chance, std::uint32_t level) {
  PlaySetup::SetQuest(quest.category, quest.id);
  if (chance.Range(0, 2) == 0) return;
  for (auto& wave : QuestManager::Current()->BlockList) {
    wave->HpRate += wave->HpRate * level / 10;
    wave->ParamRate += wave->ParamRate * level / 30;
  }
}

}  // namespace

int DrawnBattle::KindCount() {
  return static_cast<int>(PlaySetup::AllBattleQuests().size()) + MasterRaidGuardianDragon::Instance().Records().Count();
}

std::vector<int> DrawnBattle::Seeds(int usual, int stride) {
  int count = NumberOfVariable("VELDEN_SEEDS", 0);
  std::vector<int> seeds(count > 0 ? count : usual);
  int next = NumberOfVariable("VELDEN_FIRST_SEED", 0);
  for (int& seed : seeds) seed = std::exchange(next, next + (count > 0 ? 1 : stride));
  return seeds;
}

DrawnBattle::DrawnBattle(int seed) {
  Random chance;
  chance.Seed(seed * 0x9E3779B9);
  constexpr AUTO_TYPE AutoTypes[] = {AUTO_TYPE::NONE, AUTO_TYPE::AUTO_SKILL, AUTO_TYPE::NONE, AUTO_TYPE::AUTO_SKILL,
                                     AUTO_TYPE::AUTO_ATTACK};
  options = {.seed = seed, .autoType = AutoTypes[chance.Range(0, static_cast<int>(std::size(AutoTypes)))]};
  std::uint32_t level = DrawUpTo(chance, HighestDrawnLevel);
  SetDrawnParty(chance, level);

  auto quests = PlaySetup::AllBattleQuests();
  auto bosses = MasterRaidGuardianDragon::Instance().Records();
  int questCount = static_cast<int>(quests.size()), kind = seed % (questCount + bosses.Count());
  if (kind < questCount)
    SetDrawnQuest(quests[kind], chance, level);
  else
    SetDrawnRaid(*bosses[kind - questCount], chance, level);
  name = Format("seed {0}: {1} at level {2}, {3}", seed,
                kind < questCount ? quests[kind].id : bosses[kind - questCount]->Id, level,
                options.autoType == AUTO_TYPE::NONE ? "by hand" : "automatic")
             .str();
}

}  // namespace velden
