// Entries of lists in which each can be switched on.
#pragma once
#include "storage/assets/directory_information.h"

namespace velden {

struct ToggleDirectoryInfo {  // a folder
  explicit ToggleDirectoryInfo(String tmpPath) : directoryInformation(New<DirectoryInformation>(std::move(tmpPath))) {}
  explicit ToggleDirectoryInfo(Ref<DirectoryInformation> info) : directoryInformation(std::move(info)) {}
  bool isOn = false;
  Ref<DirectoryInformation> directoryInformation;
};

// Formerly ToggleDirectoryInfomation.
struct ToggleDirectoryInformation {  // something with a name
  ToggleDirectoryInformation(std::int32_t tmpIndex, String tmpname) : index(tmpIndex), name(std::move(tmpname)) {}
  ToggleDirectoryInformation(std::int32_t tmpIndex, bool tmpIsSetting, String tmpname)
      : index(tmpIndex), isSetting(tmpIsSetting), name(std::move(tmpname)) {}
  std::int32_t index;
  bool isSetting = true;
  String name;
};

}  // namespace velden
