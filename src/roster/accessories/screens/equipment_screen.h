// The accessory slots of a party's three tags, side by side: filled by hand or automatically, or emptied.
#pragma once
#include "frame/lists/horizontal_scroll_view.h"
#include "roster/accessories/accessory_actions.h"
#include "roster/accessories/parts/tag_summary.h"
#include "roster/accessories/screens/equipment_page.h"

namespace velden {

// It takes no place among the ways back: those of its scene lead to the party.
class AccessoryEquipmentController : public Component {
 public:
  static constexpr auto PREFAB = "UI/Accessory/Prefab/AccessoryEquipment";
  void Init(const AccessoryTagPlace& place);
  void Update() override;

 private:
  using SlotView = AccessoryEquipmentListController::SlotView;

  SlotView SlotViewOf(const AccessoryTagPlace& place, std::uint32_t slotNo);
  void Redraw();
  Task Visit(Task screen);
  void OnPageChanged(std::int32_t nowIndex);
  Task OnTotalEffectButtonClicked();
  Task OnResetButtonClicked();
  Task OnAutoSetButtonClicked();
  Task Send(List<Ref<CommonBoxAccessorySlot>> changes, AccessoryRequest::SetType setType, std::int32_t doneSe);

  Layout<AccessoryTagSummary> _tagSummary{this, "_tagSummary"};
  Layout<HorizontalScrollView> _scrollView{this, "_scrollView"};
  Layout<GameObject> _scrollContent{this, "_scrollContent"};
  Template<AccessoryEquipmentListController> _pagePrefab{this, "_pagePrefab"};
  Layout<Button> _totalEffectButton{this, "_totalEffectButton"}, _resetButton{this, "_resetButton"};
  Layout<Button> _autoSetButton{this, "_autoSetButton"};

  AccessoryTagPlace _place;  // of the page in view
  std::vector<Ptr<AccessoryEquipmentListController>> _pages;
};

}  // namespace velden
