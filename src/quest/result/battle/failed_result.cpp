#include "quest/result/battle/failed_result.h"

#include "api/party/party.h"
#include "api/quest/quest_list.h"
#include "api/quest/quest_request.h"
#include "combat/battle.h"
#include "combat/core/battle_common.h"
#include "combat/core/cue.h"
#include "combat/skills/active_skill.h"
#include "combat/units/battle_units.h"
#include "engine/objects/templates.h"
#include "frame/menu/footer_menu.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/open_list.h"
#include "master/battle/blocks.h"
#include "master/battle/player_parties.h"
#include "master/enums/items.h"
#include "master/quests/quest_families.h"
#include "master/system/constants.h"
#include "net/log_records.h"
#include "net/log_request.h"
#include "net/web_request_manager.h"
#include "quest/detail/quest_start.h"
#include "quest/parts/play_cost.h"
#include "quest/result/battle/after_play.h"
#include "roster/build_up/ladder/ladders.h"
#include "sound/se.h"
#include "state/holdings.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_nodes.h"
#include "state/roster/owned.h"
#include "state/roster/unit_stats.h"
#include "state/user_local_data.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(BattleFailedResult, "UIBattleFailedResultController")

namespace {

void LightCells(const GameObject& cells, const std::set<EnumAttribute>& attributes) {
  int attribute = static_cast<int>(EnumAttribute::FIRE);
  for (auto& cell : cells.children()) {
    bool isLit = attributes.contains(static_cast<EnumAttribute>(attribute++));
    cell->Find("01")->SetActive(isLit);
    cell->Find("02")->SetActive(!isLit);
  }
}

String HeldAmountOf(EnumDefine itemName) {
  String item = ConstantTextOf(itemName);
  return Format(
      "「{0}」{1}", ResourceCommon::GetItemName(EnumItemType::MISC, item),
      ResourceCommon::AmountText(EnumItemType::MISC, item, Holdings::GetItemAmount(EnumItemType::MISC, item)));
}

// Names the items with which a member of the party can gain a level now, or else what is missing.
String GrowthAdvice() {
  using enum BuildupType;
  bool canRiderGrow = false, canTavrinGrow = false, lacksOnlyKurel = false;
  auto canGrow = [&](const BuildupLadder& ladder) {
    int next = ladder.InitialIndex();
    if (next == BuildupLadder::NoStep) return false;
    const BuildupStep& step = ladder.Steps()[next];
    lacksOnlyKurel |= step.ShortageBits == static_cast<std::uint32_t>(ShortageBit::KUREL);
    return step.Status == StepStatus::SELECTABLE;
  };
  for (auto& tag : VeldenManager::SelectedParty()->TagListArray) {
    if (auto rider = Owned::Rider(tag->Rider->RiderId)) canRiderGrow |= canGrow(RiderLadder(LEVELUP, rider));
    if (auto tavrin = Owned::Tavrin(tag->Rider->CategoryId, tag->Tavrin->TavrinId))
      canTavrinGrow |= canGrow(TavrinLadder(LEVELUP, tavrin));
  }
  auto held = List<String>::Empty();
  if (canRiderGrow) held.Add(HeldAmountOf(EnumDefine::ITEM_RIDER_LEVEL_UP_ID));
  if (canTavrinGrow) held.Add(HeldAmountOf(EnumDefine::ITEM_TAVRIN_LEVEL_UP_ID));
  if (held.Count()) return String::Join("と", held.ToArray()) + "を持っています。\n育成で使うと、ぐんと強くなれます。";
  return lacksOnlyKurel ? "レベルを上げるクレルが足りません。\nクエストやミッションで集めましょう。"
                        : "仲間のレベルを上げて、もう一度挑みましょう。";
}

}  // namespace

void BattleFailedResult::Open() {
  using enum FadeInOut::FADE_TIME;
  _quest = QuestManager::Current();
  _base->SetActive(true);
  OpenList::EntryOf(*_base).back = PressesOneOf({_questListBackButton});
  auto bindExit = [this](Button* button, const char* scene, FadeInOut::FADE_TIME fade, SCENE_TRANSITION_ID transition) {
    OnClick(button, [=, this] {
      PlaySe(Se::SND_SYSTEM_DECIDE);
      Leave(scene, fade, transition);
    });
  };
  bindExit(_buildupButton.get(), SceneName::Buildup, SHORT, SCENE_TRANSITION_ID::BUILDUP);
  bindExit(_partyButton.get(), SceneName::Party, SUPER_SHORT, SCENE_TRANSITION_ID::PARTY);
  bindExit(_questListBackButton.get(), NextScenesOf(*_quest).questSelect, SUPER_SHORT, SCENE_TRANSITION_ID::QUEST);

  bool mayRetry = _quest->CanPlayAgain();
  _restartButton->gameObject().SetActive(mayRetry);
  if (mayRetry) {
    OnClick(_restartButton->button(), &BattleFailedResult::OnClickedRestartButton);
    ShowCostOn(*_restartButton, *_quest);
  }
  bool isTutorialBattle = mayRetry && IsInTutorial();  // the tutorial goes on only after a win
  _questListBackButton->gameObject().SetActive(!isTutorialBattle);
  bool isLap = IsOfLap(BattleCommon::Battle->missions.PlayStyle);  // which uses skills, whatever is set
  _skillAutoAdvice->SetActive(!isLap && BattleCommon::CurrentMenuSettings().autoId == SlotOf(AUTO_TYPE::AUTO_ATTACK));
  ShowPower(isTutorialBattle);
  ShowAttributes();
  PlaySe(Se::SND_SYSTEM_INFOMENU);
}

