// A full screen with one tip, while something long is loaded. LoadingDisp owns it.
// TODO: load the tables with the tips, and show a drawn tip with its picture in place of the template's one text.
#pragma once
#include "engine/objects/component.h"

namespace velden {

class TipsLoadingController : public Component {
 public:
  bool IsMasterLoaded = false;  // the tables with the tips
  void Show();
  void Hide();
  void MasterRelease();
};

}  // namespace velden
