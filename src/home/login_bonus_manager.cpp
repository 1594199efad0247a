#include "home/login_bonus_manager.h"

#include "home/menu/global_menu.h"

namespace velden {

void LoginBonusManager::Set(const List<Ref<LoginBonusInfo>>& loginBonusInfoList,
                            const List<Ref<LoginBonusInfo>>& expiredLoginBonusInfoList) {
  GlobalMenuController::Instance()->Wait();
  _loginBonusInfoList.assign(loginBonusInfoList.begin(), loginBonusInfoList.end());
  _expiredLoginBonusInfoList.assign(expiredLoginBonusInfoList.begin(), expiredLoginBonusInfoList.end());
  _idx = 0;
  _count = loginBonusInfoList.Count();
}

}  // namespace velden
