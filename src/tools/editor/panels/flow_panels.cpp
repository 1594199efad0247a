#include "tools/editor/tag_panel.h"

namespace velden {
namespace {

constexpr TagParam WaitParams[] = {{"待機時間", "秒"}};

constexpr TagPanel FlowPanelRows[] = {
    {.keyword = "wait", .name = "一定時間待機", .caption = "{0} 秒待機", .params = WaitParams, .type = TagType::Wait},
    {.keyword = "touch", .name = "タッチ待機", .caption = "タッチ待機", .type = TagType::Wait},
};

}  // namespace

extern constinit const std::span<const TagPanel> FlowPanels = FlowPanelRows;

}  // namespace velden
