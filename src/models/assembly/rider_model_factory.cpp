#include "models/assembly/rider_model_factory.h"

#include "engine/motion/animator.h"
#include "engine/space/skinned_mesh_renderer.h"
#include "models/assembly/model_settings.h"
#include "models/assembly/rider_model.h"
#include "models/assembly/rider_traits.h"
#include "models/assembly/weapon_model_factory.h"
#include "models/chain/swinging_chain.h"
#include "models/character/bones.h"
#include "models/character/model_states.h"
#include "models/character/motion_managers.h"
#include "models/character/rider_face.h"
#include "models/character/rider_height_fix.h"
#include "models/character/rider_weapons.h"
#include "models/character/riding.h"
#include "models/timeline/rider_motion_player.h"
#include "state/home/home_character.h"
#include "storage/assets/resource_loading.h"

namespace velden {
namespace {

using RiderSetup = RiderModelFactory::RiderModelSetupParameter;

String RiderBasePath(const String& id) { return ModelNames::GetRiderModelFolderPath(id) + "/pl_" + id; }

String RiderSoundPath(const String& id, std::int32_t variant) {
  return Format("Sound/SrqrSetting/Rider/pl_{0}/pl_{0}", variant == 0 ? id : Format("{0}_{1:D2}", id, variant));
}

bool CarriesWeapons(RiderModelKind type) { return type >= RiderModelKind::BATTLE && type <= RiderModelKind::DETAIL; }

// Both return the object that shows the face.
GameObject* AddChainsToSkin(GameObject& skin, const RiderModelSettingAsset& setting) {
  AddChain(skin, setting.bodyChainAsset);
  AddChain(skin, setting.hairChainAsset);
  return &skin;
}
GameObject* AddChainsToParts(GameObject& skin, const RiderModelSettingAsset& setting) {
  GameObject* face = nullptr;
  for (auto& part : skin.children()) {
    if (part->name == "body") AddChain(*part, setting.bodyChainAsset);
    if (part->name == "hair") AddChain(*part, setting.hairChainAsset);
    if (part->name == "face") face = part.get();
  }
  return face;
}

// Personalities count from 1, women's first.
String FacialPresetPath(std::uint32_t personality) {
  constexpr std::uint32_t Group = ModelNames::PersonalitiesPerGender;
  return Format("Rider/Rider_Common/{0}/data/Animator/pl_{0}_anim_{1:D3}_fa", personality > Group ? "m" : "f",
                (personality - 1) % Group);
}

void AddFace(GameObject& face, GameObject* facialBone, const MasterRiderResourceRecord& resource) {
  auto isOfFace = [](const Ref<Material>& material) {
    return material && (material->name.Contains("eye") || material->name.Contains("mouth"));
  };
  for (SkinnedMeshRenderer* mesh : face.GetInChildren<SkinnedMeshRenderer>()) {
    if (std::ranges::none_of(mesh->SharedMaterials(), isOfFace)) continue;
    auto* riderFace = mesh->gameObject().Add<RiderFace>();
    riderFace->faceBone = facialBone;
    if (resource.Personality)
      riderFace->facialPreset = ResourceLoading::LoadNow<RiderTalkFacialPreset>(FacialPresetPath(resource.Personality));
  }
}

// Null in battles: timelines move riders there.
String RiderAnimationPath(const MasterRiderResourceRecord& resource, RiderModelKind type) {
  if (type != RiderModelKind::HOME && type != RiderModelKind::TALK) return nullptr;
  auto gender = static_cast<EnumRiderGender>(resource.Gender);
  const char* letter = gender == EnumRiderGender::FEMALE ? "f" : gender == EnumRiderGender::MALE ? "m" : "";
  return Format("Rider/Rider_Common/{0}/data/Animator/pl_{0}_anim_{1}", letter,
                type == RiderModelKind::HOME ? "home" : "talk");
}

void AddRiderAnimator(GameObject& model, const MasterRiderResourceRecord& resource, RiderModelKind type) {
  auto* animator = model.GetOrAdd<Animator>();
  String path = RiderAnimationPath(resource, type);
  if (path.IsNull()) return;
  animator->SetAnimation(ResourceLoading::LoadNow<const Animation>(path));
  if (type == RiderModelKind::HOME)
    model.Add<RiderHomeMotionManager>()->Init();
  else
    model.Add<RiderTalkMotionManager>()->Init();
}

void SetUpRider(GameObject& model, const RiderModelSettingAsset& setting, const RiderSetup& setup) {
  const MasterRiderResourceRecord& resource = *setup.masterRiderResource;
  RiderModelKind type = setup.modelType;
  ModelBuilding::AddSounds(model, RiderSoundPath(resource.ResourceId, 0),
                           RiderSoundPath(resource.ResourceId, setup.voiceVariant), {setup.CommonSoundsPath});
  RiderModelFactory::AddDrawnAndSheathed(model, resource);
  auto* rider = model.Add<RiderTraits>();
  rider->Setup(resource);

  bool isAssembled = ModelNames::IsAssembledRider(resource.ResourceId);
  GameObject *face = nullptr, *skeleton = model.Find("null");
  for (auto& child : model.children())
    if (child->name.Contains("skin"))
      face = isAssembled ? AddChainsToParts(*child, setting) : AddChainsToSkin(*child, setting);
  if (face) AddFace(*face, FirstActiveNamed(skeleton, RiderModelFactory::facialBoneName), resource);

  auto* heightFix = model.Add<RiderHeightFix>();
  heightFix->Setup(FirstActiveNamed(skeleton, RiderModelFactory::hipBoneName));
  heightFix->fitsHeight = true;
  AddRiderAnimator(model, resource, type);
  if (type != RiderModelKind::TALK && type != RiderModelKind::BATTLE_COMMAND)
    ModelBuilding::AddShadow(model, FirstActiveNamed(skeleton, RiderModelFactory::shadeBoneName),
                             RiderModelFactory::shadeScale);

  if (type == RiderModelKind::HOME) model.Add<HomeCharacter>();
  if (CarriesWeapons(type)) {
    model.Add<RiderMotionPlayer>();
    ModelBuilding::AddUnitMixerGroup(model);
  }
  if (type == RiderModelKind::BATTLE_STAGED) {
    model.Add<RidingPosture>();
    model.Add<RiderMounting>();
  }
  model.Add<RiderModel>()->Init();
}

// The rider and his weapons are made in one frame.
Task BuildRider(Ptr<ModelTaskOwner> builder, Ref<ModelHandle> handle, RiderSetup setup, std::uint64_t weaponLifeSpan) {
  if (!setup.masterRiderResource) {  // the tables lack him
    co_await NextFrame();
    co_return handle->Complete(nullptr);
  }
  const MasterRiderResourceRecord& resource = *setup.masterRiderResource;
  String base = RiderBasePath(resource.ResourceId), weaponCode = ModelNames::WeaponCodeIn(setup.weaponId);
  StartedTask motions =
      builder->StartTask(ModelBuilding::LoadAnimation(builder, RiderAnimationPath(resource, setup.modelType)));
  auto files = co_await ModelBuilding::LoadFiles<RiderModelSettingAsset>(
      builder, ModelNames::IsAssembledRider(resource.ResourceId) ? base + "_Model" : base, base + "_ms",
      setup.lifeSpan);
  co_await motions;
  Ref<RiderModelSettingAsset> setting = files->SettingToBuildWith();
  std::vector<Ptr<GameObject>> weapons;
  if (setting && CarriesWeapons(setup.modelType))
    weapons = co_await WeaponModelFactory::CreateModels(builder, setup.weaponId, weaponCode, weaponLifeSpan,
                                                        {setup.CommonSoundsPath});

  GameObject* model = nullptr;
  if (setting) {
    model = files->Assemble([&](GameObject& made) { SetUpRider(made, *setting, setup); });
    if (!weapons.empty()) {
      auto* riderWeapons = model->Add<RiderWeapons>();
      riderWeapons->weaponType = ModelNames::WeaponTypeOf(weaponCode);
      riderWeapons->SetWeapons(weapons[0], weapons.size() > 1 ? weapons[1] : nullptr);
    }
    ModelBuilding::AddFade(*model);
  }
  handle->Complete(model);
}

}  // namespace

RiderModelFactory_RiderModelSetupParameter::RiderModelFactory_RiderModelSetupParameter(
    const Ref<MasterRiderRecord>& rider, RiderModelKind type, std::uint64_t lifeSpan, std::int32_t voiceVariant)
    : masterRiderResource(MasterRiderResource::Instance().Get(rider->MasterRiderResourceId)),
      modelType(type),
      lifeSpan(lifeSpan),
      weaponId(rider->WeaponId),
      voiceVariant(voiceVariant) {}

RiderModelFactory_RiderModelSetupParameter::RiderModelFactory_RiderModelSetupParameter(
    Ref<MasterRiderResourceRecord> resource, RiderModelKind type, String weaponId, std::uint64_t lifeSpan)
    : masterRiderResource(std::move(resource)), modelType(type), lifeSpan(lifeSpan), weaponId(std::move(weaponId)) {}

Ref<ModelHandle> RiderModelFactory::CreateModel(const RiderSetup& setupParam, std::uint64_t weaponLifeSpan) {
  auto handle = New<ModelHandle>(ModelNames::RiderModelHandleName);
  auto& builder = ModelTaskOwner::Named("RiderModelBuilder");
  builder.StartTask(BuildRider(&builder, handle, setupParam, weaponLifeSpan));
  return handle;
}

void RiderModelFactory::AddDrawnAndSheathed(GameObject& model, const MasterRiderResourceRecord& riderResource) {
  auto files = StateChangeFiles::Load(RiderBasePath(riderResource.ResourceId));
  if (files.IsEmpty()) return;
  auto* states = model.Add<RiderModelStates>();
  states->Init(files);
  if (riderResource.DefaultStateId != 0) states->ChangeState(static_cast<std::int32_t>(riderResource.DefaultStateId));
}

}  // namespace velden
