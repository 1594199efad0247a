// A record that is created on first use.
#pragma once
#include "engine/values/ref.h"

namespace velden {

// Like a Ref; T may be only forward-declared. If it is set to null, it stays null.
template <class T>
class Lazy {
 public:
  Lazy() = default;
  Lazy& operator=(Ref<T> record) {
    _record = std::move(record);
    _isSet = true;
    return *this;
  }
  const Ref<T>& get() const {
    if (!_isSet) {
      _isSet = true;
      _record = New<T>();
    }
    return _record;
  }
  T* operator->() const { return get().operator->(); }
  T& operator*() const { return *get(); }
  operator const Ref<T>&() const { return get(); }
  explicit operator bool() const { return !_isSet || _record; }

 private:
  mutable Ref<T> _record;
  mutable bool _isSet = false;
};

}  // namespace velden
