// Small parts that show one fact each. Their templates lie in UI/Parts/Prefab.
#pragma once
#include "engine/objects/game_object.h"
#include "engine/ui/input/slider.h"
#include "engine/ui/text_element.h"

namespace velden {

// The boss's HP after the last raid battle, and behind it what the battle took.
class RaidBossGauge : public Component {
 public:
  void Init();
  void Created() override { Init(); }

 private:
  Part<Slider> _hpSliderFront{this, "_hpSliderFront"}, _hpSliderBefore{this, "_hpSliderBefore"};
  Part<TextElement> _hpText{this, "_hpText"};
};

class NameRateRow : public Component {
 public:
  void Set(const String& name, const String& rate);

 private:
  Part<TextElement> _nameText{this, "_nameText"}, _chanceText{this, "_probText"};
};

// Holds the player whom its owner may block. It takes no touches itself.
class PersonToBlock : public Component {
 public:
  void Set(const String& friendId, std::uint32_t relation, Action<std::uint32_t> onFinished);

  String friendId = "";
  std::uint32_t Relation = 0;  // EnumRelation
  Action<std::uint32_t> OnFinished;
};

}  // namespace velden
