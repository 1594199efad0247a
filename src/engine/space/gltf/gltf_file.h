// A binary glTF file with checked access: tinygltf parses it, but trusts the indices and lengths in it.
#pragma once
#include <tiny_gltf.h>

#include <span>
#include <stdexcept>

#include "engine/values/vectors.h"

namespace velden {

inline void RequireOfModel(bool isTrue, const char* otherwise) {
  if (!isTrue) throw std::runtime_error(otherwise);
}

// glTF's x points the other way.
inline Vector3 MirrorX(Vector3 v) { return {-v.x, v.y, v.z}; }
Quaternion MirrorX(Quaternion q);  // and normalizes it

// Everything here throws std::runtime_error if the file is wrong.
class GltfFile : public tinygltf::Model {
 public:
  explicit GltfFile(std::string_view bytes);

  template <class T>
  static const T& Item(const std::vector<T>& list, int index) {
    RequireOfModel(index >= 0 && static_cast<std::size_t>(index) < list.size(), "an index leads nowhere");
    return list[static_cast<std::size_t>(index)];
  }
  std::span<const std::uint8_t> Bytes(int bufferView) const;

  // An accessor's numbers as floats, whatever their type and stride in the file. All are finite.
  struct Rows {
    std::size_t count = 0, width = 0;
    std::vector<float> numbers;
    const float* operator[](std::size_t row) const { return &numbers[row * width]; }
    Vector3 Vector(std::size_t row) const { return {(*this)[row][0], (*this)[row][1], (*this)[row][2]}; }
  };
  Rows Read(int accessor, std::size_t leastWidth);

  // Counts the numbers that are made of the file, and throws when there are too many: a small file can name the same
  // bytes again and again.
  void CountTowardLimit(std::size_t numbers);

 private:
  std::size_t _numbersLeft = 32'000'000;
};

}  // namespace velden
