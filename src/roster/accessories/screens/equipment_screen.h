// The accessory slots of a party's three tags, side by side: filled by hand or automatically, or emptied.
#pragma once
#include "frame/lists/horizontal_scroll_view.h"
#include "roster/accessories/accessory_actions.h"
#include "roster/accessories/parts/tag_summary.h"
#include "roster/accessories/screens/slots_page.h"

namespace velden {

// It has no way back of its own; the scene's way back leads to the party.
class AccessoryEquipmentScreen : public Component {
 public:
  static constexpr auto PREFAB = "UI/Accessory/Prefab/AccessoryEquipment";
  void Init(const TagPlace& place);
  void Update() override;

 private:
  using SlotView = AccessorySlotsPage::SlotView;

  SlotView SlotViewOf(const TagPlace& place, std::uint32_t slotNo);
  void Redraw();
  Task Visit(Task screen);
  void OnPageChanged(std::int32_t nowIndex);
  Task OnTotalEffectButtonClicked();
  Task OnResetButtonClicked();
  Task OnAutoSetButtonClicked();
  Task ChangeSlots(List<Ref<CommonBoxAccessorySlot>> changes, EquipAction equipAction, std::int32_t doneSe);

  Part<AccessoryTagSummary> _tagSummary{this, "_equipmentTotalInfoController"};
  Part<HorizontalScrollView> _scrollView{this, "_scrollView"};
  Part<GameObject> _scrollContent{this, "_scrollContent"};
  Template<AccessorySlotsPage> _pageTemplate{this, "_pagePrefab"};
  Part<Button> _totalEffectButton{this, "_totalEffectButton"}, _resetButton{this, "_resetButton"};
  Part<Button> _autoSetButton{this, "_autoSetButton"};

  TagPlace _place;  // of the page in view
  std::vector<Ptr<AccessorySlotsPage>> _pages;
};

}  // namespace velden
