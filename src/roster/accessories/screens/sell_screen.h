// Turns accessories, and the items that improve them, into Kurel.
#pragma once
#include "roster/accessories/parts/counts.h"
#include "roster/accessories/screens/material_picker.h"
#include "roster/views/parts/amounts.h"

namespace velden {

class AccessorySellScreen : public Component {
 public:
  static Task Open(Ptr<GameObject> opener);  // takes the place of `opener` until it has closed

 private:
  void Init();
  void ShowChoice() const;
  Task OnSellButtonClicked();

  Part<AccessoryMaterialPicker> _picker{this, "_picker"};
  Part<AccessoryCounts> _accessoryCounts{this, "_amountController"};
  Part<HeldAmount> _saleKurel{this, "_itemAmountController"};
  Part<Button> _sellButton{this, "_sellButton"};
  std::int32_t _materialLimit = 0;
};

}  // namespace velden
