// The calls of the raids.
#pragma once
#include "net/request_task.h"

namespace velden {

enum class EnumRaidProgressState : std::int32_t;

class RaidRequest {
 public:
  // Where a battle is pending, an object "QuestManager" holds it afterwards.
  Ref<RequestTask> RaidProgressRequest() const;
  EnumRaidProgressState progressState() const { return *_progressState; }

 private:
  Ref<EnumRaidProgressState> _progressState = New<EnumRaidProgressState>();  // outlives whoever asked
};

}  // namespace velden
