#include "api/box/present_box_request.h"

#include "api/box/items.h"
#include "api/box/presents.h"
#include "api/shared/refill.h"
#include "state/home/present_box_info.h"
#include "state/missions_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

template <class Output>
void RefillPresentBox(const Ref<Output>& answer) {
  CheckWhole(answer);
  PresentBoxListInfo& box = *VeldenManager::state->missions->presentBoxListInfo;
  Refill(box.ReceivablesArray, answer->ReceivablesArray);
  Refill(box.HistoriesArray, answer->HistoriesArray);
  box.IsKnown = true;
}

}  // namespace

Ref<AnyCall> PresentBoxRequest::Presents() {
  return MakeAnyCall<OutputBoxPresentList>(InputBoxPresentList{}, RefillPresentBox<OutputBoxPresentList>);
}
Call<OutputBoxPresentListOpen> PresentBoxRequest::Open(const List<String>& presentIds) {
  return MakeCall<OutputBoxPresentListOpen>(InputBoxPresentListOpen{presentIds.ToArray()},
                                            RefillPresentBox<OutputBoxPresentListOpen>);
}
Call<OutputBoxPresentListOpen> PresentBoxRequest::OpenAll() {
  return MakeCall<OutputBoxPresentListOpen>(InputBoxPresentFullOpen{}, RefillPresentBox<OutputBoxPresentListOpen>);
}

}  // namespace velden
