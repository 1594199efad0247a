// The calls of the raids.
#pragma once
#include "net/request_task.h"

namespace velden {

enum class EnumRaidBattleType : std::int32_t;
enum class EnumRaidProgressState : std::int32_t;
enum class QuestRequest_RETIRE_TYPE_ID : std::int32_t;
struct BattleReport;

class RaidRequest {
 public:
  // Where a battle is pending, an object "QuestManager" holds it afterwards.
  Ref<RequestTask> RaidProgressRequest() const;
  EnumRaidProgressState progressState() const { return *_progressState; }

  // TODO: "raid/battle/end" and "raid/battle/retire", with their logs and their answers. Until then they give null.
  static Ref<RequestTask> BattleEndRequest(const String& /*masterTowerId*/, EnumRaidBattleType,
                                           std::uint32_t /*turnValue*/, std::uint32_t /*damageValue*/,
                                           const List<String>& /*AliveTavrinListArray*/, const BattleReport&) {
    return nullptr;
  }
  static Ref<RequestTask> BattleRetireRequest(QuestRequest_RETIRE_TYPE_ID, const BattleReport&) { return nullptr; }

 private:
  Ref<EnumRaidProgressState> _progressState = New<EnumRaidProgressState>();  // outlives whoever asked
};

}  // namespace velden
