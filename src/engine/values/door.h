// Lets a room call something in a room above without knowing it. The lower room declares and calls the door; the upper
// one says where it leads.
//
//   inline constinit Door<Task()> OpenOrbShop;            // frame/menu/menu_doors.h
//   const DoorWay orbShop(OpenOrbShop, [] { return … });  // economy/shop/
//
// If the upper room isn't linked, as in the lower one's tests, a call does nothing and returns an empty result.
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
