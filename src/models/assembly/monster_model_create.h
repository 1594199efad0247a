// Builds the model of a tavrin, an enemy or a raid boss with all that its screen needs.
//
//   MonsterModelCreate::CreateModel({"0102", MONSTER_TYPE::ENEMY,
//   MONSTER_MODEL_TYPE::BATTLE})->WhenCompleted(...);
//
// HOME and TALK monsters move by their motion managers; the others by their MonsterMotionPlayer, once that has
// loaded its timelines.
#pragma once
#include "master/enums/characters.h"
#include "models/assembly/model_handle.h"

namespace velden {

struct MasterTavrinCategoryRecord;

VELDEN_ENUM(MonsterModelCreate_MONSTER_MODEL_TYPE, HOME, TALK, BATTLE, BATTLE_COMMAND, DETAIL)

struct MonsterModelCreate_MonsterModelSetupParameter {
  String monsterId;  // "0001"
  MONSTER_TYPE monsterType{};
  MonsterModelCreate_MONSTER_MODEL_TYPE modelType{};
  EnumMonsterColorAttribute attr = EnumMonsterColorAttribute::NORMAL;
  std::uint64_t lifeSpan = 1;
  String CommonSoundsPath = "";

  static MonsterModelCreate_MonsterModelSetupParameter Of(const MasterTavrinCategoryRecord& category, MONSTER_TYPE type,
                                                          MonsterModelCreate_MONSTER_MODEL_TYPE modelType,
                                                          std::uint64_t lifeSpan = 1);
};

struct MonsterModelCreate {
  using MONSTER_MODEL_TYPE = MonsterModelCreate_MONSTER_MODEL_TYPE;
  using MonsterModelSetupParameter = MonsterModelCreate_MonsterModelSetupParameter;
  static constexpr auto shadeBoneName = "_j000", saddleBoneName = "_j250";
  static constexpr float saddleScale = 1.35f;

  // The handle completes in a later frame. For a staged scene, a raid boss is no bigger than the common enemy.
  static Ref<ModelHandle> CreateModel(const MonsterModelSetupParameter& setupParameter, bool isForStagedScene = false);
  static String GetSettingPath(const String& monsterId, MONSTER_TYPE monsterType);  // without its "_ms" or "_cms"
};

}  // namespace velden
