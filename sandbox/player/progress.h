// How far the player has come: which nodes are open and when, the plays left, and the features released.
#pragma once
#include "master/quests/quest_families.h"
#include "sandbox/player/player.h"

namespace velden {

namespace sandbox {

std::uint32_t ListTabOf(EnumQuestCategory category);  // an EnumQuestListTabType; commissions are among the challenges

Ref<ClearedQuest> FindClearedQuest(const Player& player, EnumQuestCategory category, const String& questId);
bool IsWon(const Player& player, const QuestRow& quest);  // a tournament's quest must be won again each time it is held
bool MeetsReleaseCondition(const Player& player, const String& releaseConditionId);
bool IsDifficultyOpen(const Player& player, const String& commissionDifficultyId);
bool IsUnlocked(const Player& player, EnumQuestCategory category, const QuestNodeRow& node);
bool IsUnlocked(const Player& player, const QuestRow& quest);  // true also outside its node's window

struct NodeDates {
  std::uint64_t announced = 0;
  TimeWindow open;
  std::uint64_t listedUntil = 0;
};
NodeDates DatesOf(EnumQuestCategory category, const QuestNodeRow& node);
TimeWindow WindowOf(EnumQuestCategory category, const QuestNodeRow& node);  // the current window, or else the next
TimeWindow WindowOf(const QuestRow& quest);  // when it is listed; may be shorter than its node's

inline constexpr auto HalfStaminaNode = "rampage_iwao";    // the event node with the stamina campaign
inline constexpr auto MoonlitQuest = "dragon_awake_moon";  // open on every other day
bool IsStaminaHalved(const QuestRow& quest);

struct PlayQuota {  // how often a node's quests can be played, if it limits that
  std::uint32_t remaining = 0, max = 0;
  std::uint32_t boughtToday = 0, maxBoughtToday = 0;
  std::uint32_t price = 0;  // in orbs, for one more play
};
PlayQuota PlaysOf(const Player& player, EnumQuestCategory category, const QuestNodeRow& node);
void TakePlays(Player& player, EnumQuestCategory category, const QuestNodeRow& node, std::uint32_t plays);
void AddPlays(Player& player, EnumQuestCategory category, const QuestNodeRow& node, std::uint32_t plays);
void Refund(Player& player, const BattleRun& run);  // whatever the battle cost. The tables must know its quest.

// A mode or feature that a quest of the story releases.
bool IsContentOpen(const Player& player, const String& contentReleaseId);
String ReleaseCountKey(const String& contentReleaseId);  // its counter, raised when it is released
Array<Ref<CommonAllContentRelease>> ReleasedContents(const Player& player);

}  // namespace sandbox
}  // namespace velden
