// How far auto laps have advanced the arena's season pass.
#pragma once
#include "engine/motion/animator.h"
#include "engine/ui/input/slider.h"
#include "engine/ui/text_element.h"
#include "frame/sprites/atlas_image.h"

namespace velden {

class SeasonPassProgress : public Component {
 public:
  static constexpr auto PREFAB = "UI/Auto/Prefab/SeasonPassProgress";
  static constexpr auto SpriteNameNormal = "img_battle_arena_seasonPass_emblem0",
                        SpriteNamePremium = "img_battle_arena_seasonPass_emblem1";
  struct Progress {
    std::uint32_t level = 0;
    std::uint32_t levelExp = 0, currentExp = 0;  // what the level needs, and how much of that the player has
    std::uint32_t gainedExp = 0;
    bool isPremium = false;
    bool isComplete = false;  // the last level is reached: the gauge is full
  };

  void Set(const Progress& progress) const;
  void ShowLevelUpMark(bool isShown) const;  // true also restarts its animation

 private:
  Part<TextElement> _levelText{this, "_levelText"}, _gainedPassExpText{this, "_getAllExpText"};
  Part<TextElement> _nextExpText{this, "_nextExpText"};
  Part<Slider> _expBar{this, "_expBar"};
  Part<Animator> _levelUpAnimator{this, "_levelUpObj"};
  Part<AtlasImage> _emblemImage{this, "_emblemImage"};
};

}  // namespace velden
