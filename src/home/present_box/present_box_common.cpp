#include "home/present_box/present_box_common.h"

#include "api/box/items.h"
#include "frame/state/velden_manager.h"
#include "home/present_box/present_box_info.h"
#include "storage/assets/resource_common.h"

namespace velden {
namespace {

template <class Record>
PresentBoxItemNode NodeOf(const Record& record) {
  auto type = static_cast<EnumItemType>(record.ItemType);
  return {type, record.ItemId, record.Amount, ResourceCommon::GetItemName(type, record.ItemId)};
}

template <class Present>
PresentBoxItem ItemOfPresent(const Present& present, std::uint64_t date) {
  return {.BoxPresentId = present.BoxPresentId, .ItemInfo = NodeOf(present), .Message = present.Message, .Date = date};
}

PresentBoxItem ItemOfResult(const PresentBoxResultItems& result) {
  PresentBoxItem item{
      .ItemInfo = NodeOf(result), .Message = result.Message, .Date = result.ReceivedAt, .IsNew = result.IsNew};
  for (auto& converted : result.ConvertContentList) item.ConvertItemInfoList.Add(NodeOf(*converted));
  return item;
}

}  // namespace

List<PresentBoxItem> PresentBoxCommon::CreateItemList(PRESENT_TAB_TYPE tabType) {
  const PresentBoxListInfo& box = *VeldenManager::state->presentBoxListInfo;
  auto items = List<PresentBoxItem>::Empty();
  switch (tabType) {
    case PRESENT_TAB_TYPE::PRESENT_TAB_DO:
      for (auto& result : box.ResultItemsArray) items.Add(ItemOfResult(*result));
      break;
    case PRESENT_TAB_TYPE::PRESENT_TAB_BEFORE:
      for (auto& present : box.ReceivablesArray) items.Add(ItemOfPresent(*present, present->ExpireAt));
      break;
    case PRESENT_TAB_TYPE::PRESENT_TAB_AFTER:
      for (auto& present : box.HistoriesArray) items.Add(ItemOfPresent(*present, present->RecievedAt));
      break;
  }
  return items;
}

bool PresentBoxCommon::IsResultItemsArray() {
  return VeldenManager::state->presentBoxListInfo->ResultItemsArray.Count() > 0;
}

bool PresentBoxCommon::IsReceivablesArray() { return VeldenManager::state->presentBoxListInfo->HasError; }

}  // namespace velden
