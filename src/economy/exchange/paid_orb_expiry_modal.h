// The paid orbs by expiry time, page by page. It fetches them and opens by itself.
#pragma once
#include "economy/shop/shop_modal.h"
#include "frame/kit/pager.h"
#include "frame/lists/vertical_list.h"

namespace velden {

struct OutputBoxPaidOrbList;

struct ExpiringOrbs {
  std::uint64_t expiresAt = 0;
  std::int32_t count = 0, rowIndex = 0;
};

class PaidOrbExpiryList : public VerticalListOf<ExpiringOrbs> {
 public:
  void Set(const OutputBoxPaidOrbList& page);

 private:
  void PrepareCell(GameObject& cell) override;
};

class PaidOrbExpiryModal : public ShopModal {
 public:
  static constexpr auto PREFAB = "UI/Stamina/Prefab/ChargeOrbTimeLimitModal";
  void Setup() override;

 private:
  Task Load(std::uint32_t pageNo);

  Part<PaidOrbExpiryList> _list{this, "_verticalController"};
  Part<Pager> _pager{this, "_pager"};
};

}  // namespace velden
