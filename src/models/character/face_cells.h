// A rider's eyes and mouth are cells of two atlases of 4 columns and 8 rows. Motions and presets name a cell through
// the face bone: its position is (-2.5 column, -1.25 row) of the eyes, its scale (25 column, 12.5 row) of the mouth.
#pragma once
#include "engine/values/enums.h"
#include "engine/values/vectors.h"

namespace velden {

class Material;

VELDEN_ENUM(EyeShape, NONE = -1, NORMAL = 0, NORMAL_HALF, NORMAL_CLOSE, ANGRY, ANGRY_HALF, ANGRY_CLOSE, SAD, SAD_HALF,
            SAD_CLOSE, SPECIAL1, SPECIAL2, SPECIAL3, SPECIAL4, SPECIAL5, SPECIAL6, SPECIAL7, SPECIAL8, RELAX, EX1, EX2)
VELDEN_ENUM(RiderGaze, STRAIGHT = 0, LEFT = 3, RIGHT = 4, UP = 6, DOWN = 7)  // an open eye's row
VELDEN_ENUM(MouthShape, NONE = -1, NORMAL = 0, NORMAL_HALF, NORMAL_OPEN, ANGRY, ANGRY_HALF, ANGRY_OPEN, LAUGH,
            LAUGH_HALF, LAUGH_OPEN, BIG_LAUGH, BIG_LAUGH_HALF, BIG_LAUGH_OPEN, CHEWING, CHEWING_HALF, CHEWING_OPEN,
            UNKNOWN, UNKNOWN_HALF, UNKNOWN_OPEN, SPECIAL1, SPECIAL2, SPECIAL3, SPECIAL4, SPECIAL5, SPECIAL6, SPECIAL7,
            SPECIAL8, EX7, EX11, EX8, EX12, EX9, EX13)

struct FaceCell {
  static constexpr float CellWidth = 0.25f, CellHeight = 0.125f;
  int column = 0, row = 0;

  static FaceCell OfEye(EyeShape eye, RiderGaze direction);
  static FaceCell OfMouth(MouthShape mouth);
  static FaceCell OfBonePosition(Vector2 position);  // the nearest
  static FaceCell OfBoneScale(Vector2 scale);

  EyeShape ToEye() const;  // from row 3 on: the open eye of its column
  RiderGaze ToEyeDirection() const;
  MouthShape ToMouth() const;

  void ShowOn(Material& material) const;
  bool operator==(const FaceCell&) const = default;
};

}  // namespace velden
