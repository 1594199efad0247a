#include "talk/script/tag_kinds.h"

#include <unordered_map>

// The linker marks the ends of the section that VELDEN_TALK_TAG fills.
extern "C" const velden::TagKind* const __start_velden_talk_tags[];
extern "C" const velden::TagKind* const __stop_velden_talk_tags[];

namespace velden {

void ReadTagFields(TagArguments from, TagFields fields, const void* sample, void* to) {
  for (std::size_t i = 0; i < fields.size() && i < from.size(); ++i) {
    std::ptrdiff_t offset = static_cast<const char*>(fields[i].inSample) - static_cast<const char*>(sample);
    fields[i].kind->read(from.subspan(i), static_cast<char*>(to) + offset);
  }
}

std::string_view TagKind::Keyword() const {
  std::string_view text = form;
  return text.substr(1, text.find_first_of(",>") - 1);
}

const ArgumentKind* TagKind::ArgumentAt(std::size_t index) const {
  TagFields all = fields();
  if (all.empty() || !all.back().kind->group || index + 1 < all.size())
    return index < all.size() ? all[index].kind : nullptr;
  TagFields group = all.back().kind->group();
  return group[(index + 1 - all.size()) % group.size()].kind;
}

std::span<const TagKind* const> AllTagKinds() { return {__start_velden_talk_tags, __stop_velden_talk_tags}; }

const TagKind* FindTagKind(std::string_view keyword) {
  static const auto byKeyword = [] {
    std::unordered_map<std::string_view, const TagKind*> kinds;
    for (const TagKind* kind : AllTagKinds()) kinds[kind->Keyword()] = kind;
    return kinds;
  }();
  auto found = byKeyword.find(keyword);
  return found == byKeyword.end() ? nullptr : found->second;
}

}  // namespace velden
