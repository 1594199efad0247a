// Entries of lists in which each can be switched on.
#pragma once
#include "storage/assets/directory_information.h"

namespace velden {

struct FolderToggle {  // a folder
  explicit FolderToggle(String tmpPath) : directoryInformation(New<DirectoryInformation>(std::move(tmpPath))) {}
  explicit FolderToggle(Ref<DirectoryInformation> info) : directoryInformation(std::move(info)) {}
  bool isOn = false;
  Ref<DirectoryInformation> directoryInformation;
};

// Formerly ToggleDirectoryInfomation.
struct NamedToggle {  // something with a name
  NamedToggle(std::int32_t tmpIndex, String tmpname) : index(tmpIndex), name(std::move(tmpname)) {}
  NamedToggle(std::int32_t tmpIndex, bool tmpIsSetting, String tmpname)
      : index(tmpIndex), isSetting(tmpIsSetting), name(std::move(tmpname)) {}
  std::int32_t index;
  bool isSetting = true;
  String name;
};

}  // namespace velden
