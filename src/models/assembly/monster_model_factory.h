// Builds the model of a tavrin, an enemy or a raid boss with all that its screen needs.
//
//   MonsterModelFactory::CreateModel({"0102", MONSTER_TYPE::ENEMY,
//   MonsterModelKind::BATTLE})->WhenCompleted(...);
//
// HOME and TALK monsters move by their motion managers; the others by their MonsterMotionPlayer, once that has
// loaded its timelines.
#pragma once
#include "master/enums/characters.h"
#include "models/assembly/model_handle.h"
#include "storage/assets/life_span.h"

namespace velden {

struct MasterTavrinCategoryRecord;

VELDEN_ENUM(MonsterModelKind, HOME, TALK, BATTLE, BATTLE_COMMAND, DETAIL)

struct MonsterModelFactory_MonsterModelSetupParameter {
  String monsterId;  // "0001"
  MONSTER_TYPE monsterType{};
  MonsterModelKind modelType{};
  EnumMonsterColorAttribute color = EnumMonsterColorAttribute::NORMAL;
  std::uint64_t lifeSpan = LifeSpan::UNTIL_FOLDER_CHANGES;
  String CommonSoundsPath = "";

  static MonsterModelFactory_MonsterModelSetupParameter Of(const MasterTavrinCategoryRecord& species, MONSTER_TYPE type,
                                                           MonsterModelKind modelType,
                                                           std::uint64_t lifeSpan = LifeSpan::UNTIL_FOLDER_CHANGES);
};

struct MonsterModelFactory {
  using MonsterModelSetupParameter = MonsterModelFactory_MonsterModelSetupParameter;
  static constexpr auto shadeBoneName = "_j000", saddleBoneName = "_j250";
  static constexpr float saddleScale = 1.35f;

  // The handle completes in a later frame. For a staged scene, a raid boss is no bigger than the common enemy.
  static Ref<ModelHandle> CreateModel(const MonsterModelSetupParameter& setupParameter, bool isForStagedScene = false);
  static String GetSettingPath(const String& monsterId, MONSTER_TYPE monsterType);  // without its "_ms" or "_cms"
};

}  // namespace velden
