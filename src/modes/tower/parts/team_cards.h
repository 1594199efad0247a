// The tags that a player sends up a tower and against its guardian dragons, and what the tower adds to them.
#pragma once
#include "engine/ui/input/button.h"
#include "engine/ui/text_element.h"
#include "modes/raid/parts/raid_party_plate.h"
#include "roster/cards/tag_profile.h"
#include "roster/cards/type_panel.h"

namespace velden {

// A tag of the party that fights the dragons.
class RaidTagCard : public Component {
 public:
  Action<> OnClickedBuildupButton;                                  // to be set before Set
  void Set(const Ref<CommonPartyTag>& tag, const String& towerId);  // an incomplete tag: the empty card

 protected:
  void ShowTag(const Ref<CommonPartyTag>& tag, const String& towerId, std::int64_t power, std::int64_t bonus);

 private:
  Part<TagImage> _tagThumbnail{this, "_tagThumbnailController"};
  Part<TagProfile> _tagProfile{this, "_tagProfileController"};
  Part<TypePanel> _typePanel{this, "_typeController"};
  Part<TextElement> _combatPowerText{this, "_combatPowerText"};
  Part<Button> _buildupButton{this, "_buildupButton"};
  Part<RaidEffectMarks> _eventMarks{this, "_eventCategoryController"};
  Part<GameObject> _infoBlock{this, "_infoBlock"}, _emptyBlock{this, "_emptyBlock"};
};

struct TeamTag {
  Ref<CommonPartyTag> tag;
  String towerId;
  std::uint32_t order = 0;        // from 1 on, for each kind of tag
  std::uint32_t countedTags = 0;  // how many regular tags count
  std::int32_t power = 0;         // in the tower
  std::int32_t bonus = 0;         // the part of it that the tower adds
  bool isSpecial = false;         // special tags always count
  Action<> onBuildup;
};

// A tag of the exploration team.
class TeamTagCard : public RaidTagCard {
 public:
  void Set(const TeamTag& entry);

 private:
  Part<GameObject> _specialBackground{this, "_blockBgSpecial"}, _regularBackground{this, "_blockBgRegular"};
  Part<GameObject> _subBackground{this, "_blockBgSub"};
  Part<TextElement> _specialIndexText{this, "_specialIndexText"}, _regularIndexText{this, "_regularIndexText"};
};

// What the team adds to the party, and the types that the tower favors.
class TeamBonus : public Component {
 public:
  void Set(const String& towerId, std::int32_t combatPower, std::int32_t paramBonus) const;
  void Created() override;

 private:
  Part<TextElement> _combatPowerText{this, "_combatPowerText"}, _bonusParamText{this, "_bonusParamText"};
  Part<TextElement> _towerTagBonusHpText{this, "_towerTagBonusHpText"};
  Part<TextElement> _towerTagBonusAtkText{this, "_towerTagBonusAtkText"};
  Part<TextElement> _towerTagBonusDefText{this, "_towerTagBonusDefText"};
  Part<TextElement> _towerTagBonusIntText{this, "_towerTagBonusIntText"};
  Part<TextElement> _towerTagBonusSpdText{this, "_towerTagBonusSpdText"};
  Part<TypeIcon> _attributeIcon{this, "_attrIcon"}, _roleIcon{this, "_rollIcon"};
  Part<TextElement> _attributeBonusRateText{this, "_attrBonusRateText"}, _roleBonusRateText{this, "_rollBonusRateText"};
  Part<Button> _regularTagBonusInfoButton{this, "_regularTagBonusInfoButton"};
  Part<Button> _typeBonusInfoButton{this, "_typeBonusInfoButton"};
};

}  // namespace velden
