#include "net/codec/json.h"

#include <limits>
#include <nlohmann/json.hpp>

#include "engine/values/json.h"
#include "net/codec/kinds.h"

namespace velden {
namespace {

// The error says what was found, but doesn't quote all of it: it may be long, or secret.
[[noreturn]] void ThrowExpected(const char* wanted, const Json& json) {
  throw BrokenData(Format("not {0} but {1}", wanted, json.is_number() ? json.dump() : json.type_name()).str());
}

template <class T>
void ReadNumber(const Json& json, void* value) {
  bool fits = json.is_number();
  if constexpr (std::is_integral_v<T>) {
    fits = json.is_number_unsigned()
               ? json.get<std::uint64_t>() <= static_cast<std::uint64_t>(std::numeric_limits<T>::max())
               : json.is_number_integer() && json.get<std::int64_t>() >= std::int64_t(std::numeric_limits<T>::min());
  }
  if (!fits) ThrowExpected("a fitting number", json);
  As<T>(value) = json.get<T>();
}

void ReadJson(const Json& json, const Codec& codec, void* value) {
  if (json.is_null()) return;
  switch (codec.kind) {
    case WireKind::BOOL:
      As<bool>(value) = json.get<bool>();
      return;
    case WireKind::I32:
      return ReadNumber<std::int32_t>(json, value);
    case WireKind::U32:
      return ReadNumber<std::uint32_t>(json, value);
    case WireKind::I64:
      return ReadNumber<std::int64_t>(json, value);
    case WireKind::U64:
      return ReadNumber<std::uint64_t>(json, value);
    case WireKind::FLOAT:
      return ReadNumber<float>(json, value);
    case WireKind::DOUBLE:
      return ReadNumber<double>(json, value);
    case WireKind::TEXT:
      As<String>(value) = json.get_ref<const std::string&>();
      return;
    case WireKind::RECORD: {
      if (!json.is_object()) ThrowExpected("an object", json);
      Ref<void> record = codec.make();
      for (auto& field : codec.Fields())
        if (auto found = json.find(field.name); found != json.end())
          ReadJson(*found, *field.codec, static_cast<char*>(record.get()) + codec.OffsetOf(field));
      As<Ref<void>>(value) = record;
      return;
    }
    case WireKind::ARRAY:
      if (!json.is_array()) ThrowExpected("an array", json);
      return WithTypeOf(*codec.element, [&]<class T>() {
        auto items = Array<T>::OfLength(static_cast<int>(json.size()));
        for (int i = 0; i < items.Count(); ++i) ReadJson(json[static_cast<std::size_t>(i)], *codec.element, &items[i]);
        As<Array<T>>(value) = items;
      });
    case WireKind::RESERVED:
    case WireKind::OTHER:
      throw std::logic_error("there is no JSON for this field");
  }
}

Json MakeJson(const Codec& codec, const void* value) {
  switch (codec.kind) {
    case WireKind::TEXT: {
      auto& text = As<String>(value);
      return text.IsNull() ? Json() : Json(text.view());
    }
    case WireKind::RECORD: {
      auto& record = As<Ref<void>>(value);
      if (!record) return {};
      Json object = Json::object();
      for (auto& field : codec.Fields())
        object[std::string(field.name)] =
            MakeJson(*field.codec, static_cast<const char*>(record.get()) + codec.OffsetOf(field));
      return object;
    }
    case WireKind::ARRAY:
      return WithTypeOf(*codec.element, [&]<class T>() {
        auto& items = As<Array<T>>(value);
        if (items.IsNull()) return Json();
        Json array = Json::array();
        for (T& item : items) array.push_back(MakeJson(*codec.element, &item));
        return array;
      });
    case WireKind::RESERVED:
    case WireKind::OTHER:
      throw std::logic_error("there is no JSON for this field");
    default:
      return WithTypeOf(codec, [&]<class T>() -> Json {
        if constexpr (std::is_arithmetic_v<T>) return As<T>(value);
        throw std::logic_error("not a number");
      });
  }
}

}  // namespace

void ReadJsonValue(std::string_view json, const Codec& codec, void* value) { ReadJson(*ParseJson(json), codec, value); }
std::string JsonOf(const Codec& codec, const void* value) { return MakeJson(codec, value).dump(); }

}  // namespace velden
