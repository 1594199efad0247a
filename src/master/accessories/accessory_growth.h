// How accessories grow.
#pragma once
#include "master/table.h"

namespace velden {

struct MasterAccessoryExpTableRecord {
  String Id;
  std::uint32_t Lv{};
  std::uint32_t MaxExp{};  // with this much from the materials, the step to this level always succeeds
  std::uint32_t Kurel{};   // for each piece of material
};
struct MasterAccessoryExpTable
    : Table<MasterAccessoryExpTable, &MasterAccessoryExpTableRecord::Id, &MasterAccessoryExpTableRecord::Lv> {};

struct MasterAccessoryMaterialExpTableRecord {
  String Id;
  std::uint32_t Lv{};
  std::uint32_t Exp{};
};
struct MasterAccessoryMaterialExpTable
    : Table<MasterAccessoryMaterialExpTable, &MasterAccessoryMaterialExpTableRecord::Id,
            &MasterAccessoryMaterialExpTableRecord::Lv> {};

struct MasterAccessoryParameterTableRecord {
  String Id;
  std::uint32_t Lv{};
  std::uint32_t Vitality{};
  std::uint32_t Attack{};
  std::uint32_t Defense{};
  std::uint32_t Intelligence{};
  std::uint32_t Speed{};
};
struct MasterAccessoryParameterTable : Table<MasterAccessoryParameterTable, &MasterAccessoryParameterTableRecord::Id,
                                             &MasterAccessoryParameterTableRecord::Lv> {};

}  // namespace velden
