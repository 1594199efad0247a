#include "models/assembly/weapon_model_create.h"

#include "engine/motion/animator.h"
#include "models/assembly/model_settings.h"
#include "models/assembly/weapon_model_setting_behaviour.h"
#include "models/character/state_change_info.h"

namespace velden {
namespace {

struct WeaponPiece {
  const char* handleName;
  String path, soundPath;
};

void WeaponFbxSetting(GameObject& weaponModel, const Ref<WeaponModelSettingAsset>& setting, const WeaponPiece& piece,
                      const ModelCreateBase::AudioSetting& audioSetting) {
  ModelCreateBase::AudioRequestSetting(weaponModel, piece.soundPath, "", audioSetting);
  WeaponModelCreate::StateChangeSetting(weaponModel, piece.path);
  weaponModel.GetOrAdd<Animator>();
  weaponModel.Add<WeaponModelSettingBehaviour>()->Setup(setting);
}

Ref<ModelHandle> CreateWeaponPiece(const WeaponPiece& piece, std::uint64_t resLifeSpanFlag,
                                   const ModelCreateBase::AudioSetting& audioSetting) {
  auto handle = New<ModelHandle>(piece.handleName);
  auto& controller = ModelCreateController::Named("WeaponModelCreateController");
  auto files = ModelCreateBase::CreateModelBase<WeaponModelSettingAsset>(piece.path, piece.path + "_ms", controller,
                                                                         resLifeSpanFlag);
  controller.CoroutineWaitActionStart(files->coroutines, [=] {
    Ref<WeaponModelSettingAsset> setting = files->SettingToBuildWith();
    auto setUp = [&](GameObject& weapon) { WeaponFbxSetting(weapon, setting, piece, audioSetting); };
    handle->SetCompleteInformation(setting ? files->Assemble(setUp) : nullptr);
  });
  return handle;
}

}  // namespace

std::vector<Ref<ModelHandle>> WeaponModelCreate::CreateModel(const String& weaponId, const String& weaponTypeId,
                                                             std::uint64_t resLifeSpanFlag,
                                                             const ModelCreateBase::AudioSetting& audioSetting) {
  auto pathOf = [&](const String& pieceId) {
    String name = weaponTypeId.IsNullOrEmpty() ? weaponId : weaponId.Replace(weaponTypeId.view(), pieceId.view());
    return Format("Weapon/{0}/{1}/Model/{2}", weaponTypeId, weaponId, name);
  };
  WeaponPiece main{ModelDefine::MainWeaponModelHandleName, pathOf(ModelDefine::GetMainWeaponId(weaponTypeId)),
                   Format("Sound/SrqrSetting/Weapon/{0}/{1}/{1}", weaponTypeId, weaponId)};
  std::vector handles{CreateWeaponPiece(main, resLifeSpanFlag, audioSetting)};
  if (String subId = ModelDefine::GetSubWeaponId(weaponTypeId); !subId.IsNullOrEmpty())
    handles.push_back(
        CreateWeaponPiece({ModelDefine::SubWeaponModelHandleName, pathOf(subId), ""}, resLifeSpanFlag, audioSetting));
  return handles;
}

void WeaponModelCreate::StateChangeSetting(GameObject& componentTarget, const String& weaponPath) {
  auto files = StateChangeFiles::Load(weaponPath);
  if (files.IsEmpty()) return;
  auto* states = componentTarget.Add<WeaponStateChangeInfo>();
  states->Init(files);
  states->ChangeState("抜刀");
}

}  // namespace velden
