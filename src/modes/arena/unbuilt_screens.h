// The arena's screens that are still to come, by their names. Their templates begin as UI/Common/Prefab/ComingSoon.
// TODO: whoever builds one takes it from here into a header of its own.
#pragma once
#include "engine/objects/component.h"
#include "engine/values/string.h"

namespace velden {

struct BattleArenaRankingHeader;
struct BattleArenaRankingInfo;
struct CommonBattleArenaScoreInfo;
struct QuestNodeInfo;
enum class EnumQuestBattleArenaDifficulty : std::int32_t;

class UICanvasBattleArenaDetailController : public Component {  // of a quest; it starts the battle
 public:
  static constexpr auto PREFAB = "UI/BattleArena/Prefab/BattleArenaDetail";
  void Set(const Ref<QuestNodeInfo>& /*node*/, const Ref<CommonBattleArenaScoreInfo>& /*best*/, int /*questIndex*/) {}
};

class BattleArenaRankingController : public Component {  // the player's place in his league
 public:
  static constexpr auto PREFAB = "UI/BattleArena/Prefab/BattleArenaRanking";
  Action<std::uint32_t, std::uint32_t, std::uint32_t> OnMyRankingUpdateAction;  // rank, field and league
  void Set(const String& /*nodeId*/) {}
};

class CanvasBattleArenaRewardController : public Component {
 public:
  static constexpr auto PREFAB = "UI/BattleArena/Prefab/BattleArenaReward";
  void Set(const String& /*nodeId*/, const Ref<BattleArenaRankingHeader>&, EnumQuestBattleArenaDifficulty) {}
};

class BattleArenaFinalController : public Component {  // after the tournament's end
 public:
  static constexpr auto PREFAB = "UI/BattleArena/Prefab/BattleArenaFinal";
  void Set(const Ref<QuestNodeInfo>& /*node*/, const BattleArenaRankingInfo&) {}
};

class BattleArenaTopRankingModalController : public Component {  // the best hundred
 public:
  static constexpr auto PREFAB = "UI/BattleArena/Prefab/BattleArenaTopRankingModal";
  void Set(const String& /*nodeId*/) {}
};

}  // namespace velden
