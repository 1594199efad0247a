// The three kinds of cards on the loading screen.
#pragma once
#include "engine/motion/animator.h"
#include "engine/ui/image.h"
#include "frame/tips/special_rule_row.h"

namespace velden {

enum class EnumQuestCategory : std::int32_t;
enum class EnumHomeTipsType : std::int32_t;

// A rider, a tavrin or a city, with its picture. If the tables lack it, only the message is shown.
class LargeTipCard : public Component {
 public:
  void Set(EnumHomeTipsType tipsType, const String& tipsParam, const String& message);
  void UnloadResource();

 private:
  void SetCity(const String& cityId);
  void SetTavrin(const String& speciesId);
  void SetRider(const String& personId);
  void LoadPicture(Ptr<Image> image);
  void ShowSlotOf(const GameObject* content);  // null: none

  Part<Animator> _modalAnimator{this, "_modalAnimator"};
  Part<TextElement> _labelText{this, "_labelText"}, _messageText{this, "_messageText"},
      _voiceActorText{this, "_cvText"};
  Part<GameObject> _riderPlace{this, "_riderTransform"};
  Part<Image> _monsterImage{this, "_monsterImage"}, _cityImage{this, "_cityImage"};
  String _resourcePath = "";
};

// A hint, or a piece of the world's lore.
class SmallTipCard : public Component {
 public:
  void Set(EnumHomeTipsType tipsType, const String& message);

 private:
  Part<Animator> _modalAnimator{this, "_modalAnimator"};
  Part<TextElement> _labelText{this, "_labelText"}, _messageText{this, "_messageText"};
};

// The special rules of the battle that is being loaded.
class RegulationTipCard : public Component {
 public:
  static constexpr int MostRules = 5;
  void Set(EnumQuestCategory category, const String& ruleSetId);

 private:
  Part<Animator> _modalAnimator{this, "_modalAnimator"};
  Part<TextElement> _labelText{this, "_labelText"};
  PartList<SpecialRuleRow> _rules{this, "_ruleList", MostRules};
};

}  // namespace velden
