#include "battle/trial/play_setup.h"

#include "api/box/accessories.h"
#include "api/party/party.h"
#include "api/quest/battle_start.h"
#include "api/tower/raid.h"
#include "basics/id.h"
#include "combat/core/kinds.h"
#include "master/battle/blocks.h"
#include "master/quests/quest_families.h"
#include "master/raid/guardian_dragons.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "state/modes/raid_parties.h"
#include "state/modes/tower_common.h"
#include "state/quest/quest_manager.h"
#include "state/roster/owned.h"
#include "state/roster/roster.h"
#include "state/roster/skill_lists.h"
#include "state/roster/unit_stats.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

// In a raid, stats come from the roster.
void AddToRoster(const CommonPartyTag& tag) {
  VeldenState& state = *VeldenManager::state;
  state.roster->riderList.RemoveAll([&](auto& rider) { return rider->Rider == tag.Rider->RiderId; });
  state.roster->riderList.Add(New<RiderInfo>(RiderInfo{.MasterRiderCategoryId = tag.Rider->CategoryId,
                                                       .Rider = tag.Rider->RiderId,
                                                       .Level = tag.Rider->Level,
                                                       .Trust = 1,
                                                       .PotentialLevel = 1}));
  String kind = UnitStats::ProficiencySpeciesOf(tag.Tavrin->CategoryId);
  if (!Owned::Proficiency(kind))
    state.roster->tavrinProficiencyList.Add(
        New<TavrinProficiencyInfo>(TavrinProficiencyInfo{.MasterTavrinCategoryId = kind, .Level = 1}));
}

String LearnedSkill(const List<String>& learned, int fromLast, int needed = 1) {
  if (learned.Count() < needed) return NoId;
  return learned[learned.Count() - 1 - fromLast % learned.Count()];
}

}  // namespace

std::vector<PlayQuest> PlaySetup::AllBattleQuests() {
  std::vector<PlayQuest> quests;
  for (std::uint32_t category = 1; category < SlotOf(EnumQuestCategory::MAX); ++category)
    for (auto& node : QuestFamily::Of(category).GetNodes())
      for (auto& quest : QuestFamily::Of(category).GetQuestsOfNode(node->Id))
        if (quest->QuestType != EnumQuestType::SCENARIO) quests.push_back({quest->Category, quest->Id});
  return quests;
}

std::vector<PlayTag> PlaySetup::DrawParty(int seed, std::uint32_t level) {
  Random chance;
  chance.Seed(seed);
  auto riders = MasterRider::Instance().Records();
  auto tavrins = MasterTavrin::Instance().Records();
  std::vector<PlayTag> party;
  while (party.size() < 3) {
    String rider = riders[chance.Range(0, riders.Count())]->Id;
    String tavrin = tavrins[chance.Range(0, tavrins.Count())]->Id;
    if (!std::ranges::count(party, rider, &PlayTag::riderId))
      party.push_back({rider, tavrin, level, chance.Range(0, 12)});
  }
  return party;
}

Ref<CommonPartyTag> PlaySetup::MakeTag(const PlayTag& tag, std::uint32_t order) {
  auto rider = MasterRider::Instance().Get(tag.riderId);
  auto tavrin = MasterTavrin::Instance().Get(tag.tavrinId);
  auto tavrinSkills = SkillLists::GetLearnedTavrinActiveSkillList(tag.tavrinId, tag.level);
  return New<CommonPartyTag>(CommonPartyTag{
      .Order = order,
      .Rider = New<CommonPartyRider>(CommonPartyRider{
          .CategoryId = rider->MasterRiderCategoryId,
          .RarityId = rider->MasterRiderRarityId,
          .RiderId = tag.riderId,
          .Level = tag.level,
          .MaxLevel = tag.level,
          .SelectedActiveSkill =
              LearnedSkill(SkillLists::GetLearnedRiderActiveSkillList(tag.riderId, tag.level), tag.skillShift)}),
      .Tavrin = New<CommonPartyTavrin>(
          CommonPartyTavrin{.NickName = "",
                            .CategoryId = tavrin->MasterTavrinCategoryId,
                            .RarityId = tavrin->MasterTavrinRarityId,
                            .TavrinId = tag.tavrinId,
                            .Level = tag.level,
                            .MaxLevel = tag.level,
                            .SelectedActiveSkill1 = LearnedSkill(tavrinSkills, tag.skillShift),
                            .SelectedActiveSkill2 = LearnedSkill(tavrinSkills, tag.skillShift + 1, 2)}),
      .TagActiveSkill = LearnedSkill(SkillLists::GetLearnedTagActiveSkillList(tag.tavrinId, tag.level), tag.skillShift),
      .CityBless = NoId,
      .FreeSkillListArray = Array<Ref<CommonPartyFreeSkill>>::Empty(),
      .AccessoryArray = Array<Ref<CommonBoxAccessorySlot>>::Empty()});
}

