// A call to the game's servers that waits for its turn in a run (web_request_manager.h).
#pragma once
#include "engine/values/callback.h"
#include "engine/values/door.h"
#include "net/codec/codec.h"

namespace velden {

// Passes on what an answer says about other players. A record without a player's id is about `aboutUserId`, the player
// whom the call named.
inline constinit Door<void(const Codec& codec, const void* answer, const String& aboutUserId)> LearnOfPlayers;

struct AnyCall {
  String endpoint;                      // "user/login"
  std::string body;                     // the encoded request; empty: the call has no body
  Action<const std::string&> callback;  // gets the answer's bytes, once the call has succeeded
};

// A call that is posted without a body says so in its record: `static constexpr bool HasNoBody = true;`.
template <class Input>
std::string BodyOf(Input input) {
  if constexpr (requires { Input::HasNoBody; })
    return "";
  else
    return Encode(New<Input>(std::move(input)));
}

//   return MakeAnyCall<OutputUserSetName>(InputUserSetName{.Name = name}, Guard(this, [this](auto answer) { ... }));
template <class Output, class Input, class Finished>
Ref<AnyCall> MakeAnyCall(Input input, Finished finished) {
  String aboutUserId = "";
  if constexpr (requires { input.TargetUserId; }) aboutUserId = input.TargetUserId;
  return New<AnyCall>(AnyCall{Input::Endpoint, BodyOf(std::move(input)),
                              [finished = std::move(finished), aboutUserId](const std::string& bytes) mutable {
                                Ref<Output> answer = Decode<Output>(bytes);
                                finished(answer);
                                LearnOfPlayers(CodecOf<Ref<Output>>::value, &answer, aboutUserId);
                              }});
}

// Nothing is kept of the answer, but it must be a record: nil, an empty body or a proxy's page fails the call.
struct AnyRecord {};
template <class Output = AnyRecord, class Input>
Ref<AnyCall> MakeAnyCall(Input input) {
  return MakeAnyCall<Output>(std::move(input), [](const Ref<Output>& answer) {
    if (!answer) throw BrokenData("the answer is nil");
  });
}

// Ignores the answer's body: any HTTP success counts. For logs, and for callers that set `callback` themselves.
template <class Input>
Ref<AnyCall> MakeUnreadCall(Input input) {
  return New<AnyCall>(AnyCall{Input::Endpoint, BodyOf(std::move(input)), {}});
}

// Returns the same call, with `then` to run once its answer has been applied.
inline Ref<AnyCall> FollowedBy(const Ref<AnyCall>& call, Action<> then) {
  return New<AnyCall>(
      AnyCall{call->endpoint, call->body, [apply = call->callback, then = std::move(then)](const std::string& answer) {
                if (apply) apply(answer);
                then();
              }});
}

}  // namespace velden
