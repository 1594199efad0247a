// The disasters: when each comes, what its certificates earn, and the player's part in the present one. A disaster's
// node and event have one id. Certificates and subjugation requests are items, which end with it.
#pragma once
#include "sandbox/player/progress.h"

namespace velden {

namespace sandbox {

struct DisasterReward {
  std::uint32_t points = 0;  // certificates held
  Items items;
};
struct Disaster {
  String id, point, request;
  std::vector<DisasterReward> steps;  // the lowest first
  DisasterReward repeated;            // for so many more, after the last step

  bool BringsRequest(const DisasterReward& step) const;  // it brings a request, and so another play a day
};
const std::vector<Disaster>& Disasters();
const Disaster* FindDisaster(const String& id);  // null: it is none

// From its announcement until its last results have been seen.
NodeDates DatesOf(const Disaster& disaster);
bool IsRunning(const Disaster& disaster);

// A disaster that has come anew begins without certificates, requests and rewards. Gives what one that is gone still
// owed.
Items RenewDisasters(Player& player);
DisasterRun& EnterRun(Player& player, const Disaster& disaster);
std::uint32_t CertificatesOf(const Player& player, const Disaster& disaster);
std::uint32_t RequestsOf(const Player& player, const Disaster& disaster);

struct DisasterPay {
  std::vector<std::uint32_t> steps;  // by their points
  std::uint32_t repeats = 0;
  Items items;
};
DisasterPay TakeDuePay(const Player& player, const Disaster& disaster, DisasterRun& run);  // counts as given

// Whether the player can play this quest of a disaster now: he holds the requests that it asks for, and the disaster is
// open. Stories and preparations can be played from its announcement on.
bool CanBeFaced(const Player& player, const QuestRow& quest);
bool TakesNoPlayNow(const QuestRow& quest);
String StoryAfter(const QuestRow& quest);  // that its result leads on to; "なし": none

}  // namespace sandbox
}  // namespace velden
