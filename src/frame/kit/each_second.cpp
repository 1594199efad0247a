#include "frame/kit/each_second.h"

#include "basics/date_time.h"
#include "engine/objects/game_object.h"

namespace velden {
namespace {

class SecondHand : public Component {
 public:
  void Show(Action<> show) {
    _show = std::move(show);
    _shownSecond = None;
    Update();
  }
  void Update() override {
    std::int64_t now = DateTime::Now().unixSeconds;
    if (std::exchange(_shownSecond, now) != now && _show) _show();
  }

 private:
  static constexpr std::int64_t None = -1;
  Action<> _show;
  std::int64_t _shownSecond = None;
};

}  // namespace

void EachSecond(Component& owner, Action<> show) { owner.gameObject().GetOrAdd<SecondHand>()->Show(std::move(show)); }

}  // namespace velden
