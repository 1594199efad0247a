// The calls of the quests.
#pragma once
#include "net/request_task.h"

namespace velden {

enum class EnumQuestProgressState : std::int32_t;

class QuestRequest {
 public:
  // Where a battle is pending, an object "QuestManager" holds it afterwards.
  Ref<RequestTask> QuestProgressRequest() const;
  EnumQuestProgressState progressState() const { return *_progressState; }

 private:
  Ref<EnumQuestProgressState> _progressState = New<EnumQuestProgressState>();  // outlives whoever asked
};

}  // namespace velden
