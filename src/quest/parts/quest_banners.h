// The banner of one quest: a battle for stamina, a battle for tickets, or a scenario. Each may be set again and again.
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
  // "In": it enters. "Stay": it is in place. "Wait": it is out of sight until it enters.
  void PlayAnimation(const String& triggerName, bool withSound);
  void SetLock(bool isLocked, bool isTouchable, const String& lockText);  // a lock that the owner decides
  void SetLock(bool isLock, const String& lockText);                      // only the block and its text
  void Update() override;

 protected:
  void SetNames(const String& chapterName, const String& questName);
  void SetQuestLock(bool isLock, EnumQuestCategory category, const String& questId, const String& conditionId);

 private:
  virtual void SetFiguresVisible(bool) const {}  // a lock's text lies where the quest's figures are
  void HideMarks() const;

  Layout<GameObject> _chapterNameObj{this, "_chapterNameObj"};
  Layout<TextElement> _chapterNameText{this, "_chapterNameText"}, _questNameText{this, "_questNameText"};
  Layout<EventPointLock> _lockPointController{this, "_lockPointController"};
  Layout<Animator> _bannerAnimator{this, "_bannerAnimator"};
  bool _awaitsSound = false;
};

struct BattleBannerInfo {
  Ref<CommonQuestInfo> standing;
  EnumQuestCategory category{};
  String chapterName = "なし", questName = "";
  StaminaCost stamina;
  std::uint32_t combatPower{};
  bool hasMissions = false;
  String conditionId = "";
  bool hasProficiencyCampaign = false;

  // As the tables and the campaigns have it.
  static BattleBannerInfo Of(const Ref<QuestNodeInfo>& node, const Ref<CommonQuestInfo>& quest, const QuestRow& row);
};

class BattleBannerBase : public QuestBannerBase {
 public:
  void ColorRecommendedPower();  // against the party as it is now
  void SetRecommendedCombatPowerTextColor(Color color) const { _combatPowerText->color = color; }
  void HideOrder() const;
  static bool HasOpenOrder(const String& questId, EnumQuestCategory category);

 protected:
  void SetBattle(const BattleBannerInfo& info);

 private:
  void SetFiguresVisible(bool isVisible) const override { _figures->alpha = isVisible ? 1 : 0; }
  void SetStamina(const StaminaCost& cost) const;
  void SetMissions(const BattleBannerInfo& info);

  Layout<CanvasGroup> _figures{this, "Figures"};
  Layout<GameObject> _blockStamina{this, "_blockStamina"}, _reducedStamina{this, "_reducedStamina"};
  Layout<TextElement> _staminaText{this, "_staminaText"}, _reducedStaminaText{this, "_reducedStaminaText"};
  Layout<TextElement> _campaignBeforeStaminaText{this, "_campaignBeforeStaminaText"};
  Layout<GameObject> _campaignStaminaIconObj{this, "_campaignStaminaIconObj"};
  Layout<TextElement> _campaignStaminaDescriptionText{this, "_campaignStaminaDescriptionText"};
  Layout<TextElement> _combatPowerText{this, "_combatPowerText"};
  Layout<GameObject> _missionObj{this, "_missionObj"};
  Layouts<AtlasImage> _clearMissionIconImg{this, "_clearMissionIconImg", 3};
  std::uint32_t _combatPower = 0;
  bool _isPartyLent = false;  // the player's own doesn't count
};

// Formerly Package013Controller.
class BattleQuestBanner : public BattleBannerBase {
 public:
  static constexpr auto PREFAB = "UI/Parts/Prefab/BattleQuestBanner";
  void Set(const BattleBannerInfo& info, bool isFree = false);
  using QuestBannerBase::SetLock;
  void SetLock(bool isLocked, bool isTouchable, const String& lockText, bool isFree);

 private:
  Layout<GameObject> _freePlayMark{this, "_freePlayMark"};
};

// Formerly Package111Controller.
class TicketQuestBanner : public BattleBannerBase {
 public:
  static constexpr auto PREFAB = "UI/Parts/Prefab/TicketQuestBanner";
  void Set(const BattleBannerInfo& info, std::uint32_t ticketCost, std::uint32_t heldTickets,
           const MasterItemQuestTicketRecord& ticketRecord);

 private:
  Layout<AtlasImage> _ticketIcon{this, "_ticketIcon"};
  Layout<TextElement> _ticketName{this, "_ticketName"}, _ticketCost{this, "_ticketCost"};
  Layout<TextElement> _ticketNum{this, "_ticketNum"};
  LatestSprite _icon;
};

// Formerly Package018Controller.
class ScenarioQuestBanner : public QuestBannerBase {
 public:
  static constexpr auto PREFAB = "UI/Parts/Prefab/ScenarioQuestBanner";
  void Set(const QuestRow& row, const CommonQuestInfo& standing);
  void Set(EnumQuestCategory category, const String& questId);  // without marks and lock

 private:
  Layout<AtlasImage> _bannerBgImg{this, "_bannerBgImg"}, _bannerCharacterImg{this, "_bannerCharacterImg"};
  LatestSprite _background, _character;
};

}  // namespace velden