void PlaySetup::SetParty(const std::vector<PlayTag>& tags) {
  auto made = List<Ref<CommonPartyTag>>::Empty();
  for (const PlayTag& tag : tags) made.Add(MakeTag(tag, made.Count() + 1));
  auto party = New<CommonPartyInfo>(
      CommonPartyInfo{.SetNo = 1, .Name = "", .TagListArray = made.ToArray(), .MemoryStone = NoId, .PartySkill = NoId});
  VeldenManager::state->roster->partyList = {party};
  VeldenManager::state->roster->raidPartyList = {party};
  VeldenManager::state->roster->selectedPartyNo = 1;
}

void PlaySetup::WearAccessories(std::uint32_t level) {
  constexpr const char* InSlots[] = {"ember_ring",  "ember_ring",   "moon_mantle",
                                     "moon_mantle", "lullaby_bell", "star_compass"};
  auto& owned = VeldenManager::state->roster->accessoryList;
  owned.Clear();
  for (auto& tag : VeldenManager::SelectedParty()->TagListArray) {
    auto slots = List<Ref<CommonBoxAccessorySlot>>::Empty();
    for (const char* kind : InSlots) {
      auto slotNo = static_cast<std::uint32_t>(slots.Count() + 1);
      String id = Format("{0}/{1}", tag->Order, slotNo);
      if (level) owned.Add(New<CommonBoxAccessory>(id, kind, level));
      if (level) slots.Add(New<CommonBoxAccessorySlot>(id, slotNo));
    }
    tag->AccessoryArray = slots.ToArray();
  }
}

void PlaySetup::SetQuest(EnumQuestCategory category, const String& id) {
  Ptr<QuestManager> quest = QuestManager::Current();
  auto row = QuestFamily::Of(category).GetQuest(id);
  quest->ForgetGains();
  quest->Choose({.category = category, .nodeId = row->MasterQuestNodeId, .questId = id});
  quest->QuestUniqueId = "play";
  for (auto& wave : MasterBattleBlockSet::Instance().GetList(row->MasterBattleBlockSetId)) {
    auto block = MasterBattleBlock::Instance().Get(wave.Block);
    quest->BlockList.Add(New<CommonQuestBattleBlock>(block->Id, wave.ParamRate, wave.HpRate, block->ClearCondition,
                                                     block->Background, block->OverwriteBgm, block->EnemyParty,
                                                     static_cast<std::uint32_t>(EnumBattleBlockType::NORMAL)));
  }
}

void PlaySetup::SetRaid(const String& bossId, std::uint32_t level, std::uint32_t hp, bool isSolo) {
  for (auto& tag : RaidParties::GetRaidParty()->TagListArray) AddToRoster(*tag);
  Ptr<QuestManager> quest = QuestManager::Current();
  auto type = isSolo ? EnumRaidBattleType::SOLO_RAID_BATTLE : EnumRaidBattleType::RAID_BATTLE;
  quest->ForgetGains();
  quest->ChooseRaid(New<OutputRaidBattleStart>(
      OutputRaidBattleStart{.RaidBattleType = static_cast<std::uint32_t>(type),
                            .MasterTowerId = MasterRaidGuardianDragonAppearance::Instance().Records()[0]->TowerId,
                            .UniqueId = "play",
                            .MasterRaidBossId = bossId,
                            .RaidBossLevel = level,
                            .FloorLoop = 1,
                            .ActiveBlessListArray = Array<Ref<CommonTowerActiveBless>>::Empty(),
                            .MaxHp = hp,
                            .CurrentHp = hp,
                            .SpecialEffectTagListArray = Array<Ref<CommonQuestTagEffects>>::Empty(),
                            .RentalSpecialEffectTagListArray = Array<Ref<CommonQuestTagEffects>>::Empty()}));
  quest->MakeRaidWave();
}

void PlaySetup::LendParty(const std::vector<PlayTag>& tags) {
  auto lent = List<Ref<CommonRaidPartyTag>>::Empty();
  for (const PlayTag& friendly : tags) {
    auto tag = MakeTag(friendly, lent.Count() + 1);
    lent.Add(New<CommonRaidPartyTag>(CommonRaidPartyTag{
        .Order = tag->Order,
        .Rider = New<CommonRaidPartyRider>(CommonRaidPartyRider{.RiderId = friendly.riderId,
                                                                .Level = friendly.level,
                                                                .TrustLevel = 1,
                                                                .SelectedActiveSkill = tag->Rider->SelectedActiveSkill,
                                                                .PotentialLevel = 1}),
        .Tavrin = New<CommonRaidPartyTavrin>(
            CommonRaidPartyTavrin{.TavrinId = friendly.tavrinId,
                                  .Level = friendly.level,
                                  .ProficiencyLevel = 1,
                                  .SelectedActiveSkill1 = tag->Tavrin->SelectedActiveSkill1,
                                  .SelectedActiveSkill2 = tag->Tavrin->SelectedActiveSkill2}),
        .TagActiveSkill = tag->TagActiveSkill}));
  }
  auto party = New<CommonRaidSupportParty>(lent.ToArray(), "", "friend");
  QuestManager::Current()->RaidBattleInfo->RentalPartyInfo = party;
  TowerCommon::state->ChosenSupportParty = party;
}

}  // namespace velden
