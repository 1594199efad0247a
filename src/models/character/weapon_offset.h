// Lets a piece of a weapon follow a bone on which it doesn't hang: one while it is put away, another while it is used.
#pragma once
#include <vector>

#include "engine/objects/fields.h"

namespace velden {

struct AssetSource;

VELDEN_ENUM(WeaponOffset_WEAPON_TYPE, LARGE_SWORD, SMALL_SWORD, SMALL_SWORD_SLD, HAMMER, LANCE, LANCE_SLD, LIGHT_BOWGUN,
            HEAVY_BOWGUN, BLADE, BLADE_SAYA, SLASH_AXE, GUN_LANCE, GUN_LANCE_SLD, BOW, BOW_PIPE, TWIN_SWORDS_L,
            TWIN_SWORDS_R, FLUTE, ROD, ROD_INSECT, CHARGE_AXE, CHARGE_AXE_SLD, CHARGE_AXE_SWORD, MAX)

struct WeaponOffsetInfo {
  String chaseObjStorageName = "", chaseObjAttackName = "";
  Vector3 storageOffset, storageRotateAdjust, storageScaleAdjust{1, 1, 1};  // it turns about y, then z, then x
  Vector3 attackOffset, attackRotateAdjust, attackScaleAdjust{1, 1, 1};
};

struct WeaponTypeOffsets {
  WeaponOffset_WEAPON_TYPE wType{};
  std::vector<WeaponOffsetInfo> offsetInfoList;
};

// "ModelData/WeaponOffsetData.offsets.json": a list of the types that have entries.
struct WeaponOffsetData {
  std::vector<WeaponTypeOffsets> typeOffsets;
  const WeaponOffsetInfo* GetWeaponOffsetInfo(WeaponOffset_WEAPON_TYPE wType,
                                              std::int32_t id) const;  // from 1; null: none
};
void ReadAsset(const AssetSource& from, Ref<WeaponOffsetData>& to);

class WeaponOffset : public Component {
 public:
  using WEAPON_TYPE = WeaponOffset_WEAPON_TYPE;
  Setting<WEAPON_TYPE> offsetType{this, "offsetType"};
  Setting<std::int32_t> id{this, "id", 1};
  Setting<bool> isStorage{this, "isStorage", true}, isChase{this, "isChase", true};
  Setting<bool> isDebug{this, "isDebug", false};    // reads its entry anew in every frame
  Optional<GameObject> parent{this, "parent"};      // its scale divides the followed position
  Optional<GameObject> nullBone{this, "nullBone"};  // the bones are sought below it

  void Init();  // loads the offsets
  void Init(WEAPON_TYPE type);
  void OfferSkeleton(GameObject* skeleton);  // of its carrier, for a piece whose template names none

  void Created() override { Init(); }
  void LateUpdate() override;

 private:
  void SetAsset(Ref<WeaponOffsetData> data);
  void SetOffset(WEAPON_TYPE type);
  GameObject* GetChaseBone(const String& boneName) const;

  Ref<WeaponOffsetData> offsetData;
  WeaponOffsetInfo _entry;
  Ptr<GameObject> chaseObjectStorage, chaseObjectAttack;
  Ptr<GameObject> offsetObj;  // takes the adjustments: its first object with "_j" in the name
};

}  // namespace velden
