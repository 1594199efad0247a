#include "storage/binary/binary_reader.h"

#include <ctime>
#include <filesystem>
#include <fstream>
#include <sstream>
#include <system_error>

#include "basics/date_time.h"
#include "engine/assets/content.h"
#include "engine/objects/log.h"
#include "engine/platform/platform.h"
#include "storage/binary/date_text.h"
#include "storage/ciphers.h"

namespace velden {

// ---- values

std::istream& BinaryReader::Stream() {
  if (!Reader) throw std::logic_error("the reader is closed");
  return *Reader;
}

int BinaryReader::ReadRaw(char* buffer, int index, int count) {
  return static_cast<int>(Stream().rdbuf()->sgetn(buffer + index, count));
}

std::uint64_t BinaryReader::ReadNumber(int bytes) {
  char in[8];
  if (ReadRaw(in, 0, bytes) != bytes) throw EndOfData();
  std::uint64_t value = 0;
  for (int i = 0; i < bytes; ++i) value = value << 8 | static_cast<unsigned char>(in[i]);
  return value;
}

std::int32_t BinaryReader::ReadLength(bool isIntLength) { return isIntLength ? ReadInt() : ReadUShort(); }

std::string BinaryReader::ReadBytes(std::int32_t count) {
  if (count < 0) throw std::length_error("nothing has a length below zero");
  constexpr std::int32_t Piece = 1 << 16;
  std::string bytes;
  while (count) {
    std::int32_t size = std::min(count, Piece), at = static_cast<std::int32_t>(bytes.size());
    bytes.resize(static_cast<std::size_t>(at + size));
    if (ReadRaw(bytes.data(), at, size) != size) throw EndOfData();
    count -= size;
  }
  return bytes;
}

String BinaryReader::ReadUTF(bool isIntLength) {
  std::string text = ReadBytes(ReadLength(isIntLength));
  return text.empty() ? String() : String(text);
}

DateTime BinaryReader::ReadDateTime() { return DateOfText(ReadUTF()); }

// ---- arrays

template <class T, class ReadItem>
Array<T> BinaryReader::ReadItems(bool isIntLength, ReadItem readItem) {
  std::int32_t count = ReadLength(isIntLength);
  if (count < 0) throw std::length_error("nothing has a length below zero");
  typename Array<T>::Items items;
  while (count--) items.push_back(readItem());
  return Array<T>(std::move(items));
}

Array<bool> BinaryReader::ReadBoolArray(bool isIntLength) {
  return ReadItems<bool>(isIntLength, [this] { return ReadBool(); });
}
Array<std::uint8_t> BinaryReader::ReadByteArray(bool isIntLength) {
  std::string bytes = ReadBytes(ReadLength(isIntLength));
  return Array<std::uint8_t>(std::vector<std::uint8_t>(bytes.begin(), bytes.end()));
}
Array<std::int16_t> BinaryReader::ReadShortArray(bool isIntLength) {
  return ReadItems<std::int16_t>(isIntLength, [this] { return ReadShort(); });
}
Array<std::int32_t> BinaryReader::ReadIntArray(bool isIntLength) {
  return ReadItems<std::int32_t>(isIntLength, [this] { return ReadInt(); });
}
Array<std::int64_t> BinaryReader::ReadLongArray(bool isIntLength) {
  return ReadItems<std::int64_t>(isIntLength, [this] { return ReadLong(); });
}
Array<float> BinaryReader::ReadFloatArray(bool isIntLength) {
  return ReadItems<float>(isIntLength, [this] { return ReadFloat(); });
}
Array<double> BinaryReader::ReadDoubleArray(bool isIntLength) {
  return ReadItems<double>(isIntLength, [this] { return ReadDouble(); });
}
Array<String> BinaryReader::ReadUTFArray(bool isIntLength) {
  return ReadItems<String>(isIntLength, [this, isIntLength] { return ReadUTF(isIntLength); });
}
List<std::int32_t> BinaryReader::ReadShortArrayToIntList(bool isIntLength) {
  auto list = List<std::int32_t>::Empty();
  for (std::int32_t left = ReadLength(isIntLength); left > 0; --left) list.Add(ReadShort());
  return list;
}

// ---- the stream as a whole

std::string BinaryReader::ReadAll() { return std::string(std::istreambuf_iterator<char>(Stream().rdbuf()), {}); }

std::int64_t BinaryReader::Seek(std::int64_t offset, std::ios::seekdir origin) {
  Stream().clear();
  return Stream().rdbuf()->pubseekoff(offset, origin, std::ios::in);
}

static std::unique_ptr<std::istream> OpenToRead(const String& path) {
  auto file = std::make_unique<std::ifstream>(path.str(), std::ios::binary);
  if (!*file) throw std::system_error(errno, std::generic_category(), path.str());
  return file;
}

BinaryFileReader::BinaryFileReader(const String& path, bool deletesOnClose)
    : BinaryReader(OpenToRead(path)), mDeletesOnClose(deletesOnClose) {
  mPath = path;
}

void BinaryFileReader::Close() {
  BinaryReader::Close();
  std::error_code error;
  if (mDeletesOnClose) std::filesystem::remove(mPath.str(), error);
}

String BinaryDataReader::GetBasePath() { return Platform::Current().paths.persistent; }

static String PathOfData(const String& name) {
  return (std::filesystem::path(BinaryDataReader::GetBasePath().str()) / name.str()).string();
}

BinaryDataReader::BinaryDataReader(const String& name) {
  mPath = PathOfData(name);
  Reader = OpenToRead(mPath);
}

BinaryMemoryReader::BinaryMemoryReader(std::string buffer, const String& name)
    : BinaryReader(std::make_unique<std::istringstream>(std::move(buffer))) {
  mPath = name;
  Log::Debug("BIJMemoryBinaryReader: " + name);
}

BinaryResourceReader::BinaryResourceReader(const String& name) {
  auto bytes = Content::Read(name.view());
  if (!bytes) throw std::runtime_error("Could not found resource: " + name.str());
  Reader = std::make_unique<std::istringstream>(std::move(*bytes));
}

EncryptedDataReader::EncryptedDataReader(const String& name, MODE mode) {
  mPath = PathOfData(name);
  std::string bytes = BinaryReader(OpenToRead(mPath)).ReadAll();
  bytes = mode == MODE::AES_128 ? AppCipher::TakeDecrypted(bytes) : TextCipher().DecryptKeepingLength(bytes);
  Reader = std::make_unique<std::istringstream>(std::move(bytes));
  Log::Debug("BIJEncryptDataReader: " + mPath);
}

}  // namespace velden
