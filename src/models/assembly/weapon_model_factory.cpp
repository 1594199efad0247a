#include "models/assembly/weapon_model_factory.h"

#include "engine/motion/animator.h"
#include "models/assembly/model_settings.h"
#include "models/assembly/weapon_settings.h"
#include "models/character/model_states.h"

namespace velden {
namespace {

struct WeaponPiece {
  String path, soundPath = "";
  Ref<ModelFilesWith<WeaponModelSettingAsset>> files = nullptr;
};

// Null if the model's file came without settings.
GameObject* MakeWeapon(const WeaponPiece& piece, const ModelBuilding::AudioSetting& audioSetting) {
  Ref<WeaponModelSettingAsset> setting = piece.files->SettingToBuildWith();
  if (!setting) return nullptr;
  return piece.files->Assemble([&](GameObject& weapon) {
    ModelBuilding::AddSounds(weapon, piece.soundPath, "", audioSetting);
    WeaponModelFactory::AddDrawnAndSheathed(weapon, piece.path);
    weapon.GetOrAdd<Animator>();
    weapon.Add<WeaponSettings>()->Setup(setting);
  });
}

}  // namespace

TaskOf<std::vector<Ptr<GameObject>>> WeaponModelFactory::CreateModels(Ptr<ModelTaskOwner> builder, String weaponId,
                                                                      String weaponTypeId, std::uint64_t lifeSpan,
                                                                      ModelBuilding::AudioSetting audioSetting) {
  auto pathOf = [&](const String& pieceId) {
    String name = weaponTypeId.IsNullOrEmpty() ? weaponId : weaponId.Replace(weaponTypeId.view(), pieceId.view());
    return Format("Weapon/{0}/{1}/Model/{2}", weaponTypeId, weaponId, name);
  };
  std::vector<WeaponPiece> pieces{{pathOf(ModelNames::GetMainWeaponId(weaponTypeId)),
                                   Format("Sound/SrqrSetting/Weapon/{0}/{1}/{1}", weaponTypeId, weaponId)}};
  if (String subId = ModelNames::GetSubWeaponId(weaponTypeId); !subId.IsNullOrEmpty())
    pieces.push_back({pathOf(subId)});
  for (WeaponPiece& piece : pieces)
    piece.files =
        co_await ModelBuilding::LoadFiles<WeaponModelSettingAsset>(builder, piece.path, piece.path + "_ms", lifeSpan);

  std::vector<Ptr<GameObject>> weapons;
  for (const WeaponPiece& piece : pieces) weapons.push_back(MakeWeapon(piece, audioSetting));
  co_return weapons;
}

void WeaponModelFactory::AddDrawnAndSheathed(GameObject& weapon, const String& weaponPath) {
  auto files = StateChangeFiles::Load(weaponPath);
  if (files.IsEmpty()) return;
  auto* states = weapon.Add<WeaponModelStates>();
  states->Init(files);
  states->ChangeState("抜刀");
}

}  // namespace velden
