// Backgrounds, pictures, emblems, effects, and all that covers or shakes the screen.
#include "talk/script/script_figures.h"
#include "tools/editor/panels/choices.h"

namespace velden {
namespace {

using Lists = TalkScriptEditorLists;

constexpr TagParam Change{"変更の仕方", "変更アニメを選択してください", choices::Change};
constexpr TagParam FadeTime{.label = "フェードの時間", .description = "秒数指定", .whenEmpty = "1.0"};
constexpr TagParam Scale{"画像のサイズスケール", "1.0で通常"};
bool Fades(const ScriptRow& row) { return TalkScriptUtility::FirstInt(ValueOf(row, 1).view()) != 0; }
constexpr TagParam FadeInColor{.label = "フェードイン　色コード", .description = choices::ColorHelp, .isShown = Fades};
constexpr TagParam FadeOutColor{
    .label = "フェードアウト　色コード", .description = choices::ColorHelp, .isShown = Fades};

std::vector<ParamChoice> Crystals(const ScriptRow&) {
  return {{"なし", ""}, {"ノーマル", "Normal"}, {"ダーク", "Dark"}};
}
constexpr const char* Materials[] = {"なし", "白黒"};
constexpr TagParam BgParams[] = {
    {"背景", "背景画像を選択してください"},
    Change,
    FadeTime,
    Scale,
    choices::Wait,
    FadeInColor,
    FadeOutColor,
    {"背景にかけるエフェクト", "マテリアルの種類を選択してください", Materials},
    {.label = "背景に結晶をだすかどうか", .description = "選択して下さい", .list = Crystals},
};
constexpr std::uint8_t BgOrder[] = {0, 1, 6, 5, 2, 3, 4, 7, 8};
String DescribeBg(const ScriptRow& row) {
  bool isFade = TalkScriptUtility::FirstInt(ValueOf(row, 1).view()) == 1;
  return Format(isFade ? "背景変更 [{0}]に[{1}]で[{2}]秒で変更" : "背景変更 [{0}]に[{1}]で変更", ShownText(row, 0),
                ShownText(row, 1), ShownText(row, 2));
}

constexpr const char* ColorChange[] = {"一瞬", "フェードアウトからフェードイン"};
constexpr TagParam BgColorParams[] = {
    {"色コード", choices::ColorHelp},
    {"変更の仕方", "変更アニメを選択してください", ColorChange},
    {.label = "フェードの時間",
     .description = "一瞬の時はなし、フェードの時間なので、インとアウトで二倍かかります",
     .whenEmpty = "1.0"},
    choices::Wait,
    FadeInColor,
    FadeOutColor};
constexpr std::uint8_t BgColorOrder[] = {0, 1, 5, 4, 2, 3};

constexpr const char* BreedChange[] = {"一瞬", "前画像が黒フェードアウトからフェードイン"};
constexpr TagParam BreedBgParams[] = {{.label = "背景", .widget = ParamWidget::HIDDEN},
                                      {"変更の仕方", "変更アニメを選択してください", BreedChange},
                                      {.label = "フェードの時間", .description = "秒数指定", .whenEmpty = "0.1"},
                                      Scale,
                                      choices::Wait,
                                      FadeInColor,
                                      FadeOutColor};
constexpr std::uint8_t BreedBgOrder[] = {1, 6, 5, 2, 3, 4};
bool IsBreedBg(const ScriptRow& row) { return ValueOf(row, 0) == "[BreedBG]"; }
String DescribeBreedBg(const ScriptRow& row) {
  bool isFade = TalkScriptUtility::FirstInt(ValueOf(row, 1).view()) == 1;
  return Format(isFade ? "試練の地の背景変更に[{0}]で[{1}]秒で変更" : "試練の地の背景変更に[{0}]で変更",
                ShownText(row, 1), ShownText(row, 2));
}

constexpr const char* Ways2D[] = {"一瞬", "フェードイン", "左スライドイン", "右スライドイン", "下スライドイン"};
constexpr const char* WaysOut2D[] = {"一瞬", "フェードアウト", "左スライドアウト", "右スライドアウト",
                                     "下スライドアウト"};
constexpr TagParam Wait2D{"アニメーションの終了まで待機するか",
                          "チェックを付けることで登場アニメーションの終了するまで次のタグに進みません"};
constexpr TagParam Image2DInParams[] = {
    {"画像リソース", "画像を選択してください"}, {"画像インの仕方", "変更アニメを選択してください", Ways2D}, Wait2D};
constexpr TagParam Image2DOutParams[] = {{"画像アウトの仕方", "変更アニメを選択してください", WaysOut2D}, Wait2D};
constexpr TagParam ImageParams[] = {{"ワイプ画像", "画像を選択してください"}};
std::vector<ParamChoice> Emblems(const ScriptRow&) {
  std::vector<ParamChoice> emblems = Lists::state->emblems;
  emblems.insert(emblems.begin(), {"なし", ""});  // a new tag has none yet
  return emblems;
}
constexpr TagParam EmblemParams[] = {
    {.label = "称号選択", .description = "表示したい称号を選択してください", .list = Emblems}};

constexpr const char* FadeTypes[] = {"通常フェード", "ギザギザフェード"};
constexpr TagParam FadeParams[] = {
    {"色コード", choices::ColorHelp},
    {.label = "フェードの速さ", .description = "1.0が標準、2.0で倍の速さ、0で一瞬です", .whenEmpty = "1.0"},
    {"フェードの種類", "画面の端の形になります", FadeTypes},
    choices::Wait};
constexpr const char* Flashes[] = {"瞬時一色画面 → フェードイン", "フェードアウト → フェードイン"};
constexpr TagParam FlushParams[] = {
    {"色コード", choices::ColorHelp},
    {"フラッシュの種類", "フラッシュの種類になります", Flashes},
    {.label = "フラッシュアニメーションの速度倍率",
     .description = "フラッシュのアニメーションの速度倍率になります。\n1.0で通常速度です。",
     .whenEmpty = "1.0"},
    {"アニメーション終了まで待機", "チェックを入れない場合、即時に次のタグに移ります"}};
constexpr const char* Vignettes[] = {"In1", "In2", "Out"};
constexpr const char* VignetteLoops[] = {"通常", "ループ"};
constexpr TagParam VignetteParams[] = {
    {"ビネットタイプ", "", Vignettes}, {"色コード", choices::ColorHelp}, {"アニメーションタイプ", "", VignetteLoops}};
String DescribeVignette(const ScriptRow& row) {
  String loop = ShownText(row, 2);
  for (auto [shown, name] : {std::pair("通常", "Normal"), {"ループ", "Loop"}})
    if (loop == shown) loop = name;
  return Format("ビネット[{0} , {1},{2}]", ShownText(row, 0), ShownText(row, 1), loop);
}
constexpr const char* Vibrations[] = {"振動 1", "振動 2"};
constexpr TagParam VibrationParams[] = {{"背景振動", "", Vibrations}, {.label = "アニメ速度倍率", .whenEmpty = "1.0"}};
constexpr const char* Distances[] = {"近", "中", "遠"};
constexpr TagParam CameraParams[] = {
    {"カメラの距離",
     "カメラの距離を遠ざけることにより、キャラクターの画面占有割合を減らすことができます。"
     "小さくなるのはキャラクターのみです。",
     Distances}};
constexpr const char* Lights[] = {"昼", "夕", "夜"};
constexpr TagParam LightParams[] = {{"ライトの種類", "色や角度、輝度が変わります", Lights}};

constexpr auto StartHelp = "再生するエフェクトを選択してください", StopHelp = "停止するエフェクトを選択してください";
constexpr TagParam EffectPlace{"変更位置", "変更したいキャラクターがいる位置を選択してください。", PlaceNames};
template <auto List>
constexpr TagParam Effect(const char* help) {
  return {.label = "エフェクト", .description = help, .list = choices::Of<List>};
}
constexpr TagParam BgEffectStartParams[] = {Effect<&Lists::bgEffects>(StartHelp), Change};
constexpr TagParam BgEffectStopParams[] = {Effect<&Lists::bgEffects>(StopHelp), Change};
constexpr TagParam ItemEffectStartParams[] = {Effect<&Lists::itemEffects>(StartHelp), Change};
constexpr TagParam ItemEffectStopParams[] = {Effect<&Lists::itemEffects>(StopHelp), Change};
constexpr TagParam RiderEffectStartParams[] = {EffectPlace, Effect<&Lists::riderEffects>(StartHelp), Change};
constexpr TagParam RiderEffectStopParams[] = {EffectPlace, Effect<&Lists::riderEffects>(StopHelp), Change};
constexpr TagParam MonsterEffectStartParams[] = {EffectPlace, Effect<&Lists::monsterEffects>(StartHelp), Change};
constexpr TagParam MonsterEffectStopParams[] = {EffectPlace, Effect<&Lists::monsterEffects>(StopHelp), Change};

constexpr TagPanel PicturePanelRows[] = {
    {.keyword = "bg", .params = BgParams, .order = BgOrder, .describe = DescribeBg},
    {.keyword = "bg",
     .params = BreedBgParams,
     .form = "<bg, [BreedBG], 0, 1.0, 1.5, 1, #FFFFFF, #FFFFFF>",
     .order = BreedBgOrder,
     .describe = DescribeBreedBg,
     .appliesTo = IsBreedBg},
    {.keyword = "bgColor",
     .caption = "背景変更 [{0}]の色に[{1}]で[{2}]で変更",
     .params = BgColorParams,
     .order = BgColorOrder},
    {.keyword = "2dImageIn", .caption = "2D画像IN [{0}]に[{1}]で変更", .params = Image2DInParams},
    {.keyword = "2dImageOut", .caption = "2D画像OUT [{0}]で変更", .params = Image2DOutParams},
    {.keyword = "image", .caption = "ワイプ画像表示 [{0}]のワイプ画像を表示", .params = ImageParams},
    {.keyword = "imageOff", .caption = "ワイプ画像非表示"},
    {.keyword = "emblemIn", .caption = "称号画像表示 [{0}]の称号を表示", .params = EmblemParams},
    {.keyword = "emblemOut", .caption = "称号画像非表示"},
    {.keyword = "fadeIn", .caption = "フェードイン [{0}]の色で[{1}]倍速でフェードイン", .params = FadeParams},
    {.keyword = "fadeOut", .caption = "フェードアウト [{0}]の色で[{1}]倍速でフェードアウト", .params = FadeParams},
    {.keyword = "flush", .caption = "フラッシュ [{0}]の色で[{1}]のフラッシュ", .params = FlushParams},
    {.keyword = "vignette", .params = VignetteParams, .describe = DescribeVignette},
    {.keyword = "bgBivStart", .caption = "背景振動 [{0}]を[{1}]倍速で再生", .params = VibrationParams},
    {.keyword = "bgBivStop", .caption = "背景振動停止"},
    {.keyword = "cameraType", .caption = "カメラの距離変更 [{0}]距離でキャラクターを撮ります", .params = CameraParams},
    {.keyword = "light", .caption = "ライト変更 [{0}]用のライトに変更します", .params = LightParams},
    {.keyword = "bgEffectStart", .caption = "背景エフェクト再生[{0}]を[{1}]で再生", .params = BgEffectStartParams},
    {.keyword = "bgEffectStop", .caption = "背景エフェクト停止[{0}]を[{1}]で停止", .params = BgEffectStopParams},
    {.keyword = "itemEffectStart",
     .caption = "ワイプ画像エフェクト再生[{0}]を[{1}]で再生",
     .params = ItemEffectStartParams},
    {.keyword = "itemEffectStop",
     .caption = "ワイプ画像エフェクト停止[{0}]を[{1}]で停止",
     .params = ItemEffectStopParams},
    {.keyword = "characterEffectStart",
     .caption = "ライダーエフェクト再生[{0}] の [{1}]を[{2}]で再生",
     .params = RiderEffectStartParams},
    {.keyword = "characterEffectStop",
     .caption = "ライダーエフェクト停止[{0}] の [{1}]を[{2}]で停止",
     .params = RiderEffectStopParams},
    {.keyword = "monsterEffectStart",
     .caption = "モンスターエフェクト再生[{0}] の [{1}]を[{2}]で再生",
     .params = MonsterEffectStartParams},
    {.keyword = "monsterEffectStop",
     .caption = "モンスターエフェクト停止[{0}] の [{1}]を[{2}]で停止",
     .params = MonsterEffectStopParams},
};

}  // namespace

extern constinit const std::span<const TagPanel> PicturePanels = PicturePanelRows;

}  // namespace velden
