#include "modes/arena/top/arena_screen.h"

#include "api/arena/arena_request.h"
#include "api/quest/arena_ranking.h"
#include "api/quest/quest_list.h"
#include "basics/id.h"
#include "frame/menu/event_missions.h"
#include "master/arena/arena_quests.h"
#include "master/rows_or_none.h"
#include "modes/arena/arena_howto.h"
#include "modes/arena/arena_standings.h"
#include "modes/arena/detail/arena_quest_detail_screen.h"
#include "modes/arena/season_pass.h"
#include "net/web_request_manager.h"
#include "quest/lists/seen_marks.h"
#include "state/modes/battle_arena_common.h"
#include "state/modes/season_pass_standing.h"
#include "state/quest/quest_nodes.h"
#include "state/shops_state.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(ArenaScreen, "BattleArenaTopController")

namespace {

EnumQuestBattleArenaDifficulty LeagueOf(const String& questId) {
  auto row = RowOf<MasterQuestBattleArenaQuest>(questId);
  return row ? static_cast<EnumQuestBattleArenaDifficulty>(row->QuestDifficulty) : EnumQuestBattleArenaDifficulty::NONE;
}

}  // namespace

void ArenaScreen::Created() {
  _select->onQuestPressed = Guard(this, [this](int questIndex) { StartTask(OnQuestPressed(questIndex)); });
  OnClick(_plusButton, &ArenaScreen::OnPlusClicked);
  OnClick(_rankingButton, &ArenaScreen::OnRankingClicked);
  OnClick(_scoreRewardButton, &ArenaScreen::OnScoreRewardsClicked);
  OnClick(_seasonPassButton, &ArenaScreen::OnSeasonPassClicked);
  OnClick(_gachaButton, &ArenaScreen::OnGachaClicked);
  OnClick(_missionButton, &ArenaScreen::OnMissionsClicked);
}

Task ArenaScreen::Load(String nodeId) {
  _nodeId = nodeId;
  _arrivalPlace = TakeOpening().quest;
  OpenOnReturn([self = Ptr<ArenaScreen>(this)] { return self ? self->OpeningOnReturn() : SceneOpening(); });
  co_await LoadStandings();
  co_await LoadPass();
  ShowNode();
  ShowPass();
}

// If the call fails, the player has been told, and only the first league is open.
Task ArenaScreen::LoadStandings() {
  auto standings = co_await Send(ArenaRequest::Standings(_nodeId));
  _standings = standings ? ArenaStandings::Of(*standings.answer) : New<ArenaStandings>(1u);
}

Task ArenaScreen::LoadPass() {
  co_await WebRequestManager::RunInOrder(SeasonPass::PrepareRefresh(_nodeId)).IgnoringResult();
}

// Recovering plays and editing parties fetch the quest list again. A tournament that is over may be missing in it.
void ArenaScreen::ShowNode() {
  if (auto fresh = BattleArenaCommon::FindTournament(_nodeId)) _node = fresh;
  SeenQuests seen(*_node);
  for (auto& quest : _node->CommonQuestInfos) seen.NoteListed(*quest);
  seen.Save();
  Get<ArenaHeader>()->Set(*_node);
  ShowPlays();
  String next = _node->IsOpenNode() ? "" : BattleArenaCommon::NextStartText();
  _nextStartText->text = next;
  _nextStartText->gameObject().SetActive(!next.IsNullOrEmpty());
  bool canFight = _node->IsOpenNode() && _node->IsFirstQuestUnlocked();
  _plusButton->interactable = canFight;
  _gachaButton->gameObject().SetActive(canFight && IsId(_node->NodeInfo->GachaId));
  StartTask(ShowMissionBadge());
  League shown = _select->SelectedLeague();
  _select->Set(_node, _standings, shown == League::NONE ? ArrivalLeague() : shown);
}

Task ArenaScreen::ShowMissionBadge() {
  _missionButton->gameObject().SetActive(_node->IsOpenNode() && IsId(MissionTermId()));
  _missionBadge->Set(/*isNew=*/false, 0);
  _missionBadge->Set(/*isNew=*/false, co_await CountMissionRewards(this, MissionTermId()));
}

void ArenaScreen::ShowPlays() const {
  const CommonQuestNode& info = *_node->NodeInfo;
  _playsLeft->Set(info.PlaysLeft, info.MaxPlays, "");
  _playsLeft->SetAddableCount(info.AdditionsLeftToday());
}

// A pass begins with level 1. Level 0 means that the servers haven't answered.
void ArenaScreen::ShowPass() const {
  const SeasonPassStanding& pass = *VeldenManager::state->shops->seasonPassInfo;
  _seasonPassButton->gameObject().SetActive(SeasonPass::Exists(pass.SeasonPassId) && pass.Level);
  ResourceLoading::FetchSprite(_seasonIconImage.get(), pass.IsPremium
                                                           ? "UI/BattleArena/Atlas/fra_battle_arena_seasonPass_Lv1"
                                                           : "UI/BattleArena/Atlas/fra_battle_arena_seasonPass_Lv0");
  _seasonLevelText->text = ToText(pass.Level);
}

auto ArenaScreen::ArrivalLeague() const -> League {
  return _arrivalPlace ? LeagueOf(_arrivalPlace->questId) : League::NONE;
}

SceneOpening ArenaScreen::OpeningOnReturn() const {
  if (!_node) return {};
  QuestPlace place{.category = EnumQuestCategory::BATTLE_ARENA_QUEST, .tab = EnumQuestListTabType::BATTLE_ARENA};
  if (_detail && _detail->gameObject().activeSelf()) {
    place.questId = _openedQuestId;
    place.depth = QuestPlace::DETAIL;
  } else if (auto* quest = _node->CommonQuestInfos.Find(
                 [this](auto& quest) { return LeagueOf(quest->MasterQuestId) == _select->SelectedLeague(); })) {
    place.questId = (*quest)->MasterQuestId;
  }
  return {.quest = place};
}

String ArenaScreen::MissionTermId() const {
  auto row = RowOf<MasterQuestBattleArenaNode>(_nodeId);
  return row ? row->DestinationMissionLimitedTermId : "";
}

void ArenaScreen::Begin() {
  if (_node->IsOpenNode() && ArenaHowTo::TakeFirstView(_nodeId)) ArenaHowTo::Open(_nodeId, /*isFirstVisit=*/true);
  for (int i = 0; _arrivalPlace && _node->IsOpenNode() && i < _node->CommonQuestInfos.Count(); ++i) {
    const CommonQuestInfo& quest = *_node->CommonQuestInfos[i];
    if (quest.MasterQuestId == _arrivalPlace->DetailId() && !quest.IsLocked && quest.IsInOwnPeriod())
      StartTask(OpenDetail(i));
  }
  // Once the results have been seen, they can be opened by the ranking's button.
  if (_node->IsOpenNode() || !BattleArenaCommon::HasTakenPart(*_node)) return;
  if (!BattleArenaCommon::AreResultsOut(_nodeId) || BattleArenaCommon::HasUnseenResults()) StartTask(ShowResults());
}

}  // namespace velden
