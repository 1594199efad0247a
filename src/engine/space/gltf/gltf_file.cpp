#include "engine/space/gltf/gltf_file.h"

#include <algorithm>
#include <cstring>

namespace velden {
namespace {

template <class T>
T LoadAs(const void* at) {
  T value;
  std::memcpy(&value, at, sizeof value);
  return value;
}

// Limits what tinygltf doesn't: how deep values are nested, and the number of buffers, each of which copies the file's
// bytes.
void CheckDescription(std::string_view json) {
  constexpr int Deepest = 40, MostBuffers = 4;
  int depth = 0, buffers = 0;
  std::string_view member;  // a member of the outermost object
  bool isEscaped = false;   // then its name could be anything
  for (std::size_t i = 0; i < json.size(); ++i) {
    if (json[i] == '"') {
      std::size_t first = ++i;
      while (i < json.size() && json[i] != '"') i += json[i] == '\\' ? 2 : 1;
      if (depth != 1) continue;
      member = json.substr(first, i - first);
      isEscaped = member.find('\\') != member.npos;
    } else if (json[i] == '{' || json[i] == '[') {
      RequireOfModel(++depth <= Deepest, "its description is nested too deeply");
      bool mayBeBuffer = depth == 3 && (member == "buffers" || isEscaped);
      RequireOfModel(!mayBeBuffer || ++buffers <= MostBuffers, "there are too many buffers");
    } else if (json[i] == '}' || json[i] == ']') {
      --depth;
    }
  }
}

// Checks the lengths, because tinygltf would read up to eight bytes past the end.
void CheckChunks(std::string_view bytes) {
  constexpr std::size_t FileHead = 12, ChunkHead = 8, Largest = 1 << 28;
  RequireOfModel(bytes.size() >= FileHead + ChunkHead && bytes.starts_with("glTF"), "this is no binary glTF");
  RequireOfModel(bytes.size() <= Largest && LoadAs<std::uint32_t>(&bytes[8]) == bytes.size(), "its length is wrong");
  for (std::size_t at = FileHead; at < bytes.size();) {
    RequireOfModel(bytes.size() - at >= ChunkHead, "a chunk breaks off");
    std::size_t length = LoadAs<std::uint32_t>(&bytes[at]);
    RequireOfModel(length <= bytes.size() - at - ChunkHead, "a chunk breaks off");
    if (at == FileHead) CheckDescription(bytes.substr(at + ChunkHead, length));
    at += ChunkHead + length;
  }
}

template <class T>
void ReadNumbersAs(const std::uint8_t* from, std::size_t stride, bool isNormalized, GltfFile::Rows& rows) {
  float scale = std::is_integral_v<T> && isNormalized ? 1 / static_cast<float>(std::numeric_limits<T>::max()) : 1;
  float* to = rows.numbers.data();
  for (std::size_t row = 0; row < rows.count; ++row)
    for (std::size_t i = 0; i < rows.width; ++i)
      *to++ = static_cast<float>(LoadAs<T>(from + row * stride + i * sizeof(T))) * scale;
}

}  // namespace

Quaternion MirrorX(Quaternion q) {
  float length = std::sqrt(q.x * q.x + q.y * q.y + q.z * q.z + q.w * q.w);
  RequireOfModel(length > 1e-6f, "a rotation is none");
  return {q.x / length, -q.y / length, -q.z / length, q.w / length};
}

GltfFile::GltfFile(std::string_view bytes) {
  CheckChunks(bytes);
  tinygltf::TinyGLTF parser;
  parser.SetFsCallbacks({
      .FileExists = [](const std::string&, void*) { return false; },
      .ExpandFilePath = [](const std::string& path, void*) { return path; },
      .ReadWholeFile = [](std::vector<unsigned char>*, std::string*, const std::string&, void*) { return false; },
  });
  // tinygltf doesn't check the bytes that it offers here, so pictures are read later, through Bytes.
  parser.SetImageLoader([](tinygltf::Image*, int, std::string*, std::string*, int, int, const unsigned char*, int,
                           void*) { return true; },
                        nullptr);
  std::string error, warning;
  if (!parser.LoadBinaryFromMemory(this, &error, &warning, reinterpret_cast<const unsigned char*>(bytes.data()),
                                   static_cast<unsigned>(bytes.size())))
    throw std::runtime_error(error.substr(0, error.find('\n')));
}

std::span<const std::uint8_t> GltfFile::Bytes(int bufferView) const {
  const tinygltf::BufferView& view = Item(bufferViews, bufferView);
  std::span<const std::uint8_t> all = Item(buffers, view.buffer).data;
  RequireOfModel(view.byteOffset <= all.size() && view.byteLength <= all.size() - view.byteOffset,
                 "a view ends outside its buffer");
  return all.subspan(view.byteOffset, view.byteLength);
}

GltfFile::Rows GltfFile::Read(int index, std::size_t leastWidth) {
  const tinygltf::Accessor& accessor = Item(accessors, index);
  RequireOfModel(!accessor.sparse.isSparse, "sparse accessors are not read");
  std::span<const std::uint8_t> bytes = Bytes(accessor.bufferView);
  int width = tinygltf::GetNumComponentsInType(static_cast<std::uint32_t>(accessor.type));
  int numberSize = tinygltf::GetComponentSizeInBytes(static_cast<std::uint32_t>(accessor.componentType));
  RequireOfModel(width >= static_cast<int>(leastWidth) && numberSize > 0, "an accessor is of the wrong type");

  auto rowSize = static_cast<std::size_t>(width * numberSize);
  std::size_t stride = std::max(Item(bufferViews, accessor.bufferView).byteStride, rowSize);
  RequireOfModel(accessor.count > 0 && accessor.byteOffset <= bytes.size() &&
                     rowSize <= bytes.size() - accessor.byteOffset &&
                     accessor.count - 1 <= (bytes.size() - accessor.byteOffset - rowSize) / stride,
                 "an accessor ends outside its view");

  Rows rows{accessor.count, static_cast<std::size_t>(width), {}};
  CountTowardLimit(rows.count * rows.width);
  rows.numbers.resize(rows.count * rows.width);
  auto* read = accessor.componentType == TINYGLTF_COMPONENT_TYPE_FLOAT            ? ReadNumbersAs<float>
               : accessor.componentType == TINYGLTF_COMPONENT_TYPE_UNSIGNED_INT   ? ReadNumbersAs<std::uint32_t>
               : accessor.componentType == TINYGLTF_COMPONENT_TYPE_UNSIGNED_SHORT ? ReadNumbersAs<std::uint16_t>
               : accessor.componentType == TINYGLTF_COMPONENT_TYPE_SHORT          ? ReadNumbersAs<std::int16_t>
               : accessor.componentType == TINYGLTF_COMPONENT_TYPE_UNSIGNED_BYTE  ? ReadNumbersAs<std::uint8_t>
               : accessor.componentType == TINYGLTF_COMPONENT_TYPE_BYTE           ? ReadNumbersAs<std::int8_t>
                                                                                  : nullptr;
  RequireOfModel(read, "an accessor is of the wrong type");
  read(bytes.data() + accessor.byteOffset, stride, accessor.normalized, rows);
  // Up to this number a float can hold every whole number, so indices are exact.
  constexpr float Greatest = 1 << 24;
  RequireOfModel(std::ranges::all_of(rows.numbers, [](float number) { return std::abs(number) < Greatest; }),
                 "a number is too large, or none");
  return rows;
}

void GltfFile::CountTowardLimit(std::size_t numbers) {
  RequireOfModel(numbers <= _numbersLeft, "the model is too large");
  _numbersLeft -= numbers;
}

}  // namespace velden
