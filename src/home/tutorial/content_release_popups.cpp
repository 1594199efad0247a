/*
 * Announces newly released content, records how far the player has seen it, and can lead on to the
 * scene concerned. ContentReleaseOpenExec picks an unseen release and starts the popup; its answer
 * closes the popup and starts ContentReleaseRequest, which reports the view, runs the end action
 * and then jumps. Locked doors ask their question on a path of their own, and
 * ContentReleaseDetails explains a release that was announced before. These paths share
 * ReportReleaseView for storing the new stage.
 */
#include "home/tutorial/content_release_popups.h"

#include "api/home/home_requests.h"
#include "api/quest/quest_list.h"
#include "boot/web_view_manager.h"
#include "engine/ui/input/button.h"
#include "frame/helpers/utility.h"
#include "frame/popups/loading_disp.h"
#include "frame/popups/popup.h"
#include "frame/popups/questions.h"
#include "frame/scenes/ex_scene_manager.h"
#include "frame/state/velden_manager.h"
#include "home/tutorial/first_view.h"
#include "net/web_request_manager.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(ContentReleaseDetails)

namespace {

// The numbers are stored and sent in the request as they stand, so reordering the stages would
// change what is reported.
enum ReleaseView : std::uint32_t { UNSEEN, ANNOUNCED, EXPLAINED };
// TELLS has one button and stays, LEADS has one button and jumps, ASKS has two and jumps on yes.
// ASKS must remain the highest, since larger values are turned away as unknown.
enum ReleaseTransition : std::uint32_t { TELLS, LEADS, ASKS };
// Neither has an entry in the table below, so PlaceOf gives null for both and no scene is loaded.
// StoreReview is handled apart, in ContentReleaseRequest.
constexpr std::uint32_t Nowhere = 0, StoreReview = 6;  // of the destinations
constexpr std::int32_t FanfareSe = 112;

struct ReleaseDestination {
  std::uint32_t number;
  const char* scene;
  ScenePage page = ScenePage::NONE;
  EnumQuestListTabType quests = EnumQuestListTabType::NONE;
};
constexpr ReleaseDestination ReleaseDestinations[] = {
    {1, "Gacha"},
    {2, "Buildup"},
    {3, "Party", ScenePage::PARTY_BLESS},
    {4, "QuestStorySelect", ScenePage::NONE, EnumQuestListTabType::EVENT},
    {5, "Buildup", ScenePage::BUILDUP_OBSERVATION},
    {7, "QuestStorySelect", ScenePage::NONE, EnumQuestListTabType::DAILY},
    {8, "QuestStorySelect", ScenePage::NONE, EnumQuestListTabType::CHALLENGE},
    {9, "Buildup", ScenePage::BUILDUP_TAVRIN_TRANSFER},
};

const ReleaseDestination* PlaceOf(std::uint32_t destination) {  // null: it is no scene
  auto* place = std::ranges::find(ReleaseDestinations, destination, &ReleaseDestination::number);
  // A listed destination whose scene doesn't exist is also null, so callers treat it like no
  // destination.
  return place != std::end(ReleaseDestinations) && ExSceneManager::Exists(place->scene) ? place : nullptr;
}

bool IsAnnouncementWaiting(const String& contentReleaseId) {
  return !VeldenManager::CheckContentRelease(UNSEEN, contentReleaseId).IsNullOrEmpty();
}

// It counts as seen at once, and also where the report fails.
Task ReportReleaseView(Ptr<Component> owner, String id, ReleaseView view) {
  VeldenManager::SetContentRelease(id, view);
  co_await WebRequestManager::OrderExecute(owner, {ContentRequest().ContentViewRequest(id, view)}).IgnoringResult();
}

}  // namespace

// False means that no release is waiting: endAction is not kept or called, and the caller must go
// on by itself. True means that endAction runs later, after the report.
bool ContentReleaseBase::ContentReleaseOpenExec(Action<> endAction, bool isHome, Task sceneChange, bool isWait) {
  _contentReleaseId = VeldenManager::CheckContentRelease(UNSEEN);
  if (_contentReleaseId.IsNullOrEmpty()) return false;
  _contentReleaseRequestEndAction = std::move(endAction);
  _contentReleaseSceneChange = std::move(sceneChange);
  _isHome = isHome;
  _isRequestClose = false;
  StartTask(ContentReleaseDispPopup(isWait));
  return true;
}

Task ContentReleaseBase::ContentReleaseDispPopup(bool isWait) {
  if (isWait) co_await Utility::DelayMethod(1, [] {});
  auto release = MasterContentRelease::Instance().Get(_contentReleaseId);
  if (!release || release->TransitionType > ASKS) {  // nothing to show; the screen must go on all the same
    _destinationScene = Nowhere;
    // No popup was made that could set the flag, so it starts as true and the wait for it ends at
    // once.
    co_await ContentReleaseRequest(/*isPopupGone=*/New<bool>(true));
    co_return;
  }
  _destinationScene = release->DestinationScene;
  // Builds the handler for one button. TELLS gets answer(false), LEADS answer(true), and ASKS gets
  // answer(true) for yes and answer(false) for no.
  auto answer = [this](bool jumps) -> Action<> {
    return Guard(this, [this, jumps] { ContentReleasePopupCmn(jumps); });
  };
  bool asks = release->TransitionType == ASKS;
  Popup::GeneratePopupContentRelease(release->PopTitle, release->PopMessage, release->PopBanner,
                                     answer(release->TransitionType != TELLS), asks ? answer(false) : Action<>(),
                                     {.yesText = asks ? "はい" : "OK", .additionalSe = FanfareSe});
}

