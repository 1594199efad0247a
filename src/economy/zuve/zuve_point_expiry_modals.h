// Zuve points that expire: the list of all such pools, and the warning about those that expire soon.
#pragma once
#include "economy/shop/parts/zuve_rows.h"
#include "economy/shop/shop_modal.h"
#include "economy/zuve/zuve_point_expiry.h"
#include "engine/objects/templates.h"

namespace velden {

// What an exchange button does, including its log and sound.
Task OpenZuveExchange();

class ExpiringZuvePointsModal : public ShopModal {
 public:
  void Open();

 private:
  Part<GameObject> _content{this, "_contentObj"};
  Template<ZuvePoolRow> _rowTemplate{this, "_childPrefab", "UI/Parts/Prefab/ZuvePoolRow"};
};

// It closes together with the exchange that it has opened.
class ZuvePointExpiryWarningModal : public ShopModal {
 public:
  static constexpr auto PREFAB = "UI/Common/Prefab/ZuvePointTimeLimitModal";
  static constexpr int MostPools = 3;

  void Open(const ZuvePointExpiry::Pools& pools);
  void Initialize() override;

 private:
  Task OnExchangeButtonClicked();

  PartList<ZuvePoolRow> _rows{this, "_info", MostPools};
  Part<Button> _button{this, "_button"};
};

}  // namespace velden
