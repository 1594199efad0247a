#include "models/character/face_cells.h"

#include <algorithm>

#include "engine/space/material.h"

namespace velden {
namespace {

constexpr int SpecialColumn = 3, RelaxedEyeRow = 5, ExtraMouthRow = 6;
constexpr int FirstSpecialEye = static_cast<int>(RiderFace_EYE::SPECIAL1);
constexpr int FirstRelaxedEye = static_cast<int>(RiderFace_EYE::RELAX);
constexpr int FirstSpecialMouth = static_cast<int>(RiderFace_MOUTH::SPECIAL1);
constexpr int FirstExtraMouth = static_cast<int>(RiderFace_MOUTH::EX7);

FaceCell NearestCell(float column, float row) {
  return {static_cast<int>(std::clamp(std::lrint(column), 0L, 3L)),
          static_cast<int>(std::clamp(std::lrint(row), 0L, 7L))};
}

}  // namespace

FaceCell FaceCell::OfEye(RiderFace_EYE eye, RiderFace_EYE_DIRECTION direction) {
  int id = static_cast<int>(eye);
  if (id >= FirstRelaxedEye) return {id - FirstRelaxedEye, RelaxedEyeRow};
  if (id >= FirstSpecialEye) return {SpecialColumn, id - FirstSpecialEye};
  return {id / 3, id % 3 == 0 ? static_cast<int>(direction) : id % 3};
}

FaceCell FaceCell::OfMouth(RiderFace_MOUTH mouth) {
  int id = static_cast<int>(mouth);
  if (id >= FirstExtraMouth) return {(id - FirstExtraMouth) / 2, ExtraMouthRow + (id - FirstExtraMouth) % 2};
  if (id >= FirstSpecialMouth) return {SpecialColumn, id - FirstSpecialMouth};
  return {id % 9 / 3, 3 * (id / 9) + id % 3};
}

FaceCell FaceCell::OfBonePosition(Vector2 position) { return NearestCell(position.x / -2.5f, position.y / -1.25f); }
FaceCell FaceCell::OfBoneScale(Vector2 scale) { return NearestCell(scale.x / 25, scale.y / 12.5f); }

RiderFace_EYE FaceCell::ToEye() const {
  if (column == SpecialColumn) return static_cast<RiderFace_EYE>(FirstSpecialEye + row);
  return static_cast<RiderFace_EYE>(3 * column + (row < 3 ? row : 0));
}

RiderFace_EYE_DIRECTION FaceCell::ToEyeDirection() const {
  bool looksAside = column != SpecialColumn && row >= 3 && row != RelaxedEyeRow;
  return looksAside ? static_cast<RiderFace_EYE_DIRECTION>(row) : RiderFace_EYE_DIRECTION::STRAIGHT;
}

RiderFace_MOUTH FaceCell::ToMouth() const {
  if (column == SpecialColumn) return static_cast<RiderFace_MOUTH>(FirstSpecialMouth + row);
  if (row >= ExtraMouthRow) return static_cast<RiderFace_MOUTH>(FirstExtraMouth + 2 * column + row - ExtraMouthRow);
  return static_cast<RiderFace_MOUTH>(3 * column + row % 3 + 9 * (row / 3));
}

void FaceCell::ShowOn(Material& material) const {
  constexpr std::string_view Textures[] = {Material::MainTexture, "_1st_ShadeMap", "_ColorMaskMap"};
  Vector2 offset{CellWidth * static_cast<float>(column), -CellHeight * static_cast<float>(row)};
  for (std::string_view texture : Textures) material.SetTextureOffset(texture, offset);
}

}  // namespace velden
