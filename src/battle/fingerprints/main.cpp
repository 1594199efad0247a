// battles COUNT: prints a fingerprint for each of COUNT drawn battles, quests and raids of all kinds. It changes with
// every cue, draw and result, also those of the battle when resumed. scripts/battles compares fingerprints.
#include <gtest/gtest.h>

#include <cstdio>
#include <cstdlib>

#include "api/quest/battle_logs.h"
#include "api/quest/battle_report.h"
#include "battle/testing/drawn_battle.h"
#include "combat/resume/battle_interruption_manager.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/passive_skill.h"
#include "engine/objects/log_print.h"
#include "engine/testing/side_by_side.h"
#include "net/codec/fields.h"

namespace velden {
namespace {

class Fingerprint {
 public:
  std::uint64_t number = 0xCBF29CE484222325;

  void AddBytes(std::string_view bytes) {
    for (char c : bytes) number = (number ^ static_cast<unsigned char>(c)) * 0x100000001B3;
  }

  // Units, skills and effects count by their names, records by their fields.
  template <class T>
  void Add(const T& value) {
    if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>)
      AddBytes({reinterpret_cast<const char*>(&value), sizeof(value)});
    else if constexpr (std::is_pointer_v<T>)
      value ? Add(*value) : Add('-');
    else if constexpr (std::is_base_of_v<BaseBattleUnit, T>)
      Add(value.UnitNo);
    else if constexpr (requires { value.view(); })
      AddBytes(value.view());
    else if constexpr (requires { value.Id.view(); })
      AddBytes(value.Id.view());
    else if constexpr (requires { value.begin(); })
      for (const auto& item : value) Add(item);
    else
      fields::Visit<T, FieldsOf<T>>()(*this, value);
  }

 private:
  template <class T>
  struct FieldsOf {
    template <auto&... Fields>
    static constexpr auto Of() {
      return [](Fingerprint& fingerprint, const T& value) {
        auto in = [&]<class F>(const F& field) -> const F& {
          auto offset = reinterpret_cast<const char*>(&field) - reinterpret_cast<const char*>(&fields::sample<T>.value);
          return *reinterpret_cast<const F*>(reinterpret_cast<const char*>(&value) + offset);
        };
        (fingerprint.Add(in(Fields)), ...);
      };
    }
  };
};

class FingerprintingView : public SlowView {
 public:
  FingerprintingView(int seed, Fingerprint& fingerprint) : SlowView(seed), _fingerprint(fingerprint) {}
  void Show(const Cue& shown) override {
    if (!DependsOnThePlayersHaste(shown)) {
      _fingerprint.Add(shown.index());
      std::visit([&](const auto& cue) { _fingerprint.Add(cue); }, static_cast<const AnyCue&>(shown));
    }
    SlowView::Show(shown);
    cues.clear();
  }

 private:
  // These cues come with the shot of the choice, unless the player has chosen before it begins.
  static bool DependsOnThePlayersHaste(const Cue& shown) {
    auto* moment = std::get_if<cue::Moment>(&shown);
    auto* voice = std::get_if<cue::RiderVoice>(&shown);
    return (moment && moment->kind == cue::Moment::COMMAND_SHOWN) ||
           (voice && voice->number == cue::RiderVoice::MY_TURN);
  }

  Fingerprint& _fingerprint;
};

template <class Status>
void DropInactiveEnd(Array<Status>& statuses) {
  int count = statuses.Length();
  while (count && !statuses[count - 1]->IsActive) --count;
  statuses = Array<Status>(typename Array<Status>::Items(statuses.data(), statuses.data() + count));
}

// Leaves out statuses that no unit has, so that a new kind of status alone doesn't change any fingerprint.
std::string EncodedForComparing(const Ref<BattleInterruptionData>& stored) {
  auto record = Decode<BattleInterruptionData>(Encode(stored));
  record->Version = record->CheckNumber = 0;
  for (auto& unit : record->UnitArray) {
    DropInactiveEnd(unit->TimedStatuses->Statuses);
    DropInactiveEnd(unit->IndividualStatuses->Statuses);
  }
  return Encode(record);
}

// What the servers get contains all logs, units and counters.
void AddResult(Fingerprint& fingerprint, const QuestPlay& play) {
  PlaySummary summary = play.Summary();
  fingerprint.Add(summary.ending);
  fingerprint.Add(summary.randomState);
  for (const UnitSavedState& unit : summary.units) {
    fingerprint.Add(unit.Hp);
    fingerprint.Add(unit.Sp);
  }
  if (auto resume = play.conductor.Report().resume) fingerprint.AddBytes(EncodedForComparing(resume));
}

// Played once without a screen, and once with one and a store, from which it is resumed after a few actions.
std::uint64_t FingerprintOf(const ContentGame& game, int seed) {
  TemporaryHome home;  // battles that run side by side each have their own store
  std::filesystem::create_directory(LocalSaveManager::SavePath().str());
  Fingerprint fingerprint;
  DrawnBattle plain(seed);
  {
    QuestPlay play(plain.options);
    play.Finish();
    AddResult(fingerprint, play);
  }
  auto store = BattleInterruptionManager::Instance();
  FingerprintingView view(seed, fingerprint);
  for (int actionLimit : {1 + seed % 11, 0}) {  // 0: resumed, and played to the end
    PlayOptions options = DrawnBattle(seed).options;
    options.view = &view;
    options.keepsRecord = true;
    if (actionLimit == 0) store->LoadStoredBattle(game.quest->QuestId, game.quest->QuestUniqueId);
    QuestPlay play(options);
    while (!play.conductor.Ending() && (actionLimit == 0 || play.actionCount < actionLimit)) play.Advance();
    AddResult(fingerprint, play);
    if (!play.conductor.Ending()) continue;
    play.conductor.DeleteRecord();
    break;
  }
  return fingerprint.number;
}

}  // namespace
}  // namespace velden

int main(int count, char** arguments) {
  using namespace velden;
  SetLogPrinted(false);
  ContentGame game;
  int battles = count > 1 ? std::atoi(arguments[1]) : 500;
  auto fingerprints = SideBySide<std::uint64_t>(battles, [&](int seed) { return FingerprintOf(game, seed); });
  for (int seed = 0; seed < battles; ++seed)
    std::printf("%016llx  %s\n", static_cast<unsigned long long>(fingerprints[seed]), DrawnBattle(seed).name.c_str());
  return testing::UnitTest::GetInstance()->ad_hoc_test_result().Failed();  // failures in the workers count here
}
