#include "battle/testing/quest_play.h"

#include <stdexcept>

#include "api/party/party.h"
#include "api/quest/battle_start.h"
#include "api/tower/raid.h"
#include "battle/rules/block_controller.h"
#include "battle/rules/turn_controller.h"
#include "battle/skills/active_skill.h"
#include "battle/skills/memory_stone.h"
#include "battle/units/skill_choice.h"
#include "home/tutorial/tutorial_manager.h"
#include "master/battle/blocks.h"
#include "master/quests/quest_families.h"
#include "master/raid/guardian_dragons.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/links.h"
#include "modes/tower/tower_common.h"
#include "roster/owned.h"
#include "roster/party/party_common.h"
#include "roster/roster.h"

namespace velden {
namespace {

constexpr auto NothingChosen = "なし";
constexpr int MostStepsOfAPlay = 2'000'000;

// In a raid, the stats come from the roster.
void OwnMembersOf(const CommonPartyTag& tag) {
  VeldenState& state = *VeldenManager::state;
  state.riderList.RemoveAll([&](auto& rider) { return rider->Rider == tag.Rider->RiderId; });
  state.riderList.Add(New<RiderInfo>(RiderInfo{.MasterRiderCategoryId = tag.Rider->CategoryId,
                                               .Rider = tag.Rider->RiderId,
                                               .Level = tag.Rider->Level,
                                               .Trust = 1,
                                               .PotentialLevel = 1}));
  String kind = PartyCommon::GetTavrinProficiencyCategoryId(tag.Tavrin->CategoryId);
  if (!Owned::Proficiency(kind))
    state.tavrinProficiencyList.Add(
        New<TavrinProficiencyInfo>(TavrinProficiencyInfo{.MasterTavrinCategoryId = kind, .Level = 1}));
}

String LearnedSkill(const List<String>& learned, int fromLast, int needed = 1) {
  if (learned.Count() < needed) return NothingChosen;
  return learned[learned.Count() - 1 - fromLast % learned.Count()];
}

Task LoadPlay(Ptr<BattleController> battle, bool isStored, Ref<std::exception_ptr> failure) {
  try {
    co_await battle->Init(isStored);
  } catch (const std::exception&) {
    *failure = std::current_exception();
  }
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
  auto tavrinSkills = PartyCommon::GetLearnedTavrinActiveSkillList(tag.tavrinId, tag.level);
  return New<CommonPartyTag>(CommonPartyTag{
      .Order = order,
      .Rider = New<CommonPartyRider>(CommonPartyRider{
          .CategoryId = rider->MasterRiderCategoryId,
          .RarityId = rider->MasterRiderRarityId,
          .RiderId = tag.riderId,
          .Level = tag.level,
          .MaxLevel = tag.level,
          .SelectedActiveSkill =
              LearnedSkill(PartyCommon::GetLearnedRiderActiveSkillList(tag.riderId, tag.level), tag.skillShift)}),
      .Tavrin = New<CommonPartyTavrin>(
          CommonPartyTavrin{.NickName = "",
                            .CategoryId = tavrin->MasterTavrinCategoryId,
                            .RarityId = tavrin->MasterTavrinRarityId,
                            .TavrinId = tag.tavrinId,
                            .Level = tag.level,
                            .MaxLevel = tag.level,
                            .SelectedActiveSkill1 = LearnedSkill(tavrinSkills, tag.skillShift),
                            .SelectedActiveSkill2 = LearnedSkill(tavrinSkills, tag.skillShift + 1, 2)}),
      .TagActiveSkill =
          LearnedSkill(PartyCommon::GetLearnedTagActiveSkillList(tag.tavrinId, tag.level), tag.skillShift),
      .CityBless = NothingChosen,
      .FreeSkillListArray = Array<Ref<CommonPartyFreeSkill>>::Empty(),
      .AccessoryArray = Array<Ref<CommonBoxAccessorySlot>>::Empty()});
}

void PlaySetup::SetParty(const std::vector<PlayTag>& tags) {
  auto made = List<Ref<CommonPartyTag>>::Empty();
  for (const PlayTag& tag : tags) made.Add(MakeTag(tag, made.Count() + 1));
  auto party = New<CommonPartyInfo>(CommonPartyInfo{.SetNo = 1,
                                                    .Name = "",
                                                    .TagListArray = made.ToArray(),
                                                    .MemoryStone = NothingChosen,
                                                    .PartySkill = NothingChosen});
  VeldenManager::state->partyList = {party};
  VeldenManager::state->raidPartyList = {party};
  VeldenManager::state->partySetNo = 1;
}

void PlaySetup::SetQuest(EnumQuestCategory category, const String& id) {
  Ptr<QuestManager> quest = QuestManager::Current();
  auto row = QuestFamily::Of(category).GetQuest(id);
  quest->ResultParamClear();
  quest->QuestCategory = category;
  quest->QuestNodeId = row->MasterQuestNodeId;
  quest->QuestId = id;
  quest->QuestUniqueId = "play";
  for (auto& wave : MasterBattleBlockSet::Instance().GetList(row->MasterBattleBlockSetId)) {
    auto block = MasterBattleBlock::Instance().Get(wave.Block);
    quest->BlockList.Add(New<CommonQuestBattleBlock>(block->Id, wave.ParamRate, wave.HpRate, block->ClearCondition,
                                                     block->Background, block->OverwriteBgm, block->EnemyParty,
                                                     static_cast<std::uint32_t>(EnumBattleBlockType::NORMAL)));
  }
}

void PlaySetup::SetRaid(const String& bossId, std::uint32_t level, std::uint32_t hp, bool isSolo) {
  for (auto& tag : TowerCommon::GetRaidParty()->TagListArray) OwnMembersOf(*tag);
  Ptr<QuestManager> quest = QuestManager::Current();
  auto type = isSolo ? EnumRaidBattleType::SOLO_RAID_BATTLE : EnumRaidBattleType::RAID_BATTLE;
  TowerCommon::state->RaidBattleType = type;
  quest->ResultParamClear();
  quest->SetupRaidBattle(New<OutputRaidBattleStart>(
      OutputRaidBattleStart{.RaidBattleType = static_cast<std::uint32_t>(type),
                            .MasterTowerId = MasterRaidGuardianDragonAppearance::Instance().Records()[0]->TowerId,
                            .UniqueId = "play",
                            .MasterRaidBossId = bossId,
                            .RaidBossLevel = level,
                            .FloorLoop = 1,
                            .ActiveBlessListArray = Array<Ref<CommonTowerActiveBless>>::Empty(),
                            .MaxHp = hp,
                            .CurrentHp = hp,
                            .SpecialEffectTagListArray = Array<Ref<CommonQuestSpecialeffectTag>>::Empty(),
                            .RentalSpecialEffectTagListArray = Array<Ref<CommonQuestSpecialeffectTag>>::Empty()}));
  quest->SetupRaidBlockSetting();
}

ContentGame::ContentGame() {
  FillAllFromContent();
  state.TutorialStep = TutorialManager::TUTORIAL_COMPLETE;
  Log::OnMessage().Add(Guard(this, [this](LogKind kind, const String& text) {
    if (kind != LogKind::DEBUG) complaints.push_back(text.str());
  }));
}

ContentGame::~ContentGame() { _life->over = true; }

void SlowView::Show(const Cue& shown) {
  cues.push_back(shown);
  for (int& steps : _stepsLeft)
    if (_chance.Range(0, 3) == 0) steps = std::max(steps, _chance.Range(0, _longestSpan + 1));
}

void SlowView::Tick() {
  for (int& steps : _stepsLeft) steps = std::max(steps - 1, 0);
}

QuestPlay::QuestPlay(Game& game, const PlayOptions& options)
    : battle(QuestManager::Current(), options.view), _view(options.view), _seed(options.seed) {
  BattleCommon::BattleRandom.InitState(options.seed);
  if (options.isStored) game.world.random.Seed(options.seed);
  battle.SetSettings({.AutoType = options.autoType});
  auto failure = New<std::exception_ptr>();
  Started load = battle.QuestManager().StartTask(LoadPlay(&battle, options.isStored, failure));
  while (!load.IsOver()) game.world.Frame(1.0 / 60);
  if (*failure) std::rethrow_exception(*failure);
}

void QuestPlay::Step() {
  if (++_stepCount > MostStepsOfAPlay)
    throw std::runtime_error("The battle does not leave " + ToText(battle.PhaseStatus()).str());
  BATTLE_PHASE before = battle.PhaseStatus();
  if (_view) _view->Tick();
  battle.Step();
  actionCount += before != BATTLE_PHASE::BEFORE_ACTION && battle.PhaseStatus() == BATTLE_PHASE::BEFORE_ACTION;
}

bool QuestPlay::RunUntil(const std::function<bool()>& condition) {
  while (!battle.Ending()) {
    if (condition()) return true;
    Step();
  }
  return false;
}

bool QuestPlay::RunTo(BATTLE_PHASE phase) {
  return RunUntil([&] { return battle.PhaseStatus() != phase; }) &&
         RunUntil([&] { return battle.PhaseStatus() == phase; });
}

bool QuestPlay::RunToChoice() {
  while (!battle.Ending() && battle.PhaseStatus() != BATTLE_PHASE::SKILL_SELECT) Step();
  return !battle.Ending();
}

BATTLE_PHASE QuestPlay::Finish() {
  while (!battle.Ending()) Advance();
  return battle.PhaseStatus();
}

void QuestPlay::Advance() {
  if (battle.PhaseStatus() == BATTLE_PHASE::SKILL_SELECT)
    ChooseAtRandom();
  else
    Step();
}

void QuestPlay::Choose(BattleActiveSkillBase& skill, std::optional<int> targetNo) {
  auto targets = GetTargetChoices(Actor(), skill);
  if (!CanChooseByHand(Actor(), skill) || targets.IsEmpty() || (targetNo && !targets.Contains(*targetNo)))
    throw std::logic_error("The player can't choose " + skill.Id.str() + " so");
  auto isIn = [&](BATTLE_PHASE phase) { return battle.PhaseStatus() == phase; };
  while (isIn(BATTLE_PHASE::SKILL_SELECT) && battle.PhaseRno == 0) Step();  // the panel opens
  Actor().SelectActiveSkill = &skill;
  battle.OnActiveSkillSelectButtonClicked();
  Step();
  while (isIn(BATTLE_PHASE::TARGET_SELECT) && battle.PhaseRno == 0) Step();
  Actor().SelectTargetNo = targetNo.value_or(targets[0]);
  battle.OnTargetSelectButtonClicked();
  Step();
}

// The choice follows from the seed and the battle's state, so that a resumed battle meets the same player.
void QuestPlay::ChooseAtRandom() {
  Random chance{BattleCommon::BattleRandom.RandomState()};
  chance.state[0] += (_seed + Actor().ActionCountLog + Actor().BiAttackCount) * 0x9E3779B9;
  BattleMemoryStoneEffect& stone = *BattleCommon::MemoryStoneEffectPlayer;
  stone.IsExecutionRequest = chance.Range(0, 2) == 0 && stone.IsStoneEnable();
  std::vector<std::pair<BattleActiveSkillBase*, int>> choices;
  for (auto& skill : Actor().BattleActiveSkillList)
    if (CanChooseByHand(Actor(), *skill))
      for (int targetNo : GetTargetChoices(Actor(), *skill)) choices.emplace_back(skill.get(), targetNo);
  auto [skill, targetNo] = choices.at(chance.Range(0, static_cast<int>(choices.size())));
  Choose(*skill, targetNo);
}

PlaySummary QuestPlay::Summary() const {
  PlaySummary summary{battle.PhaseStatus(),
                      BattleCommon::BlockController->BlockNo,
                      BattleCommon::TurnController->Turn,
                      BattleCommon::BattleRandom.RandomState(),
                      {}};
  for (BaseBattleUnit* unit : Units().AllUnitList) summary.units.push_back(unit->Kept());
  return summary;
}

}  // namespace velden
