// The clock of the tower's two staminas: from the server's last word it works out the present values and their texts.
// The scenes of the tower keep one between them; the static members need none.
#pragma once
#include "engine/objects/component.h"
#include "engine/values/string.h"
#include "state/stamina.h"

namespace velden {

class TowerStaminaClock : public Component {
 public:
  static Ptr<TowerStaminaClock> FindOrCreate();  // makes it, unless there is one

  static std::uint32_t TowerStaminaNow();
  static std::uint32_t RaidStaminaNow();
  static std::uint32_t TowerStaminaAt(std::uint64_t time);  // as far as the servers have told
  static std::uint32_t RaidStaminaAt(std::uint64_t time);

  // "999+" at most, and colored above `maxStamina` unless that is negative.
  static String ShownTowerStamina(std::int64_t stamina, std::int64_t maxStamina);
  static String ShownRaidStamina(std::int64_t stamina, std::int64_t maxStamina, bool isColored);
  static String CountdownText(std::uint64_t time);  // "62:05"

  // A stamina is updated once its intervals have been read.
  void ReadTowerPace();
  void ReadRaidPace();
  void UpdateTowerStamina();
  void UpdateRaidStamina();
  void Update() override;

  const String& TowerStaminaText() const { return _tower.value; }  // "98/100"
  const String& TowerStaminaCountdown() const { return _tower.countdown; }
  const String& RaidStaminaText() const { return _raid.value; }
  const String& RaidStaminaCountdown() const { return _raid.countdown; }

 private:
  struct Gauge {
    StaminaPace pace;
    String value = "", countdown = "";
    bool IsRunning() const { return pace.belowMax && pace.fromMax; }
  };
  Gauge _tower, _raid;
};

}  // namespace velden
