#include "net/api_registry.h"

#include <algorithm>

extern "C" const velden::ApiCall* const __start_velden_api_calls[];
extern "C" const velden::ApiCall* const __stop_velden_api_calls[];

namespace velden {

std::span<const ApiCall* const> AllApiCalls() { return {__start_velden_api_calls, __stop_velden_api_calls}; }

const ApiCall* FindApiCall(std::string_view endpoint) {
  auto calls = AllApiCalls();
  auto found = std::ranges::find(calls, endpoint, &ApiCall::endpoint);
  return found == calls.end() ? nullptr : *found;
}

}  // namespace velden
