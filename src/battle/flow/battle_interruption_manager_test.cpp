#include "combat/resume/battle_interruption_manager.h"

#include <gmock/gmock.h>

#include "api/quest/battle_logs.h"
#include "api/quest/battle_report.h"
#include "api/quest/battle_start.h"
#include "api/tutorial/tutorial_steps.h"
#include "battle/testing/quest_play.h"
#include "combat/rules/battle_missions.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/memory_stone.h"
#include "combat/units/individual_status.h"
#include "engine/platform/files.h"
#include "net/codec/codec.h"

namespace velden {
namespace {

using testing::ElementsAre;

class ResumeStoreTest : public testing::Test, public ContentGame {
 protected:
  using Result = BattleInterruptionManager::CHECK_RESULT;
  using Data = BattleInterruptionData;
  static constexpr auto FileName = BattleCommon::InterruptionFileName;
  static constexpr PlayOptions ByHand{.autoType = AUTO_TYPE::NONE, .keepsRecord = true};

  ResumeStoreTest() {
    SetParty({{"rider_aoi", "★3_homura", 5}, {"rider_ren", "★3_shizuku", 5}, {"rider_mio", "★5_hikari", 5}});
    SetQuest(EnumQuestCategory::STORY_QUEST, "第1章_バトルクエスト_1_N");
    quest->BlockList[0]->HpRate *= 100;
  }
  Result Load() { return store->LoadStoredBattle(quest->QuestId, quest->QuestUniqueId); }
  std::string FileOfTheSecondTurn() {
    QuestPlay play(*this, {.keepsRecord = true});
    play.RunTo(BATTLE_PHASE::TURN_END);
    play.RunTo(BATTLE_PHASE::CHOICE_START);
    return LocalSaveManager::Load(FileName);
  }
  // `change` gets the plain record, with the check numbers as they were.
  Result LoadChanged(const std::string& file, const std::function<void(Data&)>& change) {
    auto data = Decode<Data>(file);
    RecordMasks masks(quest->QuestId, quest->QuestUniqueId);
    masks.Remove(*data);
    change(*data);
    masks.Apply(*data);
    LocalSaveManager::Save(FileName, Encode(data));
    return Load();
  }
  const BattleInterruptionLog& StoredLog() const { return *store->Record()->BattleLog; }

