#include "net/codec/codec.h"

#include <limits>

#include "net/codec/kinds.h"
#include "net/codec/wire.h"

namespace velden {

namespace {

constexpr int DeepestRecord = 64;

void ReadArray(WireReader& reader, const Codec& codec, void* value) {
  WithTypeOf(*codec.element, [&]<class T>() {
    auto& array = As<Array<T>>(value);
    array = nullptr;
    if (reader.TakeNil()) return;
    auto items = Array<T>::OfLength(static_cast<int>(reader.ArraySize()));
    for (T& item : items) ReadValue(reader, *codec.element, &item);
    array = std::move(items);
  });
}

void WriteArray(WireWriter& writer, const Codec& codec, const void* value) {
  WithTypeOf(*codec.element, [&]<class T>() {
    auto& array = As<Array<T>>(value);
    if (array.IsNull()) return writer.Nil();
    writer.ArraySize(static_cast<std::uint32_t>(array.Count()));
    for (T& item : array) WriteValue(writer, *codec.element, &item);
  });
}

void SetZero(const Codec& codec, void* value) {
  switch (codec.kind) {
    case WireKind::RESERVED:
      break;
    case WireKind::BOOL:
      As<bool>(value) = false;
      break;
    case WireKind::I32:
    case WireKind::U32:
    case WireKind::FLOAT:
      As<std::uint32_t>(value) = 0;
      break;
    case WireKind::I64:
    case WireKind::U64:
    case WireKind::DOUBLE:
      As<std::uint64_t>(value) = 0;
      break;
    case WireKind::TEXT:
      As<String>(value) = nullptr;
      break;
    case WireKind::RECORD:
    case WireKind::ARRAY:
      As<Ref<void>>(value) = nullptr;
      break;
    case WireKind::OTHER: {
      WireReader nil("\xc0");
      codec.read(nil, value);
    }
  }
}

void ReadRecord(WireReader& reader, const Codec& codec, Ref<void>& value) {
  value = nullptr;
  if (reader.TakeNil()) return;
  if (++reader.depth > DeepestRecord) throw BrokenData("records are nested too deep");
  std::uint32_t size = reader.ArraySize();
  Ref<void> record = codec.make();
  std::uint32_t key = 0;
  for (auto& field : codec.Fields()) {
    void* at = static_cast<char*>(record.get()) + codec.OffsetOf(field);
    if (key++ < size)
      ReadValue(reader, *field.codec, at);
    else
      SetZero(*field.codec, at);  // even if a new record has another value
  }
  for (; key < size; ++key) reader.Skip();
  --reader.depth;
  value = std::move(record);
}

void WriteRecord(WireWriter& writer, const Codec& codec, const Ref<void>& record) {
  if (!record) return writer.Nil();
  writer.ArraySize(codec.fieldCount);
  for (auto& field : codec.Fields())
    WriteValue(writer, *field.codec, static_cast<const char*>(record.get()) + codec.OffsetOf(field));
}

template <class T>
T ReadSigned(WireReader& reader) {
  return static_cast<T>(reader.Signed(std::numeric_limits<T>::min(), std::numeric_limits<T>::max()));
}

}  // namespace

void ReadValue(WireReader& reader, const Codec& codec, void* value) {
  switch (codec.kind) {
    case WireKind::RESERVED:
      return reader.Skip();
    case WireKind::BOOL:
      As<bool>(value) = reader.Bool();
      return;
    case WireKind::I32:
      As<std::int32_t>(value) = ReadSigned<std::int32_t>(reader);
      return;
    case WireKind::U32:
      As<std::uint32_t>(value) = static_cast<std::uint32_t>(reader.Unsigned(0xffffffff));
      return;
    case WireKind::I64:
      As<std::int64_t>(value) = ReadSigned<std::int64_t>(reader);
      return;
    case WireKind::U64:
      As<std::uint64_t>(value) = reader.Unsigned(~0ull);
      return;
    case WireKind::FLOAT:
      As<float>(value) = static_cast<float>(reader.Real());
      return;
    case WireKind::DOUBLE:
      As<double>(value) = reader.Real();
      return;
    case WireKind::TEXT:
      As<String>(value) = reader.TakeNil() ? String() : String(reader.Text());
      return;
    case WireKind::RECORD:
      return ReadRecord(reader, codec, As<Ref<void>>(value));
    case WireKind::ARRAY:
      return ReadArray(reader, codec, value);
    case WireKind::OTHER:
      return codec.read(reader, value);
  }
}

void WriteValue(WireWriter& writer, const Codec& codec, const void* value) {
  switch (codec.kind) {
    case WireKind::RESERVED:
      return writer.Nil();
    case WireKind::BOOL:
      return writer.Bool(As<bool>(value));
    case WireKind::I32:
      return writer.Signed(As<std::int32_t>(value));
    case WireKind::U32:
      return writer.Unsigned(As<std::uint32_t>(value));
    case WireKind::I64:
      return writer.Signed(As<std::int64_t>(value));
    case WireKind::U64:
      return writer.Unsigned(As<std::uint64_t>(value));
    case WireKind::FLOAT:
      return writer.Float(As<float>(value));
    case WireKind::DOUBLE:
      return writer.Double(As<double>(value));
    case WireKind::TEXT: {
      auto& text = As<String>(value);
      return text.IsNull() ? writer.Nil() : writer.Text(text.view());
    }
    case WireKind::RECORD:
      return WriteRecord(writer, codec, As<Ref<void>>(value));
    case WireKind::ARRAY:
      return WriteArray(writer, codec, value);
    case WireKind::OTHER:
      return codec.write(writer, value);
  }
}

std::string EncodeValue(const Codec& codec, const void* value) {
  WireWriter writer;
  WriteValue(writer, codec, value);
  return std::move(writer.out);
}

std::size_t DecodeValue(const Codec& codec, std::string_view bytes, void* value) {
  WireReader reader(bytes);
  ReadValue(reader, codec, value);
  return bytes.size() - reader.Rest().size();
}

std::uint32_t ReadMapSize(WireReader& reader) { return reader.MapSize(); }
void WriteMapSize(WireWriter& writer, std::uint32_t size) { writer.MapSize(size); }
bool ReadNil(WireReader& reader) { return reader.TakeNil(); }
void WriteNil(WireWriter& writer) { writer.Nil(); }

}  // namespace velden