void ContentReleaseBase::ContentReleasePopupCmn(bool jumps) {
  // Only the first answer counts. A second tap while the popup is closing would otherwise report
  // and jump twice.
  if (std::exchange(_isRequestClose, true)) return;
  if (!jumps) _destinationScene = Nowhere;
  PlaySe(Se::SND_SYSTEM_KETTEI);
  // The flag is shared by the popup's callback and the waiting task, both of which outlive this
  // function.
  auto isPopupGone = New<bool>(false);
  Popup::DestroyPopup([isPopupGone] { *isPopupGone = true; });
  StartTask(ContentReleaseRequest(isPopupGone));
}

Task ContentReleaseBase::ContentReleaseRequest(Ref<bool> isPopupGone) {
  LoadingHold loading;
  co_await Until([isPopupGone] { return *isPopupGone; });
  co_await ReportReleaseView(this, _contentReleaseId, ANNOUNCED);
  loading.Release();

  // The end action may announce the next release, which has its own destination.
  std::uint32_t destination = _destinationScene;
  bool isHome = _isHome;
  // The scene-change task is awaited only when a scene will really be loaded. For the other
  // destinations it stays unused.
  if (PlaceOf(destination)) co_await std::exchange(_contentReleaseSceneChange, {});
  // Taken out of the member before the call, so that an action which starts the next release can
  // store a new one there without losing it.
  if (auto endAction = std::exchange(_contentReleaseRequestEndAction, {})) endAction();
  if (destination == StoreReview) WebViewManager::Instance()->RequestBrowser(WebViewManager::URLType::URL_REVIEW);
  JumpToContent(destination, isHome);
}

void ContentReleaseBase::JumpToContent(std::uint32_t destination, bool isHistorySave) {
  const ReleaseDestination* place = PlaceOf(destination);
  if (!place) return;
  SceneOpening opening{.page = place->page, .fades = false, .isInHistory = isHistorySave};
  // Destination 4, for example, opens the quest selection on the EVENT tab and skips the notices.
  if (place->quests != EnumQuestListTabType::NONE) {
    opening.quest = QuestPlace{.tab = place->quests};
    opening.skipsNotices = true;
  }
  LoadScene(this, place->scene, opening);
}

// An open door shows no lock. A door with an announcement waiting can be pressed and keeps its
// lock object, but the padlock is hidden. Any other door can't be pressed and shows both. The
// result is true in the first two cases.
bool ShowDoor(Button& door, Button& lock, const String& contentReleaseId, bool isOpen) {
  bool looksOpen = isOpen || IsAnnouncementWaiting(contentReleaseId);
  door.interactable = looksOpen;
  lock.gameObject().SetActive(!isOpen);
  if (GameObject* padlock = lock.gameObject().Find("Lock")) padlock->SetActive(!looksOpen);
  return looksOpen;
}

// Yields true only when the player agrees to go in. Without a waiting announcement it just tells
// the condition for the release and yields false.
TaskOf<bool> TouchLockedDoor(Ptr<Component> door, String contentReleaseId) {
  auto release =
      IsAnnouncementWaiting(contentReleaseId) ? MasterContentRelease::Instance().Get(contentReleaseId) : nullptr;
  if (!release) {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    co_await TellAndWait("解放条件", VeldenManager::GetContentReleaseCondition(contentReleaseId), Se::SND_SYSTEM_KETTEI,
                         {});
    co_return false;
  }
  bool goesIn =
      co_await AskAboutPicture(release->PopTitle, release->PopMessage, release->PopBanner, {.additionalSe = FanfareSe});
  LoadingHold loading;
  // The release counts as announced whichever answer was given, so the question isn't asked again
  // after a no.
  co_await ReportReleaseView(door, contentReleaseId, ANNOUNCED);
  co_return goesIn;
}

void ContentReleaseDetails::RequestContentReleaseDetails(GameObject& obj, const String& contentReleaseId,
                                                         bool isNoCheck) {
  if (auto* details = obj.Get<ContentReleaseDetails>())
    details->ContentReleaseDetailsExec(contentReleaseId, {}, isNoCheck);
}

bool ContentReleaseDetails::ContentReleaseDetailsExec(const String& contentReleaseId, Action<> endAction,
                                                      bool isNoCheck) {
  // With isNoCheck the given id is used as it is, whatever its stage. Otherwise the manager must
  // confirm that it stands at ANNOUNCED.
  String id = isNoCheck ? contentReleaseId : VeldenManager::CheckContentRelease(ANNOUNCED, contentReleaseId);
  auto release = id.IsNullOrEmpty() ? nullptr : MasterContentRelease::Instance().Get(id);
  if (!release) return false;
  Action<> onClosed;
  // With isNoCheck the handler stays empty, so showing an explanation again neither reports
  // anything nor runs endAction.
  if (!isNoCheck) onClosed = Guard(this, [this, id, endAction] { StartTask(ReportExplained(id, endAction)); });
  ContentFirstViewTutorial::ContentViewTutorialExec(release->ContentExplanation, onClosed);
  return true;
}

Task ContentReleaseDetails::ReportExplained(String contentReleaseId, Action<> endAction) {
  // Tied to the scope, so the indicator is hidden however the coroutine ends, and only after
  // endAction has returned.
  struct Indicator {  // touches go on
    Indicator() { LoadingDisp::ShowMiniLoading(); }
    ~Indicator() { LoadingDisp::HideMiniLoading(/*isInvalidDelete=*/false); }
  } indicator;
  co_await ReportReleaseView(this, contentReleaseId, EXPLAINED);
  if (endAction) endAction();
}

}  // namespace velden
