#include "economy/gacha/gacha_common.h"

#include "api/gacha/gacha.h"
#include "api/gacha/gacha_calls.h"
#include "api/gacha/gacha_request.h"
#include "api/shared/refill.h"
#include "api/tutorial/tutorial_twin.h"
#include "basics/dont_destroy_object_manager.h"
#include "basics/scene_names.h"
#include "economy/gacha/top/gacha_top.h"
#include "frame/input/input_locks.h"
#include "frame/menu/menu_doors.h"
#include "frame/screens/spend.h"
#include "master/enums/items.h"
#include "master/gacha/gacha_banners.h"
#include "master/riders/riders.h"
#include "state/content_release.h"
#include "state/velden_manager.h"
#include "storage/local_records.h"

namespace velden {
namespace {

bool IsFiveStarRider(const Ref<CommonGachaConvertParams>& result) {
  auto& riders = MasterRider::Instance();
  if (IsConvertedResult(*result) || result->ItemId.IsNull() || !riders.ContainsKey(result->ItemId)) return false;
  return riders.Get(result->ItemId)->MasterRiderRarityId == 5;
}

template <class Record, class Value>
Value FieldOr(const Ref<Record>& record, Value Record::* field, std::type_identity_t<Value> otherwise) {
  return record ? (*record).*field : otherwise;
}

Ref<CommonGachaParam> FirstOption(const Ref<CommonGachaInfo>& banner) {
  return banner && !banner->ParamsArray.IsNullOrEmpty() ? banner->ParamsArray[0] : nullptr;
}

}  // namespace

bool IsConvertedResult(const CommonGachaConvertParams& result) {
  auto converted = static_cast<EnumItemType>(result.ConvertItemType);
  return converted != EnumItemType::NONE && converted != EnumItemType::RIDER;
}

Ptr<GachaCommon> GachaCommon::FindOrCreate() {
  auto kept = DontDestroyObjectManager::Instance();
  Ptr<GachaCommon> gacha = kept->Get<GachaCommon>();
  if (!gacha) gacha = World::Current().Create<GachaCommon>("GachaCommon");
  kept->Set(gacha->gameObject(), List<String>{SceneName::Gacha, SceneName::GachaResult, SceneName::GachaPerformance});
  return gacha;
}

// ---- banners

Ref<CommonGachaInfo> GachaCommon::BannerAt(std::int32_t index) {
  auto& banners = VeldenManager::state->GachaList;
  if (index < banners.Count()) return banners[index];
  Log::Warning(Format("指定されたインデックス：{0}がガチャリストの上限を超えています！！！", index));
  return nullptr;
}

void GachaCommon::SelectBanner(const String& gachaId) {
  auto& banners = VeldenManager::state->GachaList;
  CurrentBannerIndex = 0;
  for (int i = 0; i < banners.Count(); ++i)
    if (banners[i]->MasterGachaId == gachaId) CurrentBannerIndex = i;
}

Ref<MasterGachaRecord> GachaCommon::GetMasterGacha(std::int32_t index) {
  auto banner = BannerAt(index);
  return banner ? MasterGacha::Instance().Get(banner->MasterGachaId) : nullptr;
}

String GachaCommon::GetGachaId(std::int32_t index) {
  return FieldOr(BannerAt(index), &CommonGachaInfo::MasterGachaId, "");
}
String GachaCommon::GetGachaName(std::int32_t index) {
  return FieldOr(GetMasterGacha(index), &MasterGachaRecord::DisplayName, "");
}
std::uint64_t GachaCommon::GetEndDate(std::int32_t index) {
  return FieldOr(BannerAt(index), &CommonGachaInfo::EndDate, 0);
}
EnumGachaType GachaCommon::GetGachaType(std::int32_t index) {
  return static_cast<EnumGachaType>(FieldOr(GetMasterGacha(index), &MasterGachaRecord::Type, 0));
}
String GachaCommon::GetGachaTopBannerPath(std::int32_t index) {
  return FieldOr(GetMasterGacha(index), &MasterGachaRecord::TopBanner, "");
}
String GachaCommon::GetGachaMainBannerPath(std::int32_t index) {
  return FieldOr(GetMasterGacha(index), &MasterGachaRecord::MainBanner, "");
}
std::int32_t GachaCommon::GetStepUpNo(std::int32_t index) {
  return FieldOr(FirstOption(BannerAt(index)), &CommonGachaParam::StepNo, 0);
}
std::int32_t GachaCommon::GetMaxStepUpNo(std::int32_t index) {
  return FieldOr(FirstOption(BannerAt(index)), &CommonGachaParam::MaxStepNo, 0);
}
std::int32_t GachaCommon::GetLimitCount(std::int32_t index) {
  return FieldOr(GetMasterGacha(index), &MasterGachaRecord::LoopNum, 0);
}
String GachaCommon::GetStepUpCountText(std::int32_t index) {
  return BannerAt(index) ? ToText(GetLimitCount(index)) : "";
}

List<GachaPickupRiderData> GachaCommon::GetGachaPickupRiderList(std::int32_t index) {
  auto row = GetMasterGacha(index);
  if (!row) return {};
  auto riders = List<GachaPickupRiderData>::Empty();
  for (auto& id : {row->PickupRider1, row->PickupRider2, row->PickupRider3, row->PickupRider4, row->PickupRider5})
    if (!IsGachaIdNone(id)) riders.Add({.isPickup = true, .riderId = id});
  for (auto& id : {row->HotRider1, row->HotRider2, row->HotRider3, row->HotRider4, row->HotRider5})
    if (!IsGachaIdNone(id)) riders.Add({.isPickup = false, .riderId = id});
  return riders;
}

String GachaCommon::GetPickupRiderId(std::int32_t index) const {
  if (!BannerAt(index)) return "";
  auto riders = GetCurrentGachaPickupRiderList();
  std::int32_t shown = GachaController ? GachaController->GachaTopTimelineController->_count() : 0;
  if (!riders.IsNull() && shown < riders.Count()) return riders[shown].riderId;
  Log::Warning("ピックアップライダーが見つかりませんでした！！！");
  return "";
}

List<GachaBonusItemData> GachaCommon::GetGachaBonusItemList(std::int32_t index) {
  auto row = GetMasterGacha(index);
  if (!row) return {};
  const std::pair<std::uint32_t, String> columns[] = {
      {row->PickupItemType1, row->PickupItemId1}, {row->PickupItemType2, row->PickupItemId2},
      {row->PickupItemType3, row->PickupItemId3}, {row->PickupItemType4, row->PickupItemId4},
      {row->PickupItemType5, row->PickupItemId5}, {row->PickupItemType6, row->PickupItemId6},
      {row->PickupItemType7, row->PickupItemId7}, {row->PickupItemType8, row->PickupItemId8},
      {row->PickupItemType9, row->PickupItemId9}, {row->PickupItemType10, row->PickupItemId10}};
  auto items = List<GachaBonusItemData>::Empty();
  for (auto& [type, id] : columns)
    if (type && id != "なし" && id != "無し") items.Add({static_cast<EnumItemType>(type), id});
  return items;
}

bool GachaCommon::CheckGachaBonusItem(const String& gachaId) {
  auto row = MasterGacha::Instance().Get(gachaId);
  return row && (row->PickupItemId1 != "なし" || row->PickupItemId2 != "なし" || row->PickupItemId3 != "なし");
}

// ---- calls

// Where the answer was lost, the banners tell whether it has been drawn.
TaskOf<RunOutcome> GachaCommon::GachaExecuteRequest(Ptr<Component> owner, Ref<GachaButtonData> option) {
  Refresh refresh = IsInTutorial() ? Refresh::AfterDraw()
                                   : Refresh().InDoubt(Refresh::AfterReceiving().Then(GachaRequest::Banners()));
  auto drawn = co_await Spend(owner, GachaRequest::Draw(option->_gachaId, option->_gachaParamId), refresh);
  if (!drawn) co_return drawn;
  SetupGachaResultList(drawn->ResultArray);
  Refill(GachaBonusResultList, drawn->AppendixArray);
  PowerOfResult = CombatPowersIn(drawn.answer);
  co_return drawn;
}

// The answer brings no bonus, and doesn't tell what is left after paying.
TaskOf<RunOutcome> GachaCommon::GachaRetryExecuteRequest(Ptr<Component> owner, Ref<GachaButtonData> option) {
  Refresh refresh = option->_paymentNum > 0 ? Refresh::AfterReceiving() : Refresh();
  auto drawn = co_await Spend(owner, GachaRequest::Redraw(option->_gachaId, option->_gachaParamId), refresh);
  IsResultUnseen = !drawn;
  if (!drawn) co_return drawn;
  SetupGachaResultList(drawn->ResultArray);
  GachaBonusResultList.Clear();
  PowerOfResult = {};
  co_return drawn;
}

TaskOf<RunOutcome> GachaCommon::GachaRetryDecideRequest(Ptr<Component> owner, Ref<GachaButtonData> option) {
  return Spend(owner, {GachaRequest::Decide(option->_gachaId, option->_gachaParamId)}, Refresh::AfterDraw());
}

Task GachaCommon::FetchUndecidedResult(Ptr<Component> owner) {
  TouchBlock block;
  auto undecided = co_await Send(owner, GachaRequest::UndecidedResult());
  if (!undecided) co_return;
  SetupGachaResultList(undecided->ResultArray);
  Refill(GachaBonusResultList, undecided->AppendixArray);
  PowerOfResult = {};
  if (!GachaResultButtonData) GachaResultButtonData = New<GachaButtonData>(undecided->MasterGachaId);
}

void GachaCommon::SetupGachaResultList(const Array<Ref<CommonGachaConvertParams>>& list) {
  Refill(GachaResultList, list);
  IsResultUnseen = false;
  if (!ContentRelease::GachaReviewCheck() || !list.Any(IsFiveStarRider)) return;
  Log::Debug("★5ライダーGet!!!");
  LocalGachaReviewData review;
  review.Load();
  review.isGacha5Get = true;
  review.Save();
}

List<String> GachaCommon::GetGachaResultRiderList() const {
  auto riders = List<String>::Empty();
  for (auto& result : GachaResultList)
    if (!IsConvertedResult(*result)) riders.Add(result->ItemId);
  return riders;
}

void GachaCommon::StopGachaAudio() const {
  if (GachaController) GachaController->StopAudio();
}

const DoorWay gachaAudio(StopGachaAudio, [] {
  if (auto gacha = DontDestroyObjectManager::Instance()->Get<GachaCommon>()) gacha->StopGachaAudio();
});

}  // namespace velden
