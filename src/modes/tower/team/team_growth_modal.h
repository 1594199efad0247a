// Tells that more tags may join the exploration team, and what they bring.
#pragma once
#include "engine/objects/templates.h"
#include "frame/screens/modal.h"
#include "roster/thumbnails/item_thumbnail.h"
#include "roster/thumbnails/tag_thumbnail.h"

namespace velden {

class TeamGrowthModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/TowerTagAddModal";
  void Open(std::uint32_t tagsBefore);  // how many tags could join until now
  void Initialize() override { SetUsualCloseAction(); }

 private:
  void ShowReason(std::uint32_t gained) const;

  Part<ItemThumbnail> _itemThumbnail{this, "_itemThumbnailController"};
  Part<TextElement> _descriptionText{this, "_descriptionText"};
  Part<TextElement> _beforeMaxTagNumText{this, "_beforeMaxTagNumText"};
  Part<TextElement> _afterMaxTagNumText{this, "_afterMaxTagNumText"};
  Part<TextElement> _beforeCombatPowerText{this, "_beforeCombatPowerText"};
  Part<TextElement> _afterCombatPowerText{this, "_afterCombatPowerText"};
  Part<GameObject> _content{this, "_contentObj"};
  Template<TagThumbnail> _tagThumbnailTemplate{this, "_tagThumbnailPrefab", "UI/Thumbnail/Prefab/TagThumbnail"};
};

}  // namespace velden
