#include "economy/stamina/support_request_notice.h"

#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(ExplorationHelpRequestNotice, "TowerBreakPowerFriendRequestModalController")
VELDEN_COMPONENT(GuardianHelpRequestNotice, "TowerSoulFriendRequestModalController")

void SupportRequestNotice::Open() {
  constexpr std::uint32_t Number = UnknownNumber;
  _descriptionText->text = Format(
      "フォローユーザーに応援を依頼しました。\n応援してくれたユーザーが<color=stressed>{0}</color>人集まると、\n"
      "{1}を<color=stressed>{2}</color>回復することができます。",
      Number, _pool.Name, Number);
  _progressText->text = Format("<color=stressed>{0}/{1}人</color>", Number, Number);
  _nextRequestText->text = Format("※一度依頼すると、次の依頼まで<color=stressed>{0}</color>時間必要です。", Number);
  ModalOpen();
}

}  // namespace velden
