// For tests: answers to a request, handed to its callback as the pipeline would.
//
//   auto answer = Filled(OutputShopList{.ShopsArray = {shop}});   nil becomes empty
//   ExpectWholeOrNothing(request, answer, [&] { return state.shopList.Count(); });
//   Answer(request, answer);
#pragma once
#include <gtest/gtest.h>

#include "net/any_call.h"
#include "net/codec/kinds.h"

namespace velden {

// A copy of the answer with an empty array, or a record of zeros, for each nil.
template <class Output>
Ref<Output> Filled(const Output& answer) {
  Ref<Output> copy = Decode<Output>(Encode(New<Output>(answer)));
  auto fill = [](const Codec& codec, Ref<void>& part, const std::string&) {
    if (!part) DecodeValue(codec, "\x90", &part);
  };
  ForEachPart(CodecOf<Ref<Output>>::value, As<Ref<void>>(&copy), "", fill);
  return copy;
}

template <class Output>
void Answer(const Ref<AnyCall>& request, const Ref<Output>& answer) {
  request->callback(Encode(answer));
}

// Sets each record and array of a good answer to nil in turn, and hands it over: the callback must refuse it, and
// `observe()` must not change. Skips paths that begin with one of `mayBeNil` (".GachaInfo",
// ".Party.TagListArray[].Rider").
template <class Output, class Observe>
void ExpectWholeOrNothing(const Ref<AnyCall>& request, Ref<Output> answer, Observe observe,
                          const std::vector<std::string>& mayBeNil = {}) {
  auto before = observe();
  auto tryNil = [&](const Codec&, Ref<void>& part, const std::string& place) {
    if (std::ranges::any_of(mayBeNil, [&](auto& allowed) { return place.starts_with(allowed); })) return;
    Ref<void> good = std::exchange(part, nullptr);
    std::string bytes = Encode(answer);
    part = good;
    EXPECT_ANY_THROW(request->callback(bytes)) << request->endpoint.str() << " accepts nil in " << place;
    EXPECT_TRUE(observe() == before) << request->endpoint.str() << " applies some of an answer with nil in " << place;
  };
  ForEachPart(CodecOf<Ref<Output>>::value, As<Ref<void>>(&answer), "", tryNil);
}

}  // namespace velden
