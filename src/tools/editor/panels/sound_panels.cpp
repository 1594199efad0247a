#include "talk/script/talk_script_utility.h"
#include "tools/editor/panels/choices.h"

namespace velden {

std::vector<ParamChoice> choices::FadeInTimes(const ScriptRow&) {
  return {{"なし", "0"}, {"短い", "500"}, {"中くらい", "1500"}, {"長い", "3000"}};
}

namespace {

using Lists = TalkScriptEditorLists;

constexpr auto PlayHelp = "指定されたサウンドを再生します";
template <auto List>
constexpr TagParam Sound(const char* label, const char* help) {
  return {.label = label, .description = help, .list = choices::Of<List>};
}
constexpr TagParam FadeInTime{
    .label = "フェードイン時間", .description = "フェードイン時間", .list = choices::FadeInTimes};

constexpr auto FadeInHelp = "指定されたサウンドをフェードイン再生します";
constexpr TagParam BgmFadeInParams[] = {Sound<&Lists::bgm>("サウンド", FadeInHelp), FadeInTime};
constexpr TagParam CommonBgmFadeInParams[] = {Sound<&Lists::commonBgm>("サウンド", FadeInHelp), FadeInTime};
constexpr TagParam EnvFadeInParams[] = {Sound<&Lists::env>("環境音", "指定された環境音をフェードイン再生します"),
                                        FadeInTime};
constexpr TagParam FadeOutParams[] = {
    {"サウンド", "指定されたサウンドをフェードアウト再生します", choices::FadeOutTimes, -1}};
constexpr TagParam EnvFadeOutParams[] = {
    {"環境音", "指定された環境音をフェードアウト再生します", choices::FadeOutTimes, -1}};
constexpr TagParam SeParams[] = {Sound<&Lists::se>("サウンド", PlayHelp)};
constexpr TagParam SpSeParams[] = {Sound<&Lists::spse>("SPサウンド", PlayHelp)};

// Whose sound, and which of his.
template <auto Owners, std::size_t Argument = 0>
constexpr TagParam Owner(const char* label, const char* help) {
  return {.label = label, .description = help, .list = choices::OwnersOf<Owners, Argument>};
}
template <auto Owners>
constexpr TagParam OwnSound(const char* label, const char* help) {
  return {.label = label, .description = help, .list = choices::SoundsOf<Owners>};
}
constexpr auto SoundHelp = "再生したいサウンド", TableHelp = "再生したいテーブル";

constexpr TagParam CharaVoiceParams[] = {Owner<&Lists::characterVoices>("キャラクター", "再生したいキャラクター"),
                                         OwnSound<&Lists::characterVoices>("ボイス", "再生したいボイス")};
constexpr TagParam TrustVoiceParams[] = {Owner<&Lists::trustVoices>("キャラクター", "再生したいキャラクター"),
                                         OwnSound<&Lists::trustVoices>("ボイス", "再生したいボイス")};
constexpr TagParam MonsterSoundParams[] = {Owner<&Lists::monsterSounds>("モンスター", "再生したいモンスター"),
                                           OwnSound<&Lists::monsterSounds>("サウンド", SoundHelp)};
constexpr TagParam ChapterSoundParams[] = {Owner<&Lists::chapterSounds>("チャプター", "再生したいチャプター"),
                                           OwnSound<&Lists::chapterSounds>("ボイス", SoundHelp)};
constexpr TagParam ChapterFadeInParams[] = {Owner<&Lists::chapterFadeSounds>("サウンドテーブル", TableHelp),
                                            OwnSound<&Lists::chapterFadeSounds>("ボイス", SoundHelp), FadeInTime};
constexpr TagParam ChapterFadeOutParams[] = {
    {"チャプター限定サウンド", "指定されたチャプター限定サウンドをフェードアウトで停止します", choices::FadeOutTimes,
     -1},
    Owner<&Lists::chapterFadeSounds, 1>("サウンドテーブル", TableHelp)};
constexpr std::uint8_t ChapterFadeOutOrder[] = {1, 0};

enum class Plays { SOUNDS, STREAMS };
std::int32_t NumberAt(const ScriptRow& row, std::size_t argument) {
  return TalkScriptUtility::FirstInt(ValueOf(row, argument).view());
}
template <auto Table, Plays Kind>
std::optional<TagSound> OneOf(const ScriptRow& row) {
  return TagSound{Table(), NumberAt(row, 0), Kind == Plays::STREAMS};
}
template <auto Owners, Plays Kind>
std::optional<TagSound> OwnOf(const ScriptRow& row) {
  for (const SoundOwner& owner : (*Lists::state).*Owners)
    if (owner.IsCalled(ValueOf(row, 0))) return TagSound{owner.table, NumberAt(row, 1), Kind == Plays::STREAMS};
  return {};
}
String SpseTable() { return Lists::state->spseTable; }
String CommonBgmTable() { return Lists::CommonBgmTable; }

constexpr TagPanel SoundPanelRows[] = {
    {.keyword = "BGMFadeIn",
     .caption = "BGM [{0}] をフェードイン[{1}]で再生",
     .params = BgmFadeInParams,
     .type = TagType::Sound,
     .sound = OneOf<TalkScriptUtility::GetBgmPath, Plays::STREAMS>},
    {.keyword = "BGMFadeOut",
     .caption = "BGM [{0}] フェードアウト 再生",
     .params = FadeOutParams,
     .type = TagType::Sound},
    {.keyword = "CommonBGMFadeIn",
     .caption = "CommonBGM [{0}] をフェードイン[{1}]で再生",
     .params = CommonBgmFadeInParams,
     .type = TagType::Sound,
     .sound = OneOf<CommonBgmTable, Plays::STREAMS>},
    {.keyword = "CommonBGMFadeOut",
     .caption = "CommonBGM [{0}] フェードアウト 再生",
     .params = FadeOutParams,
     .type = TagType::Sound},
    {.keyword = "ENVFadeIn",
     .caption = "ENV [{0}] をフェードイン[{1}]で再生",
     .params = EnvFadeInParams,
     .type = TagType::Sound,
     .sound = OneOf<TalkScriptUtility::GetEnvPath, Plays::STREAMS>},
    {.keyword = "ENVFadeOut",
     .caption = "ENV [{0}] フェードアウト 再生",
     .params = EnvFadeOutParams,
     .type = TagType::Sound},
    {.keyword = "se",
     .caption = "SE [{0}] 再生",
     .params = SeParams,
     .type = TagType::Sound,
     .sound = OneOf<TalkScriptUtility::GetSePath, Plays::SOUNDS>},
    {.keyword = "spse",
     .caption = "SPSE [{0}] 再生",
     .params = SpSeParams,
     .type = TagType::Sound,
     .sound = OneOf<SpseTable, Plays::SOUNDS>},
    {.keyword = "bgmStopOnMenu", .caption = "メニュー選択時BGMストップ"},
    {.keyword = "charaVoice",
     .caption = "キャラクターボイス [{0}] の [{1}] 再生",
     .params = CharaVoiceParams,
     .type = TagType::Sound,
     .sound = OwnOf<&Lists::characterVoices, Plays::SOUNDS>},
    {.keyword = "trustVoice",
     .caption = "信頼度ボイス [{0}] の [{1}] 再生",
     .params = TrustVoiceParams,
     .type = TagType::Sound,
     .sound = OwnOf<&Lists::trustVoices, Plays::STREAMS>},
    {.keyword = "monsterSound",
     .caption = "モンスターサウンド [{0}] の [{1}] 再生",
     .params = MonsterSoundParams,
     .type = TagType::Sound,
     .sound = OwnOf<&Lists::monsterSounds, Plays::SOUNDS>},
    {.keyword = "chapterLimitedSound",
     .caption = "チャプター限定サウンド [{0}] の [{1}] 再生",
     .params = ChapterSoundParams,
     .type = TagType::Sound,
     .sound = OwnOf<&Lists::chapterSounds, Plays::SOUNDS>},
    {.keyword = "chapterLimitedSoundFadeIn",
     .caption = "チャプター限定サウンド [{0}] の [{1}] をフェードイン[{2}]で再生",
     .params = ChapterFadeInParams,
     .type = TagType::Sound,
     .sound = OwnOf<&Lists::chapterFadeSounds, Plays::STREAMS>},
    {.keyword = "chapterLimitedSoundFadeOut",
     .caption = "チャプター限定サウンド[{1}] の [{0}] フェードアウト 再生",
     .params = ChapterFadeOutParams,
     .type = TagType::Sound,
     .order = ChapterFadeOutOrder},
};

}  // namespace

extern constinit const std::span<const TagPanel> SoundPanels = SoundPanelRows;

}  // namespace velden
