// The player's experience on a result screen: the gauge that counts it up, and the popup for a new level.
#pragma once
#include "engine/ui/input/slider.h"
#include "engine/ui/text_element.h"
#include "frame/screens/staging.h"
#include "sound/players/stream_player.h"

namespace velden {

struct QuestGains;

std::uint32_t ExpToReachLevel(std::uint32_t level);

// Its template is UI/QuestCommon/Prefab/ExpGauge.
class ResultExpGauge : public Component {
 public:
  void Set(const QuestGains& gains);  // shows the state before the play
  Task CountUp(Ptr<Staging> staging);

 private:
  void ShowLevel(std::uint32_t level);
  void ShowExp(std::uint32_t total, std::uint32_t gained) const;
  void PopLevelUp() const;

  Part<TextElement> _levelText{this, "_lvText"}, _gainedExpText{this, "_getExpText"};
  Part<TextElement> _nextLevelUpExpText{this, "_nextLvupExpText"};
  Part<Slider> _expSlider{this, "_expSlider"};
  Part<Animator> _levelUpIconAnimator{this, "_lvupIconAnimator"};

  std::uint32_t _shownLevel = 0, _nextLevelTotal = 0;
  std::uint32_t _expBefore = 0, _gainedExp = 0, _levelAfter = 0, _expAfter = 0;
};

// Its template is UI/QuestCommon/Prefab/LevelUpPopup, which begins switched off.
class ResultLevelUpPopup : public Component {
 public:
  void Set(const QuestGains& gains) const;
  Task Show(Ptr<Staging> staging);  // ends when a tap has closed it

 private:
  Part<TextElement> _newLevelText{this, "_newLvText"};
  Part<TextElement> _beforeLevelText{this, "_beforeLvText"}, _afterLevelText{this, "_afterLvText"};
  Part<TextElement> _beforeStaminaText{this, "_beforeStaminaText"}, _afterStaminaText{this, "_afterStaminaText"};
  Part<GameObject> _maxStaminaBlock{this, "_maxStaminaObj"};
  Part<TextElement> _beforeMaxStaminaText{this, "_beforeMaxStaminaText"};
  Part<TextElement> _afterMaxStaminaText{this, "_afterMaxStaminaText"};
  Part<StreamPlayer> _jingle{this, "BattleResultSndObj"};
};

}  // namespace velden
