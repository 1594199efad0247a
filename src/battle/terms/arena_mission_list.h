// The missions of an arena's quest, with what each adds to the score.
#pragma once
#include "engine/motion/animator.h"
#include "engine/ui/text_element.h"
#include "state/quest/mission_judge.h"

namespace velden {

struct ArenaMissionLine;

// One mission on its card.
class ArenaMissionRow : public Component {
 public:
  static constexpr float SecondsBeforeFailure = 0.5f;  // in real time, before a new failure is marked

  void Set(const String& displayName, std::uint32_t rate, bool isBeforeBattle) const;  // without a name, the card hides
  void ShowVerdict(MissionJudge::VERDICT type, bool isAnimated) const;
  Ptr<Animator> GetClearIconAnimator() const { return _arenaMissionAnimator; }

 private:
  Part<TextElement> _arenaMissionText{this, "_arenaMissionText"}, _rateText{this, "_txtRate"};
  Part<Animator> _arenaMissionAnimator{this, "_arenaMissionAnimator"};
};

// Shows as many missions as it has cards.
class ArenaMissionList : public Component {
 public:
  void Set(const List<Ref<ArenaMissionLine>>& missions,
           bool isBeforeBattle);  // before a battle there is no sum
  void SetVerdict(int index, MissionJudge::VERDICT type, bool isAnimated) const;
  void KeepPaceOfIcons() const;

 private:
  void ShowTotal() const;

  PartList<ArenaMissionRow> _rows{this, "_missionArray", 5};
  Part<GameObject> _shareNote{this, "_txtBlockObject"}, _bonusBlock{this, "_bonusBlockObject"};
  Part<TextElement> _bonusText{this, "_txtBlockScore"};
  List<Ref<ArenaMissionLine>> _missions = List<Ref<ArenaMissionLine>>::Empty();
};

}  // namespace velden
