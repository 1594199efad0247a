// A call to the game's servers that waits for its turn in a run (web_request_manager.h).
#pragma once
#include "engine/values/callback.h"
#include "engine/values/door.h"
#include "net/codec/codec.h"

namespace velden {

// What an answer tells of other players. One without an id is about him whom the call named.
inline constinit Door<void(const Codec& codec, const void* answer, const String& aboutUser)> LearnOfPlayers;

struct AnyCall {
  String Endpoint;                      // "user/login"
  std::string Body;                     // the encoded request; empty: the call has no body
  Action<const std::string&> Callback;  // gets the answer's bytes, once the call has succeeded
};

// A call that is posted without a body says so in its record: `static constexpr bool IsBare = true;`.
template <class Input>
std::string BodyOf(Input input) {
  if constexpr (requires { Input::IsBare; })
    return "";
  else
    return Encode(New<Input>(std::move(input)));
}

//   return MakeRequest<OutputUserSetName>(InputUserSetName{.Name = name}, Guard(this, [this](auto answer) { ... }));
template <class Output, class Input, class Finished>
Ref<AnyCall> MakeRequest(Input input, Finished finished) {
  String aboutUser = "";
  if constexpr (requires { input.TargetUserId; }) aboutUser = input.TargetUserId;
  return New<AnyCall>(AnyCall{Input::Endpoint, BodyOf(std::move(input)),
                              [finished = std::move(finished), aboutUser](const std::string& bytes) mutable {
                                Ref<Output> answer = Decode<Output>(bytes);
                                finished(answer);
                                LearnOfPlayers(CodecOf<Ref<Output>>::value, &answer, aboutUser);
                              }});
}

// Nothing is kept of the answer, but it must be a record: nil, an empty body or a proxy's page fails the call.
struct AnyRecord {};
template <class Output = AnyRecord, class Input>
Ref<AnyCall> MakeRequest(Input input) {
  return MakeRequest<Output>(std::move(input), [](const Ref<Output>& answer) {
    if (!answer) throw BrokenData("the answer is nil");
  });
}

// The answer's body is not looked at: any success of HTTP counts. For logs, and for callers that set their own
// Callback.
template <class Input>
Ref<AnyCall> MakeUnreadRequest(Input input) {
  return New<AnyCall>(AnyCall{Input::Endpoint, BodyOf(std::move(input)), {}});
}

// The same call. `then` runs once its answer has been applied.
inline Ref<AnyCall> CallThen(const Ref<AnyCall>& call, Action<> then) {
  return New<AnyCall>(
      AnyCall{call->Endpoint, call->Body, [apply = call->Callback, then = std::move(then)](const std::string& answer) {
                if (apply) apply(answer);
                then();
              }});
}

}  // namespace velden
