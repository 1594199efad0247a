// The missions of an arena's quest, with what each adds to the score.
#pragma once
#include "engine/motion/animator.h"
#include "engine/ui/text_element.h"
#include "state/quest/mission_judge.h"

namespace velden {

struct ArenaMissionLine;

// One mission on its card. Formerly UiParts085Controller.
class ArenaMissionRow : public Component {
 public:
  static constexpr float SecondsBeforeFailure = 0.5f;  // seconds of real time before a new failure is marked

  void Set(const String& displayName, std::uint32_t rate, bool isReadOnly) const;  // no name: no card
  void ShowVerdict(MissionJudge::VERDICT type, bool isAnimated) const;
  Ptr<Animator> GetClearIconAnimator() const { return _arenaMissionAnimator; }

 private:
  Layout<TextElement> _arenaMissionText{this, "_arenaMissionText"}, _txtRate{this, "_txtRate"};
  Layout<Animator> _arenaMissionAnimator{this, "_arenaMissionAnimator"};
};

// As many as it has cards for. Formerly Package106Controller.
class ArenaMissionList : public Component {
 public:
  void Set(const List<Ref<ArenaMissionLine>>& list,
           bool isReadOnly);  // `isReadOnly`: before a battle, without a sum
  void SetVerdict(int idx, MissionJudge::VERDICT type, bool isAnimated) const;
  void KeepPaceOfIcons() const;

 private:
  void ShowTotal() const;

  Layouts<ArenaMissionRow> _missionArray{this, "_missionArray", 5};
  Layout<GameObject> _txtBlockObject{this, "_txtBlockObject"}, _bonusBlockObject{this, "_bonusBlockObject"};
  Layout<TextElement> _txtBlockScore{this, "_txtBlockScore"};
  List<Ref<ArenaMissionLine>> _list = List<Ref<ArenaMissionLine>>::Empty();
};

}  // namespace velden
