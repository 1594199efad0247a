#include "net/server_addresses.h"

#include <cstdlib>

#include "basics/define.h"

namespace velden {

String ResourceUrl() {
  const char* other = std::getenv("VELDEN_RESOURCE_URL");
  return other ? other : Common::Define::EndpointFilesUrl;
}

}  // namespace velden
