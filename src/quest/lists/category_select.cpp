#include "quest/lists/category_select.h"

#include "engine/ui/input/event_trigger.h"
#include "frame/popups/questions.h"
#include "frame/scenes/scene_opening.h"
#include "frame/tutorial/content_release_popups.h"
#include "quest/detail/quest_start.h"
#include "quest/lists/quest_select.h"
#include "quest/lists/seen_marks.h"
#include "quest/map/chapter_select.h"
#include "sound/se.h"
#include "state/quest/quest_nodes.h"
#include "state/quest_lookups.h"

namespace velden {

VELDEN_COMPONENT(QuestEventSelectController)

namespace {
constexpr float SCROLL_TOP = 1, TOP_SCROLL_FINISH = 0.01f;

// A disaster also before it begins, and for a while after its end.
bool CanEnter(const QuestCategoryInfo& category) {
  bool isDisaster = category.NodeList[0]->QuestCategory == EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST;
  return category.IsOpenCategory() || (isDisaster && (category.IsPrepareCategory() || category.IsDelayCategory()));
}
}  // namespace

void QuestEventSelectController::Created() {
  OnClick(_skipButton, &QuestEventSelectController::SkipAnimation);
  OnClick(_arrowLeftButton, [this] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    _carousel->LeftShift();
  });
  OnClick(_arrowRightButton, [this] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    _carousel->RightShift();
  });
  _carousel->SetOnChangedCallback(Guard(this, [this](int, int) { _bannerTimer = 0; }));
  // Here arrive the touches on banners that can't be chosen yet.
  _scrollList->gameObject().GetOrAdd<EventTrigger>()->onPointerClick.Add(Guard(this, [this](PointerEvent&) {
    if (_skipButton->IsActive()) SkipAnimation();
  }));
}

void QuestEventSelectController::Set(EnumQuestListTabType questTabType, bool isDetour) {
  gameObject().SetActive(true);
  DisplayTabType = questTabType;
  SetWayBack(isDetour);
  if (questTabType == EnumQuestListTabType::EVENT)
    ContentReleaseDetails::RequestContentReleaseDetails(gameObject(), "イベントクエスト");
}

// ---- coming and going

void QuestEventSelectController::RequestOpen() {
  Request(Motion::IN);
  SetQuestBanner();
  PlayOpeningSounds();
  _bookBackground->RequestOpen();
}

void QuestEventSelectController::PlayOpeningSounds() {
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  PlaySe(Se::SND_SYSTEM_LB_BOOK_OPEN);
}

void QuestEventSelectController::RequestClose() {
  Request(Motion::OUT);
  EndEmphasis();
  PlaySe(Se::SND_SYSTEM_LB_BOOK_CLOSE);
  _bookBackground->RequestClose();
}

void QuestEventSelectController::RequestBackIn() {
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  Request(Motion::BACK_IN);
  if (_bannerCtrlList.empty())  // it has waited behind another list from the start
    SetQuestBanner();
  else
    EndEmphasis();
}

void QuestEventSelectController::RequestOpenEnd() {
  Request(Motion::STAY);
  SetQuestBanner();
  _bookBackground->RequestOpenEnd();
}

void QuestEventSelectController::RequestNextEnd() {
  Request(Motion::WAIT);
  _bookBackground->RequestOpenEnd();
}

void QuestEventSelectController::OnStay() {
  AutoTopBannerMove();
  AnimateEmphasisBanner();
  TopScrollLerp();
}

void QuestEventSelectController::OnNext() {
  auto category = _displayCategoryInfoList[_selectBannerIndex];
  auto firstNode = category->NodeList[0];
  bool hasNodeList = category->IsCommissionQuest() || firstNode->IsNodeGroupId();
  auto* next = (hasNodeList ? _nodeSelectUIObj : _questSelectUIObj)->Get<QuestSelectController>();
  if (hasNodeList)
    next->SetNodeSelectMenu(category);
  else
    next->SetQuestSelectMenu(firstNode);
  next->RequestOpen(/*isFadeBG=*/true);
}

