// What has been found on the way, in a row; the newest glides in.
#pragma once
#include "frame/lists/horizontal_list.h"
#include "roster/thumbnails/any_thumbnail.h"

namespace velden {

struct CommonAllItem;

class FoundItemCell : public ListCellOf<Ref<CommonAllItem>> {
  void ShowItem(const Ref<CommonAllItem>& item) override;
  Part<AnyThumbnail> _thumbnail{this, "_thumbnail"};
};

class FoundItemStrip : public HorizontalListOf<Ref<CommonAllItem>> {
 public:
  void Set(const List<Ref<CommonAllItem>>& items);
  void UpdateFrame() override;

 private:
  static constexpr float GlideSeconds = 0.75f;
  void PrepareCell(GameObject& cell) override { cell.GetOrAdd<FoundItemCell>(); }
  float _glideTime = GlideSeconds, _glideFrom = 0;
};

}  // namespace velden
