#include "talk/script/talk_script_utility.h"

#include <algorithm>
#include <charconv>
#include <limits>

#include "engine/values/containers.h"
#include "sound/rider_voices.h"

namespace velden {
namespace {

constexpr std::string_view Digits = "0123456789", HexDigits = "0123456789abcdefABCDEF";
constexpr std::string_view BundleRoot = "Assets/BundlizeTarget/";

struct LenientNumber {
  LenientNumber(std::string_view text, bool hasFraction) {
    std::size_t at = text.find_first_of(Digits);
    if (at == text.npos) return;
    isNegative = at > 0 && text[at - 1] == '-';
    auto isDigit = [&] { return at < text.size() && text[at] >= '0' && text[at] <= '9'; };
    for (; isDigit(); ++at) size = std::min(size * 10 + (text[at] - '0'), 1e30);
    if (!hasFraction || at == text.size() || text[at++] != '.') return;
    for (double unit = 0.1; isDigit(); ++at) {
      size += (text[at] - '0') * unit;
      unit /= 10;
    }
  }
  double Signed() const { return isNegative ? -size : size; }
  double size = 0;
  bool isNegative = false;
};

template <class T>
T ClampedTo(double value) {
  return static_cast<T>(std::clamp<double>(value, std::numeric_limits<T>::min(), std::numeric_limits<T>::max()));
}

Color ColorOfCode(std::string_view code) {
  float parts[] = {0, 0, 0, 1};
  for (std::size_t i = 0; 2 * i + 2 < code.size(); ++i) {
    int value = 0;
    std::from_chars(code.data() + 2 * i + 1, code.data() + 2 * i + 3, value, 16);
    parts[i] = static_cast<float>(value) / 255;
  }
  return {parts[0], parts[1], parts[2], parts[3]};
}

}  // namespace

std::int32_t TalkScriptUtility::FirstInt(std::string_view text) {
  return ClampedTo<std::int32_t>(LenientNumber(text, false).Signed());
}
std::uint32_t TalkScriptUtility::FirstUint(std::string_view text) {
  return ClampedTo<std::uint32_t>(LenientNumber(text, false).size);
}
float TalkScriptUtility::FirstFloat(std::string_view text) {
  return static_cast<float>(LenientNumber(text, true).Signed());
}

std::string_view TalkScriptUtility::CodeOfColorName(std::string_view color) {
  constexpr std::pair<std::string_view, std::string_view> Named[] = {{"赤色", "#ff0000"}, {"青色", "#0000ff"},
                                                                     {"緑色", "#008000"}, {"紫色", "#a688bd"},
                                                                     {"白色", "#ffffff"}, {"黒色", "#000000"}};
  for (auto [name, code] : Named)
    if (name == color) return code;
  return color;
}

std::string_view TalkScriptUtility::FindColorCode(std::string_view text, int digits) {
  for (std::size_t at = text.find('#'); at != text.npos; at = text.find('#', at + 1)) {
    std::string_view code = text.substr(at, digits + 1);
    if (std::ssize(code) == digits + 1 && code.find_first_not_of(HexDigits, 1) == code.npos) return code;
  }
  return {};
}

Color TalkScriptUtility::ReadColor(std::string_view colorStr) {
  return ColorOfCode(FindColorCode(CodeOfColorName(colorStr)));
}
Color TalkScriptUtility::ReadRgba(std::string_view colorStr) {
  return ColorOfCode(FindColorCode(CodeOfColorName(colorStr), 8));
}

String TalkScriptUtility::ColorCode(Color color) {
  auto byte = [](float part) { return static_cast<int>(std::lround(std::clamp(part, 0.f, 1.f) * 255)); };
  return Format("#{0:X2}{1:X2}{2:X2}", byte(color.r), byte(color.g), byte(color.b));
}

std::vector<String> TalkScriptUtility::SplitParameters(std::string_view tag) {
  std::string inside(tag);
  std::erase_if(inside, [](char each) { return each == '<' || each == '>' || each == ' '; });
  Array<String> fields = String(inside).Split(",");
  return {fields.begin(), fields.end()};
}

bool TalkScriptUtility::MatchesTag(std::string_view tag, const std::vector<String>& findParams) {
  std::vector<String> fields = SplitParameters(tag);
  for (std::size_t i = 0; i < std::min(fields.size(), findParams.size()); ++i)
    if (findParams[i] != "*" && findParams[i].view() != fields[i].view()) return false;
  return true;
}

std::vector<String> TalkScriptUtility::SplitTags(std::string_view text) {
  std::vector<String> items;
  while (!text.empty()) {
    bool isTag = text.front() == '<';
    std::size_t end = text.find(isTag ? '>' : '<');
    std::string_view item = text.substr(0, isTag && end != text.npos ? end + 1 : end);
    items.emplace_back(item);
    text.remove_prefix(item.size());
  }
  return items;
}

String TalkScriptUtility::HeaderOf(std::string_view text) {
  constexpr std::string_view Close = "</header>";
  std::size_t begin = text.find("<header>"), end = text.find(Close);
  if (begin == text.npos || end == text.npos || end < begin) return "";
  return text.substr(begin, end + Close.size() - begin);
}

String TalkScriptUtility::RiderVoicePath(const String& resourceID) {
  return Format("Sound/se/demo/voice/pl/pl{0}/snd_plvo{0}_demo_srqr", RiderVoiceId(resourceID));
}
String TalkScriptUtility::MonsterVoicePath(const String& resourceID) {
  return Format("Sound/se/demo/mons/mons{0}/snd_mons{0}_demo_srqr", resourceID);
}
String TalkScriptUtility::TrustVoicePath(const String& resourceID) {
  return Format("Sound/voice/pl_str/vo{0}/snd_plvo{0}_str_stqr", resourceID);
}

TalkMonsterName::TalkMonsterName(const String& text) {
  isEnemy = text.Contains("(敵)");
  std::size_t marker = text.view().rfind(isEnemy ? "(敵)" : "(タヴリン)");
  if (marker != std::string_view::npos) speciesId = text.view().substr(0, marker);
}

// "mainstory_010_001_01": the story's type, the chapter, the scene.
ChapterSounds::ChapterSounds(std::string_view scenarioDataPath) {
  std::string_view name = scenarioDataPath.substr(scenarioDataPath.find_last_of("/\\") + 1);
  std::size_t first = name.find('_'), last = name.rfind('_');
  _storyType = name.substr(0, first);
  if (first < last) _chapter = name.substr(first + 1, last - first - 1);
  std::string_view chapter = _chapter.view();
  bool isShortened = _storyType == "mainstory" && chapter.find('_') == 3 && chapter.rfind('_') == 3;
  _fixedChapterName = chapter.substr(isShortened ? 1 : 0);
}

String ChapterSounds::ChapterFolder() const {
  constexpr std::pair<const char*, const char*> Prefixes[] = {
      {"mainstory", "Ep_"}, {"eventstory", "Ev_"}, {"sidestory", "Si_"}};
  for (auto [storyType, prefix] : Prefixes)
    if (_storyType == storyType) return prefix + _chapter;
  return _chapter;
}
String ChapterSounds::RootFolder() const {
  return Format("{0}Sound/se/demo/Episode/{1}/{2}", BundleRoot, _storyType, ChapterFolder());
}
String ChapterSounds::BundlePath(DataType type) const { return RootFolder() + (type == DataType::BG ? "/bg" : "/se"); }
String ChapterSounds::MusicBundlePath() const {
  return Format("{0}Sound/bgm/demo_sp/{1}", BundleRoot, ChapterFolder());
}
String ChapterSounds::SoundName() const { return Format("snd_{0}_{1}", _storyType, _fixedChapterName); }
String ChapterSounds::TablePath(DataType type) const {
  return Format("{0}/{1}_demo_{2}", BundlePath(type).Replace(BundleRoot, ""), SoundName(),
                type == DataType::SE ? "srqr" : "stqr");
}
String ChapterSounds::MusicTablePath() const {
  return Format("{0}/{1}_demo_sp_stqr", MusicBundlePath().Replace(BundleRoot, ""), SoundName());
}

String TalkPlayerSounds::NameFor(const String& name) {
  Array<String> parts = name.Split("_");
  for (int i = 0; i + 1 < parts.Length(); ++i)
    if (parts[i] == "clb") return "clb" + parts[i + 1];
  return "spse";
}
String TalkPlayerSounds::TableOf(const String& name) {
  if (!name.Contains("clb")) return DefaultTable;
  return Format("Sound_clb/{0}/se/demo/se/demo_call/snd_se_demo_call_{0}_srqr", name);
}

}  // namespace velden
