// The attributes and roles of a tag's rider and tavrin, and the bonus that a tower grants to them.
#pragma once
#include "basics/id.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text_element.h"
#include "frame/sprites/atlas_image.h"

namespace velden {

// The icon of one attribute or role. Its template decides whether there is a word beside it, and whether a bonus
// is shown as a percentage or by a shine.
class TypeIcon : public Component {
 public:
  // All rates are per 10,000. Only a rate above this one shows a bonus.
  static constexpr std::uint32_t UnchangedRate = 10000;
  void Set(const String& spriteName, const String& word, std::uint32_t bonusRate) const;
  void SetAttribute(std::uint32_t attribute, std::uint32_t bonusRate = 0) const;
  void SetRole(std::uint32_t role, std::uint32_t bonusRate = 0) const;

 private:
  Part<AtlasImage> _icon{this, "_icon"};
  OptionalPart<TextElement> _wordText{this, "_wordText"}, _bonusText{this, "_bonusText"};
  OptionalPart<GameObject> _shine{this, "_shine"};
};

// The four icons and the bonus in force.
class TagTypes : public Component {
 public:
  // Both take effect when the types are set the next time.
  void SetBonuses(std::uint32_t attribute, std::uint32_t attributeRate, std::uint32_t role, std::uint32_t roleRate);
  void SetTowerBonus(const String& towerId);  // no tower, or one without rates, changes nothing

 protected:
  // Shows the sides that have an id. The panel is invisible if both are empty texts, or if an id is unknown.
  void SetTypes(const String& personId, const String& speciesId) const;

  Part<GameObject> _riderBlock{this, "_riderBlock"}, _tavrinBlock{this, "_tavrinBlock"};

 private:
  template <class Table>
  bool SetSide(const String& personOrSpeciesId, const TypeIcon& attributeIcon, const TypeIcon& roleIcon) const;

  Part<CanvasGroup> _canvasGroup{this, "_canvasGrp"};
  Part<TypeIcon> _riderAttributeIcon{this, "_riderAttrIcon"}, _riderRoleIcon{this, "_riderRollIcon"};
  Part<TypeIcon> _tavrinAttributeIcon{this, "_tavrinAttrIcon"}, _tavrinRoleIcon{this, "_tavrinRollIcon"};
  std::uint32_t _favoredAttribute = 0, _attributeRate = 0, _favoredRole = 0, _roleRate = 0;
};

// The attribute and the role that a tower favors, with the attribute's bonus.
class TowerBonusPanel : public Component {
 public:
  void Set(const String& towerAbilityRateId);  // invisible if there is no row of this id
  static String GainText(std::uint32_t rate);  // of a rate per 10,000: "+20%"

 private:
  Part<CanvasGroup> _canvasGroup{this, "_canvasGrp"};
  Part<TextElement> _paramBonusText{this, "_paramBonusText"};
  Part<TypeIcon> _attributeIcon{this, "_attrIcon"}, _roleIcon{this, "_rollIcon"};
};

// With words and rates. Its template is UI/Parts/Prefab/TypePanel: 290 by 96, a line for each side.
class TypePanel : public TagTypes {
 public:
  void Set(const String& personId, const String& speciesId) const;  // a missing side is "" or NoId
  void HideTavrin() const;  // also hides the line that stands for a missing tavrin

 private:
  Part<GameObject> _tavrinBlank{this, "_tavrinBlank"};
};

// With levels, on a raid's party plate.
class TypeIndicator : public TagTypes {
 public:
  void Set(std::uint32_t riderLevel, std::uint32_t tavrinLevel, const String& personId, const String& speciesId) const;

 private:
  Part<TextElement> _riderLevelText{this, "_riderLevelText"}, _tavrinLevelText{this, "_tavrinLevelText"};
};

}  // namespace velden
