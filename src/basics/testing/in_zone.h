// For tests: the device is in another time zone, as "JST-9" names it, until this goes.
#pragma once
#include <cstdlib>
#include <ctime>

#include "engine/values/string.h"

namespace velden {

class InZone {
 public:
  explicit InZone(const char* zone) { Set(zone); }
  InZone(const InZone&) = delete;
  ~InZone() { Set(_before.IsNull() ? nullptr : _before.str().c_str()); }

 private:
  static void Set(const char* zone) {
    zone ? setenv("TZ", zone, 1) : unsetenv("TZ");
    tzset();
  }
  String _before = std::getenv("TZ");
};

}  // namespace velden
