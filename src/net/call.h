// A call whose caller wants the answer. Spend (frame/screens/spend.h) sends it and gives that back.
//
//   return MakeCall<OutputShopPurchaseItem>(InputShopPurchaseItem{category, shop, catalog, amount});
#pragma once
#include "net/request_task.h"

namespace velden {

template <class Output>
struct Call {
  struct Answer {
    Ref<Output> record;
  };
  Ref<RequestTask> task;
  Ref<Answer> answer;
};

// `apply` checks the answer, and writes down what is state.
template <class Output, class Input>
Call<Output> MakeCall(Input input, Action<const Ref<Output>&> apply = {}) {
  auto answer = New<typename Call<Output>::Answer>();
  auto keep = [answer, apply](const Ref<Output>& record) {
    if (!record) throw BrokenData("the answer is nil");
    if (apply) apply(record);
    answer->record = record;
  };
  return {MakeRequest<Output>(std::move(input), keep), answer};
}

}  // namespace velden
