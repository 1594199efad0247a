// The icons of a unit's ranks and statuses: one of them, and the row on a unit's panel.
#pragma once
#include "battle/hud/battle_icons.h"
#include "battle/hud/unscaled_animations.h"
#include "engine/ui/canvas.h"
#include "frame/sprites/atlas_image.h"

namespace velden {

// Its template is UI/Battle/Prefab/StatusIcon.
class StatusIcon : public SteadyPaceComponent {
 public:
  static constexpr float StunFillSpeed = 0.5f;  // part of the stun gauge per second

  // With `blinksBeforeEnd` it blinks in its last two turns.
  void ShowStatus(const BattleIcons::StatusIconLook& look, bool blinksBeforeEnd);
  void Clear();
  void FillStunGauge() { _isStunFilling = _currentStunSlider->fillAmount < _stunTarget; }
  bool IsStunGaugeStill() const { return !_isStunFilling || !IsActive(); }

  void Created() override;
  void Enabled() override;
  void Update() override;

 private:
  void UpdateStunGauge();

  Part<AtlasImage> _statusIcon{this, "_StatusIcon"}, _rankNumIcon{this, "_RankNumIcon"};
  Part<GameObject> _stunGauge{this, "_stunGauge"};
  Part<Image> _currentStunSlider{this, "_CurrentStunSlider"};
  const char* _blink = "Stay";
  float _stunTarget = 0;  // the share that the stun gauge fills up to
  bool _isStunFilling = false;
};

// Icons that don't fit the row make a second page, and the two take turns. Icons beyond that are not shown.
class StatusIconRow : public Component {
 public:
  static constexpr int PageCount = 2;
  static constexpr float PageSeconds = 2, FadeSeconds = 0.15f;  // real seconds

  void ShowStatusesOf(const BaseBattleUnit& unit);
  void FillStunGauge();  // by the unit's PendingStun
  bool IsStunGaugeStill() const { return _slots[0]->IsStunGaugeStill(); }
  void Enabled() override { ShowPage(0); }
  void Update() override;

 private:
  void ShowPage(int page);

  PartList<StatusIcon> _slots{this, "_buffIconList", 1};
  std::vector<BattleIcons::StatusIconLook> _icons;
  int _page = 0;
  float _shownSeconds = 0;
};

}  // namespace velden
