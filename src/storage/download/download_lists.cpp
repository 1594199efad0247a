#include "storage/download/download_lists.h"

#include <filesystem>
#include <sstream>

#include "engine/assets/pack/download_list.h"
#include "engine/objects/log.h"
#include "engine/platform/files.h"
#include "net/codec/json.h"
#include "storage/binary/binary_reader.h"
#include "storage/binary/binary_writer.h"
#include "storage/ciphers.h"
#include "storage/download/download_error.h"

namespace velden {
namespace fs = std::filesystem;
namespace {

Ref<ListedFile> ReadEntry(BinaryReader& reader) {
  auto file = New<ListedFile>();
  file->File = reader.ReadUTF();
  file->Digest = reader.ReadUTF();
  file->DataSize = reader.ReadInt();
  return file;
}

void WriteEntry(BinaryWriter& writer, const ListedFile& file) {
  writer.WriteUTF(file.File);
  writer.WriteUTF(file.Digest);
  writer.WriteInt(file.DataSize);
}

// The list comes from outside: it must not reach beyond its folder.
bool StaysInFolder(std::string_view path) {
  if (path.empty() || path.find_first_of(std::string_view("\\\0", 2)) != path.npos) return false;
  for (auto& part : fs::path(path))
    if (part.empty() || part == "." || part == ".." || part == "/") return false;
  return true;
}

std::size_t SizeOfFile(const String& path) {
  std::error_code error;
  auto size = fs::file_size(path.str(), error);
  return error ? 0 : size;
}

}  // namespace

Ref<DownloadListInfo> DownloadListInfo::CreateFromJSON(const String& jsonString) {
  auto info = DecodeJson<DownloadListInfo>(jsonString.view());
  return info ? info : New<DownloadListInfo>();
}

DownloadErrorCode DownloadLists::ReadDownloadList() {
  publishedFiles = FileMap::Empty();
  _hasOnlyWanted = false;
  String path = root + ListFileName;
  if (!fs::exists(path.str())) return DownloadErrorCode::NO_LIST;
  std::unique_ptr<BinaryFileReader> reader;
  try {
    reader = std::make_unique<BinaryFileReader>(path);
  } catch (const std::exception&) {
    return DownloadErrorCode::LIST_NOT_OPENED;
  }
  try {
    auto files = FileMap::Empty();
    reader->ReadInt();  // the format's version
    for (std::int32_t left = reader->ReadInt(); left > 0; --left) {
      auto file = ReadEntry(*reader);
      if (!StaysInFolder(file->File.view()) || file->DataSize < 0)
        throw std::runtime_error("the list has a file that can't be: " + file->File.str());
      files.Add(file->File, file);
    }
    publishedFiles = files;
    return DownloadErrorCode::NO_ERROR;
  } catch (const std::exception& error) {
    Log::Debug(error.what());
    return DownloadErrorCode::LIST_NOT_READ;
  }
}

void DownloadLists::DeleteUnlistedFiles() const {
  std::error_code ignored;  // what can't be deleted does no harm
  std::vector<fs::path> unlisted;
  for (fs::recursive_directory_iterator entry(root.str(), ignored), end; entry != end; entry.increment(ignored)) {
    if (entry->is_directory(ignored)) continue;
    std::string name = entry->path().generic_string().substr(root.view().size());
    if (name != LocalListFileName && name != ListFileName && !publishedFiles.ContainsKey(name))
      unlisted.push_back(entry->path());
  }
  for (fs::path& path : unlisted)
    while (path.native().size() > root.view().size() && fs::remove(path, ignored)) path = path.parent_path();
}

// ---- what is here

void DownloadLists::LoadLocalList() {
  localFiles = FileMap::Empty();
  _unwanted = FileMap::Empty();
  String path = root + LocalListFileName;
  if (!fs::exists(path.str())) return;
  try {
    BinaryFileReader reader(path);
    reader.ReadInt();
    while (!reader.IsAtEnd()) {
      auto file = ReadEntry(reader);
      localFiles[file->File] = file;
    }
  } catch (const std::exception& error) {  // the app was killed while writing: what comes before is good
    Log::Debug(error.what());
  }
}

bool DownloadLists::SaveLocalList() const {
  try {
    BinaryWriter writer(std::make_unique<std::ostringstream>());
    writer.WriteInt(0);
    for (auto& files : {localFiles, _unwanted})
      for (auto& entry : files) WriteEntry(writer, *entry.Value);
    return ReplaceFile(root + LocalListFileName, static_cast<std::ostringstream&>(*writer.Writer).str());
  } catch (const std::exception& error) {
    Log::Debug(error.what());
    return false;
  }
}

bool DownloadLists::AppendToLocalList(const FileMap& files) const {
  String path = root + LocalListFileName;
  std::size_t before = SizeOfFile(path);
  if (!before) return SaveLocalList();
  try {
    BinaryFileWriter writer(path, true, false);
    for (auto& entry : files) WriteEntry(writer, *entry.Value);
    writer.Flush();
    return true;
  } catch (const std::exception& error) {
    Log::Debug(error.what());
    std::error_code ignored;
    fs::resize_file(path.str(), before, ignored);
    return false;
  }
}

// ---- what is missing

void DownloadLists::SetDownloadList(const List<Ref<ListedFile>>& list) {
  filesToFetch = list;
  publishedFiles = FileMap::Empty();
  for (auto& file : list) publishedFiles[file->File] = file;
  _hasOnlyWanted = true;
}

void DownloadLists::WantOnly(const Array<String>& names) {
  auto wanted = List<Ref<ListedFile>>::Empty();
  for (const String& name : names)
    if (auto* file = publishedFiles.Find(name)) wanted.Add(*file);
  SetDownloadList(wanted);
}

bool DownloadLists::CompareWithPublished(bool checksDigests, bool listsFilesToFetch) {
  filesToFetch = List<Ref<ListedFile>>::Empty();
  auto current = FileMap::Empty();
  for (auto& [name, listed] : publishedFiles) {
    if (IsCurrent(*listed, checksDigests))
      current[name] = localFiles.At(name);
    else if (listsFilesToFetch)
      filesToFetch.Add(listed);
  }
  bool isAllCurrent = current.Count() == publishedFiles.Count();
  if (_hasOnlyWanted)
    for (auto& [name, here] : localFiles)
      if (!publishedFiles.ContainsKey(name)) _unwanted[name] = here;
  localFiles = current;
  return isAllCurrent;
}

bool DownloadLists::IsCurrent(const ListedFile& listed, bool checksDigests) const {
  auto* found = localFiles.Find(listed.File);
  if (!found || (*found)->Digest != listed.Digest || (*found)->DataSize != listed.DataSize) return false;
  std::error_code error;
  String path = root + listed.File;
  auto size = fs::file_size(path.str(), error);
  return !error && size == static_cast<std::size_t>(listed.DataSize) &&
         (!checksDigests || FileDigests::DigestOfFile(path) == listed.Digest);
}

String DownloadLists::WriteHashCheckFile() const {
  std::vector<PublishedFile> files;
  for (auto& entry : publishedFiles) {
    auto* here = localFiles.Find(entry.Key);
    if (!here) return nullptr;
    files.push_back({entry.Key.str(), (*here)->Digest.str(), static_cast<std::uint32_t>((*here)->DataSize)});
  }
  String path = root + InfoHashCheckFileName;
  ReplaceFile(path, HashCheckBytes(std::move(files)));  // if this fails, the digest shows it
  return FileDigests::DigestOfFile(path);
}

}  // namespace velden
