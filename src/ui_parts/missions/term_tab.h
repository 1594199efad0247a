// The tab of one term of limited missions, with its badge.
#pragma once
#include "ui_parts/social/count_badge.h"

namespace velden {

class Btn020Controller : public Component {
 public:
  void SetUiparts021(bool isNew, std::uint32_t count) const { _uiparts021Ctrl->Set(isNew, count); }

 private:
  Layout<UiParts021Controller> _uiparts021Ctrl{this, "_uiparts021Ctrl"};
};

}  // namespace velden
