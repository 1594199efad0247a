#include "state/adjust_sdk_manager.h"

#include "basics/id.h"
#include "engine/platform/platform.h"
#include "master/enums/quests.h"
#include "master/shop/money_shops.h"
#include "net/log_request.h"
#include "net/web_request_manager.h"
#include "state/story_notices.h"

namespace velden {

VELDEN_COMPONENT(AdjustSDKManager)

namespace {

void TrackToken(const String* token, AttributionEvent event = {}) {
  if (!token || token->IsNullOrEmpty()) return;
  event.token = *token;
  Platform::Current().attribution.Track(std::move(event));
}

template <class... Fields>
bool ReadFields(const Json& from, Fields&... fields) {
  int index = 0;
  return CountOf(from) == sizeof...(fields) && (ReadSetting(ItemOf(from, index++), fields) && ...);
}
template <class Entry, class Read>
bool ReadEntries(const Json& from, std::vector<Entry>& to, Read read) {
  to.assign(CountOf(from), {});
  for (int i = 0; i < CountOf(from); ++i)
    if (!read(ItemOf(from, i), to[i])) return false;
  return true;
}

template <class Entry, class KeyOf>
auto TokensBy(KeyOf keyOf, const std::vector<Entry>& list) {
  auto tokens = Dictionary<std::remove_cvref_t<decltype(keyOf(list[0]))>, String>::Empty();
  for (const Entry& entry : list)
    if (!entry.IsUnset()) tokens[keyOf(entry)] = entry._eventToken;
  return tokens;
}

String StoryKey(const String& chapterId, EnumQuestDifficulty difficulty) {
  return chapterId + "_" + NameOf(difficulty);
}

}  // namespace

bool ReadSetting(const Json& from, std::vector<AdjustTutorialStep>& to) {
  return ReadEntries(from, to, [](auto& json, auto& e) { return ReadFields(json, e._tutorialStep, e._eventToken); });
}
bool ReadSetting(const Json& from, std::vector<AdjustStoryQuest>& to) {
  return ReadEntries(
      from, to, [](auto& json, auto& e) { return ReadFields(json, e._chapterIndex, e._difficulty, e._eventToken); });
}
bool ReadSetting(const Json& from, std::vector<AdjustContentRelease>& to) {
  return ReadEntries(from, to,
                     [](auto& json, auto& e) { return ReadFields(json, e._contentReleaseId, e._eventToken); });
}
bool ReadSetting(const Json& from, std::vector<AdjustUserRank>& to) {
  return ReadEntries(from, to, [](auto& json, auto& e) { return ReadFields(json, e._userRank, e._eventToken); });
}
bool ReadSetting(const Json& from, std::vector<AdjustRestartQuest>& to) {
  return ReadEntries(from, to, [](auto& json, auto& e) { return ReadFields(json, e._questId, e._eventToken); });
}

void AdjustSDKManager::Init() {
  gameObject().KeepAcrossScenes();
  _tokenOfStep = TokensBy([](auto& entry) { return entry._tutorialStep; }, _tutorialStepTokenList.value);
  _tokenOfStoryQuest =
      TokensBy([](auto& entry) { return StoryKey(Format("第{0}章", entry._chapterIndex), entry._difficulty); },
               _storyQuestTokenList.value);
  _tokenOfContent = TokensBy([](auto& entry) { return entry._contentReleaseId; }, _contentReleaseTokenList.value);
  _tokenOfRank = TokensBy([](auto& entry) { return entry._userRank; }, _userRankTokenList.value);
  _tokenOfQuest = TokensBy([](auto& entry) { return entry._questId; }, _restartQuestTokenList.value);
}

String AdjustSDKManager::ProductIdPrefix() { return Platform::Current().appId + "."; }

void AdjustSDKManager::ReadPurchaseTokens() {
  _tokenOfProduct.Clear();
  for (auto& item : MasterShopMoneyItem::Instance().Records()) {
    bool isSold = IsId(item.CatalogId) && !item.IosProductId.IsNullOrEmpty() &&
                  !item.AndroidProductId.IsNullOrEmpty() && !item.AdEventToken.IsNullOrEmpty();
    if (isSold) _tokenOfProduct[item.AndroidProductId.Replace(ProductIdPrefix().view(), "")] = item.AdEventToken;
  }
}

void AdjustSDKManager::ReportTutorialStep(EnumTutorialStep step) { TrackToken(_tokenOfStep.Find(step)); }

void AdjustSDKManager::ReportPurchase(const String& productId, const String& price, const String& currencyCode) {
  if (!productId.Contains(ProductIdPrefix().view())) return;
  double revenue = 0;
  TryParse(price.view(), revenue);
  TrackToken(_tokenOfProduct.Find(productId.Replace(ProductIdPrefix().view(), "")),
             {.revenue = revenue, .currency = currencyCode});
}

void AdjustSDKManager::ReportStoryQuest(const String& chapterId, EnumQuestDifficulty difficulty) {
  TrackToken(_tokenOfStoryQuest.Find(StoryKey(chapterId, difficulty)));
}

void AdjustSDKManager::ReportContentRelease(const String& contentReleaseId) {
  TrackToken(_tokenOfContent.Find(contentReleaseId));
}

void AdjustSDKManager::ReportLevelUp(std::uint32_t levelBefore, std::uint32_t levelAfter) {
  auto reached = List<std::int32_t>::Empty();  // taken from the tokens, since the two levels may be far apart
  for (auto& token : _tokenOfRank)
    if (std::cmp_greater(token.Key, levelBefore) && std::cmp_less_equal(token.Key, levelAfter)) reached.Add(token.Key);
  reached.Sort(std::less<>());
  for (std::int32_t level : reached) TrackToken(_tokenOfRank.Find(level));
}

void AdjustSDKManager::ReportQuestClear(const String& questId) {
  StoryNotices::NoteClearOfTrackedQuest(questId);
  TrackToken(_tokenOfQuest.Find(questId));
}

void AdjustSDKManager::ReportPaidOrbs(std::uint32_t amount) {
  if (amount) TrackToken(&_consumePaidOrbToken.value, {.parameters = {{"use_orb_paid", ToText(amount)}}});
}

String AdjustSDKManager::GetTrackingADID() const {
  const String& id = Platform::Current().attribution.deviceId;
  return id.IsNullOrEmpty() ? "非対応" : id;
}

TrackingConsent AdjustSDKManager::ConditionOf(TRACKING_AUTHORIZATION_STATUS status) const {
  return status == TRACKING_AUTHORIZATION_STATUS::AUTHORIZED ? TrackingConsent::AUTHORIZED : TrackingConsent::DENIED;
}
TrackingConsent AdjustSDKManager::GetTrackingDeviceCondition() const {
  return ConditionOf(GetTrackingAuthorizationStatus());
}
void AdjustSDKManager::ReportTracking(TrackingConsent condition, TrackingMoment place) {
  WebRequestManager::SendLogs({LogRequest::KpiIdfa(condition, place)});
}

}  // namespace velden
