// Lets a piece of a weapon follow a bone that isn't its parent: one while it is put away, another while it is in use.
#pragma once
#include <vector>

#include "engine/objects/fields.h"

namespace velden {

struct AssetSource;

VELDEN_ENUM(WeaponPart, LARGE_SWORD, SMALL_SWORD, SMALL_SWORD_SHIELD, HAMMER, LANCE, LANCE_SHIELD, LIGHT_BOWGUN,
            HEAVY_BOWGUN, BLADE, BLADE_SAYA, SLASH_AXE, GUN_LANCE, GUN_LANCE_SHIELD, BOW, BOW_PIPE, TWIN_SWORDS_L,
            TWIN_SWORDS_R, FLUTE, ROD, ROD_INSECT, CHARGE_AXE, CHARGE_AXE_SHIELD, CHARGE_AXE_SWORD, MAX)

struct WeaponOffsetEntry {
  String boneWhenStored = "", boneInUse = "";
  Vector3 storageOffset, storageRotateAdjust, storageScaleAdjust{1, 1, 1};  // it turns about y, then z, then x
  Vector3 attackOffset, attackRotateAdjust, attackScaleAdjust{1, 1, 1};
};

struct WeaponTypeOffsets {
  WeaponPart piece{};
  std::vector<WeaponOffsetEntry> entries;
};

// "ModelData/WeaponOffsetData.offsets.json": a list of the types that have entries.
struct WeaponOffsetData {
  std::vector<WeaponTypeOffsets> typeOffsets;
  const WeaponOffsetEntry* FindEntry(WeaponPart piece,
                                     std::int32_t id) const;  // counts from 1; null: none
};
void ReadAsset(const AssetSource& from, Ref<WeaponOffsetData>& to);

class WeaponOffset : public Component {
 public:
  Setting<WeaponPart> offsetType{this, "offsetType"};
  Setting<std::int32_t> id{this, "id", 1};
  Setting<bool> isStorage{this, "isStorage", true};     // the weapon is put away
  Setting<bool> isChase{this, "isChase", true};         // the piece follows its bone
  Setting<bool> isDebug{this, "isDebug", false};        // reads its entry again in every frame
  OptionalPart<GameObject> parent{this, "parent"};      // its scale divides the followed position
  OptionalPart<GameObject> nullBone{this, "nullBone"};  // the bones are sought below it

  void Init();  // loads the offsets
  void Init(WeaponPart type);
  void OfferSkeleton(GameObject* skeleton);  // its carrier's, for a piece whose template names none

  void Created() override { Init(); }
  void LateUpdate() override;

 private:
  void SetAsset(Ref<WeaponOffsetData> data);
  void SetOffset(WeaponPart type);
  GameObject* GetChaseBone(const String& boneName) const;

  Ref<WeaponOffsetData> _offsets;
  WeaponOffsetEntry _entry;
  Ptr<GameObject> _boneWhenStored, _boneInUse;
  Ptr<GameObject> _piece;  // takes the adjustments: its first object with "_j" in the name
};

}  // namespace velden