auto BattleFailedResult::WeakestAttributes(const BaseBattleUnit& unit) -> Attributes {
  Attributes weakest;
  int lowest = 0;
  for (int i = static_cast<int>(EnumAttribute::NORMAL); i <= static_cast<int>(EnumAttribute::DRAGON); ++i) {
    auto attribute = static_cast<EnumAttribute>(i);
    int resistance = unit.ResistancePercentTo(attribute);
    if (resistance > lowest) continue;
    if (resistance < lowest) weakest.clear();
    lowest = resistance;
    weakest.insert(attribute);
  }
  return weakest;
}

// Comes before the attributes, because a few more levels often help more.
void BattleFailedResult::ShowPower(bool isTutorialBattle) const {
  auto quest = QuestFamily::Of(_quest->QuestCategory).GetQuest(_quest->QuestId);
  std::uint32_t recommendedPower = quest ? MasterBattleBlockSet::RecommendedPower(quest->MasterBattleBlockSetId) : 0;
  std::uint32_t power = UnitStats::GetCombatPower(VeldenManager::SelectedParty()->TagListArray);
  bool isLent = bool(MasterBattlePlayerParty::LentFor(_quest->QuestCategory, _quest->QuestId));
  bool mayPrepare = !isLent && !isTutorialBattle;
  _powerBlock->SetActive(mayPrepare && power < recommendedPower);
  _partyAdvice->SetActive(mayPrepare);
  _powerText->text = ToText(power);
  _duePowerText->text = ToText(recommendedPower);
  if (_powerBlock->activeSelf()) _growthText->text = GrowthAdvice();
}

void BattleFailedResult::ShowAttributes() const {
  Attributes weak, skillAttributes;
  for (UnitEnemy* enemy : BattleCommon::Battle->units.EnemyList) {
    weak.merge(WeakestAttributes(*enemy));
    for (auto& skill : enemy->ActiveSkills) skillAttributes.insert(skill->Attribute);
  }
  LightCells(*_weakAttributeCells, weak);
  LightCells(*_activeSkillAttributeCells, skillAttributes);
}

// Stamina and plays may be recovered while the screen is shown.
void BattleFailedResult::Update() {
  if (_quest && _restartButton->IsActive()) ShowCostOn(*_restartButton, *_quest);
}

Task BattleFailedResult::OnClickedRestartButton() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  StartObstacle obstacle = ObstacleTo(*_quest);
  if (obstacle == StartObstacle::NONE)
    co_await StartAgain();
  else
    TellOfObstacle(this, obstacle, *_quest);
}

Task BattleFailedResult::StartAgain() {
  auto start = QuestRequest::StartBattle(_quest->QuestCategory, _quest->QuestId, /*isRetry=*/true, _quest->IsAutoLap);
  if (!co_await SendStart(start)) co_return;
  UserLocalData::SaveSelectedParty();
  Leave(SceneName::Battle, FadeInOut::FADE_TIME::SUPER_SHORT, SCENE_TRANSITION_ID::RETRY);
}

void BattleFailedResult::Leave(const char* scene, FadeInOut::FADE_TIME fade, SCENE_TRANSITION_ID transition) {
  auto covered = [transition] {
    ShowCue(cue::Moment{cue::Moment::LEAVING});
    WebRequestManager::SendLogs({LogRequest::KpiBattleFailedTips({static_cast<std::uint32_t>(transition)})});
  };
  SceneOpening opening{.quest = _quest->ReturnPlace(), .fadeTime = fade, .onCovered = covered};
  if (transition == SCENE_TRANSITION_ID::BUILDUP || transition == SCENE_TRANSITION_ID::PARTY) {
    opening.isInHistory = true;  // the player comes back to this quest afterwards
    opening.backTo = NextScenesOf(*_quest).questSelect;
    opening.onReturn = New<SceneOpening>(SceneOpening{.quest = _quest->ReturnPlace()});
  }
  LoadScene(this, scene, opening);
}

}  // namespace velden
