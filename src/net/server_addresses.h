// Where the game's servers are, read from a JSON file: DecodeJson<ServerAddresses>(text).
#pragma once
#include "engine/values/string.h"

namespace velden {

// Where the endpoint files lie, without a slash at the end: on the resource host, or at $VELDEN_RESOURCE_URL, which the
// sandbox sets for the client that it starts.
String ResourceUrl();

struct ServerAddresses {
  String api, dl, web, maintenance_bucket;
};

}  // namespace velden
