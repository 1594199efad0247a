#include "modes/arena/rankings/past_rankings.h"

#include "engine/objects/templates.h"
#include "frame/screens/sub_screen.h"
#include "frame/sprites/latest_sprite.h"
#include "master/arena/arena_quests.h"
#include "modes/arena/battle_arena_common.h"
#include "modes/arena/rankings/top_ranking.h"
#include "net/answer_check.h"
#include "net/request_task.h"
#include "roster/party/table_lookups.h"
#include "sound/se.h"

namespace velden {

class BattleArenaTopRankingListVerticalViewCell : public TableViewCellBase<BattleArenaTopRankingListInfo> {
 public:
  void Created() override {
    OnClick(_button, [this] { _opened(); });
  }

 private:
  void UpdateItemData(const BattleArenaTopRankingListInfo& info) override {
    const CommonBattleArenaRankingTopListInfo& tournament = *info.RankingInfo;
    _opened = info.OnItemClickEvent;
    _dateText->text = MonthText("{0}年{1}月 開催", tournament.StartDate);
    auto row = RowOf<MasterQuestBattleArenaNode>(tournament.NodeId);
    _titleText->text = row ? row->DisplayName : "";
    ShowRank(tournament.MyRank);
  }

  void ShowRank(std::uint32_t rank) {
    static constexpr const char* RANK_IMAGE_NAME_ARRAY[] = {"ranking_icon_rank_first", "ranking_icon_rank_second",
                                                            "ranking_icon_rank_third", "ranking_icon_rank"};
    constexpr std::uint32_t Shared = std::size(RANK_IMAGE_NAME_ARRAY) - 1;
    _rankRoot->SetActive(rank);
    if (!rank) return;
    std::uint32_t image = std::min(rank - 1, Shared);
    _medal.Load(_rankImage, String("UI/Ranking/Atlas/") + RANK_IMAGE_NAME_ARRAY[image]);
    _rankText->text = image == Shared ? ToText(rank) : "";
  }

  Layout<TextElement> _dateText{this, "_dateText"}, _titleText{this, "_titleText"}, _rankText{this, "_rankText"};
  Layout<GameObject> _rankRoot{this, "_rankRoot"};
  Layout<AtlasImage> _rankImage{this, "_rankImage"};
  Layout<Button> _button{this, "_button"};
  LatestSprite _medal;
  Action<> _opened;
};
VELDEN_COMPONENT(BattleArenaTopRankingListVerticalViewCell)
VELDEN_COMPONENT(BattleArenaTopRankingListVerticalViewController)
VELDEN_COMPONENT(BattleArenaTopRankingListController)

void BattleArenaTopRankingListVerticalViewController::Set(const List<BattleArenaTopRankingListInfo>& rows) {
  _itemDataList = rows;
  ResetScrollBarValue();
  UpdateItemDataList();
}

void BattleArenaTopRankingListVerticalViewController::ComponentCheck(GameObject& cell) {
  cell.GetOrAdd<BattleArenaTopRankingListVerticalViewCell>();
}

void BattleArenaTopRankingListController::Initialize() {
  OnClick(_helpButton, [] { BattleArenaCommon::OnPressTopRankingDetailButtonAction(); });
}

Task BattleArenaTopRankingListController::Load() {
  auto request = MakeRequest<OutputQuestBattleArenaRankingTopList>(InputQuestBattleArenaRankingTopList{},
                                                                   Guard(this, [this](const auto& answer) {
                                                                     CheckWhole(answer);
                                                                     _rankingTopListArray = answer->RankingTopListArray;
                                                                   }));
  if (!co_await Ask(request)) co_return;
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  _rankingTopListArray.Sort([](auto& a, auto& b) { return a->StartDate > b->StartDate; });
  auto rows = List<BattleArenaTopRankingListInfo>::Empty();
  for (auto& tournament : _rankingTopListArray)
    rows.Add({tournament, Guard(this, [this, tournament] { StartTask(OpenRanking(tournament)); })});
  _verticalController->Set(rows);
}

Task BattleArenaTopRankingListController::OpenRanking(Ref<CommonBattleArenaRankingTopListInfo> tournament) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<BattleArenaTopRankingScreen> ranking(BattleArenaTopRankingScreen::PREFAB, {.opener = &gameObject()});
  ranking->Set(tournament->NodeId, tournament->StartDate);
  co_await ranking.Closed();
}

}  // namespace velden
