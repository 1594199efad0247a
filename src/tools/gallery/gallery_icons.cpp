// The gallery's page of all icons and all items' pictures.
#include "engine/assets/content.h"
#include "engine/assets/shipped.h"
#include "engine/objects/templates.h"
#include "engine/ui/image.h"
#include "engine/ui/theme.h"

namespace velden {

class GalleryIcons : public Component {
 public:
  void Created() override {
    Fill(*_icons, "UI/Icon/Atlas", theme::Navy);
    Fill(*_items, "UI/Item", {});
  }

 private:
  static void Fill(GameObject& grid, const std::string& folder, Color color) {
    for (const std::string& file : Content::NamesIn(folder)) {
      auto* icon = Templates::Create<Image>("UI/Kit/Icon", &grid);
      icon->sprite = Shipped::GetSprite(folder + "/" + file.substr(0, file.find('.')));
      icon->color = color;
    }
  }
  Part<GameObject> _icons{this, "_icons"}, _items{this, "_items"};
};
VELDEN_COMPONENT(GalleryIcons)

}  // namespace velden
