// The features that open as the story goes on, and the illustrated pages that explain them.
#pragma once
#include "engine/values/enums.h"
#include "master/link.h"

namespace velden {

struct MasterQuestStoryQuest;
struct MasterTutorialContentExplanation;

struct MasterContentReleaseRecord {
  String Id;
  VELDEN_LINK(ConditionQuest, MasterQuestStoryQuest)  // clearing it opens the feature
  String PopTitle;
  String PopMessage;
  String PopBanner;
  std::uint32_t TransitionType{};    // 0: only tells, 1: then goes there, 2: asks before it goes
  std::uint32_t DestinationScene{};  // 0: nowhere
  VELDEN_LINK(ContentExplanation, MasterTutorialContentExplanation)
  std::uint32_t RecordSerialNo{};
};
struct MasterContentRelease : Table<MasterContentRelease, &MasterContentReleaseRecord::Id> {
  static constexpr AssetUse AssetUses[] = {{"Assets/BundlizeTarget/{0}", "PopBanner"}};
};

struct MasterTutorialContentExplanationRecord {  // one page
  String Id;
  std::uint32_t Number{};
  String ResourcePath;
  String Header;
  String Body;
};
struct MasterTutorialContentExplanation
    : Table<MasterTutorialContentExplanation, &MasterTutorialContentExplanationRecord::Id,
            &MasterTutorialContentExplanationRecord::Number> {
  static constexpr AssetUse AssetUses[] = {{"Assets/BundlizeTarget/{0}", "ResourcePath"}};
};

VELDEN_ENUM(EnumTutorialFirstViewScene, NONE, ACTIVE_SKILL_EDIT, TAVRIN_TRANSPLANT, TRUST_LEVEL_UP, ZUVE_POINT,
            ACCESSORY_EQUIP, ACCESSORY_LEVEL_UP, QUEST_BATTLE_ARENA, ACCESSORY_SKILL_CHANGE, GEM_CONVERT,
            TAVRIN_PROFICIENCY, QUEST_ORDER, GROUP_RANKING, TRUE_LIMIT_BREAK, POTENTIAL_LEVEL_UP, PARTY_SKILL, RAID,
            SOLO_RAID, TOWER_PARTY, RAID_PARTY, SUPPORT_PARTY, TOWER_STAMINA, RAID_STAMINA,
            TAVRIN_PROFICIENCY_CAP_RELEASE, SPECIAL_PASS, MAX)

struct MasterTutorialContentFirstViewRecord {  // what is explained when a screen opens for the first time
  std::uint32_t SceneType{};                   // EnumTutorialFirstViewScene
  VELDEN_LINK(ContentExplanation, MasterTutorialContentExplanation)
};
struct MasterTutorialContentFirstView
    : Table<MasterTutorialContentFirstView, &MasterTutorialContentFirstViewRecord::SceneType> {};

}  // namespace velden
