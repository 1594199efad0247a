#include "master/missions/campaign_missions.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterGameMissionLimited)
VELDEN_TABLE(MasterGameMissionLimitedTerm)
VELDEN_TABLE(MasterGameMissionZuvePoint)
VELDEN_TABLE(MasterZuvePointGameMissionGroup)
VELDEN_TABLE(MasterGameMissionSerialCampaign)
VELDEN_TABLE(MasterGameMissionGooglePlay)

}  // namespace velden
