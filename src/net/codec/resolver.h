// Formatters by type: thin wrappers around the codecs.
//
//   VELDEN_RECORDS(BattleArenaLocalData)      lists a record that is kept on the device
#pragma once
#include "net/codec/codec.h"

namespace velden {

// For a record in its Ref, an enumeration, an array, a list or a dictionary.
template <class T>
struct Formatter {
  // Appends to the bytes, and returns how many it wrote.
  int Serialize(std::string& bytes, const T& value) const {
    std::string written = EncodeValue(CodecOf<T>::value, &value);
    bytes += written;
    return static_cast<int>(written.size());
  }
  T Deserialize(std::string_view bytes, int offset, int& readSize) const {
    T value{};
    readSize = static_cast<int>(DecodeValue(CodecOf<T>::value, bytes.substr(static_cast<std::size_t>(offset)), &value));
    return value;
  }
};

class GeneratedResolver {
 public:
  static const GeneratedResolver Instance;
  template <class T>
  const Formatter<T>* GetFormatter() const {  // null for plain values and arrays of them
    static constexpr Formatter<T> formatter;
    return HasFormatter<T> ? &formatter : nullptr;
  }

 private:
  template <class T>
  static constexpr bool HasFormatter = std::is_enum_v<T>;
};
template <class T>
constexpr bool GeneratedResolver::HasFormatter<Ref<T>> = true;
template <class T>
constexpr bool GeneratedResolver::HasFormatter<Array<T>> = HasFormatter<T>;
template <class T>
constexpr bool GeneratedResolver::HasFormatter<List<T>> = true;
template <class K, class V>
constexpr bool GeneratedResolver::HasFormatter<Dictionary<K, V>> = true;
inline constexpr GeneratedResolver GeneratedResolver::Instance;

template <class... T>
struct RecordList {
  static constexpr const Codec* codecs[] = {&CodecOf<Ref<T>>::value...};
  static constexpr std::span<const Codec* const> all = codecs;
};

}  // namespace velden

#define VELDEN_RECORDS(...) VELDEN_RECORDS_AT(__COUNTER__, __VA_ARGS__)
#define VELDEN_RECORDS_AT(number, ...) VELDEN_RECORDS_AS(number, __VA_ARGS__)
#define VELDEN_RECORDS_AS(number, ...)                                                             \
  [[gnu::section("velden_records"), gnu::used,                                                     \
    gnu::retain]] static constinit const std::span<const Codec* const>* const recordList##number = \
      &RecordList<__VA_ARGS__>::all;
