#include "api/gacha/gacha.h"
#include "frame/helpers/utility.h"
#include "frame/state/velden_manager.h"
#include "home/menu/global_menu.h"
#include "home/tutorial/tutorial_manager.h"
#include "master/gacha/gacha_banners.h"

namespace velden {
namespace {

constexpr String MasterGachaRecord::* GachaSlots[] = {
    &MasterGachaRecord::Gacha1, &MasterGachaRecord::Gacha2, &MasterGachaRecord::Gacha3, &MasterGachaRecord::Gacha4,
    &MasterGachaRecord::Gacha5, &MasterGachaRecord::Gacha6, &MasterGachaRecord::Gacha7, &MasterGachaRecord::Gacha8,
    &MasterGachaRecord::Gacha9, &MasterGachaRecord::Gacha10};

template <class Params>
bool IsBelowLimit(const String& paramId, std::uint32_t playedCount) {
  auto param = Params::Instance().Get(paramId);
  return param && (!param->LimitNum || playedCount < param->LimitNum);
}

bool HasFreeDraw(const CommonGachaInfo& banner) {
  auto row = MasterGacha::Instance().Get(banner.MasterGachaId);
  auto& params = banner.ParamsArray;
  if (!row || params.IsNullOrEmpty()) return false;
  auto type = static_cast<EnumGachaType>(row->Type);
  for (int i = 0; i < 10; ++i) {
    const String& paramId = (*row).*GachaSlots[i];
    if (!Utility::CheckExistIDValue(paramId) || paramId == "無し") continue;
    if (type == EnumGachaType::STEP && params[0]->StepNo != static_cast<std::uint32_t>(i + 1)) continue;
    const CommonGachaParam& param = *params[std::min(i, params.Count() - 1)];
    if (param.Price) continue;
    if (type == EnumGachaType::NORMAL  ? IsBelowLimit<MasterGachaParamNormal>(paramId, param.PlayedCount)
        : type == EnumGachaType::RETRY ? IsBelowLimit<MasterGachaParamRetry>(paramId, param.PlayedCount)
                                       : true)
      return true;
  }
  return false;
}

void CheckFreeGachaAfterTutorial() {
  if (TutorialManager::Instance()->IsEndTutorial()) VeldenManager::CheckFreeGacha();
}

}  // namespace

void VeldenManager::SetupGachaList(const Array<Ref<CommonGachaInfo>>& list) {
  state->GachaList.Clear();
  std::uint64_t now = Utility::GetServerTimeNow();
  for (auto& banner : list)
    if (banner->StartDate < now && now < banner->EndDate) state->GachaList.Add(banner);
  CheckFreeGachaAfterTutorial();
}

void VeldenManager::updateGachaList(const Ref<CommonGachaInfo>& info) {
  if (!info) return Log::Error("CommonGachaInfo is null");
  auto& banners = state->GachaList;
  int index = banners.FindIndex([&](auto& banner) {
    return banner->GachaType == info->GachaType && banner->MasterGachaId == info->MasterGachaId;
  });
  std::uint64_t now = Utility::GetServerTimeNow();
  bool isInForce = info->StartDate <= now && now < info->EndDate;
  if (index >= 0) {
    if (isInForce && !info->ParamsArray.IsNullOrEmpty())
      banners[index] = info;
    else
      banners.RemoveAt(index);
  }
  if (isInForce) CheckFreeGachaAfterTutorial();
}

void VeldenManager::CheckFreeGacha() {
  state->IsFindFreeGacha = state->GachaList.Any([](auto& banner) { return HasFreeDraw(*banner); });
  GlobalMenuController::Instance()->SwitchingButton(World::Current().activeScene().name);
}

}  // namespace velden
