// The attributes and roles of a tag's rider and tavrin, and the bonus that a tower grants to them.
#pragma once
#include "basics/id.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text_element.h"
#include "frame/sprites/atlas_image.h"

namespace velden {

// One attribute or role. Its template says whether it has a word, and tells a bonus as a rate or by shining.
class TypeIcon : public Component {
 public:
  // Formerly ATTR_BOUNS_RATE.
  static constexpr std::uint32_t NoBonus = 10000;
  void Set(const String& spriteName, const String& word, std::uint32_t bonusRate) const;
  void SetAttribute(std::uint32_t attribute, std::uint32_t bonusRate = 0) const;
  void SetRole(std::uint32_t role, std::uint32_t bonusRate = 0) const;

 private:
  Layout<AtlasImage> _icon{this, "_icon"};
  Optional<TextElement> _wordText{this, "_wordText"}, _bonusText{this, "_bonusText"};
  Optional<GameObject> _shine{this, "_shine"};
};

// The four icons and the bonus in force.
class TagTypes : public Component {
 public:
  // Both take effect with the next fill. Rates are per 10,000.
  void SetBonuses(std::uint32_t attrType, std::uint32_t attrRate, std::uint32_t roleType, std::uint32_t roleRate);
  void SetTowerBonus(const String& towerId);  // no tower, or one without rates, changes nothing

 protected:
  // Fills the sides that are set. The panel is invisible where both are empty texts, or a category is unknown.
  void SetTypes(const String& riderCategoryId, const String& tavrinCategoryId) const;

  Layout<GameObject> _riderBlock{this, "_riderBlock"}, _tavrinBlock{this, "_tavrinBlock"};

 private:
  template <class Categories>
  bool SetSide(const String& categoryId, const TypeIcon& attrIcon, const TypeIcon& roleIcon) const;

  Layout<CanvasGroup> _canvasGroup{this, "_canvasGroup"};
  Layout<TypeIcon> _riderAttrIcon{this, "_riderAttrIcon"}, _riderRoleIcon{this, "_riderRoleIcon"};
  Layout<TypeIcon> _tavrinAttrIcon{this, "_tavrinAttrIcon"}, _tavrinRoleIcon{this, "_tavrinRoleIcon"};
  std::uint32_t _attrBonusType = 0, _attrBonusRate = 0, _roleBonusType = 0, _roleBonusRate = 0;
};

// The attribute and the role that a tower favors. Formerly UiParts117Controller.
class TowerAbilityRate : public Component {
 public:
  void Set(const String& towerAbilityRateId);  // without a row of this id it is invisible
  static String GainText(std::uint32_t rate);  // of a rate per 10,000: "+20%"

 private:
  Layout<CanvasGroup> _canvasGroup{this, "_canvasGroup"};
  Layout<TextElement> _paramBonusText{this, "_paramBonusText"};
  Layout<TypeIcon> _attrIcon{this, "_attrIcon"}, _roleIcon{this, "_roleIcon"};
};

// With words and rates. Its template is UI/Parts/Prefab/TypePanel: 290 by 96, a line for each side. Formerly
// Package100Controller.
class TypePanel : public TagTypes {
 public:
  void Set(const String& riderCategoryId, const String& tavrinCategoryId) const;  // a missing side is "" or NoId
  void HideTavrin() const;  // not even the line of a missing tavrin

 private:
  Layout<GameObject> _tavrinBlank{this, "_tavrinBlank"};
};

// With levels, on a raid's party plate. Formerly Package169Controller.
class TypeIndicator : public TagTypes {
 public:
  void Set(std::uint32_t riderLevel, std::uint32_t tavrinLevel, const String& riderCategoryId,
           const String& tavrinCategoryId) const;

 private:
  Layout<TextElement> _riderLevelText{this, "_riderLevelText"}, _tavrinLevelText{this, "_tavrinLevelText"};
};

}  // namespace velden
