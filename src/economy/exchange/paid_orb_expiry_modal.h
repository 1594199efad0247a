// The paid orbs by the time when they expire, page by page. It asks for them and opens by itself.
#pragma once
#include "economy/shop/shop_modal.h"
#include "engine/ui/text_element.h"
#include "frame/lists/vertical_view.h"

namespace velden {

struct OutputBoxPaidOrbList;

struct ChargeOrbTimeLimitInfo {  // one row
  std::uint64_t time = 0;
  std::int32_t count = 0, colorType = 0;
};

class ChargeOrbTimeLimitVerticalViewController : public VerticalViewController<ChargeOrbTimeLimitInfo> {
 public:
  void UpdateView(const OutputBoxPaidOrbList& page);

 private:
  void ComponentCheck(GameObject& cell) override;
};

class ChargeOrbTimeLimitModalController : public ShopModal {
 public:
  static constexpr auto PREFAB = "UI/Stamina/Prefab/ChargeOrbTimeLimitModal";
  static constexpr std::int32_t DEFAULT_PAGE_NO = 1;
  void Setup() override;

 private:
  Task TurnTo(std::int32_t pageNo, std::int32_t se);
  Task DataLoad(std::int32_t pageNo);
  void Show(std::int32_t pageNo, const OutputBoxPaidOrbList& page);

  Layout<ChargeOrbTimeLimitVerticalViewController> _verticalController{this, "_verticalController"};
  Layout<Button> _previousButton{this, "_previousButton"},
      _nextButton{this, "_nextButton"};  // the previous and the next page
  Layout<Button> _firstButton{this, "_firstButton"}, _lastButton{this, "_lastButton"};  // the first and the last
  Layout<TextElement> _currentPageText{this, "_currentPageText"}, _lastPageText{this, "_lastPageText"};
  std::int32_t _prevPage = DEFAULT_PAGE_NO, _nextPage = DEFAULT_PAGE_NO, _lastPage = DEFAULT_PAGE_NO;
};

}  // namespace velden
