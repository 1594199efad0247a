#include "modes/arena/top/league_panel.h"

#include "api/quest/quest_list.h"
#include "basics/utility.h"
#include "frame/popups/questions.h"
#include "master/arena/arena_quests.h"
#include "modes/arena/arena_standings.h"
#include "modes/arena/league_style.h"
#include "modes/arena/parts/arena_quest_row.h"
#include "sound/se.h"
#include "state/modes/battle_arena_common.h"
#include "state/quest/quest_nodes.h"
#include "state/quest_lookups.h"

namespace velden {

VELDEN_COMPONENT(LeaguePanel, "UICanvasBattleArenaSelectController")

namespace {

constexpr auto None = "--------";

int TabOfLeague(EnumQuestBattleArenaDifficulty league) { return static_cast<int>(league) - 1; }
EnumQuestBattleArenaDifficulty LeagueOfTab(int tab) { return static_cast<EnumQuestBattleArenaDifficulty>(tab + 1); }

}  // namespace

void LeaguePanel::Created() {
  _leagueTabs->onSelected.Add(Guard(this, [this](int tab) {
    _league = LeagueOfTab(tab);
    PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
    ShowLeague();
    ShowQuests();
  }));
  for (int tab = 0; tab < _lockButtons.Count(); ++tab) OnClick(_lockButtons[tab], [this, tab] { TellWhyLocked(tab); });
}

void LeaguePanel::TellWhyLocked(int tab) const {
  String reason = Format("{0}のクエストをすべてクリアすると、\n挑戦できるようになります。",
                         BattleArenaCommon::GetLeagueName(LeagueOfTab(tab - 1)));
  if (!_node->IsOpenNode())
    reason = "開催期間が終了しているため、\nクエストに挑戦できません。";
  else if (!_standings->ByLeague.Count())  // they couldn't be fetched
    reason = "成績を取得できなかったため、\nいまは挑戦できません。\n闘技大会を開きなおしてください。";
  Tell(LeagueStyle::Of(LeagueOfTab(tab)).name, reason);
}

void LeaguePanel::Set(const Ref<QuestNodeInfo>& node, const Ref<ArenaStandings>& standings, League league) {
  _node = node;
  _standings = standings;
  auto highest = static_cast<League>(
      std::clamp<std::uint32_t>(standings->HighestOpenLeague, 1, static_cast<std::uint32_t>(League::HIGHER)));
  _league = league == League::NONE || league > highest ? highest : league;
  ShowTabs();
  ShowLeague();
  ShowQuests();
}

void LeaguePanel::ShowTabs() const {
  for (int tab = 0; tab < _lockButtons.Count(); ++tab) {
    bool isOpen = tab <= TabOfLeague(League::BEGINNER) || tab < static_cast<int>(_standings->HighestOpenLeague);
    _leagueTabs->Tab(tab).interactable = isOpen;
    _lockButtons[tab]->gameObject().SetActive(!isOpen);
  }
  _leagueTabs->Tab(TabOfLeague(_league)).SetIsOnWithoutNotify(true);
}

ArenaStanding* LeaguePanel::StandingIn(League league) const {
  auto& standings = _standings->ByLeague;
  int index = TabOfLeague(league);
  return index >= 0 && index < standings.Count() ? standings[index].get() : nullptr;
}

void LeaguePanel::ShowLeague() {
  const LeagueStyle& style = LeagueStyle::Of(_league);
  _background.Load(_leagueBackground, style.background);
  _emblem.Load(_leagueImage, style.icon);
  _leagueNameText->text = BattleArenaCommon::GetLeagueName(_league) + "の成績";
  const ArenaStanding* standing = StandingIn(_league);
  _highScoreText->text = standing && standing->Score ? ToText(standing->Score) : None;

  const String& node = _node->NodeInfo->Id;
  bool isRanked = BattleArenaCommon::IsLeagueRanked(node, _league) && AreRanksPublic(node);
  _leagueRankText->gameObject().SetActive(isRanked);
  if (!isRanked) return;
  if (!standing || !standing->Rank) {
    _leagueRankText->text = None;
    return;
  }
  std::uint32_t topShare = Utility::RankPerTenThousand(standing->Rank, standing->RankingMax);
  _leagueRankText->text = Format("{0} 上位{1}%", BattleArenaCommon::GetRankingClassName(node, _league, topShare),
                                 static_cast<float>(topShare) / 100);
}

// The hardest quest is at the top. The list opens scrolled down to the first quest.
void LeaguePanel::ShowQuests() {
  for (auto& row : _questRows)
    if (row) row->gameObject().Destroy();
  _questRows.clear();
  auto& quests = _node->CommonQuestInfos;
  for (int i = 0; i < quests.Count(); ++i) {
    auto row = MasterQuestBattleArenaQuest::Instance().Get(quests[i]->MasterQuestId);
    if (!row || row->QuestDifficulty != static_cast<std::uint32_t>(_league) || !quests[i]->IsInOwnPeriod()) continue;
    auto* banner = Templates::Create<ArenaQuestRow>(ArenaQuestRow::PREFAB, _content.get());
    banner->gameObject().name = Format("Quest{0}", _questRows.size());
    banner->gameObject().SetSiblingIndex(0);
    banner->Set(quests[i], _node->IsOpenNode(), QuestLookups::HasProficiencyCampaign(_node, quests[i]->MasterQuestId));
    OnClick(&banner->button(), [this, i] { onQuestPressed(i); });
    _questRows.push_back(banner);
  }
  StartTask(ScrollToFirstQuest());
}

Task LeaguePanel::ScrollToFirstQuest() {
  co_await NextFrame();  // until the old rows are gone
  _scrollRect->SetVerticalNormalizedPosition(0);
}

void LeaguePanel::ColorRecommendedPower() const {
  for (auto& row : _questRows) row->ColorRecommendedPower();
}

// A new rank belongs to `league`, even if another one is shown.
void LeaguePanel::UpdateRank(std::uint32_t rank, std::uint32_t rankedPlayers, League league) {
  auto* standing = StandingIn(league);
  if (!standing) return;
  standing->Rank = rank;
  standing->RankingMax = rankedPlayers;
  if (_league == league) ShowLeague();
}

}  // namespace velden
