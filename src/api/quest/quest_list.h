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
  Array<Ref<CommonQuestCommonNode>> DodevoDidivaDisasterNodeListArray;
  Array<String> OrderQuestIdsArray;
};

// A story chapter, or a node of another category. An id that is empty or NoId names nothing. Times are Unix seconds.
struct CommonQuestCommonNode {
  String Id;
  std::uint32_t TabEnum{};
  std::uint32_t QuestCategory{};
  std::uint64_t PrepareDate{};  // announced from here to StartDate
  std::uint64_t StartDate{};
  std::uint64_t EndDate{};
  std::uint64_t DelayDate{};  // results are shown from EndDate to here
  std::uint32_t PlayCount{};  // plays left
  std::uint32_t PlayMax{};
  std::uint32_t AddCount{};  // recoveries of plays today
  std::uint32_t AddMax{};
  std::uint32_t AddOrbEnable{};
  std::uint32_t AddValue{};  // orbs that one takes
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
    return std::min(PlayMax - std::min(PlayCount, PlayMax), AddMax - std::min(AddCount, AddMax));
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
