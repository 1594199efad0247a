#include "modes/arena/rankings/top_hundred.h"

#include <chrono>

#include "api/arena/arena_request.h"
#include "api/quest/quest_list.h"
#include "engine/objects/templates.h"
#include "frame/input/input_locks.h"
#include "frame/popups/loading_holds.h"
#include "frame/screens/sub_screen.h"
#include "master/arena/arena_quests.h"
#include "master/rows_or_none.h"
#include "modes/arena/arena_howto.h"
#include "sound/players/stream_player.h"
#include "sound/se.h"
#include "state/modes/battle_arena_common.h"
#include "state/quest/quest_nodes.h"
#include "state/velden_manager.h"
#include "storage/records/mode_records.h"

namespace velden {

class TopHundredCell : public ListCellOf<ArenaRankingEntry> {
  void ShowItem(const ArenaRankingEntry& info) override {
    auto* row = Get<ArenaRankingRow>();
    row->ResetLoading();
    row->Set(info, /*isAboveList=*/false);
  }
};
VELDEN_COMPONENT(TopHundredCell)
VELDEN_COMPONENT(TopHundredList, "BattleArenaRankingVerticalViewController")
VELDEN_COMPONENT(TopHundredPanel, "BattleArenaTopRankingController")
VELDEN_COMPONENT(TopHundredScreen, "BattleArenaTopRankingScreen")
VELDEN_COMPONENT(TopHundredModal, "BattleArenaTopRankingModalController")
VELDEN_COMPONENT(TopHundredCelebrationModal, "Top100CelebrationModal")

namespace {

ArenaRankingEntry EntryFor(const CommonBattleArenaRankedPlayer& entry, const ProfileOptions& profile) {
  auto player =
      New<ArenaStanding>(ArenaStanding{.UserId = entry.UserId,
                                       .Rank = entry.Rank,
                                       .Difficulty = static_cast<std::uint32_t>(EnumQuestBattleArenaDifficulty::HIGHER),
                                       .Score = entry.Score,
                                       .Name = entry.Name,
                                       .UserLevel = entry.UserLevel,
                                       .EmblemId = entry.EmblemId,
                                       .RiderCategoryId = entry.RiderCategoryId,
                                       .TavrinId = entry.TavrinId});
  return {.Standing = player, .LocationId = EnumLocationId::ARENA_TOP_100_RANKING, .Profile = profile};
}

}  // namespace

String MonthText(const char* format, std::uint64_t start) {
  using namespace std::chrono;
  year_month_day date{floor<days>(sys_seconds{seconds{static_cast<std::int64_t>(start)}})};
  return Format(format, static_cast<int>(date.year()), static_cast<unsigned>(date.month()));
}

// ---- the list

void TopHundredList::PrepareCell(GameObject& cell) { cell.GetOrAdd<TopHundredCell>(); }

// ---- what both show

void TopHundredPanel::Initialize() {
  OnClick(_helpButton, [] { ArenaHowTo::ExplainTopRanking(); });
  OnClick(_myRankButton, [this] {
    PlaySe(Se::SND_SYSTEM_RESET);
    _list->ScrollTo(static_cast<std::int32_t>(_ranking->MyIndex));
  });
}

void TopHundredPanel::Show(const String& nodeId, const Ref<OutputQuestBattleArenaRankingTop>& ranking,
                           std::uint64_t startDate, const ProfileOptions& profile) {
  _nodeId = nodeId;
  _ranking = ranking;
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  bool isFirstLook = TakeFirstLook();
  _dateText->text = MonthText("{0}年{1}月", startDate);
  auto row = RowOf<MasterQuestBattleArenaNode>(_nodeId);
  _questTitle->text = row ? row->DisplayName : "";

  bool isOut = _ranking->RankingListArray.Length(), isRanked = isOut && _ranking->ContainsPlayer;
  _rankingRoot->SetActive(isOut);
  _countingRoot->SetActive(!isOut);
  _myRankButton->gameObject().SetActive(isRanked);
  _myRankRoot->SetActive(isRanked);
  _noRankRoot->SetActive(!isRanked);
  auto rows = List<ArenaRankingEntry>::Empty();
  for (auto& entry : _ranking->RankingListArray) rows.Add(EntryFor(*entry, profile));
  if (isRanked) {
    auto& mine = rows[static_cast<int>(_ranking->MyIndex)];
    mine.IsMine = true;
    _arenaRankingRow->Set(mine, /*isAboveList=*/true);
  }
  _list->Set(rows);
  _isCelebrationDue = isFirstLook && _ranking->ContainsPlayer;
}

// Only the tournament that the device's marks belong to is celebrated: the last one that he could take part in.
bool TopHundredPanel::TakeFirstLook() {
  BattleArenaLocalData marks;
  marks.Load();
  auto node = BattleArenaCommon::FindTournament(_nodeId);
  if (!node || !marks.BelongsTo(node->IdOfThisTime()) || !_ranking->RankingListArray.Length() ||
      !marks.SetTopRankingSeen(true))
    return false;
  marks.Save();
  VeldenManager::state->onNotices.Invoke();
  return true;
}

Task TopHundredPanel::Celebrate() {
  SubScreen<TopHundredCelebrationModal> modal(TopHundredCelebrationModal::PREFAB);
  modal->Open(_questTitle->text, _ranking->RankingListArray[static_cast<int>(_ranking->MyIndex)]->Rank);
  co_await modal.Closed();
}

// ---- the screen and the modal that have it

Task TopHundredScreen::Load(String nodeId, std::uint64_t startDate) {
  auto top = co_await SendOrClose(ArenaRequest::TopHundred(nodeId));
  if (!top) co_return;
  _topRanking->Show(nodeId, top.answer, startDate, {.opener = &gameObject()});
  if (_topRanking->IsCelebrationDue()) co_await _topRanking->Celebrate();
}

Task TopHundredModal::Load(String nodeId) {
  LoadingHold loading;
  auto top = co_await Send(ArenaRequest::TopHundred(nodeId));
  if (!top) co_return gameObject().Destroy();
  loading.Release();
  auto node = BattleArenaCommon::FindTournament(nodeId);
  _topRanking->Show(nodeId, top.answer, node ? node->NodeInfo->StartDate : 0, {.opener = &gameObject()});
  ModalOpen();
  if (!_topRanking->IsCelebrationDue()) co_return;
  {
    TouchBlock block;  // it can't be closed before it has opened
    while (!IsModalOpen()) co_await NextFrame();
  }
  co_await _topRanking->Celebrate();
}

// ---- the celebration

void TopHundredCelebrationModal::Open(const String& title, std::uint32_t rank) {
  _rankText->text = ToText(rank);
  _messageText->text = Format("　おめでとうございます！\n{0}の\n英偉百騎に選ばれました！", title);
  StartTask(OpenWithJingle());
}

Task TopHundredCelebrationModal::OpenWithJingle() {
  auto* jingles = gameObject().GetOrAdd<StreamPlayer>();
  {
    TouchBlock block;
    co_await jingles->LoadAndWait("Sound/se/jingle_str/snd_jingle_str_stqr");
  }
  jingles->Request(SoundNumbers::SndJingleStr::SND_JINGLEARENA_RANKING_PRIZE);
  ModalOpen();
}

}  // namespace velden
