#include "tools/editor/editor_preference.h"

#include <algorithm>
#include <charconv>
#include <filesystem>

#include "engine/objects/log.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "engine/values/containers.h"

namespace velden {
namespace {

constexpr int SmallestSide = 200, LargestSide = 8192;

// Each line of the file, in order: its key and where its value lives.
template <class Preference, class Visit>
void VisitFields(Preference& preference, Visit visit) {
  visit("screenX", preference.screenSizeX);
  visit("screenY", preference.screenSizeY);
  visit("previewX", preference.previewSizeX);
  visit("previewY", preference.previewSizeY);
  visit("waitTime", preference.autoPlay.WaitTime);
  visit("autoSpeed", preference.autoPlay.Speed);
  visit("viewLineNumber", preference.viewLineNumber);
  visit("useShortCut", preference.useShortCut);
  visit("useDefaultSpse", preference.useDefaultSpse);
  auto& colors = preference.colors;
  visit("backGroundColor", colors.BackGroundColor);
  visit("mainEditorColor", colors.MainEditorColor);
  visit("categoryActiveColor", colors.CategoryActiveColor);
  visit("categoryInactiveColor", colors.CategoryInactiveColor);
  visit("TagColorWait", colors.TagColorWait);
  visit("TagColorText", colors.TagColorText);
  visit("TagColorStandard", colors.TagColorStandard);
  visit("TagColorSound", colors.TagColorSound);
}

void Read(std::string_view text, int& side) {
  std::size_t at = text.find_first_of("0123456789");
  if (at == text.npos) return;
  int read = 0;
  auto error = std::from_chars(text.data() + at, text.data() + text.size(), read).ec;
  side = std::clamp(error == std::errc() ? read : LargestSide, SmallestSide, LargestSide);
}
void Read(std::string_view text, float& number) {
  float read = 0;
  if (std::from_chars(text.data(), text.data() + text.size(), read).ec == std::errc()) number = read;
}
void Read(std::string_view text, bool& flag) {
  String word = String(text).Trim().ToLower();
  if (word == "true" || word == "false") flag = word == "true";
}
void Read(std::string_view text, String& color) { color = text; }

}  // namespace

String EditorPreference::WriteLines() const {
  std::string lines;
  VisitFields(*this, [&](const char* key, const auto& value) { lines += Format("{0}={1}\n", key, value).view(); });
  return lines;
}

void EditorPreference::ReadLines(std::string_view text) {
  for (const String& line : String(text).Split("\n")) {
    Array<String> parts = line.Split("=");
    if (parts.Length() < 2) continue;
    VisitFields(*this, [&](const char* key, auto& value) {
      if (parts[0] == key) Read(parts[1].view(), value);
    });
  }
}

String EditorPreference::FilePath() {
  return Platform::Current().paths.persistent + "/talkscripteditor-preference.txt";
}

EditorPreference EditorPreference::Load() {
  EditorPreference preference;
  if (auto text = ReadFile(FilePath()))
    preference.ReadLines(*text);
  else if (std::filesystem::exists(FilePath().str()))
    Log::Warning("in LoadPreferenceData : " + FilePath());  // it stays as it is
  else
    preference.Save();
  return preference;
}

bool EditorPreference::Save() const {
  bool isSaved = ReplaceFile(FilePath(), WriteLines().view());
  if (!isSaved) Log::Warning("in SavePreferenceData : " + FilePath());
  return isSaved;
}

}  // namespace velden
