// The parts and settings that a template gives a component.
#pragma once
#include "engine/objects/component.h"
#include "engine/objects/game_object.h"
#include "engine/values/containers.h"
#include "engine/values/enums.h"
#include "engine/values/json.h"
#include "engine/values/vectors.h"

namespace velden {

// Maps the parts of a copied object to those of its copy; parts outside it map to themselves.
class CopiedParts {
 public:
  CopiedParts(const GameObject& from, GameObject& to) : _from(from), _to(to) {}
  GameObject* CopyOf(GameObject* part) const;
  template <class T>
  Ptr<T> CopyOf(const Ptr<T>& part) const {
    if constexpr (std::is_same_v<T, GameObject>)
      return CopyOf(part.get());
    else
      return part ? CopyOf(&part->gameObject())->template Get<T>() : nullptr;
  }

 private:
  const GameObject& _from;
  GameObject& _to;
};

class FieldBase {
 public:
  const char* const name;
  FieldBase* next = nullptr;

  // Takes what the template says about the field: where to find the part (from the template's root), or the setting's
  // value. False: the type doesn't fit.
  virtual bool Read(const Json& value, GameObject& root) = 0;
  // Called at the end. If the template has said nothing, takes the part with the field's name, or makes one.
  virtual void FindOrCreateIn(GameObject&) {}
  virtual bool IsPart() const { return false; }
  virtual void CopyFrom(const FieldBase& original, const CopiedParts& parts) = 0;  // of the component that was copied

 protected:
  FieldBase(Component* owner, const char* name);
  ~FieldBase() = default;
};

GameObject* FindPart(const Json& path, GameObject& root);
GameObject* FindNamedPart(GameObject& object, const char* name, bool makesStandIn);
// What a field takes from a part: the T on the part itself, or on its child "value", such as the number in a badge.
template <class T>
T* ComponentOfPart(GameObject* part) {
  if constexpr (std::is_same_v<T, GameObject>) {
    return part;
  } else {
    if (!part) return nullptr;
    if (T* own = part->template Get<T>()) return own;
    GameObject* value = part->Find("value");
    return value ? value->template Get<T>() : nullptr;
  }
}
// The same, but if there is no T, the part gets one.
template <class T>
T* GetOrAddComponentOfPart(GameObject* part) {
  T* found = ComponentOfPart<T>(part);
  if constexpr (!std::is_same_v<T, GameObject> && !std::is_abstract_v<T>) {
    if (part && !found) {
      if (part->components().empty() && part->children().empty()) part->isStandIn = true;
      return part->template Add<T>();
    }
  }
  return found;
}

// A part that is null if the template has none.
template <class T>
class OptionalPart : public FieldBase {
 public:
  OptionalPart(Component* owner, const char* name) : FieldBase(owner, name) {}
  T* operator->() const { return _part.operator->(); }
  T& operator*() const { return *_part; }
  T* get() const { return _part.get(); }
  operator Ptr<T>() const { return _part; }
  explicit operator bool() const { return bool(_part); }
  void Set(Ptr<T> part) { _part = part, _isSet = true; }

  bool Read(const Json& value, GameObject& root) override {
    _isSet = true;
    GameObject* object = FindPart(value, root);
    _part = ComponentOfPart<T>(object);
    return !object || _part;
  }
  void FindOrCreateIn(GameObject& object) override { TakeNamedPart(object, /*makesStandIn=*/false); }
  bool IsPart() const override { return true; }
  void CopyFrom(const FieldBase& original, const CopiedParts& parts) override {
    Set(parts.CopyOf(static_cast<const OptionalPart&>(original)._part));
  }

 protected:
  void TakeNamedPart(GameObject& object, bool makesStandIn) {
    if (!std::exchange(_isSet, true)) _part = GetOrAddComponentOfPart<T>(FindNamedPart(object, name, makesStandIn));
  }

