#include "tools/editor/tag_palette.h"

#include <algorithm>

#include "talk/script/talk_script_utility.h"
#include "tools/editor/editor_lists.h"
#include "tools/editor/tag_panel.h"

namespace velden {
namespace {

using Lists = TalkScriptEditorLists;

// The speaker stands in front of the other figure.
constexpr const char* LeftTalks[] = {"<charaPriority, 0, 2>", "<charaPriority, 1, 0>",
                                     "<talkHeader, , 1,1, 0, 44, 0, #FFFFFF,#88735d,000,1,0>", "", "<touch>"};
constexpr const char* RightTalks[] = {"<charaPriority, 0, 0>", "<charaPriority, 1, 2>",
                                      "<talkHeader, , 1,2, 0, 44, 0, #FFFFFF,#88735d,000,1,0>", "", "<touch>"};
constexpr const char* CenterTalks[] = {"<talkHeader, , 1,3, 0, 44, 0, #FFFFFF,#88735d,000,1,0>", "", "<touch>"};
constexpr const char* NewLabels[] = {"はい", "いいえ", "続き"};
// {0} becomes a number if the script already has such labels. What follows all answers goes into the last label.
constexpr const char* Choices[] = {"<choice><answer,はい{0}>はい</answer><answer,いいえ{0}>いいえ</answer></choice>",
                                   "<label, はい{0}>",
                                   "<goto, 続き{0}>",
                                   "</label>",
                                   "<label, いいえ{0}>",
                                   "<goto, 続き{0}>",
                                   "</label>",
                                   "<label, 続き{0}>",
                                   "</label>"};
constexpr std::span<const char* const> LeftInFront = std::span(LeftTalks).first(2),
                                       RightInFront = std::span(RightTalks).first(2);

constexpr PaletteButton Usual[] = {
    {"左・基本会話セット", nullptr, LeftTalks},
    {"右・基本会話セット", nullptr, RightTalks},
    {"中・基本会話セット", nullptr, CenterTalks},
    {"一定時間待機", "wait"},
    {"会話テキスト", ""},
    {"タッチ待機", "touch"},
    {"新規会話ウィンドウ", "talkHeader"},
    {"会話ウィンドウ　オフ", "talkHeaderOff"},
    {"選択肢", nullptr, Choices},
};
constexpr PaletteButton Characters[] = {
    {"キャラクター登場", "charaIn"},
    {"汎用退場", "anyoneOut"},
    {"キャラクターポーズ変更", "charaPose"},
    {"キャラクター表情変更", "charaFace"},
    {"モンスター登場", "monsterIn"},
    {"モンスター表情変更", "monsterFace"},
    {"シルエット登場", "silhouetteIn"},
    {"キャラクター色変更", "charaGray"},
    {"描画優先度・左", nullptr, LeftInFront},
    {"描画優先度・右", nullptr, RightInFront},
    {"キャラクター描画優先度変更", "charaPriority"},
    {"キャラクター揺れ", "charaVibrate"},
};
constexpr PaletteButton Pictures[] = {
    {"フェードイン", "fadeIn"},
    {"フェードアウト", "fadeOut"},
    {"背景変更", "bg"},
    {"背景単一色変更", "bgColor"},
    {"背景振動開始", "bgBivStart"},
    {"背景振動停止", "bgBivStop"},
    {"フラッシュ", "flush"},
    {"ビネット", "vignette"},
    {"ライト設定", "light"},
    {"タイトル", "title", {}, "タイトル インアニメ"},
    {"ワイプ画像表示", "image"},
    {"ワイプ画像非表示", "imageOff"},
};
constexpr PaletteButton Sounds[] = {
    {"BGMフェードイン", "BGMFadeIn"},
    {"BGMフェードアウト", "BGMFadeOut"},
    {"CommonBGMフェードイン", "CommonBGMFadeIn"},
    {"CommonBGMフェードアウト", "CommonBGMFadeOut"},
    {"SE", "se"},
    {"SPSE", "spse"},
    {"キャラクターボイス", "charaVoice"},
    {"信頼度ボイス", "trustVoice"},
    {"モンスターサウンド", "monsterSound"},
    {"環境音フェードイン", "ENVFadeIn"},
    {"環境音フェードアウト", "ENVFadeOut"},
    {"チャプター限定再生", "chapterLimitedSound"},
    {"チャプター限定フェードイン", "chapterLimitedSoundFadeIn"},
    {"チャプター限定フェードアウト", "chapterLimitedSoundFadeOut"},
};
constexpr PaletteButton Effects[] = {
    {"キャラクターエフェクト再生", "characterEffectStart"},
    {"キャラクターエフェクト停止", "characterEffectStop"},
    {"モンスターエフェクト再生", "monsterEffectStart"},
    {"モンスターエフェクト停止", "monsterEffectStop"},
    {"ワイプ画像エフェクト再生", "itemEffectStart"},
    {"ワイプ画像エフェクト停止", "itemEffectStop"},
    {"背景エフェクト再生", "bgEffectStart"},
    {"背景エフェクト停止", "bgEffectStop"},
};
constexpr PaletteButton Others[] = {
    {"カメラ設定変更", "cameraType"},
    {"テキスト送り時間変更", "messageSpeed"},
    {"称号画像表示", "emblemIn"},
    {"称号画像非表示", "emblemOut"},
    {"プロローグ", "prologue"},
    {"エピローグ", "epilogue"},
    {"キャラクター退場", "charaOut"},
    {"モンスター退場", "monsterOut"},
    {"シルエット退場", "silhouetteOut"},
    {"強制オート再生", "forceAutoPlay"},
    {"メニュー選択時BGMストップ", "bgmStopOnMenu"},
};
constexpr PaletteCategory Categories[] = {{"汎用", Usual},        {"キャラクター系", Characters}, {"画像系", Pictures},
                                          {"サウンド系", Sounds}, {"エフェクト系", Effects},      {"その他", Others}};

// The touch after the selected speech; outside a speech, the selected row.
int EndOfSpeech(const EditedScript& script) {
  for (int i = script.selected; i < script.Count(); ++i) {
    const ScriptRow& row = script.rows()[i];
    if (row.Keyword() == "touch") return i;
    bool isBegin = i == script.selected && row.Keyword() == "talkHeader";
    if (row.IsTag() && !isBegin && !IsWithinSpeech(row.Keyword())) break;
  }
  return script.selected;
}

bool IsWithinLabel(const EditedScript& script, int at) {
  auto before = std::span(script.rows()).first(at);
  auto edge = std::ranges::find_if(before.rbegin(), before.rend(), [](const ScriptRow& row) {
    return row.Keyword() == "label" || row.Keyword() == "/label";
  });
  return edge != before.rend() && edge->Keyword() == "label";
}

// The game never plays what follows a question, so these rows move into the label that ends in row `end`.
void MoveRestIntoLabel(EditedScript& script, int end) {
  bool isInLabel = false;
  for (int i = end + 1; i < script.Count(); ++i) {
    std::string_view keyword = script.rows()[i].Keyword();
    if (keyword == "label") isInLabel = true;
    if (!isInLabel) script.Move(i, end++);
    if (keyword == "/label") isInLabel = false;
  }
}

String NumberOfNewLabels(const ScriptDocument& script) {
  String written = "";
  auto isTaken = [&](const ScriptRow& row) {
    String label = row.Keyword() == "label" ? ValueOf(row, 0) : String("");
    return std::ranges::any_of(NewLabels, [&](const char* name) { return label == name + written; });
  };
  for (int number = 2; std::ranges::any_of(script.rows(), isTaken); ++number) written = ToText(number);
  return written;
}

}  // namespace

std::span<const PaletteCategory> TagPalette() { return Categories; }

const PaletteButton& JumpLabelButton() {
  static constexpr const char* Label[] = {"<label, labelName>", "</label>"};
  static constexpr PaletteButton button{"ジャンプラベル", nullptr, Label};
  return button;
}

const PaletteButton& NextSpeechButton() {
  static constexpr const char* Talks[] = {"<talkHeader, , 1,0, 0, 44, 0, #FFFFFF,#88735d,000,1,0>", "", "<touch>"};
  static constexpr PaletteButton button{"次のセリフ", nullptr, Talks};
  return button;
}

bool IsWithinSpeech(std::string_view keyword) {
  constexpr std::string_view Within[] = {"color", "/color", "size", "/size", "wait", "messageSpeed"};
  return std::ranges::count(Within, keyword) > 0;
}

int PlaceForSpeech(const EditedScript& script) {
  return script.IsNextPlaceSet() || script.selected < 0 ? script.NextPlace() : EndOfSpeech(script) + 1;
}

bool AddFromPalette(EditedScript& script, const PaletteButton& button) {
  std::vector<ScriptRow> added;
  if (button.preset.empty()) added.push_back({.text = PanelOfKeyword(button.keyword).NewTag()});
  for (const char* row : button.preset) added.push_back({.text = Format(row, NumberOfNewLabels(script))});
  bool isSpeech = added.size() > 1 && std::ranges::count(added, "talkHeader", &ScriptRow::Keyword);
  bool isQuestion = added.front().Keyword() == "choice";
  int from = isSpeech || isQuestion ? PlaceForSpeech(script) : script.NextPlace(), at = from;
  bool endsLabel = isQuestion && IsWithinLabel(script, from);
  if (endsLabel) {  // labels can't be nested: the outer one ends here, and its old end becomes the last new one's
    added.insert(added.begin() + 1, added.back());
    added.pop_back();
  }
  for (ScriptRow& row : added) {
    auto place = row.Keyword() == "talkHeader" ? SpeakersPlaceIn(row.Item()) : std::nullopt;
    if (place) row.text = row.With(0, Lists::StageBehind(std::span(script.rows()).first(at))[*place].spokeAs);
    script.Insert(at++, row.text.view());
  }
  int last = script.selected;
  if (isQuestion && !endsLabel) MoveRestIntoLabel(script, last--);

  auto find = [&](auto isIt) {
    auto row = std::find_if(script.rows().begin() + from, script.rows().end(), isIt);
    int place = static_cast<int>(row - script.rows().begin());
    return place <= last ? std::optional(place) : std::nullopt;
  };
  auto toWrite = find([](const ScriptRow& row) {
    return (!row.IsTag() || row.Keyword() == "talkHeader") && ValueOf(row, 0).IsNullOrEmpty();
  });
  auto label = find([](const ScriptRow& row) { return row.Keyword() == "label"; });
  script.Select(toWrite ? *toWrite : label ? from : last);
  if (label || toWrite.value_or(last) < last) script.SetNextPlace((label ? *label : last) + 1);
  return toWrite.has_value();
}

}  // namespace velden
