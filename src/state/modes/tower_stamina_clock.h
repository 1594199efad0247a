// The clock of the tower's two staminas: works out their present values and texts from the server's last answer. The
// tower's scenes share one clock; the static members need none.
#pragma once
#include "engine/objects/component.h"
#include "engine/values/string.h"
#include "state/stamina.h"

namespace velden {

class TowerStaminaClock : public Component {
 public:
  static Ptr<TowerStaminaClock> FindOrCreate();

  static std::uint32_t TowerStaminaNow();
  static std::uint32_t RaidStaminaNow();
  static std::uint32_t TowerStaminaAt(std::uint64_t time);  // from the servers' last answer
  static std::uint32_t RaidStaminaAt(std::uint64_t time);

  // "999+" at most, and colored above `maxStamina` unless that is negative.
  static String ShownTowerStamina(std::int64_t stamina, std::int64_t maxStamina);
  static String ShownRaidStamina(std::int64_t stamina, std::int64_t maxStamina, bool isColored);
  static String CountdownText(std::uint64_t time);  // "62:05"

  // Read a stamina's pace first: until then its updates do nothing.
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
