// The player's quests: nodes with their windows and play counts, and the state of each quest.
#pragma once
#include <algorithm>

#include "basics/id.h"
#include "basics/time_window.h"
#include "engine/values/containers.h"
#include "engine/values/enums.h"

namespace velden {

struct CommonQuestCommissionState;
struct CommonQuestCommonNode;
struct CommonQuestCommonNodeGroup;
struct CommonQuestInfo;

// Commission quests are listed in the tab that the server names.
VELDEN_ENUM(EnumQuestListTabType, NONE, STORY, EVENT, DAILY, CHALLENGE, BATTLE_ARENA, DRAGON_HEAVEN_DISASTER, TOWER,
            MAX)

struct InputQuestList {
  static constexpr auto Endpoint = "quest/list";
  static constexpr bool IsBare = true;
};
struct OutputQuestList {
  Array<Ref<CommonQuestCommonNode>> StoryNodeListArray;
  Array<Ref<CommonQuestCommonNodeGroup>> NormalNodeListArray;
  Array<Ref<CommonQuestCommonNode>> CommissionNodeListArray;
  std::uint32_t CommissionTabEnum{};
  Array<Ref<CommonQuestCommissionState>> CommissionStateListArray;
  Array<Ref<CommonQuestCommonNode>> BattleArenaNodeListArray;
  Array<Ref<CommonQuestCommonNode>> DisasterNodeListArray;
  Array<String> OrderQuestIdsArray;
};

// A story chapter, or a node of another category. An id that is empty or NoId names nothing. Times are Unix seconds.
struct CommonQuestCommonNode {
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
  bool IsLock{};
  bool IsNew{};
  bool IsAlwaysDisplay{};
  Array<Ref<CommonQuestInfo>> QuestListArray;

  // How many plays can be added now: not above the maximum, and only so many a day.
  std::uint32_t AddablePlays() const {
    return std::min(MaxPlays - std::min(PlaysLeft, MaxPlays), MaxAddedToday - std::min(AddedToday, MaxAddedToday));
  }
};

struct CommonQuestCommonNodeGroup {
  String Id;
  std::uint32_t TabEnum{};
  std::uint32_t QuestCategory{};
  bool IsLock{};
  Array<Ref<CommonQuestCommonNode>> NodeListArray;
};

struct CommonQuestInfo {
  String MasterQuestId;
  bool IsNew{};
  bool IsClear{};
  bool IsLock{};
  bool IsMission1Clear{};
  bool IsMission2Clear{};
  bool IsMission3Clear{};
  std::uint32_t Score{};
  std::uint32_t TavrinProficiencyExp{};
  std::uint64_t SelfStartDate{};
  std::uint64_t SelfEndDate{};

  TimeWindow OwnWindow() const { return {SelfStartDate, SelfEndDate}; }
  bool IsInOwnPeriod() const { return !SelfStartDate || !SelfEndDate || OwnWindow().IsOpen(); }  // or it has none
  bool IsEveryMissionClear() const { return IsMission1Clear && IsMission2Clear && IsMission3Clear; }
};

struct CommonQuestListCategoryInfo {
  std::uint32_t QuestCategory{};
  std::uint32_t Idx{};
  Array<Ref<CommonQuestCommonNode>> NodeListArray;
};

struct CommonQuestCommissionState {
  String Id;
  bool IsLock{};
};

struct CommonQuestOrderHomeInfo {
  std::uint32_t ReceivableOrderNum{};
  bool ExistNotClearOrder{};
};

}  // namespace velden
