// One party as three tag cards side by side. Its template is UI/Parts/Prefab/PartySetPanel: 1032 wide, and 1080 or
// more high. In a carousel it is as high as the carousel.
#pragma once
#include "roster/cards/party_tag_card.h"

namespace velden {

struct CommonPartyInfo;

class PartySetPanel : public Component {
 public:
  static constexpr auto PREFAB = "UI/Parts/Prefab/PartySetPanel";
  using TagAction = Action<std::uint32_t, std::uint32_t>;  // the party's set number and the tag's order
  using SkillAction = Action<std::uint32_t, std::uint32_t, ActiveSkillSlot>;

  String TowerId = "";  // set before a fill
  void Set(const Ref<CommonPartyInfo>& info);
  void UpdateProfile() const;
  void ShowNextPage() const;  // every card turns to its next page
  bool IsDone() const;

  void SetRiderButtonClickedAction(const TagAction& action) const;
  void SetTavrinButtonClickedAction(const TagAction& action) const;
  void SetRiderButtonLongPressAction(const TagAction& action) const;
  void SetTavrinButtonLongPressAction(const TagAction& action) const;
  void SetPassiveSkillButtonClickedAction(const TagAction& action) const;
  void SetCityBlessButtonClickedAction(const TagAction& action) const;
  void SetAccessoryEquipmentButtonClickedAction(const TagAction& action) const;
  void SetAccessoryTotalEffectButtonClickedAction(const TagAction& action) const;
  void SetSkillClickedAction(const SkillAction& action) const;  // the card's edit button passes slot TAG

 private:
  int ShownCount() const;
  void ForwardToCards(void (TagCardBase::*setter)(Action<>) const, const TagAction& action) const;

  PartList<PartyTagCard> _tagCards{this, "_controllers", Common::Define::MaxTagsInParty};
  Ref<CommonPartyInfo> _partyInfo;
};

}  // namespace velden
