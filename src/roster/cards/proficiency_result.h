// What the party's tavrins have gained in proficiency, and the true limit breaks that it has opened.
#pragma once
#include "engine/motion/animator.h"
#include "engine/ui/input/slider.h"
#include "frame/sprites/atlas_image.h"
#include "roster/cards/proficiency_level.h"

namespace velden {

struct CommonQuestTavrinProficiencyInfo;

// The row of one species.
class ProficiencyGainRow : public Component {
 public:
  using Info = Ref<CommonQuestTavrinProficiencyInfo>;
  bool IsDone = false;  // the face is loaded

  // With `isLapResult` both show the final state at once.
  void Set(const Info& info, bool isLapResult);
  void SetTrueLimitBreak(const Info& info, bool isLapResult);

  void StartCounting();
  void SkipCounting();
  bool IsCounted() const { return _counting.IsOver(); }
  void StartTrueBreakMarks();
  void SkipTrueBreakMarks() const { _trueLimitBreakMark->gameObject().SetActive(_opensTrueBreak); }

 private:
  bool SetTavrin(const Info& info, bool isLapResult);  // false if the row is empty
  void SetValue(bool showsAfter, bool showsTavrinCount) const;
  void SetGauge(std::uint32_t level, std::uint32_t cap, std::uint32_t exp) const;
  void ShowTrueBreakText(bool isAnimated);
  Task CountExp();

  Part<TextElement> _tavrinNameText{this, "_tavrinNameText"};
  Part<AtlasImage> _tavrinImage{this, "_tavrinImage"};
  Part<ProficiencyLevel> _proficiencyLevelText{this, "_tavrinProficiencyLevelController"};
  Part<GameObject> _proficiencyGauge{this, "_blockExGaugeObj"}, _maxLevelMark{this, "_levelMaxObj"};
  Part<Slider> _levelGaugeSlider{this, "_levelGaugeSlider"};
  Part<GameObject> _nextLevelBlock{this, "_nextLevelObj"}, _defeatedMark{this, "_downObj"};
  Part<TextElement> _nextLevelText{this, "_nextLevelText"}, _gainedExpText{this, "_getExpText"};
  Part<Animator> _levelUpAnimator{this, "_levelupAnim"}, _trueLimitBreakMark{this, "_trueLimitDispAnim"};
  Part<GameObject> _bubble{this, "_bubbleObj"};
  Part<TextElement> _bubbleText{this, "_bubbleObj"}, _trueLimitBreakInfoText{this, "_trueLimitBreakInfoText"};

  Info _resultInfo;
  bool _isLapResult = false, _opensTrueBreak = false;
  StartedTask _counting;
};

// Up to three rows, with the bonuses in force.
class ProficiencyResult : public Component {
 public:
  using Infos = List<ProficiencyGainRow::Info>;
  void Set(const Infos& infoList, bool isLapResult);
  void SetTrueLimitBreak(const Infos& infoList, bool isLapResult);
  bool IsDone() const;

  void StartCounting() const;
  void SkipCounting() const;
  bool IsCounted() const;
  void StartTrueBreakMarks() const;
  void SkipTrueBreakMarks() const;

 private:
  void ShowRows(int count, bool isTrueLimitBreak);
  void ShowBonuses(const CommonQuestTavrinProficiencyInfo& info, bool isLapResult) const;

  PartList<ProficiencyGainRow> _rows{this, "_tavrinProficiencyResultController", 3};
  Part<TextElement> _orderText{this, "_orderText"}, _proficiencyEffectText{this, "_proficiencyEffectText"};
  Part<TextElement> _specialPassEffectText{this, "_specialPassEffectText"};
  Part<GameObject> _proficiencyTitle{this, "_proficiencyTitleObject"};
  Part<GameObject> _trueLimitBreakTitle{this, "_trueLimitBreakTitleObject"};
  std::vector<Ptr<ProficiencyGainRow>> _rowsInUse;
};

}  // namespace velden
