// What a room asks of one above it, without knowing it: below, the door is declared and called; above, somebody says
// where it leads.
//
//   inline constinit Door<Task()> OpenOrbShop;            // frame/menu/menu_doors.h
//   const DoorWay orbShop(OpenOrbShop, [] { return … });  // economy/shop/
//
// Where the upper room isn't linked, as in the tests of the lower one, nothing happens, and the result is empty.
#pragma once
#include <utility>

namespace velden {

template <class Signature>
class Door;

template <class R, class... A>
class Door<R(A...)> {
 public:
  using Way = R (*)(A...);
  R operator()(A... arguments) const { return _way ? _way(std::forward<A>(arguments)...) : R(); }

 private:
  friend struct DoorWay;
  Way _way = nullptr;
};

struct DoorWay {
  template <class R, class... A>
  DoorWay(Door<R(A...)>& door, typename Door<R(A...)>::Way way) {
    door._way = way;
  }
};

}  // namespace velden
