// A campaign gives its code when its condition is met. The code is computed from the player and the campaign.
#include <algorithm>

#include "api/mission/mission_calls.h"
#include "api/mission/missions.h"
#include "master/missions/campaign_missions.h"
#include "sandbox/rule.h"
#include "sandbox/rules/missions.h"

namespace velden::sandbox {
namespace {

// What only the servers know about the campaigns.
constexpr auto CampaignWithTracking = "charm", CampaignOutOfCodes = "postcard";

String CodeOf(const String& seed, std::string_view letters, int groups) {
  std::uint64_t hash = 14695981039346656037u;  // FNV-1a
  auto mix = [&hash](unsigned char byte) { hash = (hash ^ byte) * 1099511628211u; };
  std::ranges::for_each(seed.view(), mix);
  std::string code;
  for (int i = 0; i < 4 * groups; ++i) {
    if (i > 0 && i % 4 == 0) code += '-';
    mix(static_cast<unsigned char>(hash >> 56));
    code += letters[(hash >> 32) % letters.size()];
  }
  return String(code);
}

}  // namespace

VELDEN_RULE(GameMissionSerialList) {
  std::vector<const MasterGameMissionSerialCampaignRecord*> running;
  for (auto& row : MasterGameMissionSerialCampaign::Instance().Records())
    if (TimeWindow{row.CampaignStart, row.CampaignEnd}.Contains(Now())) running.push_back(&row);
  std::ranges::stable_sort(running, {}, [](auto& row) { return row->SortNumber; });
  for (auto& row : running) {
    MissionProgress progress = ProgressOf(player, row->ConditionType, row->ConditionId);
    auto& campaign = Append(out.SerialListArray, {.Id = row->Id,
                                                  .DisplayName = row->DisplayName,
                                                  .ValueNow = progress.now,
                                                  .ValueMax = progress.goal,
                                                  .IsClear = progress.IsClear(),
                                                  .IsFinished = row->Id == CampaignOutOfCodes});
    if (!campaign.IsClear || campaign.IsFinished) continue;
    campaign.Code = CodeOf(player.id + row->Id, "ABCDEFGHJKLMNPQRSTUVWXYZ23456789", 3);
    if (row->Id == CampaignWithTracking) campaign.TrackingCode = CodeOf(campaign.Code, "0123456789", 2);
  }
}

}  // namespace velden::sandbox
