#include "modes/tower/climb/item_strip.h"

#include "api/shared/item.h"
#include "engine/objects/world.h"
#include "master/enums/items.h"

namespace velden {

VELDEN_COMPONENT(TowerProgressItemHorizontalViewController)
VELDEN_COMPONENT(TowerProgressItemHorizontalViewCell)

void TowerProgressItemHorizontalViewCell::UpdateItemData(const Ref<CommonAllItem>& item) {
  _thumbnail->SetFitted(static_cast<EnumItemType>(item->ItemType), item->ItemId, item->Amount);
}

void TowerProgressItemHorizontalViewController::Set(const List<Ref<CommonAllItem>>& items) {
  float shown = _scrollRect().NormalizedPosition().x;
  bool isLonger = items.Count() > _itemDataList.Count();
  _itemDataList.Clear();
  _itemDataList.AddRange(items.ToArray());
  ResetScrollBarValue();
  UpdateItemDataList();
  _scrollRect().SetHorizontalNormalizedPosition(isLonger ? shown : 0);
  _glideTime = isLonger ? 0 : GlideSeconds;
}

void TowerProgressItemHorizontalViewController::UpdateFrame() {
  HorizontalList::UpdateFrame();
  if (_glideTime >= GlideSeconds) return;
  _glideTime += gameObject().world().deltaTime;
  float part = std::min(_glideTime / GlideSeconds, 1.0f), shown = _scrollRect().NormalizedPosition().x;
  _scrollRect().SetHorizontalNormalizedPosition(std::lerp(shown, 1.0f, part));
}

}  // namespace velden
