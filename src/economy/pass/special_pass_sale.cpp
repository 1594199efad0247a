#include "economy/pass/special_pass_sale.h"

#include "economy/pass/special_passes_modal.h"
#include "frame/screens/sub_screen.h"

namespace velden {
Task OpenSpecialPassSale() {
  SubScreen<SpecialPassesModal> modal(SpecialPassesModal::PREFAB);
  modal->Open();
  co_await modal.Closed();
}

}  // namespace velden
