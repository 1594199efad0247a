// The tag that the player has chosen as his own, standing side by side, where something great has happened to it. Its
// template is UI/Parts/Prefab/FavoriteTag.
#include "engine/objects/templates.h"
#include "frame/sprites/latest_sprite.h"
#include "roster/portraits.h"
#include "state/velden_manager.h"

namespace velden {

class FavoriteTagPicture : public Component {
 public:
  void Created() override {
    const VeldenManager::FavoriteTag& tag = *VeldenManager::state->favoriteTag;
    Load(_riderSprite, _riderImage, Portraits::OfRiderCategory(tag.RiderCategoryId));
    Load(_tavrinSprite, _tavrinImage, Portraits::OfTavrin(tag.TavrinId));
  }

 private:
  static void Load(LatestSprite& sprite, const Layout<AtlasImage>& image, const String& path) {
    if (!path.IsNullOrEmpty()) sprite.Load(image, path);
  }
  Layout<AtlasImage> _riderImage{this, "_riderImage"}, _tavrinImage{this, "_tavrinImage"};
  LatestSprite _riderSprite, _tavrinSprite;
};

VELDEN_COMPONENT(FavoriteTagPicture)

}  // namespace velden
