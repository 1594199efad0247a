#include "frame/tutorial/content_release_popups.h"

#include "api/home/home_requests.h"
#include "api/quest/quest_list.h"
#include "engine/ui/input/button.h"
#include "frame/platform/web_view_manager.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "frame/scenes/scene_history.h"
#include "frame/tutorial/help_pages.h"
#include "net/web_request_manager.h"
#include "sound/se.h"
#include "state/content_release.h"

namespace velden {

VELDEN_COMPONENT(ContentReleaseDetails)

namespace {

enum ReleaseStage : std::uint32_t { UNSEEN, ANNOUNCED, EXPLAINED };
enum ReleaseTransition : std::uint32_t { TELLS, LEADS, ASKS };
constexpr std::uint32_t Nowhere = 0, StoreReview = 6;  // two of the destinations

struct ReleaseDestination {
  std::uint32_t number;
  const char* scene;
  ScenePage page = ScenePage::NONE;
  EnumQuestListTabType quests = EnumQuestListTabType::NONE;
};
constexpr ReleaseDestination ReleaseDestinations[] = {
    {1, SceneName::Gacha},
    {2, SceneName::Buildup},
    {3, SceneName::Party, ScenePage::PARTY_BLESS},
    {4, SceneName::QuestStorySelect, ScenePage::NONE, EnumQuestListTabType::EVENT},
    {5, SceneName::Buildup, ScenePage::BUILDUP_OBSERVATION},
    {7, SceneName::QuestStorySelect, ScenePage::NONE, EnumQuestListTabType::DAILY},
    {8, SceneName::QuestStorySelect, ScenePage::NONE, EnumQuestListTabType::CHALLENGE},
    {9, SceneName::Buildup, ScenePage::BUILDUP_TAVRIN_TRANSFER},
};

const ReleaseDestination* FindDestination(std::uint32_t destination) {  // null: it is no scene
  auto* target = std::ranges::find(ReleaseDestinations, destination, &ReleaseDestination::number);
  return target != std::end(ReleaseDestinations) && SceneHistory::SceneExists(target->scene) ? target : nullptr;
}

bool IsAnnouncementWaiting(const String& contentReleaseId) {
  return !ContentRelease::FirstAtStage(UNSEEN, contentReleaseId).IsNullOrEmpty();
}

// It counts as seen at once, even if the report fails.
Task ReportReleaseStage(String id, ReleaseStage stage) {
  ContentRelease::SetStage(id, stage);
  co_await WebRequestManager::RunInOrder({ContentRequest::MarkAsViewed(id, stage)}).IgnoringResult();
}

}  // namespace

bool AnnouncingScreen::IsReleaseDue() { return !ContentRelease::FirstAtStage(UNSEEN).IsNullOrEmpty(); }

// Without a row for it there is nothing to show, and the screen goes on.
auto AnnouncingScreen::AnnounceRelease() -> TaskOf<Destination> {
  String id = ContentRelease::FirstAtStage(UNSEEN);
  Destination destination = Nowhere;
  auto release = MasterContentRelease::Instance().Get(id);
  if (release && release->TransitionType <= ASKS) {
    bool asks = release->TransitionType == ASKS;
    auto news = Popup::WithPicture(release->PopTitle, release->PopMessage, release->PopBanner, /*asksYesNo=*/asks,
                                   {.yesText = asks ? "はい" : "OK",
                                    .noSe = Se::SND_SYSTEM_DECIDE,
                                    .additionalSe = Se::SND_SYSTEM_LB_CONTENT_INFO});
    bool isAgreed = co_await AnswerTo(std::move(news)) == PopupAnswer::YES;
    if (isAgreed && release->TransitionType != TELLS) destination = release->DestinationScene;
  }
  LoadingHold loading;
  co_await ReportReleaseStage(id, ANNOUNCED);
  co_return destination;
}

bool AnnouncingScreen::IsScene(Destination destination) { return FindDestination(destination); }

void AnnouncingScreen::JumpToContent(Destination destination, bool comesBack) {
  if (destination == StoreReview) WebViewManager::Instance()->ShowInBrowser(WebPageKind::URL_REVIEW);
  const ReleaseDestination* target = FindDestination(destination);
  if (!target) return;
  SceneOpening opening{.page = target->page, .fades = false, .isInHistory = comesBack};
  if (target->quests != EnumQuestListTabType::NONE) {
    opening.quest = QuestPlace{.tab = target->quests};
    opening.skipsNotices = true;
  }
  LoadScene(this, target->scene, opening);
}

bool ShowEntrance(Button& entrance, Button& lock, const String& contentReleaseId, bool isOpen) {
  bool looksOpen = isOpen || IsAnnouncementWaiting(contentReleaseId);
  entrance.interactable = looksOpen;
  lock.gameObject().SetActive(!isOpen);
  if (GameObject* padlock = lock.gameObject().Find("Lock")) padlock->SetActive(!looksOpen);
  return looksOpen;
}

TaskOf<bool> TouchLockedEntrance(String contentReleaseId) {
  auto release =
      IsAnnouncementWaiting(contentReleaseId) ? MasterContentRelease::Instance().Get(contentReleaseId) : nullptr;
  if (!release) {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    co_await TellAndWait("解放条件", ContentRelease::ConditionText(contentReleaseId), Se::SND_SYSTEM_DECIDE, {});
    co_return false;
  }
  bool goesIn = co_await AskWithPicture(release->PopTitle, release->PopMessage, release->PopBanner,
                                        {.additionalSe = Se::SND_SYSTEM_LB_CONTENT_INFO});
  LoadingHold loading;
  co_await ReportReleaseStage(contentReleaseId, ANNOUNCED);
  co_return goesIn;
}

void ContentReleaseDetails::ExplainOn(GameObject& object, const String& contentReleaseId, bool inAnyCase) {
  if (auto* details = object.Get<ContentReleaseDetails>()) details->Explain(contentReleaseId, inAnyCase);
}

bool ContentReleaseDetails::Explain(const String& contentReleaseId, bool inAnyCase) {
  String id = inAnyCase ? contentReleaseId : ContentRelease::FirstAtStage(ANNOUNCED, contentReleaseId);
  auto release = id.IsNullOrEmpty() ? nullptr : MasterContentRelease::Instance().Get(id);
  if (!release) return false;
  ShownHelpPages pages = HelpPages::Show(release->ContentExplanation);
  if (!inAnyCase) StartTask(ReportExplained(id, pages));
  return true;
}

Task ContentReleaseDetails::ReportExplained(String contentReleaseId, ShownHelpPages pages) {
  co_await pages;
  LoadingHold loading(/*blocksTouches=*/false);
  co_await ReportReleaseStage(contentReleaseId, EXPLAINED);
}

}  // namespace velden
