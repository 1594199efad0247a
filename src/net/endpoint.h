// Where the game's servers are, and which versions they know, as JSON files tell it: DecodeJson<Endpoint>(text).
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

// Where the endpoint files lie, without a slash at the end: on the resource host, or where $VELDEN_RESOURCE_URL says,
// as the sandbox does for the client that it starts.
String ResourceUrl();

struct Endpoint {
  String api, dl, web, maintenance_bucket;
};
struct EndpointLocal {  // of a developer's connection
  String name, api, dl, web, maintenance_bucket;
};
struct EndpointList {
  String name, file, group;
};
struct AppVer {
  Array<String> ios, android;
};
struct SystemVersion {
  String version;
};

}  // namespace velden
