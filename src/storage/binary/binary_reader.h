// Reads typed values from a stream, on every device with the most significant byte first. Texts are UTF-8. In the log
// these classes have older names, which begin with BIJ.
#pragma once
#include <bit>
#include <istream>
#include <memory>

#include "engine/values/containers.h"
#include "engine/values/enums.h"
#include "engine/values/string.h"

namespace velden {

struct DateTime;

struct EndOfData : std::runtime_error {
  EndOfData() : std::runtime_error("the data end in the middle of a value") {}
};

// A text or an array begins with its length, in two bytes; with `isIntLength`, and in each _32L, in four. Reading past
// the end throws EndOfData. A wrong length never makes it allocate memory for data that isn't there.
class BinaryReader {
 public:
  BinaryReader() = default;
  explicit BinaryReader(std::unique_ptr<std::istream> reader) : Reader(std::move(reader)) {}
  virtual ~BinaryReader() = default;

  std::uint8_t ReadByte() { return static_cast<std::uint8_t>(ReadNumber(1)); }
  bool ReadBool() { return ReadByte(); }
  std::int16_t ReadShort() { return static_cast<std::int16_t>(ReadNumber(2)); }
  std::uint16_t ReadUShort() { return static_cast<std::uint16_t>(ReadNumber(2)); }
  std::int32_t ReadInt() { return static_cast<std::int32_t>(ReadNumber(4)); }
  std::int64_t ReadLong() { return static_cast<std::int64_t>(ReadNumber(8)); }
  float ReadFloat() { return std::bit_cast<float>(static_cast<std::uint32_t>(ReadNumber(4))); }
  double ReadDouble() { return std::bit_cast<double>(ReadNumber(8)); }
  String ReadUTF(bool isIntLength = false);  // null: its length is 0
  DateTime ReadDateTime();                   // the beginning of year 1: not a readable date

  Array<bool> ReadBoolArray(bool isIntLength = false);
  Array<std::uint8_t> ReadByteArray(bool isIntLength = false);
  Array<std::int16_t> ReadShortArray(bool isIntLength = false);
  Array<std::int32_t> ReadIntArray(bool isIntLength = false);
  Array<std::int64_t> ReadLongArray(bool isIntLength = false);
  Array<float> ReadFloatArray(bool isIntLength = false);
  Array<double> ReadDoubleArray(bool isIntLength = false);
  Array<String> ReadUTFArray(bool isIntLength = false);
  List<std::int32_t> ReadShortArrayToIntList(bool isIntLength = false);

  String ReadUTF_32L() { return ReadUTF(true); }
  Array<bool> ReadBoolArray_32L() { return ReadBoolArray(true); }
  Array<std::uint8_t> ReadByteArray_32L() { return ReadByteArray(true); }
  Array<std::int16_t> ReadShortArray_32L() { return ReadShortArray(true); }
  Array<std::int32_t> ReadIntArray_32L() { return ReadIntArray(true); }
  Array<std::int64_t> ReadLongArray_32L() { return ReadLongArray(true); }
  Array<float> ReadFloatArray_32L() { return ReadFloatArray(true); }
  Array<double> ReadDoubleArray_32L() { return ReadDoubleArray(true); }
  Array<String> ReadUTFArray_32L() { return ReadUTFArray(true); }
  List<std::int32_t> ReadShortArrayToIntList_32L() { return ReadShortArrayToIntList(true); }

  int ReadRaw(char* buffer, int index, int count);  // returns how many it has read
  std::string ReadAll();                            // the rest
  std::int64_t Seek(std::int64_t offset, std::ios::seekdir origin);
  bool IsAtEnd() { return Stream().peek() == std::istream::traits_type::eof(); }

  const String& Path() const { return mPath; }
  virtual void Close() { Reader = nullptr; }
  void Dispose() { Close(); }

  std::unique_ptr<std::istream> Reader;

 protected:
  String mPath;

 private:
  std::istream& Stream();  // throws once it is closed
  std::uint64_t ReadNumber(int bytes);
  std::int32_t ReadLength(bool isIntLength);
  std::string ReadBytes(std::int32_t count);
  template <class T, class ReadItem>
  Array<T> ReadItems(bool isIntLength, ReadItem readItem);
};

class BinaryFileReader : public BinaryReader {
 public:
  explicit BinaryFileReader(const String& path, bool deletesOnClose = false);
  void Close() override;

 private:
  bool mDeletesOnClose;
};

class BinaryDataReader : public BinaryReader {  // a file in the folder of what persists
 public:
  explicit BinaryDataReader(const String& name);
  static String GetBasePath();
};

class BinaryMemoryReader : public BinaryReader {
 public:
  explicit BinaryMemoryReader(std::string buffer, const String& name = "");
};

class BinaryResourceReader : public BinaryReader {  // a file that the app ships, read whole
 public:
  explicit BinaryResourceReader(const String& name);
};

class EncryptedDataReader : public BinaryReader {  // an encrypted file in the folder of what persists
 public:
  VELDEN_ENUM_IN(MODE, AES_128, AES_256)
  explicit EncryptedDataReader(const String& name, MODE mode = MODE::AES_128);
  static String getBasePath() { return BinaryDataReader::GetBasePath(); }
};

}  // namespace velden
