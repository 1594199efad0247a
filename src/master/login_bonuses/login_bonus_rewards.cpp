#include "master/login_bonuses/login_bonus_rewards.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterLoginBonusBeginnerReward)
VELDEN_TABLE(MasterLoginBonusComeBackReward)
VELDEN_TABLE(MasterLoginBonusRegularRewardEvent)
VELDEN_TABLE(MasterLoginBonusRegularRewardMonthly)
VELDEN_TABLE(MasterLoginBonusShopReward)
VELDEN_TABLE(MasterLoginBonusItemSet)

}  // namespace velden
