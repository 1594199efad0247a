#pragma once
#include "net/settings.h"

namespace velden {

struct RequestSettings {
  static constexpr auto File = "settings/network.json";
  String signature;  // the servers know this client by it
  String storePage;  // where a newer version is
};

}  // namespace velden
