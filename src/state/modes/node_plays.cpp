#include "state/modes/node_plays.h"

#include "api/quest/events.h"
#include "basics/id.h"
#include "master/enums/quests.h"
#include "master/quests/disaster_quests.h"
#include "state/modes/disaster.h"
#include "state/quest/quest_nodes.h"

namespace velden {

NodePlays NodePlays::Of(const QuestNodeInfo& node) {
  std::uint32_t excess = 0;
  const CommonQuestNode& plays = *node.NodeInfo;
  if (auto event = Disaster::EventOfNode(plays.Id))
    excess = Disaster::RequestsAbove(plays.MaxPlays, event->Record->TargetSubjugationId);
  return {plays.PlaysLeft + excess, plays.MaxPlays + excess};
}

String DisasterLockText(const QuestNodeInfo& node, const MasterQuestDragonHeavenDisasterQuestRecord& quest) {
  constexpr auto Ended = "イベントが終了しているため\n受注することができません";
  if (!Disaster::EventOfNode(node.NodeInfo->Id)) return "";
  bool isBattle = static_cast<EnumQuestType>(quest.QuestType) == EnumQuestType::BATTLE;
  if (isBattle && !quest.IsPlayableBeforeStart && node.IsAnnounced()) return "開催まで" + node.TimeToStartText();
  if (node.IsClosedButListed()) return Ended;
  bool needsRequests =
      isBattle && !IsId(quest.MasterItemQuestTicketId) && quest.RequireSubjugationRequestNum > NodePlays::Of(node).most;
  return needsRequests ? Format("討伐依頼書{0}枚で解放", quest.RequireSubjugationRequestNum) : "";
}

}  // namespace velden
