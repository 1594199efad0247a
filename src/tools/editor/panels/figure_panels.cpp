// Riders, tavrins and silhouettes on the talk's stage.
#include "engine/assets/shipped.h"
#include "models/character/state_change_assets.h"
#include "talk/script/script_figures.h"
#include "tools/editor/panels/choices.h"

namespace velden {
namespace {

using Lists = TalkScriptEditorLists;

constexpr const char* Faces[] = {"モーションに合わせる", "ふつう", "喜ぶ", "怒る", "悲しむ", "驚く"};
constexpr const char* Eyes[] = {"モーションに合わせる",
                                "普通",
                                "普通 半目",
                                "普通 閉じ目",
                                "怒り",
                                "怒り 半目",
                                "怒り 閉じ目",
                                "悲しみ",
                                "悲しみ 半目",
                                "悲しみ 閉じ目",
                                "ダメージ",
                                "笑顔",
                                "驚き",
                                "呆れ",
                                "コミカル",
                                "EX3",
                                "EX4",
                                "EX5",
                                "リラックス",
                                "EX1",
                                "EX2"};
constexpr const char* EyeDirections[] = {"まっすぐ", "左", "右", "上", "下"};
constexpr const char* Mouths[] = {"モーションに合わせる",
                                  "普通",
                                  "普通 半開き",
                                  "普通 全開",
                                  "怒り",
                                  "怒り 半開き",
                                  "怒り 全開",
                                  "喜び",
                                  "喜び 半開き",
                                  "喜び 全開",
                                  "大笑い",
                                  "大笑い 半開き",
                                  "大笑い 全開",
                                  "食べる",
                                  "食べる 半開き",
                                  "食べる 全開",
                                  "EX1",
                                  "EX3",
                                  "EX5",
                                  "ダメージ",
                                  "歯見せ笑顔",
                                  "呆れ",
                                  "EX2",
                                  "EX4",
                                  "EX6",
                                  "EX10",
                                  "EX14",
                                  "EX7",
                                  "EX11",
                                  "EX8",
                                  "EX12",
                                  "EX9",
                                  "EX13"};
constexpr const char* Personalities[] = {"デフォルト",
                                         "ヒロイン/優雅",
                                         "クール/クール",
                                         "エレガンス/エレガンス",
                                         "ぶりっこ/熱血",
                                         "女性らしい/男らしい",
                                         "ボーイッシュ/ハードボイルド"};
constexpr const char* Blinks[] = {"瞬きを行う", "目を開けた状態で固定", "目を閉じた状態で固定"};

constexpr std::int32_t SpecialPose = 500;
std::vector<ParamChoice> Poses(const ScriptRow&) {
  return {{"ふつう", "0"}, {"喜ぶ", "1"}, {"怒る", "2"},
          {"悲しむ", "3"}, {"驚く", "4"}, {"異議あり！！", ToText(SpecialPose)}};
}

// The states of the chosen figure's model, written as their places.
std::vector<ParamChoice> StatesAt(const String& path) {
  std::vector<ParamChoice> states;
  auto asset = Shipped::Load<StateChangeAssets>(path);
  if (!asset) return states;
  for (const String& name : asset->StateNames()) states.push_back({name, ToText(states.size())});
  return states;
}
std::vector<ParamChoice> RiderStates(const ScriptRow& row) {
  String id = Lists::state->RiderModelOf(ValueOf(row, 0));
  return id.IsNullOrEmpty() ? std::vector<ParamChoice>() : StatesAt(Format("Rider/pl_{0}/Model/pl_{0}_sc", id));
}
std::vector<ParamChoice> MonsterStates(const ScriptRow& row) {
  String id = Lists::state->MonsterModelOf(ValueOf(row, 0));
  return id.IsNullOrEmpty() ? std::vector<ParamChoice>() : StatesAt(Format("Monster/mo_{0}/Model/mo_{0}_sc", id));
}

constexpr TagParam PlaceIn{"登場位置", "登場位置を選択してください", PlaceNames};
constexpr TagParam WayIn{"登場の仕方", "登場アニメを選択してください", choices::WaysIn};
constexpr TagParam WhomToChange{"変更位置", "変更したいキャラクターがいる位置を選択してください", PlaceNames};
constexpr TagParam WhomToPaint{"変更位置", "変更したいキャラクターがいる位置を選択してください。", PlaceNames};
constexpr TagParam Pose{.label = "ポーズ", .description = "させたいポーズアニメを選択してください", .list = Poses};
constexpr TagParam Face{"表情プリセット選択", "目と口を一括設定できます。下の項目でより詳細に設定できます", Faces, -1};
constexpr TagParam Eye{"目", "目の種類を選択してください※特殊はキャラによりないものもあります", Eyes, -1};
constexpr TagParam EyeDirection{"視線方向", "目の視線方向を指定してください※目の種類が特殊の場合は視線は動きません",
                                EyeDirections};
constexpr TagParam Mouth{"口", "口の種類を選択してください※特殊はキャラによりないものもあります", Mouths, -1};
constexpr TagParam Personality{"性格", "性格を選んでください", Personalities};
constexpr TagParam UseEffect{"エフェクトの使用可否", "チェックを入れるとエフェクトを使用します"};

constexpr TagParam CharaInParams[] = {
    {.label = "キャラクター",
     .description = "登場キャラクターを選択してください",
     .list = choices::Of<&Lists::characters>,
     .widget = ParamWidget::UNIT},
    PlaceIn,
    WayIn,
    choices::Speed,
    choices::Wait,
    Pose,
    Face,
    Eye,
    EyeDirection,
    Mouth,
    {.label = "ライダーの状態（パーツ）設定",
     .description = "パーツのプリセットの付け替えができます",
     .list = RiderStates},
    Personality,
    UseEffect,
    {.label = "エフェクトの種類", .description = "ライダー用エフェクト", .list = choices::Of<&Lists::riderEffects>},
};

constexpr TagParam MonsterInParams[] = {
    {.label = "モンスター",
     .description = "登場モンスターを選択してください",
     .list = choices::Of<&Lists::monsters>,
     .widget = ParamWidget::UNIT},
    PlaceIn,
    WayIn,
    choices::Speed,
    choices::Wait,
    {.label = "モンスターの状態（パーツ）設定",
     .description = "パーツのプリセットの付け替えができます",
     .list = MonsterStates},
    UseEffect,
    {.label = "エフェクトの種類", .description = "モンスター用エフェクト", .list = choices::Of<&Lists::monsterEffects>},
    {"目の状態選択", "", Blinks},
};

constexpr TagParam SilhouetteInParams[] = {
    {.label = "シルエット",
     .description = "登場シルエットを選択してください",
     .list = choices::Of<&Lists::silhouettes>},
    PlaceIn,
    WayIn,
    choices::Speed,
    choices::Wait,
};

constexpr TagParam ExitParams[] = {{"退場位置", "退場位置を選択してください", PlaceNames},
                                   {"退場の仕方", "退場アニメを選択してください", choices::WaysOut},
                                   choices::Speed,
                                   choices::Wait};

constexpr TagParam CharaFaceParams[] = {WhomToChange, Face, Eye, EyeDirection, Mouth};

constexpr const char* Appearances[] = {"一瞬", "フェードアウト飛ばす", "フェードアウト、フェードイン"};
constexpr TagParam CharaPoseParams[] = {
    WhomToChange, Pose, Face, Eye, EyeDirection, Mouth, {"登場", "登場の仕方選択", Appearances}, Personality};

constexpr const char* Colors[] = {"通常", "グレー", "シルエット"};
constexpr TagParam CharaGrayParams[] = {WhomToPaint, {"カラー", "指定色に変更", Colors}};

constexpr const char* Priorities[] = {"低", "中", "高"};
constexpr TagParam CharaPriorityParams[] = {WhomToPaint,
                                            {"優先度", "低いほど後ろに描画され、高いほど前に描画されます", Priorities}};

constexpr const char* Shakes[] = {"1回", "ループ", "ループストップ"};
constexpr TagParam CharaVibrateParams[] = {{"位置", "位置を選択してください", PlaceNames},
                                           {"アニメタイプ", "アニメを選択してください", Shakes},
                                           {"アニメ速度", "アニメ速度を設定"},
                                           choices::Wait};

constexpr TagParam MonsterFaceParams[] = {{"変更位置", "変更したいモンスターがいる位置を選択してください", PlaceNames},
                                          {"目の状態選択", "", Blinks}};

constexpr TagPanel FigurePanelRows[] = {
    {.keyword = "charaIn", .caption = "ライダー登場 [{1}]に[{0}]が[{2}]で登場", .params = CharaInParams},
    {.keyword = "monsterIn", .caption = "モンスター登場 [{1}]に[{0}]が[{2}]で登場", .params = MonsterInParams},
    {.keyword = "silhouetteIn", .caption = "シルエット登場 [{1}]に[{0}]が[{2}]で登場", .params = SilhouetteInParams},
    {.keyword = "charaOut", .caption = "キャラクター退場[{0}] が [{1}]で退場", .params = ExitParams},
    {.keyword = "anyoneOut", .caption = "汎用退場[{0}] が [{1}]で退場", .params = ExitParams},
    {.keyword = "monsterOut", .caption = "モンスター退場 [{0}] が [{1}]で退場", .params = ExitParams},
    {.keyword = "silhouetteOut", .caption = "シルエット退場[{0}] が [{1}]で退場", .params = ExitParams},
    {.keyword = "charaFace",
     .caption = "表情変更[{0}]のキャラクターが[{1}]の表情をする[{2}]の目、[{3}]視線、[{4}]の口",
     .params = CharaFaceParams},
    {.keyword = "charaPose",
     .caption = "キャラクターポーズ変更 [{0}]のキャラクターが[{1}]のポーズをする\n"
                "[{2}]の表情をする[{3}]の目[{4}]視線、[{5}]の口",
     .params = CharaPoseParams},
    {.keyword = "charaGray",
     .caption = "キャラクター描画色変更 [{0}]のキャラクターの描画色を[{1}]にする",
     .params = CharaGrayParams},
    {.keyword = "charaPriority",
     .caption = "キャラクター描画優先度変更 [{0}]のキャラクターの描画優先度を[{1}]にする",
     .params = CharaPriorityParams},
    {.keyword = "charaVibrate", .caption = "[{0}]のキャラクターがで震動", .params = CharaVibrateParams},
    {.keyword = "monsterFace", .caption = "表情変更[{0}]のモンスターが[{1}]の表情をする", .params = MonsterFaceParams},
};

}  // namespace

extern constinit const std::span<const TagPanel> FigurePanels = FigurePanelRows;

}  // namespace velden
