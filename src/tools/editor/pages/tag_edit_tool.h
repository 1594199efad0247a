// The page with the selected tag's arguments.
#pragma once
#include "engine/ui/input/scroll_rect.h"
#include "tools/editor/pages/tool_page.h"
#include "tools/editor/window/argument_field.h"

namespace velden {

class ArgumentToolPage : public ToolPage {
 public:
  void Opened() override;  // focuses its first control for typing
  void RunKeys() override;
  const char* Keys() const override;
  void LateUpdate() override;

 private:
  void ShowParams();

  Part<ScrollRect> _paramView{this, "_paramView"};
  std::vector<Ptr<ArgumentField>> _params;
  std::optional<std::uint32_t> _shownView, _shownRow;
  const TagPanel* _shownPanel = nullptr;
};

}  // namespace velden
