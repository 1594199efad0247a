// Entries of lists in which each can be switched on.
#pragma once
#include "storage/assets/directory_information.h"

namespace velden {

struct FolderToggle {
  explicit FolderToggle(String path) : directoryInformation(New<DirectoryInformation>(std::move(path))) {}
  explicit FolderToggle(Ref<DirectoryInformation> info) : directoryInformation(std::move(info)) {}
  bool isOn = false;
  Ref<DirectoryInformation> directoryInformation;
};

struct NamedToggle {
  NamedToggle(std::int32_t itsIndex, String itsName) : index(itsIndex), name(std::move(itsName)) {}
  NamedToggle(std::int32_t itsIndex, bool canBeSet, String itsName)
      : index(itsIndex), isSetting(canBeSet), name(std::move(itsName)) {}
  std::int32_t index;
  bool isSetting = true;
  String name;
};

}  // namespace velden
