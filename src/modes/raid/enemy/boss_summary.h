// A guardian dragon after a battle: its HP, and behind it what the battle took.
#pragma once
#include "engine/ui/input/slider.h"
#include "engine/ui/text_element.h"

namespace velden {

struct CommonRaidBossInfo;
struct OutputRaidBattleEnd;

class RaidBossSummary : public Component {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/RaidBossSummary";
  void Set(const CommonRaidBossInfo& boss, const OutputRaidBattleEnd& battle) const;

 private:
  Part<TextElement> _bossName{this, "bossName"}, _bossLevel{this, "bossLv"}, _enemyHpText{this, "_enemyHpText"};
  Part<Slider> _enemyHpSliderFront{this, "_enemyHpSliderFront"}, _enemyHpSliderBefore{this, "_enemyHpSliderBefore"};
};

}  // namespace velden
