// The rider and the tavrin of the player's favorite tag, side by side, for screens that celebrate a success. Its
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
  static void Load(LatestSprite& sprite, const Part<AtlasImage>& image, const String& path) {
    if (!path.IsNullOrEmpty()) sprite.Load(image, path);
  }
  Part<AtlasImage> _riderImage{this, "_riderImage"}, _tavrinImage{this, "_tavrinImage"};
  LatestSprite _riderSprite, _tavrinSprite;
};

VELDEN_COMPONENT(FavoriteTagPicture)

}  // namespace velden
