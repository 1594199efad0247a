#include "home/login_bonus/login_bonus_board.h"

#include "frame/screens/open_list.h"
#include "frame/screens/ui_camera.h"
#include "home/login_bonus/login_bonus_manager.h"
#include "master/login_bonuses/login_bonuses.h"
#include "sound/se.h"
#include "storage/assets/resource_common.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(DayRewardsModal, "LoginBonusAllItemModalController")
VELDEN_COMPONENT(LoginBonusBoard, "UICanvasLoginBonusController")

void DayRewardsModal::Open(const String& headerText, const LoginBonusItems& rewardList, Showing showing) {
  _headText->text = headerText;
  _grantedNote->SetActive(showing == Showing::JUST_GRANTED);
  for (auto& reward : rewardList) {
    auto type = static_cast<EnumItemType>(reward->ItemType);
    GameObject* icon = _rewardIconTemplate.Create(_listBlock.get());
    icon->Find("Cell")->Get<RewardCell>()->Set(type, reward->ItemId, reward->Amount,
                                               {.isReceived = showing == Showing::RECEIVED});
    icon->Find("Name")->Get<TextElement>()->text = ResourceCommon::GetItemName(type, reward->ItemId);
  }
  PlaySe(showing == Showing::JUST_GRANTED ? Se::SND_SYSTEM_LOGIN_BONUS : Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

// ---- building the board

Task LoginBonusBoard::Show(Ref<LoginBonusInfo> bonus, bool isGranted) {
  _bonus = bonus;
  _isGranted = isGranted;
  _calendar = LoginBonusCalendar::Of(*bonus);
  Get<CanvasGroup>()->alpha = 0;
  if (isGranted) {
    SetTouchable(false);
  } else {
    _loginConfirmButton->label->text = "閉じる";
  }
  OpenList::EntryOf(gameObject()).back = [this] { OnConfirmPressed(); };
  OnClick(_loginConfirmButton, [this] { OpenList::Leave(gameObject()); });
  co_await LoadBackground(_calendar.resourcePath.Trim());
  _nameText->text = _calendar.name;
  _descriptionText->text = _calendar.description;
  CreateDayCells();
  ShowLaterItems();
  ShowPeriod();
  Get<CanvasGroup>()->alpha = 1;
}

Task LoginBonusBoard::LoadBackground(String path) {
  if (path.IsNullOrEmpty()) co_return;
  auto sprite = co_await ResourceLoading::LoadSprite(path);
  _background->sprite = sprite;
}

bool LoginBonusBoard::Is(EnumLoginBonusCategory category) const {
  return _bonus->CategoryId == static_cast<std::uint32_t>(category);
}

DayCellOptions LoginBonusBoard::CellOptions() {
  bool isTotal = Is(EnumLoginBonusCategory::TOTAL);
  return {.reachedDay = isTotal ? 1 : _bonus->Day,
          .showsTitle = !isTotal,
          .hidesStamps = !_isGranted,
          .onPress = Guard(this, [this](std::int32_t index) { OnDayPressed(index); })};
}

void LoginBonusBoard::CreateDayCells() {
  std::span<const LoginBonusItems> days = _calendar.days;
  int count = static_cast<int>(days.size());
  bool isLarge = _calendar.LayoutType() == LoginBonusCalendar::LAYOUT_TYPE::LARGE;
  _largeList->SetActive(isLarge);
  _lineList->SetActive(!isLarge);
  if (isLarge) {
    for (int index = 0; index < count; ++index) {
      auto* cell = Templates::Create<DayCell>(DayCell::PREFAB, _largeList.get());
      cell->Set(index, days[index], CellOptions());
    }
    return;
  }
  for (int first = 0; first < count; first += LoginBonusCalendar::DaysPerLine) {
    auto* line = Templates::Create<DayLine>(DayLine::PREFAB, _lineList.get());
    line->Set(first, days.subspan(first, std::min(LoginBonusCalendar::DaysPerLine, count - first)), CellOptions());
  }
}

void LoginBonusBoard::ShowLaterItems() {
  _laterItemsBlock->SetActive(_calendar.laterItems.Count() > 0);
  if (!_laterItemsBlock->activeSelf()) return;
  _laterItemsTitle->text = Format("{0}回目以降", _calendar.days.size() + 1);
  _monthlyNote->SetActive(Is(EnumLoginBonusCategory::MONTHLY));
  DayCellOptions options = CellOptions();
  options.showsTitle = false;
  options.hidesStamps = true;
  _laterItemsCell->Set(-1, _calendar.laterItems, options);
}

void LoginBonusBoard::ShowPeriod() const {
  TimeWindow period = _isGranted ? TimeWindow{_bonus->StartDate, _bonus->EndDate} : _calendar.PeriodIfBoughtNow();
  String text = _calendar.hasPeriod ? LoginBonusCalendar::PeriodText(period.start, period.end) : "";
  _timeLimitText->text = text;
  _timeLimitBlock->SetActive(!text.IsNullOrEmpty());
}

// ---- playing it

void LoginBonusBoard::StampAndShowToday() {
  if (!_isGranted) return;
  for (auto* cell : gameObject().GetInChildren<DayCell>())
    if (cell->IsToday()) cell->StampToday();
  StartTask(ShowTodaysRewards());
}

Task LoginBonusBoard::ShowTodaysRewards() {
  co_await Seconds(1.5);
  Ptr<DayRewardsModal> modal = ShowRewards(RewardsTitleOf(_bonus->Day), _bonus->RewardInfoList, Showing::JUST_GRANTED);
  SetTouchable(true);
  while (modal) co_await NextFrame();
  co_await Seconds(SecondsAfterRewards);
  if (!_isBrowsing) OpenList::Leave(gameObject());
}

void LoginBonusBoard::SetTouchable(bool isTouchable) const {
  _rewardRaycastsGroup->blocksRaycasts = isTouchable;
  _loginConfirmButton->interactable = isTouchable;
}

String LoginBonusBoard::RewardsTitleOf(std::uint32_t day) const {
  if (Is(EnumLoginBonusCategory::TOTAL)) return Format("{0}日目ログインボーナス", _bonus->Day);
  return Format("{0}回目ログインボーナス", day);
}

void LoginBonusBoard::OnDayPressed(std::int32_t index) {
  _isBrowsing = true;
  if (index < 0) {
    ShowRewards(Format("{0}回目以降ログインボーナス", _calendar.days.size() + 1), _calendar.laterItems, Showing::AHEAD);
    return;
  }
  auto day = static_cast<std::uint32_t>(index + 1);
  bool isReceived = _isGranted && _bonus->Day >= day;
  ShowRewards(RewardsTitleOf(day), _calendar.days[index], isReceived ? Showing::RECEIVED : Showing::AHEAD);
}

DayRewardsModal* LoginBonusBoard::ShowRewards(const String& title, const LoginBonusItems& rewards,
                                              Showing showing) const {
  auto* modal = Templates::Create<DayRewardsModal>(DayRewardsModal::PREFAB);
  UseUICamera(modal->gameObject());
  modal->Open(title, rewards, showing);
  return modal;
}

void LoginBonusBoard::OnConfirmPressed() {
  if (!_isGranted) {
    PlaySe(Se::SND_SYSTEM_CANCEL);
    gameObject().Destroy();
    return;
  }
  PlaySe(Se::SND_SYSTEM_DECIDE);
  StopTasks();  // after an early back key, today's rewards must not open over the next board
  if (Is(EnumLoginBonusCategory::SHOP) && _calendar.hasReachedLastDay) LoginBonusManager::NoteEndedPack(_bonus);
  StartTask(LoginBonusManager::ShowNext(this));
}

}  // namespace velden
