// The home screen: its buttons and badges, and the notices that are due on arrival. The rider's talk, the banners, the
// total power and the disaster event's block are components of their own. Its template is UI/Home/Prefab/Home.
#pragma once
#include "engine/objects/fields.h"
#include "engine/objects/game_object.h"
#include "engine/objects/templates.h"
#include "engine/ui/input/button.h"
#include "engine/ui/text_element.h"
#include "frame/kit/count_badge.h"
#include "frame/tutorial/content_release_popups.h"
#include "home/screen/disaster_block.h"
#include "home/screen/home_banners.h"
#include "home/screen/rider_talk.h"
#include "home/screen/total_power_view.h"
#include "sound/engine/audio_mixer_manager.h"
#include "storage/assets/resource_loading.h"

namespace velden {

class AudioStreamRequest;
enum class FadeInOut_FADE_TIME : std::int32_t;
enum class LogRequest_HOME_TRANSITION : std::int32_t;
enum class WebViewManager_URLType : std::int32_t;
struct CommonGameMissionRecord;
struct CommonSpecialPassOnSales;
struct MissionAnswer;
struct ZuvePointPool;

// What the arrival does about the beginner missions. GUIDE asks first, DIRECT opens their modal at once.
VELDEN_ENUM(HomeController_BEGINNER_MISSION_NOTICE, NONE, GUIDE, DIRECT)

class HomeController : public ContentReleaseBase {
 public:
  using BEGINNER_MISSION_NOTICE = HomeController_BEGINNER_MISSION_NOTICE;

  void Start();  // by the scene, which has just created it
  HomeRiderTalk& RiderTalk() const;
  void SetCovered(bool isCovered);  // by a window or a page: voices are low then, and no gain is counted

  // For the arena's and the disaster event's own doors.
  void OnBattleArenaButtonClicked();
  void OnDodevoDidivaDisasterButtonClicked();
  Task MarkNewArenaRanking();  // marks the quest button where the arena's top ranking is out

  // Null before the first beginner mission and after the last.
  static Ref<CommonGameMissionRecord> CurrentBeginnerMission();
  static BEGINNER_MISSION_NOTICE NoticeDueFor(const CommonGameMissionRecord& current);

 private:
  using Badge = Layout<CountBadge>;
  using Passes = List<Ref<CommonSpecialPassOnSales>>;

  // ---- buttons (home_controller.cpp)
  void BindButtons();
  void ShowCombatPower();
  Button& QuestButtonOfNow() const;
  void ShowQuestButton(bool isArrival);
  void OnQuestButtonClicked();
  void OnMenuButtonClicked();
  void OnPresentButtonClicked();
  void OnMissionButtonClicked();
  Task OnSpecialPassButtonClicked();
  Task OfferPasses();
  void ShowSpecialPassState(bool isNew);
  void GoTo(const char* scene, std::int32_t se, FadeInOut_FADE_TIME fade, LogRequest_HOME_TRANSITION transition);
  Task ShowPage(WebViewManager_URLType urlType, String parameter, bool mayBringPresent);

  // ---- badges, orders and beginner missions (home_blocks.cpp)
  static void SetBadge(const Badge& badge, std::uint32_t count,
                       bool isNew = false);  // the count, else "!", else hidden
  void ShowOpenWork();                       // in the present box, the missions and the orders
  Task RefreshBadges(bool withPresents);
  static bool AreOrdersJustOpened();
  Task FetchOpenedOrders();
  Task RefreshOrders();
  void OnQuestOrderButtonClicked(std::int32_t se);
  Task ShowBeginnerMissions();
  Task ShowBeginnerRewards(MissionAnswer answer);
  TaskOf<bool> OfferQuestOrders();  // true: the player goes there
  static void MarkBeginnerMissionChecked();

  Task PlayTutorialStep();  // in place of the arrival (home_tutorial.cpp)

  // ---- the arrival (home_arrival.cpp)
  Task Arrive();  // the first notice that is due, then the greeting. Formerly ForcedHomeDisp.
  // Each gives the task that shows its notice; none: it is not due.
  Task ShowBeginnerGuide();
  Task ShowContentRelease();
  Task ShowTrackingConfirm();
  Task ShowStoreReview();
  Task ShowSpecialPassOffers();
  Task ShowExpiredLoginBonus();
  Task ShowAnnouncement();
  Task ShowZuvePointLimit();
  Task ShowBeginnerMission();
  Task ShowGroupRankingNews();
  Task ShowDamagedDataWarning();
  Task ShowNewEmblems();
  Task ShowProficiencyLimit();
  Task ShowLikeLog();
  Task OfferBeginnerMissions();
  Task TellOfRelease();
  Task AskToTrack();
  Task AskForReview();
  Task PromotePasses(Passes toExtend, Passes expired);
  TaskOf<bool> Promote(Ref<CommonSpecialPassOnSales> pass, bool isExtension);  // true: it was bought
  Task PromoteOnce(Ref<CommonSpecialPassOnSales> pass);
  Task WarnOfZuvePointLimit(List<Ref<ZuvePointPool>> pools);
  Task RemindOfLastRankingDay();
  Task WarnOfDamagedData();
  template <class Modal, class... News>
  Task OpenAndWait(News... news);
  Task TellNewEmblems();
  Task TellLikes();

  Layout<Button> _questButton{this, "_questButton"}, _questBattleArenaButton{this, "_questBattleArenaButton"};
  Layout<Button> _questDodevoDidivaDisasterButton{this, "_questDodevoDidivaDisasterButton"};
  Layout<GameObject> _questButtonMark{this, "_questButtonMark"};
  Layout<GameObject> _questBattleArenaButtonMark{this, "_questBattleArenaButtonMark"};
  Layout<GameObject> _questDodevoDidivaDisasterButtonMark{this, "_questDodevoDidivaDisasterButtonMark"};
  Layout<Button> _newsButton{this, "_newsButton"}, _missionButton{this, "_missionButton"};
  Layout<Button> _menuButton{this, "_menuButton"}, _presentButton{this, "_presentButton"};
  Layout<Button> _questOrderButton{this, "_questOrderButton"}, _specialPassButton{this, "_specialPassButton"};
  Layout<Button> _beginnerMissionBtn{this, "_beginnerMissionBtn"};
  Layout<TextElement> _beginnerMissionTxt{this, "_beginnerMissionTxt"}, _combatPowerText{this, "_combatPowerText"};
  Badge _presentBadgeCtrl{this, "_presentBadgeCtrl"}, _missionBadgeCtrl{this, "_missionBadgeCtrl"};
  Badge _noticeBadgeCtrl{this, "_noticeBadgeCtrl"}, _orderBadgeCtrl{this, "_orderBadgeCtrl"};
  Badge _beginnerMissionBadge{this, "_beginnerMissionBadge"};
  Layout<SpecialPassMark> _specialPassMark{this, "_specialPassMark"};
  Layout<HomeTotalPowerView> _totalCombatPowerView{this, "_totalCombatPowerView"};
  Layout<HomeBanners> _banners{this, "_banners"};
  Layout<HomeRiderTalk> _riderTalk{this, "_riderTalk"};
  Layout<HomeDisasterBlock> _disaster{this, "_disaster"};

  Ptr<AudioStreamRequest> _seStreamRequest;  // jingles
  std::optional<MixHold> _coveredMix;
  Listening _belongings, _fadeOut;
};

}  // namespace velden
