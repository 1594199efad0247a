// How models and weapons are called.
#pragma once
#include <array>

#include "engine/values/string.h"

namespace velden {

struct ModelDefine {
  static constexpr auto StageModelHandleName = "背景";

  // Names the folders of a kind of weapon, by Common::Define::WEAPON_TYPE; empty: nobody has one.
  static constexpr std::array<const char*, 15> WeaponId{"two", "one", "ham", "lan", "hbg", "", "lbg", "swo",
                                                        "",    "gun", "bow", "sou", "hue", "", ""};
  static String GetMainWeaponId(const String& weaponTypeId);
  static String GetSubWeaponId(const String& weaponTypeId);  // empty: the other hand is free

  static constexpr std::int32_t UNIQUE_RIDER_SEPARATE = 500;
  static bool IsMergeRider(const String& riderName);  // put together from the common parts: "501_001"
};

}  // namespace velden
