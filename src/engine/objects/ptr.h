// The world owns its objects. Everyone else holds them through a Ptr, which is null once the object is gone.
#pragma once
#include "engine/values/ref.h"

namespace velden {

struct Life {
  bool over = false;
};

template <class T>
class Ptr {
 public:
  Ptr() = default;
  Ptr(std::nullptr_t) {}
  Ptr(T* object) : _object(object) {
    if (object) _life = object->life();
  }
  template <class U>
    requires std::is_convertible_v<U*, T*>
  Ptr(const Ptr<U>& other) : _life(other._life), _object(other._object) {}

  T* get() const { return _life && !_life->over ? _object : nullptr; }
  explicit operator bool() const { return get(); }
  T* operator->() const {
    T* object = get();
    if (!object) ThrowNull();
    return object;
  }
  T& operator*() const { return *operator->(); }
  template <class U>
  friend bool operator==(const Ptr& a, const Ptr<U>& b) {
    return a.get() == b.get();
  }
  friend bool operator==(const Ptr& a, const T* b) { return a.get() == b; }
  friend bool operator==(const Ptr& a, std::nullptr_t) { return !a.get(); }
  friend std::uint64_t HashOf(const Ptr& p) { return reinterpret_cast<std::uintptr_t>(p._object); }

 private:
  template <class>
  friend class Ptr;
  Ref<Life> _life;
  T* _object = nullptr;
};

// A callback that does nothing once its owner has gone.
template <class Owner, class F>
auto Guard(Owner* owner, F function) {
  return [life = owner->life(), function = std::move(function)]<class... A>(A&&... arguments) mutable
    requires std::is_invocable_v<F&, A...>
  {
    if (!life->over) function(std::forward<A>(arguments)...);
  };
}

}  // namespace velden
