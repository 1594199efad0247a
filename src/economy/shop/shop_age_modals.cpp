#include "economy/shop/shop_age_modals.h"

#include "api/shop/shop_request.h"
#include "basics/utility.h"
#include "economy/shop/spending_limit.h"
#include "engine/ui/layout.h"
#include "frame/popups/questions.h"
#include "frame/screens/send_change.h"
#include "frame/screens/sub_screen.h"
#include "net/log_request.h"
#include "net/web_request_manager.h"

namespace velden {

VELDEN_COMPONENT(ShopAgeSelectModal, "ShopAgeApprovalSelectModalController")
VELDEN_COMPONENT(ShopAgeConfirmModal, "ShopAgeApprovalConfirmModalController")
VELDEN_COMPONENT(ShopAgeSettingModal, "ShopAgeApprovalSettingModalController")

namespace {

constexpr auto AgeHeader = "年齢確認";

DateTime ServerDate() { return Utility::ToDateTime(Utility::GetServerTimeNow()); }

std::vector<std::uint32_t> NumbersFromTo(std::uint32_t first, std::uint32_t last) {
  std::vector<std::uint32_t> numbers;
  for (std::uint32_t number = first; number <= last; ++number) numbers.push_back(number);
  return numbers;
}

}  // namespace

// ---- the picker

void ShopAgeSelectModal::Initialize() {
  ShopModal::Initialize();
  OnClick(_confirmButton, [this] {
    *result = _values.at(_chosenIndex);
    PlaySe(Se::SND_SYSTEM_DECIDE);
    CloseByItself();
  });
}

void ShopAgeSelectModal::Open(const String& headerText, const String& confirmText, const String& unitText,
                              const std::vector<std::uint32_t>& values, std::uint32_t defaultValue) {
  _titleText->text = headerText;
  _confirmText->text = confirmText;
  _values = values;
  for (std::uint32_t index = 0; std::uint32_t value : values) {
    AgeChoice* choice = _choiceTemplate.Create(&_content->gameObject());
    choice->OnChosen = Guard(this, [this](std::uint32_t idx) { _chosenIndex = idx; });
    choice->Set(index++, _content, value, unitText, value == defaultValue);
  }
  ScrollTo(_chosenIndex);
  OpenWith(Se::SND_SYSTEM_INFOMENU);
}

void ShopAgeSelectModal::ScrollTo(std::uint32_t index) const {
  LayoutController::Rebuild(transform());
  float view = _scrollRect->transform().Size().y, whole = _scrollRect->content->transform.Size().y;
  if (whole <= view) return;
  float middle = (static_cast<float>(index) + 0.5f) / static_cast<float>(_values.size()) * whole;
  _scrollRect->SetVerticalNormalizedPosition(std::clamp(1 - (middle - view / 2) / (whole - view), 0.0f, 1.0f));
}

// ---- the confirmation

void ShopAgeConfirmModal::Initialize() {
  ShopModal::Initialize();
  OnClick(_confirmButton, &ShopAgeConfirmModal::RegisterAge);
}

void ShopAgeConfirmModal::Open(const String& headerText, std::uint32_t year, std::uint32_t month) {
  _year = year;
  _month = month;
  _titleText->text = headerText;
  _yearText->text = ToText(year);
  _monthText->text = ToText(month);
  int age = SpendingLimit::AgeAt(ServerDate(), year, month);
  std::uint32_t limit = SpendingLimit::OfAge(age);
  _limitDetailText->text = Format(
      "入力いただいた年によると現在{0}歳で\n{1}\n\n一度設定されると変更できません\n上記内容で設定しますか？\n", age,
      limit ? Format("１ヶ月当たりの課金上限額は{0:N0}円となります。", limit)
            : String("１ヶ月当たりの課金額に上限はありません。"));
  OpenWith(Se::SND_SYSTEM_INFOMENU);
}

Task ShopAgeConfirmModal::RegisterAge() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  *result = co_await SendChange({ShopRequest::ConfirmAge(_year, _month)});
  if (!*result) PlaySe(Se::SND_SYSTEM_CANCEL);
  CloseByItself();
}

// ---- the two fields

void ShopAgeSettingModal::Initialize() {
  ShopModal::Initialize();
  OnClick(_yearButton, &ShopAgeSettingModal::PickYear);
  OnClick(_monthButton, &ShopAgeSettingModal::PickMonth);
  OnClick(_confirmButton, &ShopAgeSettingModal::OnConfirmButtonClicked);
}

void ShopAgeSettingModal::Open(const String& headerText) {
  auto thisYear = static_cast<std::uint32_t>(ServerDate().Local().year);
  _lastYear = thisYear - 1;
  _usualYear = thisYear - 20;
  _titleText->text = headerText;
  _yearText->text = _monthText->text = "";
  _limitUnder16Text->text = Format("月額{0}円まで", SpendingLimit::LimitUnder16);
  _limit16Between20Text->text = Format("月額{0}円まで", SpendingLimit::LimitUnder20);
  WebRequestManager::SendLogs({LogRequest::KpiBirthday(BirthdayStep::OPEN)});
  OpenWith(Se::SND_SYSTEM_INFOMENU);
}

Task ShopAgeSettingModal::PickYear() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  PlaySe(Se::SND_SYSTEM_DECIDE);
  SubScreen<ShopAgeSelectModal> years(ShopAgeSelectModal::PREFAB);
  years->Open(AgeHeader, "生まれた年を選択してください", "年", NumbersFromTo(FirstYear, _lastYear),
              _chosen.year ? _chosen.year : _usualYear);
  std::uint32_t year = co_await years.Result();
  if (!year) co_return;
  _chosen.year = year;
  _yearText->text = ToText(year);
}

Task ShopAgeSettingModal::PickMonth() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  PlaySe(Se::SND_SYSTEM_DECIDE);
  SubScreen<ShopAgeSelectModal> months(ShopAgeSelectModal::PREFAB);
  months->Open(AgeHeader, "生まれた月を選択してください", "月", NumbersFromTo(1, 12),
               _chosen.month ? _chosen.month : 1);
  std::uint32_t month = co_await months.Result();
  if (!month) co_return;
  _chosen.month = month;
  _monthText->text = ToText(month);
}

Task ShopAgeSettingModal::OnConfirmButtonClicked() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  if (!_chosen.year || !_chosen.month) {
    Tell("入力エラー", "生まれた年/月を選択してください");
    co_return;
  }
  SubScreen<ShopAgeConfirmModal> question(ShopAgeConfirmModal::PREFAB);
  question->Open(AgeHeader, _chosen.year, _chosen.month);
  if (!co_await question.Result()) co_return;
  *result = _chosen;
  CloseByItself();
}

void ShopAgeSettingModal::OnCanceled() { WebRequestManager::SendLogs({LogRequest::KpiBirthday(BirthdayStep::CANCEL)}); }

}  // namespace velden
