// What the client tells its servers about its use and its errors. Nobody reads the answers.
#pragma once
#include "engine/values/enums.h"
#include "net/codec/codec.h"

namespace velden {

enum class WayFromHome : std::int32_t;
enum class WayFromMenu : std::int32_t;
enum class WayInShop : std::int32_t;
VELDEN_ENUM(FreeLogKind, NONE, ERROR_MASTER_DESERIALIZE, ERROR_MASTER_KEY_NOT_FOUND, ERROR_MASTER_COULD_NOT_READ,
            ERROR_API_REQUEST, ERROR_DOWNLOAD, WORK_RESTORATION, EXCEPTION_LOG)
VELDEN_ENUM(BirthdayStep, OPEN = 1, INPUT, CANCEL)
VELDEN_ENUM(ContentReleaseStep, NONE, OPEN, YES, NO)
VELDEN_ENUM(HowToKind, NONE, NODE, NODE_GROUP, TOWER)
VELDEN_ENUM(HowToView, NOT_FIRST, FIRST)
VELDEN_ENUM(HowToOpener, NODE = 1, NODE_GROUP, GACHA, TOWER)
VELDEN_ENUM(HowToStep, NONE, OPEN, CLOSE)
VELDEN_ENUM(TrackingConsent, AUTHORIZED = 1, DENIED, NOT_DETERMINED)
VELDEN_ENUM(TrackingMoment, LOGIN = 1, DIALOG)
VELDEN_ENUM(HatchingPlace, INITIAL = 1, TUTORIAL, PARTY, BUILD_UP, QUEST, BATTLE_ARENA)

struct InputKpiBackgroundDownload {
  static constexpr auto Endpoint = "kpi/back_dl";
  std::uint32_t IsInBackground{};
};

struct InputKpiBirthday {
  static constexpr auto Endpoint = "kpi/birthday";
  BirthdayStep Step{};
};

struct InputKpiClientFreeLog {
  static constexpr auto Endpoint = "kpi/client_free_log";
  FreeLogKind FreeId{};
  String FreeString;
};

struct InputKpiEffectGacha {
  static constexpr auto Endpoint = "kpi/effect_gacha";
  String GachaId;
  String GachaOptionId;
  std::uint32_t EffectId{};
  std::uint32_t IsSkip{};
};

struct InputKpiFirstRulesStep {
  static constexpr auto Endpoint = "kpi/first_rules_step";
  Reserved _0, _1;
  std::uint32_t RulesStep{};
};

struct InputKpiHint {
  static constexpr auto Endpoint = "kpi/hint";
  std::uint32_t HintTransition{};
};

struct InputKpiHomeBanner {
  static constexpr auto Endpoint = "kpi/home_banner";
  String HomeBannerId;
};

struct InputKpiIdfa {
  static constexpr auto Endpoint = "kpi/idfa";
  TrackingConsent IdfaCondition{};
  TrackingMoment OutLocation{};
};

struct InputKpiOption {
  static constexpr auto Endpoint = "kpi/option";
  std::uint32_t BeforeResolution{};
  std::uint32_t AfterResolution{};
  std::uint32_t BeforeSmoothness{};
  std::uint32_t AfterSmoothness{};
  std::uint32_t RestoresDefaults{};
  std::uint32_t SkipsPerformances{};
  std::uint32_t Screen{};
};

struct InputKpiPushCall {
  static constexpr auto Endpoint = "kpi/push_call";
  std::uint32_t StaminaFull{};
  std::uint32_t ObservationBack{};
  std::uint32_t Info{};
  std::uint32_t Other{};
};

struct InputKpiQuestWebHowTo {
  static constexpr auto Endpoint = "kpi/quest_web_how_to";
  String HowToId;
  std::uint32_t QuestCategory{};
  HowToView IsFirstView{};
  HowToKind HowToCategory{};
  HowToOpener Location{};
  HowToStep Step{};
  std::uint32_t ViewTimeSeconds{};
};

struct InputKpiResolutionAutoSet {
  static constexpr auto Endpoint = "kpi/resolution_auto_set";
  String DeviceModel;
  String OsVersion;
  String Gpu;
  std::uint32_t Fps{};
  std::uint32_t RecommendedResolution{};
  std::uint32_t ChosenResolution{};
  std::uint32_t Evaluation{};
  std::uint32_t Step{};
};

struct InputKpiSerialCode {
  static constexpr auto Endpoint = "kpi/serial_code";
  String SerialCodeCampaignId;
  std::uint32_t AchievementStep{};
  std::uint32_t ExhaustionStep{};
  String SerialCode;
};

struct InputKpiShopTransition {
  static constexpr auto Endpoint = "kpi/shop_transition";
  WayInShop ShopTransition{};
};

struct InputKpiStoreTransition {
  static constexpr auto Endpoint = "kpi/store_transition";
  ContentReleaseStep Step{};
};

struct InputKpiTitleBanner {
  static constexpr auto Endpoint = "kpi/title_banner";
  std::uint32_t BannerId{};
  std::uint32_t Step{};
};

struct InputKpiTransition {
  static constexpr auto Endpoint = "kpi/transition";
  WayFromHome HomeTransition{};
  WayFromMenu MenuTransition{};
};

struct InputKpiTutorialStory {
  static constexpr auto Endpoint = "kpi/tutorial_story";
  String TutorialStoryId;
  std::uint32_t IsAuto{};
  std::uint32_t IsSkip{};
};

struct InputKpiUpdateRulesStep {
  static constexpr auto Endpoint = "kpi/update_rules_step";
  std::uint32_t RulesStep{};
};

struct OutputKpiBackgroundDownload {};
struct OutputKpiBirthday {};
struct OutputKpiClientFreeLog {};
struct OutputKpiEffectGacha {};
struct OutputKpiFirstRulesStep {};
struct OutputKpiHint {};
struct OutputKpiHomeBanner {};
struct OutputKpiIdfa {};
struct OutputKpiOption {};
struct OutputKpiPushCall {};
struct OutputKpiQuestWebHowTo {};
struct OutputKpiResolutionAutoSet {};
struct OutputKpiSerialCode {};
struct OutputKpiShopTransition {};
struct OutputKpiStoreTransition {};
struct OutputKpiTitleBanner {};
struct OutputKpiTransition {};
struct OutputKpiTutorialStory {};
struct OutputKpiUpdateRulesStep {};

}  // namespace velden
