// The quest that is being played, from its choice to its result.
#pragma once
#include "engine/objects/component.h"
#include "engine/values/containers.h"
#include "engine/values/enums.h"

namespace velden {

enum class EnumQuestCategory : std::int32_t;
enum class EnumQuestProgressState : std::int32_t;
enum class EnumRaidProgressState : std::int32_t;
struct CommonQuestBattleBlock;
struct CommonQuestMissionInfo;
struct CommonQuestSpecialeffectTag;
struct OutputRaidBattleStart;

VELDEN_ENUM(QuestManager_BATTLE_CATEGORY, NONE, STORY_QUEST, EVENT_QUEST, DAILY_QUEST, CHALLENGE_QUEST,
            COMMISSION_QUEST, BATTLE_ARENA_QUEST, DRAGON_HEAVEN_DISASTER_QUEST, RAID_BATTLE, SOLO_RAID_BATTLE, MAX)

class QuestManager : public Component {
 public:
  using BATTLE_CATEGORY = QuestManager_BATTLE_CATEGORY;
  // On a new object "QuestManager", which lives on in these scenes.
  static Ptr<QuestManager> CreateFor(const Array<String>& validSceneNames);

  EnumQuestCategory QuestCategory{};  // none in a raid
  String QuestId = "";
  String QuestUniqueId = "";                    // the server's, of this run
  EnumQuestProgressState QuestProgressState{};  // of a battle that waits to be resumed
  EnumRaidProgressState RaidProgressState{};    //
  List<Ref<CommonQuestBattleBlock>> BlockList = List<Ref<CommonQuestBattleBlock>>::Empty();
  List<Ref<CommonQuestSpecialeffectTag>> SpecialeffectTagList = List<Ref<CommonQuestSpecialeffectTag>>::Empty();
  List<Ref<CommonQuestSpecialeffectTag>> RentalSpecialEffectTagList = List<Ref<CommonQuestSpecialeffectTag>>::Empty();
  Ref<CommonQuestMissionInfo> QuestMissionInfo;

  // A raid's start, or what the server remembers of it. TowerCommon's RaidBattleType is set before.
  void SetupRaidBattle(const Ref<OutputRaidBattleStart>& info);
  Ref<OutputRaidBattleStart> RaidBattleInfo;

  String CollaboID = "";               // of the campaign with another world; "なし" or empty: none
  bool IsDispAutoRewardModal = false;  // the rewards of an automatic run are being shown

 private:
  BATTLE_CATEGORY _battleCategory = BATTLE_CATEGORY::NONE;
};

}  // namespace velden
