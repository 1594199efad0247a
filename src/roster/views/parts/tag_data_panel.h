// Rarity, level, trust or proficiency, and name of a tag's rider and tavrin. Its template is
// UI/Parts/Prefab/TagDataPanel.
#pragma once
#include "engine/objects/fields.h"
#include "engine/objects/game_object.h"
#include "engine/ui/text_element.h"

namespace velden {

struct CommonPartyTag;
struct CommonRaidPartyTag;

class TagDataPanel : public Component {
 public:
  // If the tag has no rider or no tavrin, that block is hidden.
  void Set(const Ref<CommonPartyTag>& tagInfo);
  void Set(const Ref<CommonRaidPartyTag>& tagInfo);

 private:
  struct Member {
    String id;  // a rider's own id, but a tavrin's category id
    std::uint32_t rarityId, level;
    String bond;  // trust or proficiency
    String nickName = "";
  };
  void ShowRider(const Member& rider);
  void ShowTavrin(const Member& tavrin);

  using Text = Part<TextElement>;
  Part<GameObject> _riderData{this, "_riderDataObj"}, _tavrinData{this, "_tavrinDataObj"};
  Text _riderRarityText{this, "_riderRarityText"}, _riderLevelText{this, "_riderLvText"};
  Text _riderTrustLevelText{this, "_riderTrustLvText"}, _riderNameText{this, "_riderNameText"};
  Text _tavrinRarityText{this, "_tavrinRarityText"}, _tavrinLevelText{this, "_tavrinLvText"};
  Text _tavrinProficiencyLevelText{this, "_tavrinProficiencyLvText"}, _tavrinNameText{this, "_tavrinNameText"};
};

}  // namespace velden
