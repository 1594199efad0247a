// The login bonuses that are still to be shown, a board for each, and the packs whose bonus has ended.
// There is one, in VeldenManager's state; its tasks run on whoever starts them.
#pragma once
#include <vector>

#include "engine/objects/ptr.h"
#include "engine/objects/task.h"
#include "engine/values/containers.h"

namespace velden {

class UICanvasLoginBonusController;
struct LoginBonusInfo;

class LoginBonusManager {
 public:
  // Queues copies of both lists, and hides the global menu.
  void Set(const List<Ref<LoginBonusInfo>>& loginBonusInfoList,
           const List<Ref<LoginBonusInfo>>& expiredLoginBonusInfoList);
  bool HasNext() const { return _idx < _loginBonusInfoList.size(); }
  static Task Next();  // shows the next board, or leaves for "Home"

  void SetExpiredLoginBonusInfo(const Ref<LoginBonusInfo>& expired) { _expiredLoginBonusInfoList = {expired}; }
  bool IsExistExpiredLoginBonus() const { return !_expiredLoginBonusInfoList.empty(); }
  static Task CheckExpiredLoginBonus();  // offers the first ended pack again, if it is on sale, and forgets them all

  std::vector<Ref<LoginBonusInfo>> _loginBonusInfoList;

 private:
  std::size_t _idx = 0;
  std::vector<Ref<LoginBonusInfo>> _expiredLoginBonusInfoList;
  Ptr<UICanvasLoginBonusController> _activeLoginBonusController;
};

struct LoginBonusCommon {
  // The calendar of a pack that is not bought yet.
  static Task CreateScreen(String id);
};

}  // namespace velden
