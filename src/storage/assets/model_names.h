// The names of models, their folders and their weapons.
#pragma once
#include <array>

#include "basics/define.h"

namespace velden {

VELDEN_ENUM(MONSTER_TYPE, TAVRIN, ENEMY, RAID, COUNT)

struct ModelNames {
  // What factories call their handles.
  static constexpr auto RiderModelHandleName = "ライダー", MonsterModelHandleName = "モンスター";
  static constexpr auto StageModelHandleName = "背景";

  static constexpr std::int32_t FirstAssembledRider = 500;
  static constexpr std::int32_t PersonalitiesPerGender = 6;  // the female ones come first
  static constexpr float BigShadeSize = 0.5f;

  static String GetRiderModelFolderPath(const String& resourceId);
  static String GetMonsterModelFolderPath(const String& resourceId);
  static String VariantEnding(MONSTER_TYPE monsterType);  // the ending of a model's name; a raid boss has none
  static String PersonIn(const String& riderResourceId);  // "004" of "004_001", his first edition
  static bool IsAssembledRider(const String& riderName);  // put together from the common parts: "501_001"

  // A capital B, D or E in the name of a monster's mesh says who shows it: D tavrins, E enemies and raid bosses.
  static bool IsOfVariant(const String& meshName) { return meshName.view().find_first_of("BDE") != std::string::npos; }
  static bool IsOfOtherVariant(const String& meshName, MONSTER_TYPE monsterType);

  // Names the folders of a kind of weapon, by WeaponKind; empty: nobody has one.
  static constexpr std::array<const char*, 15> WeaponCodes{"two", "one", "ham", "lan", "hbg", "", "lbg", "swo",
                                                           "",    "gun", "bow", "sou", "hue", "", ""};
  static constexpr std::array<const char*, 15> WeaponNames{
      "大剣", "片手剣", "大槌", "槍", "重弩", "", "軽弩", "刀", "戦斧", "銃槍", "弓", "双剣", "笛", "棍", "盾と斧"};
  static String WeaponCodeIn(const String& weaponId);          // "two" of "two012"
  static WeaponKind WeaponTypeOf(const String& weaponTypeId);  // MAX: there is none
  static String GetMainWeaponId(const String& weaponTypeId);
  static String GetSubWeaponId(const String& weaponTypeId);  // empty: the other hand is free
  static bool IsMainWeapon(const String& name);              // of a weapon's object
};

}  // namespace velden
