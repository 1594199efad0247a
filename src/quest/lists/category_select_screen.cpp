#include "quest/lists/category_select_screen.h"

#include "engine/ui/input/event_trigger.h"
#include "frame/popups/questions.h"
#include "frame/scenes/scene_opening.h"
#include "frame/tutorial/content_release_popups.h"
#include "quest/detail/quest_start.h"
#include "quest/lists/seen_marks.h"
#include "sound/se.h"
#include "state/quest/quest_nodes.h"
#include "state/quest_lookups.h"

namespace velden {

VELDEN_COMPONENT(QuestCategorySelectScreen, "QuestEventSelectController")

namespace {
constexpr float ScrollTop = 1, AlmostAtTop = 0.01f;

// A disaster can also be entered before it begins, and for a while after its end.
bool CanEnter(const QuestListEntry& category) {
  bool isDisaster = category.NodeList[0]->QuestCategory == EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST;
  return category.HasOpenNode() || (isDisaster && (category.HasAnnouncedNode() || category.HasClosedNode()));
}
}  // namespace

void QuestCategorySelectScreen::Created() {
  OnClick(_skipButton, &QuestCategorySelectScreen::SkipAnimation);
  OnClick(_arrowLeftButton, [this] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    _carousel->TurnLeft();
  });
  OnClick(_arrowRightButton, [this] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    _carousel->TurnRight();
  });
  _carousel->WhenTurned(Guard(this, [this](int, int) { _bannerTimer = 0; }));
  // Receives the touches on banners that can't be chosen yet.
  _scrollList->gameObject().GetOrAdd<EventTrigger>()->onPointerClick.Add(Guard(this, [this](PointerEvent&) {
    if (_skipButton->IsActive()) SkipAnimation();
  }));
}

void QuestCategorySelectScreen::Set(EnumQuestListTabType questTabType, bool isDetour) {
  gameObject().SetActive(true);
  _tab = questTabType;
  SetWayBack(isDetour);
  ListBanners();
  if (questTabType == EnumQuestListTabType::EVENT) ContentReleaseDetails::ExplainOn(gameObject(), "イベントクエスト");
}

// ---- coming and going

TaskOf<Ref<QuestListEntry>> QuestCategorySelectScreen::Choose(Entrance entrance) {
  if (entrance == Entrance::OPENING) _bookBackground->Open();
  if (entrance == Entrance::AT_ONCE) ShowBook();
  int banner = co_await ShowUntilLeft(entrance);
  if (banner != WentBack) co_return _categories[banner];
  _bookBackground->gameObject().SetActive(false);
  co_return nullptr;
}

void QuestCategorySelectScreen::PlayOpeningSounds() {
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  PlaySe(Se::SND_SYSTEM_LB_BOOK_OPEN);
}

void QuestCategorySelectScreen::GoBack() {
  EndEmphasis();
  PlaySe(Se::SND_SYSTEM_LB_BOOK_CLOSE);
  _bookBackground->Close();
  QuestListScreen::GoBack();
}

void QuestCategorySelectScreen::Update() {
  if (!IsAtRest()) return;
  TurnCarousel();
  EmphasizeNewBanners();
  ScrollBackToTop();
}

QuestPlace QuestCategorySelectScreen::CurrentPlace() const { return {.tab = _tab}; }

// ---- the banners

List<Ref<QuestListEntry>> QuestCategorySelectScreen::ListedCategories(EnumQuestListTabType tab) {
  auto listed = List<Ref<QuestListEntry>>::Empty(), announced = List<Ref<QuestListEntry>>::Empty();
  Ref<QuestListEntry> completed;
  for (auto& category : QuestLookups::EntriesOf(tab)) {
    if (category->IsTavrinGetQuestComplete())
      completed = category;
    else if (CanEnter(*category))
      listed.Add(category);
    else if (category->IsAlwaysListed())
      announced.Add(category);
  }
  if (completed && completed->HasOpenNode()) listed.Add(completed);
  listed.AddRange(announced);
  return listed;
}

// Each banner keeps its category, even if the new list has more or fewer of them.
void QuestCategorySelectScreen::Refresh() {
  for (int i = 0; i < _categories.Count(); ++i) {
    const QuestNodeInfo& node = *_categories[i]->NodeList[0];
    auto fresh = QuestLookups::FindEntry(_tab, node.QuestCategory, node.NodeInfo->Id,
                                         /*onlyOpen=*/false);
    if (!fresh || fresh == _categories[i]) continue;
    _categories[i] = fresh;
    _banners[i]->Set(fresh);
  }
}

void QuestCategorySelectScreen::ListBanners() {
  _categories = ListedCategories(_tab);
  SetTopBanner();
  EndEmphasis();
  for (auto& banner : std::exchange(_banners, {})) banner->gameObject().Destroy();
  _scrollList->content->transform.anchoredPosition = {};
  ViewedNodes viewed;
  for (int i = 0; i < _categories.Count(); ++i) AddBanner(i, viewed.MarkAsSeen(*_categories[i]->NodeList[0]));
  viewed.Save();
}

