#include "modes/raid/result/defeat_screen.h"

#include "api/tower/raid_calls.h"
#include "api/tower/raid_groups.h"
#include "engine/objects/templates.h"
#include "frame/menu/footer_menu.h"
#include "frame/popups/questions.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/staging.h"
#include "frame/screens/sub_screen.h"
#include "master/tower/tower_rewards.h"
#include "master/tower/towers.h"
#include "modes/arena/parts/scores.h"
#include "modes/raid/dragon_rows.h"
#include "modes/raid/parties/follow_bonus_modal.h"
#include "modes/raid/parts/boss_panel.h"
#include "modes/raid/ranking/raid_group_modal.h"
#include "modes/raid/ranking/raid_lists.h"
#include "modes/raid/result/result_calls.h"
#include "modes/tower/tower_ways.h"
#include "roster/views/parts/reward_list.h"
#include "sound/se.h"
#include "state/home/ranking_reward_info.h"
#include "state/modes/tower_floors.h"
#include "state/modes/tower_rankings.h"
#include "state/roster/table_lookups.h"

namespace velden {

VELDEN_COMPONENT(RaidDefeatScreen, "UICanvasRaidResultAttackController")
VELDEN_COMPONENT(MissedRaidDefeatScreen, "UICanvasRaidResultNoAttackController")

namespace {

using enum RaidDefeatScreen::RESULT_TYPE;
constexpr std::int32_t RankUpSound = 37;

// False: there is nothing to list.
bool ShowItems(RewardList& list, const RaidDefeatReward::Items& items) {
  bool hasAny = !items.IsNull() && items.Length();
  list.gameObject().SetActive(hasAny);
  if (hasAny) list.SetRaidDefeatReward(items);
  return hasAny;
}

}  // namespace

RaidDefeatScreen::RaidDefeatScreen() = default;
RaidDefeatScreen::~RaidDefeatScreen() = default;

void RaidDefeatScreen::Set(RESULT_TYPE type, const RaidDefeat& defeat) {
  _page = type;
  _defeat = defeat;
}

void RaidDefeatScreen::Setup() {
  BindOk();
  _members = _defeat.battle ? _defeat.battle->RankingArray : TowerRankings::GroupMembers();
  _ownEntry = TowerRankings::OwnEntryIn(_members);
  OnClick(_followButton, &RaidDefeatScreen::OnFollowButtonClicked);
  _defeatScorePage->onEvent.Add(Guard(this, [this](const String& sound) {
    std::int32_t number = 0;
    if (!TryParse(sound.view(), number)) return;
    if (!_staging->IsSkipped() && (number != RankUpSound || _hasRisen)) _towerSoundPlayer->Request(number);
  }));
  ShowDragon(SpeciesOfDragon(DefeatedDragon(_defeat)));
  StartTask(TellOfDefeat());
}

// All but the player who dealt the last blow are told first that the dragon has fallen.
Task RaidDefeatScreen::TellOfDefeat() {
  if (_page == HAS_NOT_FOUGHT) {
    co_await TellAndWait("確認",
                         "他の共闘メンバーによって\n守護竜が討伐されました。\n\n守護竜戦に参加しなかったため、\n"
                         "報酬は獲得できません。",
                         Se::SND_SYSTEM_DECIDE, {.okText = "OK"});
    co_return co_await ReturnFromResult();
  }
  if (!_defeat.battle)
    co_await TellAndWait("確認", "他の共闘メンバーによって\n守護竜が討伐されました。\n\n討伐結果を表示します。",
                         Se::SND_SYSTEM_DECIDE, {.okText = "OK"});
  co_await Show(_page);
}

// ---- the pages

Task RaidDefeatScreen::Show(RESULT_TYPE type) {
  _page = type;
  _okButton->interactable = false;
  _followButton->gameObject().SetActive(type == SCORE);
  Animator* pages[] = {&*_defeatScorePage, &*_defeatRewardsPage, &*_defeatMembersPage};
  Animator* page = pages[static_cast<int>(type)];
  for (Animator* other : pages) other->gameObject().SetActive(other == page);
  _dragon->SetActive(type == SCORE);  // the others fill the screen
  if (type == SCORE) ShowScore();
  if (type == REWARDS) ShowRewards();
  if (type == MEMBERS) ShowMembers();
  PlaySe(Se::SND_SYSTEM_WINDOW_OPEN);
  _staging->Begin();
  co_await _staging->Play(page);
  _staging->End();
  EnableOk();
}

void RaidDefeatScreen::ShowScore() {
  RaidScore score = RaidScore::Of(_defeat, _ownEntry);
  _hasRisen = score.SaveRecords();
  _totalScore->ShowRaid(score.info);
  _scoreDetail->ShowRaid(score.info);
  CommonRaidBossInfo boss = DefeatedDragon(_defeat);
  _raidBossPanel->SetDefeated(boss, SpeciesOfDragon(boss), _ownEntry ? _ownEntry->Damage : 0);
  _newHighScoreMark->SetActive(false);
  _rankUpMark->SetActive(_hasRisen);
}

void RaidDefeatScreen::ShowRewards() {
  RaidDefeatReward reward = RaidDefeatReward::Of(_defeat);
  bool hasMissions = ShowItems(*_missionRewards, reward.DefeatPointMissionRewardListArray);
  _missionBlock->SetActive(hasMissions);
  if (hasMissions) ShowMissionRewards(reward);
  bool hasAny = ShowItems(*_defeatRewards, reward.DefeatRewardListArray) | hasMissions;
  hasAny |= ShowItems(*_returnedStamina, reward.DefeatStaminaBackListArray);

  auto& ranking = reward.DamageRankingRewardListArray;
  bool isRewarded = _ownEntry && !ranking.IsNull() && ranking.Length();
  _damageRankingBlock->SetActive(isRewarded);
  if (isRewarded)
    _rankingReward->Set({.Title = Format("{0}位報酬", _ownEntry->Rank),
                         .HasCrown = _ownEntry->Rank == 1,
                         .RowIndex = static_cast<std::int32_t>(_ownEntry->Rank) - 1,
                         .ItemList = ranking});
  bool isEmpty = !hasAny && !isRewarded;
  _noRewardBlock->gameObject().SetActive(isEmpty);
  _overflowNote->SetActive(_defeat.overflows);
  _calmSky->SetActive(isEmpty);
  _rays->SetActive(!isEmpty);
  if (!reward.isKnown) _noRewardBlock->text = "報酬を読み込めませんでした";
}

void RaidDefeatScreen::ShowMissionRewards(const RaidDefeatReward& reward) const {
  auto tower = RowOf<MasterTower>(TowerCommon::CurrentTowerId());
  const MasterTowerDefeatPointMissionRecord* next = nullptr;
  for (auto* mission : GroupOrderedBy<MasterTowerDefeatPointMission>(
           tower ? tower->MasterDefeatPointMissionId : "", &MasterTowerDefeatPointMissionRecord::DefeatPoint)) {
    if (mission->DefeatPoint > reward.TotalDefeatPoint) {
      next = mission;
      break;
    }
    _reachedGoalText->text = Format("{0}pt", mission->DefeatPoint);
  }
  _nextGoalBlock->SetActive(next);
  if (next) _pointsToNextGoalText->text = Format("{0}pt", next->DefeatPoint - reward.TotalDefeatPoint);
}

void RaidDefeatScreen::ShowMembers() {
  _rankingList->SetMembers(_members, static_cast<std::uint32_t>(TowerRankings::MemberSortType::DAMAGE),
                           {.opener = &gameObject()});
  _raidOwnRankRow->gameObject().SetActive(bool(_ownEntry));
  if (_ownEntry) _raidOwnRankRow->Set(_ownEntry, /*hasProfile=*/false);
  _likeAllButton->Set(OthersIds(), EnumLocationId::HOME);
}

Array<String> RaidDefeatScreen::OthersIds() const {
  auto ids = List<String>::Empty();
  if (!_members.IsNull())
    for (auto& member : _members)
      if (member != _ownEntry) ids.Add(member->UserId);
  return ids.ToArray();
}

// ---- on

Task RaidDefeatScreen::OnOkButtonClicked() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  _okButton->interactable = false;
  if (_page == MEMBERS)
    StartTask(ReturnFromResult());
  else
    StartTask(Show(_page == SCORE ? REWARDS : MEMBERS));
  co_return;
}

// The group, what following its members brings, and on to the rewards.
Task RaidDefeatScreen::OnFollowButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  {
    SubScreen<RaidGroupModal> group(RaidGroupModal::PREFAB);
    group->Open();
    co_await group.Closed();
  }
  {
    SubScreen<FollowBonusModal> bonus(FollowBonusModal::PREFAB);
    bonus->Open();
    co_await bonus.Closed();
  }
  co_await Show(REWARDS);
}

Task RaidDefeatScreen::ReturnFromResult() {
  _canvasGroup->alpha = 0;
  _canvasGroup->blocksRaycasts = false;
  if (co_await MarkRaidResultAsSeen()) TowerWays::ReturnToTower(this);
}

void MissedRaidDefeatScreen::FirstFrame() {
  OnClick(_okButton, [this] { LoadScene(this, SceneName::Raid); });
}

}  // namespace velden
