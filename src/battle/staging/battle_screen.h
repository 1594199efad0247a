// The battle's view with a screen. It hands each cue to its parts (screen_part.h). It only shows, and decides nothing.
// The battle's speed is the world's time scale: what runs in game time follows it, and stands still in a pause.
#pragma once
#include <optional>

#include "combat/core/battle_view.h"
#include "engine/objects/game_object.h"
#include "frame/popups/loading_holds.h"

namespace velden {

class BaseBattleUnit;
class BattleScreenPart;

// Where the field's camera shows a unit, in pixels from the screen's lower left (Interface::FromScreen gives an
// element's own units). The points stay still while the unit moves on its place, and may lie outside the screen.
struct UnitSpot {
  Vector2 feet, center, head;
};

class BattleScreen : public Component, public BattleView {
 public:
  // Opens the view for BattleCommon's conductor. Call it before the conductor's settings are chosen. It ends with the
  // scene.
  static BattleScreen& Open();
  static BattleScreen* Current();  // null: no battle is shown

  // None: the unit is hidden or behind the camera, or a staged scene has taken the field's place.
  static std::optional<UnitSpot> SpotOf(const BaseBattleUnit& unit);

  std::optional<TipsHold> tips;  // until the battle opens

  void Show(const Cue& shown) override;
  bool IsBusy(Lane lane) const override;
  void Destroyed() override;

 private:
  bool IsPassedOver(Lane lane) const;
  template <class... Parts>
  void AddParts();

  std::vector<BattleScreenPart*> _parts;
  enum class Haste { NONE, DOUBLE, TOP } _haste{};
  double _lastCueTime = 0;
};

}  // namespace velden
