#include "frame/menu/game_header.h"

#include "basics/scene_names.h"
#include "frame/menu/menu_doors.h"
#include "frame/screens/open_list.h"
#include "frame/screens/ui_utility.h"
#include "frame/tutorial/tutorial_manager.h"
#include "master/enums/items.h"
#include "master/system/user.h"
#include "net/home_transitions.h"
#include "sound/se.h"
#include "state/economy/item_totals.h"
#include "state/economy/shop_item.h"
#include "state/economy/zuve_points.h"
#include "state/holdings.h"
#include "state/items_state.h"
#include "state/velden_manager.h"
#include "storage/assets/life_span.h"

namespace velden {

VELDEN_COMPONENT(GameHeader, "HeaderController")

namespace {

struct HeaderState {
  Ptr<GameHeader> header;
  bool needsRedraw = false;
};
constinit Global<HeaderState> headerState;

bool AreItemsKnown() { return VeldenManager::state->items->amountsByType.Count() > 0; }

}  // namespace

bool GameHeader::Exists() { return bool(headerState->header); }

Ptr<GameHeader> GameHeader::Instance() {
  if (!headerState->header) {
    GameObject& canvas = CreateResidentCanvas("UI/HeaderAndGlobal/Prefab/CanvasHeader", "CanvasHeader");
    headerState->header = canvas.GetOrAdd<GameHeader>();
  }
  return headerState->header;
}

void GameHeader::DestroyHeader() {
  auto header = std::exchange(headerState->header, nullptr);
  if (!header) return;
  header->gameObject().Destroy();
}

void GameHeader::Initialize() {
  BindButtons();
  Hide();
  PutOnCamera();
  EnableButtonsFor(World::Current().activeScene().name);
  UpdateEmblem();
}

void GameHeader::BindButtons() {
  OnClick(_orbButton, [this] { OpenWindow(WayFromHome::ORB_SHOP, OpenOrbShop()); });
  OnClick(_staminaButton, [this] { OpenWindow(WayFromHome::STAMINA_POPUP, OpenStaminaItems(gameObject().parent())); });
  OnClick(_zuvePointsButton, [this] { OpenWindow(WayFromHome::ZUVE_POINTS, OpenZuvePoints(gameObject().parent())); });
  _onSceneChange = {World::Current().onActiveSceneChanged, [this](const Scene&, const Scene& now) {
                      PutOnCamera();
                      EnableButtonsFor(now.name);
                    }};
  _onBelongings = {VeldenManager::state->onBelongings, RedrawLater};
}

void GameHeader::PutOnCamera() { AdjustResidentCanvas(gameObject(), RenderOrder); }

void GameHeader::EnableButtonsFor(const String& sceneName) {
  for (Button* button : {_staminaButton.get(), _zuvePointsButton.get(), _orbButton.get()})
    button->interactable = !TutorialManager::LocksMenusIn(sceneName);
}

void GameHeader::Show() {
  _isInScene = true;
  ShowAsWished();
  RedrawLater();
}

void GameHeader::Hide() {
  _isInScene = false;
  ShowAsWished();
}

bool GameHeader::IsShown() const { return OpenList::IsShown(&OpenEntry::header, _isInScene); }

void GameHeader::ShowAsWished() {
  bool isShown = IsShown();
  if (isShown == _safeAreaPanel->activeSelf()) return;
  _safeAreaPanel->SetActive(isShown);
  headerState->needsRedraw = isShown;
}

void GameHeader::RedrawLater() { headerState->needsRedraw = true; }

// ---- what it shows

void GameHeader::UpdateFrame() {
  UpdateStamina();
  if (!std::exchange(headerState->needsRedraw, false)) return;
  UpdateKurel();
  ShowLevel(*_levelText, *_levelGauge);
  UpdateOrb();
  ShowZuvePoints();
  UpdateEmblem();
}

String GameHeader::StaminaText(const QuestStamina& stamina) {
  return Format("{0}/{1}", UiUtility::StaminaText(stamina.amount, stamina.max), stamina.max);
}

void GameHeader::UpdateStamina() {
  QuestStamina stamina = QuestStamina::Now();
  _staminaRecoverTimeText->text = CountdownText(stamina.secondsToNext);
  _staminaValueText->text = StaminaText(stamina);
}

String GameHeader::CountdownText(std::uint64_t seconds) {
  return seconds ? Format("{0}:{1:D2}", seconds / 60, seconds % 60) : "";
}

void GameHeader::UpdateKurel() {
  if (AreItemsKnown()) _kurelValueText->text = ToText(Holdings::Kurel());
}

void GameHeader::UpdateOrb() {
  if (AreItemsKnown()) _orbValueText->text = UiUtility::OrbText(HeldInTotal(EnumItemType::ORB));
}

void GameHeader::ShowZuvePoints() {
  if (AreItemsKnown()) _zuvePointsText->text = ZuvePointCommon::CappedAmountText(HeldInTotal(EnumItemType::ZUVE_POINT));
  bool hasBonus = ZuvePointCommon::BonusPercent() != 0;
  _zuveBonusMark->SetActive(hasBonus);
  _zuveBonusText->gameObject().SetActive(hasBonus);
}

// A level without a row, or without a next one, shows a full gauge.
void GameHeader::ShowLevel(TextElement& level, Slider& gauge) {
  const VeldenState& state = *VeldenManager::state;
  std::uint32_t start = 0, span = 0;  // of this level, counted in all the exp that the player has ever gained
  for (auto& row : MasterUserLevelExp::Instance().Records()) {
    if (row.Id < state.level) start += row.Exp;
    if (row.Id == state.level) span = row.Exp;
  }
  std::uint32_t gained = std::max(state.exp, start) - start;
  level.text = Format("Lv.{0}", state.level);
  gauge.maxValue = static_cast<float>(span ? span : 1);
  gauge.SetValue(static_cast<float>(span ? gained : 1));
}

void GameHeader::UpdateEmblem() {
  const String& emblem = VeldenManager::state->wornEmblemId;
  const String& scene = World::Current().activeScene().name;
  bool isLocked = scene == SceneName::Menu || (scene == SceneName::Gacha && IsInTutorial());
  _emblemPicture->gameObject().SetActive(!emblem.IsNullOrEmpty());  // the player's data may not be loaded yet
  if (!emblem.IsNullOrEmpty()) _emblemPicture->Set(emblem, !isLocked, LifeSpan::FOREVER);
}

bool GameHeader::WriteOrbsAfterSpending(String& freeText, String& paidText, std::uint32_t spent) {
  return Holdings::WriteOrbsAfter(freeText, paidText, spent);
}

// ---- its buttons

void GameHeader::OpenWindow(WayFromHome transition, Task window) {
  if (!_window.IsOver()) return;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  UiUtility::LogWayFromHome(transition);
  _window = StartTask(std::move(window));
}

}  // namespace velden
