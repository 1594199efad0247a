// The short show of a rider and a tavrin becoming a tag, and the panel in it that tells what the tag brings.
#pragma once
#include "engine/objects/templates.h"
#include "engine/ui/image.h"
#include "engine/ui/input/button.h"
#include "engine/ui/text_element.h"

namespace velden {

struct CommonPartyTag;

// Its button ends the whole show.
class TagBenefitsPanel : public Component {
 public:
  static constexpr int MaxSkillsListed = 5;

  void Set(const Ref<CommonPartyTag>& tag) const;
  void Close();
  void Created() override { OnClick(_closeButton, &TagBenefitsPanel::Close); }

 private:
  void ShowResistances(const String& tavrinId) const;
  void ListTagSkills(const Ref<CommonPartyTag>& tag) const;
  void ShowCoveredAttributes(const CommonPartyTag& tag) const;

  PartList<GameObject> _attributeCells{this, "_visibleSwitchCells", 6};  // by EnumAttribute, from NORMAL
  PartList<GameObject> _resistanceCells{this, "_resistanceCells", 5};    // from FIRE
  Part<Button> _closeButton{this, "_closeButton"};
  Part<GameObject> _tagSkillList{this, "_characteristic"}, _noSkillsText{this, "_txtTagNone"};
};

class TagFormationShow : public Component {
 public:
  static constexpr auto PREFAB = "UI/Party/Prefab/TagFormation";
  static constexpr auto VersatilePrefab = "UI/Party/Prefab/VersatileTagFormation";  // the tavrin shakes

  // With pictures of the rider, of the tavrin, and of its head under him.
  void Play(const Ref<CommonPartyTag>& tag, const Array<Ref<Sprite>>& pictures) const;
  void Close();

 private:
  Part<GameObject> _spriteTimeline{this, "SpriteTimeline"};
  Part<Image> _rider{this, "_rider"}, _tavrin{this, "_tavrin"}, _tavrinHead{this, "_tavrinHead"};
  Part<TagBenefitsPanel> _tagBenefits{this, "TagTolerant"};
};

}  // namespace velden
