// Whole battles of the content, each drawn from a seed. For many more of them:
//   scripts/build play battle_test && VELDEN_SEEDS=5000 build/play/battle_test --gtest_filter='WholeBattles*'
// VELDEN_FIRST_SEED=N with VELDEN_SEEDS=1 plays the one that failed.
#include <gmock/gmock.h>

#include "api/quest/battle_end.h"
#include "api/quest/battle_logs.h"
#include "api/quest/battle_report.h"
#include "battle/testing/drawn_battle.h"
#include "combat/battle.h"
#include "combat/resume/battle_interruption_manager.h"
#include "combat/rules/battle_missions.h"
#include "engine/testing/side_by_side.h"
#include "net/codec/json.h"

namespace velden {
namespace {

using testing::IsEmpty;

// Everything that the servers and the result screen learn about a battle, except its logs.
struct BattleOutcome {
  PlaySummary summary;
  MissionCounters missions;
  std::string defeats;

  explicit BattleOutcome(const QuestPlay& play)
      : summary(play.Summary()), missions(BattleCommon::Battle->missions.Counters()) {
    for (auto& block : play.conductor.Report().defeatedEnemies) defeats += Encode(block);
  }
};

struct SavedFile {
  std::string bytes;
  BattleOutcome state;
  BATTLE_PHASE phase;  // during which the file was written
};

class WholeBattlesTest : public testing::Test, public ContentGame {
 protected:
  static void ExpectWithinBounds() {
    for (const BaseBattleUnit* unit : QuestPlay::Units().AllUnitList) {
      int hp = unit->Hp, sp = unit->Sp;
      bool isRock = unit->IsEnemy() && AsEnemy(*unit)->IsRock();  // it may explode with HP left
      bool isSound = hp >= 0 && hp <= unit->MaxHp() && (hp == 0 || !unit->IsDead() || isRock) && sp >= 0 &&
                     sp <= unit->MaxSp() && unit->SpAboveMax >= 0;
      ASSERT_TRUE(isSound) << "unit " << unit->UnitNo << " has HP " << hp << " of " << unit->MaxHp() << ", SP " << sp
                           << " of " << unit->MaxSp() << (unit->IsDead() ? ", and is dead" : "");
    }
  }

  static void ExpectNothingThatASaveLoses() {
    for (const BaseBattleUnit* unit : QuestPlay::Units().AllUnitList) {
      bool isStunned = unit->UnitStatus.HasStatusBit(UNIT_STATUS::ST_STUN);
      EXPECT_FALSE(unit->HasPendingResults()) << unit->UnitNo;
      EXPECT_TRUE(unit->Hits.empty()) << unit->UnitNo;
      EXPECT_EQ(unit->IsStunned, isStunned) << unit->UnitNo;
      EXPECT_EQ(unit->WillBeStunned, isStunned) << unit->UnitNo;
      EXPECT_FALSE(unit->WillRise) << unit->UnitNo;
      EXPECT_FALSE(unit->HasJustRisen) << unit->UnitNo;
      EXPECT_FALSE(unit->HasNewAnomaly) << unit->UnitNo;
    }
  }

  // The next file that the battle writes, which is removed from the disk. None: it ended without one.
  std::optional<SavedFile> PlayToSave(QuestPlay& play) {
    for (BATTLE_PHASE phase = play.conductor.Phase();; play.Advance()) {
      if (std::filesystem::exists(_file)) {
        SavedFile saved{LocalSaveManager::Load(BattleCommon::InterruptionFileName), BattleOutcome(play), phase};
        std::filesystem::remove(_file);
        return saved;
      }
      if (play.conductor.Ending()) return std::nullopt;
      phase = play.conductor.Phase();
    }
  }

  static void ExpectAlike(const BattleOutcome& resumed, const BattleOutcome& unbroken) {
    EXPECT_EQ(resumed.summary.ending, unbroken.summary.ending);
    EXPECT_EQ(resumed.summary.wave, unbroken.summary.wave);
    EXPECT_EQ(resumed.summary.turn, unbroken.summary.turn);
    EXPECT_EQ(resumed.summary.randomState, unbroken.summary.randomState);
    ASSERT_EQ(resumed.summary.units.size(), unbroken.summary.units.size());
    for (std::size_t i = 0; i < resumed.summary.units.size(); ++i)
      EXPECT_TRUE(resumed.summary.units[i] == unbroken.summary.units[i]) << "unit " << i << " of the list";
    EXPECT_TRUE(resumed.missions == unbroken.missions);
    EXPECT_TRUE(resumed.defeats == unbroken.defeats);
  }

  std::string FirstDifference(const std::string& file, const std::string& expected) const {
    auto asText = [&](const std::string& bytes) {
      auto data = Decode<BattleInterruptionData>(bytes);
      RecordMasks(quest->QuestId, quest->QuestUniqueId).Remove(*data);
      return EncodeJson(data);
    };
    std::string a = asText(file), b = asText(expected);
    std::size_t from = std::max<std::ptrdiff_t>(std::ranges::mismatch(a, b).in1 - a.begin() - 200, 0);
    return "the next file has\n" + a.substr(from, 240) + "\nfor\n" + b.substr(from, 240);
  }

