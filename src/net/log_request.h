// Makes the client's logs, to be sent and forgotten:
//
//   WebRequestManager::SendLogs({LogRequest::KpiShopTransition(LogRequest::SHOP_TRANSITION::GEM)});
#pragma once
#include "net/log_records.h"

namespace velden {

struct AnyCall;

struct InputKpiEffectGacha;

struct LogRequest {
  using FREE_LOG_ID = LogRequest_FREE_LOG_ID;
  using HOME_TRANSITION = LogRequest_HOME_TRANSITION;
  using MENU_TRANSITION = LogRequest_MENU_TRANSITION;
  using SHOP_TRANSITION = LogRequest_SHOP_TRANSITION;
  using BIRTHDAY_STEP = LogRequest_BIRTHDAY_STEP;
  using CONTENT_RELEASE_STEP = LogRequest_CONTENT_RELEASE_STEP;
  using HOWTO_CATEGORY = LogRequest_HOWTO_CATEGORY;
  using HOWTO_IS_FIRST_VIEW = LogRequest_HOWTO_IS_FIRST_VIEW;
  using LOCATION_HOWTO = LogRequest_LOCATION_HOWTO;
  using HOWTO_STEP = LogRequest_HOWTO_STEP;
  using IDFA_DEVICE_CONDITION = LogRequest_IDFA_DEVICE_CONDITION;
  using IDFA_OUT_LOCATION = LogRequest_IDFA_OUT_LOCATION;
  using LOCATION_EGG_HATCH = LogRequest_LOCATION_EGG_HATCH;

  // The one free text among them, for errors; the active scene's name is added.
  static Ref<AnyCall> KpiClientFreeLog(FREE_LOG_ID freeId, const String& freeString);

  static Ref<AnyCall> KpiTutorialStory(const InputKpiTutorialStory& input);
  static Ref<AnyCall> KpiBattleFailedTips(const InputKpiHint& input);
  static Ref<AnyCall> KpiBackgroundDownload(std::uint32_t isInBackground);
  static Ref<AnyCall> KpiPushCall(std::uint32_t staminaPush, std::uint32_t observationPush, std::uint32_t newsPush,
                                  std::uint32_t othersPush);
  static Ref<AnyCall> KpiOption(std::uint32_t beforeResolution, std::uint32_t afterResolution,
                                std::uint32_t beforeSmoothness, std::uint32_t afterSmoothness,
                                std::uint32_t restoresDefaults, std::uint32_t skipsPerformances, std::uint32_t screen);
  static Ref<AnyCall> KpiResolutionAutoSet(const String& deviceModel, const String& osVersion, const String& gpu,
                                           std::uint32_t fps, std::uint32_t recommendedResolution,
                                           std::uint32_t chosenResolution, std::uint32_t evaluation,
                                           std::uint32_t step);
  static Ref<AnyCall> KpiTransition(HOME_TRANSITION homeTransition, MENU_TRANSITION menuTransition);
  static Ref<AnyCall> KpiFirstRules(std::uint32_t step);
  static Ref<AnyCall> KpiUpdateRules(std::uint32_t step);
  static Ref<AnyCall> KpiBirthday(BIRTHDAY_STEP step);
  static Ref<AnyCall> KpiContentReleaseReview(CONTENT_RELEASE_STEP step);
  static Ref<AnyCall> KpiTitleBannerClick(std::uint32_t bannerId, std::uint32_t step);
  static Ref<AnyCall> KpiHomeBannerClick(const String& homeBannerId);
  static Ref<AnyCall> KpiHowToPage(HOWTO_CATEGORY howtoCategory, HOWTO_IS_FIRST_VIEW isFirstView, const String& howToId,
                                   std::uint32_t questCategory, LOCATION_HOWTO location, HOWTO_STEP step,
                                   std::int64_t viewSeconds);
  static Ref<AnyCall> KpiShopTransition(SHOP_TRANSITION shopTransition);
  static Ref<AnyCall> KpiIdfa(IDFA_DEVICE_CONDITION idfaCondition, IDFA_OUT_LOCATION outLocation);
  static Ref<AnyCall> KpiEffectGacha(const InputKpiEffectGacha& watched);
};

}  // namespace velden
