// A field for a part that a control can't do without.
#pragma once
#include "engine/objects/fields.h"

namespace velden {

// If the template doesn't have this part, the control makes it.
template <class T>
class OwnPart : public OptionalPart<T> {
 public:
  using Make = T* (*)(GameObject& control);
  OwnPart(Component* owner, const char* name, Make make) : OptionalPart<T>(owner, name), _make(make) {}
  void FindOrCreateIn(GameObject& control) override {
    if (this->_isSet) return;
    this->TakeNamedPart(control, /*makesStandIn=*/false);
    if (!this->_part) this->_part = _make(control);
  }

 private:
  Make _make;
};

}  // namespace velden
