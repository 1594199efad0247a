#pragma once
#include "net/settings.h"

namespace velden {

struct RequestSettings {
  static constexpr auto File = "settings/network.json";
  String signature;  // by which the servers recognize this client
  String storePage;  // where to get a newer version
};

}  // namespace velden
