#include "models/character/face_cells.h"

#include <algorithm>

#include "engine/space/material.h"

namespace velden {
namespace {

constexpr int SpecialColumn = 3, RelaxedEyeRow = 5, ExtraMouthRow = 6;
constexpr int FirstSpecialEye = static_cast<int>(EyeShape::SPECIAL1);
constexpr int FirstRelaxedEye = static_cast<int>(EyeShape::RELAX);
constexpr int FirstSpecialMouth = static_cast<int>(MouthShape::SPECIAL1);
constexpr int FirstExtraMouth = static_cast<int>(MouthShape::EX7);

FaceCell NearestCell(float column, float row) {
  return {static_cast<int>(std::clamp(std::lrint(column), 0L, 3L)),
          static_cast<int>(std::clamp(std::lrint(row), 0L, 7L))};
}

}  // namespace

FaceCell FaceCell::OfEye(EyeShape eye, RiderGaze direction) {
  int id = static_cast<int>(eye);
  if (id >= FirstRelaxedEye) return {id - FirstRelaxedEye, RelaxedEyeRow};
  if (id >= FirstSpecialEye) return {SpecialColumn, id - FirstSpecialEye};
  return {id / 3, id % 3 == 0 ? static_cast<int>(direction) : id % 3};
}

FaceCell FaceCell::OfMouth(MouthShape mouth) {
  int id = static_cast<int>(mouth);
  if (id >= FirstExtraMouth) return {(id - FirstExtraMouth) / 2, ExtraMouthRow + (id - FirstExtraMouth) % 2};
  if (id >= FirstSpecialMouth) return {SpecialColumn, id - FirstSpecialMouth};
  return {id % 9 / 3, 3 * (id / 9) + id % 3};
}

FaceCell FaceCell::OfBonePosition(Vector2 position) { return NearestCell(position.x / -2.5f, position.y / -1.25f); }
FaceCell FaceCell::OfBoneScale(Vector2 scale) { return NearestCell(scale.x / 25, scale.y / 12.5f); }

EyeShape FaceCell::ToEye() const {
  if (column == SpecialColumn) return static_cast<EyeShape>(FirstSpecialEye + row);
  return static_cast<EyeShape>(3 * column + (row < 3 ? row : 0));
}

RiderGaze FaceCell::ToEyeDirection() const {
  bool looksAside = column != SpecialColumn && row >= 3 && row != RelaxedEyeRow;
  return looksAside ? static_cast<RiderGaze>(row) : RiderGaze::STRAIGHT;
}

MouthShape FaceCell::ToMouth() const {
  if (column == SpecialColumn) return static_cast<MouthShape>(FirstSpecialMouth + row);
  if (row >= ExtraMouthRow) return static_cast<MouthShape>(FirstExtraMouth + 2 * column + row - ExtraMouthRow);
  return static_cast<MouthShape>(3 * column + row % 3 + 9 * (row / 3));
}

void FaceCell::ShowOn(Material& material) const {
  constexpr std::string_view Textures[] = {Material::MainTexture, "_1st_ShadeMap", "_ColorMaskMap"};
  Vector2 offset{CellWidth * static_cast<float>(column), -CellHeight * static_cast<float>(row)};
  for (std::string_view texture : Textures) material.SetTextureOffset(texture, offset);
}

}  // namespace velden
