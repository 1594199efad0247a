// The effects that scripts may name, from the content's folder and from bundles.
#pragma once
#include <vector>

#include "engine/objects/component.h"
#include "engine/values/callback.h"
#include "engine/values/string.h"

namespace velden {

struct TalkEffectUtility {
  // The effect files below a folder and its subfolders, relative to it.
  static std::vector<String> EffectFilesBelow(const String& rootPath);
  // "EF_Fire.json" becomes "Effect/ef_talk/ef_fire"; files of other kinds are left out.
  static std::vector<String> EffectPathsOf(const std::vector<String>& assetNames);
  static std::vector<String> AllEffectNames();

  // The contents of a published bundle of effects, and the files below a folder of bundles, subfolders first.
  static std::vector<String> AssetsIn(const String& bundleName);
  static std::vector<String> FilesBelow(const String& path);  // empty: there is no such folder
};

// A tool that needs a folder of its own asks its owner for it.
class TalkEditorTool : public Component {
 public:
  void Setup(Action<const String&> askForFolder) { _askForFolder = std::move(askForFolder); }
  void AskForFolder(const String& path) const {
    if (_askForFolder) _askForFolder(path);
  }

 private:
  Action<const String&> _askForFolder;
};

}  // namespace velden
