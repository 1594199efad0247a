// A call whose caller wants the answer. The answer is in the call, and in what Send and SendChange
// (frame/screens/send_change.h) return:
//
//   auto likes = co_await Send(TowerRequest::Likes(towerId));
//   if (!likes) co_return;
//   Show(likes->LikedUsersArray);
//
// Several go in one run:
//
//   auto standings = ArenaRequest::Standings(node);
//   auto best = ArenaRequest::BestScore(node, quest);
//   if (!co_await WebRequestManager::RunInOrder({standings, best})) co_return;
//   if (standings.Answer() && best.Answer()) Show(*standings.Answer(), *best.Answer());
#pragma once
#include "net/answer_check.h"
#include "net/any_call.h"
#include "net/web_request_manager.h"

namespace velden {

template <class Output>
class Call {
 public:
  // `apply` checks the answer, and stores what belongs to the state. Without `apply`, nothing in the answer may be nil.
  template <class Input>
  explicit Call(Input input, Action<const Ref<Output>&> apply = {}) {
    _call = MakeAnyCall<Output>(std::move(input), [answer = _answer, apply](const Ref<Output>& record) {
      apply ? apply(record) : CheckWhole(record);
      *answer = record;
    });
  }
  // A call whose answer is read from another record. `call` puts it into `answer`.
  Call(Ref<AnyCall> call, Ref<Ref<Output>> answer) : _call(std::move(call)), _answer(std::move(answer)) {}

  const Ref<Output>& Answer() const { return *_answer; }  // null until it has come
  operator Ref<AnyCall>() const { return _call; }

  // Returns the same call, with `note` to run once it is answered, before the next calls of its run are sent. `note`
  // stores what those would report, in case they fail.
  Call OnAnswer(Action<const Output&> note) const {
    return {FollowedBy(_call, [answer = _answer, note] { note(**answer); }), _answer};
  }

 private:
  Ref<AnyCall> _call;
  Ref<Ref<Output>> _answer = New<Ref<Output>>();
};

//   return MakeCall<OutputShopPurchaseItem>(InputShopPurchaseItem{category, shop, catalog, amount}, CheckGoods);
template <class Output, class Input>
Call<Output> MakeCall(Input input, Action<const Ref<Output>&> apply = {}) {
  return Call<Output>(std::move(input), std::move(apply));
}

template <class Output>
struct CallOutcome : RunOutcome {
  Ref<Output> answer;  // null unless it is done
  Output* operator->() const { return answer.operator->(); }
};

template <class Output>
TaskOf<CallOutcome<Output>> Send(Call<Output> call) {
  RunOutcome outcome = co_await WebRequestManager::RunInOrder({call});
  outcome.isDone = outcome && call.Answer();  // a run also goes on after some errors, which leave no answer
  co_return CallOutcome<Output>{outcome, outcome ? call.Answer() : nullptr};
}

}  // namespace velden