  Ptr<T> _part;
  bool _isSet = false;
};

// A part that becomes a plain stand-in if the template has none. It is null only if the template says so.
template <class T>
class Part : public OptionalPart<T> {
 public:
  using OptionalPart<T>::OptionalPart;
  void FindOrCreateIn(GameObject& object) override { this->TakeNamedPart(object, /*makesStandIn=*/true); }
};

// Several parts of one kind: those that the template lists by path, or else "name0", "name1", ... There are at least
// `count` of the latter.
template <class T>
class PartList : public FieldBase {
 public:
  PartList(Component* owner, const char* name, int count = 0) : FieldBase(owner, name), _count(count) {}
  int Count() const { return static_cast<int>(_parts.size()); }
  int Length() const { return Count(); }
  T* operator[](int index) const {
    if (static_cast<unsigned>(index) >= _parts.size()) ThrowIndex();
    return _parts[index].get();
  }
  auto begin() const { return _parts.begin(); }
  auto end() const { return _parts.end(); }

  bool Read(const Json& value, GameObject& root) override;
  void FindOrCreateIn(GameObject& object) override {
    while (!_isSet) {
      std::string numbered = name + std::to_string(_parts.size());
      GameObject* part = FindNamedPart(object, numbered.c_str(), Count() < _count);
      if (!part) break;
      _parts.push_back(GetOrAddComponentOfPart<T>(part));
    }
    _isSet = true;
  }
  void CopyFrom(const FieldBase& original, const CopiedParts& parts) override {
    for (const Ptr<T>& part : static_cast<const PartList&>(original)._parts) _parts.push_back(parts.CopyOf(part));
    _isSet = true;
  }

 private:
  std::vector<Ptr<T>> _parts;
  int _count;
  bool _isSet = false;
};
int CountOf(const Json& list);
const Json& ItemOf(const Json& list, int index);
template <class T>
bool PartList<T>::Read(const Json& value, GameObject& root) {
  _isSet = true;
  for (int i = 0; i < CountOf(value); ++i) {
    GameObject* object = FindPart(ItemOf(value, i), root);
    _parts.push_back(ComponentOfPart<T>(object));
    if (object && !_parts.back()) return false;
  }
  return true;
}

bool ReadSetting(const Json& from, bool& to);
bool ReadSetting(const Json& from, std::int32_t& to);
bool ReadSetting(const Json& from, std::uint32_t& to);
bool ReadSetting(const Json& from, float& to);
bool ReadSetting(const Json& from, String& to);
bool ReadSetting(const Json& from, Vector2& to);
bool ReadSetting(const Json& from, Vector3& to);
bool ReadSetting(const Json& from, Color& to);  // "ink", "night 60%" (engine/ui/theme.h), "#rrggbb[aa]", [r, g, b, a]
bool ReadSetting(const Json& from, Array<String>& to);
bool ReadSetting(const Json& from, Array<std::int32_t>& to);
bool ReadMember(const Json& from, std::span<const Member> members, std::int32_t& to);
template <class E>
  requires std::is_enum_v<E>
bool ReadSetting(const Json& from, E& to) {
  std::int32_t value = 0;
  if (!ReadMember(from, MembersOf(E{}), value)) return false;
  to = static_cast<E>(value);
  return true;
}

template <class T>
class Setting : public FieldBase {
 public:
  Setting(Component* owner, const char* name, T value = T()) : FieldBase(owner, name), value(std::move(value)) {}
  operator const T&() const { return value; }
  Setting& operator=(T next) {
    value = std::move(next);
    return *this;
  }
  Setting& operator=(const Setting& other) {
    value = other.value;
    return *this;
  }
  const T* operator->() const { return &value; }
  T* operator->() { return &value; }
  bool Read(const Json& from, GameObject&) override { return ReadSetting(from, value); }
  void CopyFrom(const FieldBase& original, const CopiedParts&) override {
    value = static_cast<const Setting&>(original).value;
  }
  T value;
};

}  // namespace velden
