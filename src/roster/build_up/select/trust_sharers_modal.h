// The window that shows which riders share their trust.
#pragma once
#include "frame/screens/modal.h"
#include "roster/thumbnails/thumbnail_grid.h"

namespace velden {

struct RiderInfo;

class TrustSharersGrid : public ThumbnailGrid {
 public:
  void SetEntries(const List<Ref<RiderInfo>>& riders);

 private:
  void ShowThumbnail(ThumbnailBase& thumbnail, std::int32_t index) override;
  List<Ref<RiderInfo>> _riders;
};

class TrustSharersModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/Buildup/Prefab/TrustRiderThumbModal";
  void ShowRiders(const List<Ref<RiderInfo>>& riders);

 private:
  Part<TrustSharersGrid> _list{this, "_verticalViewController"};
};

}  // namespace velden
