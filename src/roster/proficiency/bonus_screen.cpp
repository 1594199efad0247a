#include "roster/proficiency/bonus_screen.h"

#include "api/box/tavrin_request.h"
#include "frame/popups/questions.h"
#include "frame/screens/send_change.h"
#include "frame/screens/sub_screen.h"
#include "roster/build_up/ladder/ladders.h"
#include "roster/build_up/result/buildup_show.h"
#include "roster/build_up/result/tavrin_cries.h"
#include "roster/build_up/select/confirm_modals.h"
#include "roster/proficiency/sharers_modal.h"
#include "sound/players/sound_player.h"
#include "sound/se.h"
#include "state/roster/growth_rules.h"
#include "state/roster/owned.h"
#include "state/roster/roster.h"

namespace velden {

VELDEN_COMPONENT(ProficiencyBonusScreen, "TavrinProficiencyLevelBonusListController")

TaskOf<bool> ProficiencyBonusScreen::Open(Ptr<GameObject> opener, Ref<TavrinProficiencyInfo> target) {
  SubScreen<ProficiencyBonusScreen> page(PREFAB, {.opener = opener});
  page->Init(target);
  co_return co_await page.Result();
}

void ProficiencyBonusScreen::Init(const Ref<TavrinProficiencyInfo>& target) {
  BeginSetup();
  _target = target;
  _sharingSpecies = CategoriesSharingProficiency(target->MasterTavrinCategoryId);
  _proficiencyPanel->OnSharersClicked = Guard(this, [this] {
    if (_action.IsOver()) _action = StartTask(OpenSharers());
  });
  ShowTarget();
  SwitchTab(TAB_BONUSES);

  _tabs->onSelected.Add(Guard(this, [this](int tab) {
    if (tab == _tab) return;
    if (!_action.IsOver()) return _tabs->Select(_tab);
    PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
    SwitchTab(static_cast<PageTab>(tab));
  }));
  std::uint32_t neededCap = GrowthRules::LastCommonProficiencyCap();
  bool canBuyCaps = GrowthRules::ProficiencyCapOf(target->MasterTavrinCategoryId) >= neededCap;
  _tabs->Tab(TAB_CAPS).interactable = canBuyCaps;
  GameObject* lock = _tabs->Tab(TAB_CAPS).gameObject().Find("Lock");
  lock->SetActive(!canBuyCaps);
  OnClick(lock->Get<Button>(), [neededCap] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    Tell("解放条件", Format("熟練度Lvの上限が{0}になると、\n解放できるようになります。", neededCap));
  });
  OnClick(_buildupButton, [this] {
    if (_action.IsOver() && _ladder.Chosen()) _action = StartTask(OnDecideButtonClicked());
  });

  _cryPlayer = gameObject().GetOrAdd<SoundPlayer>();
  StartTask(_cryPlayer->LoadAndWait(TavrinCries::Bank));
  SetWayBack([this] {
    _cryPlayer->Unload();
    Close(*result);
  });
  EndSetup();
}

void ProficiencyBonusScreen::ShowTarget() const {
  _proficiencyPanel->Set(_target);
  _proficiencyPanel->ShowSharersButton(
      _sharingSpecies.Any([this](const String& id) { return id != _target->MasterTavrinCategoryId; }));
}

void ProficiencyBonusScreen::SwitchTab(PageTab type) {
  _tab = type;
  bool showsBonuses = type == TAB_BONUSES;
  _guideText->text = showsBonuses ? "熟練度Lvと熟練度ボーナスを確認できます" : "解放する上限Lvを選択してください";
  _materialPlace->SetActive(!showsBonuses);
  _bonusTable->gameObject().SetActive(showsBonuses);
  _capTable->gameObject().SetActive(!showsBonuses);
  if (showsBonuses) return _bonusTable->Set(LevelBonusesOf(*_target));

  _ladder = ProficiencyLadder(_target->MasterTavrinCategoryId);
  ShowCost();
  _capTable->Set(_ladder, Guard(this, [this](int index) { OnStepClicked(index); }));
}

Task ProficiencyBonusScreen::OpenSharers() {
  SubScreen<ProficiencySharersModal> modal(ProficiencySharersModal::PREFAB);
  modal->ShowKinds(_sharingSpecies);
  co_await modal.Closed();
}

// ---- buying a cap

void ProficiencyBonusScreen::OnStepClicked(int index) {
  if (!_action.IsOver() || !_ladder.Choose(index)) return;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  _capTable->ShowSteps(_ladder);
  ShowCost();
}

void ProficiencyBonusScreen::ShowCost() const {
  const BuildupStep* step = _ladder.Chosen();
  _materialSlot->ShowMaterial(step && !step->Costs.empty() ? _ladder.Materials().Find(step->Costs[0].Item) : nullptr);
  _buildupButton->interactable = step != nullptr;
}

// The back key is held back by the request's touch block, and then by the show. After a failure the step stays chosen.
Task ProficiencyBonusScreen::OnDecideButtonClicked() {
  constexpr auto Type = BuildupType::PROFICIENCY_LIMIT_BREAK;
  PlaySe(Se::SND_SYSTEM_DECIDE);
  if (!co_await ConfirmBuildup(Type, _ladder.Materials().ConsumedItems())) co_return;

  String id = _target->MasterTavrinCategoryId;
  std::uint32_t before = GrowthRules::ProficiencyCapOf(id), after = _ladder.Chosen()->Level;
  InputUserResource resources{.BoxItem = true};
  resources.GameMissionInfo = resources.TavrinProficiency = true;
  auto release = TavrinRequest::RaiseProficiencyCap(id, after - before);
  bool isAnswered = co_await SendChange({release}, Refresh().Resources(resources));
  if (!isAnswered && GrowthRules::ProficiencyCapOf(id) < after) co_return;

  *result = true;
  _buildupButton->interactable = false;
  co_await BuildupShow::Perform(Type, {.speciesId = id}, Guard(this, [this] { ShowRaisedCap(); }));
  co_await TellAndWait("熟練度Lvの上限上昇", Format("熟練度Lvの上限\n{0} → {1}", before, after), Se::SND_SYSTEM_CANCEL);
}

void ProficiencyBonusScreen::ShowRaisedCap() {
  String id = _target->MasterTavrinCategoryId;
  PlaySe(Se::SND_SYSTEM_LB_STAMP);
  TavrinCries::Play(*_cryPlayer, id);
  if (auto refreshed = Owned::Proficiency(id)) _target = refreshed;
  ShowTarget();
  _ladder = ProficiencyLadder(id);
  _capTable->ShowSteps(_ladder);
  ShowCost();
}

}  // namespace velden
