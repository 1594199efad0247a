#include "storage/binary/binary_writer.h"

#include <filesystem>
#include <fstream>
#include <limits>
#include <sstream>
#include <system_error>

#include "engine/objects/log.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "storage/binary/date_text.h"
#include "storage/ciphers.h"

namespace velden {

// ---- values

std::ostream& BinaryWriter::Stream() {
  if (!Writer) throw std::logic_error("the writer is closed");
  return *Writer;
}

void BinaryWriter::WriteRaw(const char* bytes, int index, int count) {
  if (Stream().rdbuf()->sputn(bytes + index, count) != count) throw std::runtime_error("can't write " + mPath.str());
}

void BinaryWriter::WriteNumber(std::uint64_t value, int bytes) {
  char out[8];
  for (int i = 0; i < bytes; ++i) out[i] = static_cast<char>(value >> 8 * (bytes - 1 - i));
  WriteRaw(out, 0, bytes);
}

void BinaryWriter::WriteLength(std::int64_t length, bool isIntLength) {
  if (length > (isIntLength ? std::numeric_limits<std::int32_t>::max() : 0xFFFF))
    throw std::length_error("this is too long to be written");
  isIntLength ? WriteInt(static_cast<std::int32_t>(length)) : WriteUShort(static_cast<std::uint16_t>(length));
}

void BinaryWriter::WriteUTF(const String& v, bool isIntLength) {
  auto size = static_cast<int>(v.view().size());
  WriteLength(size, isIntLength);
  WriteRaw(v.view().data(), 0, size);
}

void BinaryWriter::WriteDateTime(DateTime v) { WriteUTF(TextOfDate(v)); }

// ---- arrays

template <class T, class WriteItem>
void BinaryWriter::WriteItems(const Array<T>& items, bool isIntLength, WriteItem writeItem) {
  WriteLength(items.Count(), isIntLength);
  for (const T& item : items) writeItem(item);
}

void BinaryWriter::WriteBoolArray(const Array<bool>& v, bool isIntLength) {
  WriteItems(v, isIntLength, [this](bool item) { WriteBool(item); });
}
void BinaryWriter::WriteByteArray(const Array<std::uint8_t>& v, bool isIntLength) {
  WriteLength(v.Count(), isIntLength);
  WriteRaw(reinterpret_cast<const char*>(v.data()), 0, v.Count());
}
void BinaryWriter::WriteShortArray(const Array<std::int16_t>& v, bool isIntLength) {
  WriteItems(v, isIntLength, [this](std::int16_t item) { WriteShort(item); });
}
void BinaryWriter::WriteIntArray(const Array<std::int32_t>& v, bool isIntLength) {
  WriteItems(v, isIntLength, [this](std::int32_t item) { WriteInt(item); });
}
void BinaryWriter::WriteLongArray(const Array<std::int64_t>& v, bool isIntLength) {
  WriteItems(v, isIntLength, [this](std::int64_t item) { WriteLong(item); });
}
void BinaryWriter::WriteFloatArray(const Array<float>& v, bool isIntLength) {
  WriteItems(v, isIntLength, [this](float item) { WriteFloat(item); });
}
void BinaryWriter::WriteDoubleArray(const Array<double>& v, bool isIntLength) {
  WriteItems(v, isIntLength, [this](double item) { WriteDouble(item); });
}
void BinaryWriter::WriteUTFArray(const Array<String>& v, bool isIntLength) {
  WriteItems(v, isIntLength, [this, isIntLength](const String& item) { WriteUTF(item, isIntLength); });
}

// ---- the stream as a whole

void BinaryWriter::WriteAll(std::string_view bytes) {
  WriteRaw(bytes.data(), 0, static_cast<int>(bytes.size()));
  Flush();
}

void BinaryWriter::Flush() {
  if (Stream().rdbuf()->pubsync()) throw std::runtime_error("can't write " + mPath.str());
}

std::int64_t BinaryWriter::Seek(std::int64_t offset, std::ios::seekdir origin) {
  return Stream().rdbuf()->pubseekoff(offset, origin, std::ios::out);
}

static std::unique_ptr<std::ostream> OpenToWrite(const String& path, bool append) {
  auto file =
      std::make_unique<std::ofstream>(path.str(), std::ios::binary | (append ? std::ios::app : std::ios::trunc));
  if (!*file) throw std::system_error(errno, std::generic_category(), path.str());
  return file;
}

static void MakeFolderOf(const String& path, const char* who) {
  auto folder = std::filesystem::path(path.str()).parent_path();
  if (folder.empty() || std::filesystem::exists(folder)) return;
  Log::Debug(Format("{0} CreateDirectory: {1}", who, folder.string()));
  std::filesystem::create_directories(folder);
}

BinaryFileWriter::BinaryFileWriter(const String& path, bool append, bool makesFolder) {
  mPath = path;
  if (makesFolder) MakeFolderOf(path, "BIJFileBinaryWriter");
  Writer = OpenToWrite(path, append);
}

String BinaryDataWriter::GetBasePath() { return Platform::Current().paths.persistent; }

static String PathOfNewData(const String& name) {
  return (std::filesystem::path(BinaryDataWriter::GetBasePath().str()) / name.str()).string();
}

BinaryDataWriter::BinaryDataWriter(const String& name, bool append) {
  mPath = PathOfNewData(name);
  Writer = OpenToWrite(mPath, append);
  Log::Debug("BIJDataBinaryWriter: " + mPath);
}

BinaryTempFileWriter::BinaryTempFileWriter(const String& name, bool append) {
  mPath = PathOfNewData(name);
  MakeFolderOf(mPath, "BIJTempFileBinaryWriter");
  Writer = OpenToWrite(mPath, append);
  Log::Debug("BIJTempFileBinaryWriter: " + mPath);
}

EncryptedDataWriter::EncryptedDataWriter(const String& name, bool makesFolder) {
  mPath = PathOfNewData(name);
  if (makesFolder) MakeFolderOf(mPath, "BIJFileBinaryWriter");
  Writer = std::make_unique<std::ostringstream>();
  Log::Debug("BIJEncryptDataWriter: " + mPath);
}

void EncryptedDataWriter::Close() {
  auto written = std::exchange(Writer, nullptr);
  if (!written) return;
  std::string bytes = static_cast<std::ostringstream&>(*written).str();
  if (!ReplaceFile(mPath, AppCipher::Encrypt(bytes))) throw std::runtime_error("can't write " + mPath.str());
}

}  // namespace velden
