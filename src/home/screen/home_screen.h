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

class StreamPlayer;
enum class FadeInOut_FADE_TIME : std::int32_t;
enum class WayFromHome : std::int32_t;
enum class WebPageKind : std::int32_t;
struct CommonGameMissionRecord;
struct CommonSpecialPassOnSale;
struct MissionOutcome;
struct ZuvePointPool;

class HomeScreen : public AnnouncingScreen {
 public:
  // What the arrival does about the beginner missions: nothing, or it offers or opens their window.
  VELDEN_ENUM_IN(BEGINNER_MISSION_NOTICE, NONE, ASK_FIRST, OPEN_AT_ONCE)

  void Start();  // called by the scene that has created it
  HomeRiderTalk& RiderTalk() const;
  void SetCovered(bool isCovered);  // by a window or a page: voices are low then, and power gains wait

  // Go straight to the arena and to the disaster event. No button of the screen uses them today.
  void GoToArena();
  void GoToDisaster();
  Task MarkNewArenaRanking();  // marks the quest button if the arena's top ranking is out

  static BEGINNER_MISSION_NOTICE NoticeDueFor(const CommonGameMissionRecord& current);

 private:
  using Badge = Part<CountBadge>;
  using Passes = List<Ref<CommonSpecialPassOnSale>>;

  // ---- buttons (home_screen.cpp)
  void BindButtons();
  void ShowCombatPower();
  Button& CurrentQuestButton() const;
  bool HasQuestButtonNews() const;
  void ShowQuestButton();
  void OnQuestButtonClicked();
  void OnMenuButtonClicked();
  void OnPresentButtonClicked();
  void OnMissionButtonClicked();
  Task OnSpecialPassButtonClicked();
  Task OfferPasses();
  void ShowSpecialPassState();
  void GoTo(const char* scene, std::int32_t se, FadeInOut_FADE_TIME fade, WayFromHome transition);
  Task ShowPage(WebPageKind urlType, String parameter, bool mayBringPresent);

  // ---- badges, orders and beginner missions (home_blocks.cpp)
  static void SetBadge(const Badge& badge, std::uint32_t count,
                       bool isNew = false);  // shows the count, or else "!", or else hides
  void ShowBadges();                         // of the present box, the missions and the orders
  Task FetchBadges(bool withPresents);
  static bool AreOrdersJustOpened();
  Task FetchOpenedOrders();
  Task RefreshOrders();
  void OnQuestOrderButtonClicked(std::int32_t se);
  Task ShowBeginnerMissions();
  Task ShowBeginnerRewards(MissionOutcome outcome);
  TaskOf<bool> OfferQuestOrders();  // true: the player goes there
  static void MarkBeginnerMissionChecked();

  Task PlayTutorialStep();  // instead of the arrival (home_tutorial.cpp)

  // ---- the arrival (home_arrival.cpp)
  Task Arrive();  // the first notice that is due, then the greeting, which some notices put off
  // Each returns the task that shows its notice, or an empty one if the notice isn't due.
  Task BeginnerOfferIfDue();
  Task ContentReleaseIfDue();
  Task TrackingRequestIfDue();
  Task ReviewRequestIfDue();
  Task PassOffersIfDue();
  Task EndedPackOfferIfDue();
  Task AnnouncementIfDue();
  Task ZuvePointExpiryIfDue();
  Task BeginnerMissionIfDue();
  Task GroupRankingNewsIfDue();
  Task DamagedDataWarningIfDue();
  Task NewEmblemsIfDue();
  Task RaisedProficiencyCapIfDue();
  Task NewLikesIfDue();
  // What they show.
  Task OfferBeginnerMissions();
  Task TellOfRelease();
  Task AskToTrack();
  Task AskForReview();
  Task PromotePasses(Passes toExtend, Passes expired);
  TaskOf<bool> Promote(Ref<CommonSpecialPassOnSale> pass, bool isExtension);  // true: it was bought
  Task PromoteOnce(Ref<CommonSpecialPassOnSale> pass);
  Task WarnOfZuvePointExpiry(List<Ref<ZuvePointPool>> pools);
  Task RemindOfLastRankingDay();
  Task WarnOfDamagedData();
  template <class Modal, class... News>
  Task OpenAndWait(News... news);
  Task TellNewEmblems();
  Task TellLikes();

  Part<Button> _questButton{this, "_questButton"}, _questBattleArenaButton{this, "_questBattleArenaButton"};
  Part<Button> _questDisasterButton{this, "_questDodevoDidivaDisasterButton"};
  Part<GameObject> _questButtonMark{this, "_questButtonInfo"};
  Part<GameObject> _questBattleArenaButtonMark{this, "_questBattleArenaButtonInfo"};
  Part<GameObject> _questDisasterButtonMark{this, "_questDodevoDidivaDisasterButtonInfo"};
  Part<Button> _newsButton{this, "_newsButton"}, _missionButton{this, "_missionButton"};
  Part<Button> _menuButton{this, "_menuButton"}, _presentButton{this, "_presentButton"};
  Part<Button> _questOrderButton{this, "_questOrderButton"}, _specialPassButton{this, "_specialPassButton"};
  Part<Button> _beginnerMissionButton{this, "_beginnerMissionBtn"};
  Part<TextElement> _beginnerMissionText{this, "_beginnerMissionTxt"}, _combatPowerText{this, "_combatPowerText"};
  Badge _presentBadge{this, "_presentBadgeCtrl"}, _missionBadge{this, "_missionBadgeCtrl"};
  Badge _noticeBadge{this, "_noticeBadgeCtrl"}, _orderBadge{this, "_orderBadgeCtrl"};
  Badge _beginnerMissionBadge{this, "_bgnMissionBadgeCtrl"};
  Part<SpecialPassMark> _specialPassMark{this, "_specialPassDispCtrl"};
  Part<HomeTotalPowerView> _totalCombatPowerView{this, "_totalCombatPowerView"};
  Part<HomeBanners> _banners{this, "_banners"};
  Part<HomeRiderTalk> _riderTalk{this, "_riderTalk"};
  Part<HomeDisasterBlock> _disaster{this, "_disaster"};

  bool _hasQuestButtonNews = false;
  Ptr<StreamPlayer> _jingles;
  std::optional<MixHold> _coveredMix;
  Listening _onBelongings, _onFadeOut;
};

}  // namespace velden
