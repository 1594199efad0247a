// Who may give a tavrin away, and who may receive it.
#pragma once
#include "engine/values/string.h"

namespace velden {

struct TavrinInfo;

struct TransferRules {
  static String TicketId();  // a currency
  static String TicketName();
  static std::uint32_t HeldTickets();  // that the player holds

  static bool CostsTicket(const TavrinInfo& tavrin);

  // Why it can't be done, as the player reads it; empty if it can.
  static String WhyNotGiven(const String& personId, const TavrinInfo& tavrin);
  static String WhyNotReceived(const String& personId, const TavrinInfo& tavrin);
};

}  // namespace velden
