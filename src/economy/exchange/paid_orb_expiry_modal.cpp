#include "economy/exchange/paid_orb_expiry_modal.h"

#include "api/box/paid_orbs.h"
#include "api/shared/item.h"
#include "api/shared/page_info.h"
#include "frame/popups/loading_holds.h"
#include "net/call.h"
#include "roster/views/parts/amounts.h"

namespace velden {

class PaidOrbExpiryCell : public ListCellOf<ExpiringOrbs> {
  void ShowItem(const ExpiringOrbs& row) override { Get<LimitedOrbRow>()->Set(row.expiresAt, row.count, row.rowIndex); }
};

void PaidOrbExpiryList::Set(const OutputBoxPaidOrbList& page) {
  _itemDataList.Clear();
  for (auto& orbs : page.PaidOrbsArray)
    if (std::cmp_less(_itemDataList.Count(), page.PageInfo->Count))
      _itemDataList.Add({orbs->ExpiredAt, static_cast<std::int32_t>(orbs->Amount), _itemDataList.Count()});
  ShowFromIndex(0);
}

void PaidOrbExpiryList::PrepareCell(GameObject& cell) { cell.GetOrAdd<PaidOrbExpiryCell>(); }

VELDEN_COMPONENT(PaidOrbExpiryList, "ChargeOrbTimeLimitVerticalViewController")
VELDEN_COMPONENT(PaidOrbExpiryModal, "ChargeOrbTimeLimitModalController")

void PaidOrbExpiryModal::Setup() {
  _pager->onTurn.Add(Guard(this, [this](std::uint32_t pageNo) { StartTask(Load(pageNo)); }));
  StartTask(Load(1));
}

// After a failure the page stays as it is; if there is none yet, the modal closes.
Task PaidOrbExpiryModal::Load(std::uint32_t pageNo) {
  LoadingHold loading;
  auto page = co_await Send(MakeCall<OutputBoxPaidOrbList>(InputBoxPaidOrbList{pageNo}));
  if (page) {
    _pager->Show(pageNo, page->PageInfo->LastPage());
    _list->Set(*page.answer);
  }
  if (!IsModalClosed() || page.leadsToTitle) co_return;
  if (page)
    OpenWith(Se::SND_SYSTEM_INFOMENU);
  else
    CloseByItself();
}

}  // namespace velden
