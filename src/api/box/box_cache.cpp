#include "api/box/box_cache.h"

#include "api/box/accessories.h"
#include "api/box/riders.h"
#include "api/box/tavrins.h"
#include "api/party/party.h"
#include "api/shared/known_ids.h"
#include "api/shared/refill.h"
#include "api/shared/stats.h"
#include "master/accessories/accessories.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "net/answer_check.h"
#include "state/roster/owned.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

bool IsKnown(const CommonBoxRider& rider) {
  return !IsGone<MasterRider>(rider.Rider) && !IsGone<MasterRiderCategory>(rider.MasterRiderCategoryId);
}
bool IsKnown(const CommonBoxTavrin& tavrin) {
  return !IsGone<MasterTavrin>(tavrin.Tavrin) && !IsGone<MasterTavrinCategory>(tavrin.MasterTavrinCategoryId);
}

void AppendRider(VeldenState& state, const Ref<CommonBoxRider>& rider) {
  if (!IsKnown(*rider)) return;
  state.roster->riderList.Add(RiderInfo::Create(rider));
  auto& stock = state.roster->tavrinsByPerson[rider->MasterRiderCategoryId];
  if (stock.IsNull()) stock = List<Ref<TavrinInfo>>::Empty();
}

}  // namespace

void CheckRider(const Ref<CommonBoxRider>& rider) {
  CheckWhole(rider);
  CheckKnown<MasterRider>(rider->Rider);
  CheckKnown<MasterRiderCategory>(rider->MasterRiderCategoryId);
}

void CheckRiders(const Array<Ref<CommonBoxRider>>& riders) { CheckWhole(riders); }

void CheckTavrin(const Ref<CommonBoxTavrin>& tavrin) {
  CheckWhole(tavrin);
  CheckKnown<MasterTavrin>(tavrin->Tavrin);
  CheckKnown<MasterTavrinCategory>(tavrin->MasterTavrinCategoryId);
  CheckKnown<MasterRiderCategory>(tavrin->MasterRiderCategoryId);
}

void CheckStock(const Ref<CommonBoxTavrinsOfRider>& stock) {
  CheckKnown<MasterRiderCategory>(stock->MasterRiderCategoryId);
  for (auto& tavrin : stock->TavrinsArray) CheckTavrin(tavrin);
}

void CheckStocks(const Array<Ref<CommonBoxTavrinsOfRider>>& stocks) {
  CheckWhole(stocks);
  auto isSeen = Dictionary<String, bool>::Empty();
  for (auto& stock : stocks) {
    CheckThat(!isSeen.ContainsKey(stock->MasterRiderCategoryId), "the answer has two stocks of one rider");
    isSeen.Add(stock->MasterRiderCategoryId, true);
  }
}

void CheckAccessory(const Ref<CommonBoxAccessory>& accessory) {
  CheckWhole(accessory);
  CheckKnown<MasterAccessory>(accessory->MasterAccessoryId);
}

void CheckAccessories(const Array<Ref<CommonBoxAccessory>>& accessories) { CheckWhole(accessories); }

void UpdateRider(const Ref<CommonBoxRider>& rider) {
  if (auto owned = Owned::Rider(rider->Rider)) RiderInfo::Update(owned, rider);
}

void UpdateTavrin(const Ref<CommonBoxTavrin>& tavrin) {
  if (auto owned = Owned::Tavrin(tavrin->MasterRiderCategoryId, tavrin->Tavrin)) TavrinInfo::Update(owned, tavrin);
}

void AddOrUpdateRider(const Ref<CommonBoxRider>& rider) {
  if (auto owned = Owned::Rider(rider->Rider))
    RiderInfo::Update(owned, rider);
  else
    AppendRider(*VeldenManager::state, rider);
}

void ReplaceRiders(const Array<Ref<CommonBoxRider>>& riders) {
  VeldenState& state = *VeldenManager::state;
  state.roster->riderList.Clear();
  for (auto& rider : riders) AppendRider(state, rider);
}

List<Ref<TavrinInfo>> TavrinInfosOf(const CommonBoxTavrinsOfRider& tavrins) {
  auto infos = List<Ref<TavrinInfo>>::Empty();
  for (auto& tavrin : tavrins.TavrinsArray)
    if (IsKnown(*tavrin)) infos.Add(TavrinInfo::Create(tavrin));
  return infos;
}

void ReplaceStock(const CommonBoxTavrinsOfRider& stock) {
  VeldenManager::state->roster->tavrinsByPerson[stock.MasterRiderCategoryId] = TavrinInfosOf(stock);
}

void ReplaceStocks(const Array<Ref<CommonBoxTavrinsOfRider>>& stocks) {
  VeldenManager::state->roster->tavrinsByPerson.Clear();
  for (auto& stock : WithoutGone<MasterRiderCategory>(stocks, &CommonBoxTavrinsOfRider::MasterRiderCategoryId))
    ReplaceStock(*stock);
}

void ReplaceAccessories(const Array<Ref<CommonBoxAccessory>>& accessories) {
  Refill(VeldenManager::state->roster->accessoryList,
         WithoutGone<MasterAccessory>(accessories, &CommonBoxAccessory::MasterAccessoryId));
}

void NoteProficiencyCapRise(const Ref<CommonProficiencyCapRise>& rise) {
  auto& last = VeldenManager::state->roster->lastProficiencyCapRise;
  auto noted = New<CommonProficiencyCapRise>(rise ? *rise : CommonProficiencyCapRise());
  if (last->IsRelease && !noted->IsRelease) {
    noted->IsRelease = true;
    noted->LimitLevel = last->LimitLevel;
  }
  last = noted;
}

}  // namespace velden
