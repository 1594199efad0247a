// Saves the battle in the resume store as it goes, and resumes it from there. A battle without a record isn't saved.
//
// A file holds the battle as it was when an action began, and the choice made since, if any. A resumed battle replays
// that action from its beginning, with the same draws.
#pragma once
#include <optional>

#include "battle/flow/course.h"

namespace velden {

class BattleInterruptionManager;
struct BattleInterruptionData;
enum class TURN_TIMING_ID : std::int32_t;

class BattleSaving : public BattlePart {
 public:
  using BattlePart::BattlePart;

  bool isResumed = false;
  bool isFreshlyResumed = false;  // until the next action begins: what the record already holds isn't done again

  void Setup();                                    // resumes from the store's record, or begins one
  void Delete();                                   // the record and its file
  void Forget();                                   // drops the record, but leaves the file
  Ref<BattleInterruptionData> StoredData() const;  // with plain numbers; null: none

  void BeginWave();                   // makes new records for its units
  void Save(bool writesFile = true);  // the battle as it stands
  void SaveChoice(const BaseBattleUnit& unit);
  void LogTurn(TURN_TIMING_ID timing);
  void LogAction(BaseBattleUnit& unit);

  void ResumeUnits();
  void ResumeOrder();  // in which the units act in this turn
  struct StoredChoice {
    int skillIndex = 0;
    std::optional<int> targetNo;  // none: it was drawn, and is drawn again
    AUTO_TYPE autoType{};         // with which it was drawn
    bool usesStone = false;
  };
  std::optional<StoredChoice> TakeChoice(const BaseBattleUnit& unit);  // none, except for the replayed action

 private:
  bool HasRecord(const char* traceText) const;
  void BeginRecord();
  void Resume();

  Ptr<BattleInterruptionManager> _store;  // null: the battle is not stored
  bool _hasStoredChoice = false;
};

}  // namespace velden
