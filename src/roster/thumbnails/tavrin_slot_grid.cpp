#include "roster/thumbnails/tavrin_slot_grid.h"

#include "api/shared/stats.h"
#include "basics/id.h"
#include "roster/thumbnails/id_lists.h"

namespace velden {

VELDEN_COMPONENT(TavrinSlotGrid, "TavrinThumbnailMapController")

Ref<TavrinInfo> TavrinSlotGrid::BlankSlot(std::uint32_t slotNo) {
  return New<TavrinInfo>(TavrinInfo{.SlotNo = slotNo,
                                    .NickName = "なし",
                                    .MasterRiderCategoryId = NoId,
                                    .MasterTavrinCategoryId = NoId,
                                    .Tavrin = NoId,
                                    .LearnedActiveSkillsList = List<String>::Empty(),
                                    .LearnedTagSkillsList = List<String>::Empty(),
                                    .Param = New<CommonAllParameter>()});
}

bool TavrinSlotGrid::IsBlank(const TavrinInfo& entry) { return !IsId(entry.MasterTavrinCategoryId); }

void TavrinSlotGrid::SetTavrinList(const List<Ref<TavrinInfo>>& tavrinList, bool hasNoDetails) {
  KeepTavrins(tavrinList);
  int count = _tavrinList.Count();
  while (std::ssize(_slots) < count) {
    _slots.push_back(_thumbnailTemplate.Create(&gameObject()));
    _slots.back()->gameObject().name = Format("TavrinSlot{0}", std::ssize(_slots) - 1);
  }
  for (int index = 0; index < std::ssize(_slots); ++index) {
    TavrinThumbnail& thumbnail = *_slots[index];
    thumbnail.gameObject().SetActive(index < count);
    if (index >= count) continue;
    const TavrinInfo& tavrin = *_tavrinList[index];
    ShowTavrin(thumbnail, index, hasNoDetails);
    thumbnail.SetFocus(false, false);
    thumbnail.SetMainInfo(!IsBlank(tavrin), Format("Lv.{0}", tavrin.Level));
    Duty duty = DutyOf(tavrin);
    thumbnail.SetDisabled(duty != Duty::NONE);
    if (duty == Duty::PARTY) thumbnail.ShowPartyBadge(true);
    if (duty == Duty::OBSERVATION) thumbnail.SetSubInfo(true, "観測隊設定中");
    if (duty == Duty::HOME) thumbnail.SetSubInfo(true, "ホーム設定中");
  }
}

// An empty slot has no duty, even if the tag or home has no tavrin either.
auto TavrinSlotGrid::DutyOf(const TavrinInfo& tavrin) const -> Duty {
  const String& id = tavrin.Tavrin;
  if (IsBlank(tavrin)) return Duty::NONE;
  if ((CurrentTavrinInfo && CurrentTavrinInfo->Tavrin == id) || IsListed(PartyTavrinIds, id)) return Duty::PARTY;
  if (IsListed(ObservingTavrinIds, id)) return Duty::OBSERVATION;
  return id == FavoriteTavrinId ? Duty::HOME : Duty::NONE;
}

bool TavrinSlotGrid::IsDone() const {
  for (int index = 0; index < _tavrinList.Count(); ++index)
    if (!_slots[index]->IsDone) return false;
  return true;
}

Ptr<TavrinThumbnail> TavrinSlotGrid::ThumbnailAt(std::int32_t index) const {
  return index >= 0 && index < _tavrinList.Count() ? _slots[index] : nullptr;
}

void TavrinSlotGrid::SetFocus(std::int32_t index, bool focus, bool isOneOfSeveral) const {
  auto thumbnail = ThumbnailAt(index);
  if (!thumbnail) return;
  if (Focus == FocusMode::ONE_AT_A_TIME)
    for (auto& other : _slots) other->SetFocus(false, isOneOfSeveral);
  thumbnail->SetFocus(focus, isOneOfSeveral);
}

void TavrinSlotGrid::ShowPlusSign(std::int32_t index, bool plus) const {
  if (auto thumbnail = ThumbnailAt(index)) thumbnail->ShowPlusSign(plus);
}

bool TavrinSlotGrid::IsSelectable(std::int32_t index) const {
  const TavrinInfo& tavrin = *_tavrinList[index];
  return !IsBlank(tavrin) && DutyOf(tavrin) == Duty::NONE;
}

bool TavrinSlotGrid::IsNothingSelectable() const {
  for (int index = 0; index < _tavrinList.Count(); ++index)
    if (IsSelectable(index)) return false;
  return true;
}

void TavrinSlotGrid::ClickFirstBlank() const {
  for (int index = 0; index < _tavrinList.Count() && OnThumbnailClick; ++index)
    if (IsBlank(*_tavrinList[index])) return OnThumbnailClick(index);
}

void TavrinSlotGrid::RefreshEventMarks() const {
  for (auto& thumbnail : _slots) thumbnail->RefreshEventMark();
}

}  // namespace velden
