// Records as MessagePack: an array of the fields in their order, nil where there is no record. How a type is encoded is
// constant data, by which one interpreter reads and writes.
#pragma once
#include <span>
#include <string>

#include "engine/values/containers.h"
#include "engine/values/dictionary.h"
#include "engine/values/string.h"
#include "engine/values/type_name.h"
#include "net/codec/fields.h"

namespace velden {

struct BrokenData : std::runtime_error {
  using std::runtime_error::runtime_error;
};

class WireReader;
class WireWriter;

// A key that no field uses: written as nil, skipped when read.
struct Reserved {};

enum class WireKind : std::uint8_t { RESERVED, BOOL, I32, U32, I64, U64, FLOAT, DOUBLE, TEXT, RECORD, ARRAY, OTHER };

struct Codec;
struct CodecField {
  const void* inSample;  // its address in a sample record
  const Codec* codec;
  std::string_view name;
};
struct Codec {
  WireKind kind;
  const Codec* element = nullptr;  // of an array's items, a dictionary's values
  // RECORD, which travels in a Ref:
  const void* sample = nullptr;
  const CodecField* fields = nullptr;
  std::uint32_t fieldCount = 0;
  Ref<void> (*make)() = nullptr;
  std::string_view name = {};  // "InputUserLogin"
  // OTHER: a type with its own encoding
  void (*read)(WireReader&, void* value) = nullptr;
  void (*write)(WireWriter&, const void* value) = nullptr;

  constexpr std::span<const CodecField> Fields() const { return {fields, fieldCount}; }
  std::size_t OffsetOf(const CodecField& field) const {
    return static_cast<std::size_t>(static_cast<const char*>(field.inSample) - static_cast<const char*>(sample));
  }
};

// How a type is encoded as a field: CodecOf<String>, CodecOf<Ref<Record>>, CodecOf<Array<Ref<Record>>>, ...
template <class T>
struct CodecOf;

void ReadValue(WireReader& reader, const Codec& codec, void* value);
void WriteValue(WireWriter& writer, const Codec& codec, const void* value);

std::string EncodeValue(const Codec& codec, const void* value);
// Returns the number of bytes that it read. Throws BrokenData.
std::size_t DecodeValue(const Codec& codec, std::string_view bytes, void* value);

template <class T>
std::string Encode(const Ref<T>& record) {
  return EncodeValue(CodecOf<Ref<T>>::value, &record);
}
template <class T>
Ref<T> Decode(std::string_view bytes) {  // null for nil
  Ref<T> record;
  DecodeValue(CodecOf<Ref<T>>::value, bytes, &record);
  return record;
}

// ---- the codec of each kind of type

template <WireKind Kind>
struct PlainCodec {
  static constexpr Codec value{Kind};
};
template <>
struct CodecOf<Reserved> : PlainCodec<WireKind::RESERVED> {};
template <>
struct CodecOf<bool> : PlainCodec<WireKind::BOOL> {};
template <>
struct CodecOf<std::int32_t> : PlainCodec<WireKind::I32> {};
template <>
struct CodecOf<std::uint32_t> : PlainCodec<WireKind::U32> {};
template <>
struct CodecOf<std::int64_t> : PlainCodec<WireKind::I64> {};
template <>
struct CodecOf<std::uint64_t> : PlainCodec<WireKind::U64> {};
template <>
struct CodecOf<float> : PlainCodec<WireKind::FLOAT> {};
template <>
struct CodecOf<double> : PlainCodec<WireKind::DOUBLE> {};
template <>
struct CodecOf<String> : PlainCodec<WireKind::TEXT> {};
template <class E>
  requires std::is_enum_v<E>
struct CodecOf<E> : PlainCodec<WireKind::I32> {
  static_assert(sizeof(E) == 4);
};

struct FieldTable {
  template <auto&... Field>
  struct Table {
    static constexpr CodecField fields[sizeof...(Field) + 1] = {
        CodecField{&Field, &CodecOf<std::remove_reference_t<decltype(Field)>>::value, fields::NameOf<Field>()}...};
  };
  template <auto&... Field>
  static constexpr const CodecField* Of() {
    return Table<Field...>::fields;
  }
};
template <class T>
constexpr bool IsDefined = requires { sizeof(T); };
template <class T>
struct CodecOf<Ref<T>> {
  static_assert(IsDefined<T>, "include the header of this record");
  static Ref<void> Make() { return New<T>(); }
  static constexpr Codec value{.kind = WireKind::RECORD,
                               .sample = &fields::sample<T>,
                               .fields = fields::Visit<T, FieldTable>(),
                               .fieldCount = fields::Count<T>(),
                               .make = Make,
                               .name = NameOfType<T>()};
};

// Arrays and lists have one form, on the wire and in memory.
template <class T>
struct CodecOf<Array<T>> {
  static constexpr Codec value{.kind = WireKind::ARRAY, .element = &CodecOf<T>::value};
};
template <class T>
struct CodecOf<List<T>> : CodecOf<Array<T>> {};

std::uint32_t ReadMapSize(WireReader& reader);
void WriteMapSize(WireWriter& writer, std::uint32_t size);
bool ReadNil(WireReader& reader);
void WriteNil(WireWriter& writer);
template <class K, class V>
struct CodecOf<Dictionary<K, V>> {
  static void Read(WireReader& reader, void* value) {
    auto& map = *static_cast<Dictionary<K, V>*>(value);
    map = nullptr;
    if (ReadNil(reader)) return;
    map = Dictionary<K, V>::Empty();
    for (std::uint32_t left = ReadMapSize(reader); left; --left) {
      K key{};
      ReadValue(reader, CodecOf<K>::value, &key);
      ReadValue(reader, CodecOf<V>::value, &map[key]);
    }
  }
  static void Write(WireWriter& writer, const void* value) {
    auto& map = *static_cast<const Dictionary<K, V>*>(value);
    if (map.IsNull()) return WriteNil(writer);
    WriteMapSize(writer, static_cast<std::uint32_t>(map.Count()));
    for (auto& entry : map) {
      WriteValue(writer, CodecOf<K>::value, &entry.Key);
      WriteValue(writer, CodecOf<V>::value, &entry.Value);
    }
  }
  static constexpr Codec value{.kind = WireKind::OTHER, .element = &CodecOf<V>::value, .read = Read, .write = Write};
};

}  // namespace velden
