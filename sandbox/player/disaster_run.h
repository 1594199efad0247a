// The disasters: when each comes, what its certificates earn, and the player's part in the current one. A disaster's
// node and event have one id. Certificates and subjugation requests are items that the player loses when it returns.
#pragma once
#include "sandbox/player/progress.h"

namespace velden {

namespace sandbox {

struct DisasterReward {
  std::uint32_t certificates = 0;  // needed for it
  Items items;
};
struct Disaster {
  String id, certificateId, requestId;  // the last two are items
  std::vector<DisasterReward> steps;    // the lowest first
  DisasterReward repeated;              // after the last step, each time this many more certificates are found

  bool BringsRequest(const DisasterReward& step) const;  // which allows one more play a day
};
const std::vector<Disaster>& Disasters();
const Disaster* FindDisaster(const String& id);  // null: not a disaster

NodeDates DatesOf(const Disaster& disaster);
// From its announcement until it leaves the lists.
bool IsDisasterListed(const Disaster& disaster);

// A disaster that returns begins without certificates, requests and rewards. Returns the rewards that the player earned
// in earlier ones but never received.
Items RenewDisasters(Player& player);
DisasterRun& FindOrAddRun(Player& player, const Disaster& disaster);
std::uint32_t CertificatesOf(const Player& player, const Disaster& disaster);
std::uint32_t RequestsOf(const Player& player, const Disaster& disaster);

struct DueDisasterRewards {          // earned, but not received yet
  std::vector<std::uint32_t> steps;  // each by the certificates that it takes
  std::uint32_t repeats = 0;
  Items items;
};
// The rewards that are due. From now on they count as received: the caller gives them to the player.
DueDisasterRewards TakeDueRewards(const Player& player, const Disaster& disaster, DisasterRun& run);

// Whether the player can play a disaster's quest now: the disaster is open, and he holds the requests that the quest
// asks for. Stories and preparations can be played from the announcement on.
bool IsDisasterQuestOpen(const Player& player, const QuestRow& quest);
bool CostsNoPlayNow(const QuestRow& quest);  // it costs none of the node's plays
String StoryAfter(const QuestRow& quest);    // the scene to which its result leads; "なし": none

}  // namespace sandbox
}  // namespace velden
