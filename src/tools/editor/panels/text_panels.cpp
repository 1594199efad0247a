#include "tools/editor/tag_panel.h"

namespace velden {
namespace {

String DescribeText(const ScriptRow& row) { return row.text.IsNullOrEmpty() ? String("空白") : row.text; }

constexpr TagParam TextParams[] = {
    {.label = "会話テキスト", .description = "会話ウィンドウに直接出る文字です", .widget = ParamWidget::LONG_TEXT}};

constexpr TagPanel TextPanelRows[] = {
    {.keyword = "", .name = "会話テキスト", .params = TextParams, .type = TagType::Text, .describe = DescribeText},
};

}  // namespace

extern constinit const std::span<const TagPanel> TextPanels = TextPanelRows;

}  // namespace velden
