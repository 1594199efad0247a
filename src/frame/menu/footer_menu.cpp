#include "frame/menu/footer_menu.h"

#include "basics/define.h"
#include "basics/utility.h"
#include "engine/objects/templates.h"
#include "frame/kit/each_second.h"
#include "frame/menu/menu_doors.h"
#include "frame/menu/menu_news.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/open_list.h"
#include "frame/screens/window_place.h"
#include "frame/tutorial/tutorial_manager.h"
#include "master/system/content_release.h"
#include "sound/se.h"
#include "state/content_release.h"
#include "state/modes/battle_arena_common.h"
#include "state/modes/open_modes.h"
#include "state/shops_state.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(FooterMenu, "GlobalMenuController")

namespace {

constinit Global<Ptr<FooterMenu>> globalMenu;

struct UsableButtons {
  bool navigation = true;  // quest, home, and the expanded menu with its events
  bool features = true;    // party, build-up, gacha and shop
  bool back = true;
};

UsableButtons UsableButtonsIn(const String& scene) {
  if (scene == SceneName::Home) return {.navigation = false, .back = false};
  if (scene == SceneName::GachaResult || scene == SceneName::OptionSetting)
    return {.navigation = false, .features = false};
  if (TutorialManager::LocksMenusIn(scene)) return {.navigation = false, .features = false, .back = false};
  return {};
}

String NoticeOfNextEvent() {
  String notice = "闘技場・龍天災・塔は、\n開催中にここから入れます";
  String next = BattleArenaCommon::NextStartText();
  return next.IsNullOrEmpty() ? notice : notice + "\n" + next;
}

}  // namespace

bool FooterMenu::Exists() { return bool(*globalMenu); }

Ptr<FooterMenu> FooterMenu::Instance() {
  if (!*globalMenu) {
    GameObject& canvas = CreateResidentCanvas("UI/HeaderAndGlobal/Prefab/CanvasGlobalMenu", "CanvasGlobalMenu");
    *globalMenu = canvas.GetOrAdd<FooterMenu>();
  }
  return *globalMenu;
}

void FooterMenu::DestroyFooter() {
  auto menu = std::exchange(*globalMenu, nullptr);
  if (!menu) return;
  menu->gameObject().Destroy();
}

void FooterMenu::Initialize() {
  BindButtons();
  Hide();
  RefreshButtons();
  EachSecond(*this, [this] {  // stamina fills up, and tournaments begin
    if (IsShown()) RefreshButtons();
  });
  PutOnCamera();
}

void FooterMenu::BindButtons() {
  _questButton->Setup(SceneName::QuestStorySelect);
  _homeButton->Setup(SceneName::Home);
  _partyButton->Setup(SceneName::Party);
  _buildupButton->Setup(SceneName::Buildup);
  _gachaButton->Setup(SceneName::Gacha);
  _shopButton->Setup(SceneName::Shop);
  _battleArenaButton->Setup(SceneName::BattleArena);
  _disasterButton->Setup(SceneName::DodevoDidivaDisaster);
  _towerRaidButton->Setup(SceneName::Tower);
  _towerRaidButtonForHome->Setup(SceneName::Tower);
  for (Button* toggle : {_hamburgerButton.get(), _closeButton.get(), _backgroundButton.get()})
    OnClick(toggle, &FooterMenu::OnHamburgerClicked);
  OnClick(_backButton, &FooterMenu::OnBackClicked);
  _onSceneChange = {World::Current().onActiveSceneChanged, [this](const Scene&, const Scene& now) {
                      EnableButtonsFor(now.name);
                      PutOnCamera();
                    }};
  _onNotices = {VeldenManager::state->onNotices, [this] { RefreshButtons(); }};
}

void FooterMenu::PutOnCamera() { AdjustResidentCanvas(gameObject(), RenderOrder); }

// ---- what is shown

void FooterMenu::Hide() { PlayState("Wait", false); }
void FooterMenu::Show() { PlayState("Close", true); }
void FooterMenu::ShowExpanded() { Expand("Open"); }
void FooterMenu::SlideMenuIn() { Expand("In"); }
void FooterMenu::SlideMenuOut() { PlayState("Out", true); }
void FooterMenu::ShowHomeRow() { PlayState(OpenModes::HasTower() ? "HomeTower" : "Home", true); }

void FooterMenu::PlayState(const String& animName, bool isShown) {
  if (_globalMenuAnimator)
    _globalMenuAnimator->Play(animName);
  else
    Log::Debug("animContener is null !!!!!");
  _isInScene = isShown;
  OpenList::Remove(gameObject());
  ShowAsWished();
}

void FooterMenu::Expand(const String& animName) {
  RefreshButtons();  // a tournament may have begun since it was last shown
  PlayState(animName, true);
  OpenList::EntryOf(gameObject()).back = [this] { OnHamburgerClicked(); };
}

bool FooterMenu::IsShown() const { return OpenList::IsShown(&OpenEntry::footer, _isInScene); }

bool FooterMenu::IsInReachOf(const Component& element) const {
  return IsShown() && SortingOrderOf(element.gameObject()) < RenderOrder;
}

bool FooterMenu::IsExpanded() const { return _globalMenuAnimator && _globalMenuAnimator->IsIn("Open"); }

void FooterMenu::OnBackClicked() {
  if (!OpenList::GoBack()) StartTask(GoToPreviousScene(this));
}

