// The banner of one quest: a battle for stamina, a battle for tickets, or a scenario. Each can be reused for another
// quest.
#pragma once
#include "engine/motion/animator.h"
#include "engine/ui/canvas.h"
#include "quest/parts/banner_marks.h"
#include "state/quest/stamina_cost.h"

namespace velden {

enum class EnumQuestCategory : std::int32_t;
struct CommonQuestInfo;
struct MasterItemQuestTicketRecord;
struct QuestNodeInfo;
struct QuestRow;

class QuestBannerBase : public MarkedBanner {
 public:
  // "In": it enters. "Stay": it is in place. "Wait": it is hidden until it enters.
  void PlayAnimation(const String& triggerName, bool withSound);
  void SetLock(bool isLocked, bool isTouchable, const String& lockText);  // also hides a locked banner's marks
  void ShowLockText(bool isLocked, const String& lockText);               // shows or hides only the lock and its text
  void Update() override;

 protected:
  void SetNames(const String& chapterName, const String& questName);
  void SetQuestLock(bool isLocked, EnumQuestCategory category, const String& questId, const String& conditionId);

 private:
  virtual void SetNumbersVisible(bool) const {}  // its cost and power; a lock shows its text in their place
  void HideMarks() const;

  Part<GameObject> _chapterNameBlock{this, "_chapterNameObj"};
  Part<TextElement> _chapterNameText{this, "_chapterNameText"}, _questNameText{this, "_questNameText"};
  Part<EventPointLock> _pointLock{this, "_lockPointController"};
  Part<Animator> _bannerAnimator{this, "_bannerAnimator"};
  bool _awaitsSound = false;
};

struct BattleBannerInfo {
  Ref<CommonQuestInfo> progress;
  EnumQuestCategory category{};
  String chapterName = "なし", questName = "";
  StaminaCost stamina;
  std::uint32_t combatPower{};
  bool hasMissions = false;
  String conditionId = "";
  bool hasProficiencyCampaign = false;

  // Filled from the tables and the campaigns.
  static BattleBannerInfo Of(const Ref<QuestNodeInfo>& node, const Ref<CommonQuestInfo>& quest, const QuestRow& row);
};

class BattleBannerBase : public QuestBannerBase {
 public:
  void ColorRecommendedPower();  // compares it with the party as it is now
  void SetRecommendedCombatPowerTextColor(Color color) const { _combatPowerText->color = color; }
  void HideOrder() const;
  static bool HasOpenOrder(const String& questId, EnumQuestCategory category);

 protected:
  void SetBattle(const BattleBannerInfo& info);

 private:
  void SetNumbersVisible(bool isVisible) const override { _numbers->alpha = isVisible ? 1 : 0; }
  void SetStamina(const StaminaCost& cost) const;
  void SetMissions(const BattleBannerInfo& info);

  Part<CanvasGroup> _numbers{this, "Figures"};
  Part<GameObject> _staminaBlock{this, "_blockStamina"}, _reducedStamina{this, "_blockStaminaCp"};
  Part<TextElement> _staminaText{this, "_staminaText"}, _reducedStaminaText{this, "_staminaHalfText"};
  Part<TextElement> _campaignBeforeStaminaText{this, "_campaignBeforeStaminaText"};
  Part<GameObject> _campaignStaminaIcon{this, "_campaignStaminaIconObj"};
  Part<TextElement> _campaignStaminaDescriptionText{this, "_campaignStaminaDescriptionText"};
  Part<TextElement> _combatPowerText{this, "_combatPowerText"};
  Part<GameObject> _missionBlock{this, "_missionObj"};
  PartList<AtlasImage> _clearMissionIcons{this, "_clearMissionIconImg", 3};
  std::uint32_t _combatPower = 0;
  bool _isPartyLent = false;  // if so, the power of the player's own party doesn't matter
};

class BattleQuestBanner : public BattleBannerBase {
 public:
  static constexpr auto PREFAB = "UI/Parts/Prefab/BattleQuestBanner";
  void Set(const BattleBannerInfo& info, bool isFree = false);
  using QuestBannerBase::SetLock;
  void SetLock(bool isLocked, bool isTouchable, const String& lockText, bool isFree);

 private:
  Part<GameObject> _freePlayMark{this, "_certificationFreeObj"};
};

class TicketQuestBanner : public BattleBannerBase {
 public:
  static constexpr auto PREFAB = "UI/Parts/Prefab/TicketQuestBanner";
  void Set(const BattleBannerInfo& info, std::uint32_t ticketCost, std::uint32_t heldTickets,
           const MasterItemQuestTicketRecord& ticketRecord);

 private:
  Part<AtlasImage> _ticketIcon{this, "_ticketIcon"};
  Part<TextElement> _ticketName{this, "_ticketName"}, _ticketCost{this, "_ticketCost"};
  Part<TextElement> _ticketNum{this, "_ticketNum"};
  LatestSprite _icon;
};

class ScenarioQuestBanner : public QuestBannerBase {
 public:
  static constexpr auto PREFAB = "UI/Parts/Prefab/ScenarioQuestBanner";
  void Set(const QuestRow& row, const CommonQuestInfo& progress);
  void Set(EnumQuestCategory category, const String& questId);  // without marks and lock

 private:
  Part<AtlasImage> _bannerBackground{this, "_bannerBgImg"}, _bannerCharacterImage{this, "_bannerCharacterImg"};
  LatestSprite _background, _character;
};

}  // namespace velden
