// What a download folder should hold, what it holds, and what is still to be fetched.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/dictionary.h"
#include "engine/values/string.h"

namespace velden {

enum class DownloadErrorCode : std::int32_t;

struct ListedFile {
  String File = "";    // its path in the folder, with "/"
  String Digest = "";  // MD5, 32 capital digits
  std::int32_t DataSize = 0;
};

struct DownloadListInfo {  // "DlListInfo.json"
  String listver = "";
  String hash = "";  // the digest of HashCheckData.dat, once everything is there

  bool IsInvalid() const { return listver.IsNullOrEmpty() || hash.IsNullOrEmpty(); }
  static Ref<DownloadListInfo> CreateFromJSON(const String& jsonString);  // throws
};

// Doesn't use the world, so that a worker thread can check a large folder with a copy of it.
struct DownloadLists {
  using FileMap = Dictionary<String, Ref<ListedFile>>;
  static constexpr auto InfoFileName = "DlListInfo.json", ListFileName = "DlFileList.dat",
                        LocalListFileName = "LocalList.dat", InfoHashCheckFileName = "HashCheckData.dat";

  String root;  // the folder, with its final "/"
  FileMap publishedFiles = FileMap::Empty();
  FileMap localFiles = FileMap::Empty();  // here, and verified
  List<Ref<ListedFile>> filesToFetch = List<Ref<ListedFile>>::Empty();

  DownloadErrorCode ReadDownloadList();  // rejects the whole list if it is damaged or names a file outside
  void DeleteUnlistedFiles() const;      // and folders left empty, since files may take their names
  void LoadLocalList();
  // Keeps in `localFiles` the files that are here as published, and lists the rest in `filesToFetch` if asked to. True:
  // all are here. Without `checksDigests`, a file of the right size is assumed not to have changed since it came.
  bool CompareWithPublished(bool checksDigests, bool listsFilesToFetch);
  bool SaveLocalList() const;
  bool AppendToLocalList(const FileMap& files) const;  // all of them or none

  // Only these files are wanted now. Others stay in the local list.
  void SetDownloadList(const List<Ref<ListedFile>>& list);
  void WantOnly(const Array<String>& names);  // if they are published

  // Writes HashCheckData.dat and returns its digest; null if a published file isn't here.
  String WriteHashCheckFile() const;

 private:
  bool IsCurrent(const ListedFile& listed, bool checksDigests) const;
  FileMap _unwanted = FileMap::Empty();
  bool _hasOnlyWanted = false;
};

}  // namespace velden
