// Makes the client's logs, to be sent and forgotten:
//
//   WebRequestManager::SendLogs({LogRequest::KpiShopTransition(WayInShop::GEM)});
#pragma once
#include "net/log_records.h"

namespace velden {

struct AnyCall;

struct InputKpiEffectGacha;

struct LogRequest {
  // The one free text among them, for errors; the active scene's name is added.
  static Ref<AnyCall> KpiClientFreeLog(FreeLogKind freeId, const String& freeString);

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
  static Ref<AnyCall> KpiTransition(WayFromHome homeTransition, WayFromMenu menuTransition);
  static Ref<AnyCall> KpiFirstRules(std::uint32_t step);
  static Ref<AnyCall> KpiUpdateRules(std::uint32_t step);
  static Ref<AnyCall> KpiBirthday(BirthdayStep step);
  static Ref<AnyCall> KpiContentReleaseReview(ContentReleaseStep step);
  static Ref<AnyCall> KpiTitleBannerClick(std::uint32_t bannerId, std::uint32_t step);
  static Ref<AnyCall> KpiHomeBannerClick(const String& homeBannerId);
  static Ref<AnyCall> KpiHowToPage(HowToKind howtoCategory, HowToView isFirstView, const String& howToId,
                                   std::uint32_t questCategory, HowToOpener location, HowToStep step,
                                   std::int64_t viewSeconds);
  static Ref<AnyCall> KpiShopTransition(WayInShop shopTransition);
  static Ref<AnyCall> KpiIdfa(TrackingConsent idfaCondition, TrackingMoment outLocation);
  static Ref<AnyCall> KpiEffectGacha(const InputKpiEffectGacha& watched);
};

}  // namespace velden
