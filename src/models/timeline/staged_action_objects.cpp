// The object models and effects of a staged action, which hang on its characters.
#include "engine/motion/camera.h"
#include "engine/objects/log.h"
#include "models/character/rider_weapons.h"
#include "models/render/effect_placing.h"
#include "models/render/space_placeholder.h"
#include "models/timeline/staged_action.h"
#include "models/timeline/staged_action_asset.h"
#include "models/timeline/timeline_effects.h"
#include "models/timeline/timeline_phase.h"

namespace velden {
namespace {

void PutAtOrigin(GameObject& object) {
  object.transform.SetPosition({});
  object.transform.rotation = {};
}

const TemplateFile* FindObjectModel(const StagedActionAsset& asset, const String& name) {
  for (const TemplateFile& file : asset.objectModelList)
    if (file.path.Substring(file.path.LastIndexOf("/") + 1) == name) return &file;
  return nullptr;
}

}  // namespace

// The track "om010_tr1" gets the template "om_010", and calls it "om010_01".
void StagedAction::CreateObjectModels() {
  if (!actionAsset->motionTimeline) return;
  for (const TimelineTrack& track : actionAsset->motionTimeline->tracks) {
    if (!track.name.Contains("om")) continue;
    Array<String> parts = track.name.Split("_");
    String number = "0";
    for (const String& part : parts)
      if (part.Contains("tr")) number = part.Replace("tr", "");
    while (number.Length() < 2) number = "0" + number;

    String name = parts[0].Replace("om", "om_");
    const TemplateFile* file = FindObjectModel(*actionAsset, name);
    if (!file) {
      Log::Error(Format("{0}: it lists no object model \"{1}\"", gameObject().name, name));
      continue;
    }
    GameObject* model = CreateInSpace(*file);
    model->name = parts[0] + "_" + number;
    AttachObjectModel(*model, track.name);
    Motion().SetBinding(track.name.view(), model);
    objectModels.emplace_back(model);
  }
}

void StagedAction::AttachObjectModel(GameObject& model, const String& trackName) const {
  GameObject* parent = nullptr;
  if (IsSharedAction() && model.name.Contains("om010")) {
    auto* weapons = riderModel ? riderModel->Get<RiderWeapons>() : nullptr;
    parent = weapons && weapons->mainWeaponModel ? weapons->mainWeaponModel->FindDeep("_j002") : nullptr;
    if (!parent) {
      Log::Warning("正常に親子付けできませんでした");
      return;
    }
  } else if (trackName.Contains("jnt")) {
    std::int32_t joint = 0;
    TryParse(trackName.Substring(trackName.IndexOf("jnt")).Replace("jnt", "").view(), joint);
    if (riderModel && joint >= 0) parent = riderModel->FindDeep(Format("_j{0:D3}", joint).view());
  } else if (gameObject().name.Contains("_mo_") && monsterModel) {
    parent = monsterModel.get();
  } else if (gameObject().name.Contains("_pl_")) {
    parent = riderModel.get();
  }
  model.SetParent(parent);
  PutAtOrigin(model);
}

void StagedAction::CreateEffects(EnumSkillAttributeChange attribute, std::int32_t level, TIMELINE_TYPE type) {
  using enum PartySide;
  const StagedActionAsset& asset = *actionAsset;
  bool isTag = type == TIMELINE_TYPE::EFFECT_TAG;
  Ref<const TimelineEffects> settings;
  if (side == NONE || side == PLAYER) settings = isTag ? asset.tagPlayerEffects : asset.playerEffects;
  if (side == ENEMY) settings = isTag ? asset.tagEnemyEffects : asset.enemyEffects;
  if (!settings) {
    Log::Debug(Format("エフェクトの設定がみつかりません\n{0}\n{1}", NameOf(side), gameObject().name));
    return;
  }
  const ActionTimeline& entry = TimelineOf(type);
  if (!entry) return;
  for (const TimelineEffect& setting : settings->effects) {
    const TemplateFile* file = setting.GetEffect(attribute, level);
    if (!file) continue;
    GameObject* effect = CreateInSpace(*file);
    effect->name = effect->name.Replace("(Clone)", "");
    PutAtOrigin(*effect);
    entry.phase->SetBinding(setting.trackName.view(), effect);
    AttachEffect(*effect, setting);
    effects.emplace_back(effect);
  }
}

// The object in which the effect's bone is looked for; null: none.
GameObject* StagedAction::FindEffectSkeleton(const TimelineEffect& setting) const {
  using enum TimelineEffect::PARENT_TYPE;
  auto* weapons = riderModel ? riderModel->Get<RiderWeapons>() : nullptr;
  switch (setting.parentType) {
    case MONSTER:
      return monsterModel ? monsterModel->Find("null") : nullptr;
    case RIDER:
      if (!riderModel) Log::Debug("EffParentSetting is null");
      return riderModel ? riderModel->Find("null") : nullptr;
    case MAIN_WEAPON:
      if (weapons && weapons->mainWeaponModel) return weapons->mainWeaponModel.get();
      Log::Warning("メインウエポンオブジェクトがありません！！！");
      return nullptr;
    case SUB_WEAPON:
      if (weapons && weapons->subWeaponModel) return weapons->subWeaponModel.get();
      Log::Warning("サブウエポンオブジェクトがありません！！！");
      return nullptr;
    case OBJECT_MODEL:
      for (const Ptr<GameObject>& model : objectModels)
        if (model &&
            model->name.Contains(Format("om{0:D3}_{1:D2}", setting.objectModelId, setting.objectModelTrack).view()))
          return model.get();
      return nullptr;
    case CAMERA:
      break;
  }
  return nullptr;
}

void StagedAction::AttachEffect(GameObject& effect, const TimelineEffect& setting) const {
  const EffectAnchor& anchor = setting.anchor;
  GameObject* bone = cameraObject.get();
  if (setting.parentType != TimelineEffect::PARENT_TYPE::CAMERA) {
    GameObject* skeleton = FindEffectSkeleton(setting);
    if (!skeleton) return;
    bone = anchor.id == "-1" ? nullptr : skeleton->FindDeep(anchor.BoneName().view());
    if (!bone) bone = skeleton->FindDeep("null");
    if (!bone) return;
  }
  Camera* camera = cameraObject ? cameraObject->Get<Camera>() : Camera::Main();
  EffectPlacing::PutOnBone(bone, &effect, anchor, side == PartySide::PLAYER, camera, riderModel.get());
}

void StagedAction::SetEffectsActive(bool isActive) const {
  for (const Ptr<GameObject>& effect : effects) {
    if (!effect || !effect->parent()) {
      Log::Debug("an effect of this action has gone");
      return;
    }
    effect->parent()->SetActive(isActive);
  }
}

void StagedAction::RecreateEffects(EnumSkillAttributeChange attribute, std::int32_t level) {
  DestroyEffects();
  CreateEffects(attribute, level, TIMELINE_TYPE::EFFECT);
  if (IsTagAction()) CreateEffects(attribute, level, TIMELINE_TYPE::EFFECT_TAG);
}

void StagedAction::DestroyEffects() {
  for (const Ptr<GameObject>& effect : std::exchange(effects, {})) {
    if (!effect) continue;
    GameObject* parent = effect->parent();
    (parent && parent->name == "ParticleParent" ? parent : effect.get())->Destroy();
  }
}

void StagedAction::DestroyCreated() {
  DestroyEffects();
  for (const Ptr<GameObject>& model : std::exchange(objectModels, {}))
    if (model) model->Destroy();
}

}  // namespace velden
