// Damages the resume file of a battle under way, and plays on with whatever the store still accepts:
//   scripts/build fuzz fuzz_resume && build/fuzz/fuzz_resume -max_total_time=60
// The input is a list of changes, four bytes each: their kind, their place in two bytes, and a value.
#include "battle/testing/quest_play.h"
#include "combat/resume/battle_interruption_manager.h"

namespace velden {
namespace {

std::string IntactFile(ContentGame& game) {
  game.SetParty(game.DrawParty(1, 45));
  game.SetRaid("ember_guardian", 30, 30000);
  QuestPlay play(game, {.keepsRecord = true});
  play.RunTo(BATTLE_PHASE::TURN_END);
  play.RunTo(BATTLE_PHASE::DAMAGE_CALC);
  return LocalSaveManager::Load(BattleCommon::InterruptionFileName);
}

void Damage(std::string& file, const unsigned char* change) {
  std::size_t offset = (change[1] * 256u + change[2]) % file.size();
  auto value = static_cast<char>(change[3]);
  switch (change[0] % 8) {
    case 0:
      file.resize(offset + 1);
      break;
    case 1:
      file.insert(offset, 1, value);
      break;
    case 2:
      file.erase(offset + 1, change[3]);
      break;
    case 3:
      file.insert(offset, file.substr(offset, change[3]));
      break;
    default:
      file[offset] = value;
  }
}

}  // namespace
}  // namespace velden

extern "C" int LLVMFuzzerTestOneInput(const unsigned char* data, std::size_t size) {
  using namespace velden;
  static ContentGame game;
  static const std::string intact = IntactFile(game);
  Log::SetEnabled(false);
  game.complaints.clear();

  std::string file = intact;
  for (std::size_t at = 0; at + 4 <= size; at += 4) Damage(file, data + at);
  LocalSaveManager::Save(BattleCommon::InterruptionFileName, file);
  auto store = BattleInterruptionManager::Instance();
  bool isAccepted = store->LoadStoredBattle(game.quest->QuestId, game.quest->QuestUniqueId) ==
                    BattleInterruptionManager::CHECK_RESULT::SUCCESS;
  if (isAccepted != store->HasRecord() || (file == intact && !isAccepted)) __builtin_trap();
  if (!isAccepted) return 0;

  QuestPlay play(game, {.keepsRecord = true});
  play.RunTo(BATTLE_PHASE::TURN_END);
  store->ForgetRecord();
  play.Finish();
  return 0;
}
