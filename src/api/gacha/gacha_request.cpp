#include "api/gacha/gacha_request.h"

#include "api/box/box_cache.h"
#include "api/box/items.h"
#include "api/box/riders.h"
#include "api/gacha/gacha.h"
#include "api/gacha/gacha_calls.h"
#include "api/shared/item.h"
#include "api/shared/stats.h"
#include "api/shared/total_combat_power.h"
#include "api/tutorial/tutorial_twin.h"
#include "api/user/item_store.h"
#include "api/user/resource.h"
#include "engine/objects/log.h"
#include "master/enums/items.h"
#include "master/riders/riders.h"
#include "state/gacha_banners.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

std::uint32_t CurrentStep() { return VeldenManager::state->tutorialStep; }

auto ApplyBanners(const char* logLine) {
  return [logLine](const auto& answer) {
    Log::Debug(logLine);
    CheckWhole(answer, {"OptionsArray"});
    GachaBanners::ReplaceBanners(answer->ResultArray);
  };
}

void CheckDrawn(const Array<Ref<CommonGachaDrawnItem>>& results) {
  CheckWhole(results);
  for (auto& result : results)
    if (result->ItemType == static_cast<std::uint32_t>(EnumItemType::RIDER)) CheckKnown<MasterRider>(result->ItemId);
}

void ApplyDraw(const Ref<OutputGachaExecute>& answer) {
  Log::Debug("ガチャ実行成功コールバック");
  CheckDrawn(answer->ResultArray);
  CheckWhole(answer->BonusArray);
  CheckRiders(answer->UpdateRidersArray);
  if (answer->GachaInfo) CheckWhole(answer->GachaInfo, {"OptionsArray"});
  ItemHoldings items = CheckedHoldings(*answer->UpdateItems);

  ApplyCombatPower(answer);
  for (auto& rider : answer->UpdateRidersArray) AddOrUpdateRider(rider);
  ReplaceSomeItems(items);
  GachaBanners::UpdateBanner(answer->GachaInfo);
  VeldenManager::state->zuvePointBonusRate = answer->ZuvePointBonusRate;
}

Ref<OutputGachaExecute> DrawOf(const OutputTutorialGachaExecute& twin) {
  return New<OutputGachaExecute>(twin.ResultArray, twin.BonusArray, twin.MaxTotalCombatPower, twin.TotalCombatPower,
                                 twin.TotalCombatPowerBefore);
}

void ApplyTutorialDraw(const Ref<OutputGachaExecute>& answer) {
  Log::Debug("チュートリアル用ガチャ実行成功コールバック");
  CheckDrawn(answer->ResultArray);
  CheckWhole(answer->BonusArray);
  ApplyCombatPower(answer);
}

}  // namespace

Ref<AnyCall> GachaRequest::Banners() {
  Log::Debug("ガチャリスト取得リクエスト");
  return MakeAnyCall<OutputGachaList>(InputGachaList{}, ApplyBanners("ガチャリスト取得成功コールバック"));
}
Ref<AnyCall> GachaRequest::TutorialBanners() {
  Log::Debug("チュートリアル用ガチャリスト取得リクエスト");
  return MakeAnyCall<OutputTutorialGachaList>(InputTutorialGachaList{},
                                              ApplyBanners("チュートリアル用ガチャリスト取得成功コールバック"));
}

Call<OutputGachaProbDetail> GachaRequest::Rates(const String& gachaId) {
  Log::Debug("ガチャ提供割合ボタン押下時データ取得リクエスト");
  return MakeCall<OutputGachaProbDetail>(InputGachaProbDetail{gachaId}, [](const auto& answer) {
    Log::Debug("ガチャ提供割合ボタン押下時データ取得成功コールバック");
    CheckWhole(answer);
  });
}

Call<OutputGachaExecute> GachaRequest::Draw(const String& gachaId, const String& optionId) {
  if (IsInTutorial()) {
    Log::Debug("チュートリアル用ガチャリクエスト");
    return MakeTutorialCall(InputTutorialGachaExecute{gachaId, optionId, CurrentStep()}, DrawOf, ApplyTutorialDraw);
  }
  Log::Debug("ガチャリクエスト");
  return MakeCall<OutputGachaExecute>(InputGachaExecute{gachaId, optionId}, ApplyDraw);
}

Call<OutputGachaRetryExecute> GachaRequest::Redraw(const String& gachaId, const String& optionId) {
  Log::Debug("引き直しガチャリクエスト");
  return MakeCall<OutputGachaRetryExecute>(InputGachaRetryExecute{gachaId, optionId, CurrentStep()},
                                           [](const auto& answer) {
                                             Log::Debug("ガチャ実行成功コールバック");
                                             CheckDrawn(answer->ResultArray);
                                             StoreTutorialStep(answer->TutorialStep);
                                           });
}

Ref<AnyCall> GachaRequest::KeepResult(const String& gachaId, const String& optionId) {
  if (IsInTutorial()) {
    Log::Debug("チュートリアルガチャ結果確定リクエスト");
    return MakeTutorialAnyCall<OutputTutorialGachaRetryDecide>(
        InputTutorialGachaRetryDecide{gachaId, optionId, CurrentStep()},
        [](const auto&) { Log::Debug("チュートリアルガチャ結果確定成功コールバック"); });
  }
  Log::Debug("ガチャ結果確定リクエスト");
  return MakeAnyCall<OutputGachaRetryDecide>(InputGachaRetryDecide{gachaId, optionId}, [](const auto& answer) {
    Log::Debug("ガチャ結果確定成功コールバック");
    CheckThat(answer != nullptr, "the answer is nil");
  });
}

Call<OutputTutorialGachaRetryResult> GachaRequest::UndecidedResult() {
  Log::Debug("チュートリアル引き直しガチャ結果画面リクエスト");
  return MakeCall<OutputTutorialGachaRetryResult>(InputTutorialGachaRetryResult{}, [](const auto& answer) {
    Log::Debug("チュートリアル引き直しガチャ結果画面コールバック");
    CheckDrawn(answer->ResultArray);
    CheckWhole(answer->BonusArray);
  });
}

}  // namespace velden
