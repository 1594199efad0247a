#include "api/gacha/gacha_request.h"

#include "api/box/box_cache.h"
#include "api/box/items.h"
#include "api/box/riders.h"
#include "api/gacha/gacha.h"
#include "api/gacha/gacha_calls.h"
#include "api/shared/shared.h"
#include "api/shared/total_combat_power.h"
#include "api/tutorial/tutorial_twin.h"
#include "api/user/item_store.h"
#include "api/user/resource.h"
#include "economy/gacha/gacha_common.h"
#include "frame/scenes/dont_destroy_object_manager.h"
#include "frame/state/velden_manager.h"
#include "home/tutorial/tutorial_manager.h"
#include "master/enums/items.h"
#include "master/riders/riders.h"

namespace velden {
namespace {

Ptr<GachaCommon> FindGachaCommon() { return DontDestroyObjectManager::Instance()->Get<GachaCommon>(); }
std::uint32_t CurrentStep() { return TutorialManager::Instance()->GetTutorialStep(); }

void CheckResults(const Array<Ref<CommonGachaConvertParams>>& results) {
  CheckWhole(results);
  for (auto& result : results)
    if (result->ItemType == static_cast<std::uint32_t>(EnumItemType::RIDER)) CheckKnown<MasterRider>(result->ItemId);
}

template <class Output>
void CheckResultsAndBonus(const Output& answer) {
  CheckResults(answer.ResultArray);
  CheckWhole(answer.AppendixArray);
}

template <class Output>
void SetResultsAndBonus(const Output& answer) {
  Ptr<GachaCommon> gacha = FindGachaCommon();
  if (!gacha) return;
  gacha->SetupGachaResultList(answer.ResultArray);
  gacha->SetupGachaBonusResultList(answer.AppendixArray);
}

constexpr auto ApplyBanners = [](const auto& answer) {
  CheckWhole(answer, {"ParamsArray"});
  VeldenManager::SetupGachaList(answer->ResultArray);
};

void FinishedGachaExecuteRequest(const Ref<OutputGachaExecute>& answer) {
  Log::Debug("ガチャ実行成功コールバック");
  CheckResultsAndBonus(*answer);
  CheckRiders(answer->UpdateRidersArray);
  if (answer->GachaInfo) CheckWhole(answer->GachaInfo, {"ParamsArray"});
  ItemHoldings items = CheckedHoldings(*answer->UpdateItems);

  SetResultsAndBonus(*answer);
  ApplyCombatPower(answer);
  for (auto& rider : answer->UpdateRidersArray) AddOrUpdateRider(rider);
  ReplaceSomeItems(items);
  EndOrbCheck();
  VeldenManager::updateGachaList(answer->GachaInfo);
  VeldenManager::state->zuvePointValue = answer->ZuvePointValue;
}

}  // namespace

Ref<RequestTask> GachaRequest::Banners() { return MakeRequest<OutputGachaList>(InputGachaList{}, ApplyBanners); }
Ref<RequestTask> GachaRequest::TutorialBanners() {
  return MakeRequest<OutputTutorialGachaList>(InputTutorialGachaList{}, ApplyBanners);
}

Ref<RequestTask> GachaRequest::GachaProbDetailRequest(const String& gachaId) const {
  Log::Debug("ガチャ提供割合ボタン押下時データ取得リクエスト");
  return MakeRequest<OutputGachaProbDetail>(InputGachaProbDetail{gachaId}, [](auto answer) {
    Log::Debug("ガチャ提供割合ボタン押下時データ取得成功コールバック");
    CheckWhole(answer);
    if (Ptr<GachaCommon> gacha = FindGachaCommon()) gacha->SetupGachaProbList(answer->ResultArray);
  });
}

Ref<RequestTask> GachaRequest::GachaExecuteRequest() const {
  Log::Debug("ガチャリクエスト");
  BeginOrbCheck();
  return MakeRequest<OutputGachaExecute>(InputGachaExecute{_executeGachaId, _executeGachaParamId},
                                         FinishedGachaExecuteRequest);
}
Ref<RequestTask> GachaRequest::TutorialGachaExecuteRequest() const {
  Log::Debug("チュートリアル用ガチャリクエスト");
  InputTutorialGachaExecute input{_executeGachaId, _executeGachaParamId, CurrentStep()};
  return MakeTutorialRequest<OutputTutorialGachaExecute>(input, [](auto answer) {
    Log::Debug("チュートリアル用ガチャ実行成功コールバック");
    CheckResultsAndBonus(*answer);
    SetResultsAndBonus(*answer);
    ApplyCombatPower(answer);
  });
}

Ref<RequestTask> GachaRequest::GachaRetryExecuteRequest() const {
  Log::Debug("引き直しガチャリクエスト");
  InputGachaRetryExecute input{_executeGachaId, _executeGachaParamId, CurrentStep()};
  return MakeRequest<OutputGachaRetryExecute>(input, [](auto answer) {
    Log::Debug("ガチャ実行成功コールバック");
    CheckResults(answer->ResultArray);
    if (Ptr<GachaCommon> gacha = FindGachaCommon()) gacha->SetupGachaResultList(answer->ResultArray);
    VeldenManager::state->TutorialStep = answer->TutorialStep;  // a redraw does not begin the step's guide anew
  });
}

Ref<RequestTask> GachaRequest::GachaRetryDecideRequest() const {
  Log::Debug("ガチャ結果確定リクエスト");
  return MakeRequest<OutputGachaRetryDecide>(InputGachaRetryDecide{_executeGachaId, _executeGachaParamId},
                                             [](auto answer) {
                                               Log::Debug("ガチャ結果確定成功コールバック");
                                               CheckThat(answer != nullptr, "the answer is nil");
                                             });
}
Ref<RequestTask> GachaRequest::TutorialGachaRetryDecideRequest() const {
  Log::Debug("チュートリアルガチャ結果確定リクエスト");
  return MakeTutorialRequest<OutputTutorialGachaRetryDecide>(
      InputTutorialGachaRetryDecide{_executeGachaId, _executeGachaParamId, CurrentStep()},
      [](auto) { Log::Debug("チュートリアルガチャ結果確定成功コールバック"); });
}

Ref<RequestTask> GachaRequest::TutorialGachaRetryResultRequest() const {
  Log::Debug("チュートリアル引き直しガチャ結果画面リクエスト");
  return MakeRequest<OutputTutorialGachaRetryResult>(InputTutorialGachaRetryResult{}, [](auto answer) {
    Log::Debug("チュートリアル引き直しガチャ結果画面コールバック");
    CheckResultsAndBonus(*answer);
    SetResultsAndBonus(*answer);
    if (Ptr<GachaCommon> gacha = FindGachaCommon()) gacha->RetryGachaId = answer->MasterGachaId;
  });
}

}  // namespace velden
