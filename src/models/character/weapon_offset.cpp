#include "models/character/weapon_offset.h"

#include "engine/objects/log.h"
#include "engine/objects/templates.h"
#include "models/character/bones.h"
#include "models/render/setting_asset.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(WeaponOffset)

static bool ReadSetting(const Json& from, WeaponOffsetEntry& to) {
  return SettingReader(from)
      .Read("chaseObjStorageName", to.boneWhenStored)
      .Read("storageOffset", to.storageOffset)
      .Read("storageRotateAdjust", to.storageRotateAdjust)
      .Read("storageScaleAdjust", to.storageScaleAdjust)
      .Read("chaseObjAttackName", to.boneInUse)
      .Read("attackOffset", to.attackOffset)
      .Read("attackRotateAdjust", to.attackRotateAdjust)
      .Read("attackScaleAdjust", to.attackScaleAdjust)
      .Done();
}
static bool ReadSetting(const Json& from, WeaponTypeOffsets& to) {
  return SettingReader(from).Read("wType", to.piece).Read("offsetInfoList", to.entries).Done();
}
static bool ReadSetting(const Json& from, WeaponOffsetData& to) { return ReadSetting(from, to.typeOffsets); }
void ReadAsset(const AssetSource& from, Ref<WeaponOffsetData>& to) { ReadSettingAsset(from, "offsets", to); }

const WeaponOffsetEntry* WeaponOffsetData::FindEntry(WeaponPart piece, std::int32_t id) const {
  auto type = std::ranges::find(typeOffsets, piece, &WeaponTypeOffsets::piece);
  if (type == typeOffsets.end() || id < 1 || id > std::ssize(type->entries)) return nullptr;
  return &type->entries[static_cast<std::size_t>(id - 1)];
}

void WeaponOffset::Init() {
  auto arrive = [this](Ref<WeaponOffsetData> data) { SetAsset(std::move(data)); };
  ResourceLoading::LoadLater<WeaponOffsetData>("ModelData/WeaponOffsetData", Guard(this, arrive));
}

void WeaponOffset::Init(WeaponPart type) {
  offsetType = type;
  Init();
}

void WeaponOffset::SetAsset(Ref<WeaponOffsetData> data) {
  _offsets = std::move(data);
  SetOffset(offsetType);
}

void WeaponOffset::OfferSkeleton(GameObject* skeleton) {
  if (nullBone) return;
  nullBone.Set(skeleton);
  if (_offsets) SetOffset(offsetType);
}

void WeaponOffset::SetOffset(WeaponPart type) {
  if (!_offsets) {
    Log::Debug("AssetNotFound");
    return;
  }
  offsetType = type;
  auto objects = ActiveObjectsOf(&gameObject());
  auto joint = std::ranges::find_if(objects, [](GameObject* object) { return object->name.Contains("_j"); });
  if (joint != objects.end()) _piece = *joint;

  const WeaponOffsetEntry* entry = _offsets->FindEntry(type, id);
  if (!entry)
    Log::Error(Format("{0}: there is no weapon offset {1} of {2}", gameObject().name, id.value, NameOf(type)));
  _entry = entry ? *entry : WeaponOffsetEntry();
  _boneInUse = GetChaseBone(_entry.boneInUse);
  _boneWhenStored = GetChaseBone(_entry.boneWhenStored);
}

GameObject* WeaponOffset::GetChaseBone(const String& boneName) const {
  GameObject* bone = FirstActiveNamed(nullBone.get(), boneName.view());
  if (nullBone && !bone) Log::Debug("指定されたボーンが見つかりませんでした。");
  return bone;
}

void WeaponOffset::LateUpdate() {
  if (!isChase) {
    PutAtOriginOf(gameObject().parent(), gameObject());
    transform().scale = {1, 1, 1};
    return;
  }
  if (isDebug) SetOffset(offsetType);
  const Ptr<GameObject>& bone = isStorage ? _boneWhenStored : _boneInUse;
  if (!bone) return;
  float parentScale = parent ? parent->transform.WorldScale().x : 1;
  if (parentScale != 0) transform().SetWorldPosition(bone->transform.WorldPosition() * (1 / parentScale));
  transform().SetWorldRotation(bone->transform.WorldRotation());
  if (!_piece) return;

  Transform& piece = _piece->transform;
  Vector3 turn = isStorage ? _entry.storageRotateAdjust : _entry.attackRotateAdjust;
  piece.scale = isStorage ? _entry.storageScaleAdjust : _entry.attackScaleAdjust;
  piece.SetPosition(isStorage ? _entry.storageOffset : _entry.attackOffset);
  piece.rotation = Quaternion::FromEuler({0, turn.y, 0}) * Quaternion::FromEuler({0, 0, turn.z}) *
                   Quaternion::FromEuler({turn.x, 0, 0});
}

}  // namespace velden
