#include "engine/ui/player_text.h"
#include "tools/editor/panels/choices.h"

namespace velden {
namespace {

String DescribeText(const ScriptRow& row) {
  String text = row.text.Trim();
  return text.IsNullOrEmpty() ? String("空白") : PlainText(text);
}
String DescribeTalkHeader(const ScriptRow& row) {
  String code = TalkScriptUtility::FindColorCode(TalkScriptUtility::CodeOfColorName(ValueOf(row, 6).view()));
  String name = PlainText(ValueOf(row, 0));
  return code.IsNullOrEmpty() ? Format("会話[{0}]", name) : Format("会話[ <color={0}>{1}</color>]", code, name);
}
constexpr std::size_t LipPosition = 2, LabelColor = 7, MessageSound = 10;

String UsualLabelColor() { return ValueOf({.text = PanelOfKeyword("talkHeader").Form()}, LabelColor); }

bool IsSameColor(const String& one, const String& other) {
  return TalkScriptUtility::ReadColor(one.view()) == TalkScriptUtility::ReadColor(other.view());
}

// Empty: the speech has the usual color, or its speaker's.
String ChosenLabelColor(const ScriptRow& row, const String& talker) {
  std::vector<String> arguments = row.Arguments();
  if (arguments.size() <= LabelColor) return "";
  for (const String& given : {UsualLabelColor(), TalkScriptEditorLists::LabelColorOf(talker)})
    if (!given.IsNullOrEmpty() && IsSameColor(given, arguments[LabelColor])) return "";
  return arguments[LabelColor];
}

// The color chosen in an earlier speech of his, or else his own.
String LabelColorOf(const String& talker, std::span<const ScriptRow> before) {
  for (const ScriptRow& row : before)
    if (row.Keyword() == "talkHeader" && ValueOf(row, 0) == talker)
      if (String chosen = ChosenLabelColor(row, talker); !chosen.IsNullOrEmpty()) return chosen;
  String own = TalkScriptEditorLists::LabelColorOf(talker);
  return own.IsNullOrEmpty() ? UsualLabelColor() : own;
}

// The place of the rider with this name, as the argument counts them; 0: he isn't on stage.
int LipPositionOf(const String& talker, std::span<const ScriptRow> before) {
  if (talker.IsNullOrEmpty()) return 0;
  auto stage = TalkScriptEditorLists::StageBehind(before);
  auto own = std::ranges::find_if(
      stage, [&](const TalkScriptEditorLists::Figure& figure) { return figure.rider.Contains(talker.view()); });
  return own == stage.end() ? 0 : static_cast<int>(own - stage.begin()) + 1;
}

// The speaker's own typing sound. A name that the writer has invented has none: it gets that of its earlier speeches,
// or else that of a new speech.
std::int32_t TypingSoundOf(const ScriptRow& speech, const String& old, std::span<const ScriptRow> before) {
  auto soundOf = [](const ScriptRow& row) { return TalkScriptUtility::FirstInt(ValueOf(row, MessageSound).view()); };
  String talker = ValueOf(speech, 0);
  if (std::int32_t own = TalkScriptEditorLists::MessageSoundOf(talker)) return own;
  for (const ScriptRow& row : before)
    if (row.Keyword() == "talkHeader" && ValueOf(row, 0) == talker && soundOf(row) != 0) return soundOf(row);
  return old.IsNullOrEmpty() ? soundOf(speech) : 0;
}

// Sets the speaker's typing sound, and his color and lips unless others were chosen.
String WithSpeakersOwn(const ScriptRow& row, const String& old, std::span<const ScriptRow> before) {
  String talker = ValueOf(row, 0);
  ScriptRow own = row;
  bool isColorChosen = !ChosenLabelColor(row, old).IsNullOrEmpty();
  if (String color = LabelColorOf(talker, before); !isColorChosen && !IsSameColor(color, ValueOf(row, LabelColor)))
    own.text = own.With(LabelColor, color);
  int lips = TalkScriptUtility::FirstInt(ValueOf(row, LipPosition).view()), position = LipPositionOf(talker, before);
  bool isFollowing = lips == 0 ? !isColorChosen : lips == LipPositionOf(old, before);  // a thought moves nobody's lips
  if (isFollowing && position > 0) own.text = own.With(LipPosition, ToText(position));
  return own.With(MessageSound, ToText(TypingSoundOf(row, old, before)));
}

String DescribePage(const ScriptRow& row) {
  String head = row.Keyword() == "prologue" ? "プロローグ" : "エピローグ";
  return Format("{0}\n{1}\n\n{2}\n\n{3}", head, PlainText(ValueOf(row, 0)), PlainText(ValueOf(row, 1)),
                PlainText(ValueOf(row, 2)))
      .Trim();
}

constexpr TagParam TextParams[] = {{.label = "会話テキスト",
                                    .description =
                                        "会話ウィンドウに直接出る文字です。[Player] はプレイヤーの名前になります。"
                                        "タグを書くと、それぞれの行になります",
                                    .widget = ParamWidget::LONG_TEXT}};

constexpr const char* LipPositions[] = {"なし", "左", "右", "中"};
constexpr const char* Windows[] = {"通常", "ギザギザ", "もこもこ", "インフォメーション"};
constexpr const char* TextPlaces[] = {"上段　左", "上段　中央", "上段　右",   "中段　左", "中段　中央",
                                      "中段　右", "下段　左",   "下段　中央", "下段　右"};
constexpr TagParam TalkHeaderParams[] = {
    {"会話者名",
     "キャラクターの名前です。ウィンドウタイプが <インフォ> の時は出ません。"
     "行をダブルクリックすると、同じ人のセリフをまとめて変えられます"},
    {.label = "口パクするか", .widget = ParamWidget::HIDDEN},
    {"口パクキャラの位置", "口パクキャラの位置選択してください", LipPositions},
    {"ウィンドウタイプ", "ウィンドウの種類を選択できます。", Windows},
    {"文字サイズ", "文字サイズを指定できます。標準は44です"},
    {"テキスト表示位置", "テキストの表示位置を変更できます", TextPlaces},
    {"色コード", choices::ColorHelp},
    {"ラベル色", choices::ColorHelp},
    {.label = "ウィンドウのツノの表示",
     .description = "ウィンドウの吹き出しツノの表示、非表示",
     .widget = ParamWidget::LEFT_CENTER_RIGHT},
    {.label = "文字送り音を再生するか",
     .description = "チェックをはずすと文字送り音が再生されません",
     .widget = ParamWidget::CHECK_BOX},
    {"文字送り音パラメータ保持用", "入力の必要はありません。"},
};

constexpr TagParam ColorParams[] = {{"色コード", choices::ColorHelp}};
constexpr TagParam SizeParams[] = {{.label = "文字サイズ",
                                    .description = "整数で入力してください。ゲームの再生では使われません",
                                    .widget = ParamWidget::INTEGER,
                                    .whenEmpty = "30"}};
constexpr TagParam MessageSpeedParams[] = {{"文字送り速度", "(秒)   一文字毎待機時間"}};

constexpr TagParam Paragraph(const char* label, const char* help) {
  return {.label = label, .description = help, .widget = ParamWidget::LONG_TEXT};
}
constexpr TagParam PrologueParams[] = {Paragraph("プロローグテキスト１", "１段落目のテキスト"),
                                       Paragraph("プロローグテキスト２", "２段落目のテキスト"),
                                       Paragraph("プロローグテキスト３", "３段落目のテキスト"),
                                       {"待機時間１(秒)", "テキスト１が出た後の待機時間"},
                                       {"待機時間２(秒)", "テキスト２が出た後の待機時間"},
                                       {"待機時間３(秒)", "テキスト３が出た後の待機時間"},
                                       {"背景", "背景画像を選択してください"}};
constexpr TagParam EpilogueParams[] = {Paragraph("エピローグテキスト１", "１段落目のテキスト"),
                                       Paragraph("エピローグテキスト２", "２段落目のテキスト"),
                                       Paragraph("エピローグテキスト３", "３段落目のテキスト"),
                                       {"待機時間１(秒)", "テキスト１が出た後の待機時間"},
                                       {"待機時間２(秒)", "テキスト２が出た後の待機時間"},
                                       {"待機時間３(秒)", "テキスト３が出た後の待機時間"},
                                       {"背景", "背景画像を選択してください"}};

constexpr TagPanel TextPanelRows[] = {
    {.keyword = "", .params = TextParams, .type = TagType::Text, .describe = DescribeText},
    {.keyword = "talkHeader",
     .params = TalkHeaderParams,
     .type = TagType::Wait,
     .describe = DescribeTalkHeader,
     .adjustOthers = WithSpeakersOwn},
    {.keyword = "talkHeaderOff", .caption = "会話ウィンドウ　オフ"},
    {.keyword = "title", .caption = "タイトル　アニメ再生"},
    {.keyword = "color", .caption = "文字色変更 : {0}", .params = ColorParams},
    {.keyword = "/color", .caption = "文字色変更終わり"},
    {.keyword = "size", .caption = "文字サイズ変更 : {0}", .params = SizeParams, .form = "<size, 30>"},
    {.keyword = "/size", .caption = "文字サイズ変更終わり", .form = "</size>"},
    {.keyword = "messageSpeed", .caption = "文字送り速度変更 : 一文字毎 {0} 秒", .params = MessageSpeedParams},
    {.keyword = "levelUp", .caption = "レベルアップポップ表示"},
    {.keyword = "prologue", .params = PrologueParams, .describe = DescribePage},
    {.keyword = "epilogue", .params = EpilogueParams, .describe = DescribePage},
};

}  // namespace

extern constinit const std::span<const TagPanel> TextPanels = TextPanelRows;

}  // namespace velden
