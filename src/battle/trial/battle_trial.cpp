#include "battle/trial/battle_trial.h"

#include "api/party/party.h"
#include "api/tower/raid.h"
#include "api/tutorial/tutorial_steps.h"
#include "battle/staging/battle_screen.h"
#include "engine/objects/templates.h"
#include "frame/resources/message.h"
#include "master/raid/guardian_dragons.h"
#include "master/table_define.h"
#include "models/dev_scene.h"
#include "state/quest/quest_manager.h"
#include "state/velden_manager.h"
#include "storage/assets/asset_bundle_manager.h"
#include "storage/assets/resource_loading.h"

namespace velden {
namespace {

constexpr auto TrialScene = "BattleTrial";
constexpr std::uint32_t TrialLevels[] = {30, 1, 10, 20, 50, 80}, TrialRaidHp = 20000;
constexpr int TrialParties = 20;

}  // namespace

void BattleTrial::LoadContent() {
  AssetBundleManager::readsContent = true;
  for (const TableEntry* table : AllTables()) LoadTableFromContent(table->Instance());
  for (int i = 0; i < static_cast<int>(MessageSheet::MAX); ++i) {
    auto sheet = static_cast<MessageSheet>(i);
    Message::SetMessageAsset(sheet, ResourceLoading::LoadNow<MessageAsset>(MessageAsset::PathOfSheet(sheet)));
  }
  VeldenManager::state->tutorialStep = TutorialComplete;
}

void BattleTrial::FirstFrame() {
  LoadContent();
  _quests = PlaySetup::AllBattleQuests();
  for (auto& boss : MasterRaidGuardianDragon::Instance().Records())
    if (_quests.back().id != boss.Id) _quests.push_back({{}, boss.Id});  // one row for each of its levels

  auto quests = List<String>::Empty(), parties = List<String>::Empty(), levels = List<String>::Empty();
  for (const PlayQuest& quest : _quests) quests.Add(quest.id);
  for (int party = 1; party <= TrialParties; ++party) parties.Add(Format("パーティ {0}", party));
  for (std::uint32_t level : TrialLevels) levels.Add(Format("Lv.{0}", level));
  _quest->SetOptions(quests.ToArray());
  _party->SetOptions(parties.ToArray());
  _level->SetOptions(levels.ToArray());
  _autoType->SetOptions({"手動", "オート（通常攻撃）", "オート（スキル）"});
  _autoType->SetValue(static_cast<int>(AUTO_TYPE::AUTO_SKILL));
  OnClick(_startButton, &BattleTrial::Fight);

  const char* named = std::getenv("VELDEN_QUEST");
  auto found = named ? std::ranges::find(_quests, String(named), &PlayQuest::id) : _quests.end();
  if (found == _quests.end()) return;
  _quest->SetValue(static_cast<int>(found - _quests.begin()));
  StartTask(Fight());
}

void BattleTrial::SetUpChosen() const {
  const PlayQuest& quest = _quests.at(_quest->Value());
  std::uint32_t level = TrialLevels[_level->Value()];
  PlaySetup::SetParty(PlaySetup::DrawParty(_party->Value() + 1, level));
  if (quest.category != EnumQuestCategory::NONE) {
    PlaySetup::SetQuest(quest.category, quest.id);
    return;
  }
  PlaySetup::SetRaid(quest.id, /*level=*/1, TrialRaidHp, /*isSolo=*/false);
  PlaySetup::LendParty(PlaySetup::DrawParty(_party->Value() + 1 + TrialParties, level));
}

Task BattleTrial::Fight() {
  _panel->SetActive(false);
  if (!QuestManager::Current()) QuestManager::Create();
  SetUpChosen();
  _conductor = std::make_unique<BattleConductor>(QuestManager::Current(), nullptr);
  _conductor->GetBattle().random.InitState(_party->Value() + 1);
  BattleScreen::Open();
  _conductor->SetSettings({.AutoType = static_cast<AUTO_TYPE>(_autoType->Value())});
  co_await _conductor->Init(/*keepsRecord=*/false);
  while (!_conductor->Ending() || BattleCommon::IsViewBusy(Lane::BANNER)) co_await NextFrame();
  co_await Seconds(3);
  ShowCue(cue::Moment{cue::Moment::LEAVING});
  World::Current().LoadScene(TrialScene);
}

void BattleTrial::Update() {
  if (!_conductor) return;
  _conductor->PlayFrame(World::Current().unscaledDeltaTime);
}

VELDEN_COMPONENT(BattleTrial)

}  // namespace velden
