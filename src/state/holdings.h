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
  static std::uint32_t OrbsFor(const String& paymentId);  // by the ids of ShopPrice: all, or only the paid ones
  // What spending this many would do: "10→0". The free ones go first. False: there aren't enough.
  static bool WriteOrbsAfter(String& freeText, String& paidText, std::int64_t spent);
  static void ReportSpentOrbs(std::uint32_t freeBefore, std::uint32_t paidBefore);  // reports what has gone since
  static String KurelId();
  static std::uint32_t Kurel();
  static std::uint32_t GetItemAmount(EnumItemType itemType, const String& itemId);
  static std::uint32_t GetEventPointTotalAmount(const String& itemId);
};

}  // namespace velden
