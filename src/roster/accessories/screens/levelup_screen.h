// Raises one accessory, a level at a time, with other accessories or with items. It closes at the highest level.
#pragma once
#include "roster/accessories/parts/counts.h"
#include "roster/accessories/parts/info_panel.h"
#include "roster/accessories/screens/material_picker.h"

namespace velden {

class AccessoryLevelUpScreen : public Component {
 public:
  // Takes the place of `opener` until it has closed. Nothing opens for an accessory that is gone, or at its highest
  // level.
  static Task Open(Ptr<GameObject> opener, String accessoryId);

 private:
  using TabMode = AccessoryMaterialPicker::TabMode;

  void Init(const Ref<CommonBoxAccessory>& target);
  void ProposeItems() const;
  void ShowTarget() const;
  void ShowChoice() const;
  void ShowSuccessRate() const;
  void ShowKurel() const;
  TaskOf<bool> AskToSwitchTab(TabMode tabMode);
  Task OnLevelupButtonClicked();
  Task RaiseTarget();

  Part<AccessoryInfoPanel> _infoPanel{this, "_accessoryInfoController"};
  Part<AccessoryMaterialPicker> _picker{this, "_picker"};
  Part<AccessoryCounts> _accessoryCounts{this, "_amountController"};
  Part<TextElement> _levelNowText{this, "_levelNowText"}, _levelNextText{this, "_levelNextText"};
  Part<TextElement> _rateText{this, "_rateText"};
  Part<GameObject> _rateMaxText{this, "_rateMaxText"};
  Part<Slider> _rateGauge{this, "_rateGauge"};
  Part<TextElement> _costText{this, "_costText"}, _costShortageText{this, "_costShortageText"};
  Part<TextElement> _kurelNowText{this, "_kurelNowText"}, _kurelAfterText{this, "_kurelAfterText"};
  Part<Button> _levelupButton{this, "_levelupButton"};

  Ref<CommonBoxAccessory> _target;
  AccessoryLevelupStep _step;
  std::int32_t _accessoryLimit = 0, _itemLimit = 0;
};

}  // namespace velden
