#include "battle/flow/tutorial_party.h"

#include "api/party/party.h"
#include "api/quest/battle_start.h"
#include "api/quest/progress.h"
#include "api/tower/raid.h"
#include "basics/id.h"
#include "master/battle/blocks.h"
#include "master/enums/quests.h"
#include "master/riders/riders.h"
#include "master/system/tutorial.h"
#include "master/tavrins/tavrins.h"
#include "state/quest/quest_manager.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

Ref<CommonPartyTag> MakeEmptyTag(std::uint32_t index) {
  return New<CommonPartyTag>(
      CommonPartyTag{.Order = index,
                     .Rider = New<CommonPartyRider>(CommonPartyRider{.RiderId = "", .SelectedActiveSkill = NoId}),
                     .Tavrin = New<CommonPartyTavrin>(CommonPartyTavrin{
                         .NickName = "", .TavrinId = "", .SelectedActiveSkill1 = NoId, .SelectedActiveSkill2 = NoId}),
                     .TagActiveSkill = NoId,
                     .CityBless = NoId,
                     .FreeSkillListArray = Array<Ref<CommonPartyFreeSkill>>::Empty(),
                     .AccessoryArray = Array<Ref<CommonBoxAccessorySlot>>::Empty()});
}

// The battle works out the stats from the ids and levels.
Ref<CommonPartyTag> CreateTutorialTag(std::uint32_t index, const String& tagId) {
  Ref<CommonPartyTag> tag = MakeEmptyTag(index);
  if (!IsId(tagId)) return tag;
  auto row = MasterTutorialIntroductionTag::Instance().Get(tagId);
  auto rider = MasterRider::Instance().Get(row->MasterRiderId);
  auto tavrin = MasterTavrin::Instance().Get(row->MasterTavrinId);
  *tag->Rider = {.CategoryId = rider->MasterRiderCategoryId,
                 .RarityId = rider->MasterRiderRarityId,
                 .RiderId = rider->Id,
                 .Level = row->RiderLevel,
                 .MaxLevel = MasterRiderRarity::Instance().Get(rider->MasterRiderRarityId)->InitMaxLevel,
                 .SelectedActiveSkill = row->RiderActiveSkill};
  *tag->Tavrin = {.NickName = MasterTavrinCategory::Instance().Get(tavrin->MasterTavrinCategoryId)->DisplayName,
                  .CategoryId = tavrin->MasterTavrinCategoryId,
                  .RarityId = tavrin->MasterTavrinRarityId,
                  .TavrinId = tavrin->Id,
                  .Level = row->TavrinLevel,
                  .SelectedActiveSkill1 = row->TavrinActiveSkill1,
                  .SelectedActiveSkill2 = row->TavrinActiveSkill2};
  tag->TagActiveSkill = row->TagActiveSkill;
  return tag;
}

}  // namespace

void CreateTutorialParty(const String& partyName) {
  auto row = MasterTutorialIntroductionParty::Instance().Get(partyName);
  VeldenState& state = *VeldenManager::state;
  state.roster->partyList.Add(
      New<CommonPartyInfo>(CommonPartyInfo{.SetNo = 1,
                                           .Name = "TutorialParty",
                                           .TagListArray = {CreateTutorialTag(0, row->MasterTutorialOnlyTag1),
                                                            CreateTutorialTag(1, row->MasterTutorialOnlyTag2),
                                                            CreateTutorialTag(2, row->MasterTutorialOnlyTag3)},
                                           .MemoryStone = NoId,
                                           .PartySkill = NoId}));
  state.roster->selectedPartyNo = static_cast<std::uint32_t>(state.roster->partyList.Count());
}

void SetTutorialWave(QuestManager& quest, const String& blockSetId, const String& block) {
  auto wave = MasterBattleBlockSet::Instance().Get(blockSetId, block);
  auto row = MasterBattleBlock::Instance().Get(wave->Block);
  quest.BlockList.Clear();
  quest.BlockList.Add(New<CommonQuestBattleBlock>(CommonQuestBattleBlock{.MasterBattleBlockId = wave->Id,
                                                                         .ParamRate = wave->ParamRate,
                                                                         .HpRate = wave->HpRate,
                                                                         .ClearCondition = row->ClearCondition,
                                                                         .MasterBattleBackgroundId = row->Background,
                                                                         .OverwriteBgm = row->OverwriteBgm,
                                                                         .MasterBattleEnemyPartyId = row->EnemyParty,
                                                                         .BlockType = 1}));
  quest.SpecialEffectTagList.Clear();
  quest.RentalSpecialEffectTagList.Clear();
  quest.QuestProgressState = EnumQuestProgressState::IN_PROGRESS;
  quest.RaidProgressState = EnumRaidProgressState::NONE;
  quest.QuestCategory = EnumQuestCategory::NONE;
}

}  // namespace velden
