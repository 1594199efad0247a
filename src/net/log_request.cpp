#include "net/log_request.h"

#include "engine/objects/world.h"
#include "net/any_call.h"

namespace velden {

Ref<AnyCall> LogRequest::KpiClientFreeLog(FreeLogKind freeId, const String& freeString) {
  return MakeUnreadCall(InputKpiClientFreeLog{freeId, freeString + "   Scene:" + World::Current().activeScene().name});
}

Ref<AnyCall> LogRequest::KpiTutorialStory(const InputKpiTutorialStory& input) { return MakeUnreadCall(input); }
Ref<AnyCall> LogRequest::KpiBattleFailedTips(const InputKpiHint& input) { return MakeUnreadCall(input); }
Ref<AnyCall> LogRequest::KpiBackgroundDownload(std::uint32_t isInBackground) {
  return MakeUnreadCall(InputKpiBackgroundDownload{isInBackground});
}

Ref<AnyCall> LogRequest::KpiPushCall(std::uint32_t staminaPush, std::uint32_t observationPush, std::uint32_t newsPush,
                                     std::uint32_t othersPush) {
  return MakeUnreadCall(InputKpiPushCall{staminaPush, observationPush, newsPush, othersPush});
}

Ref<AnyCall> LogRequest::KpiOption(std::uint32_t beforeResolution, std::uint32_t afterResolution,
                                   std::uint32_t beforeSmoothness, std::uint32_t afterSmoothness,
                                   std::uint32_t restoresDefaults, std::uint32_t skipsPerformances,
                                   std::uint32_t screen) {
  return MakeUnreadCall(InputKpiOption{beforeResolution, afterResolution, beforeSmoothness, afterSmoothness,
                                       restoresDefaults, skipsPerformances, screen});
}

Ref<AnyCall> LogRequest::KpiResolutionAutoSet(const String& deviceModel, const String& osVersion, const String& gpu,
                                              std::uint32_t fps, std::uint32_t recommendedResolution,
                                              std::uint32_t chosenResolution, std::uint32_t evaluation,
                                              std::uint32_t step) {
  return MakeUnreadCall(InputKpiResolutionAutoSet{deviceModel, osVersion, gpu, fps, recommendedResolution,
                                                  chosenResolution, evaluation, step});
}

Ref<AnyCall> LogRequest::KpiTransition(WayFromHome homeTransition, WayFromMenu menuTransition) {
  return MakeUnreadCall(InputKpiTransition{homeTransition, menuTransition});
}
Ref<AnyCall> LogRequest::KpiFirstRules(std::uint32_t step) {
  return MakeUnreadCall(InputKpiFirstRulesStep{.RulesStep = step});
}
Ref<AnyCall> LogRequest::KpiUpdateRules(std::uint32_t step) { return MakeUnreadCall(InputKpiUpdateRulesStep{step}); }
Ref<AnyCall> LogRequest::KpiBirthday(BirthdayStep step) { return MakeUnreadCall(InputKpiBirthday{step}); }
Ref<AnyCall> LogRequest::KpiContentReleaseReview(ContentReleaseStep step) {
  return MakeUnreadCall(InputKpiStoreTransition{step});
}
Ref<AnyCall> LogRequest::KpiTitleBannerClick(std::uint32_t bannerId, std::uint32_t step) {
  return MakeUnreadCall(InputKpiTitleBanner{bannerId, step});
}
Ref<AnyCall> LogRequest::KpiHomeBannerClick(const String& homeBannerId) {
  return MakeUnreadCall(InputKpiHomeBanner{homeBannerId});
}

Ref<AnyCall> LogRequest::KpiHowToPage(HowToKind howtoCategory, HowToView isFirstView, const String& howToId,
                                      std::uint32_t questCategory, HowToOpener location, HowToStep step,
                                      std::int64_t viewSeconds) {
  return MakeUnreadCall(InputKpiQuestWebHowTo{howToId, questCategory, isFirstView, howtoCategory, location, step,
                                              static_cast<std::uint32_t>(viewSeconds)});
}

Ref<AnyCall> LogRequest::KpiShopTransition(WayInShop shopTransition) {
  return MakeUnreadCall(InputKpiShopTransition{shopTransition});
}
Ref<AnyCall> LogRequest::KpiIdfa(TrackingConsent idfaCondition, TrackingMoment outLocation) {
  return MakeUnreadCall(InputKpiIdfa{idfaCondition, outLocation});
}

Ref<AnyCall> LogRequest::KpiEffectGacha(const InputKpiEffectGacha& watched) {
  Log::Debug(
      Format("effect_gacha {0} {1} {2} {3}", watched.GachaId, watched.GachaOptionId, watched.EffectId, watched.IsSkip));
  return MakeUnreadCall(watched);
}

}  // namespace velden
