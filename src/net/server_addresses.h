// Where the game's servers are, as a JSON file tells it: DecodeJson<ServerAddresses>(text).
#pragma once
#include "engine/values/string.h"

namespace velden {

// Where the endpoint files lie, without a slash at the end: on the resource host, or where $VELDEN_RESOURCE_URL says,
// as the sandbox does for the client that it starts.
String ResourceUrl();

struct ServerAddresses {
  String api, dl, web, maintenance_bucket;
};

}  // namespace velden
