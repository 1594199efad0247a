#pragma once
#include "engine/values/string.h"

namespace velden {

struct DirectoryInformation {
  explicit DirectoryInformation(String folderPath) : path(folderPath), name(NameIn(folderPath)) {}
  DirectoryInformation(String folderPath, String folderName)
      : path(std::move(folderPath)), name(std::move(folderName)) {}
  String path, name;

 private:
  static String NameIn(const String& path) {  // its last part, without the ending
    String file = path.Substring(path.LastIndexOf("/") + 1);
    int dot = file.LastIndexOf(".");
    return dot < 0 ? file : file.Substring(0, dot);
  }
};

}  // namespace velden
