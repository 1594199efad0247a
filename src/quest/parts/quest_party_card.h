// One of the player's parties, compared with what a quest recommends.
#pragma once
#include "engine/ui/input/button.h"
#include "roster/cards/combat_power_icon.h"
#include "roster/thumbnails/tag_thumbnail.h"
#include "roster/views/parts/event_bonus_badge.h"

namespace velden {

enum class EnumQuestCategory : std::int32_t;
struct CommonPartyInfo;

// A party's row in a list.
class PartySummaryRow : public Component {
 public:
  static constexpr int MEMBERS = 3;

  void Set(const Ref<CommonPartyInfo>& partyInfo);
  bool HasPictures() const;  // whether its members' pictures have loaded
  void MeasureAgainst(EnumQuestCategory questCategory, const String& questNodeId, const String& questId,
                      std::uint32_t recommendedCombatPower) const;

  void Created() override { OnClick(_partyEditButton, &PartySummaryRow::OnClickedPartyEditButton); }

 protected:
  virtual void SetMember(int slot, const Ref<CommonPartyTag>& tag) const;

 private:
  int MemberCount() const;
  void SetPartySkill() const;
  void OnClickedPartyEditButton();

  Part<TextElement> _partyNameText{this, "_partyNameText"}, _combatPowerText{this, "_combatPowerText"};
  Part<Button> _partyEditButton{this, "_partyEditButton"};
  Part<GameObject> _choices{this, "_choices"};  // party skill and editor; hidden for a lent party
  PartList<TagThumbnail> _members{this, "_partyMember", MEMBERS};
  PartList<EventBonusBadge> _eventBonusBadges{this, "_specialEffect", MEMBERS};
  PartList<CombatPowerIcon> _combatPowerIcons{this, "_combatPower", MEMBERS};
  Part<GameObject> _partySkillBlock{this, "_blockPartySkill"};
  Part<GameObject> _noPartySkillBlock{this, "_blockPartySkillNotSelect"};
  Part<TextElement> _partySkillNameText{this, "_partySkillNameText"};
  Part<TextElement> _partySkillLevelText{this, "_partySkillLevelText"};
  Ref<CommonPartyInfo> _partyInfo;
  std::uint32_t _power = 0;
};

// The card in a quest's detail. It adds the main attribute of each tag.
class QuestPartyCard : public PartySummaryRow {
 protected:
  void SetMember(int slot, const Ref<CommonPartyTag>& tag) const override;

 private:
  PartList<GameObject> _skillFrames{this, "_skillFrame", MEMBERS};  // around the attribute's icon
  PartList<AtlasImage> _memberIcons{this, "_memberIcon", MEMBERS};
};

}  // namespace velden