void FooterMenu::OnHamburgerClicked() {
  if (IsExpanded()) {
    PlaySe(Se::SND_SYSTEM_CANCEL);
    SlideMenuOut();
  } else if (_globalMenuAnimator && _globalMenuAnimator->IsIn("Close")) {
    PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
    SlideMenuIn();
  }
}

// ---- buttons and badges

void FooterMenu::EnableButtonsFor(const String& sceneName) {
  using enum FooterTarget;
  UsableButtons usable = UsableButtonsIn(sceneName);
  for (auto type : {TYPE_QUEST, TYPE_HOME, TYPE_HAMBURGER, TYPE_CLOSE}) SetPressable(type, usable.navigation);
  for (auto type : {TYPE_PARTY, TYPE_BUILDUP, TYPE_GACHA, TYPE_SHOP}) SetPressable(type, usable.features);
  SetPressable(TYPE_BACK, usable.back);
  for (const FooterButton* button : {&_questButton, &_partyButton, &_buildupButton, &_gachaButton, &_shopButton})
    (*button)->LightUpIn(sceneName);

  if (usable.features) {
    ShowShopNews();
    ShowBuildupNews();
    _gachaButton->ShowNews(Utility::GetServerTimeNow() < VeldenManager::state->shops->freeDrawsEndAt);
  }
  if (usable.navigation) _questButton->ShowNews(MenuNews::HasQuestNews());

  bool hasHomeTower = sceneName == SceneName::Home && OpenModes::HasTower();
  _towerRaidButtonForHome->gameObject().SetActive(hasHomeTower);
  _towerRaidButtonForHome->SetPressable(hasHomeTower);
  _towerRaidButtonForHome->ShowNews(MenuNews::HasTowerNews());
  ShowEventButtons(sceneName);
}

void FooterMenu::ShowEventButtons(const String& sceneName) {
  constexpr auto Arena = Common::Define::BattleArenaContentOpenKey;
  const struct {
    FooterMenuButton& button;
    bool isOpen;
    bool (*hasItsNews)();
  } events[] = {
      {*_battleArenaButton, OpenModes::HasArena(), &MenuNews::HasArenaNews},
      {*_disasterButton, OpenModes::HasDisaster(), &MenuNews::HasDisasterNews},
      {*_towerRaidButton, OpenModes::HasTower(), &MenuNews::HasTowerNews},
  };
  bool isUsable = UsableButtonsIn(sceneName).navigation, isAnyOpen = false, hasNews = false;
  for (auto& event : events) {
    isAnyOpen |= event.isOpen;
    event.button.gameObject().SetActive(event.isOpen);
    event.button.SetPressable(isUsable && event.isOpen);
    if (!isUsable || !event.isOpen) continue;
    bool isNew = event.hasItsNews();
    event.button.ShowNews(isNew);
    hasNews |= isNew;
  }
  _hiddenNews->gameObject().SetActive(hasNews);
  _hiddenNews->Set(hasNews, 0);
  _noEventNotice->gameObject().SetActive(!isAnyOpen);
  if (!isAnyOpen && MasterContentRelease::Instance().ContainsKey(Arena))  // the title has no tables yet
    _noEventNotice->text =
        ContentRelease::IsOpen(Arena) ? NoticeOfNextEvent() : "闘技場は、" + ContentRelease::ConditionText(Arena);
  _eventBlock->SetActive(sceneName != SceneName::Home);
}

void FooterMenu::SetPressable(FooterTarget type, bool isPressable) {
  using enum FooterTarget;
  const std::pair<FooterTarget, const FooterButton*> sceneButtons[] = {
      {TYPE_QUEST, &_questButton},
      {TYPE_HOME, &_homeButton},
      {TYPE_PARTY, &_partyButton},
      {TYPE_BUILDUP, &_buildupButton},
      {TYPE_GACHA, &_gachaButton},
      {TYPE_SHOP, &_shopButton},
      {TYPE_BATTLE_ARENA, &_battleArenaButton},
      {TYPE_DISASTER, &_disasterButton},
      {TYPE_TOWER_RAID, &_towerRaidButton},
      {TYPE_TOWER_RAID_FOR_HOME, &_towerRaidButtonForHome}};
  for (auto [itsType, button] : sceneButtons)
    if (itsType == type) (*button)->SetPressable(isPressable);
  if (type == TYPE_HAMBURGER) _hamburgerButton->interactable = isPressable;
  if (type == TYPE_CLOSE) _closeButton->interactable = isPressable;
  if (type == TYPE_BACK) _backButton->interactable = isPressable;
}

void FooterMenu::RefreshButtons() { EnableButtonsFor(World::Current().activeScene().name); }

void FooterMenu::ShowShopNews() {
  const String& scene = World::Current().activeScene().name;
  bool isInGame = scene != SceneName::MaintenanceCheck && scene != SceneName::Title && scene != SceneName::Loading &&
                  scene != SceneName::LoginBonus;
  bool hasNews = isInGame && MenuNews::HasShopNews();
  bool canReceive = isInGame && CanReceiveLevelUpPacks();
  _receivableMark->SetActive(canReceive);
  _shopButton->ShowNews(hasNews && !canReceive);
}

void FooterMenu::ShowBuildupNews() { _buildupButton->ShowNews(MenuNews::HasBuildupNews()); }

}  // namespace velden
