// The battle's call-ins, titles, wipes and fades. Its template is UI/Battle/Prefab/BattleCalls.
#pragma once
#include "battle/staging/screen_part.h"

namespace velden {

class UIBattleCall;
class UIBattleRoundCallManager;

class BattleCalls : public ScreenPart<BattleCalls> {
 public:
  enum class BossEnd { FALLS, IS_SLAIN, ESCAPES, ESCAPES_IN_THE_DARK };
  static BossEnd EndOfBoss();  // of a disaster's, as its quest says

  void On(const cue::TurnCall& call);
  void On(const cue::Timeline& timeline);
  void On(const cue::Moment& moment);
  void On(const cue::ActionMoment& moment);

  void Init() override;
  bool IsBusy(Lane lane) const override;
  void Update() override;

 private:
  void CallBossWave() const;
  void ShowBossDefeat() const;
  void StopCalls() const;

  Ptr<UIBattleRoundCallManager> _ui;
  std::vector<UIBattleCall*> _calls;
};

}  // namespace velden
