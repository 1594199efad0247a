// Who may give a tavrin away, and who may receive it.
#pragma once
#include "engine/values/string.h"

namespace velden {

struct TavrinInfo;

struct TransferRules {
  static String TicketId();  // a currency
  static String TicketName();

  static bool CostsTicket(const TavrinInfo& tavrin);

  // The reason as the player reads it; empty: nothing speaks against it.
  static String WhyNotGiven(const String& riderCategoryId, const TavrinInfo& tavrin, std::uint32_t ticketAmount);
  static String WhyNotReceived(const String& riderCategoryId, const String& giverCategoryId, const TavrinInfo& tavrin);
};

}  // namespace velden
