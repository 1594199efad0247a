// Damages the resume file of a battle under way, and plays on with whatever the store still accepts:
//   scripts/build fuzz fuzz_resume && build/fuzz/fuzz_resume -max_total_time=60
// The input is a row of changes, four bytes each: their kind, their place in two bytes, and a value.
#include "battle/testing/quest_play.h"
#include "combat/resume/battle_interruption_manager.h"

namespace velden {
namespace {

std::string SoundFile(ContentGame& game) {
  game.SetParty(game.DrawParty(1, 45));
  game.SetRaid("ember_guardian", 30, 30000);
  QuestPlay play(game, {.isStored = true});
  play.RunTo(BATTLE_PHASE::TURN_END);
  play.RunTo(BATTLE_PHASE::DAMAGE_CALC);
  return LocalSaveManager::Load(BattleCommon::InterruptionDataName);
}

void Damage(std::string& file, const unsigned char* change) {
  std::size_t place = (change[1] * 256u + change[2]) % file.size();
  auto value = static_cast<char>(change[3]);
  switch (change[0] % 8) {
    case 0:
      file.resize(place + 1);
      break;
    case 1:
      file.insert(place, 1, value);
      break;
    case 2:
      file.erase(place + 1, change[3]);
      break;
    case 3:
      file.insert(place, file.substr(place, change[3]));
      break;
    default:
      file[place] = value;
  }
}

}  // namespace
}  // namespace velden

extern "C" int LLVMFuzzerTestOneInput(const unsigned char* data, std::size_t size) {
  using namespace velden;
  static ContentGame game;
  static const std::string sound = SoundFile(game);
  Log::SetEnabled(false);
  game.complaints.clear();

  std::string file = sound;
  for (std::size_t at = 0; at + 4 <= size; at += 4) Damage(file, data + at);
  LocalSaveManager::Save(BattleCommon::InterruptionDataName, file);
  auto store = BattleInterruptionManager::Instance();
  bool isAccepted = store->LoadStoredBattle(game.quest->QuestId, game.quest->QuestUniqueId) ==
                    BattleInterruptionManager::CHECK_RESULT::SUCCESS;
  if (isAccepted != store->HasRecord() || (file == sound && !isAccepted)) __builtin_trap();
  if (!isAccepted) return 0;

  QuestPlay play(game, {.isStored = true});
  play.RunTo(BATTLE_PHASE::TURN_END);
  store->ForgetRecord();
  play.Finish();
  return 0;
}
