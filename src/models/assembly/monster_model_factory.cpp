#include "models/assembly/monster_model_factory.h"

#include "engine/motion/animator.h"
#include "engine/objects/log.h"
#include "master/tavrins/tavrins.h"
#include "models/assembly/monster_settings.h"
#include "models/chain/swinging_chain.h"
#include "models/character/blob_shadow.h"
#include "models/character/bones.h"
#include "models/character/model_states.h"
#include "models/character/monster_blinking.h"
#include "models/character/motion_managers.h"
#include "models/render/effect_anchors.h"
#include "models/render/space_placeholder.h"
#include "models/timeline/monster_motion_player.h"
#include "storage/assets/resource_loading.h"

namespace velden {
namespace {

using MonsterSetup = MonsterModelFactory::MonsterModelSetupParameter;

struct MonsterBuild {
  MonsterSetup setup;
  bool isForStagedScene;
  Ref<MonsterModelSettingAsset> setting;
  Ref<MonsterModelCustomSettingAsset> customSetting;
};

String MonsterBasePath(const String& id) { return ModelNames::GetMonsterModelFolderPath(id) + "/mo_" + id; }

void AddMonsterStates(GameObject& model, const MonsterSetup& setup) {
  auto files = StateChangeFiles::Load(MonsterBasePath(setup.monsterId));
  if (files.IsEmpty()) return;
  auto* states = model.Add<MonsterModelStates>();
  states->monsterType = setup.monsterType;
  states->Init(files);
}

String MonsterAnimationPath(const MonsterSetup& setup) {  // null in battles
  bool isHome = setup.modelType == MonsterModelKind::HOME;
  if (!isHome && setup.modelType != MonsterModelKind::TALK) return nullptr;
  return Format("Monster/mo_{0}/data/Animator/mo_{0}{1}", setup.monsterId, isHome ? "_home" : "_talk");
}

void AddMonsterAnimator(GameObject& model, const MonsterSetup& setup) {
  auto* animator = model.GetOrAdd<Animator>();
  String path = MonsterAnimationPath(setup);
  if (path.IsNull()) return;
  if (auto animation = ResourceLoading::LoadNow<const Animation>(path)) animator->SetAnimation(animation);
  if (setup.modelType == MonsterModelKind::HOME)
    model.Add<MonsterHomeMotionManager>()->Init();
  else
    model.Add<MonsterTalkMotionManager>()->Init();
}

void AddSaddle(GameObject* saddleBone, const String& saddleName) {
  Ref<TemplateFile> file;
  if (!saddleName.IsNullOrEmpty()) file = ResourceLoading::LoadNow<TemplateFile>(Format("Saddle/{0}/{0}", saddleName));
  if (!file) {
    Log::Debug("サドルが読み込めていません");
    return;
  }
  GameObject& saddle = *CreateInSpace(*file);
  saddle.name = saddleName;
  saddle.transform.scale = Vector3{1, 1, 1} * MonsterModelFactory::saddleScale;
  PutAtOriginOf(saddleBone, saddle);
}

void SetUpMonster(GameObject& model, const MonsterBuild& build) {
  const MonsterSetup& setup = build.setup;
  const MonsterModelSettingAsset& setting = *build.setting;
  MonsterModelKind type = setup.modelType;
  model.Add<MonsterSettings>()->Init(build.setting, build.customSetting, setup.monsterType);
  model.Add<MonsterBlinking>()->Init(setting.blinks);

  GameObject* skeleton = model.Find("null");
  if (type != MonsterModelKind::TALK && type != MonsterModelKind::BATTLE_COMMAND) {
    ModelBuilding::AddShadow(model, LastActiveNamed(skeleton, MonsterModelFactory::shadeBoneName),
                             Vector3{1, 1, 1} * setting.shadeScale);
    model.Add<ShadowVisibility>()->Init();
  }
  ModelBuilding::AddSounds(model, Format("Sound/SrqrSetting/Monster/mo_{0}/mo_{0}", setup.monsterId), "",
                           {setup.CommonSoundsPath});
  AddMonsterStates(model, setup);
  AddMonsterAnimator(model, setup);
  bool isShrunk = setup.monsterType == MONSTER_TYPE::RAID && build.isForStagedScene;
  model.transform.scale = Vector3{1, 1, 1} * (isShrunk ? setting.commonEnemyScale : setting.monsterScale);

  auto* color = model.Add<MonsterColorSetting>();
  color->colorSettingAsset = setting.monsterColorSettingAsset;
  color->SetMonsterColor(setup.color);
  bool isRidden = setup.monsterType == MONSTER_TYPE::TAVRIN;
  AddSaddle(isRidden ? LastActiveNamed(skeleton, MonsterModelFactory::saddleBoneName) : nullptr, setting.saddleName);
  if (GameObject* body = model.Find("body")) AddChain(*body, setting.tailChainAsset);

  if (type != MonsterModelKind::TALK)
    model.Add<EffectAnchors>()->anchors =
        ResourceLoading::LoadNow<EffectAnchorsAsset>(MonsterBasePath(setup.monsterId) + "_EffSetting");
  if (type != MonsterModelKind::TALK && type != MonsterModelKind::HOME) {
    model.Add<MonsterMotionPlayer>()->monsterId = setup.monsterId;
    ModelBuilding::AddUnitMixerGroup(model);
  }
  ModelBuilding::AddFade(model);
}

// If the common enemy's settings are missing, a raid boss is measured against the scale 1.
void DeriveRaidSetting(Ref<MonsterModelSettingAsset>& raid, const Ref<MonsterModelSettingAsset>& enemy) {
  if (!raid) {
    raid = enemy;
    return;
  }
  raid->commonEnemyScale = enemy ? enemy->monsterScale : 1;
  raid->sizeAgainstCommonEnemy = raid->monsterScale / raid->commonEnemyScale;
}

Task BuildMonster(Ptr<ModelTaskOwner> builder, Ref<ModelHandle> handle, MonsterBuild build) {
  const MonsterSetup& setup = build.setup;
  MONSTER_TYPE role = setup.monsterType;
  auto settingPathOf = [&](MONSTER_TYPE variant) {
    return MonsterModelFactory::GetSettingPath(setup.monsterId, variant);
  };
  String modelPath = MonsterBasePath(setup.monsterId) +
                     ModelNames::VariantEnding(role == MONSTER_TYPE::RAID ? MONSTER_TYPE::ENEMY : role);
  StartedTask motions = builder->StartTask(ModelBuilding::LoadAnimation(builder, MonsterAnimationPath(setup)));
  auto files = co_await ModelBuilding::LoadFiles<MonsterModelSettingAsset>(builder, modelPath,
                                                                           settingPathOf(role) + "_ms", setup.lifeSpan);
  co_await motions;

  if (role == MONSTER_TYPE::RAID) {
    auto enemy = co_await ResourceLoading::Load<MonsterModelSettingAsset>(settingPathOf(MONSTER_TYPE::ENEMY) + "_ms");
    DeriveRaidSetting(files->setting, enemy);
  }
  build.setting = files->SettingToBuildWith();
  if (build.setting && build.setting->monsterSizeType == MONSTER_SIZE_TYPE::MANUAL)
    build.customSetting = co_await ResourceLoading::Load<MonsterModelCustomSettingAsset>(settingPathOf(role) + "_cms");
  auto setUp = [&build](GameObject& model) { SetUpMonster(model, build); };
  handle->Complete(build.setting ? files->Assemble(setUp) : nullptr);
}

}  // namespace

MonsterSetup MonsterSetup::Of(const MasterTavrinCategoryRecord& species, MONSTER_TYPE type, MonsterModelKind modelType,
                              std::uint64_t lifeSpan) {
  return {species.ResourceId, type, modelType, static_cast<EnumMonsterColorAttribute>(species.MasterTavrinColorId),
          lifeSpan};
}

String MonsterModelFactory::GetSettingPath(const String& monsterId, MONSTER_TYPE monsterType) {
  return MonsterBasePath(monsterId) +
         (monsterType == MONSTER_TYPE::RAID ? String("_R") : ModelNames::VariantEnding(monsterType));
}

Ref<ModelHandle> MonsterModelFactory::CreateModel(const MonsterSetup& setupParameter, bool isForStagedScene) {
  auto handle = New<ModelHandle>(ModelNames::MonsterModelHandleName);
  auto& builder = ModelTaskOwner::Named("MonsterModelBuilder");
  builder.StartTask(BuildMonster(&builder, handle, {.setup = setupParameter, .isForStagedScene = isForStagedScene}));
  return handle;
}

}  // namespace velden
