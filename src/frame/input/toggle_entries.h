// Entries of lists in which each can be switched on.
#pragma once
#include "frame/input/directory_infomation.h"

namespace velden {

struct ToggleDirectoryInfo {  // a folder
  explicit ToggleDirectoryInfo(String tmpPath) : directoryInfomation(New<DirectoryInfomation>(std::move(tmpPath))) {}
  explicit ToggleDirectoryInfo(Ref<DirectoryInfomation> info) : directoryInfomation(std::move(info)) {}
  bool isOn = false;
  Ref<DirectoryInfomation> directoryInfomation;
};

struct ToggleDirectoryInfomation {  // something with a name
  ToggleDirectoryInfomation(std::int32_t tmpIndex, String tmpname) : index(tmpIndex), name(std::move(tmpname)) {}
  ToggleDirectoryInfomation(std::int32_t tmpIndex, bool tmpIsSetting, String tmpname)
      : index(tmpIndex), isSetting(tmpIsSetting), name(std::move(tmpname)) {}
  std::int32_t index;
  bool isSetting = true;
  String name;
};

}  // namespace velden
