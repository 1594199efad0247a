// Tells that more tags may join the exploration team, and what they bring.
#pragma once
#include "engine/objects/templates.h"
#include "frame/screens/modal.h"
#include "roster/thumbnails/item_thumbnail.h"
#include "roster/thumbnails/tag_thumbnail.h"

namespace velden {

class TowerTagAddModalController : public VeldenModalBaseController {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/TowerTagAddModal";
  void Open(std::uint32_t before);  // so many tags could join
  void Initialize() override { SetUsualCloseAction(); }

 private:
  void ShowReason(std::uint32_t gained) const;

  Layout<ItemThumbnailController> _itemThumbnailController{this, "_itemThumbnailController"};
  Layout<TextElement> _descriptionText{this, "_descriptionText"};
  Layout<TextElement> _beforeMaxTagNumText{this, "_beforeMaxTagNumText"};
  Layout<TextElement> _afterMaxTagNumText{this, "_afterMaxTagNumText"};
  Layout<TextElement> _beforeCombatPowerText{this, "_beforeCombatPowerText"};
  Layout<TextElement> _afterCombatPowerText{this, "_afterCombatPowerText"};
  Layout<GameObject> _contentObj{this, "_contentObj"};
  Template<TagThumbnailController> _tagThumbnailPrefab{this, "_tagThumbnailPrefab", "UI/Thumbnail/Prefab/TagThumbnail"};
};

}  // namespace velden
