// The calls of the raids. Their answers go to TowerCommon and to the current QuestManager, whole or not at all.
#pragma once
#include "api/quest/battle_report.h"
#include "net/call.h"

namespace velden {

enum class EnumRaidBattleType : std::int32_t;
enum class RetireReason : std::int32_t;
struct CommonAllItem;
struct InputRaidResource;
struct OutputRaidBattleStart;
struct OutputRaidProgress;
struct OutputRaidRewardDefeatReceive;
struct OutputTowerRankingDefeatMyRank;

struct RaidRequest {
  // If a battle is pending, an object "QuestManager" holds it afterwards.
  static Call<OutputRaidProgress> PendingBattle();
  static Ref<AnyCall> RaidResources(const InputRaidResource& parts);
  static Ref<AnyCall> AllResources(const String& masterTowerId);  // every part
  static Call<OutputRaidRewardDefeatReceive> ReceiveDefeatReward(const String& towerId);
  static Call<OutputTowerRankingDefeatMyRank> DefeatRank(const String& towerId);

  // ---- a battle, of the tower's party and the chosen support party. Create a QuestManager before you start one.
  // If others have defeated the dragon in the meantime, it has no HP, and the start costs nothing.
  static Call<OutputRaidBattleStart> StartBattle(const String& masterTowerId, EnumRaidBattleType raidBattleType,
                                                 const String& supportPartyUserId, const String& staminaBonusId,
                                                 const Array<Ref<CommonAllItem>>& blessings);
  static Ref<AnyCall> EndBattle(const String& masterTowerId, EnumRaidBattleType raidBattleType, std::uint32_t turns,
                                std::uint32_t damage, const List<String>& aliveTavrins, const BattleReport& battle);
  static Ref<AnyCall> RetireFromBattle(RetireReason reason, const BattleReport& battle = {});
  static Ref<AnyCall> BattleResult();  // for a battle whose result was never shown
  static Ref<AnyCall> MarkResultAsSeen();

  // ---- the raids' stamina
  static Ref<AnyCall> BuyStaminaWithOrbs(std::uint32_t amount, const String& masterTowerId);
  static Ref<AnyCall> UseStaminaItem(std::uint32_t amount, const String& masterTowerId, const String& masterStaminaId);
  static Ref<AnyCall> TowerSoulUseRequest();
};

}  // namespace velden
