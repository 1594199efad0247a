#include "economy/exchange/paid_orb_expiry_modal.h"

#include "api/box/paid_orbs.h"
#include "api/shared/item.h"
#include "api/shared/page_info.h"
#include "frame/popups/loading_disp.h"
#include "net/call.h"
#include "roster/views/parts/amounts.h"

namespace velden {

class ChargeOrbTimeLimitVerticalViewCell : public TableViewCellBase<ChargeOrbTimeLimitInfo> {
  void UpdateItemData(const ChargeOrbTimeLimitInfo& row) override {
    Get<LimitedOrbRow>()->Set(row.time, row.count, row.colorType);
  }
};

void ChargeOrbTimeLimitVerticalViewController::UpdateView(const OutputBoxPaidOrbList& page) {
  _itemDataList.Clear();
  for (auto& orbs : page.PaidOrbsArray)
    if (std::cmp_less(_itemDataList.Count(), page.PageInfo->Count))
      _itemDataList.Add({orbs->ExpiredAt, static_cast<std::int32_t>(orbs->Amount), _itemDataList.Count()});
  ShowFromIndex(0);
}

void ChargeOrbTimeLimitVerticalViewController::ComponentCheck(GameObject& cell) {
  cell.GetOrAdd<ChargeOrbTimeLimitVerticalViewCell>();
}

VELDEN_COMPONENT(ChargeOrbTimeLimitVerticalViewController)
VELDEN_COMPONENT(ChargeOrbTimeLimitModalController)

void ChargeOrbTimeLimitModalController::Setup() {
  OnClick(_previousButton, [this] { return TurnTo(_prevPage, Se::SND_SYSTEM_CURSOR); });
  OnClick(_nextButton, [this] { return TurnTo(_nextPage, Se::SND_SYSTEM_CURSOR); });
  OnClick(_firstButton, [this] { return TurnTo(DEFAULT_PAGE_NO, Se::SND_SYSTEM_RESET); });
  OnClick(_lastButton, [this] { return TurnTo(_lastPage, Se::SND_SYSTEM_RESET); });
  StartTask(DataLoad(DEFAULT_PAGE_NO));
}

Task ChargeOrbTimeLimitModalController::TurnTo(std::int32_t pageNo, std::int32_t se) {
  PlaySe(se);
  return DataLoad(pageNo);
}

// After a failure the page stays as it is; without any page the modal goes.
Task ChargeOrbTimeLimitModalController::DataLoad(std::int32_t pageNo) {
  LoadingHold loading;
  auto page = co_await Send(MakeCall<OutputBoxPaidOrbList>(InputBoxPaidOrbList{static_cast<std::uint32_t>(pageNo)}));
  if (page) Show(pageNo, *page.answer);
  if (!IsModalClose() || page.leadsToTitle) co_return;
  if (page)
    OpenWith(Se::SND_SYSTEM_INFOMENU);
  else
    CloseByItself();
}

void ChargeOrbTimeLimitModalController::Show(std::int32_t pageNo, const OutputBoxPaidOrbList& page) {
  const CommonAllPageInfo& pageInfo = *page.PageInfo;
  std::int64_t pages =
      pageInfo.PerPage > 0 ? (std::int64_t{pageInfo.Count} + pageInfo.PerPage - 1) / pageInfo.PerPage : 1;
  _lastPage = static_cast<std::int32_t>(std::max<std::int64_t>(pages, 1));
  _prevPage = pageInfo.Prev;
  _nextPage = pageInfo.Next;
  _previousButton->interactable = _firstButton->interactable = pageNo != DEFAULT_PAGE_NO;
  _nextButton->interactable = _lastButton->interactable = pageNo != _lastPage;
  _currentPageText->text = ToText(pageNo);
  _lastPageText->text = ToText(_lastPage);
  _verticalController->UpdateView(page);
}

}  // namespace velden
