// For tests: the device is in another time zone, such as "JST-9", for as long as this object lives.
#pragma once
#include <cstdlib>
#include <ctime>

#include "engine/values/string.h"

namespace velden {

class InTimeZone {
 public:
  explicit InTimeZone(const char* zone) { Set(zone); }
  InTimeZone(const InTimeZone&) = delete;
  ~InTimeZone() { Set(_before.IsNull() ? nullptr : _before.str().c_str()); }

 private:
  static void Set(const char* zone) {
    zone ? setenv("TZ", zone, 1) : unsetenv("TZ");
    tzset();
  }
  String _before = std::getenv("TZ");
};

}  // namespace velden
