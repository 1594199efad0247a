// The present box's rows. The servers decide their order and what can be received.
#pragma once
#include "engine/values/callback.h"
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

enum class EnumItemType : std::int32_t;
struct OutputBoxPresentListOpen;

enum class PRESENT_TAB_TYPE {
  WAITING,
  HISTORY,
};

struct PresentItem {
  EnumItemType ItemType{};
  String ItemId;
  std::uint32_t Amount{};
  String ItemName;
};

struct BoxPresent {
  String BoxPresentId = "";
  PresentItem Item;
  List<PresentItem> ConvertedInto = List<PresentItem>::Empty();
  String Message;
  std::uint64_t Date{};  // Unix seconds: when it expires, or when it was received
  bool IsNew{};
  bool IsConverted() const { return ConvertedInto.Count() > 0; }
};

struct ListedPresent {
  BoxPresent Present = {};
  PRESENT_TAB_TYPE PresentTabType{};
  Action<const List<String>&> OnReceive = {};  // with the id of this present alone
};

struct PresentBoxCommon {
  static List<BoxPresent> PresentsOf(PRESENT_TAB_TYPE tabType);
  static List<BoxPresent> PresentsOf(const OutputBoxPresentListOpen& opened);  // those that were received
};

}  // namespace velden
