#pragma once

#include <cstdint>
#include <memory>
#include <string_view>
#include <variant>

#include "cloth/math/matrix.h"
#include "cloth/math/vector.h"

namespace Quarn {

class uConstraint;

// One value of a stream of conversion events.
using ConvertValue = std::variant<double, QnVector3, QnMatrixEx>;

// The settings of something in the library. A converter derives from one and fills it from a stream of these events.
class cResource {
 public:
  virtual ~cResource() = default;

  virtual void beginConvert() {}
  virtual void endConvert() {}
  virtual void beginClassConvert(std::string_view /*type*/, std::string_view /*name*/) {}
  virtual void endClassConvert() {}
  virtual void beginClassrefConvert(std::string_view /*type*/) {}
  virtual void endClassrefConvert() {}
  virtual void beginArrayConvert(std::string_view /*type*/, std::string_view /*name*/, uint32_t /*num*/) {}
  virtual void endArrayConvert() {}
  virtual void parameterConvert(std::string_view /*type*/, std::string_view /*name*/, const ConvertValue& /*value*/) {}
  virtual std::shared_ptr<cResource> convert() { return nullptr; }
};

// What every constraint is set up with.
class rConstraint : public cResource {
 public:
  static constexpr uint32_t DEFAULT_PRI = 1000;

  virtual void copyUnitProperty(const uConstraint& pSrcUnit);

  union {
    uint32_t mID = 0;
    uint32_t mConstraintData0;
  };
  union {
    uint32_t mPri = DEFAULT_PRI;
    uint32_t mConstraintData1;
  };
};

}  // namespace Quarn
