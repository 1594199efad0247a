// The login bonuses that are still to be shown.
// TODO: step through their calendars.
#pragma once
#include "engine/objects/task.h"
#include "engine/values/containers.h"

namespace velden {

struct LoginBonusInfo;

class LoginBonusManager {
 public:
  // Queues copies of both lists, and hides the global menu.
  void Set(const List<Ref<LoginBonusInfo>>& loginBonusInfoList,
           const List<Ref<LoginBonusInfo>>& expiredLoginBonusInfoList);
  bool IsExistExpiredLoginBonus() const { return !_expiredLoginBonusInfoList.empty(); }
  static Task CheckExpiredLoginBonus(std::int32_t /*order*/, Action<> /*closeAction*/) {
    co_return;
  }  // TODO: offer it.
  bool HasNext() const { return _idx < _count; }

  std::int32_t _idx = 0, _count = 0;
  std::vector<Ref<LoginBonusInfo>> _loginBonusInfoList, _expiredLoginBonusInfoList;
};

}  // namespace velden
