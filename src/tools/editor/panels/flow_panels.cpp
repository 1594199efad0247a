#include "engine/ui/player_text.h"
#include "tools/editor/panels/choices.h"

namespace velden {
namespace {

constexpr TagParam LabelParams[] = {
    {"ラベル名",
     "ラベル定義区間では、通常の読み込みでは読まれない。gotoタグや、選択肢のanswerで飛んでくることができる。"}};
constexpr TagParam GotoParams[] = {{"ラベル名", "ラベル定義タグで定義したラベル名"}};
constexpr TagParam RandomGotoParams[] = {
    {.label = "ラベル名と重み",
     .description = "ラベル定義タグで定義したラベル名、重みは整数で入力してください",
     .widget = ParamWidget::NAMES_AND_NUMBERS}};
constexpr TagParam ChoiceParams[] = {{.label = "選択肢テキスト",
                                      .description =
                                          "３つまで書けます。ラベルは定義していなければいけません。（後述可）"
                                          "選択肢の後は再生されません。続きもラベルに書き、答えのラベルから移動します",
                                      .widget = ParamWidget::ANSWERS}};
constexpr TagParam WaitParams[] = {{"待機時間", "秒"}};

// The arguments go in pairs: a label, and the answer or the weight that leads there.
String DescribeWays(String described, const ScriptRow& row, const char* way) {
  std::vector<String> arguments = row.Arguments();
  for (std::size_t i = 0; i + 1 < arguments.size(); i += 2)
    described = Format("{0}{1}{2}", described, i ? "　" : " : ",
                       Format(way, PlainText(arguments[i]), PlainText(arguments[i + 1])));
  return described;
}
String DescribeChoice(const ScriptRow& row) { return DescribeWays("選択肢", row, "{1} → {0}"); }
String DescribeRandomGoto(const ScriptRow& row) {
  return DescribeWays("<color=#FF4545>ランダム分岐</color>", row, "{0} ×{1}");
}

constexpr TagPanel FlowPanelRows[] = {
    {.keyword = "label",
     .caption = "ラベル定義 : <color=#FF9988>{0}</color>",
     .params = LabelParams,
     .form = "<label, labelName>"},
    {.keyword = "/label", .caption = "ラベル終端", .form = "</label>"},
    {.keyword = "goto", .caption = "{0} のラベルへ移動", .params = GotoParams},
    {.keyword = "randomGoto", .params = RandomGotoParams, .describe = DescribeRandomGoto},
    {.keyword = "choice", .params = ChoiceParams, .describe = DescribeChoice},
    {.keyword = "wait", .caption = "{0} 秒待機", .params = WaitParams, .type = TagType::Wait},
    {.keyword = "touch", .caption = "タッチ待機", .type = TagType::Wait},
    {.keyword = "forceAutoPlay", .caption = "強制オート再生"},
};

}  // namespace

extern constinit const std::span<const TagPanel> FlowPanels = FlowPanelRows;

}  // namespace velden
