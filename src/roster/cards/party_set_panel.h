// One party as three tag cards side by side. Its template is UI/Parts/Prefab/PartySetPanel: 1032 wide,
// and in a carousel as high as that, 1080 or more.
#pragma once
#include "roster/cards/party_tag_card.h"

namespace velden {

struct CommonPartyInfo;

// Formerly Package012Controller.
class PartySetPanel : public Component {
 public:
  static constexpr auto PREFAB = "UI/Parts/Prefab/PartySetPanel";
  using TagAction = Action<std::uint32_t, std::uint32_t>;  // the party's set number and the tag's order
  using SkillAction = Action<std::uint32_t, std::uint32_t, Common::Define::ActiveSkillSlotType>;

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
  void SetActiveSkillButtonClickedAction(const SkillAction& action) const;  // the edit button gives the slot TAG

 private:
  int ShownCount() const;
  void Forward(void (TagCardBase::*setter)(Action<>) const, const TagAction& action) const;

  Layouts<PartyTagCard> _tagCards{this, "_tagCards", Common::Define::PartyTagMax};
  Ref<CommonPartyInfo> _partyInfo;
};

}  // namespace velden
