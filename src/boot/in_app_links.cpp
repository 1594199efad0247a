// From a link of the app's own scheme to the scene that it names: "varnholt-r://quest/event?nodeid=N1&id=Q1".
#include "api/quest/quest_list.h"
#include "boot/web_view_manager.h"
#include "economy/shop/shop_common.h"
#include "engine/platform/platform.h"
#include "engine/web/url.h"
#include "frame/helpers/define.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/ui_utility.h"
#include "frame/state/velden_manager.h"
#include "master/enums/quests.h"
#include "master/enums/shops.h"
#include "modes/arena/battle_arena_common.h"
#include "modes/disaster/disaster_common.h"
#include "modes/tower/tower_common.h"
#include "net/home_transitions.h"
#include "net/log_records.h"
#include "sound/audio.h"

namespace velden {
namespace {

using JUMP = WebViewManager::SchemeJumpType;
using HOME = LogRequest_HOME_TRANSITION;
using ShopMode = ShopCommon::SHOP_MODE;
using SceneParam = ExSceneManager::EX_PARAM;

constexpr struct {
  std::string_view path;
  EnumQuestCategory category;
  EnumQuestListTabType tab;
  SceneParam top;  // opened where the link names no node
} QuestLinks[] = {
    {"/story", EnumQuestCategory::STORY_QUEST, EnumQuestListTabType::STORY, SceneParam::NONE},
    {"/event", EnumQuestCategory::EVENT_QUEST, EnumQuestListTabType::EVENT, SceneParam::QUEST_EVENT},
    {"/daily", EnumQuestCategory::DAILY_QUEST, EnumQuestListTabType::DAILY, SceneParam::QUEST_DAILY},
    {"/challenge", EnumQuestCategory::CHALLENGE_QUEST, EnumQuestListTabType::CHALLENGE, SceneParam::QUEST_CHALLENGE},
    {"/commission", EnumQuestCategory::COMMISSION_QUEST, EnumQuestListTabType::CHALLENGE, SceneParam::QUEST_CHALLENGE},
};

constexpr struct {
  std::string_view path, query;
  ShopMode mode;
  EnumShopCategory category;
} ShopLinks[] = {
    {"/orb", "", ShopMode::ORB, EnumShopCategory::ORB},
    {"/special", "", ShopMode::LUXURY, EnumShopCategory::LUXURY},
    {"/limited", "type=daily", ShopMode::LIMITED, EnumShopCategory::DAILY},
    {"/limited", "type=weekly", ShopMode::LIMITED, EnumShopCategory::WEEKLY},
    {"/limited", "type=monthly", ShopMode::LIMITED, EnumShopCategory::MONTHLY},
    {"/exchange", "id=", ShopMode::EXCHANGE, EnumShopCategory::EXCHANGE},
    {"/nekop", "", ShopMode::ZUVE, EnumShopCategory::ZUVE},
    {"/gem", "", ShopMode::GEM, EnumShopCategory::GEM_MEDAL},
};

bool TakesLinks(const String& scene) { return scene == "Home" || scene == "Shop" || scene == "DodevoDidivaDisaster"; }

bool IsPageLink(const String& link) { return link.Contains("http://") || link.Contains("https://"); }

String QuestButtonText(const String& path) {
  if (path.IsNullOrEmpty() || path == "/story") return "クエストへ";
  if (path == "/event") return "イベント\nクエストへ";
  if (path == "/daily") return "デイリー\nクエストへ";
  return path == "/challenge" || path == "/commission" ? "エクストラ\nクエストへ" : "";
}

String ShopButtonText(const String& path) {
  for (const char* shop : {"", "/orb", "/special", "/limited"})
    if (path == shop) return "ショップへ";
  return path == "/exchange" || path == "/nekop" ? "交換所へ" : "";
}

bool CanGoToDisaster() {
  using Disaster = DodevoDidivaDisasterCommon;
  return VeldenManager::ContentCheck(Common::Define::DRAGON_HEAVEN_DISASTER_CONTENT_OPEN_KEY) &&
         (Disaster::IsOpenDodevoDidivaDisaster() || Disaster::IsPrepareDodevoDidivaDisaster() ||
          Disaster::IsDelayOpenDodevoDidivaDisaster());
}

void ChangeSnapshotAtHome(AudioMixerManager::SNAPSHOT_TYPE type) {
  if (World::Current().activeScene().name == "Home") AudioCommonSystem::GetAudioMixerManager()->ChangeSnapShot(type, 1);
}

}  // namespace

// ---- links that come in

void WebViewManager::RequestURLSchemeInApplication(const String& link) {
  IsPageLink(link) ? Platform::Current().OpenUrl(link) : Instance()->RequestURLSchemeDirect(link);
}

void WebViewManager::RequestURLSchemeDirect(const String& link) {
  if (_isURLSchemeNotified || link.IsNullOrEmpty()) return;
  _isURLSchemeNotified = true;
  RecieveScheme(link);
  _isURLSchemeNotified = false;
}

void WebViewManager::CheckDeepLink() {
  SchemeJumpResult = JUMP::JUMP_NONE;
  RecieveScheme(std::exchange(Platform::Current().deepLink, nullptr));
}

void WebViewManager::RecieveScheme(const String& link) {
  if (!TakesLinks(World::Current().activeScene().name)) return;
  Url url = Url::Parse(link);
  if (url.scheme == APP_SCHEME_NAME) ReadLink(url.host, url.path == "/" ? "" : url.path, UnescapeUrl(url.query));
  if (_isWebViewOpen)
    _checkSchemeFlag = false;  // the page has a frame to read what its links ask for
  else
    RequestURLSchemeJump();
}

void WebViewManager::ReadLink(const String& host, const String& path, const String& query) {
  if (host == "shop") {
    SchemeJumpResult = JUMP::JUMP_SHOP;
    ReadShopLink(path, query);
  } else if (host == "gacha") {
    SchemeJumpResult = JUMP::JUMP_GACHA;
    if (query.Contains("id=")) SchemeJumpGachaID = query.Replace("id=", "");
  } else if (host == "quest") {
    SchemeJumpResult = JUMP::JUMP_QUEST;
    if (!path.IsNullOrEmpty()) ReadQuestLink(path, query);
  } else if (host == "battlearena") {
    SchemeJumpResult = JUMP::JUMP_BATTLEARENA;
  } else if (host == "dragonheavendisaster") {
    SchemeJumpResult = JUMP::JUMP_DODEVODIDIVADISASTER;
    if (query.Contains("nodeid=")) {
      SchemeJumpQuestCategory = EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST;
      SchemeJumpQuestListTabType = EnumQuestListTabType::DRAGON_HEAVEN_DISASTER;
      ReadQuestIds(query);
    }
  } else if (host == "tower") {
    SchemeJumpResult = JUMP::JUMP_TOWER;
  }
}

void WebViewManager::ReadShopLink(const String& path, const String& query) {
  ResetShopJump();
  for (auto& shop : ShopLinks) {
    if (path.view() != shop.path || !query.Contains(shop.query)) continue;
    SchemeJumpShopMode = shop.mode;
    SchemeJumpShopCategory = shop.category;
    if (shop.mode == ShopMode::EXCHANGE) SchemeJumpShopID = query.Replace("id=", "");
    if (shop.mode == ShopMode::LUXURY && query.Contains("label=")) SchemeJumpShopLabelID = query.Replace("label=", "");
    return;
  }
}

void WebViewManager::ReadQuestLink(const String& path, const String& query) {
  auto* quest = std::find_if(std::begin(QuestLinks), std::end(QuestLinks),
                             [&](auto& quest) { return path.view() == quest.path; });
  bool isKnown = quest != std::end(QuestLinks);
  if (query.Contains("nodeid=")) {
    if (isKnown) {
      SchemeJumpQuestCategory = quest->category;
      SchemeJumpQuestListTabType = quest->tab;
    }
    return ReadQuestIds(query);
  }
  _exSceneJumpParam = isKnown ? quest->top : SceneParam::NONE;
  if (_exSceneJumpParam != SceneParam::NONE) SchemeJumpResult = JUMP::JUMP_EX_QUEST_SCENE;
}

void WebViewManager::ReadQuestIds(const String& query) {
  IsSchemeJumpQuest = true;
  if (query.Contains("&id=")) {
    Array<String> parts = query.Split("&");
    SchemeJumpQuestNodeID = parts[0].Replace("nodeid=", "");
    SchemeJumpQuestID = parts[1].Replace("id=", "");
  } else {
    SchemeJumpQuestNodeID = query.Replace("nodeid=", "");
    SchemeJumpQuestID = NO_QUEST;
  }
}

// ---- jumps

void WebViewManager::RequestURLSchemeJumpDelay(SchemeJumpType type) {
  switch (type) {
    case JUMP::JUMP_QUEST:
      return JumpTo("QuestStorySelect", [this] {
        LogBanner(SchemeJumpQuestCategory == EnumQuestCategory::EVENT_QUEST ? HOME::BANNER_EVENT : HOME::BANNER_QUEST);
        IsSkipPerformanceJump = SchemeJumpQuestListTabType != EnumQuestListTabType::NONE;
        if (!IsSkipPerformanceJump) ExSceneManager::state->ExtendParam = SceneParam::QUEST_TOP;
      });
    case JUMP::JUMP_EX_QUEST_SCENE:
      return JumpTo("QuestStorySelect", [this] {
        ExSceneManager::state->ExtendParam = _exSceneJumpParam;
        IsSkipPerformanceJump = _exSceneJumpParam != SceneParam::NONE && _exSceneJumpParam != SceneParam::QUEST_TOP;
      });
    case JUMP::JUMP_SHOP:
      LogBanner(HOME::BANNER_SHOP);
      return SchemeJumpShopMode == ShopMode::NONE ? JumpTo("Shop") : OpenShop();
    case JUMP::JUMP_GACHA:
      LogBanner(HOME::BANNER_GACHA);
      return LoadScene(this, "Gacha", {.gachaId = std::exchange(SchemeJumpGachaID, ""), .isInHistory = true});
    case JUMP::JUMP_BATTLEARENA:
      LogBanner(HOME::BANNER_ARENA);
      return JumpTo("BattleArena");
    case JUMP::JUMP_DODEVODIDIVADISASTER:
      IsBannerClicked = false;
      return JumpTo("DodevoDidivaDisaster");
    case JUMP::JUMP_TOWER:
      IsBannerClicked = false;
      return JumpTo("Tower");
    default:
      IsSkipPerformanceJump = false;
  }
}

void WebViewManager::JumpTo(const char* scene, Action<> fadeOutEndEvent) {
  ExSceneManager::LoadScene(this, scene, FadeInOut::FADE_TIME::SUPER_SHORT, true, std::move(fadeOutEndEvent));
}

void WebViewManager::LogBanner(LogRequest_HOME_TRANSITION banner) {
  if (std::exchange(IsBannerClicked, false)) UiUtility::HomeKpiLogTransition(banner);
}

void WebViewManager::OpenShop() {
  String shopId = SchemeJumpShopID == ALL_SHOP_ID ? "" : SchemeJumpShopID;
  if (!ShopCommon::GetShopInfo(SchemeJumpShopCategory, shopId)) return JumpTo("Shop");
  ChangeSnapshotAtHome(AudioMixerManager::SNAPSHOT_TYPE::TYPE_LB_OTHERWINDOW_VO_DUCK);
  StartTask(ShopCommon::CreateDialog(
      this, SchemeJumpShopMode,
      {.OnDestroyActionCallBack = Guard(this,
                                        [this] {
                                          ChangeSnapshotAtHome(AudioMixerManager::SNAPSHOT_TYPE::TYPE_COM_BASE);
                                          ResetShopJump();
                                        }),
       .shopCategoryId = SchemeJumpShopCategory,
       .shopId = SchemeJumpShopID,
       .jumpLabelId = SchemeJumpShopLabelID}));
}

void WebViewManager::ResetShopJump() {
  SchemeJumpShopMode = ShopMode::NONE;
  SchemeJumpShopCategory = EnumShopCategory::NONE;
  SchemeJumpShopID = ALL_SHOP_ID;
  SchemeJumpShopLabelID = NO_LABEL;
}

void WebViewManager::ResetSchemeJumpQuestParam() {
  IsSchemeJumpQuest = false;
  SchemeJumpQuestCategory = EnumQuestCategory::NONE;
  SchemeJumpQuestListTabType = EnumQuestListTabType::NONE;
  SchemeJumpQuestNodeID = SchemeJumpQuestID = "";
}

// ---- the button that offers a link

String WebViewManager::GetJumpButtonNameFromURLSchemePath(const String& link) {
  if (link.IsNullOrEmpty()) return "";
  Url url = Url::Parse(link.Contains("://") ? link : String(APP_SCHEME_NAME) + "://" + link);
  String path = url.path == "/" ? "" : url.path;
  if (url.host == "shop") return ShopButtonText(path);
  if (url.host == "gacha") return "ガチャへ";
  if (url.host == "quest") return QuestButtonText(path);
  if (url.host == "battlearena")
    return VeldenManager::ContentCheck(Common::Define::BATTLE_ARENA_CONTENT_OPEN_KEY) &&
                   BattleArenaCommon::IsOpenBattleArena()
               ? "大闘技大会へ"
               : "";
  if (url.host == "dragonheavendisaster") return CanGoToDisaster() ? "龍天災へ" : "";
  if (url.host == "tower")
    return VeldenManager::ContentCheck(Common::Define::TOWER_CONTENT_OPEN_KEY) && TowerCommon::IsOpenTowerRaid(true)
               ? "vudeへ"
               : "";
  return "";
}

}  // namespace velden
