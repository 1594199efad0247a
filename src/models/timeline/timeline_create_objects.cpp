// The object models and effects of a staged action, which hang on its characters.
#include "engine/motion/camera.h"
#include "engine/objects/log.h"
#include "models/character/rider_weapon_manager.h"
#include "models/render/effect_create_method.h"
#include "models/render/space_placeholder.h"
#include "models/timeline/phase_controller.h"
#include "models/timeline/timeline_create_info.h"
#include "models/timeline/timeline_effect_setting.h"
#include "models/timeline/timeline_setting_asset.h"

namespace velden {
namespace {

void PutAtOrigin(GameObject& object) {
  object.transform.SetPosition({});
  object.transform.rotation = {};
}

const TemplateFile* FindObjectModel(const TimelineSettingAsset& asset, const String& name) {
  for (const TemplateFile& file : asset.objectModelList)
    if (file.path.Substring(file.path.LastIndexOf("/") + 1) == name) return &file;
  return nullptr;
}

}  // namespace

// The track "om010_tr1" gets the template "om_010", and calls it "om010_01".
void TimelineCreateInfo::CreateObjectModel() {
  if (!timelineSettingAsset->motTimelineAsset) return;
  for (const TimelineTrack& track : timelineSettingAsset->motTimelineAsset->tracks) {
    if (!track.name.Contains("om")) continue;
    Array<String> parts = track.name.Split("_");
    String number = "0";
    for (const String& part : parts)
      if (part.Contains("tr")) number = part.Replace("tr", "");
    while (number.Length() < 2) number = "0" + number;

    String name = parts[0].Replace("om", "om_");
    const TemplateFile* file = FindObjectModel(*timelineSettingAsset, name);
    if (!file) {
      Log::Error(Format("{0}: it lists no object model \"{1}\"", gameObject().name, name));
      continue;
    }
    GameObject* model = CreateInSpace(*file);
    model->name = parts[0] + "_" + number;
    AttachObjectModel(*model, track.name);
    Motion().SetBinding(track.name.view(), model);
    createObjectModelList.emplace_back(model);
  }
}

void TimelineCreateInfo::AttachObjectModel(GameObject& model, const String& trackName) const {
  GameObject* parent = nullptr;
  if (IsCommonTimeline() && model.name.Contains("om010")) {
    auto* weapons = riderObj ? riderObj->Get<RiderWeaponManager>() : nullptr;
    parent = weapons && weapons->mainWeaponObj ? weapons->mainWeaponObj->FindDeep("_j002") : nullptr;
    if (!parent) {
      Log::Warning("正常に親子付けできませんでした");
      return;
    }
  } else if (trackName.Contains("jnt")) {
    std::int32_t joint = 0;
    TryParse(trackName.Substring(trackName.IndexOf("jnt")).Replace("jnt", "").view(), joint);
    if (riderObj && joint >= 0) parent = riderObj->FindDeep(Format("_j{0:D3}", joint).view());
  } else if (gameObject().name.Contains("_mo_") && monsterObj) {
    parent = monsterObj.get();
  } else if (gameObject().name.Contains("_pl_")) {
    parent = riderObj.get();
  }
  model.SetParent(parent);
  PutAtOrigin(model);
}

void TimelineCreateInfo::CreateEffects(EnumSkillAttributeChange attr, std::int32_t lv, TIMELINE_TYPE type) {
  using enum Common::Define::PARTY_TYPE;
  const TimelineSettingAsset& asset = *timelineSettingAsset;
  bool isTag = type == TIMELINE_TYPE::EFFECT_TAG;
  Ref<const TimelineEffectCreateSettingAsset> settings;
  if (timelineCamType == NONE || timelineCamType == PLAYER)
    settings = isTag ? asset.plEffectSettingAssetTag : asset.plEffectSettingAsset;
  if (timelineCamType == ENEMY) settings = isTag ? asset.emEffectSettingAssetTag : asset.emEffectSettingAsset;
  if (!settings) {
    Log::Debug(Format("エフェクトの設定がみつかりません\n{0}\n{1}", NameOf(timelineCamType), gameObject().name));
    return;
  }
  const ActionTimeline& entry = TimelineOf(type);
  if (!entry) return;
  for (const TimelineEffSetting& setting : settings->effSetting) {
    const TemplateFile* file = setting.GetEffect(attr, lv);
    if (!file) continue;
    GameObject* effect = CreateInSpace(*file);
    effect->name = effect->name.Replace("(Clone)", "");
    PutAtOrigin(*effect);
    entry.phaseController->SetBinding(setting.trackName.view(), effect);
    AttachEffect(*effect, setting);
    createEffectList.emplace_back(effect);
  }
}

// The object among whose bones the effect's is sought; null: none.
GameObject* TimelineCreateInfo::FindEffectSkeleton(const TimelineEffSetting& setting) const {
  using enum TimelineEffSetting::PARENT_TYPE;
  auto* weapons = riderObj ? riderObj->Get<RiderWeaponManager>() : nullptr;
  switch (setting.parentType) {
    case MONSTER:
      return monsterObj ? monsterObj->Find("null") : nullptr;
    case RIDER:
      if (!riderObj) Log::Debug("EffParentSetting is null");
      return riderObj ? riderObj->Find("null") : nullptr;
    case MAIN_WEAPON:
      if (weapons && weapons->mainWeaponObj) return weapons->mainWeaponObj.get();
      Log::Warning("メインウエポンオブジェクトがありません！！！");
      return nullptr;
    case SUB_WEAPON:
      if (weapons && weapons->subWeaponObj) return weapons->subWeaponObj.get();
      Log::Warning("サブウエポンオブジェクトがありません！！！");
      return nullptr;
    case OM:
      for (const Ptr<GameObject>& model : createObjectModelList)
        if (model && model->name.Contains(Format("om{0:D3}_{1:D2}", setting.omId, setting.omTrackId).view()))
          return model.get();
      return nullptr;
    case CAMERA:
      break;
  }
  return nullptr;
}

void TimelineCreateInfo::AttachEffect(GameObject& effect, const TimelineEffSetting& setting) const {
  const EffSettingBase& place = setting.effSettingBase;
  GameObject* chased = CreateCameraObj.get();
  if (setting.parentType != TimelineEffSetting::PARENT_TYPE::CAMERA) {
    GameObject* skeleton = FindEffectSkeleton(setting);
    if (!skeleton) return;
    chased = place.id == "-1" ? nullptr : skeleton->FindDeep(place.GetTargetBoneName().view());
    if (!chased) chased = skeleton->FindDeep("null");
    if (!chased) return;
  }
  Camera* camera = CreateCameraObj ? CreateCameraObj->Get<Camera>() : Camera::Main();
  EffectPlacing::PutOnBone(chased, &effect, place, timelineCamType == Common::Define::PARTY_TYPE::PLAYER, camera,
                           riderObj.get());
}

void TimelineCreateInfo::SetEffectsActive(bool isActive) const {
  for (const Ptr<GameObject>& effect : createEffectList) {
    if (!effect || !effect->parent()) {
      Log::Debug("an effect of this action has gone");
      return;
    }
    effect->parent()->SetActive(isActive);
  }
}

void TimelineCreateInfo::RecreateEffects(EnumSkillAttributeChange attr, std::int32_t lv) {
  DestroyEffects();
  CreateEffects(attr, lv, TIMELINE_TYPE::EFFECT);
  if (IsCouplingTimeline()) CreateEffects(attr, lv, TIMELINE_TYPE::EFFECT_TAG);
}

void TimelineCreateInfo::DestroyEffects() {
  for (const Ptr<GameObject>& effect : std::exchange(createEffectList, {})) {
    if (!effect) continue;
    GameObject* parent = effect->parent();
    (parent && parent->name == "ParticleParent" ? parent : effect.get())->Destroy();
  }
}

void TimelineCreateInfo::DestroyCreated() {
  DestroyEffects();
  for (const Ptr<GameObject>& model : std::exchange(createObjectModelList, {}))
    if (model) model->Destroy();
}

}  // namespace velden
