#include "home/present_box/present_box_common.h"

#include "api/box/items.h"
#include "state/home/present_box_info.h"
#include "state/missions_state.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_common.h"

namespace velden {
namespace {

template <class Record>
PresentItem PresentItemOf(const Record& record) {
  auto type = static_cast<EnumItemType>(record.ItemType);
  return {type, record.ItemId, record.Amount, ResourceCommon::GetItemName(type, record.ItemId)};
}

template <class Present>
BoxPresent BoxPresentOf(const Present& present, std::uint64_t date) {
  return {
      .BoxPresentId = present.BoxPresentId, .Item = PresentItemOf(present), .Message = present.Message, .Date = date};
}

}  // namespace

List<BoxPresent> PresentBoxCommon::PresentsOf(PRESENT_TAB_TYPE tabType) {
  const PresentBoxListInfo& box = *VeldenManager::state->missions->presentBoxListInfo;
  auto items = List<BoxPresent>::Empty();
  if (tabType == PRESENT_TAB_TYPE::WAITING)
    for (auto& present : box.ReceivablesArray) items.Add(BoxPresentOf(*present, present->ExpireAt));
  else
    for (auto& present : box.HistoriesArray) items.Add(BoxPresentOf(*present, present->RecievedAt));
  return items;
}

List<BoxPresent> PresentBoxCommon::PresentsOf(const OutputBoxPresentListOpen& opened) {
  auto items = List<BoxPresent>::Empty();
  for (auto& result : opened.ResultItemsArray) {
    const CommonBoxReceivedItem& received = *result->ItemInfo;
    BoxPresent item{.Item = PresentItemOf(received),
                    .Message = result->Message,
                    .Date = opened.ReceivedAt,
                    .IsNew = received.IsNew};
    for (auto& converted : received.ConvertedToArray) item.ConvertedInto.Add(PresentItemOf(*converted));
    items.Add(item);
  }
  return items;
}

}  // namespace velden
