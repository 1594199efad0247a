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
  _headMenu = HudPart<UIBattleHeadMenuController>(hud, "SafeAreaPanel/CanvasNavi");
  _skillMenu = HudPart<SkillMenu>(hud, "SafeAreaPanel/SkillSelect");
  _targetMenu = HudPart<TargetMenu>(hud, "SafeAreaPanel/TargetSelect");
  _memoryStone = HudPart<UIBattleMemoryStoneController>(hud, "SafeAreaPanel/BtnMemoryStone");
  _skillDetail = HudPart<UIBattleActiveSkillDetailController>(hud, "SafeAreaPanel/SkillInfoWindow");
  _memoryStoneDetail = HudPart<UIBattleMemoryStoneDetailController>(hud, "SafeAreaPanel/StoneInfoWindow");
  _menu = HudPart<UIBattleMenuController>(hud, "CanvasBattleMenuModal");
  _pause = Templates::Create<UIBattlePauseController>(*resources.TemplateOf(HudPrefab::UI_SCREEN_PAUSE));
  _pause->gameObject().SetActive(false);

  _headMenu->Init();
  _skillMenu->Init();
  _targetMenu->Init();
  _memoryStone->Init();
  _skillDetail->Init();
  _menu->Init();
  _pause->Init();
  CreateMemoryStoneTimelines(hud);
}

void BattleUIManager::CreateMemoryStoneTimelines(GameObject& hud) {
  auto prefab = [this](HudPrefab type) { return Get<BattleResourceController>()->TemplateOf(type); };
  if (auto stone = prefab(HudPrefab::MEMORY_STONE_START), timeline = prefab(HudPrefab::MEMORY_STONE_START_TIMELINE);
      stone && timeline) {
    _stoneStart = Templates::Create<UIBattleMemoryStoneStartTimelineController>(*timeline);
    _stoneStart->Init(*Templates::Create(*stone), *HudPart<RawImage>(hud, "MemoryStoneScene"));
  }
  if (auto effect = prefab(HudPrefab::MEMORY_STONE_FIELD), timeline = prefab(HudPrefab::MEMORY_STONE_FIELD_TIMELINE);
      effect && timeline) {
    _stoneField = Templates::Create<UIBattleMemoryStoneFieldTimelineController>(*timeline);
    _stoneField->Init(*Templates::Create(*effect));
  }
}

// The skills come in with their shot. Only on the way back from the targets do they not wait for it.
void BattleUIManager::On(const cue::SkillSelect&) {
  if (_memoryStone->gameObject().activeSelf()) ShowSkillChoice();
}

void BattleUIManager::ShowSkillChoice() const {
  if (_skillMenu->IsShown()) return;
  _skillMenu->SetShown(true);
  _skillMenu->ShowSkillsOf(*BattleCommon::BattleController->ActingUnit());
  _memoryStone->SetLift(0);
  if (_memoryStone->gameObject().activeSelf()) return;  // back from the targets
  SetMemoryStoneShown(true);
  _memoryStone->ShowStone(&BattleCommon::Battle->memoryStone);
}

void BattleUIManager::On(const cue::TargetSelect&) {
  BaseBattleUnit& unit = *BattleCommon::BattleController->ActingUnit();
  BattleActiveSkillBase& skill = *unit.ChosenSkill;
  _targetMenu->ShowSkill(unit, skill, _skillMenu->PlaceOf(skill));
  _skillMenu->SetShown(false);
  _memoryStone->SetLift(_targetMenu->ExtraHeight());
}

void BattleUIManager::On(const cue::Controls& controls) { _headMenu->ShowControls(controls); }

void BattleUIManager::On(const cue::OpenPause& pause) {
  if (pause.closesMenu) _menu->CloseMenu();
  _pause->OpenPause();
}

void BattleUIManager::On(const cue::Moment& moment) {
  switch (moment.kind) {
    using enum cue::Moment::Kind;
    case WAVE_BEGINS:
    case ACTION_BEGINS:
      _headMenu->Enable();
      break;
    case COMMAND_SHOWN:
      ShowSkillChoice();
      break;
    case TARGET_CHOSEN:
      CloseSkillDetail();
      break;
    case TARGET_CANCELED:
      HideSkillAndTargetMenus();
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
  if (moment.kind == FIELD_RESTORED) _headMenu->Enable();
  if (_stoneStart && moment.kind == STONE_START) _stoneStart->Play();
  if (_stoneStart && moment.kind == STONE_START_END) _stoneStart->Stop();
  if (_stoneField && moment.kind == STONE_FIELD)
    _stoneField->PlayOn(*ShotDirector::Current()->HolderAt(moment.unit->PosNo));
  if (_stoneField && moment.kind == STONE_FIELD_END) _stoneField->Stop();
}

bool BattleUIManager::IsBusy(Lane lane) const {
  if (lane == Lane::BANNER) return _stoneStart && _stoneStart->IsPlaying();
  if (lane != Lane::TIMELINE) return false;
  using StartState = UIBattleMemoryStoneStartTimelineController::STATE;
  return (_stoneStart && _stoneStart->State == StartState::PLAY) || (_stoneField && _stoneField->IsPlaying());
}

void BattleUIManager::OpenMenu() const { _menu->OpenMenu(); }

void BattleUIManager::ClosePause() const { _pause->ClosePause(); }

void BattleUIManager::ShowSkillDetail(const BaseBattleUnit& unit, const BattleActiveSkillBase& skill,
                                      bool isLongPress) const {
  _skillDetail->ShowSkill(skill, unit, isLongPress);
}
void BattleUIManager::CloseSkillDetail() const { _skillDetail->Close(); }

void BattleUIManager::ShowMemoryStoneDetail(const BattleMemoryStone& stone) const { _memoryStoneDetail->Open(stone); }
void BattleUIManager::CloseMemoryStoneDetail() const { _memoryStoneDetail->Close(); }

void BattleUIManager::ShowStoneArmed(bool isArmed) const {
  if (_skillMenu->IsShown()) _skillMenu->ShowStoneArmed(isArmed);
}

Action<> BattleUIManager::MemoryStoneTap() const {
  Ptr<UIBattleMemoryStoneController> stone = _memoryStone;
  return Guard(stone.get(), [stone] { stone->ToggleArmed(); });
}

void BattleUIManager::HideSkillAndTargetMenus() const {
  _targetMenu->Disable();
  _skillMenu->SetShown(false);
}

void BattleUIManager::SetMemoryStoneShown(bool isShown) const { _memoryStone->gameObject().SetActive(isShown); }

void BattleUIManager::HideChoice() const {
  HideSkillAndTargetMenus();
  SetMemoryStoneShown(false);
  CloseSkillDetail();
  CloseMemoryStoneDetail();
}

void BattleUIManager::HideMenus() const {
  _headMenu->Disable();
  _menu->CloseMenu();
}

void BattleUIManager::HideChoiceAndMenus() const {
  HideChoice();
  HideMenus();
}

// A retire may come in the middle of the stone's performance.
void BattleUIManager::HideAll() const {
  HideChoiceAndMenus();
  if (_stoneStart) _stoneStart->Stop();
  if (_stoneField) _stoneField->Stop();
}

}  // namespace velden
