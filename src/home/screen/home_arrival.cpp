// The notices that are due when the player comes home. Each arrival shows only the first; after most, the rider greets.
#include "api/box/items.h"
#include "api/box/tavrins.h"
#include "api/friend/friend_calls.h"
#include "api/home/home.h"
#include "api/ranking/combat_power.h"
#include "api/shared/refresh.h"
#include "api/user/emblem_request.h"
#include "basics/define.h"
#include "basics/time_window.h"
#include "basics/utility.h"
#include "economy/announcement_notice.h"
#include "economy/pass/special_pass_promotion_modal.h"
#include "economy/zuve/zuve_point_expiry.h"
#include "economy/zuve/zuve_point_expiry_modals.h"
#include "engine/objects/world.h"
#include "engine/platform/platform.h"
#include "frame/input/input_locks.h"
#include "frame/menu/footer_menu.h"
#include "frame/platform/in_app_review.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "frame/scenes/damaged_data.h"
#include "frame/scenes/scene_history.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/sub_screen.h"
#include "home/login_bonus/login_bonus_manager.h"
#include "home/screen/disaster_block.h"
#include "home/screen/home_screen.h"
#include "home/screen/total_power_view.h"
#include "master/system/constants.h"
#include "net/web_request_manager.h"
#include "players/emblems/new_emblems_modal.h"
#include "players/friends/friend_manager.h"
#include "players/friends/like_history_modal.h"
#include "players/ranking/group_ranking_modals.h"
#include "roster/views/proficiency_popups.h"
#include "sound/se.h"
#include "state/adjust_sdk_manager.h"
#include "state/announcements.h"
#include "state/content_release.h"
#include "state/economy/special_pass_common.h"
#include "state/home/mission_info.h"
#include "state/home_stage.h"
#include "state/modes/tower_schedule.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"
#include "storage/assets/asset_bundle_manager.h"
#include "storage/local_record.h"
#include "storage/local_records.h"
#include "storage/records/shop_records.h"

