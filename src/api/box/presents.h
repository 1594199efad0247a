// Presents, and the records of the calls that list and open them. Times are Unix seconds.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonBoxConvertParams;

struct CommonBoxPresent {
  String BoxPresentId;
  std::uint32_t ItemType{};
  String ItemId;
  std::uint32_t Amount{};
  String Message;
  std::uint64_t ExpireAt{};
};

struct CommonBoxPresentRecieved {
  String BoxPresentId;
  std::uint32_t ItemType{};
  String ItemId;
  std::uint32_t Amount{};
  String Message;
  std::uint64_t RecievedAt{};
};

struct InputBoxPresentList {
  static constexpr auto Endpoint = "box/present/list";
  static constexpr bool IsBare = true;
};
struct OutputBoxPresentList {
  Array<Ref<CommonBoxPresent>> ReceivablesArray;
  Array<Ref<CommonBoxPresentRecieved>> HistoriesArray;
};

struct OutputBoxPresentListOpen_ResultItemsClass {
  Ref<CommonBoxConvertParams> ItemInfo;
  String Message;
};
struct InputBoxPresentListOpen {
  static constexpr auto Endpoint = "box/present/list/open";
  Array<String> BoxPresentIdsArray;
};
struct OutputBoxPresentListOpen {
  using ResultItemsClass = OutputBoxPresentListOpen_ResultItemsClass;
  Array<Ref<OutputBoxPresentListOpen_ResultItemsClass>> ResultItemsArray;
  std::uint64_t ReceivedAt{};
  Array<Ref<CommonBoxPresent>> ReceivablesArray;
  Array<Ref<CommonBoxPresentRecieved>> HistoriesArray;
  bool HasError{};  // some stayed behind for a holding limit
};

struct InputBoxPresentFullOpen {
  static constexpr auto Endpoint = "box/present/full_open";
  static constexpr bool IsBare = true;
};
using OutputBoxPresentFullOpen = OutputBoxPresentListOpen;

}  // namespace velden
