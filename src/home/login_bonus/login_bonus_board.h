// One login bonus as a calendar of days, and the window that lists a day's rewards.
#pragma once
#include "engine/ui/canvas.h"
#include "frame/screens/modal.h"
#include "home/login_bonus/day_cells.h"
#include "home/login_bonus/login_bonus_calendar.h"

namespace velden {

enum class EnumLoginBonusCategory : std::int32_t;

class DayRewardsModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/LoginBonus/Prefab/LoginBonusAllItemModal";
  enum class Showing { AHEAD, RECEIVED, JUST_GRANTED };
  void Open(const String& headerText, const LoginBonusItems& rewardList, Showing showing);
  void Initialize() override { SetUsualCloseAction(); }

 private:
  Part<TextElement> _headText{this, "_headText"};
  Part<GameObject> _listBlock{this, "_blockList"}, _grantedNote{this, "_blockTxt"};
  Template<GameObject> _rewardIconTemplate{this, "_rewardIconPrefab"};
};

class LoginBonusBoard : public ScreenController {
 public:
  static constexpr auto PREFAB = "UI/LoginBonus/Prefab/LoginBonusBoard";
  // Builds and shows it. Without `isGranted` it is the preview of a pack: nothing is received, and its button closes
  // it.
  Task Show(Ref<LoginBonusInfo> bonus, bool isGranted);
  // Stamps today's cell, then shows today's rewards and takes touches. When their window closes, so does the board,
  // unless the player is looking at other days.
  void StampAndShowToday();

 private:
  using Showing = DayRewardsModal::Showing;
  static constexpr float SecondsAfterRewards = 0.8f;

  Task LoadBackground(String path);
  void CreateDayCells();
  void ShowLaterItems();
  void ShowPeriod() const;
  Task ShowTodaysRewards();
  void SetTouchable(bool isTouchable) const;
  void OnDayPressed(std::int32_t index);
  DayRewardsModal* ShowRewards(const String& title, const LoginBonusItems& rewards, Showing showing) const;
  String RewardsTitleOf(std::uint32_t day) const;
  void OnConfirmPressed();
  bool Is(EnumLoginBonusCategory category) const;
  DayCellOptions CellOptions();

  Part<Image> _background{this, "_imageBg"};
  Part<TextElement> _nameText{this, "_nameText"}, _descriptionText{this, "_descriptionText"};
  Part<GameObject> _timeLimitBlock{this, "_blockTimeLimit"};
  Part<TextElement> _timeLimitText{this, "_timeLimitText"};
  Part<GameObject> _largeList{this, "_largeList"}, _lineList{this, "_lineList"};
  Part<GameObject> _laterItemsBlock{this, "_blockUnder"}, _monthlyNote{this, "_blockUnderTxt"};
  Part<TextElement> _laterItemsTitle{this, "_blockUnderTitle"};
  Part<DayCell> _laterItemsCell{this, "_overItemController"};
  Part<CanvasGroup> _rewardRaycastsGroup{this, "_rewardRaycastsGroup"};
  Part<Button> _loginConfirmButton{this, "_loginConfirmButton"};

  Ref<LoginBonusInfo> _bonus;
  LoginBonusCalendar _calendar;
  bool _isGranted = true, _isBrowsing = false;
};

}  // namespace velden
