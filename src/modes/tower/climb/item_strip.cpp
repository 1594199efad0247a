#include "modes/tower/climb/item_strip.h"

#include "api/shared/item.h"
#include "engine/objects/world.h"
#include "master/enums/items.h"

namespace velden {

VELDEN_COMPONENT(FoundItemStrip, "TowerProgressItemHorizontalViewController")
VELDEN_COMPONENT(FoundItemCell, "TowerProgressItemHorizontalViewCell")

void FoundItemCell::ShowItem(const Ref<CommonAllItem>& item) {
  _thumbnail->SetFitted(static_cast<EnumItemType>(item->ItemType), item->ItemId, item->Amount);
}

void FoundItemStrip::Set(const List<Ref<CommonAllItem>>& items) {
  bool isLonger = items.Count() > _itemDataList.Count();
  if (!isLonger) ScrollToStart();  // a longer one stays where it is, and glides on from there
  _itemDataList.Clear();
  _itemDataList.AddRange(items.ToArray());
  RefreshItems();
  _glideFrom = scrollRect().NormalizedPosition().x;
  _glideTime = isLonger ? 0 : GlideSeconds;
}

void FoundItemStrip::UpdateFrame() {
  HorizontalList::UpdateFrame();
  if (_glideTime >= GlideSeconds || !scrollRect().enabled()) return;  // all of it fits
  _glideTime += gameObject().world().deltaTime;
  float fraction = std::min(_glideTime / GlideSeconds, 1.0f);
  scrollRect().SetHorizontalNormalizedPosition(std::lerp(_glideFrom, 1.0f, fraction));
}

}  // namespace velden
