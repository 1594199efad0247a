// The tags of a party that another player lends, as tall cards side by side. They are only read.
#pragma once
#include "roster/cards/tag_card_base.h"
#include "roster/skills/skill_slots.h"

namespace velden {

struct CommonRaidRentalPartyInfo;

// One tag, with pages of skills, stats and accessories. Formerly Package147Controller.
class SupportTagCard : public TagCardPages {
 public:
  void Set(const String& towerId, const Ref<CommonRaidPartyTag>& tagInfo, std::uint32_t order);  // null: an empty card
  void ShowNextPage();
  bool IsDone() const;

  void SetActiveSkillButtonClickedAction(const Action<>& action) const;  // of the slots too

 private:
  void ShowCurrentPage() const;
  void ShowStats() const;

  Layout<GameObject> _profileGrp{this, "_profileGrp"}, _emptyGroup{this, "_emptyGroup"};
  Layout<TextElement> _emptyTagText{this, "_emptyTagText"}, _orderText{this, "_orderText"};
  Layout<TextElement> _accessoryEquipmentTextEmpty{this, "_accessoryEquipmentTextEmpty"};
  Layout<TextElement> _accessoryEquipmentTextPage1{this, "_accessoryEquipmentTextPage1"};
  Layout<TextElement> _accessoryEquipmentTextPage3{this, "_accessoryEquipmentTextPage3"};
  Layout<AtlasImage> _cityBlessIcon{this, "_cityBlessIcon"}, _cityBlessIcoEmpty{this, "_cityBlessIcoEmpty"};
  SkillSlots _skillSlots{this};
  Layout<Button> _skillEditButton{this, "_skillEditButton"};
  SpTexts _sp{this};
  Ref<CommonRaidPartyTag> _tagInfo;
  int _pageIndex = 0;
};

// Its template is UI/Parts/Prefab/SupportPartyPanel, of the size of PartySetPanel. Formerly Package148Controller.
class SupportPartyPanel : public Component {
 public:
  static constexpr auto PREFAB = "UI/Parts/Prefab/SupportPartyPanel";
  using TagAction = Action<const Ref<CommonRaidPartyTag>&>;

  void Set(const String& towerId, const Ref<CommonRaidRentalPartyInfo>& party);
  void ShowNextPage() const;  // every card turns to its next page
  bool IsDone() const;

  // Wire these after Set.
  void SetActiveSkillButtonClickedAction(const TagAction& action) const;
  void SetPassiveSkillButtonClickedAction(const TagAction& action) const;
  void SetAccessoryTotalEffectButtonClickedAction(const TagAction& action) const;

 private:
  void Wire(const TagAction& action, auto setOfCard) const;

  Layouts<SupportTagCard> _tagCards{this, "_tagCards", Common::Define::PartyTagMax};
  Ref<CommonRaidRentalPartyInfo> _partyInfo;
};

}  // namespace velden
