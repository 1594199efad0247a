// The numbers and words that jump out of a unit when something happens to it.
#pragma once
#include "combat/units/results.h"
#include "engine/objects/random.h"
#include "engine/objects/templates.h"
#include "engine/ui/text_element.h"
#include "frame/sprites/atlas_image.h"

namespace velden {

struct NumberStyle;

// One of them.
class DamageNumber : public Component {
 public:
  void SetUp(const ReceivedHit& hit);
  void SetUp(const HpSpChange& change);
  void SetUp(const UnitWord& word);

  void Play();
  bool HasEnded() const;
  Vector2 Extent() const { return _extent; }  // the room that it takes above the middle of its number

 private:
  void Show(const NumberStyle& style, const String& text);
  void ShowDamage(int damage, ATTRIBUTE_WEAK_TYPE weakType, EnumAttribute attribute, float eventRate);
  void ShowPlate(ATTRIBUTE_WEAK_TYPE weakType, float textWidth);
  void ShowMark(GameObject& mark, float width);

  Part<TextElement> _damageText{this, "_DamageNumTxt"}, _buffText{this, "_BuffTxt"};
  Part<GameObject> _weakTypeBlock{this, "_WeakTypeObj"}, _criticalMark{this, "_CriticalObj"};
  Part<AtlasImage> _weakTypeIcon{this, "_WeakTypeIcon"}, _weakAttributeIcon{this, "_WeakAttributeIcon"};
  Part<AtlasImage> _weakBackImage{this, "_WeakBackImage"}, _anomalyImage{this, "_AnomalyImage"};
  Part<TextElement> _specialAttackUpText{this, "_SpecialAttackUpText"};
  const char* _motion = "";
  Vector2 _extent;
  float _marksWidth = 0;
};

// All of them. Each stays on its unit, and moves up to make room for later ones. They are reused.
class DamageNumbers : public Component {
 public:
  static constexpr float MinAsideX = 37.5f, MinAsideY = 25;

  struct Entrance {
    float delay = 0;       // seconds
    bool isAside = false;  // a little beside the unit, like all hits but the first
  };
  // The caller then calls its SetUp.
  DamageNumber& AddNumber(const BaseBattleUnit& unit, Entrance entrance);
  void DropAll();
  bool HaveAllEnded() const;

  void Created() override;
  void Update() override { DropEnded(); }
  void FollowUnits();

 private:
  struct Number {
    DamageNumber* shown;
    const BaseBattleUnit* unit;
    float delay;
    Vector2 offset;
    Vector2 spot{};                // where its unit was last seen
    float lift = 0, liftGoal = 0;  // above the spot
    bool hasBegun = false;
  };
  DamageNumber* Make();
  void DropEnded();
  void Recycle(const Number& number);

  Template<DamageNumber> _template{this, "_template", "UI/Battle/Prefab/DamageNumber"};
  std::vector<Number> _numbers;  // the oldest first
  std::vector<DamageNumber*> _spare;
  Random _scatter;  // not the world's, from which tutorial battles draw
};

}  // namespace velden
