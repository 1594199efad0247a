// The servers' calls by endpoint, for the sandbox and the tests. Beside the records: VELDEN_API(UserLogin) joins
// InputUserLogin with OutputUserLogin.
#pragma once
#include <span>

#include "net/codec/codec.h"

namespace velden {

struct ApiCall {
  std::string_view endpoint;
  const Codec* input;
  const Codec* output;
};
std::span<const ApiCall* const> AllApiCalls();
const ApiCall* FindApiCall(std::string_view endpoint);  // null: there is none

}  // namespace velden

#define VELDEN_API(Name) VELDEN_API_OF(Input##Name, Output##Name)
#define VELDEN_API_OF(Input, Output)                                                                        \
  static constinit const ::velden::ApiCall CallOf##Input{Input::Endpoint,                                   \
                                                         &::velden::CodecOf<::velden::Ref<Input>>::value,   \
                                                         &::velden::CodecOf<::velden::Ref<Output>>::value}; \
  [[gnu::section("velden_api_calls"), gnu::used,                                                            \
    gnu::retain]] static constinit const ::velden::ApiCall* const CallAt##Input = &CallOf##Input;
