// How many orbs, items and points the player has.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

enum class EnumItemType : std::int32_t;

struct Holdings {
  static std::uint32_t AllOrbs();
  static std::uint32_t FreeOrbs();
  static std::uint32_t PaidOrbs();
  static std::uint32_t OrbsFor(const String& paymentId);  // that can pay for it, by the ids of ShopPrice
  // What spending so many would leave: "10→0", the free ones first. False: they don't suffice.
  static bool WriteOrbsAfter(String& freeText, String& paidText, std::int64_t spent);
  static void ReportSpentOrbs(std::uint32_t freeBefore, std::uint32_t paidBefore);  // reports those that are gone
  static String KurelId();
  static std::uint32_t Kurel();
  static std::uint32_t GetItemAmount(EnumItemType itemType, const String& itemId);
  static std::uint32_t GetEventPointTotalAmount(const String& itemId);
};

}  // namespace velden
