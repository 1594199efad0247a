// The arena's screens that are still to come, by their names. Their templates begin as UI/Common/Prefab/ComingSoon.
// TODO: whoever builds one takes it from here into a header of its own.
#pragma once
#include "engine/objects/component.h"
#include "engine/values/string.h"

namespace velden {

struct CommonBattleArenaScoreInfo;
struct QuestNodeInfo;

class UICanvasBattleArenaDetailController : public Component {  // of a quest; it starts the battle
 public:
  static constexpr auto PREFAB = "UI/BattleArena/Prefab/BattleArenaDetail";
  void Set(const Ref<QuestNodeInfo>& /*node*/, const Ref<CommonBattleArenaScoreInfo>& /*best*/, int /*questIndex*/) {}
};

}  // namespace velden