QuestPlace QuestEventSelectController::Place() const { return {.tab = DisplayTabType}; }

void QuestEventSelectController::OnClosed() {
  DisplayTabType = EnumQuestListTabType::NONE;
  _bookBackground->gameObject().SetActive(false);
  _chapterSelectUIObj->Get<ChapterSelectController>()->Show();
}

// ---- the banners

List<Ref<QuestCategoryInfo>> QuestEventSelectController::ListedCategories(EnumQuestListTabType tab) {
  auto listed = List<Ref<QuestCategoryInfo>>::Empty(), announced = List<Ref<QuestCategoryInfo>>::Empty();
  Ref<QuestCategoryInfo> completed;
  for (auto& category : QuestLookups::GetCategoryList(tab)) {
    if (category->IsTavrinGetQuestComplete())
      completed = category;
    else if (CanEnter(*category))
      listed.Add(category);
    else if (category->IsAlwaysDisplayCategory())
      announced.Add(category);
  }
  if (completed && completed->IsOpenCategory()) listed.Add(completed);
  listed.AddRange(announced);
  return listed;
}

// Each banner keeps its category, also where the new list has more or fewer of them.
void QuestEventSelectController::RecoverQuestListUpdate() {
  for (int i = 0; i < _displayCategoryInfoList.Count(); ++i) {
    const QuestNodeInfo& node = *_displayCategoryInfoList[i]->NodeList[0];
    auto fresh = QuestLookups::GetCategoryInfoFromNodeId(DisplayTabType, node.QuestCategory, node.NodeInfo->Id,
                                                         /*isOpenCheck=*/false);
    if (!fresh) continue;
    _displayCategoryInfoList[i] = fresh;
    _bannerCtrlList[i]->Set(fresh);
  }
}

void QuestEventSelectController::SetQuestBanner() {
  _displayCategoryInfoList = ListedCategories(DisplayTabType);
  SetTopBanner();
  EndEmphasis();
  for (auto& banner : std::exchange(_bannerCtrlList, {})) banner->gameObject().Destroy();
  _scrollList->content->transform.anchoredPosition = {};
  ViewedNodes viewed;
  for (int i = 0; i < _displayCategoryInfoList.Count(); ++i)
    AddBanner(i, viewed.Note(*_displayCategoryInfoList[i]->NodeList[0]));
  viewed.Save();
}

void QuestEventSelectController::SetTopBanner() {
  bool hasCarousel =
      DisplayTabType == EnumQuestListTabType::EVENT || DisplayTabType == EnumQuestListTabType::DRAGON_HEAVEN_DISASTER;
  int count = _displayCategoryInfoList.Count();
  _topBannerObj->SetActive(!hasCarousel);
  _carousel->gameObject().SetActive(hasCarousel && count > 0);
  if (!hasCarousel) {
    _topBannerImage->SetSpriteName(DisplayTabType == EnumQuestListTabType::DAILY ? "banner_daily" : "banner_challenge");
  } else if (count > 0) {
    _carousel->ClearScroll();
    _carousel->isUseIndicator = count > 1;
    _arrowLeftButton->gameObject().SetActive(count > 1);
    _arrowRightButton->gameObject().SetActive(count > 1);
    GameObject* content = _carousel->gameObject().Find(HorizontalScrollView::CONTENT_PATH);
    for (int i = 0; i < count; ++i) {
      auto* banner = Templates::Create<LargeCategoryBanner>(LargeCategoryBanner::PREFAB, content);
      banner->Set(_displayCategoryInfoList[i]);
      OnClick(banner->Get<Button>(), [this, i] { OnLargeBannerClicked(i); });
    }
    _carousel->ReloadNodeContent(0);
  }
}

