// Writes typed values to a stream, for binary_reader.h to read.
#pragma once
#include <bit>
#include <memory>
#include <ostream>

#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct DateTime;

// Throws if a value can't be written, or if a text or an array is too long for its two bytes of length.
class BinaryWriter {
 public:
  BinaryWriter() = default;
  explicit BinaryWriter(std::unique_ptr<std::ostream> writer) : Writer(std::move(writer)) {}
  virtual ~BinaryWriter() = default;

  void WriteByte(std::uint8_t v) { WriteNumber(v, 1); }
  void WriteBool(bool v) { WriteNumber(v, 1); }
  void WriteShort(std::int16_t v) { WriteNumber(static_cast<std::uint16_t>(v), 2); }
  void WriteUShort(std::uint16_t v) { WriteNumber(v, 2); }
  void WriteInt(std::int32_t v) { WriteNumber(static_cast<std::uint32_t>(v), 4); }
  void WriteLong(std::int64_t v) { WriteNumber(static_cast<std::uint64_t>(v), 8); }
  void WriteFloat(float v) { WriteNumber(std::bit_cast<std::uint32_t>(v), 4); }
  void WriteDouble(double v) { WriteNumber(std::bit_cast<std::uint64_t>(v), 8); }
  void WriteUTF(const String& v, bool isIntLength = false);
  void WriteDateTime(DateTime v);

  void WriteBoolArray(const Array<bool>& v, bool isIntLength = false);
  void WriteByteArray(const Array<std::uint8_t>& v, bool isIntLength = false);
  void WriteShortArray(const Array<std::int16_t>& v, bool isIntLength = false);
  void WriteIntArray(const Array<std::int32_t>& v, bool isIntLength = false);
  void WriteLongArray(const Array<std::int64_t>& v, bool isIntLength = false);
  void WriteFloatArray(const Array<float>& v, bool isIntLength = false);
  void WriteDoubleArray(const Array<double>& v, bool isIntLength = false);
  void WriteUTFArray(const Array<String>& v, bool isIntLength = false);

  void WriteUTF_32L(const String& v) { WriteUTF(v, true); }
  void WriteBoolArray_32L(const Array<bool>& v) { WriteBoolArray(v, true); }
  void WriteByteArray_32L(const Array<std::uint8_t>& v) { WriteByteArray(v, true); }
  void WriteShortArray_32L(const Array<std::int16_t>& v) { WriteShortArray(v, true); }
  void WriteIntArray_32L(const Array<std::int32_t>& v) { WriteIntArray(v, true); }
  void WriteLongArray_32L(const Array<std::int64_t>& v) { WriteLongArray(v, true); }
  void WriteFloatArray_32L(const Array<float>& v) { WriteFloatArray(v, true); }
  void WriteDoubleArray_32L(const Array<double>& v) { WriteDoubleArray(v, true); }
  void WriteUTFArray_32L(const Array<String>& v) { WriteUTFArray(v, true); }

  void WriteRaw(const char* bytes, int index, int count);
  void WriteAll(std::string_view bytes);
  void Flush();
  std::int64_t Seek(std::int64_t offset, std::ios::seekdir origin);

  const String& Path() const { return mPath; }
  virtual void Close() { Writer = nullptr; }  // flush first to notice a full disk
  void Dispose() { Close(); }

  std::unique_ptr<std::ostream> Writer;

 protected:
  String mPath;

 private:
  std::ostream& Stream();  // throws once it is closed
  void WriteNumber(std::uint64_t value, int bytes);
  void WriteLength(std::int64_t length, bool isIntLength);
  template <class T, class WriteItem>
  void WriteItems(const Array<T>& items, bool isIntLength, WriteItem writeItem);
};

class BinaryFileWriter : public BinaryWriter {
 public:
  explicit BinaryFileWriter(const String& path, bool append = false, bool makesFolder = true);
};

class BinaryDataWriter : public BinaryWriter {  // into the folder of what persists, which must exist
 public:
  explicit BinaryDataWriter(const String& name, bool append = false);
  static String GetBasePath();
};

class BinaryTempFileWriter : public BinaryWriter {  // the same, but it makes missing folders
 public:
  explicit BinaryTempFileWriter(const String& name, bool append = false);
  static String GetBasePath() { return BinaryDataWriter::GetBasePath(); }
};

// Close encrypts what was written and makes the file. Without it there is none.
class EncryptedDataWriter : public BinaryWriter {
 public:
  explicit EncryptedDataWriter(const String& name, bool makesFolder = true);
  void Close() override;
  static String getBasePath() { return BinaryDataWriter::GetBasePath(); }
};

}  // namespace velden
