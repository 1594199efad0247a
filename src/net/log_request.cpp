#include "net/log_request.h"

#include "engine/objects/world.h"
#include "net/any_call.h"

namespace velden {

Ref<AnyCall> LogRequest::KpiClientFreeLog(FREE_LOG_ID freeId, const String& freeString) {
  return MakeUnreadRequest(
      InputKpiClientFreeLog{freeId, freeString + "   Scene:" + World::Current().activeScene().name});
}

Ref<AnyCall> LogRequest::KpiTutorialStory(const InputKpiTutorialStory& input) { return MakeUnreadRequest(input); }
Ref<AnyCall> LogRequest::KpiBattleFailedTips(const InputKpiHint& input) { return MakeUnreadRequest(input); }
Ref<AnyCall> LogRequest::KpiBackgroundDownload(std::uint32_t isInBackground) {
  return MakeUnreadRequest(InputKpiBackDl{isInBackground});
}

Ref<AnyCall> LogRequest::KpiPushCall(std::uint32_t staminaPush, std::uint32_t observationPush, std::uint32_t newsPush,
                                     std::uint32_t othersPush) {
  return MakeUnreadRequest(InputKpiPushCall{staminaPush, observationPush, newsPush, othersPush});
}

Ref<AnyCall> LogRequest::KpiOption(std::uint32_t beforeResolution, std::uint32_t afterResolution,
                                   std::uint32_t beforeSmoothness, std::uint32_t afterSmoothness,
                                   std::uint32_t changeDefault, std::uint32_t skillCut, std::uint32_t doing) {
  return MakeUnreadRequest(InputKpiOption{beforeResolution, afterResolution, beforeSmoothness, afterSmoothness,
                                          changeDefault, skillCut, doing});
}

Ref<AnyCall> LogRequest::KpiResolutionAutoSet(const String& deviceModel, const String& osVersion, const String& gpu,
                                              std::uint32_t fps, std::uint32_t recommendResolution,
                                              std::uint32_t setResolution, std::uint32_t evaluate,
                                              std::uint32_t doing) {
  return MakeUnreadRequest(
      InputKpiResolutionAutoSet{deviceModel, osVersion, gpu, fps, recommendResolution, setResolution, evaluate, doing});
}

Ref<AnyCall> LogRequest::KpiTransition(HOME_TRANSITION homeTransition, MENU_TRANSITION menuTransition) {
  return MakeUnreadRequest(InputKpiTransition{homeTransition, menuTransition});
}
Ref<AnyCall> LogRequest::KpiFirstRules(std::uint32_t step) {
  return MakeUnreadRequest(InputKpiFirstRulesStep{.RulesStep = step});
}
Ref<AnyCall> LogRequest::KpiUpdateRules(std::uint32_t step) { return MakeUnreadRequest(InputKpiUpdateRulesStep{step}); }
Ref<AnyCall> LogRequest::KpiBirthday(BIRTHDAY_STEP step) { return MakeUnreadRequest(InputKpiBirthday{step}); }
Ref<AnyCall> LogRequest::KpiContentReleaseReview(CONTENT_RELEASE_STEP step) {
  return MakeUnreadRequest(InputKpiStoreTransition{step});
}
Ref<AnyCall> LogRequest::KpiTitleBannerClick(std::uint32_t bannerId, std::uint32_t doing) {
  return MakeUnreadRequest(InputKpiTitleBanner{bannerId, doing});
}
Ref<AnyCall> LogRequest::KpiHomeBannerClick(const String& homeBannerId) {
  return MakeUnreadRequest(InputKpiHomeBanner{homeBannerId});
}

Ref<AnyCall> LogRequest::KpiHowToPage(HOWTO_CATEGORY howtoCategory, HOWTO_IS_FIRST_VIEW isFirstView,
                                      const String& howToId, std::uint32_t questCategory, LOCATION_HOWTO location,
                                      HOWTO_DOING doing, std::int64_t viewTimeSec) {
  return MakeUnreadRequest(InputKpiQuestWebHowTo{howToId, questCategory, isFirstView, howtoCategory, location, doing,
                                                 static_cast<std::uint32_t>(viewTimeSec)});
}

Ref<AnyCall> LogRequest::KpiShopTransition(SHOP_TRANSITION shopTransition) {
  return MakeUnreadRequest(InputKpiShopTransition{shopTransition});
}
Ref<AnyCall> LogRequest::KpiIdfa(IDFA_DEVICE_CONDITION idfaCondition, IDFA_OUT_LOCATION outLocation) {
  return MakeUnreadRequest(InputKpiIdfa{idfaCondition, outLocation});
}

Ref<AnyCall> LogRequest::KpiEffectGacha(const InputKpiEffectGacha& watched) {
  Log::Debug(
      Format("effect_gacha {0} {1} {2} {3}", watched.MstGachaId, watched.GachaPrmId, watched.EffectId, watched.IsSkip));
  return MakeUnreadRequest(watched);
}

}  // namespace velden