// A group that is new is emphasized once for each of its nodes.
void QuestEventSelectController::AddBanner(int index, bool isFirstView) {
  auto* banner = Templates::Create<CategoryBanner>(CategoryBanner::PREFAB, _scrollList->content.get());
  auto category = _displayCategoryInfoList[index];
  banner->gameObject().name = Format("Category{0}", index);
  banner->Set(category);
  banner->button().SetEnabled(!isFirstView);
  OnClick(&banner->button(), [this, index] { OnBannerClicked(index); });
  _bannerCtrlList.emplace_back(banner);
  if (!isFirstView) return;
  int times = category->NodeList[0]->IsNodeGroupId() ? category->NodeList.Count() : 1;
  _animBannerIndex.insert(_animBannerIndex.end(), times, index);
}

void QuestEventSelectController::OnBannerClicked(int index) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  _selectBannerIndex = index;
  if (CanEnter(*_displayCategoryInfoList[index]))
    RequestNext();
  else
    OpenPopupQuestEnd(this);
}

void QuestEventSelectController::OnLargeBannerClicked(int index) {
  const CategoryBanner& banner = *_bannerCtrlList[index];
  if (!banner.button().enabled())
    SkipAnimation();
  else if (String lock = banner.LockText(); lock.IsNullOrEmpty())
    OnBannerClicked(index);
  else
    Tell("まだ挑戦できません", lock);
}

void QuestEventSelectController::AutoTopBannerMove() {
  constexpr float Interval = 5;
  if (_displayCategoryInfoList.Count() < 2 || !_carousel->IsActive()) return;
  _bannerTimer += gameObject().world().deltaTime;
  if (_bannerTimer < Interval) return;
  _bannerTimer = 0;
  _carousel->RightShift();
}

// ---- the emphasis of new banners

void QuestEventSelectController::AnimateEmphasisBanner() {
  if (_nowAnimBannerCtrl) {
    ScrollTowardTarget();
    if (!_nowAnimBannerCtrl->IsNowPlayState("Stay")) return;
    _nowAnimBannerCtrl = nullptr;
    _isTopScroll = _animBannerIndex.empty();
  } else if (!_animBannerIndex.empty()) {
    int index = _animBannerIndex.front();
    _animBannerIndex.pop_front();
    _skipButton->gameObject().SetActive(true);
    NodeMenuScroll(index);
    _nowAnimBannerCtrl = _bannerCtrlList[index];
    _nowAnimBannerCtrl->SetAnimState("In");
  }
}

// So that the banner before this one is at the top.
void QuestEventSelectController::NodeMenuScroll(int index) {
  float view = _scrollList->transform().Size().y, content = _scrollList->content->transform.Size().y;
  if (view >= content) return;
  float step = content / static_cast<float>(_bannerCtrlList.size());
  _targetScrollPos = std::clamp(1 - step * static_cast<float>(index - 1) / (content - view), 0.0f, 1.0f);
}

void QuestEventSelectController::ScrollTowardTarget() const {
  float position = _scrollList->NormalizedPosition().y;
  if (position != _targetScrollPos)
    _scrollList->SetVerticalNormalizedPosition(std::lerp(position, _targetScrollPos, ScrolledEachFrame()));
}

void QuestEventSelectController::TopScrollLerp() {
  if (!_isTopScroll) return;
  _targetScrollPos = SCROLL_TOP;
  ScrollTowardTarget();
  bool allFit = _scrollList->content->transform.Size().y <= _scrollList->transform().Size().y;
  if (allFit || std::abs(_scrollList->NormalizedPosition().y - SCROLL_TOP) <= TOP_SCROLL_FINISH) SkipAnimation();
}

void QuestEventSelectController::SkipAnimation() {
  _targetScrollPos = SCROLL_TOP;
  _scrollList->SetVerticalNormalizedPosition(_targetScrollPos);
  EndEmphasis();
}

void QuestEventSelectController::EndEmphasis() {
  if (_nowAnimBannerCtrl) _nowAnimBannerCtrl->SetAnimState("Stay");
  _nowAnimBannerCtrl = nullptr;
  _animBannerIndex.clear();
  _isTopScroll = false;
  for (auto& banner : _bannerCtrlList) banner->button().SetEnabled(true);
  _skipButton->gameObject().SetActive(false);
}

}  // namespace velden
