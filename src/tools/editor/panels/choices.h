// Choices and labels that several panels share.
#pragma once
#include "tools/editor/editor_lists.h"

namespace velden::choices {

inline constexpr const char* WaysIn[] = {"一瞬", "フェードイン", "右からスライドイン", "左からスライドイン",
                                         "下からスライドイン"};
inline constexpr const char* WaysOut[] = {"一瞬", "フェードアウト", "右へスライドアウト", "左へスライドアウト",
                                          "下へスライドアウト"};
inline constexpr const char* Change[] = {"一瞬", "フェード"};
inline constexpr const char* FadeOutTimes[] = {"なし", "短い", "中くらい", "長い"};  // written from -1 on

std::vector<ParamChoice> FadeInTimes(const ScriptRow&);  // the same, in milliseconds

inline constexpr auto SpeedHelp = "1以下でゆっくり、1以上で早くなります。0以上にしてください。";
inline constexpr TagParam Speed{"登場アニメーションの再生スピード(倍率)", SpeedHelp};
inline constexpr TagParam ExitSpeed{"退場アニメーションの再生スピード(倍率)", SpeedHelp};
inline constexpr auto WaitHelp =
    "チェックを入れると待機、チェックを入れないとアニメーションを流したまま、次のタグの解析に移ります";
inline constexpr TagParam Wait{"アニメーションの終了まで待機するか", WaitHelp};
inline constexpr auto ColorHelp = "#rrggbb, rr=00~FF, gg=00~FF, bb=00~FF";

// What the editor's lists have.
template <auto List>
std::vector<ParamChoice> Of(const ScriptRow&) {
  return (*TalkScriptEditorLists::state).*List;
}
// The owners of sounds, and the sounds of the owner that the row's first argument names.
template <auto Owners, std::size_t Argument = 0>
std::vector<ParamChoice> OwnersOf(const ScriptRow& row) {
  std::vector<ParamChoice> owners;
  String id = ValueOf(row, Argument);
  for (const SoundOwner& owner : (*TalkScriptEditorLists::state).*Owners)
    owners.push_back({owner.name, owner.IsCalled(id) ? id : owner.id});
  return owners;
}
template <auto Owners>
std::vector<ParamChoice> SoundsOf(const ScriptRow& row) {
  String id = ValueOf(row, 0);
  for (const SoundOwner& owner : (*TalkScriptEditorLists::state).*Owners)
    if (owner.IsCalled(id)) return owner.sounds;
  return {};
}

}  // namespace velden::choices
