#include "tools/editor/tag_search.h"

#include <algorithm>
#include <filesystem>

#include "engine/ui/player_text.h"
#include "talk/script/talk_script_utility.h"
#include "tools/editor/edited_script.h"
#include "tools/editor/script_files.h"
#include "tools/editor/tag_panel.h"

namespace velden {
namespace {

String WithoutSpaces(const String& text) { return text.Replace(" ", ""); }

// The caption as the writer reads it, without colors and ignoring spaces.
String SeenCaption(const ScriptRow& row) {
  constexpr std::string_view Color = "<color=", End = "</color>";
  std::string caption = CaptionOf(row).str();
  for (std::string_view tag : {Color, End})
    for (std::size_t at = caption.find(tag); at != caption.npos; at = caption.find(tag, at))
      caption.erase(at, caption.find('>', at) + 1 - at);
  return WithoutSpaces(AsWritten(caption));
}

}  // namespace

int FindCaption(const ScriptDocument& document, const String& text, int step) {
  if (text.Trim().IsNullOrEmpty()) return -1;
  for (int i = std::max(document.selected, 0) + step; i >= 0 && i < document.Count(); i += step)
    if (SeenCaption(document.rows()[i]).Contains(WithoutSpaces(text).view())) return i;
  return -1;
}

void FilterRows(ScriptDocument& document, const std::vector<WordFilter>& words) {
  using Word = WordFilter;
  document.HideWhere([&](const ScriptRow& row) {
    String caption = words.empty() ? String() : SeenCaption(row);
    return std::ranges::any_of(words, [&](const Word& word) {
      return caption.Contains(WithoutSpaces(word.Text).view()) != (word.State == Word::STATE::INCLUDE);
    });
  });
}

// A choice contains tags and texts.
std::vector<int> RowsWith(const ScriptDocument& document, const String& pattern) {
  bool isForTags = pattern.Contains("<");
  std::vector<String> wanted = TalkScriptUtility::SplitParameters(pattern.view());
  std::vector<int> found;
  for (int i = 0; i < document.Count(); ++i) {
    auto isHit = [&](const String& piece) {
      if (piece.StartsWith("<") != isForTags) return false;
      return isForTags ? TalkScriptUtility::MatchesTag(piece.view(), wanted) : piece.Contains(pattern.view());
    };
    if (std::ranges::any_of(TalkScriptUtility::SplitTags(document.rows()[i].text.view()), isHit)) found.push_back(i);
  }
  return found;
}

std::vector<String> ScriptSearch::FilesBelow(const String& folder) {
  std::vector<String> files;
  std::error_code error;
  constexpr auto Options = std::filesystem::directory_options::skip_permission_denied;
  std::filesystem::recursive_directory_iterator entry(folder.str(), Options, error), end;
  for (; entry != end; entry.increment(error))
    if (String path = entry->path().string(); ScriptFiles::IsScript(path)) files.push_back(path);
  std::ranges::sort(files);
  return files;
}

String ScriptSearch::HitsIn(const String& file, const String& folder, const String& pattern) {
  ScriptFiles::Loaded loaded = ScriptFiles::Load(file);
  if (!loaded.text) return "";
  EditedScript script;
  script.Open(*loaded.text);
  std::string numbers;
  for (int row : RowsWith(script, pattern)) numbers += Format("{0},", row).view();
  return numbers.empty() ? String("") : Format("\n{0}\n{1}\n", file.Replace(folder.view(), ""), numbers);
}

}  // namespace velden