  // The next file and its logs must equal those of the uninterrupted battle. From then on, it plays without the store,
  // for speed.
  void ExpectResumesAlike(int seed, const std::vector<SavedFile>& saves, std::size_t from, const BattleOutcome& end) {
    SCOPED_TRACE(
        Format("resumed from save {0} of {1}, written in {2}", from, saves.size(), ToText(saves[from].phase)).str());
    PlayOptions options = DrawnBattle(seed).options;
    options.keepsRecord = true;
    LocalSaveManager::Save(BattleCommon::InterruptionFileName, saves[from].bytes);
    ASSERT_EQ(_store->LoadStoredBattle(quest->QuestId, quest->QuestUniqueId),
              BattleInterruptionManager::CHECK_RESULT::SUCCESS);
    std::filesystem::remove(_file);

    QuestPlay play(*this, options);
    std::optional<SavedFile> next = PlayToSave(play);
    ASSERT_TRUE(next);
    const SavedFile& expected = saves[std::min(from + 1, saves.size() - 1)];
    ExpectAlike(next->state, expected.state);
    if (from + 1 < saves.size())
      EXPECT_TRUE(next->bytes == expected.bytes) << FirstDifference(next->bytes, expected.bytes);
    if (play.conductor.Ending()) EXPECT_TRUE(Encode(play.conductor.Report().resume->BattleLog) == _finalLog);
    _store->ForgetRecord();
    play.Finish();
    ExpectAlike(BattleOutcome(play), end);
  }

  void ExpectEverySaveResumesAlike(int seed) {
    std::vector<SavedFile> saves;
    std::optional<BattleOutcome> end;
    DrawnBattle drawn(seed);
    SCOPED_TRACE(drawn.name);
    drawn.options.keepsRecord = true;
    {
      QuestPlay play(*this, drawn.options);
      while (auto saved = PlayToSave(play)) saves.push_back(std::move(*saved));
      end.emplace(play);
      _finalLog = Encode(play.conductor.Report().resume->BattleLog);
    }
    ASSERT_GE(saves.size(), 2u);
    for (std::size_t from = 0; from < saves.size() && !HasFailure(); ++from)
      ExpectResumesAlike(seed, saves, from, *end);
    saveCount += saves.size();
  }

  std::size_t saveCount = 0;

 private:
  Ptr<BattleInterruptionManager> _store = BattleInterruptionManager::Instance();
  std::string _file = (Platform::Current().paths.persistent + "/" + BattleCommon::InterruptionFileName).str();
  std::string _finalLog;
};

TEST_F(WholeBattlesTest, EndWithinBoundsAndWithoutComplaint) {
  struct Course {
    BATTLE_PHASE ending;
    int actions;
    std::uint32_t stones;
  };
  std::vector<int> seeds = DrawnBattle::Seeds(4 * DrawnBattle::KindCount());
  auto courses = SideBySide<Course>(static_cast<int>(seeds.size()), [&](int i) {
    DrawnBattle drawn(seeds[i]);
    SCOPED_TRACE(drawn.name);
    QuestPlay play(*this, drawn.options);
    while (!play.conductor.Ending() && !HasFailure()) {
      BATTLE_PHASE before = play.conductor.Phase();
      play.Advance();
      if (play.conductor.Phase() == before || play.actionCount == 0) continue;
      ExpectWithinBounds();
      if (play.conductor.Phase() == BATTLE_PHASE::BEFORE_ACTION) ExpectNothingThatASaveLoses();
    }
    EXPECT_THAT(std::exchange(complaints, {}), IsEmpty());
    return Course{play.conductor.Phase(), play.actionCount, play.conductor.GetBattle().missions.MemoryStoneUses};
  });
  std::map<BATTLE_PHASE, int> endings;
  int actions = 0;
  std::uint32_t stones = 0;
  for (const Course& course : courses) {
    ++endings[course.ending];
    actions += course.actions;
    stones += course.stones;
  }
  RecordProperty("actions", actions);
  EXPECT_GT(endings[BATTLE_PHASE::CLEAR], 0);
  EXPECT_GT(endings[BATTLE_PHASE::DEFEAT], 0);
  EXPECT_GT(stones, 0u);
}

TEST_F(WholeBattlesTest, ResumedAtAnySaveEndAsTheUnbrokenOnes) {
  for (int seed : DrawnBattle::Seeds(/*usual=*/5, /*stride=*/13)) {
    ExpectEverySaveResumesAlike(seed);
    EXPECT_THAT(complaints, IsEmpty());
    if (HasFailure()) return;
  }
  RecordProperty("saves", saveCount);
}

}  // namespace
}  // namespace velden
