#include "battle/hud/battle_hud.h"

#include "battle/flow/battle_conductor.h"
#include "battle/hud/battle_icons.h"
#include "battle/hud/battle_menu.h"
#include "battle/hud/head_menu.h"
#include "battle/hud/memory_stone_button.h"
#include "battle/hud/memory_stone_timelines.h"
#include "battle/hud/pause_screen.h"
#include "battle/hud/skill_detail.h"
#include "battle/hud/skill_menu.h"
#include "battle/hud/target_menu.h"
#include "battle/shots/shot_director.h"
#include "battle/staging/battle_screen.h"
#include "battle/staging/battle_templates.h"
#include "combat/units/battle_unit.h"

namespace velden {
namespace {

using HudPrefab = BattleTemplates::PREFAB_TYPE;

template <class T>
T* HudPart(GameObject& hud, const char* path) {
  return hud.Find(path)->Get<T>();
}

}  // namespace

BattleHud& BattleHud::Current() { return *BattleScreen::Current()->Get<BattleHud>(); }

void BattleHud::ShowAttribute(AtlasImage& icon, EnumAttribute attribute) {
  String name =
      BattleIcons::GetCommonAtlasSpriteName(BattleIcons::COMMON_SPRITE_TYPE::ATTRIBUTE, static_cast<int>(attribute));
  icon.gameObject().SetActive(!name.IsNullOrEmpty());
  if (!name.IsNullOrEmpty()) icon.SetSpriteName(name);
}

void BattleHud::Init() {
  const auto& resources = *Get<BattleTemplates>();
  GameObject& hud = *Templates::Create(*resources.TemplateOf(HudPrefab::UI_BATTLE));
  _headMenu = HudPart<HeadMenu>(hud, "SafeAreaPanel/CanvasNavi");
  _skillMenu = HudPart<SkillMenu>(hud, "SafeAreaPanel/SkillSelect");
  _targetMenu = HudPart<TargetMenu>(hud, "SafeAreaPanel/TargetSelect");
  _memoryStone = HudPart<MemoryStoneButton>(hud, "SafeAreaPanel/BtnMemoryStone");
  _skillDetail = HudPart<SkillDetail>(hud, "SafeAreaPanel/SkillInfoWindow");
  _memoryStoneDetail = HudPart<MemoryStoneDetail>(hud, "SafeAreaPanel/StoneInfoWindow");
  _menu = HudPart<BattleMenu>(hud, "CanvasBattleMenuModal");
  _pause = Templates::Create<PauseScreen>(*resources.TemplateOf(HudPrefab::UI_SCREEN_PAUSE));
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

void BattleHud::CreateMemoryStoneTimelines(GameObject& hud) {
  auto prefab = [this](HudPrefab type) { return Get<BattleTemplates>()->TemplateOf(type); };
  if (auto stone = prefab(HudPrefab::MEMORY_STONE_START), timeline = prefab(HudPrefab::MEMORY_STONE_START_TIMELINE);
      stone && timeline) {
    _stoneBreaking = Templates::Create<MemoryStoneBreaking>(*timeline);
    _stoneBreaking->Init(*Templates::Create(*stone), *HudPart<RawImage>(hud, "MemoryStoneScene"));
  }
  if (auto effect = prefab(HudPrefab::MEMORY_STONE_FIELD), timeline = prefab(HudPrefab::MEMORY_STONE_FIELD_TIMELINE);
      effect && timeline) {
    _stoneGlow = Templates::Create<MemoryStoneGlow>(*timeline);
    _stoneGlow->Init(*Templates::Create(*effect));
  }
}

// Skills appear with their shot (COMMAND_SHOWN), or at once when the player returns from the targets.
void BattleHud::On(const cue::SkillSelect&) {
  if (_memoryStone->gameObject().activeSelf()) ShowSkillChoice();
}

void BattleHud::ShowSkillChoice() const {
  if (_skillMenu->IsShown()) return;
  _skillMenu->SetShown(true);
  _skillMenu->ShowSkillsOf(*BattleCommon::BattleConductor->ActingUnit());
  _memoryStone->RaiseBy(0);
  if (_memoryStone->gameObject().activeSelf()) return;  // the player has returned from the targets
  SetMemoryStoneShown(true);
  _memoryStone->ShowStone(&BattleCommon::Battle->memoryStone);
}

void BattleHud::On(const cue::TargetSelect&) {
  BaseBattleUnit& unit = *BattleCommon::BattleConductor->ActingUnit();
  BattleActiveSkillBase& skill = *unit.ChosenSkill;
  _targetMenu->ShowSkill(unit, skill, _skillMenu->ButtonAreaOf(skill));
  _skillMenu->SetShown(false);
  _memoryStone->RaiseBy(_targetMenu->ExtraHeight());
}

void BattleHud::On(const cue::Controls& controls) { _headMenu->ShowControls(controls); }

void BattleHud::On(const cue::OpenPause& pause) {
  if (pause.closesMenu) _menu->CloseMenu();
  _pause->OpenPause();
}

void BattleHud::On(const cue::Moment& moment) {
  switch (moment.kind) {
    using enum cue::Moment::Kind;
    case WAVE_BEGINS:
    case ACTION_BEGINS:
      _headMenu->Show();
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

void BattleHud::On(const cue::ActionMoment& moment) {
  using enum cue::ActionMoment::Kind;
  if (moment.kind == FIELD_RESTORED) _headMenu->Show();
  if (_stoneBreaking && moment.kind == MEMORY_STONE_SCENE) _stoneBreaking->Play();
  if (_stoneBreaking && moment.kind == MEMORY_STONE_SCENE_END) _stoneBreaking->Stop();
  if (_stoneGlow && moment.kind == MEMORY_STONE_GLOW)
    _stoneGlow->PlayOn(*ShotDirector::Current()->HolderAt(moment.unit->PosNo));
  if (_stoneGlow && moment.kind == MEMORY_STONE_GLOW_END) _stoneGlow->Stop();
}

bool BattleHud::IsBusy(Lane lane) const {
  if (lane == Lane::BANNER) return _stoneBreaking && _stoneBreaking->IsPlaying();
  if (lane != Lane::TIMELINE) return false;
  return (_stoneBreaking && _stoneBreaking->State == MemoryStoneBreaking::STATE::PLAY) ||
         (_stoneGlow && _stoneGlow->IsPlaying());
}

void BattleHud::OpenMenu() const { _menu->OpenMenu(); }

void BattleHud::ClosePause() const { _pause->ClosePause(); }

void BattleHud::ShowSkillDetail(const BaseBattleUnit& unit, const BattleActiveSkillBase& skill,
                                bool isLongPress) const {
  _skillDetail->ShowSkill(skill, unit, isLongPress);
}
void BattleHud::CloseSkillDetail() const { _skillDetail->Close(); }

void BattleHud::ShowMemoryStoneDetail(const BattleMemoryStone& stone) const { _memoryStoneDetail->Open(stone); }
void BattleHud::CloseMemoryStoneDetail() const { _memoryStoneDetail->Close(); }

void BattleHud::ShowStoneArmed(bool isArmed) const {
  if (_skillMenu->IsShown()) _skillMenu->ShowStoneArmed(isArmed);
}

Action<> BattleHud::MemoryStoneTap() const {
  Ptr<MemoryStoneButton> stone = _memoryStone;
  return Guard(stone.get(), [stone] { stone->ToggleArmed(); });
}

void BattleHud::HideSkillAndTargetMenus() const {
  _targetMenu->Hide();
  _skillMenu->SetShown(false);
}

void BattleHud::SetMemoryStoneShown(bool isShown) const { _memoryStone->gameObject().SetActive(isShown); }

void BattleHud::HideChoice() const {
  HideSkillAndTargetMenus();
  SetMemoryStoneShown(false);
  CloseSkillDetail();
  CloseMemoryStoneDetail();
}

void BattleHud::HideMenus() const {
  _headMenu->Hide();
  _menu->CloseMenu();
}

void BattleHud::HideChoiceAndMenus() const {
  HideChoice();
  HideMenus();
}

// The player may retire in the middle of the stone's performance.
void BattleHud::HideAll() const {
  HideChoiceAndMenus();
  if (_stoneBreaking) _stoneBreaking->Stop();
  if (_stoneGlow) _stoneGlow->Stop();
}

}  // namespace velden
