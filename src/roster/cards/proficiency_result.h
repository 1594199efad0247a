// What the party's tavrins have gained in proficiency, and the true limit breaks that it has opened.
#pragma once
#include "engine/motion/animator.h"
#include "engine/ui/input/slider.h"
#include "frame/sprites/atlas_image.h"
#include "roster/cards/proficiency_level.h"

namespace velden {

struct CommonQuestTavrinProficiencyInfo;

// One kind of tavrin. Formerly Package117Controller.
class ProficiencyGainRow : public Component {
 public:
  using Info = Ref<CommonQuestTavrinProficiencyInfo>;
  bool IsDone = false;  // the face has come

  // With `isOfLaps` they show the last state at once.
  void Set(const Info& info, bool isOfLaps);
  void SetTrueLimitBreak(const Info& info, bool isOfLaps);

  void StartCounting();
  void SkipCounting();
  bool IsCounted() const { return _counting.IsOver(); }
  void StartTrueBreaks();
  void SkipTrueBreaks() const { _trueLimitBreakMark->gameObject().SetActive(_opensTrueBreak); }

 private:
  bool SetTavrin(const Info& info, bool isOfLaps);  // false: the row is empty
  void SetValue(bool showsAfter, bool showsBubble) const;
  void SetGauge(std::uint32_t level, std::uint32_t limitLevel, std::uint32_t exp) const;
  void ShowTrueBreak(bool isAnimated);
  Task CountExp();

  Layout<TextElement> _tavrinNameText{this, "_tavrinNameText"};
  Layout<AtlasImage> _tavrinImage{this, "_tavrinImage"};
  Layout<ProficiencyLevel> _proficiencyLevelText{this, "_proficiencyLevelText"};
  Layout<GameObject> _proficiencyGauge{this, "_proficiencyGauge"}, _levelMaxObj{this, "_levelMaxObj"};
  Layout<Slider> _levelGaugeSlider{this, "_levelGaugeSlider"};
  Layout<GameObject> _nextLevelObj{this, "_nextLevelObj"}, _defeatedMark{this, "_defeatedMark"};
  Layout<TextElement> _nextLevelText{this, "_nextLevelText"}, _gainedExpText{this, "_gainedExpText"};
  Layout<Animator> _levelupAnim{this, "_levelupAnim"}, _trueLimitBreakMark{this, "_trueLimitBreakMark"};
  Layout<GameObject> _bubbleObj{this, "_bubbleObj"};
  Layout<TextElement> _bubbleNumText{this, "_bubbleObj"}, _trueLimitBreakInfoText{this, "_trueLimitBreakInfoText"};

  Info _resultInfo;
  bool _isOfLaps = false, _opensTrueBreak = false;
  Started _counting;
};

// Three of them, with the bonuses in force. Formerly Package118Controller.
class ProficiencyResult : public Component {
 public:
  using Infos = List<ProficiencyGainRow::Info>;
  void Set(const Infos& infoList, bool isOfLaps);
  void SetTrueLimitBreak(const Infos& infoList, bool isOfLaps);
  bool IsDone() const;

  void StartCounting() const;
  void SkipCounting() const;
  bool IsCounted() const;
  void StartTrueBreaks() const;
  void SkipTrueBreaks() const;

 private:
  void ShowRows(int count, bool isTrueLimitBreak);
  void ShowBonuses(const CommonQuestTavrinProficiencyInfo& info, bool isOfLaps) const;

  Layouts<ProficiencyGainRow> _rows{this, "_tavrinProficiencyResultController", 3};
  Layout<TextElement> _orderText{this, "_orderText"}, _proficiencyEffectText{this, "_proficiencyEffectText"};
  Layout<TextElement> _specialPassEffectText{this, "_specialPassEffectText"};
  Layout<GameObject> _proficiencyTitleObject{this, "_proficiencyTitleObject"};
  Layout<GameObject> _trueLimitBreakTitleObject{this, "_trueLimitBreakTitleObject"};
  std::vector<Ptr<ProficiencyGainRow>> _rowsInUse;
};

}  // namespace velden
