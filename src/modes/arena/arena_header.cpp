#include "modes/arena/arena_header.h"

#include "api/quest/quest_list.h"
#include "basics/utility.h"
#include "engine/objects/templates.h"
#include "master/arena/arena_quests.h"
#include "master/rows_or_none.h"
#include "modes/arena/arena_howto.h"
#include "state/modes/battle_arena_common.h"
#include "state/quest/quest_nodes.h"

namespace velden {

VELDEN_COMPONENT(ArenaHeader, "CanvasBattleArenaHeaderController")

void ArenaHeader::Created() {
  OnClick(_detailButton, [this] { ArenaHowTo::Open(_nodeId, /*isFirstVisit=*/false); });
}

void ArenaHeader::Set(const QuestNodeInfo& node) {
  const CommonQuestNode& info = *node.NodeInfo;
  _nodeId = info.Id;
  auto row = RowOf<MasterQuestBattleArenaNode>(_nodeId);
  _titleText->text = row ? row->DisplayName : "";
  bool isOver = node.IsClosedButListed() && !node.IsOpenNode();
  auto date = [](std::uint64_t at) { return Utility::ToDateTime(at).ToString("yyyy/MM/dd HH:mm"); };
  _timeLimitText->text =
      Format("{0}{1} ～ {2} まで", isOver ? "結果確認期間　" : "開催期間　",
             date(isOver ? info.EndDate : info.StartDate), date(isOver ? info.ResultsEndDate : info.EndDate));
  _detailButton->gameObject().SetActive(ArenaHowTo::Exists(_nodeId));
}

}  // namespace velden
