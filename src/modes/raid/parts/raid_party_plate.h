// A party of a raid on one plate: the player's own, or a friend's that supports it. Its template is
// UI/Parts/Prefab/RaidPartyPlate: as wide as its column and 460 high.
#pragma once
#include "engine/ui/input/button.h"
#include "frame/input/long_press.h"
#include "roster/cards/selection_marks.h"
#include "roster/cards/tag_image.h"
#include "roster/cards/type_panel.h"

namespace velden {

enum class EnumEventSpecialEffectCategory : std::int32_t;
struct CommonPartyInfo;
struct CommonRaidSupportParty;

// The marks of the two event effects that count in a tower.
class RaidEffectMarks : public Component {
 public:
  void ShowEffects(const List<EnumEventSpecialEffectCategory>& categories) const;

 private:
  Part<GameObject> _damageUpMark{this, "_damageUpObj"}, _progressUpMark{this, "_progressUpObj"};
};

class RaidPartyPlate : public Component {
 public:
  void Set(const Ref<CommonPartyInfo>& party);
  void Set(const Ref<CommonRaidSupportParty>& party, bool showsSpecialEffects);  // null: the empty place of support
  void ShowRemoval() const;                                                      // the entry that clears the support
  bool IsDone() const;

  void SetSelected(bool isMarked, bool isChosen) const { _selectionMarks->Set(isMarked, isChosen); }
  void SetClickedAction(Action<> action) const;
  void SetDetailsAction(Action<> action) const;  // these two buttons are hidden without an action
  void SetDeleteAction(Action<> action) const;

 private:
  static constexpr int TagCount = 3;
  void ResetBlocks() const;
  template <class Tag>
  void SetTags(const Array<Ref<Tag>>& tags, bool showsSpecialEffects) const;
  void SetTag(int index, const String& riderId, const String& tavrinId, std::uint32_t riderLevel,
              std::uint32_t tavrinLevel, bool showsSpecialEffects) const;

  Part<TextElement> _partyNameText{this, "_partyNameText"}, _combatPowerText{this, "_combatPowerText"};
  Part<GameObject> _partyNameEnding{this, "_partyNameSubObj"};
  Part<Button> _informationButton{this, "_informationButton"}, _deleteButton{this, "_deleteButton"};
  Part<LongPressButton> _longPressButton{this, "_longPressButton"};
  PartList<TagImage> _members{this, "_partyMember", TagCount};
  PartList<RaidEffectMarks> _effectMarks{this, "_specialEffect", TagCount};
  PartList<TypeIndicator> _types{this, "_typeController", TagCount};
  Part<GameObject> _contentBlock{this, "_blockNormalObj"}, _removalBlock{this, "_blockRemoveObj"};
  Part<GameObject> _partyBlock{this, "_blockPartyObj"}, _powerBlock{this, "_blockPower"};
  Part<GameObject> _nobodyMetNote{this, "_blockNoEncounterObj"}, _noPartyNote{this, "_blockNoSetObj"};
  Part<SelectionMarks> _selectionMarks{this, "_selectionMarks"};
};

}  // namespace velden
