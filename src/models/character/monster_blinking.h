// Opens and closes a monster's eyelids: the meshes with "lid" in their names.
#pragma once
#include <vector>

#include "engine/objects/game_object.h"
#include "engine/values/enums.h"

namespace velden {

class MonsterBlinking : public Component {
 public:
  // SWITCHING_OBJECT: "lidon" shows shut eyes, "lidoff" open ones. NORMAL: all lids show shut eyes.
  VELDEN_ENUM_IN(Mode, NORMAL, SWITCHING_OBJECT)
  static constexpr float SecondsOpen = 4, SecondsShut = 0.15f;  // the eyes stay open for up to one second more
  static constexpr auto LidOnName = "lidon", LidOffName = "lidoff";

  void Init(bool blinks);
  void LetBlink(bool blinks);  // false: the eyes stay open
  void StartBlinking();
  void HoldLids(bool areShut);             // until they blink again
  void PauseBlink() { _blinking.Stop(); }  // the lids stay as they are
  void ResumeBlink() {
    if (!_isHeld) StartBlinking();
  }

  void Enabled() override { StartBlinking(); }
  void Disabled() override { PauseBlink(); }

 private:
  Task Blink();
  void SetLids(bool areShut) const;

  std::vector<Ptr<GameObject>> _lids;
  Mode _mode = Mode::NORMAL;
  bool _blinks = true, _isHeld = false;
  StartedTask _blinking;
};

}  // namespace velden
