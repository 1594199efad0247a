// What a battle against a guardian dragon has done, page after page. Its OK leads on: after the last blow to the
// group's result, after a floor's boss to the cleared floor, else back.
#pragma once
#include "engine/ui/text_element.h"
#include "modes/raid/result/result_screen.h"
#include "state/modes/raid_defeat.h"

namespace velden {

class ProficiencyResult;
class RaidBossPanel;

class UICanvasRaidBattleResultController : public RaidResultScreen {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/RaidBattleResult";

  UICanvasRaidBattleResultController();
  ~UICanvasRaidBattleResultController() override;
  void Set(const RaidDefeat& defeat) { _defeat = defeat; }  // what the group's result will tell of
  void Setup() override;

 private:
  enum class Page { RESULT, TAVRIN_PROFICIENCY, TAVRIN_TRUELIMITBREAK };

  void Open(Page page);
  Task Show();
  void ShowStamps() const;
  void ShowBoss();
  void ShowDamage() const;
  bool HasTrueLimitBreak() const;

  Task OnOkButtonClicked() override;  // also while a page is still coming in
  Task Leave();

  Layout<Animator> _resultAnimator{this, "_resultAnimator"};
  Layouts<GameObject> _defeatStampList{this, "_defeatStampList"}, _finishStampList{this, "_finishStampList"};

  Layout<GameObject> _resultPage{this, "_resultPage"};
  Layout<RaidBossPanel> _raidBossPanel{this, "_raidBossPanel"};
  Layout<GameObject> _raidPtDetailObj{this, "_raidPtDetailObj"}, _soloPtDetailObj{this, "_soloPtDetailObj"};
  Layout<TextElement> _ownDamageText{this, "_ownDamageText"};
  Layout<TextElement> _groupDamageText{this, "_groupDamageText"};  // the whole group's
  Layout<TextElement> _damageRankText{this, "_damageRankText"};
  Layout<TextElement> _soloDamageText{this, "_soloDamageText"};
  Layout<ProficiencyResult> _tavrinProficiencyResultController{this, "_tavrinProficiencyResultController"};

  RaidDefeat _defeat;
  Page _page = Page::RESULT;
  Started _show;
};

}  // namespace velden
