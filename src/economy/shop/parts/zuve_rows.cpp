#include "economy/shop/parts/zuve_rows.h"

#include "basics/define.h"
#include "basics/utility.h"
#include "engine/objects/templates.h"
#include "frame/kit/each_second.h"
#include "master/enums/shops.h"
#include "master/missions/campaign_missions.h"
#include "master/missions/mission_kinds.h"
#include "master/missions/player_conditions.h"
#include "state/economy/zuve_points.h"

namespace velden {

VELDEN_COMPONENT(ZuveMissionRow)
VELDEN_COMPONENT(ZuvePoolRow)

namespace {

template <class Conditions>
bool NamesPacks(const String& conditionId) {
  auto condition = Conditions::Instance().Find(conditionId);
  auto category = condition ? static_cast<EnumShopCategory>(condition->Category) : EnumShopCategory::NONE;
  return category == EnumShopCategory::LUXURY || category == EnumShopCategory::ORB_LUXURY;
}

bool IsAboutPacks(const String& missionId) {
  auto mission = MasterGameMissionZuvePoint::Instance().Find(missionId);
  if (!mission) return false;
  auto type = static_cast<EnumGameMissionConditionType>(mission->ConditionType);
  if (type == EnumGameMissionConditionType::SHOP_CATEGORY)
    return NamesPacks<MasterGameMissionConditionShopCategory>(mission->ConditionId);
  return type == EnumGameMissionConditionType::SHOP_BUY_NAME &&
         NamesPacks<MasterGameMissionConditionShopBuyName>(mission->ConditionId);
}

}  // namespace

void ZuveMissionRow::Created() {
  OnClick(_shopButton, [this] {
    if (OnClickShopButton) OnClickShopButton();
  });
}

void ZuveMissionRow::Set(const ZuvePointMissionInfo& mission) {
  bool isLimited = mission.HasTerm();
  _normalBackground->SetActive(!isLimited);
  _limitedBackground->SetActive(isLimited);
  ShowShopButton(mission);
  _headText->text = mission.DisplayName;
  _descriptionText->text = mission.DescriptionText;
  _descriptionNumText->text = mission.ProgressText();
  EachSecond(*this, [this, isLimited, end = mission.End] {
    bool isOver = isLimited && end <= Utility::GetServerTimeNow();
    String timeLeft = Utility::RemainingTimeText(end);  // empty: it is far off
    _limitText->text = isOver ? "終了" : "あと" + timeLeft;
    _headLine->SetActive(isLimited && (isOver || !timeLeft.IsNullOrEmpty()));
  });
  _magnificationText->text = Format("+{0}%", Rate{mission.RewardValue}.Percent());
  _acquired->SetActive(mission.IsClear);
}

void ZuveMissionRow::ShowShopButton(const ZuvePointMissionInfo& mission) const {
  _shopButton->gameObject().SetActive(IsAboutPacks(mission.RecordId));
}

void ZuvePoolRow::Set(const ZuvePointPool& pool, const char* dateSuffix) const {
  _dateText->text = Utility::ToDateTime(pool.ValidUntil).ToString(Utility::DateTimeWithSecondsFormat) + dateSuffix;
  _amountText->text = ZuvePointCommon::CappedAmountText(pool.Amount);
}

}  // namespace velden
