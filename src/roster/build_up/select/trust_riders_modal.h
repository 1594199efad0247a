// The window that shows which riders share one trust.
#pragma once
#include "frame/lists/vertical_view.h"
#include "frame/screens/modal.h"

namespace velden {

struct RiderInfo;

class TrustRiderThumbVerticalViewController : public VerticalViewController<Ref<RiderInfo>> {
 public:
  void SetInfoList(const List<Ref<RiderInfo>>& infoList);  // from the top

 private:
  void ComponentCheck(GameObject& cell) override;
};

class CanvasTrustRiderThumbModalController : public VeldenModalBaseController {
 public:
  static constexpr auto PREFAB = "UI/Buildup/Prefab/TrustRiderThumbModal";
  void SetRiderList(const List<Ref<RiderInfo>>& riderInfoList);  // and opens it

 private:
  Layout<TrustRiderThumbVerticalViewController> _verticalViewController{this, "_verticalViewController"};
};

}  // namespace velden
