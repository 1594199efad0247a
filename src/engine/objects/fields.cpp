#include "engine/objects/fields.h"

#include <nlohmann/json.hpp>

#include "engine/ui/theme.h"

namespace velden {

FieldBase::FieldBase(Component* owner, const char* name) : name(name) {
  FieldBase** last = &owner->fields;
  while (*last) last = &(*last)->next;
  *last = this;
}

GameObject* CopiedParts::CopyOf(GameObject* part) const {
  if (part == &_from) return &_to;
  GameObject* parent = part ? part->parent() : nullptr;
  GameObject* copied = parent ? CopyOf(parent) : nullptr;
  return copied == parent ? part : copied->Child(part->SiblingIndex());
}

namespace {
// True if a component between the two has a field with the part's name. Then the part belongs to that field.
bool IsClaimedBelow(const GameObject& object, const GameObject& part) {
  for (const GameObject* at = part.parent(); at != &object; at = at->parent())
    for (auto& component : at->components())
      for (const FieldBase* field = component->fields; field; field = field->next)
        if (field->IsPart() && part.name.view() == field->name) return true;
  return false;
}

// Finds the nearest object with this name among those in the object's own templates, but not inside templates that
// these embed.
GameObject* FindOwnPart(const GameObject& object, std::string_view name) {
  std::vector<const GameObject*> level{&object}, next;
  for (int depth = 1; !level.empty(); ++depth) {
    for (const GameObject* parent : level)
      for (auto& child : parent->children()) {
        if (depth > 1 && child->templateDepth < depth) continue;
        if (child->name.view() == name && !IsClaimedBelow(object, *child)) return child.get();
        if (child->ChildCount() > 0) next.push_back(child.get());
      }
    level = std::exchange(next, {});
  }
  return nullptr;
}
}  // namespace

GameObject* FindPart(const Json& path, GameObject& root) {
  if (!path.is_string()) return nullptr;
  std::string_view text = path.get_ref<const std::string&>();
  if (text.empty() || text == ".") return &root;
  if (GameObject* found = root.Find(text)) return found;
  std::size_t slash = text.find('/');
  GameObject* found = FindOwnPart(root, text.substr(0, slash));
  if (found && slash != text.npos) found = found->Find(text.substr(slash + 1));
  if (!found) throw std::runtime_error("there is no part \"" + std::string(text) + "\"");
  return found;
}

// Places stand-ins one below the other.
GameObject* FindNamedPart(GameObject& object, const char* name, bool makesStandIn) {
  if (GameObject* part = FindOwnPart(object, name); part || !makesStandIn) return part;
  GameObject* part = object.NewChild(name);
  part->isStandIn = true;
  if (part->transform.isRect) {
    part->transform.anchorMin = part->transform.anchorMax = {0.5f, 1};
    part->transform.sizeDelta = {460, 80};
    part->transform.anchoredPosition = {0, -52.0f - 92 * static_cast<float>(object.ChildCount() - 1)};
  }
  return part;
}

int CountOf(const Json& list) { return list.is_array() ? static_cast<int>(list.size()) : 0; }
const Json& ItemOf(const Json& list, int index) { return list[static_cast<std::size_t>(index)]; }

namespace {
template <class T>
bool ReadNumber(const Json& from, T& to) {
  if constexpr (std::is_integral_v<T>) {
    if (!from.is_number_integer() || !std::in_range<T>(from.get<std::int64_t>())) return false;
  }
  if (!from.is_number()) return false;
  to = from.get<T>();
  return true;
}
template <class T, int N>
bool ReadNumbers(const Json& from, float T::* const (&members)[N], T& to) {
  if (!from.is_array() || from.size() > N) return false;
  for (std::size_t i = 0; i < from.size(); ++i)
    if (!ReadNumber(from[i], to.*members[i])) return false;
  return true;
}
template <class T>
bool ReadItems(const Json& from, Array<T>& to) {
  if (!from.is_array()) return false;
  auto items = Array<T>::OfLength(static_cast<int>(from.size()));
  for (int i = 0; i < items.Length(); ++i)
    if (!ReadSetting(ItemOf(from, i), items[i])) return false;
  to = items;
  return true;
}
}  // namespace

bool ReadSetting(const Json& from, bool& to) {
  if (from.is_boolean()) to = from.get<bool>();
  return from.is_boolean();
}
bool ReadSetting(const Json& from, std::int32_t& to) { return ReadNumber(from, to); }
bool ReadSetting(const Json& from, std::uint32_t& to) { return ReadNumber(from, to); }
bool ReadSetting(const Json& from, float& to) { return ReadNumber(from, to); }
bool ReadSetting(const Json& from, String& to) {
  if (!from.is_string() && !from.is_null()) return false;
  to = from.is_null() ? String() : String(from.get_ref<const std::string&>());
  return true;
}
bool ReadSetting(const Json& from, Vector2& to) { return ReadNumbers(from, {&Vector2::x, &Vector2::y}, to); }
bool ReadSetting(const Json& from, Vector3& to) {
  return ReadNumbers(from, {&Vector3::x, &Vector3::y, &Vector3::z}, to);
}
bool ReadSetting(const Json& from, Color& to) {
  if (from.is_array()) return ReadNumbers(from, {&Color::r, &Color::g, &Color::b, &Color::a}, to);
  return from.is_string() && theme::ReadColor(from.get_ref<const std::string&>(), to);
}
bool ReadSetting(const Json& from, Array<String>& to) { return ReadItems(from, to); }
bool ReadSetting(const Json& from, Array<std::int32_t>& to) { return ReadItems(from, to); }
bool ReadMember(const Json& from, std::span<const Member> members, std::int32_t& to) {
  if (from.is_number_integer()) return ReadNumber(from, to);
  const Member* member = from.is_string() ? FindMember(members, from.get_ref<const std::string&>()) : nullptr;
  if (member) to = member->value;
  return member;
}

}  // namespace velden
