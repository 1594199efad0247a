// From a link of the app's own scheme to the scene that it names: "varnholt-r://quest/event?nodeid=N1&id=Q1".
#include "api/quest/quest_list.h"
#include "basics/id.h"
#include "economy/shop/shop_common.h"
#include "engine/web/url.h"
#include "frame/platform/web_view_manager.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/ui_utility.h"
#include "master/enums/quests.h"
#include "master/enums/shops.h"
#include "net/home_transitions.h"
#include "net/log_records.h"

namespace velden {
namespace {

// Where a link leads: to a scene, or to a shop's window over the present scene.
struct AppLink {
  const char* scene = nullptr;  // null: nowhere
  SceneOpening opening = {.isInHistory = true};
  std::optional<WayFromHome> wayFromHome = {};  // logged if a banner led here
  ShopMode shopMode = ShopMode::NONE;
  EnumShopCategory shopCategory{};
  String shopId = ShopCommon::AllShopId, shopLabel = NoId;
};

constexpr struct {
  std::string_view path;
  EnumQuestCategory category;
  EnumQuestListTabType tab;
} QuestLinks[] = {
    {"/story", EnumQuestCategory::STORY_QUEST, EnumQuestListTabType::STORY},
    {"/event", EnumQuestCategory::EVENT_QUEST, EnumQuestListTabType::EVENT},
    {"/daily", EnumQuestCategory::DAILY_QUEST, EnumQuestListTabType::DAILY},
    {"/challenge", EnumQuestCategory::CHALLENGE_QUEST, EnumQuestListTabType::CHALLENGE},
    {"/commission", EnumQuestCategory::COMMISSION_QUEST, EnumQuestListTabType::CHALLENGE},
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

bool TakesLinks(const String& scene) {
  return scene == SceneName::Home || scene == SceneName::Shop || scene == SceneName::DodevoDidivaDisaster;
}

// ---- reading

AppLink ShopLink(const String& path, const String& query) {
  AppLink link{.scene = SceneName::Shop, .wayFromHome = WayFromHome::BANNER_SHOP};
  for (auto& shop : ShopLinks) {
    if (path.view() != shop.path || !query.Contains(shop.query)) continue;
    link.shopMode = shop.mode;
    link.shopCategory = shop.category;
    if (shop.mode == ShopMode::EXCHANGE) link.shopId = query.Replace("id=", "");
    if (shop.mode == ShopMode::LUXURY && query.Contains("label=")) link.shopLabel = query.Replace("label=", "");
    break;
  }
  return link;
}

// "nodeid=N1&id=Q1", or only the node.
QuestPlace ReadQuestPlace(EnumQuestCategory category, EnumQuestListTabType tab, const String& query) {
  QuestPlace place{.category = category, .tab = tab, .depth = QuestPlace::NODES};
  Array<String> parts = query.Split("&");
  place.nodeId = parts[0].Replace("nodeid=", "");
  if (query.Contains("&id=")) place.questId = parts[1].Replace("id=", "");
  return place;
}

// Without a node it leads to the list of its kind, or to the map if there is no such list.
AppLink QuestLink(const String& path, const String& query) {
  AppLink link{.scene = SceneName::QuestStorySelect, .wayFromHome = WayFromHome::BANNER_QUEST};
  auto* kind = std::ranges::find(QuestLinks, path.view(), &std::remove_cvref_t<decltype(QuestLinks[0])>::path);
  bool hasNode = query.Contains("nodeid=");
  if (kind == std::end(QuestLinks) || (!hasNode && kind->tab == EnumQuestListTabType::STORY)) return link;
  link.opening.quest = hasNode ? ReadQuestPlace(kind->category, kind->tab, query) : QuestPlace{.tab = kind->tab};
  link.opening.skipsNotices = true;
  if (kind->category == EnumQuestCategory::EVENT_QUEST) link.wayFromHome = WayFromHome::BANNER_EVENT;
  return link;
}

AppLink DisasterLink(const String& query) {
  AppLink link{.scene = SceneName::DodevoDidivaDisaster};
  if (query.Contains("nodeid="))
    link.opening.quest = ReadQuestPlace(EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST,
                                        EnumQuestListTabType::DRAGON_HEAVEN_DISASTER, query);
  return link;
}

AppLink ReadLink(const String& text) {
  Url url = Url::Parse(text);
  if (url.scheme != WebViewManager::AppSchemeName) return {};
  String path = url.path == "/" ? "" : url.path, query = UnescapeUrl(url.query);
  if (url.host == "shop") return ShopLink(path, query);
  if (url.host == "quest") return QuestLink(path, query);
  if (url.host == "dragonheavendisaster") return DisasterLink(query);
  if (url.host == "battlearena") return {.scene = SceneName::BattleArena, .wayFromHome = WayFromHome::BANNER_ARENA};
  if (url.host == "tower") return {.scene = SceneName::Tower};
  if (url.host != "gacha") return {};
  AppLink gacha{.scene = SceneName::Gacha, .wayFromHome = WayFromHome::BANNER_GACHA};
  if (query.Contains("id=")) gacha.opening.gachaId = query.Replace("id=", "");
  return gacha;
}

// ---- following

void OpenShop(Ptr<Component> owner, const AppLink& link) {
  owner->StartTask(ShopCommon::OpenShop(
      link.shopMode, {.shopCategoryId = link.shopCategory, .shopId = link.shopId, .firstLabelId = link.shopLabel}));
}

void Follow(Ptr<Component> owner, const AppLink& link, bool isFromBanner) {
  if (isFromBanner && link.wayFromHome) UiUtility::LogWayFromHome(*link.wayFromHome);
  String shopId = link.shopId == ShopCommon::AllShopId ? "" : link.shopId;
  if (link.shopMode != ShopMode::NONE && ShopCommon::FindOpenShop(link.shopCategory, shopId))
    OpenShop(owner, link);
  else
    LoadScene(owner, link.scene, link.opening);
}

const DoorWay appLinks(LinkAction, [](Ptr<Component> owner, const String& text, bool isFromBanner) -> Action<> {
  const String& scene = World::Current().activeScene().name;
  AppLink link = TakesLinks(scene) ? ReadLink(text) : AppLink();
  if (!link.scene) return {};
  link.opening.isDetour = scene == SceneName::DodevoDidivaDisaster && link.opening.quest;
  return Guard(owner.get(), [owner, link, isFromBanner] { Follow(owner, link, isFromBanner); });
});

}  // namespace
}  // namespace velden
