// The win, the defeats and the retire, up to the word to the servers.
#pragma once
#include <optional>

#include "battle/flow/waves.h"

namespace velden {

struct BattleReport;
enum class RetireReason : std::int32_t;

// What the servers are to be told.
struct BattleEnding {
  std::optional<RetireReason> retireId;  // none: the end request, of a win or of any fought-out raid
  bool takesScreenshot = false;
};

class BattleEndings : public BattlePart {
 public:
  BattleEndings(BattleCourse& course, BattleSaving& saving, BattleWaves& waves)
      : BattlePart(course), _saving(saving), _waves(waves) {}

  BattleTask PlayLastFall();
  BattleTask PlayDisasterBossDefeat();
  BattleTask PlayClear();
  BattleTask Retire();
  BattleTask PlayDefeat();  // this and the next are for raids, too
  BattleTask PlayDefeatByTurns();

  const std::optional<BattleEnding>& Ending() const { return _ending; }
  void SetEnding(const BattleEnding& ending);
  BattleReport Report() const;  // for the logs of its request

 private:
  BattleTask ReportDefeat(RetireReason reason);
  void BeginVictory();
  void ShowWin();
  static void ShowDefeat(const BaseBattleUnit* lastDead);

  BattleSaving& _saving;
  BattleWaves& _waves;
  bool _isLastWaveUnlisted = false;  // its defeated enemies are yet to be listed
  std::optional<BattleEnding> _ending;
};

}  // namespace velden
