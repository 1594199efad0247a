// The battle's camera work: hands the shots to the director, and keeps the last picture of a victory for the result.
#pragma once
#include "battle/staging/screen_part.h"

namespace velden {

class ShotDirector;

class BattleShots : public ScreenPart<BattleShots> {
 public:
  void Init() override;
  void On(const cue::Shot& shot);
  void On(const cue::DamageShot& shot) { On(cue::Shot{SHOT_TYPE::DAMAGE, static_cast<int>(shot.camera)}); }
  void On(const cue::Moment& moment);
  bool IsBusy(Lane lane) const override;
  void LateUpdate() override;
  bool IsShowing(const cue::DamageShot& shot) const {
    return _latest.type == SHOT_TYPE::DAMAGE && _latest.subject == static_cast<int>(shot.camera);
  }
  bool IsYetToBegin() const;
  int BegunCount() const { return _begunCount; }

 private:
  void Begin();
  static constexpr int FramesToAction = 2;  // this one and the next: the action's own shot may come by then
  bool HasShot() const;
  static bool LeadsToAction(const cue::Shot& shot);
  bool IsSoonCutOff(const cue::Shot& shot) const;
  static void TakeWinScreenshot();
  Task SinkBelowHints() const;

  Ptr<ShotDirector> _director;
  cue::Shot _latest{SHOT_TYPE::NONE};
  bool _isPassedOver = false;  // nobody waits for it to begin
  int _framesHeld = 0;         // frames until it begins, unless another shot replaces it
  int _begunCount = 0;
};

}  // namespace velden
