#include "modes/tower/tower_flow.h"

#include "api/shared/refresh.h"
#include "api/tower/raid_calls.h"
#include "api/tower/raid_request.h"
#include "api/tower/tower_calls.h"
#include "api/user/parts_changed_by_rewards.h"
#include "basics/find_object.h"
#include "basics/utility.h"
#include "economy/shop/shop_common.h"
#include "frame/platform/how_to_page.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/sub_screen.h"
#include "master/rows_or_none.h"
#include "master/tower/towers.h"
#include "models/sound/audio_timeline_player.h"
#include "models/timeline/timeline_define.h"
#include "net/log_request.h"
#include "net/web_request_manager.h"
#include "sound/data/audio_scene_bgm_asset.h"
#include "sound/engine/audio_mixer_manager.h"
#include "sound/players/audio_stream_request.h"
#include "sound/se.h"
#include "state/economy/new_belongings.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_floors.h"
#include "state/modes/tower_schedule.h"

namespace velden {

TaskOf<RaidDefeat> TowerFlow::FetchDefeat(Ref<OutputRaidBattleEnd> battle) {
  String tower = TowerCommon::CurrentTowerId();
  auto rank = RaidRequest::DefeatRank(tower);
  if (battle && battle->Damage) {  // the player's was the last blow, and its answer has brought the reward
    bool isWhole = co_await WebRequestManager::RunInOrder({rank});
    co_return RaidDefeat{.battle = battle, .rank = rank.Answer(), .isWhole = isWhole};
  }
  auto reward = RaidRequest::ReceiveDefeatReward(tower);
  List<Ref<AnyCall>> calls{RaidRequest::RaidResources({.MasterTowerId = tower, .Group = true}), reward, rank};
  NewBelongings news;
  auto outcome = co_await SendAction(calls, Refresh().Resources(PartsChangedByRewards));
  co_return RaidDefeat{.battle = battle,
                       .reward = reward.Answer(),
                       .rank = rank.Answer(),
                       .isWhole = outcome.kind != ActionOutcome::FAILED,
                       .overflows = reward.Answer() && news.LackSomeOf(RewardsIn(*reward.Answer()))};
}

TaskOf<bool> TowerFlow::LeaveForResult(Ptr<Component> owner, bool fades) {
  LoadingHold loading;
  RaidDefeat defeat = co_await FetchDefeat(nullptr);
  if (!defeat.isWhole) co_return false;
  loading.Release();  // a change of scene waits for the touch blocker
  LoadScene(owner, SceneName::RaidResult, {.raidDefeat = defeat, .fades = fades});
  co_return true;
}

TaskOf<bool> TowerFlow::LeaveEndedTower(Ptr<Component> owner) {
  if (TowerSchedule::IsTowerOpen(/*alsoForResults=*/false)) co_return false;
  co_await TellAndWait("確認", "イベントが終了しているため、\nランキング画面へ移ります。\n\n", Se::SND_SYSTEM_DECIDE,
                       {});
  ReturnToTower(owner, FadeInOut::FADE_TIME::ULTRA_SHORT);
  co_return true;
}

Task TowerFlow::EnterRaid(Ptr<Component> owner) {
  if (TowerFloors::IsDefeatUnseen()) {
    co_await LeaveForResult(owner, /*fades=*/true).IgnoringResult();
  } else {
    SetRaidMusic();
    LoadScene(owner, SceneName::Raid, {.isInHistory = true});
  }
}

TaskOf<bool> TowerFlow::MarkResultAsSeen() {
  LoadingHold loading;
  RunOutcome outcome = co_await WebRequestManager::RunInOrder({RaidRequest::MarkResultAsSeen()});
  co_return !outcome.leadsToTitle;
}

TaskOf<bool> TowerFlow::ReturnFromResult(Ptr<Component> owner) {
  if (!co_await MarkResultAsSeen()) co_return false;
  ReturnToTower(owner);
  co_return true;
}

void TowerFlow::ReturnToTower(Ptr<Component> owner, FadeInOut_FADE_TIME fadeTime) {
  LoadScene(owner, SceneName::Tower, {.isReturn = true, .fadeTime = fadeTime});
}

Task TowerFlow::OpenShop(GameObject& opener) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  ShopDialogOptions options{.opener = &opener};
  if (auto tower = RowOf<MasterTower>(TowerCommon::CurrentTowerId())) {
    options.firstShopId = tower->ShopId;
    options.firstShopCategoryId = static_cast<EnumShopCategory>(tower->ShopCategoryId);
  }
  return ShopCommon::OpenShop(ShopCommon::SHOP_MODE::LUXURY, options);
}

