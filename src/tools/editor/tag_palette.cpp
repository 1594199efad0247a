#include "tools/editor/tag_palette.h"

#include <algorithm>

#include "talk/script/script_figures.h"
#include "tools/editor/editor_lists.h"
#include "tools/editor/tag_panel.h"

namespace velden {
namespace {

// Who speaks stands in front of the other.
constexpr const char* LeftTalks[] = {"<charaPriority, 0, 2>", "<charaPriority, 1, 0>",
                                     "<talkHeader, , 1,1, 0, 44, 0, #FFFFFF,#88735d,000,1,0>", "", "<touch>"};
constexpr const char* RightTalks[] = {"<charaPriority, 0, 0>", "<charaPriority, 1, 2>",
                                      "<talkHeader, , 1,2, 0, 44, 0, #FFFFFF,#88735d,000,1,0>", "", "<touch>"};
constexpr std::span<const char* const> LeftInFront = std::span(LeftTalks).first(2),
                                       RightInFront = std::span(RightTalks).first(2);

constexpr PaletteButton Usual[] = {
    {"左・基本会話セット", nullptr, LeftTalks},
    {"右・基本会話セット", nullptr, RightTalks},
    {"一定時間待機", "wait"},
    {"会話テキスト", ""},
    {"タッチ待機", "touch"},
    {"新規会話ウィンドウ", "talkHeader"},
    {"会話ウィンドウ　オフ", "talkHeaderOff"},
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

// The touch behind the selected speech; elsewhere the selected row.
int EndOfSpeech(const EditedScript& script) {
  constexpr std::string_view Within[] = {"color", "/color", "size", "/size", "wait", "messageSpeed"};
  for (int i = script.selected; i < script.Count(); ++i) {
    const ScriptRow& row = script.rows()[i];
    if (row.Keyword() == "touch") return i;
    bool isBegin = i == script.selected && row.Keyword() == "talkHeader";
    if (row.IsTag() && !isBegin && !std::ranges::count(Within, row.Keyword())) break;
  }
  return script.selected;
}

// Whose lips move in this speech: as he was called there before, else by his own name.
String SpeakerOf(const ScriptRow& header, std::span<const ScriptRow> before) {
  constexpr std::size_t Lips = 2;
  String speaker = "", lips = ValueOf(header, Lips);
  for (const ScriptRow& row : before) {
    if (auto move = FigureMoveOf(row.Item()); move && ToText(move->place + 1) == lips)
      speaker = move->enters && row.Keyword() != "silhouetteIn" ? TalkScriptEditorLists::DisplayNameOf(ValueOf(row, 0))
                                                                : String("");
    else if (row.Keyword() == "talkHeader" && ValueOf(row, Lips) == lips)
      speaker = ValueOf(row, 0);
  }
  return speaker;
}

}  // namespace

std::span<const PaletteCategory> TagPalette() { return Categories; }

const PaletteButton& JumpLabelButton() {
  static constexpr const char* Label[] = {"<label, labelName>", "</label>"};
  static constexpr PaletteButton button{"ジャンプラベル", nullptr, Label};
  return button;
}

void AddFromPalette(EditedScript& script, const PaletteButton& button) {
  std::vector<ScriptRow> added;
  if (button.preset.empty()) added.push_back({.text = PanelOfKeyword(button.keyword).NewTag()});
  for (const char* row : button.preset) added.push_back({.text = row});
  bool isSpeech = added.size() > 1 && std::ranges::count(added, "talkHeader", &ScriptRow::Keyword);
  int at = script.selected < 0 ? script.Count() : (isSpeech ? EndOfSpeech(script) : script.selected) + 1;
  std::optional<int> toWrite;
  for (ScriptRow& row : added) {
    if (isSpeech && row.Keyword() == "talkHeader")
      row.text = row.With(0, SpeakerOf(row, std::span(script.rows()).first(at)));
    bool isText = !row.IsTag() || row.Keyword() == "talkHeader";
    if (isSpeech && isText && ValueOf(row, 0).IsNullOrEmpty() && !toWrite) toWrite = at;
    script.Insert(at++, row.text.view());
  }
  script.Select(toWrite.value_or(script.selected));
}

}  // namespace velden
