#include "economy/gacha/gacha_common.h"

#include "api/gacha/gacha.h"
#include "api/gacha/gacha_calls.h"
#include "api/gacha/gacha_request.h"
#include "api/shared/refill.h"
#include "api/tutorial/tutorial_twin.h"
#include "basics/id.h"
#include "basics/kept_objects.h"
#include "basics/scene_names.h"
#include "economy/gacha/top/gacha_screen.h"
#include "engine/values/find_by_id.h"
#include "frame/input/input_locks.h"
#include "frame/menu/menu_doors.h"
#include "frame/screens/send_change.h"
#include "master/enums/items.h"
#include "master/gacha/gacha_banners.h"
#include "master/riders/riders.h"
#include "state/content_release.h"
#include "state/economy/zuve_points.h"
#include "state/shops_state.h"
#include "state/velden_manager.h"
#include "storage/local_records.h"

namespace velden {
namespace {

bool IsFiveStarRider(const Ref<CommonGachaDrawnItem>& result) {
  auto& riders = MasterRider::Instance();
  if (IsConvertedResult(*result) || result->ItemId.IsNull() || !riders.ContainsKey(result->ItemId)) return false;
  return riders.Get(result->ItemId)->MasterRiderRarityId == 5;
}

template <class Record, class Value>
Value FieldOr(const Ref<Record>& record, Value Record::* field, std::type_identity_t<Value> otherwise) {
  return record ? (*record).*field : otherwise;
}

Ref<CommonGachaOption> FirstOption(const Ref<CommonGachaInfo>& banner) {
  return banner && !banner->OptionsArray.IsNullOrEmpty() ? banner->OptionsArray[0] : nullptr;
}

}  // namespace

bool IsConvertedResult(const CommonGachaDrawnItem& result) {
  auto converted = static_cast<EnumItemType>(result.ConvertedItemType);
  return converted != EnumItemType::NONE && converted != EnumItemType::RIDER;
}

EnumGachaType TypeOf(const DrawOption& option) {
  return static_cast<EnumGachaType>(MasterGacha::Instance().Get(option.gachaId)->Type);
}

Ptr<GachaCommon> GachaCommon::FindOrCreate() {
  auto kept = KeptObjects::Instance();
  Ptr<GachaCommon> gacha = kept->Get<GachaCommon>();
  if (!gacha) gacha = World::Current().Create<GachaCommon>("GachaCommon");
  kept->KeepIn(gacha->gameObject(),
               List<String>{SceneName::Gacha, SceneName::GachaResult, SceneName::GachaPerformance});
  return gacha;
}

// ---- banners

Ref<CommonGachaInfo> GachaCommon::BannerOf(const String& gachaId) {
  auto banner = FindById(VeldenManager::state->shops->gachaBanners, &CommonGachaInfo::MasterGachaId, gachaId);
  if (!banner) Log::Warning(Format("ガチャリストにありません：{0}", gachaId));
  return banner;
}

void GachaCommon::SelectBanner(const String& gachaId) {
  auto& banners = VeldenManager::state->shops->gachaBanners;
  bool isListed = FindById(banners, &CommonGachaInfo::MasterGachaId, gachaId) || banners.Count() == 0;
  CurrentBannerId = isListed ? gachaId : banners[0]->MasterGachaId;
}

Ref<MasterGachaRecord> GachaCommon::GetMasterGacha(const String& gachaId) {
  auto banner = BannerOf(gachaId);
  return banner ? MasterGacha::Instance().Get(banner->MasterGachaId) : nullptr;
}

String GachaCommon::GetGachaName(const String& gachaId) {
  return FieldOr(GetMasterGacha(gachaId), &MasterGachaRecord::DisplayName, "");
}
std::uint64_t GachaCommon::GetEndDate(const String& gachaId) {
  return FieldOr(BannerOf(gachaId), &CommonGachaInfo::EndDate, 0);
}
EnumGachaType GachaCommon::GetGachaType(const String& gachaId) {
  return static_cast<EnumGachaType>(FieldOr(GetMasterGacha(gachaId), &MasterGachaRecord::Type, 0));
}
String GachaCommon::GetGachaTopBannerPath(const String& gachaId) {
  return FieldOr(GetMasterGacha(gachaId), &MasterGachaRecord::TopBanner, "");
}
String GachaCommon::GetGachaMainBannerPath(const String& gachaId) {
  return FieldOr(GetMasterGacha(gachaId), &MasterGachaRecord::MainBanner, "");
}
std::int32_t GachaCommon::GetStepUpNo(const String& gachaId) {
  return FieldOr(FirstOption(BannerOf(gachaId)), &CommonGachaOption::StepNo, 0);
}
std::int32_t GachaCommon::GetMaxStepUpNo(const String& gachaId) {
  return FieldOr(FirstOption(BannerOf(gachaId)), &CommonGachaOption::MaxStepNo, 0);
}
std::int32_t GachaCommon::GetStepUpRounds(const String& gachaId) {
  return FieldOr(GetMasterGacha(gachaId), &MasterGachaRecord::MaxRounds, 0);
}
String GachaCommon::GetStepUpRoundsText(const String& gachaId) {
  return BannerOf(gachaId) ? ToText(GetStepUpRounds(gachaId)) : "";
}

List<FeaturedRider> GachaCommon::FeaturedRidersOf(const String& gachaId) {
  auto row = GetMasterGacha(gachaId);
  if (!row) return {};
  auto riders = List<FeaturedRider>::Empty();
  for (auto& id : {row->PickupRider1, row->PickupRider2, row->PickupRider3, row->PickupRider4, row->PickupRider5})
    if (IsId(id)) riders.Add({.isPickup = true, .riderId = id});
  for (auto& id : {row->HotRider1, row->HotRider2, row->HotRider3, row->HotRider4, row->HotRider5})
    if (IsId(id)) riders.Add({.isPickup = false, .riderId = id});
  return riders;
}

String GachaCommon::IntroducedRiderId() const {
  auto riders = CurrentFeaturedRiders();
  std::int32_t shown = TopScreen ? TopScreen->riderIntroduction->ShownRiderIndex() : 0;
  if (!riders.IsNull() && shown < riders.Count()) return riders[shown].riderId;
  Log::Warning("ピックアップライダーが見つかりませんでした！！！");
  return "";
}

List<GachaBonusItem> GachaCommon::BonusItemsOf(const String& gachaId) {
  auto row = GetMasterGacha(gachaId);
  if (!row) return {};
  const std::pair<std::uint32_t, String> columns[] = {
      {row->PickupItemType1, row->PickupItemId1}, {row->PickupItemType2, row->PickupItemId2},
      {row->PickupItemType3, row->PickupItemId3}, {row->PickupItemType4, row->PickupItemId4},
      {row->PickupItemType5, row->PickupItemId5}, {row->PickupItemType6, row->PickupItemId6},
      {row->PickupItemType7, row->PickupItemId7}, {row->PickupItemType8, row->PickupItemId8},
      {row->PickupItemType9, row->PickupItemId9}, {row->PickupItemType10, row->PickupItemId10}};
  auto items = List<GachaBonusItem>::Empty();
  for (auto& [type, id] : columns)
    if (type && IsId(id)) items.Add({static_cast<EnumItemType>(type), id});
  return items;
}

bool GachaCommon::HasBonusItem(const String& gachaId) {
  auto row = MasterGacha::Instance().Get(gachaId);
  return row && (IsId(row->PickupItemId1) || IsId(row->PickupItemId2) || IsId(row->PickupItemId3));
}

// ---- calls

// If the answer was lost, the banners show whether the servers have drawn.
TaskOf<RunOutcome> GachaCommon::SendDraw(Ref<DrawOption> option) {
  Refresh refresh = IsInTutorial() ? Refresh::AfterDraw()
                                   : Refresh().IfFailed(Refresh::AfterReceiving().Then(GachaRequest::Banners()));
  std::uint32_t zuveRate = ZuvePointCommon::BonusPercent();
  auto drawn = co_await SendChange(GachaRequest::Draw(option->gachaId, option->gachaParamId), refresh);
  if (!drawn) co_return drawn;
  ZuvePointRateBeforeDraw = zuveRate;
  NoteResults(drawn->ResultArray, drawn->BonusArray, CombatPowersIn(drawn.answer));
  co_return drawn;
}

// The answer brings no bonus, and doesn't say what is left after paying.
TaskOf<RunOutcome> GachaCommon::SendRedraw(Ref<DrawOption> option) {
  Refresh refresh = option->price > 0 ? Refresh::AfterReceiving() : Refresh();
  if (option->limitCount > 0) refresh = refresh.Then(GachaRequest::Banners());  // with the draws that are left
  auto drawn = co_await SendChange(GachaRequest::Redraw(option->gachaId, option->gachaParamId), refresh);
  if (drawn) NoteResults(drawn->ResultArray);
  if (drawn || drawn.leadsToTitle || IsInTutorial()) co_return drawn;
  co_return RunOutcome{.isDone = co_await RecoverLostRedraw(option->gachaId)};
}

// After a failed redraw: it has used up a draw if the servers have another result than the one shown.
TaskOf<bool> GachaCommon::RecoverLostRedraw(String gachaId) {
  auto held = GachaRequest::UndecidedResult();
  co_await RefreshQuietly(Refresh().Then(held));
  auto& answer = held.Answer();
  IsResultUnseen = !answer;
  if (!answer || answer->MasterGachaId != gachaId) co_return false;
  auto ridersOf = [](auto& results) {
    std::vector<String> riders;
    for (auto& result : results) riders.push_back(result->ItemId);
    return riders;
  };
  if (ridersOf(answer->ResultArray) == ridersOf(GachaResultList)) co_return false;
  NoteResults(answer->ResultArray);
  co_return true;
}

TaskOf<RunOutcome> GachaCommon::KeepResult(Ref<DrawOption> option) {
  return SendChange({GachaRequest::KeepResult(option->gachaId, option->gachaParamId)}, Refresh::AfterDraw());
}

Task GachaCommon::FetchUndecidedResult() {
  TouchBlock block;
  auto undecided = co_await Send(GachaRequest::UndecidedResult());
  if (!undecided) co_return;
  NoteResults(undecided->ResultArray, undecided->BonusArray);
  if (!LastOption) LastOption = New<DrawOption>(undecided->MasterGachaId);
}

void GachaCommon::NoteResults(const Array<Ref<CommonGachaDrawnItem>>& list,
                              const Array<Ref<CommonBoxReceivedItem>>& bonuses,
                              const std::optional<TotalCombatPowers>& power) {
  Refill(GachaResultList, list);
  Refill(GachaBonusResultList, bonuses);
  CombatPowerChange = power;
  IsResultUnseen = false;
  if (!ContentRelease::MayAskForReview() || !list.Any(IsFiveStarRider)) return;
  Log::Debug("★5ライダーGet!!!");
  LocalGachaReviewData review;
  review.Load();
  review.hasDrawnFiveStars = true;
  review.Save();
}

void GachaCommon::StopGachaIntroduction() const {
  if (TopScreen) TopScreen->StopIntroduction();
}

const DoorWay gachaAudio(StopGachaIntroduction, [] {
  if (auto gacha = KeptObjects::Instance()->Get<GachaCommon>()) gacha->StopGachaIntroduction();
});

}  // namespace velden
