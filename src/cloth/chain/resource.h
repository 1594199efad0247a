#pragma once

#include <cstdint>
#include <memory>
#include <string_view>
#include <variant>

#include "cloth/math/matrix.h"
#include "cloth/math/vector.h"

namespace cloth {

class Constraint;

// One value of the stream that a resource can be made from.
using MemberValue = std::variant<double, Vector3, Matrix>;

// The settings that something is made with, such as the chains of a model. A converter derives from its kind of
// resource and fills it from a stream, whose reader calls these functions in the stream's order.
class Resource {
 public:
  virtual ~Resource() = default;

  virtual void Begin() {}
  virtual void End() {}
  virtual void BeginClass(std::string_view /*type*/, std::string_view /*name*/) {}
  virtual void EndClass() {}
  virtual void BeginObject(std::string_view /*type*/) {}
  virtual void EndObject() {}
  virtual void BeginArray(std::string_view /*type*/, std::string_view /*name*/, uint32_t /*count*/) {}
  virtual void EndArray() {}
  virtual void ReadValue(std::string_view /*type*/, std::string_view /*name*/, const MemberValue& /*value*/) {}
  virtual std::shared_ptr<Resource> MakeResource() { return nullptr; }
};

// What every constraint is set up with.
class ConstraintResource : public Resource {
 public:
  static constexpr uint32_t DefaultPriority = 1000;

  virtual void CopyFrom(const Constraint& constraint);

  // Streams use either of two names for each value.
  union {
    uint32_t id = 0;
    uint32_t data0;
  };
  union {
    uint32_t priority = DefaultPriority;
    uint32_t data1;
  };
};

}  // namespace cloth
