// An earlier form of the quest list and of a wave. No call carries them.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonAllSchedule;
struct OldCommonQuestItem;
struct OldCommonQuestNode;
struct OldCommonQuestParentNode;
struct OldCommonQuestQuest;

struct OldCommonQuestSuperParentNode {
  std::uint32_t IsClear{};
  std::uint32_t IsNew{};
  std::uint32_t IsNewCount{};
  std::uint32_t Id{};
  String Name;
  Array<Ref<OldCommonQuestParentNode>> ParentNodesArray;
};

struct OldCommonQuestParentNode {
  std::uint32_t Id{};
  String Name;
  String Subtitle;
  String BannerPath;
  Array<String> OpenConditionsArray;
  std::uint32_t IsClear{};
  std::uint32_t IsNew{};
  std::uint32_t IsLocked{};
  Array<Ref<OldCommonQuestNode>> NodesArray;
};

struct OldCommonQuestNode {
  std::uint32_t Id{};
  Ref<CommonAllSchedule> Schedule;
  String TypeName;
  String Name;
  String Subtitle;
  String BannerPath;
  Array<String> OpenConditionsArray;
  std::uint32_t IsClear{};
  std::uint32_t IsNew{};
  std::uint32_t IsLocked{};
  Array<Ref<OldCommonQuestQuest>> QuestsArray;
};

struct OldCommonQuestQuest {
  std::uint32_t Id{};
  std::uint32_t QuestType{};
  std::uint32_t QuestCategory{};
  String Name;
  String Subtitle;
  std::uint32_t ScenarioId{};
  std::uint32_t Stamina{};
  std::uint32_t BlockNum{};
  Array<String> OpenConditionsArray;
  Array<String> StartConditionsArray;
  Array<String> ClearConditionsArray;
  Array<Ref<OldCommonQuestItem>> FirstRewardArray;
  Array<Ref<OldCommonQuestItem>> MainRewardArray;
  std::uint32_t LimitTurn{};
  std::uint32_t RemainCount{};
  std::uint32_t IsClear{};
  std::uint32_t IsNew{};
};

struct OldCommonQuestItem {
  std::uint32_t ItemType{};
  String ItemId;
  std::uint32_t ItemAmount{};
};

struct OldCommonBattleBlock {
  std::uint32_t Id{};
  std::uint32_t IsBreakOut{};
  String PartyId;
  std::uint32_t AttackRate{};
  std::uint32_t HpRate{};
  String Background;
};

}  // namespace velden
