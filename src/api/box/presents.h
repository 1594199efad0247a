// Presents, and the records of the calls that list and open them. Times are Unix seconds.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonBoxReceivedItem;

struct CommonBoxPresent {
  String BoxPresentId;
  std::uint32_t ItemType{};
  String ItemId;
  std::uint32_t Amount{};
  String Message;
  std::uint64_t ExpireAt{};
};

struct CommonBoxPresentReceived {
  String BoxPresentId;
  std::uint32_t ItemType{};
  String ItemId;
  std::uint32_t Amount{};
  String Message;
  std::uint64_t RecievedAt{};  // stored players have this spelling
};

struct InputBoxPresentList {
  static constexpr auto Endpoint = "box/present/list";
  static constexpr bool HasNoBody = true;
};
struct OutputBoxPresentList {
  Array<Ref<CommonBoxPresent>> ReceivablesArray;
  Array<Ref<CommonBoxPresentReceived>> HistoriesArray;
};

struct CommonOpenedPresent {
  Ref<CommonBoxReceivedItem> ItemInfo;
  String Message;
};
struct InputBoxPresentListOpen {
  static constexpr auto Endpoint = "box/present/list/open";
  Array<String> BoxPresentIdsArray;
};
struct OutputBoxPresentListOpen {
  Array<Ref<CommonOpenedPresent>> ResultItemsArray;
  std::uint64_t ReceivedAt{};
  Array<Ref<CommonBoxPresent>> ReceivablesArray;
  Array<Ref<CommonBoxPresentReceived>> HistoriesArray;
  bool LeftSomeBehind{};  // because there was no room
};

struct InputBoxPresentFullOpen {
  static constexpr auto Endpoint = "box/present/full_open";
  static constexpr bool HasNoBody = true;
};
using OutputBoxPresentFullOpen = OutputBoxPresentListOpen;

}  // namespace velden