String TowerFlow::HowToPath() {
  auto tower = RowOf<MasterTower>(TowerCommon::CurrentTowerId());
  if (!tower) return "";
  std::array pages{tower->PopImagePath1, tower->PopImagePath2, tower->PopImagePath3, tower->PopImagePath4,
                   tower->PopImagePath5};
  bool hasPage = std::ranges::any_of(pages, [](const String& page) { return !page.IsNullOrEmpty(); });
  return hasPage ? Format("tower/{0}", tower->RecordSerialNo) : "";
}

Task TowerFlow::OpenHowTo(LogRequest::HOWTO_IS_FIRST_VIEW firstView) {
  if (firstView == LogRequest::HOWTO_IS_FIRST_VIEW::NOT_FIRST) PlaySe(Se::SND_SYSTEM_CURSOR);
  co_await OpenHowToPage({.path = HowToPath(),
                          .id = TowerCommon::CurrentTowerId(),
                          .category = LogRequest::HOWTO_CATEGORY::TOWER,
                          .location = LogRequest::LOCATION_HOWTO::TOWER,
                          .opened = firstView,
                          .closed = firstView});
}

void TowerFlow::PlayJingle(std::int32_t jingle) {
  GameObject* object = FindActiveObject("TowerStreamObject");
  if (auto* player = object ? object->Get<AudioStreamRequest>() : nullptr) player->Request(jingle);
}

void TowerFlow::ExplainDamageRate(bool takesStamina) {
  String ways = takesStamina ? "守護竜戦では、以下の方法で\n与ダメージをアップさせることができます。\n\n"
                               "・消費スタミナを増やす\n・守護竜特効を使用する\n\n消費スタミナを増やした場合、\n"
                               "1戦に使用できる守護竜特効の数も\n増加させることができます。"
                             : "この守護竜戦では、\n守護竜特効を使用すると、\n"
                               "与ダメージをアップさせることができます。";
  Tell("守護竜戦ダメージ倍率", ways + "\n\n技や装飾品による上昇分とは、\n掛け算ではなく足し算になります。");
}

std::int32_t TowerFlow::FloorMusic(std::uint32_t floor) {
  constexpr std::int32_t Usual = 101;
  std::int32_t music = TowerFloors::MusicAt(TowerCommon::CurrentTowerId(), floor);
  return music < 0 ? Usual : music;
}

void TowerFlow::SetSceneMusic(std::int32_t music, std::int32_t snapshot) {
  Audio::ReplaceSceneMusic(music, snapshot, Audio::TowerMusicNumber);
}

void TowerFlow::PlayMusic(std::int32_t music, std::int32_t snapshot) {
  if (auto player = Audio::MenuMusicPlayer()) player->PlayMusic(music);
  Audio::GetAudioMixerManager()->SetSceneSnapshot(static_cast<AudioMixerManager::SNAPSHOT_TYPE>(snapshot),
                                                  /*time=*/0.5f);
  SetSceneMusic(music, snapshot);
}

void TowerFlow::SetRaidMusic() {
  constexpr std::int32_t Preparation = 105;
  Audio::ReplaceSceneMusic(Preparation, /*snapshotId=*/0, Audio::TowerMusicNumber,
                           [](const SceneMusic& scene) { return scene.SceneName != SceneName::Tower; });
}

void TowerFlow::FadeOutRoar() {
  auto isRoar = [](std::string_view name) {  // "tl_mo_0104_btl_0003"
    constexpr std::string_view Before = "tl_mo_", After = "_btl_00";
    return name.size() >= 19 && name.starts_with(Before) && name.substr(10, 7) == After &&
           (name.substr(17, 2) == "03" || name.substr(17, 2) == "05");
  };
  if (GameObject* anchor = FindActiveObject("RaidTopPos/RaidMonster/MonsterPos")) {
    for (auto& action : anchor->children()) {
      GameObject* sounds = isRoar(action->name.view()) ? action->Find(TimelineDefine::SoundTimelineName) : nullptr;
      if (auto* player = sounds ? sounds->Get<AudioTimelinePlayer>() : nullptr) return player->FadeOutAllTracks();
    }
  }
  Log::Error("モンスターのタイムラインが見つからなかったので咆哮のボイスをフェードアウトできませんでした。");
}

}  // namespace velden
