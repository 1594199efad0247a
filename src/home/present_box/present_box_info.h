// The present box as its last answer left it. Times are Unix seconds.
#pragma once
#include "api/box/presents.h"

namespace velden {

struct CommonBoxConvertContent;

struct PresentBoxReceivables : CommonBoxPresent {};
struct PresentBoxHistories : CommonBoxPresentRecieved {};

struct PresentBoxResultItems {
  String ItemId;
  std::uint32_t ItemType{};  // EnumItemType
  std::uint32_t Amount{};
  bool IsNew{};
  String Message;
  std::uint64_t ReceivedAt{};
  List<Ref<CommonBoxConvertContent>> ConvertContentList = List<Ref<CommonBoxConvertContent>>::Empty();
};

struct PresentBoxListInfo {
  List<Ref<PresentBoxResultItems>> ResultItemsArray = List<Ref<PresentBoxResultItems>>::Empty();  // just received
  List<Ref<PresentBoxReceivables>> ReceivablesArray = List<Ref<PresentBoxReceivables>>::Empty();
  List<Ref<PresentBoxHistories>> HistoriesArray = List<Ref<PresentBoxHistories>>::Empty();
  bool HasError = false;  // some presents stayed behind for a holding limit
};

}  // namespace velden
