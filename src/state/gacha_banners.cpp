#include "state/gacha_banners.h"

#include "api/gacha/gacha.h"
#include "basics/time_window.h"
#include "basics/utility.h"
#include "engine/values/find_by_id.h"
#include "state/economy/draw_options.h"
#include "state/shops_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

bool HasFreeDraw(const CommonGachaInfo& banner) {
  auto gacha = MasterGacha::Instance().Find(banner.MasterGachaId);
  return gacha && OffersOf(*gacha, banner).Any([&](auto& offer) {
    if (offer->Price) return false;
    auto option = GachaOptionRow::Of(*gacha, offer->GachaOptionId);
    return option && (!option->LimitNum || offer->PlayedCount < option->LimitNum);
  });
}

void UpdateMarkAfterTutorial() {
  if (!IsInTutorial()) GachaBanners::UpdateFreeDrawMark();
}

}  // namespace

void GachaBanners::ReplaceBanners(const Array<Ref<CommonGachaInfo>>& list) {
  VeldenManager::state->shops->gachaBanners.Clear();
  std::uint64_t now = Utility::GetServerTimeNow();
  for (auto& banner : list)
    if (banner->StartDate < now && now < banner->EndDate && MasterGacha::Instance().ContainsKey(banner->MasterGachaId))
      VeldenManager::state->shops->gachaBanners.Add(banner);
  UpdateMarkAfterTutorial();
}

void GachaBanners::UpdateBanner(const Ref<CommonGachaInfo>& info) {
  if (!info) return Log::Error("CommonGachaInfo is null");
  auto& banners = VeldenManager::state->shops->gachaBanners;
  int index = banners.FindIndex([&](auto& banner) {
    return banner->GachaType == info->GachaType && banner->MasterGachaId == info->MasterGachaId;
  });
  std::uint64_t now = Utility::GetServerTimeNow();
  bool isInForce = info->StartDate <= now && now < info->EndDate;
  if (index >= 0) {
    if (isInForce && !info->OptionsArray.IsNullOrEmpty())
      banners[index] = info;
    else
      banners.RemoveAt(index);
  }
  if (isInForce) UpdateMarkAfterTutorial();
}

bool GachaBanners::IsOpen(const String& gachaId) {
  auto banner = FindById(VeldenManager::state->shops->gachaBanners, &CommonGachaInfo::MasterGachaId, gachaId);
  return banner && TimeWindow{banner->StartDate, banner->EndDate}.IsOpen();
}

void GachaBanners::UpdateFreeDrawMark() {
  ShopsState& shops = *VeldenManager::state->shops;
  shops.freeDrawsEndAt = 0;
  for (auto& banner : shops.gachaBanners)
    if (HasFreeDraw(*banner)) shops.freeDrawsEndAt = std::max(shops.freeDrawsEndAt, banner->EndDate);
  VeldenManager::state->onNotices.Invoke();
}

}  // namespace velden
