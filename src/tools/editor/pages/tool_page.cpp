#include "tools/editor/pages/tool_page.h"

#include "engine/objects/game_object.h"
#include "tools/editor/script_editor.h"

namespace velden {

VELDEN_COMPONENT(ToolPage)
VELDEN_COMPONENT(ToolPages, "TalkScriptTagEditToolManager")

ToolPage& ToolPages::Page(int toolType) const { return *_pages->Child(toolType)->Get<ToolPage>(); }

void ToolPages::Created() {
  for (int i = 0; i < ToolCount; ++i) OnClick(_tools->Child(i)->Get<Button>(), [this, i] { OpenPageAt(i); });
  OnClickedButton(TOOL_TYPE::ARGUMENTS);
}

void ToolPages::Open(TOOL_TYPE toolType) {
  ToolType = toolType;
  for (int i = 0; i < ToolCount; ++i) {
    bool isOpen = i == int(toolType);
    _tools->Child(i)->Get<Image>()->color.value.a = isOpen ? 1 : 180 / 255.f;
    _pages->Child(i)->SetActive(isOpen);
  }
}

void ToolPages::OnClickedButton(TOOL_TYPE toolType) {
  Open(toolType);
  OpenPage().Opened();
}

void ToolPages::OpenPageAt(int toolType) {
  if (toolType >= 0 && toolType < ToolCount) OnClickedButton(TOOL_TYPE(toolType));
}

}  // namespace velden
