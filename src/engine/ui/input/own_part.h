// A field for a part that a control can't do without.
#pragma once
#include "engine/objects/fields.h"

namespace velden {

// Where the template has no such part, the control makes it, in its place.
template <class T>
class OwnPart : public Optional<T> {
 public:
  using Make = T* (*)(GameObject& home);
  OwnPart(Component* owner, const char* name, Make make) : Optional<T>(owner, name), _make(make) {}
  void CreateIn(GameObject& home) override {
    if (this->_said) return;
    this->Take(home, false);
    if (!this->_part) this->_part = _make(home);
  }

 private:
  Make _make;
};

}  // namespace velden
