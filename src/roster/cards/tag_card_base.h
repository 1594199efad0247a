// What the cards of a tag share: picture, profile, stats, and the buttons that their owner wires. Each setter
// replaces the action that was there; an empty one leaves the button without effect.
#pragma once
#include "engine/ui/input/button.h"
#include "frame/input/long_press.h"
#include "roster/cards/accessory_stats.h"
#include "roster/cards/resistance_panel.h"
#include "roster/cards/stat_texts.h"
#include "roster/cards/tag_profile.h"
#include "roster/cards/type_panel.h"

namespace velden {

String BlessingSpriteName(const String& cityBlessId);  // "icon_bless_07"; "icon_bless_00" without a blessing

// The button of a tag's blessing. Until blessings are released, it is locked, and tells what releases them.
class CityBlessingButton : public Component {
 public:
  void Set(const String& cityBlessId) const;
  void HideIcon() const { _cityBlessIcon->gameObject().SetActive(false); }
  void SetClickedAction(Action<> action) const;
  void Created() override;

 private:
  void ShowLock() const;
  Task ExplainLock();

  Part<Button> _button{this, "_button"}, _cityBlessLockButton{this, "_cityBlessLockButton"};
  Part<AtlasImage> _cityBlessIcon{this, "_cityBlessIco"};
};

// The pages of a tag's card. The tag may be another player's.
class TagCardPages : public Component {
 public:
  enum class PAGE { SKILL, TAG_PARAM, ACCESSORY };
  String TowerId = "";  // set before a fill: the stats are rated for this tower

  void SetPassiveSkillButtonClickedAction(Action<> action) const;
  void SetAccessoryTotalEffectButtonClickedAction(Action<> action) const;

 protected:
  void ShowPage(PAGE page) const;
  void SetResistances(const String& tavrinId) const;
  void SetTypes(const String& personId, const String& speciesId) const;

  Part<TagProfile> _tagProfile{this, "_tagProfileController"};
  Part<TagImage> _tagImage{this, "_characterTag"};
  PartList<GameObject> _pages{this, "_page", 2};  // by PAGE; a template may lack the last
  StatTexts _stats{this};
  Part<TypePanel> _typePanel{this, "_typePanel"};
  Part<ResistancePanel> _resistancePanel{this, "_resistancePanel"};
  Part<Button> _passiveSkillButton{this, "_passiveSkillButton"};
  OptionalPart<Button> _accessoryTotalEffectButton{this, "_accessoryTotalEffectButton"};
  OptionalPart<AccessoryStats> _accessoryStats{this, "_accessoryParamController"};
};

// A card of the player's own tags, on which they are changed.
class TagCardBase : public TagCardPages {
 public:
  void SetRiderButtonClickedAction(Action<> action) const;  // also called for an empty tag
  void SetTavrinButtonClickedAction(Action<> action) const;
  void SetRiderButtonLongPressAction(Action<> action) const;
  void SetTavrinButtonLongPressAction(Action<> action) const;
  void SetCityBlessButtonClickedAction(Action<> action) const;
  void SetAccessoryEquipmentButtonClickedAction(Action<> action) const;

 protected:
  static bool IsEmpty(const Ref<CommonPartyTag>& tag);
  void ClearTag();
  void SetTagImage(bool darkensRider) const;
  String AccessoryCountText() const;  // "2/3"; locked slots count too
  void SetAccessoryPage(const String& countText) const;

  Part<LongPressButton> _riderLongPressButton{this, "_riderLongPressButton"};
  Part<LongPressButton> _tavrinLongPressButton{this, "_tavrinLongPressButton"};
  Part<Button> _emptyButton{this, "_emptyButton"};
  Part<CityBlessingButton> _cityBlessButton{this, "_cityBlessButton"};
  OptionalPart<CityBlessingButton> _cityBlessButtonOfEmptyCard{this, "_cityBlessButtonEmpty"};
  // The accessory buttons show the count as their label.
  OptionalPart<Button> _accessoryButtonOfSkillPage{this, "_accessoryEquipmentButtonPage1"};
  OptionalPart<Button> _accessoryButtonOfAccessoryPage{this, "_accessoryEquipmentButtonPage3"};
  OptionalPart<Button> _accessoryButtonOfEmptyCard{this, "_accessoryEquipmentButtonEmpty"};
  Ref<CommonPartyTag> _tagInfo;
};

}  // namespace velden
