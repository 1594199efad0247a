// Tells the attribution service how far players get and what they spend. The events' tokens are data: in the manager's
// template, and in a column of the shop's table. Events without a token aren't reported.
#pragma once
#include "api/tutorial/tutorial_steps.h"
#include "basics/singleton.h"
#include "engine/objects/fields.h"
#include "engine/values/dictionary.h"

namespace velden {

enum class EnumQuestDifficulty : std::int32_t;
enum class TrackingConsent : std::int32_t;
enum class TrackingMoment : std::int32_t;

// In a template each is a list of its fields: [1, "NORMAL", "k3v9tx"].
struct AdjustTutorialStep {
  EnumTutorialStep _tutorialStep{};
  String _eventToken = "";
  bool IsUnset() const { return _tutorialStep == EnumTutorialStep::NONE || _eventToken.IsNullOrEmpty(); }
};
struct AdjustStoryQuest {
  std::int32_t _chapterIndex = 0;
  EnumQuestDifficulty _difficulty{};
  String _eventToken = "";
  bool IsUnset() const { return !_chapterIndex || _difficulty == EnumQuestDifficulty{} || _eventToken.IsNullOrEmpty(); }
};
struct AdjustContentRelease {
  String _contentReleaseId = "", _eventToken = "";
  bool IsUnset() const { return _contentReleaseId.IsNullOrEmpty() || _eventToken.IsNullOrEmpty(); }
};
struct AdjustUserRank {
  std::int32_t _userRank = 0;
  String _eventToken = "";
  bool IsUnset() const { return !_userRank || _eventToken.IsNullOrEmpty(); }
};
struct AdjustRestartQuest {  // a quest that players clear when they restart for a better first draw
  String _questId = "", _eventToken = "";
  bool IsUnset() const { return _questId.IsNullOrEmpty() || _eventToken.IsNullOrEmpty(); }
};
bool ReadSetting(const Json& from, std::vector<AdjustTutorialStep>& to);
bool ReadSetting(const Json& from, std::vector<AdjustStoryQuest>& to);
bool ReadSetting(const Json& from, std::vector<AdjustContentRelease>& to);
bool ReadSetting(const Json& from, std::vector<AdjustUserRank>& to);
bool ReadSetting(const Json& from, std::vector<AdjustRestartQuest>& to);

class AdjustSDKManager : public SingletonSceneComponent<AdjustSDKManager> {
 public:
  static constexpr auto PREFAB = "System/Prefab/AdjustSDKManager";
  VELDEN_ENUM_IN(TRACKING_AUTHORIZATION_STATUS, NOT_DETERMINED, RESTRICTED, DENIED, AUTHORIZED, NOT_SUPPORTED = 999)
  static String ProductIdPrefix();  // how the store's product ids begin

  void ReportTutorialStep(EnumTutorialStep step);
  void ReportPurchase(const String& productId, const String& price, const String& currencyCode);
  void ReportStoryQuest(const String& chapterId, EnumQuestDifficulty difficulty);
  void ReportContentRelease(const String& contentReleaseId);
  void ReportLevelUp(std::uint32_t levelBefore,
                     std::uint32_t levelAfter);  // sends one event for each level gained
  void ReportQuestClear(const String& questId);
  void ReportPaidOrbs(std::uint32_t amount);
  void ReadPurchaseTokens();  // once the shop's table is loaded

  // The player is asked for consent to tracking only after clearing a certain story quest. This platform never asks.
  virtual bool HasTrackingQuestion() const { return false; }
  String QuestBeforeTrackingQuestion() const { return _trackingTargetQuestId; }
  bool MayAskToTrack() const { return false; }
  TRACKING_AUTHORIZATION_STATUS GetTrackingAuthorizationStatus() const {
    return TRACKING_AUTHORIZATION_STATUS::NOT_SUPPORTED;
  }
  String GetTrackingAuthorizationStatusString() const { return "非対応"; }
  String GetTrackingADID() const;
  String GetTrackingIDFA() const { return "未対応"; }
  Task ShowTrackingQuestion() { co_return; }
  Task ReportTrackingAtLogin() { co_return; }
  Task ReportTrackingAnswer(TRACKING_AUTHORIZATION_STATUS) { co_return; }
  TrackingConsent ConditionOf(TRACKING_AUTHORIZATION_STATUS status) const;
  TrackingConsent GetTrackingDeviceCondition() const;
  void ReportTracking(TrackingConsent condition, TrackingMoment place);

  void Init() override;

  Setting<std::vector<AdjustTutorialStep>> _tutorialStepTokenList{this, "_tutorialStepTokenList"};
  Setting<std::vector<AdjustStoryQuest>> _storyQuestTokenList{this, "_storyQuestTokenList"};
  Setting<std::vector<AdjustContentRelease>> _contentReleaseTokenList{this, "_contentReleaseTokenList"};
  Setting<std::vector<AdjustUserRank>> _userRankTokenList{this, "_userRankTokenList"};
  Setting<std::vector<AdjustRestartQuest>> _restartQuestTokenList{this, "_questForResemaraTokenList"};
  Setting<String> _consumePaidOrbToken{this, "_consumePaidOrbToken", ""};
  Setting<String> _trackingTargetQuestId{this, "_trackingTargetQuestId", ""};

 private:
  using Tokens = Dictionary<String, String>;
  Dictionary<EnumTutorialStep, String> _tokenOfStep = Dictionary<EnumTutorialStep, String>::Empty();
  Dictionary<std::int32_t, String> _tokenOfRank = Dictionary<std::int32_t, String>::Empty();
  Tokens _tokenOfProduct = Tokens::Empty(), _tokenOfStoryQuest = Tokens::Empty(), _tokenOfContent = Tokens::Empty(),
         _tokenOfQuest = Tokens::Empty();
};

}  // namespace velden
