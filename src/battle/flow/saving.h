// The battle in the resume store: what is kept of it as it goes, and how it is taken up again. A battle without a
// record isn't saved.
//
// A file holds the battle as it was when an action began, and perhaps the choice that was then made. A resumed battle
// plays that action again from its beginning, with the same draws.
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
  bool isFreshlyResumed = false;  // resumed, and no action has begun since: what the record holds is not done again

  void Setup();                                    // takes up the store's record, or begins one
  void Delete();                                   // the record and its file
  void Forget();                                   // drops the record, but leaves the file
  Ref<BattleInterruptionData> StoredData() const;  // with plain numbers; null: none

  void BeginWave();                   // new records for its units
  void Save(bool writesFile = true);  // the battle as it stands
  void SaveChoice(const BaseBattleUnit& unit);
  void LogTurn(TURN_TIMING_ID timing);
  void LogAction(BaseBattleUnit& unit);

  void ResumeUnits();
  void ResumeOrder();  // of the turn
  struct StoredChoice {
    int skillIndex = 0;
    std::optional<int> targetNo;  // none: it was drawn, and is drawn again
    AUTO_TYPE autoType{};         // by which it was drawn
    bool usesStone = false;
  };
  std::optional<StoredChoice> TakeChoice(const BaseBattleUnit& unit);  // none but for the action that is played again

 private:
  bool HasRecord(const char* traceText) const;  // `traceText` is for the trace
  void BeginRecord();
  void Resume();

  Ptr<BattleInterruptionManager> _store;  // null: the battle is not stored
  bool _hasStoredChoice = false;
};

}  // namespace velden
