#include "engine/values/enums.h"

#include <utility>

namespace velden {

thread_local std::int32_t MemberValue::next;
thread_local std::vector<std::int32_t> MemberValue::all;

std::vector<Member> JoinMembers(const char* names) {
  std::vector<std::int32_t> values = std::exchange(MemberValue::all, {});
  MemberValue::next = 0;
  std::vector<Member> members;
  std::string_view text = names;
  int depth = 0;
  std::size_t from = 0;
  for (std::size_t i = 0; i <= text.size(); ++i) {
    if (i < text.size() && text[i] == '(') ++depth;
    if (i < text.size() && text[i] == ')') --depth;
    if (i < text.size() && (text[i] != ',' || depth)) continue;
    std::string_view name = text.substr(from, i - from);
    name = name.substr(std::min(name.find_first_not_of(' '), name.size()));
    if (!name.empty()) members.push_back({name.substr(0, name.find_first_of(" =")), values[members.size()]});
    from = i + 1;
  }
  return members;
}

String NameOfMember(std::span<const Member> members, std::int32_t value) {
  for (auto& member : members)
    if (member.value == value) return member.name;
  return nullptr;
}

const Member* FindMember(std::span<const Member> members, std::string_view name) {
  for (auto& member : members)
    if (member.name == name) return &member;
  return nullptr;
}

}  // namespace velden
