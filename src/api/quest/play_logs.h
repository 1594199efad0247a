// The logs that the calls of a battle carry. The battle's rules write them (combat/logs/).
#pragma once
#include "api/quest/battle_report.h"
#include "engine/values/containers.h"
#include "engine/values/door.h"
#include "engine/values/string.h"

namespace velden {

enum class EnumQuestCategory : std::int32_t;
enum class RetireReason : std::int32_t;
struct CommonBattleArenaMeasures;
struct CommonPartyInfo;
struct CommonPartyTag;
struct CommonQuestEndLogData;
struct CommonQuestRetireLogData;
struct CommonQuestStartLogData;
struct CommonRaidBattleEndLogData;
struct CommonRaidBattleRetireLogData;
struct CommonRaidBattleStartLogData;
struct CommonRaidPartyTag;

inline constinit Door<Ref<CommonQuestStartLogData>(const CommonPartyInfo& party, bool isRetry, bool isAutoLap,
                                                   EnumQuestCategory category, const String& questId)>
    QuestStartLog;
inline constinit Door<Ref<CommonQuestEndLogData>(const BattleReport& battle)> QuestEndLog;
inline constinit Door<Ref<CommonQuestRetireLogData>(RetireReason reason, const BattleReport& battle)> QuestRetireLog;
inline constinit Door<Ref<CommonBattleArenaMeasures>()> ArenaMeasures;

struct RaidTags {
  String towerId;
  Array<Ref<CommonPartyTag>> own;
  Array<Ref<CommonRaidPartyTag>> support;  // null: there is no support party
};
inline constinit Door<Ref<CommonRaidBattleStartLogData>(const RaidTags& tags, const String& partySkill)> RaidStartLog;
inline constinit Door<Ref<CommonRaidBattleEndLogData>(const RaidTags& tags, const BattleReport& battle)> RaidEndLog;
inline constinit Door<Ref<CommonRaidBattleRetireLogData>(const RaidTags& tags, RetireReason reason,
                                                         const BattleReport& battle)>
    RaidRetireLog;

}  // namespace velden
