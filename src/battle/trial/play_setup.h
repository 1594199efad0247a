// Sets up a party and a quest or raid without the servers, for tests and for the developers' battle.
#pragma once
#include <vector>

#include "engine/values/containers.h"
#include "master/enums/quests.h"

namespace velden {

struct CommonPartyTag;

// Rider and tavrin have the same level, and bring the skills that they learned last, or earlier ones with `skillShift`.
struct PlayTag {
  String riderId, tavrinId;
  std::uint32_t level = 1;
  int skillShift = 0;
};

struct PlayQuest {
  EnumQuestCategory category;
  String id;
};

// These work in any world whose tables are filled, and on its current QuestManager.
struct PlaySetup {
  static std::vector<PlayQuest> AllBattleQuests();
  static std::vector<PlayTag> DrawParty(int seed, std::uint32_t level);  // three riders, each on any tavrin
  static Ref<CommonPartyTag> MakeTag(const PlayTag& tag, std::uint32_t order);
  static void SetParty(const std::vector<PlayTag>& tags);  // for quests and raids
  static void WearAccessories(std::uint32_t level);        // five-star ones in every slot of that party; 0: none
  static void SetQuest(EnumQuestCategory category, const String& id);  // with the waves of its block set
  static void SetRaid(const String& bossId, std::uint32_t level, std::uint32_t hp,
                      bool isSolo = true);                  // after SetParty
  static void LendParty(const std::vector<PlayTag>& tags);  // a friend's, after SetRaid
};

}  // namespace velden