namespace velden {

namespace {

List<Ref<CommonBoxEmblem>> UncheckedEmblems() {
  auto unchecked = List<Ref<CommonBoxEmblem>>::Empty();
  for (auto& emblem : VeldenManager::state->emblemList)
    if (!emblem->IsChecked) unchecked.Add(emblem);
  return unchecked;
}

}  // namespace

Task HomeScreen::Arrive() {
  using Home = HomeScreen;
  static constexpr struct {
    Task (Home::*show)();
    bool leadsToGreeting;  // once it has closed; otherwise the rider greets at the next arrival
  } Notices[] = {
      {&Home::BeginnerOfferIfDue, true},        {&Home::ContentReleaseIfDue, true},
      {&Home::TrackingRequestIfDue, false},     {&Home::ReviewRequestIfDue, false},
      {&Home::PassOffersIfDue, false},          {&Home::EndedPackOfferIfDue, true},
      {&Home::AnnouncementIfDue, true},         {&Home::ZuvePointExpiryIfDue, false},
      {&Home::BeginnerMissionIfDue, true},      {&Home::GroupRankingNewsIfDue, true},
      {&Home::DamagedDataWarningIfDue, true},   {&Home::NewEmblemsIfDue, true},
      {&Home::RaisedProficiencyCapIfDue, true}, {&Home::NewLikesIfDue, true},
  };
  FriendManager::Instance()->LoadToday();
  bool greets = true;
  for (auto& notice : Notices) {
    Task shown = (this->*notice.show)();
    if (!shown) continue;
    greets = notice.leadsToGreeting;
    co_await shown;
    break;
  }
  StartTask(_totalCombatPowerView->CelebrateGains());
  co_await (greets ? _riderTalk->Greet() : _riderTalk->PutOffGreeting());
}

// ---- beginner missions and new features

Task HomeScreen::BeginnerOfferIfDue() {
  auto current = CurrentBeginnerMission();
  if (!current || NoticeDueFor(*current) != BEGINNER_MISSION_NOTICE::ASK_FIRST) return {};
  return OfferBeginnerMissions();
}

Task HomeScreen::OfferBeginnerMissions() {
  constexpr auto Offer =
      "まずは初心者ミッションをクリアし\n豪華報酬を手に入れましょう！\n\n各ミッションをクリアすると\n"
      "「ガチャチケット」など\n様々な豪華報酬が手に入ります！";
  if (co_await AskWithPicture("初心者ミッション", Offer, "UI/BeginnerMission/Atlas/beginner_mission_banner",
                              {.yesText = "初心者\nミッションへ", .noText = "閉じる"}))
    co_await ShowBeginnerMissions();
  else
    MarkBeginnerMissionChecked();
}

Task HomeScreen::BeginnerMissionIfDue() {
  auto current = CurrentBeginnerMission();
  if (!current || NoticeDueFor(*current) != BEGINNER_MISSION_NOTICE::OPEN_AT_ONCE) return {};
  return ShowBeginnerMissions();
}

Task HomeScreen::ContentReleaseIfDue() { return IsReleaseDue() ? TellOfRelease() : Task(); }

Task HomeScreen::TellOfRelease() {
  Destination destination = co_await AnnounceRelease();
  ShowQuestButton();
  _disaster->ShowEvent(/*isArrival=*/false);
  FooterMenu::Instance()->ShowHomeRow();
  FooterMenu::Instance()->RefreshButtons();
  JumpToContent(destination, /*comesBack=*/true);
  if (!IsScene(destination)) co_await DamagedDataWarningIfDue();
}

// ---- the platform's questions

Task HomeScreen::TrackingRequestIfDue() {
  return AdjustSDKManager::Instance()->MayAskToTrack() ? AskToTrack() : Task();
}

Task HomeScreen::AskToTrack() {
  auto description = MasterConfig::Instance().Get(static_cast<std::uint32_t>(EnumConfig::IDFA_DESCRIPTION));
  if (!description) Log::Error("HomeController.ShowTrackingConfirm-No Detail Data!!!");
  if (!co_await AskWithPicture(
          "アプリからのお知らせ", description ? description->ValueText : "マスターの文言を表示する。",
          "UI/BeginnerMission/Atlas/beginner_mission_banner_idfa", {.yesText = "次へ", .noSe = Popup::SILENT}))
    co_return;
  TouchBlock block;
  co_await AdjustSDKManager::Instance()->ShowTrackingQuestion();
}

Task HomeScreen::ReviewRequestIfDue() {
  return Platform::Current().storeReview.isOffered && HomeStage::TakeReviewOccasion() ? AskForReview() : Task();
}

Task HomeScreen::AskForReview() {
  World::Current().Create<InAppReview>("InAppReview");
  co_return;
}

// ---- offers, and what expires

// No offers to beginners, nor right after a quest, when the player still has its story in mind.
Task HomeScreen::PassOffersIfDue() {
  auto comesFrom = [](const char* scene) { return SceneHistory::state->previousScene == scene; };
  if (!ContentRelease::IsOpen(Common::Define::TowerContentOpenKey) || comesFrom(SceneName::QuestStorySelect) ||
      comesFrom(SceneName::QuestResult))
    return {};
  SpecialPassState& passes = *SpecialPassCommon::state;
  SpecialPassLocalData& seen = *passes.LocalData;
  if (seen.IsFirstHomeVisit) return OfferPasses();
  auto& onSale = passes.onSaleSpecialPassesList;
  Passes toExtend = seen.PassesToExtend(onSale, SpecialPassCommon::HeldPasses());
  Passes expired = seen.ExpiredPassesToOffer(onSale);
  if (toExtend.Count() || expired.Count()) return PromotePasses(toExtend, expired);
  auto promoted = seen.PassToPromote(onSale);
  return promoted ? PromoteOnce(promoted) : Task();
}

Task HomeScreen::PromotePasses(Passes toExtend, Passes expired) {
  SpecialPassState& passes = *SpecialPassCommon::state;
  for (auto pass : toExtend) {
    if (co_await Promote(pass, /*isExtension=*/true)) continue;
    passes.LocalData->MarkExtensionOffered(SpecialPassCommon::FindActive(pass->SpecialPassId));
  }
  for (auto pass : expired) {
    if (co_await Promote(pass, /*isExtension=*/false)) continue;
    passes.LocalData->MarkExpiredOffered(pass->SpecialPassId);
  }
}

Task HomeScreen::PromoteOnce(Ref<CommonSpecialPassOnSale> pass) {
  co_await Promote(pass, /*isExtension=*/false).IgnoringResult();
  SpecialPassCommon::state->LocalData->MarkPromoted();
}

TaskOf<bool> HomeScreen::Promote(Ref<CommonSpecialPassOnSale> pass, bool isExtension) {
  SubScreen<SpecialPassPromotionModal> modal(SpecialPassPromotionModal::PREFAB);
  modal->Open(pass, isExtension);
  co_return co_await modal.Result();
}

Task HomeScreen::EndedPackOfferIfDue() {
  return LoginBonusManager::HasEndedPack() ? LoginBonusManager::OfferEndedPack() : Task();
}

Task HomeScreen::AnnouncementIfDue() {
  if (!Announcements::DueAnnouncement(EnumAnnouncementPlace::HOME)) return {};
  return gameObject().GetOrAdd<AnnouncementNotice>()->ShowDueNotice(EnumAnnouncementPlace::HOME);
}

Task HomeScreen::ZuvePointExpiryIfDue() {
  ZuvePointExpiry::Pools pools = ZuvePointExpiry::EndingSoon();
  if (pools.IsNullOrEmpty() || !ZuvePointExpiry::IsWarningDue(pools)) return {};
  return WarnOfZuvePointExpiry(pools);
}

Task HomeScreen::WarnOfZuvePointExpiry(ZuvePointExpiry::Pools pools) {
  SubScreen<ZuvePointExpiryWarningModal> warning(ZuvePointExpiryWarningModal::PREFAB);
  warning->Open(pools);
  co_await warning.Closed();
  ZuvePointExpiry::NoteAsWarned(pools);
}

template <class Modal, class... News>
Task HomeScreen::OpenAndWait(News... news) {
  SubScreen<Modal> modal(Modal::PREFAB);
  modal->Open(news...);
  co_await modal.Closed();
}

// ---- the group ranking: the last one's result, the start of a new one, or its last day

Task HomeScreen::GroupRankingNewsIfDue() {
  const CommonCombatPowerGroupRankingInfo& ranking = *VeldenManager::state->groupRanking;
  auto seen = LoadLocal<TotalCombatPowerLocalData>();
  auto result = ranking.GroupRankingResultInfo;
  std::uint64_t lastDay = Utility::ToUnixTime(Utility::ToDateTime(ranking.End).AtHour(0));
  Task news;
  if (result && result->Rank != 0 && result->Start != seen->resultShownForStart) {
    news = OpenAndWait<GroupRankingEndModal>();
    seen->resultShownForStart = result->Start;
  } else if (ranking.HasJoined && TimeWindow{ranking.Start, ranking.End}.IsOpen() &&
             ranking.Start != seen->invitationShownForStart) {
    news = OpenAndWait<GroupRankingStartModal>(/*isGradeUp=*/ranking.Grade < seen->lastSeenGrade);
    seen->invitationShownForStart = ranking.Start;
    seen->lastSeenGrade = ranking.Grade;
  } else if (ranking.End && TimeWindow{lastDay, ranking.End}.IsOpen() && ranking.Start != seen->reminderShownForStart) {
    news = RemindOfLastRankingDay();
    seen->reminderShownForStart = ranking.Start;
  }
  if (news) seen->Save();
  return news;
}

Task HomeScreen::RemindOfLastRankingDay() {
  constexpr auto Reminder =
      "「総戦力グループランキング」が\n本日の23:59に終了します。\nライダーやタヴリンを強化して\n総戦力を高めましょう\n";
  if (co_await AskYesNo("グループランキング最終日", Reminder,
                        {.yesText = "ランキングへ",
                         .noText = "OK",
                         .noSe = Se::SND_SYSTEM_DECIDE,
                         .additionalSe = Se::SND_SYSTEM_LB_CONTENT_INFO}))
    _totalCombatPowerView->GoToGroupRanking();
}

// ---- damaged downloads

Task HomeScreen::DamagedDataWarningIfDue() {
  if (!AssetBundleManager::HasFlag(AssetBundleManager::Flag::DAMAGE_FOUND)) return {};
  return WarnOfDamagedData();
}

Task HomeScreen::WarnOfDamagedData() {
  co_await DamagedData::OfferRepair("ゲームデータの破損",
                                    Format("ダウンロードしたゲームデータが\n破損した可能性があります。\n\n{0}\n\n"
                                           "問題なくゲームを進行できる場合は\n閉じるを押してください。",
                                           DamagedData::Advice))
      .IgnoringResult();
  AssetBundleManager::SetFlag(AssetBundleManager::Flag::DAMAGE_FOUND, false);
}

// ---- what the player has gained

Task HomeScreen::NewEmblemsIfDue() { return UncheckedEmblems().Count() > 0 ? TellNewEmblems() : Task(); }

Task HomeScreen::TellNewEmblems() {
  TouchBlock block;
  while (FadeInOut::Instance()->IsFadingOrCovered()) co_await NextFrame();
  auto emblems = UncheckedEmblems();
  if (emblems.Count() == 0) co_return;
  auto ids = List<String>::Empty();
  for (auto& emblem : emblems) ids.Add(emblem->MasterEmblemId);
  LoadingHold loading;
  auto refresh = Refresh().Resources(
      {.Header = true, .BoxItem = true, .BoxEmblem = true, .GameMissionInfo = true, .NewPresent = true});
  if (co_await SendAction({EmblemRequest::MarkAsSeen(ids)}, refresh) == ActionOutcome::FAILED) co_return;
  loading.Release();
  block.Release();
  co_await OpenAndWait<NewEmblemsModal>(emblems);
}

Task HomeScreen::RaisedProficiencyCapIfDue() {
  const auto& raised = *VeldenManager::state->roster->lastProficiencyCapRise;
  if (!raised.IsRelease) return {};
  return ProficiencyPopups::TellOfRaisedCap(raised.LimitLevel);
}

Task HomeScreen::NewLikesIfDue() {
  return TowerSchedule::AreLikesDue(*FriendManager::Instance()->dayRecord) ? TellLikes() : Task();
}

Task HomeScreen::TellLikes() {
  LoadingHold loading;
  auto likes = co_await FriendManager::Instance()->FetchLatestLikes();
  if (!likes || likes->Count == 0) co_return;
  loading.Release();
  co_await OpenAndWait<LikeHistoryModal>(likes->LikedUsersArray, /*isLatestLikes=*/true);
  StartTask(FetchBadges(/*withPresents=*/true));  // likes that he has returned may have cleared a mission
}

}  // namespace velden
