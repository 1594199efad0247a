// Callbacks: shared, possibly empty, cheap to include and to copy.
#pragma once
#include <vector>

#include "engine/values/ref.h"

namespace velden {

template <class Signature>
class Callback;

template <class R, class... A>
class Callback<R(A...)> {
 public:
  Callback() = default;
  Callback(std::nullptr_t) {}
  template <class F>
    requires(!std::is_same_v<std::remove_cvref_t<F>, Callback> && std::is_invocable_r_v<R, F&, A...>)
  Callback(F&& function) : _body(New<Body<std::decay_t<F>>>(std::forward<F>(function))) {}

  explicit operator bool() const { return bool(_body); }
  R operator()(A... arguments) const {
    Ref<Base> body = _body;  // the call may drop this very callback
    return body->call(*body, std::forward<A>(arguments)...);
  }
  friend bool operator==(const Callback& a, const Callback& b) { return a._body == b._body; }

 private:
  struct Base {
    R (*call)(Base&, A...);
  };
  template <class F>
  struct Body : Base {
    explicit Body(F f) : function(std::move(f)) {
      this->call = [](Base& base, A... arguments) -> R {
        F& function = static_cast<Body&>(base).function;
        if constexpr (std::is_void_v<R>)
          function(std::forward<A>(arguments)...);  // no cast to void: it would hide a Task that nobody awaits
        else
          return static_cast<R>(function(std::forward<A>(arguments)...));
      };
    }
    F function;
  };
  Ref<Base> _body;
};

template <class... A>
using Action = Callback<void(A...)>;
template <class R, class... A>
using Func = Callback<R(A...)>;

void LogCaught(const char* where);  // call it inside a catch: logs the exception

// Calls everybody who asked for it. If one of them throws, that is logged, and the others are still called.
template <class... A>
class Event {
 public:
  void Add(Action<A...> action) { _actions.push_back(std::move(action)); }
  void Remove(const Action<A...>& action) { std::erase(_actions, action); }
  void Clear() { _actions.clear(); }
  bool IsEmpty() const { return _actions.empty(); }
  void Invoke(A... arguments) const {
    auto actions = _actions;  // a call may change the event, or end the object that owns it
    for (auto& action : actions) {
      try {
        action(arguments...);
      } catch (...) {
        LogCaught("callback");
      }
    }
  }

 private:
  std::vector<Action<A...>> _actions;
};

// Hears an event while it lives. The event must outlive it:
//
//   _belongings = {VeldenManager::state->onBelongings, [this] { Redraw(); }};  // Listening _belongings;
class Listening {
 public:
  Listening() = default;
  template <class... A>
  Listening(Event<A...>& event, std::type_identity_t<Action<A...>> action) {
    auto isOver = New<bool>(false);  // the event may be calling its listeners just then
    Action<A...> heard = [isOver, action](A... arguments) {
      if (!*isOver) action(arguments...);
    };
    event.Add(heard);
    _end = [isOver, heard, &event] {
      *isOver = true;
      event.Remove(heard);
    };
  }
  Listening(Listening&& other) noexcept : _end(std::exchange(other._end, {})) {}
  Listening& operator=(Listening other) noexcept {
    std::swap(_end, other._end);
    return *this;
  }
  ~Listening() {
    if (_end) _end();
  }

 private:
  Action<> _end;
};

}  // namespace velden
