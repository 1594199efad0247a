#include "models/character/rider_weapons.h"

#include "engine/objects/log.h"
#include "models/assembly/rider_traits.h"
#include "models/character/bones.h"
#include "models/character/weapon_offset.h"

namespace velden {
namespace {

// By EnumRiderHeightNoHeel. The motions are made for MALE_M and FEMALE_L; a type that is not listed fits everybody.
struct GripCorrection {
  WeaponKind type;
  Vector3 offset[6], rotate[6]{};
};
// clang-format off
constexpr GripCorrection MainWeaponGrips[] = {
    {WeaponKind::LARGE_SWORD, {{0.015f, 0.015f, 0.13f}, {}, {}, {-0.025f, -0.03f, 0}, {-0.03f, -0.03f, 0}, {-0.035f, -0.025f, 0}},
                              {{-1.8f, -0.5f, 0}, {}, {}, {3, -2.5f, 0}, {3.5f, -2.6f, 0}, {2, -1, 0}}},
    {WeaponKind::HAMMER, {{-0.015f, -0.005f, 0.02f}, {}, {}, {0.01f, 0, -0.07f}, {0.018f, 0, -0.1f}, {0.03f, 0, -0.15f}},
                         {{-1.8f, -0.5f, 0}, {}, {}, {-0.05f, -1.75f, 0}, {0.12f, -1.2f, 0}, {-0.7f, -2, 0}}},
    {WeaponKind::HEAVY_BOWGUN, {{0.015f, 0, 0}, {}, {}, {-0.01f, 0, 0}, {-0.015f, 0, 0}, {-0.025f, 0, 0}}},
    {WeaponKind::LIGHT_BOWGUN, {{0.015f, 0, 0}, {}, {}, {-0.008f, 0, 0}, {-0.01f, 0, 0}, {-0.025f, 0, 0}},
                               {{0, -3, 6}, {}, {}, {1, 0.5f, 2}, {3, 2, -1}, {4, 3, -2}}},
    {WeaponKind::BLADE, {{0.015f, 0, 0}, {}, {}, {-0.015f, 0, -0.04f}, {-0.02f, 0, -0.1f}, {-0.03f, 0, 0}}},
    {WeaponKind::BOW, {{0, 0, 0.01f}, {}, {}, {0, 0, -0.015f}, {0, 0, -0.02f}, {0, 0, -0.03f}}},
    {WeaponKind::TWIN_SWORDS, {{-0.005f, 0, 0}, {}, {}, {0.008f, -0.005f, 0}, {0.01f, -0.007f, 0}, {0.022f, -0.01f, 0}}},
    {WeaponKind::FLUTE, {{}, {}, {}, {0.01f, 0, 0}, {}, {}},
                        {{}, {}, {}, {2.4f, 0, 0}, {}, {}}},
};
constexpr GripCorrection SubWeaponGrips[] = {
    {WeaponKind::SMALL_SWORD, {{0, 0.03f, 0}, {}, {}, {0, -0.04f, 0}, {0, -0.05f, 0}, {0, -0.06f, 0}}},
    {WeaponKind::LANCE, {{0, 0.03f, 0}, {}, {}, {0, -0.04f, 0}, {0, -0.05f, 0}, {0, -0.06f, 0}}},
    {WeaponKind::GUN_LANCE, {{0, 0.03f, 0}, {}, {}, {0, -0.04f, 0}, {0, -0.05f, 0}, {0, -0.06f, 0}}},
    {WeaponKind::TWIN_SWORDS, {{-0.016f, 0.02f, 0}, {}, {}, {0.008f, 0, 0}, {0.01f, 0, 0}, {0.02f, 0, 0}}},
};
// clang-format on

void CorrectGrip(const Ptr<GameObject>& weapon, std::span<const GripCorrection> table, WeaponKind type,
                 EnumRiderHeightNoHeel size) {
  if (!weapon) return;
  auto entry = std::ranges::find(table, type, &GripCorrection::type);
  bool isListed = entry != table.end() && size != EnumRiderHeightNoHeel::NONE;
  auto slot = static_cast<std::size_t>(size);
  weapon->transform.SetPosition(isListed ? entry->offset[slot] : Vector3{});
  weapon->transform.rotation = isListed ? Quaternion::FromEuler(entry->rotate[slot]) : Quaternion{};
}

int HandsOf(WeaponKind type) {
  using enum WeaponKind;
  switch (type) {
    case LARGE_SWORD:
    case HAMMER:
    case HEAVY_BOWGUN:
    case LIGHT_BOWGUN:
    case BLADE:
    case BOW:
    case FLUTE:
      return 1;
    case SMALL_SWORD:
    case LANCE:
    case GUN_LANCE:
    case TWIN_SWORDS:
      return 2;
    default:
      return 0;
  }
}

}  // namespace

void RiderWeapons::SetWeapons(Ptr<GameObject> mainWeapon, Ptr<GameObject> subWeapon) {
  DestroyWeapons();
  mainWeaponModel = std::move(mainWeapon);
  subWeaponModel = std::move(subWeapon);
  for (const Ptr<GameObject>& weapon : {mainWeaponModel, subWeaponModel}) {
    if (!weapon) continue;
    weapon->SetParent(&gameObject(), /*staysInPlace=*/true);
    if (auto* follower = weapon->Get<WeaponOffset>()) follower->OfferSkeleton(gameObject().Find("null"));
  }
}

void RiderWeapons::SetVisible(bool isMainVisible, bool isSubVisible) {
  if (!mainWeaponModel && !subWeaponModel) Log::Warning("武器が設定されていません。SetWeaponを呼んでください");
  if (mainWeaponModel) mainWeaponModel->SetActive(isMainVisible);
  if (subWeaponModel) subWeaponModel->SetActive(isSubVisible);
}

void RiderWeapons::DestroyWeapons() {
  if (mainWeaponModel) mainWeaponModel->Destroy();
  if (subWeaponModel) subWeaponModel->Destroy();
}

void RiderWeapons::PutWeaponsInHands() {
  auto hang = [this](const Ptr<GameObject>& weapon, const char* boneName, const char* missing) {
    GameObject* bone = LastActiveNamed(&gameObject(), boneName);
    if (bone && weapon) HangAtOrigin(*weapon, *bone);
    if (bone && !weapon) Log::Warning(missing);
  };
  int hands = HandsOf(weaponType);
  if (hands >= 1) hang(mainWeaponModel, "_j100", "メインウエポンオブジェクトが設定されていません！！！");
  if (hands == 2) hang(subWeaponModel, "_j101", "サブウエポンオブジェクトが設定されていません！！！");
  FitGrips();
}

void RiderWeapons::PutWeaponsOnRoot() {
  if (mainWeaponModel) HangAtOrigin(*mainWeaponModel, gameObject());
  if (subWeaponModel) HangAtOrigin(*subWeaponModel, gameObject());
}

void RiderWeapons::HangAtOrigin(GameObject& object, GameObject& parent) {
  PutAtOriginOf(&parent, object);
  object.transform.scale = {1, 1, 1};
  if (GameObject* skeleton = object.Find("null")) {
    PutAtOriginOf(&object, *skeleton);
    skeleton->transform.scale = {1, 1, 1};
  }
}

void RiderWeapons::FitGrips() {
  auto* rider = Get<RiderTraits>();
  EnumRiderHeightNoHeel size = rider ? rider->HeightWithoutHeels() : EnumRiderHeightNoHeel::NONE;
  CorrectGrip(mainWeaponModel, MainWeaponGrips, weaponType, size);
  CorrectGrip(subWeaponModel, SubWeaponGrips, weaponType, size);
}

}  // namespace velden
