// The half of QuestManager that the result screens read: what the last play brought.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonBattleArenaQuestEndRankingInfo;
struct CommonBattleArenaQuestResultData;
struct CommonQuestPlayerBefore;
struct CommonQuestRewardListContent;
struct CommonQuestShopReleaseCatalog;
struct CommonQuestTavrinProficiencyInfo;
struct CommonUserLevelAndStamina;

// QuestManager::ForgetGains resets all of this.
struct QuestGains {
  using Rewards = List<Ref<CommonQuestRewardListContent>>;
  QuestGains();

  Rewards FirstRewardList = Rewards::Empty();
  Rewards DefiniteRewardList = Rewards::Empty();
  Rewards RandomRewardList = Rewards::Empty();
  Rewards AdditionalRewardList = Rewards::Empty();
  Rewards OrderAdditionalRewardList = Rewards::Empty();
  Rewards OrderRandomRewardList = Rewards::Empty();
  Rewards SpecialPassAdditionalRewardList = Rewards::Empty();
  Rewards SpecialPassRandomRewardList = Rewards::Empty();
  Rewards EnemyDefeatRewardList = Rewards::Empty();
  std::uint32_t GainedExp = 0;
  std::uint32_t GainedKurel = 0;
  std::uint32_t OrderKurelAmount = 0;
  std::uint32_t SpecialPassKurelAmount = 0;
  bool IsQuestSkipResult = false;  // nothing was fought
  bool HasLeveledUp = false;
  Ref<CommonUserLevelAndStamina> PlayerAfter;  // after the play
  Ref<CommonQuestPlayerBefore> PlayerBefore;   // before it
  List<Ref<CommonQuestTavrinProficiencyInfo>> TavrinProficiencyInfoList =
      List<Ref<CommonQuestTavrinProficiencyInfo>>::Empty();
  List<Ref<CommonQuestShopReleaseCatalog>> ShopReleaseCatalogList = List<Ref<CommonQuestShopReleaseCatalog>>::Empty();

  // Tavrin ids of the eggs that are new to the player; then those that each list of rewards marks as new.
  List<String> NewEggIdList = List<String>::Empty();
  List<String> NewEggIdFirstRewardList = List<String>::Empty();
  List<String> NewEggIdAdditionalRewardList = List<String>::Empty();
  List<String> NewEggIdRandomRewardList = List<String>::Empty();
  List<List<String>> NewEggIdScoreRewardList = List<List<String>>::Empty();  // for each score reward of the arena

  bool IsConvertedFirstReward = false;
  bool HasOverflowed = false;  // some of these went to the present box
  bool IsLeagueChange = false;
  Ref<CommonBattleArenaQuestEndRankingInfo> RankingInfo;
  Ref<CommonBattleArenaQuestEndRankingInfo> RankingInfoBefore;
  Ref<CommonBattleArenaQuestResultData> BattleArenaResultData;  // may be null outside the arena
};

struct QuestResultState : QuestGains {
  void AddNewEggIds(const Array<String>& newEggIdList) { NewEggIdList.AddRange(newEggIdList); }
  void MarkNewEggs();                                                     // fills the four lists of marks
  static Array<String> RarestNewEggs(const Array<String>& newEggIdList);  // one of each species

 private:
  void MarkFirstRewards(const Array<String>& newEggIdList);
  void MarkScoreRewards(const Array<String>& newEggIdList);
  void MarkRandomRewards(const Array<String>& newEggIdList);
  void MarkAdditionalRewards(const Array<String>& newEggIdList);
  bool IsMarkedAsFirstOrScore(const String& eggId) const;
};

}  // namespace velden
