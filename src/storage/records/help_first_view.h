// The how-to pages that have opened by themselves once, for all features in one file: "[path],[path]".
#pragma once
#include "engine/values/string.h"

namespace velden {

struct HelpFirstView {
  static constexpr auto HelpSaveDataName = "questHelpFirstView.dat";
  static bool MarkAsShown(const String& howtoPath);  // true: this is the first time
};

}  // namespace velden
