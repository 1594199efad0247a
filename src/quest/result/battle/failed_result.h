// The screen after a lost battle: hints about the enemies' attributes, and four ways to go on.
#pragma once
#include <set>

#include "frame/scenes/fade.h"
#include "quest/parts/restart_button.h"

namespace velden {

class BaseBattleUnit;
class QuestManager;
enum class EnumAttribute : std::int32_t;

class BattleFailedResult : public Component {
 public:
  static constexpr auto PREFAB = "UI/QuestCommon/Prefab/BattleFailedResult";
  enum class SCENE_TRANSITION_ID { BUILDUP, PARTY, RETRY, QUEST };
  using Attributes = std::set<EnumAttribute>;

  void Open();                                                      // call it while the lost battle's units still exist
  static Attributes WeakestAttributes(const BaseBattleUnit& unit);  // empty if it resists them all

  void Created() override { _base->SetActive(false); }
  void Update() override;

 private:
  void ShowPower(bool isTutorialBattle) const;
  void ShowAttributes() const;
  Task OnClickedRestartButton();
  Task StartAgain();
  void Leave(const char* scene, FadeInOut::FADE_TIME fade, SCENE_TRANSITION_ID transition);

  Part<GameObject> _base{this, "_baseObj"};
  Part<Button> _buildupButton{this, "_buildupButton"}, _partyButton{this, "_partyButton"};
  Part<Button> _questListBackButton{this, "_questListBackButton"};
  Part<RestartButton> _restartButton{this, "_restartButton"};
  Part<GameObject> _skillAutoAdvice{this, "_skillAutoAdvice"};  // after a defeat with the AUTO of plain attacks
  // These are only shown if the party was too weak.
  Part<GameObject> _powerBlock{this, "_powerBlock"};
  Part<TextElement> _powerText{this, "_powerText"}, _duePowerText{this, "_duePowerText"};
  Part<TextElement> _growthText{this, "_growthText"};
  Part<GameObject> _partyAdvice{this, "_partyAdvice"};  // with buttons for following it
  // A cell for each attribute from fire to dragon, with a lit child "01" and a dim child "02".
  Part<GameObject> _weakAttributeCells{this, "_weakAttrCells"},
      _activeSkillAttributeCells{this, "_activeSkillAttrCells"};

  Ptr<QuestManager> _quest;
};

}  // namespace velden
