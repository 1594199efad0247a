// The player's quests: nodes with their windows and play counts, and the state of each quest.
#pragma once
#include <algorithm>

#include "basics/id.h"
#include "basics/time_window.h"
#include "engine/values/containers.h"
#include "engine/values/enums.h"

namespace velden {

struct CommonQuestCommissionState;
struct CommonQuestNode;
struct CommonQuestNodeGroup;
struct CommonQuestInfo;

// Commission quests are listed in the tab that the server names.
VELDEN_ENUM(EnumQuestListTabType, NONE, STORY, EVENT, DAILY, CHALLENGE, BATTLE_ARENA, DRAGON_HEAVEN_DISASTER, TOWER,
            MAX)

struct InputQuestList {
  static constexpr auto Endpoint = "quest/list";
  static constexpr bool HasNoBody = true;
};
struct OutputQuestList {
  Array<Ref<CommonQuestNode>> StoryNodeListArray;
  Array<Ref<CommonQuestNodeGroup>> NormalNodeListArray;
  Array<Ref<CommonQuestNode>> CommissionNodeListArray;
  std::uint32_t CommissionTabEnum{};
  Array<Ref<CommonQuestCommissionState>> CommissionStateListArray;
  Array<Ref<CommonQuestNode>> BattleArenaNodeListArray;
  Array<Ref<CommonQuestNode>> DisasterNodeListArray;
  Array<String> OrderQuestIdsArray;
};

// A story chapter, or a node of another category. An id that is empty or NoId names nothing. Times are Unix seconds.
struct CommonQuestNode {
  String Id;
  std::uint32_t TabEnum{};  // EnumQuestListTabType
  std::uint32_t QuestCategory{};
  std::uint64_t AnnouncedDate{};  // announced from here to StartDate
  std::uint64_t StartDate{};
  std::uint64_t EndDate{};
  std::uint64_t ResultsEndDate{};  // results are shown from EndDate to here
  std::uint32_t PlaysLeft{};
  std::uint32_t MaxPlays{};
  std::uint32_t AddedToday{};  // plays that the player has added, beyond those that each day brings
  std::uint32_t MaxAddedToday{};
  std::uint32_t AddOrbEnable{};
  std::uint32_t AddPrice{};  // orbs for one more play
  String NodeGroupId;
  String DifficultyId;
  std::uint32_t ShopCategoryId{};
  String ShopId;
  String GachaId;
  bool IsLocked{};
  bool IsNew{};
  bool IsAlwaysListed{};
  Array<Ref<CommonQuestInfo>> QuestListArray;

  std::uint32_t AdditionsLeftToday() const { return MaxAddedToday - std::min(AddedToday, MaxAddedToday); }
  // How many plays can be added now, within the maximum and the daily limit.
  std::uint32_t AddablePlays() const {
    return std::min(MaxPlays - std::min(PlaysLeft, MaxPlays), AdditionsLeftToday());
  }
};

struct CommonQuestNodeGroup {
  String Id;
  std::uint32_t TabEnum{};
  std::uint32_t QuestCategory{};
  bool IsLocked{};
  Array<Ref<CommonQuestNode>> NodeListArray;
};

struct CommonQuestInfo {
  String MasterQuestId;
  bool IsNew{};
  bool IsClear{};
  bool IsLocked{};
  bool IsMission1Clear{};
  bool IsMission2Clear{};
  bool IsMission3Clear{};
  std::uint32_t Score{};
  std::uint32_t TavrinProficiencyExp{};
  std::uint64_t OwnStartDate{};
  std::uint64_t OwnEndDate{};

  TimeWindow OwnWindow() const { return {OwnStartDate, OwnEndDate}; }
  bool IsInOwnPeriod() const { return !OwnStartDate || !OwnEndDate || OwnWindow().IsOpen(); }  // true if it has none
  bool IsEveryMissionClear() const { return IsMission1Clear && IsMission2Clear && IsMission3Clear; }
};

struct CommonQuestListCategoryInfo {
  std::uint32_t QuestCategory{};
  std::uint32_t Idx{};
  Array<Ref<CommonQuestNode>> NodeListArray;
};

struct CommonQuestCommissionState {
  String Id;
  bool IsLocked{};
};

struct CommonQuestOrderSummary {
  std::uint32_t ReceivableOrderCount{};
  bool HasUnfinishedOrders{};
};

}  // namespace velden