  Ptr<BattleInterruptionManager> store = BattleInterruptionManager::Instance();
  String path = Platform::Current().paths.persistent + "/" + FileName;
};

TEST(ResumeTextTest, TextsCountAsUtf16) {
  EXPECT_EQ(SumOfCodeUnits("abc"), 294u);
  EXPECT_EQ(SumOfCodeUnits(""), 0u);
  EXPECT_EQ(SumOfCodeUnits("éあ𠮷"), 0xE9u + 0x3042 + 0xD842 + 0xDFB7);
  EXPECT_THROW(SumOfCodeUnits(nullptr), NullReference);
  EXPECT_EQ(TextOfCodeUnits(Array<std::uint32_t>(CodeUnitsOf("aéあ𠮷"))), "aéあ𠮷");
}

TEST_F(ResumeStoreTest, AFileHidesItsNumbersAndComesBackOnlyForItsOwnRun) {
  EXPECT_EQ(Load(), Result::NONE);
  std::string plain, file;
  {
    QuestPlay play(*this, {.keepsRecord = true});
    play.RunTo(BATTLE_PHASE::BEFORE_ACTION);
    play.conductor.Step(/*unscaledSeconds=*/2.5f);
    play.RunTo(BATTLE_PHASE::BEFORE_ACTION);
    play.Step();
    plain = Encode(store->Record());
    file = LocalSaveManager::Load(FileName);
  }
  EXPECT_FALSE(store->HasRecord());
  EXPECT_NE(Decode<Data>(file)->Version, BattleInterruptionManager::DataVersion);
  EXPECT_NE(store->LoadStoredBattle(quest->QuestId, "yalp"), Result::SUCCESS);  // its characters have the same sum
  EXPECT_NE(store->LoadStoredBattle("another", quest->QuestUniqueId), Result::SUCCESS);
  EXPECT_FALSE(store->HasRecord());

  ASSERT_EQ(Load(), Result::SUCCESS);
  const Data& data = *store->Record();
  EXPECT_TRUE(Encode(store->Record()) == plain);
  EXPECT_EQ(data.Version, BattleInterruptionManager::DataVersion);
  EXPECT_EQ(data.PlayedSeconds, 2.5f);
  EXPECT_EQ(data.SelectedSkillIndex, -1);
  EXPECT_EQ(data.UnitArray[2]->AttributeAttackRanks->CheckNumber, 600u);
  EXPECT_EQ(data.UnitArray[2]->CombatRates->UnusedCheckNumber, 0u);
  store->Save();
  EXPECT_TRUE(LocalSaveManager::Load(FileName) == file);
  store->Delete();
  EXPECT_EQ(Load(), Result::NONE);
}

TEST_F(ResumeStoreTest, AnAlteredFileIsRefused) {
  std::string file = FileOfTheSecondTurn();
  const std::pair<Result, std::function<void(Data&)>> cases[] = {
      {Result::SUCCESS, [](Data& d) { d.Mission->Unused = d.UnitArray[0]->CombatRates->UnusedCheckNumber = 7; }},
      {Result::OTHER_VERSION, [](Data& d) { --d.Version; }},
      {Result::OTHER_VERSION, [](Data& d) { d.BattleLog->TurnLogList[0]->UnitName = nullptr; }},
      {Result::INVALID_DATA, [](Data& d) { ++d.Turn; }},
      {Result::INVALID_DATA, [](Data& d) { d.PlayedSeconds += 1; }},
      {Result::INVALID_DATA, [](Data& d) { ++d.OrderOfTurn[1]; }},
      {Result::INVALID_DATA, [](Data& d) { ++d.UnitArray[3]->Hp; }},
      {Result::INVALID_DATA, [](Data& d) { d.UnitArray[0]->ActiveSkillArray[0]->Id = "other"; }},
      {Result::INVALID_DATA, [](Data& d) { ++d.UnitArray[1]->AnomalyState->Guard->AddedRanks[10]->SkillAmount; }},
      {Result::INVALID_DATA, [](Data& d) { ++d.UnitArray[1]->TimedStatuses->Statuses[46]->TurnsLeft; }},
      {Result::INVALID_DATA, [](Data& d) { ++d.Mission->CriticalsByUnit[8]; }},
      {Result::INVALID_DATA, [](Data& d) { ++d.BattleLog->TurnLogList[0]->HasSlipDamage; }},
      {Result::INVALID_DATA, [](Data& d) { d.BattleLog->ActionLogList.RemoveAt(0); }},
      {Result::OTHER_BATTLE,
       [](Data& d) {
         ++d.QuestUniqueIdSum;
         WriteCheckNumbers(d);
       }},
  };
  for (int index = 0; auto& [result, change] : cases) {
    EXPECT_EQ(LoadChanged(file, change), result) << "case " << index++;
    EXPECT_EQ(store->HasRecord(), result == Result::SUCCESS);
  }
}

TEST_F(ResumeStoreTest, AFileThatIsCutOrLacksAPartIsRefusedAndTheBattleBeginsAnew) {
  std::string file = FileOfTheSecondTurn(), encrypted = *ReadFile(path);
  for (std::size_t size = 1; size < file.size(); size += file.size() / 20) {
    LocalSaveManager::Save(FileName, file.substr(0, size));
    EXPECT_EQ(Load(), Result::OTHER_VERSION) << size;
    ReplaceFile(path, encrypted.substr(0, size));
    EXPECT_THAT(Load(), testing::AnyOf(Result::NONE, Result::OTHER_VERSION)) << size;
  }
  const std::function<void(Data&)> losses[] = {
      [](Data& d) { d.Mission->HighestRanks = {1, 2}; },
      [](Data& d) { d.UnitArray[1] = nullptr; },
      [](Data& d) { d.UnitArray[0]->ActiveSkillArray = nullptr; },
  };
  for (auto& lose : losses) {
    auto masked = Decode<Data>(file);
    lose(*masked);
    LocalSaveManager::Save(FileName, Encode(masked));
    EXPECT_EQ(Load(), Result::OTHER_VERSION);
  }
  QuestPlay play(*this, {.keepsRecord = true});
  EXPECT_EQ(store->Record()->Turn, 1u);
  EXPECT_FALSE(store->HasUnitRecords());
}

// A number missing in the layout would be neither hidden nor checked.
TEST_F(ResumeStoreTest, EveryNumberIsMaskedButTheTwoThatNeverAre) {
  auto data = Decode<Data>(FileOfTheSecondTurn());
  auto plain = Decode<Data>(Encode(data));
  RecordMasks(quest->QuestId, quest->QuestUniqueId).Remove(*plain);
  std::set<std::string_view> unmasked;
  auto compare = [&](auto& self, const Codec& codec, const void* a, const void* b) -> void {
    for (const CodecField& field : codec.Fields()) {
      auto of = [&](const void* record) { return static_cast<const char*>(record) + codec.OffsetOf(field); };
      auto record = [](const void* at) { return static_cast<const Ref<void>*>(at)->get(); };
      auto records = [](const void* at) { return *static_cast<const Array<Ref<void>>*>(at); };
      const Codec& kind = *field.codec;
      if (kind.kind == WireKind::RECORD) {
        self(self, kind, record(of(a)), record(of(b)));
      } else if (kind.kind == WireKind::ARRAY && kind.element->kind == WireKind::RECORD) {
        for (int i = 0; i < records(of(a)).Count(); ++i)
          self(self, *kind.element, records(of(a))[i].get(), records(of(b))[i].get());
      } else if (std::string bytes = EncodeValue(kind, of(a)); bytes == EncodeValue(kind, of(b))) {
        if (kind.kind != WireKind::TEXT && bytes != "\x90") unmasked.insert(field.name);
      }
    }
  };
  compare(compare, CodecOf<Ref<Data>>::value, data.get(), plain.get());
  EXPECT_THAT(unmasked, ElementsAre("HasSlipDamage", "Unused"));
}

TEST_F(ResumeStoreTest, ABattleGoesOnWhereItCannotBeSaved) {
  std::filesystem::create_directories(path.str() + "/in the way");
  QuestPlay play(*this, {.keepsRecord = true});
  EXPECT_TRUE(play.RunTo(BATTLE_PHASE::TURN_END));
  EXPECT_THAT(complaints, testing::Contains(testing::HasSubstr("can't write")));
  EXPECT_GT(StoredLog().ActionLogList.Count(), 0);
}

TEST_F(ResumeStoreTest, TheTurnLogHasARowForEachUnitAtEachPoint) {
  QuestPlay play(*this, {.keepsRecord = true});
  play.RunTo(BATTLE_PHASE::WAVE_START);
  BaseBattleUnit& first = *QuestPlay::Units().AllUnitList[0];
  first.LowerParamRank(EnumParameterType::ATTACK, 2, 9);
  first.RaiseResistanceRank(EnumAttribute::ICE, 1, 9);
  first.UnitStatus.SetStatusBit(UNIT_STATUS::ST_STUN);
  play.RunTo(BATTLE_PHASE::TURN_END);
  play.RunTo(BATTLE_PHASE::BEFORE_ACTION);

  int unitCount = QuestPlay::Units().AllUnitList.Count();
  std::vector<std::pair<int, int>> timings;  // and turns
  for (int i = 0; i < StoredLog().TurnLogList.Count(); i += unitCount)
    timings.emplace_back(StoredLog().TurnLogList[i]->TurnType, StoredLog().TurnLogList[i]->Turn);
  EXPECT_THAT(timings, ElementsAre(std::pair(2, 1), std::pair(0, 1), std::pair(1, 2), std::pair(0, 2)));
  EXPECT_EQ(StoredLog().TurnLogList[3 * unitCount + QuestPlay::Units().OrderOfTurn[0]]->PlaceInTurn, 1u);
  EXPECT_EQ(StoredLog().TurnLogList[3]->EnemyId, QuestPlay::Units().EnemyList[0]->EnemyId);

  const CommonQuestEndTurnLog& row = *StoredLog().TurnLogList[0];
  EXPECT_THAT((std::array{row.TurnType, row.Wave, row.Turn, row.Team, row.PlaceInTurn}), ElementsAre(2, 1, 1, 1, 0));
  EXPECT_THAT((std::array{row.AttackRank, row.DefenseRank, row.IceResistance}), ElementsAre(98, 100, 101));
  EXPECT_THAT((std::array{row.StatusBits, row.HasQuasiAnomaly}), ElementsAre(65536, 1));
  EXPECT_THAT((std::array{row.MasterRiderId, row.MasterTavrinId, row.EnemyId}),
              ElementsAre("rider_aoi", "★3_homura", ""));
}

TEST_F(ResumeStoreTest, ASettledChoiceIsNeitherAskedForNorLoggedAgain) {
  int actorNo = 0, rows = 0;
  {
    QuestPlay play(*this, ByHand);
    ASSERT_TRUE(play.RunToChoice());
    actorNo = play.Actor().UnitNo;
    BattleCommon::Battle->memoryStone.IsArmed = true;
    play.Choose(*play.Actor().PlainAttack, QuestPlay::Units().EnemyList[0]->UnitNo);
    play.RunTo(BATTLE_PHASE::ACTION_END);
    rows = StoredLog().ActionLogList.Count();
    const CommonQuestEndActionLog& row = *StoredLog().ActionLogList[rows - 1];
    EXPECT_THAT((std::array{row.Count, row.Team, row.AutoType, row.SkillType}), ElementsAre(1, 1, 0, 3));
    EXPECT_EQ(row.MasterSkillId, "たたかう");
  }
  ASSERT_EQ(Load(), Result::SUCCESS);
  SlowView view(1);
  QuestPlay play(*this, {.autoType = AUTO_TYPE::NONE, .view = &view, .keepsRecord = true});
  ASSERT_TRUE(play.RunTo(BATTLE_PHASE::ATTACK_START));
  EXPECT_EQ(play.Actor().UnitNo, actorNo);
  EXPECT_EQ(play.Actor().ChosenSkill, play.Actor().PlainAttack);
  EXPECT_EQ(play.Actor().ChosenTargetNo, 3);
  EXPECT_TRUE(BattleCommon::Battle->memoryStone.IsArmed);
  EXPECT_EQ(StoredLog().ActionLogList.Count(), rows);
  EXPECT_EQ(std::ssize(view.Shown<cue::UnitRestored>()), QuestPlay::Units().AllUnitList.Count());
}

TEST_F(ResumeStoreTest, ASecondChoiceOfOneActionLeavesTheFirstInTheFile) {
  std::string afterTheFirst;
  {
    QuestPlay play(*this, ByHand);
    ASSERT_TRUE(play.RunToChoice());
    BaseBattleUnit& actor = play.Actor();
    actor.SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::ENABLE_MULTI_ACTION);
    play.Choose(*actor.PlainAttack);
    ASSERT_TRUE(play.RunToChoice());
    ASSERT_EQ(actor.ChoicesInAction, 2u);
    afterTheFirst = LocalSaveManager::Load(FileName);
    play.Choose(*actor.PlainAttack);
    play.RunTo(BATTLE_PHASE::ACTION_END);
  }
  EXPECT_TRUE(LocalSaveManager::Load(FileName) == afterTheFirst);
}

TEST_F(ResumeStoreTest, SkillsComeBackOnBothSidesAndWhatDoesNotFitIsPassedOver) {
  std::string file = FileOfTheSecondTurn();
  ASSERT_EQ(LoadChanged(file,
                        [](Data& d) {
                          auto skills = d.UnitArray[3]->ActiveSkillArray;
                          skills[skills.Length() - 1]->HitCount = 4;
                          d.UnitArray[0]->ActiveSkillArray[0]->Id = "forgotten";
                          d.UnitArray[0]->ActiveSkillArray[0]->AddedPower = 5;
                          d.UnitArray[0]->AnomalyState->Anomaly = 11;
                          d.UnitArray[1]->Hp = 99999;
                          d.UnitArray[3]->ActionUsesLeft = Array<int>::OfLength(99);
                          d.SelectedSkillIndex = 99;
                          WriteCheckNumbers(d);
                        }),
            Result::SUCCESS);
  QuestPlay play(*this, {.keepsRecord = true});
  const UnitList& units = QuestPlay::Units().AllUnitList;
  EXPECT_EQ(units[3]->PlainAttack->HitCount, 4u);
  EXPECT_EQ(units[0]->ActiveSkills[0]->AddedPower, 0);
  EXPECT_EQ(units[1]->Hp, units[1]->MaxHp());
  EXPECT_THAT(complaints, ElementsAre("無効な状態異常が設定されています。"));
  EXPECT_TRUE(play.RunTo(BATTLE_PHASE::TURN_END));
}

TEST_F(ResumeStoreTest, ABattleKilledWhileItRetiresGoesOnFromTheBeginOfItsAction) {
  quest->BlockList[0]->HpRate /= 10;
  for (int steps = 10; steps < 100; steps += 12) {
    {
      QuestPlay play(*this, {.keepsRecord = true});
      for (int i = 0; i < steps; ++i) play.Step();
      play.conductor.OnRetireYesButtonClicked();
      ASSERT_TRUE(play.RunTo(BATTLE_PHASE::RETIRE));
      std::string ofTheAction = LocalSaveManager::Load(FileName);
      play.Finish();
      EXPECT_TRUE(LocalSaveManager::Load(FileName) == ofTheAction) << "what it has done would be done again";
      EXPECT_EQ(store->Record()->Turn, std::uint32_t(play.Summary().turn)) << "it is reported";
    }
    ASSERT_EQ(Load(), Result::SUCCESS);
    QuestPlay play(*this, {.keepsRecord = true});
    store->ForgetRecord();
    EXPECT_THAT(play.Finish(), testing::AnyOf(BATTLE_PHASE::CLEAR, BATTLE_PHASE::DEFEAT));
  }
}

TEST_F(ResumeStoreTest, WhatIsStoredAtTheEndLacksTheLastWavesEnemies) {
  quest->BlockList[0]->HpRate = 1;
  for (bool isTutorial : {false, true}) {
    QuestPlay play(*this, {.keepsRecord = true});
    if (isTutorial) {
      state.tutorialStep = static_cast<std::uint32_t>(EnumTutorialStep::STORY_1_4_START);
      play.conductor.SetupTutorial();
    }
    ASSERT_EQ(play.Finish(), BATTLE_PHASE::CLEAR);
    EXPECT_EQ(play.conductor.Report().defeatedEnemies.Count(), 1);
    EXPECT_EQ(store->DefeatedEnemies().Count(), 0) << isTutorial;
  }
}

}  // namespace
}  // namespace velden
