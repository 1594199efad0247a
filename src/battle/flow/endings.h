// Wins, defeats and retires, up to what the servers are told.
#pragma once
#include <optional>

#include "battle/flow/waves.h"

namespace velden {

struct BattleReport;
enum class RetireReason : std::int32_t;

// What to tell the servers.
struct BattleEnding {
  std::optional<RetireReason> retireId;  // none: a win, or a raid that was fought to its end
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
  BattleTask PlayDefeat();  // raids use this one and the next, too
  BattleTask PlayDefeatByTurns();

  const std::optional<BattleEnding>& Ending() const { return _ending; }
  void SetEnding(const BattleEnding& ending);
  BattleReport Report() const;  // for the request that ends the battle

 private:
  BattleTask ReportDefeat(RetireReason reason);
  void BeginVictory();
  void ShowWin();
  static void ShowDefeat(const BaseBattleUnit* lastDead);

  BattleSaving& _saving;
  BattleWaves& _waves;
  bool _isLastWaveUnlisted = false;  // its defeated enemies still have to be listed
  std::optional<BattleEnding> _ending;
};

}  // namespace velden
