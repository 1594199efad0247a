#pragma once
#include "engine/values/string.h"

namespace velden {

// Formerly DirectoryInfomation.
struct DirectoryInformation {
  explicit DirectoryInformation(String tmpPath) : path(tmpPath), name(NameIn(tmpPath)) {}
  DirectoryInformation(String tmpPath, String tmpName) : path(std::move(tmpPath)), name(std::move(tmpName)) {}
  String path, name;

 private:
  static String NameIn(const String& path) {  // its last part, without the ending
    String file = path.Substring(path.LastIndexOf("/") + 1);
    int dot = file.LastIndexOf(".");
    return dot < 0 ? file : file.Substring(0, dot);
  }
};

}  // namespace velden
