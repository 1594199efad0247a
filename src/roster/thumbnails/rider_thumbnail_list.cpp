#include "roster/thumbnails/rider_thumbnail_list.h"

#include "api/tutorial/tutorial_twin.h"
#include "basics/id.h"
#include "engine/ui/canvas.h"
#include "master/riders/riders.h"
#include "master/system/tutorial.h"
#include "roster/thumbnails/id_lists.h"
#include "roster/thumbnails/rider_thumbnail.h"
#include "roster/thumbnails/sort_texts.h"
#include "state/roster/growth_rules.h"
#include "state/roster/party_records.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(RiderThumbnailList, "RiderThumbnailListController")

void RiderThumbnailList::SetRidersInUse(const List<String>& ridersInUse, const String& label) {
  _ridersInUse = ridersInUse;
  _inUseLabel = label;
}

void RiderThumbnailList::SetRiderList(const List<Ref<RiderInfo>>& riderList, std::int32_t focusIndex,
                                      const String& currentRiderId, bool isForPotential) {
  _isCategory = false;
  _isForPotential = _showsPotentialMarks = isForPotential;
  _currentRiderId = currentRiderId;
  _idsInParties = _marksPartyMembers ? PartyRecords::RidersInParties() : nullptr;
  Fill(riderList, focusIndex);
}

void RiderThumbnailList::SetCategoryRiderList(const List<Ref<RiderInfo>>& riderList, std::int32_t focusIndex) {
  if (IsActive() && !_loadingHold) _loadingHold.emplace();
  _isCategory = true;
  _isForPotential = _showsPotentialMarks = false;
  _idsInParties = _marksPartyMembers ? PartyRecords::PersonsInParties() : nullptr;
  Fill(riderList, focusIndex);
  ScrollTo(focusIndex);
}

void RiderThumbnailList::Fill(const List<Ref<RiderInfo>>& riderList, std::int32_t focusIndex) {
  IsDone = false;
  SetOpacity(0);
  _riderList = List<Ref<RiderInfo>>(riderList.ToArray());
  Refill(_riderList.Count());
  SetFocus(focusIndex, true);
}

void RiderThumbnailList::Update() {
  ThumbnailGrid::Update();
  if (IsDone || _riderList.IsNull() || !IsLoaded()) return;
  IsDone = true;
  ShowAtOnce();
}

void RiderThumbnailList::ShowAtOnce() {
  SetOpacity(1);
  _loadingHold.reset();
}

void RiderThumbnailList::SetOpacity(float opacity) {
  ScrollRect& scroll = scrollRect();
  scroll.content->GetOrAdd<CanvasGroup>()->alpha = opacity;
  if (scroll.verticalScrollbar) scroll.verticalScrollbar->gameObject().GetOrAdd<CanvasGroup>()->alpha = opacity;
}

void RiderThumbnailList::ShowThumbnail(ThumbnailBase& base, std::int32_t index) {
  auto& thumbnail = static_cast<RiderThumbnail&>(base);
  if (_isCategory)
    ShowCategory(thumbnail, index);
  else
    ShowRider(thumbnail, index);
  ShowPotential(thumbnail, index);
  if (IsInTutorial() || !HasCompleted(EnumTutorialForcedOperation::TRUST_LEVEL_UP))  // the guides find it by this name
    thumbnail.gameObject().name = Format("RiderThumbnail_{0}{1}", index < 10 ? "0" : "", index);

  const RiderInfo& rider = *_riderList[index];
  if (!IsId(rider.Rider)) return thumbnail.SetMainInfo(false, "");
  std::optional<String> text = SortTexts::OfRider(rider, _sortType, TowerId);
  if (!text && (_isCategory || _isForPotential))
    text = SortTexts::OfRider(rider, _isCategory ? SortType::SORT_TRUST_LEVEL : SortType::SORT_POTENTIAL_LEVEL, "");
  thumbnail.SetMainInfo(true, text ? *text : Format("Lv.{0}", rider.Level));
}

void RiderThumbnailList::ShowRider(RiderThumbnail& thumbnail, std::int32_t index) {
  const String& id = _riderList[index]->Rider;
  auto rider = MasterRider::Instance().Find(id);
  thumbnail.Set(rider ? id : String(""),
                rider ? MasterRiderCategory::Instance().Find(rider->MasterRiderCategoryId) : nullptr);
  thumbnail.Pages = {_riderList, index, OnProfileTurned};

  bool isCurrent = id == _currentRiderId && IsId(id);
  bool isInUse = !isCurrent && IsListed(_ridersInUse, id);
  bool isBadgeText = _inUseLabel == "編成中";
  thumbnail.ShowPartyBadge(isCurrent || (isInUse && isBadgeText) || IsListed(_idsInParties, id));
  if (isInUse && !isBadgeText)
    thumbnail.SetSubInfo(true, _inUseLabel);
  else
    thumbnail.SetSubInfo(isCurrent, isCurrent ? "はずす" : "");
  thumbnail.SetDisabled(isInUse || IsListed(_grayRiders, id));

  WirePresses(thumbnail, index, Guard(this, [this, index] {
                if (OnProfileOpening) OnProfileOpening(index);
              }));
}

void RiderThumbnailList::ShowCategory(RiderThumbnail& thumbnail, std::int32_t index) const {
  const String& id = _riderList[index]->MasterRiderCategoryId;
  thumbnail.SetCategory(MasterRiderCategory::Instance().Find(id));
  thumbnail.RefreshEventMark();
  thumbnail.ShowPartyBadge(IsListed(_idsInParties, id));
  thumbnail.SetSubInfo(false, "");
  thumbnail.SetDisabled(IsListed(_grayRiders, id));
  WireClick(thumbnail, index);
}

void RiderThumbnailList::ShowPotential(const RiderThumbnail& thumbnail, std::int32_t index) const {
  using PotentialFlower = RiderThumbnail::PotentialFlower;
  using enum PotentialMark;
  PotentialMark type = _showsPotentialMarks ? PotentialMarks : NONE;
  PotentialFlower flower = PotentialFlower::NONE;
  if (type == BY_OWN_SCALES && GrowthRules::CanRaisePotentialWithOwn(_riderList[index]))
    flower = PotentialFlower::BY_OWN_SCALES;
  if (type == BY_ALL_SCALES && GrowthRules::CanRaisePotential(_riderList[index]))
    flower = PotentialFlower::BY_ALL_SCALES;
  thumbnail.ShowPotentialFlower(flower);
}

void RiderThumbnailList::ShowPotentialMarks(PotentialMark type) {
  if (_riderList.IsNull() || _isCategory) return;
  PotentialMarks = type;
  _showsPotentialMarks = true;
  ForEachThumbnail<RiderThumbnail>([this](auto& thumbnail, int index) { ShowPotential(thumbnail, index); });
}

void RiderThumbnailList::RefreshEventMarks() const {
  ForEachThumbnail<RiderThumbnail>([](auto& thumbnail, int) { thumbnail.RefreshEventMark(); });
}

void RiderThumbnailList::Clear() {
  DestroyCells();
  _ridersInUse = nullptr;
  PotentialMarks = PotentialMark::NONE;
  OnThumbnailClick = OnThumbnailLongPress = OnProfileOpening = nullptr;
}

}  // namespace velden
