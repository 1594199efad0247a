#include "battle/hud/battle_ui_manager.h"

#include "battle/flow/battle_controller.h"
#include "battle/hud/battle_menu.h"
#include "battle/hud/head_menu.h"
#include "battle/hud/memory_stone_button.h"
#include "battle/hud/memory_stone_timelines.h"
#include "battle/hud/pause_screen.h"
#include "battle/hud/skill_detail.h"
#include "battle/hud/skill_panel.h"
#include "battle/hud/target_select.h"
#include "battle/shots/shot_director.h"
#include "battle/staging/battle_resource_controller.h"
#include "battle/staging/battle_screen.h"
#include "combat/units/battle_unit.h"

namespace velden {
namespace {

using HudPrefab = BattleResourceController::PREFAB_TYPE;

template <class T>
T* HudPart(GameObject& hud, const char* path) {
  return hud.Find(path)->Get<T>();
}

}  // namespace

BattleUIManager& BattleUIManager::Current() { return *BattleScreen::Current()->Get<BattleUIManager>(); }

void BattleUIManager::ShowAttribute(AtlasImage& icon, EnumAttribute attribute) {
  String name = GetCommonAtlasSpriteName(CMN_SPRITE_TYPE::ATTRIBUTE, static_cast<int>(attribute));
  icon.gameObject().SetActive(!name.IsNullOrEmpty());
  if (!name.IsNullOrEmpty()) icon.SetSpriteName(name);
}

void BattleUIManager::Init() {
  const auto& resources = *Get<BattleResourceController>();
  GameObject& hud = *Templates::Create(*resources.TemplateOf(HudPrefab::UI_BATTLE));
  _UIHeadMenu = HudPart<UIBattleHeadMenuController>(hud, "SafeAreaPanel/CanvasNavi");
  _SkillSelectController = HudPart<SkillMenu>(hud, "SafeAreaPanel/SkillSelect");
  _TargetSelectController = HudPart<TargetMenu>(hud, "SafeAreaPanel/TargetSelect");
  _MemoryStoneController = HudPart<UIBattleMemoryStoneController>(hud, "SafeAreaPanel/BtnMemoryStone");
  _UIActiveSkillDetailController = HudPart<UIBattleActiveSkillDetailController>(hud, "SafeAreaPanel/SkillInfoWindow");
  _UIMemoryStoneDetailController = HudPart<UIBattleMemoryStoneDetailController>(hud, "SafeAreaPanel/StoneInfoWindow");
  _UIMenu = HudPart<UIBattleMenuController>(hud, "CanvasBattleMenuModal");
  _UIPause = Templates::Create<UIBattlePauseController>(*resources.TemplateOf(HudPrefab::UI_SCREEN_PAUSE));
  _UIPause->gameObject().SetActive(false);

  _UIHeadMenu->Init();
  _SkillSelectController->Init();
  _TargetSelectController->Init();
  _MemoryStoneController->Init();
  _UIActiveSkillDetailController->Init();
  _UIMenu->Init();
  _UIPause->Init();
  CreateMemoryStoneTimelines(hud);
}

void BattleUIManager::CreateMemoryStoneTimelines(GameObject& hud) {
  auto prefab = [this](HudPrefab type) { return Get<BattleResourceController>()->TemplateOf(type); };
  if (auto stone = prefab(HudPrefab::MEMORY_STONE_START), timeline = prefab(HudPrefab::MEMORY_STONE_START_TIMELINE);
      stone && timeline) {
    _UIMemoryStoneStart = Templates::Create<UIBattleMemoryStoneStartTimelineController>(*timeline);
    _UIMemoryStoneStart->Init(*Templates::Create(*stone), *HudPart<RawImage>(hud, "MemoryStoneScene"));
  }
  if (auto effect = prefab(HudPrefab::MEMORY_STONE_FIELD), timeline = prefab(HudPrefab::MEMORY_STONE_FIELD_TIMELINE);
      effect && timeline) {
    _UIMemoryStoneField = Templates::Create<UIBattleMemoryStoneFieldTimelineController>(*timeline);
    _UIMemoryStoneField->Init(*Templates::Create(*effect));
  }
}

// The skills come in with their shot. Only on the way back from the targets do they not wait for it.
void BattleUIManager::On(const cue::SkillSelect&) {
  if (_MemoryStoneController->gameObject().activeSelf()) ShowSkillChoice();
}

void BattleUIManager::ShowSkillChoice() const {
  if (_SkillSelectController->IsShown()) return;
  _SkillSelectController->SetShown(true);
  _SkillSelectController->ShowSkillsOf(*BattleCommon::BattleController->ActingUnit());
  _MemoryStoneController->SetRaised(0);
  if (_MemoryStoneController->gameObject().activeSelf()) return;  // back from the targets
  SetMemoryStoneDisp(true);
  _MemoryStoneController->ShowStone(&BattleCommon::Battle->memoryStone);
}

void BattleUIManager::On(const cue::TargetSelect&) {
  BaseBattleUnit& unit = *BattleCommon::BattleController->ActingUnit();
  BattleActiveSkillBase& skill = *unit.ChosenSkill;
  _TargetSelectController->ShowSkill(unit, skill, _SkillSelectController->PlaceOf(skill));
  _SkillSelectController->SetShown(false);
  _MemoryStoneController->SetRaised(_TargetSelectController->ExtraHeight());
}

void BattleUIManager::On(const cue::Controls& controls) { _UIHeadMenu->ShowControls(controls); }

void BattleUIManager::On(const cue::OpenPause& pause) {
  if (pause.closesMenu) _UIMenu->CloseMenu();
  _UIPause->OpenPause();
}

void BattleUIManager::On(const cue::Moment& moment) {
  switch (moment.kind) {
    using enum cue::Moment::Kind;
    case WAVE_BEGINS:
    case ACTION_BEGINS:
      _UIHeadMenu->Enable();
      break;
    case COMMAND_SHOWN:
      ShowSkillChoice();
      break;
    case TARGET_CHOSEN:
      CloseSkillDetail();
      break;
    case TARGET_CANCELED:
      HideSelection();
      break;
    case CHOICE_END:
    case CHOICE_BY_AUTO:
    case WAVE_GONE:
      HideChoice();
      break;
    case WAVE_ENDS:
      HideMenus();
      break;
    case PARTY_DOWN:
    case TIME_UP:
    case ENEMIES_DOWN:
    case BOSS_DEFEAT:
    case RETIRING:
    case FAILED_RESULT:
      HideAll();
      break;
    default:
      break;
  }
}

void BattleUIManager::On(const cue::ActionMoment& moment) {
  using enum cue::ActionMoment::Kind;
  if (moment.kind == FIELD_RESTORED) _UIHeadMenu->Enable();
  if (_UIMemoryStoneStart && moment.kind == STONE_START) _UIMemoryStoneStart->PlayMemoryStoneStartTimeline();
  if (_UIMemoryStoneStart && moment.kind == STONE_START_END) _UIMemoryStoneStart->StopMemoryStoneStartTimeline();
  if (_UIMemoryStoneField && moment.kind == STONE_FIELD)
    _UIMemoryStoneField->PlayMemoryStoneFieldTimeline(*ShotDirector::Current()->HolderAt(moment.unit->PosNo));
  if (_UIMemoryStoneField && moment.kind == STONE_FIELD_END) _UIMemoryStoneField->StopMemoryStoneFieldTimeline();
}

bool BattleUIManager::IsBusy(Lane lane) const {
  if (lane == Lane::BANNER) return _UIMemoryStoneStart && _UIMemoryStoneStart->IsPlaying();
  if (lane != Lane::TIMELINE) return false;
  using StartState = UIBattleMemoryStoneStartTimelineController::STATE;
  return (_UIMemoryStoneStart && _UIMemoryStoneStart->State == StartState::PLAY) ||
         (_UIMemoryStoneField && _UIMemoryStoneField->IsPlaying());
}

void BattleUIManager::OpenMenu() const { _UIMenu->OpenMenu(); }

void BattleUIManager::ClosePause() const { _UIPause->ClosePause(); }

void BattleUIManager::ShowSkillDetail(const BaseBattleUnit& unit, const BattleActiveSkillBase& skill,
                                      bool isLongPress) const {
  _UIActiveSkillDetailController->ShowSkill(skill, unit, isLongPress);
}
void BattleUIManager::CloseSkillDetail() const { _UIActiveSkillDetailController->Close(); }

void BattleUIManager::ShowMemoryStoneDetail(const BattleMemoryStoneEffect& stone) const {
  _UIMemoryStoneDetailController->Open(stone);
}
void BattleUIManager::CloseMemoryStoneDetail() const { _UIMemoryStoneDetailController->Close(); }

void BattleUIManager::ShowStoneArmed(bool isArmed) const {
  if (_SkillSelectController->IsShown()) _SkillSelectController->ShowStoneArmed(isArmed);
}

Action<> BattleUIManager::MemoryStoneTap() const {
  Ptr<UIBattleMemoryStoneController> stone = _MemoryStoneController;
  return Guard(stone.get(), [stone] { stone->ToggleArmed(); });
}

void BattleUIManager::HideSelection() const {
  _TargetSelectController->Disable();
  _SkillSelectController->SetShown(false);
}

void BattleUIManager::SetMemoryStoneDisp(bool isShown) const {
  _MemoryStoneController->gameObject().SetActive(isShown);
}

void BattleUIManager::HideChoice() const {
  HideSelection();
  SetMemoryStoneDisp(false);
  CloseSkillDetail();
  CloseMemoryStoneDetail();
}

void BattleUIManager::HideMenus() const {
  _UIHeadMenu->Disable();
  _UIMenu->CloseMenu();
}

void BattleUIManager::HideChoiceAndMenus() const {
  HideChoice();
  HideMenus();
}

// A retire may come in the middle of the stone's performance.
void BattleUIManager::HideAll() const {
  HideChoiceAndMenus();
  if (_UIMemoryStoneStart) _UIMemoryStoneStart->StopMemoryStoneStartTimeline();
  if (_UIMemoryStoneField) _UIMemoryStoneField->StopMemoryStoneFieldTimeline();
}

}  // namespace velden
