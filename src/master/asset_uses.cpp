#include "engine/objects/log.h"
#include "master/table.h"

namespace velden {

namespace {

constexpr std::string_view Nothing = "なし";

std::runtime_error InvalidFormat(std::string_view text) {
  return std::runtime_error("Invalid format text[" + std::string(text) + "]");
}

// The folder of a chapter's own sounds, from its script "Talk/mainstory_01_02_03".
std::string TalkSoundRoot(std::string_view script) {
  std::string_view name = script.substr(script.find_last_of("/\\") + 1);
  std::size_t first = name.find('_'), last = name.rfind('_');
  std::string_view story = name.substr(0, first);
  std::string_view chapter = first < last ? name.substr(first + 1, last - first - 1) : "";
  std::string_view prefix = story == "mainstory"    ? "Ep_"
                            : story == "eventstory" ? "Ev_"
                            : story == "sidestory"  ? "Si_"
                                                    : "";
  return std::string("Assets/BundlizeTarget/Sound/se/demo/Episode/")
      .append(story)
      .append("/")
      .append(prefix)
      .append(chapter);
}

// Throws if the text is too short: a path made from it would name no asset.
std::string BeginningOf(std::string_view text, std::size_t length) {
  if (length > text.size()) throw InvalidFormat(text);
  return std::string(text.substr(0, length));
}

std::string PartOf(std::string_view text, std::string_view part) {
  if (text == Nothing) return std::string(text);
  if (part == "TalkText" || part == "TalkBG") return BeginningOf(text, text.rfind('/'));
  if (part == "TalkBGM" || part == "TalkSE") return TalkSoundRoot(text);
  if (part == "RiderID") return std::string(text.substr(0, text.find('_')));
  if (part == "WeaponName") return BeginningOf(text, text.size() - 3);
  if (part == "StageID") return BeginningOf(text, 10);
  return std::string(text);
}

// "Stage/{0:StageID}"
std::string AssetPath(std::string_view format, std::string_view text) {
  std::string path;
  for (std::size_t at; (at = format.find("{0")) != format.npos;) {
    std::size_t end = format.find('}', at), colon = std::min(format.find(':', at) + 1, end);
    if (end == format.npos) throw InvalidFormat(format);
    path.append(format.substr(0, at)).append(PartOf(text, colon ? format.substr(colon, end - colon) : ""));
    format.remove_prefix(end + 1);
  }
  return path.append(format);
}

String TextOfColumn(const char* row, const TableShape& shape, const CodecField& column) {
  const char* at = row + shape.OffsetOf(column.inSample);
  return column.codec->kind == WireKind::TEXT ? *reinterpret_cast<const String*>(at)
                                              : ToText(*reinterpret_cast<const std::uint32_t*>(at));
}

}  // namespace

Array<String> TableBase::AssetsUsed(bool withRow) const {
  auto all = List<String>::Empty();
  for (auto& use : _shape.assets) {
    if (use.column.empty())
      all.Add(use.format);
    else
      all.AddRange(CollectAssets(use, withRow));
  }
  return all.ToArray();
}

List<String> TableBase::CollectAssets(const AssetUse& use, bool withRow) const {
  auto paths = List<String>::Empty();
  try {
    auto column = std::ranges::find(_shape.row->Fields(), use.column, &CodecField::name);
    for (std::uint32_t i = 0; i < _count; ++i) {
      String text = TextOfColumn(RowAt(i), _shape, *column);
      if (text.IsNullOrEmpty() && !withRow) continue;
      String path = text.IsNullOrEmpty() ? "/" + String(Nothing) : String(AssetPath(use.format, text.view()));
      if (withRow) path = path + " : " + TextOfRow(RowAt(i));
      if (!paths.Contains(path)) paths.Add(path);
    }
  } catch (const std::runtime_error& error) {
    Log::Error("カラムの情報取得に失敗しました。");
    Log::Error(Format("{0} - {1}", _shape.type, use.column));
    Log::Error(error.what());
  }
  return paths;
}

String TableBase::TextOfRow(const char* row) const {
  String all = "[";
  for (auto& column : _shape.row->Fields())
    all = all + (all == "[" ? "" : ", ") + column.name + "：" + TextOfColumn(row, _shape, column);
  return all + "]";
}

}  // namespace velden
