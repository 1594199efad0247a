#include "economy/special_pass_common.h"

#include "api/home/home.h"
#include "api/home/home_calls.h"
#include "api/shared/refill.h"
#include "storage/records/shop_records.h"

namespace velden {

constinit Global<SpecialPassState> SpecialPassCommon::state;

SpecialPassState::SpecialPassState()
    : specialPassEffects(New<CommonSpecialPassEffects>()),
      activeSpecialPassesList(List<Ref<CommonSpecialPassActives>>::Empty()),
      onSaleSpecialPassesList(List<Ref<CommonSpecialPassOnSales>>::Empty()),
      LocalData(New<SpecialPassLocalData>()) {
  LocalData->Reset();
}

void SpecialPassCommon::Init() { state->LocalData->Load(); }

void SpecialPassCommon::SetSpecialPassInfo(const OutputSpecialPassInfo& info) {
  *state->specialPassEffects = *info.SpecialPassEffects;
  Refill(state->activeSpecialPassesList, info.ActiveSpecialPassesArray);
  Refill(state->onSaleSpecialPassesList, info.OnSaleSpecialPassesArray);
  state->LocalData->Update(state->onSaleSpecialPassesList, state->activeSpecialPassesList);
}

}  // namespace velden