void QuestCategorySelectScreen::SetTopBanner() {
  bool hasCarousel = _tab == EnumQuestListTabType::EVENT || _tab == EnumQuestListTabType::DRAGON_HEAVEN_DISASTER;
  int count = _categories.Count();
  _topBanner->SetActive(!hasCarousel);
  _carousel->gameObject().SetActive(hasCarousel && count > 0);
  if (!hasCarousel) {
    _topBannerImage->SetSpriteName(_tab == EnumQuestListTabType::DAILY ? "banner_daily" : "banner_challenge");
  } else if (count > 0) {
    _carousel->ClearPages();
    _carousel->hasIndicator = count > 1;
    _arrowLeftButton->gameObject().SetActive(count > 1);
    _arrowRightButton->gameObject().SetActive(count > 1);
    GameObject* content = _carousel->gameObject().Find(HorizontalScrollView::ContentPath);
    for (int i = 0; i < count; ++i) {
      auto* banner = Templates::Create<LargeCategoryBanner>(LargeCategoryBanner::PREFAB, content);
      banner->Set(_categories[i]);
      OnClick(banner->Get<Button>(), [this, i] { OnLargeBannerClicked(i); });
    }
    _carousel->ShowPages(0);
  }
}

// A new group is highlighted once for each of its nodes.
void QuestCategorySelectScreen::AddBanner(int index, bool isFirstView) {
  auto* banner = Templates::Create<CategoryBanner>(CategoryBanner::PREFAB, _scrollList->content.get());
  auto category = _categories[index];
  banner->gameObject().name = Format("Category{0}", index);
  banner->Set(category);
  banner->button().SetEnabled(!isFirstView);
  OnClick(&banner->button(), [this, index] { OnBannerClicked(index); });
  _banners.emplace_back(banner);
  if (!isFirstView) return;
  int times = category->NodeList[0]->IsInGroup() ? category->NodeList.Count() : 1;
  _bannersToEmphasize.insert(_bannersToEmphasize.end(), times, index);
}

void QuestCategorySelectScreen::OnBannerClicked(int index) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  if (!CanEnter(*_categories[index])) return LeaveEndedQuest(this);
  EndEmphasis();
  Leave(index);
}

void QuestCategorySelectScreen::OnLargeBannerClicked(int index) {
  const CategoryBanner& banner = *_banners[index];
  if (!banner.button().enabled())
    SkipAnimation();
  else if (String lock = banner.LockText(); lock.IsNullOrEmpty())
    OnBannerClicked(index);
  else
    Tell("まだ挑戦できません", lock);
}

void QuestCategorySelectScreen::TurnCarousel() {
  constexpr float Interval = 5;
  if (_categories.Count() < 2 || !_carousel->IsActive()) return;
  _bannerTimer += gameObject().world().deltaTime;
  if (_bannerTimer < Interval) return;
  _bannerTimer = 0;
  _carousel->TurnRight();
}

// ---- highlighting new banners

bool QuestCategorySelectScreen::IsEveryBannerNew() const {
  return std::ranges::none_of(_banners, [](auto& banner) { return banner->button().enabled(); });
}

void QuestCategorySelectScreen::EmphasizeNewBanners() {
  if (_emphasized) {
    ScrollTowardTarget();
    if (!_emphasized->IsInState("Stay")) return;
    _emphasized = nullptr;
    _returnsToTop = _bannersToEmphasize.empty();
  } else if (!_bannersToEmphasize.empty()) {
    int index = _bannersToEmphasize.front();
    _bannersToEmphasize.pop_front();
    _skipButton->gameObject().SetActive(true);
    AimScrollAt(index);
    _emphasized = _banners[index];
    _emphasized->PlayAnimation("In");
  }
}

// Aims at the position where the banner before this one is at the top.
void QuestCategorySelectScreen::AimScrollAt(int index) {
  float view = _scrollList->transform().Size().y, content = _scrollList->content->transform.Size().y;
  if (view >= content) return;
  float step = content / static_cast<float>(_banners.size());
  _targetScrollPos = std::clamp(1 - step * static_cast<float>(index - 1) / (content - view), 0.0f, 1.0f);
}

void QuestCategorySelectScreen::ScrollTowardTarget() const {
  float position = _scrollList->NormalizedPosition().y;
  float remainingPart = std::exp(-gameObject().world().deltaTime / ScrollSeconds());
  if (position != _targetScrollPos)
    _scrollList->SetVerticalNormalizedPosition(std::lerp(_targetScrollPos, position, remainingPart));
}

void QuestCategorySelectScreen::ScrollBackToTop() {
  if (!_returnsToTop) return;
  _targetScrollPos = ScrollTop;
  ScrollTowardTarget();
  bool allFit = _scrollList->content->transform.Size().y <= _scrollList->transform().Size().y;
  if (allFit || std::abs(_scrollList->NormalizedPosition().y - ScrollTop) <= AlmostAtTop) SkipAnimation();
}

void QuestCategorySelectScreen::SkipAnimation() {
  _targetScrollPos = ScrollTop;
  _scrollList->SetVerticalNormalizedPosition(_targetScrollPos);
  EndEmphasis();
}

void QuestCategorySelectScreen::EndEmphasis() {
  if (_emphasized) _emphasized->PlayAnimation("Stay");
  _emphasized = nullptr;
  _bannersToEmphasize.clear();
  _returnsToTop = false;
  for (auto& banner : _banners) banner->button().SetEnabled(true);
  _skipButton->gameObject().SetActive(false);
}

}  // namespace velden
