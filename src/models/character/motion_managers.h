// Move riders and monsters outside battles: each turns a motion's number into the parameters of its model's animator.
#pragma once
#include "engine/objects/component.h"
#include "engine/values/enums.h"

namespace velden {

class Animator;
class MonsterBlinking;
class RiderTraits;
enum class EnumRiderPersonality : std::int32_t;

class MotionManagerBase : public Component {
 public:
  virtual void Init();
  std::int32_t GetMotionNumber() const;
  void PlayMotion(const String& stateName);  // at once
  bool IsInState(std::string_view stateName) const;

 protected:
  virtual void TriggerChange() {}
  void SetMotionNumber(std::int32_t index);
  Ptr<Animator> animator;
};

// The rider greets ("Start") and waits ("HomeWait"). A pattern plays once, and again only after another number.
class RiderHomeMotionManager : public MotionManagerBase {
 public:
  VELDEN_ENUM_IN(MOTION_INDEX, HOME_WAIT, FEMALE_PATTERN_1, FEMALE_PATTERN_2, FEMALE_PATTERN_3, FEMALE_PATTERN_4,
                 FEMALE_PATTERN_5, FEMALE_PATTERN_6, MALE_PATTERN_1, MALE_PATTERN_2, MALE_PATTERN_3, MALE_PATTERN_4,
                 MALE_PATTERN_5, MALE_PATTERN_6)
  using MotionManagerBase::PlayMotion;
  void PlayMotion(MOTION_INDEX index) { SetMotionNumber(static_cast<std::int32_t>(index)); }
};

// A monster that has waited for a while looks around now and then.
class MonsterHomeMotionManager : public MotionManagerBase {
 public:
  VELDEN_ENUM_IN(MOTION_INDEX, HOME_WAIT = 1, SLEEP = 2)
  static constexpr std::int32_t LoopsBeforeSearch = 5, PercentWithoutSearch = 50;

  void Init() override;
  using MotionManagerBase::PlayMotion;
  void PlayMotion(MOTION_INDEX index);
  void ResetMotion() { PlayMotion("default"); }

  void Update() override;

 private:
  std::int32_t loopCount = 0;
  Ptr<MonsterBlinking> blinking;
};

// Every motion of a talk starts at once, even if it is already playing.
class TalkMotionManagerBase : public MotionManagerBase {
 protected:
  void TriggerChange() override;
};

class RiderTalkMotionManager : public TalkMotionManagerBase {
 public:
  VELDEN_ENUM_IN(MOTION_INDEX, TALK_WAIT, GLAD, ANGRY, SAD, SHOCK)
  VELDEN_ENUM_IN(SPECIAL_MOTION_INDEX, OBJECTION)
  static constexpr std::int32_t SpecialMotionStartIndex = 500;

  void Init() override;
  using MotionManagerBase::PlayMotion;
  void PlayMotion(MOTION_INDEX index);  // in the rider's own manner
  void PlayMotion(MOTION_INDEX index, EnumRiderPersonality personality);
  bool IsInMotion(MOTION_INDEX index) const;
  bool IsInMotion(MOTION_INDEX index, EnumRiderPersonality personality) const;
  void SetSpecialMotion(SPECIAL_MOTION_INDEX index);

 private:
  Ptr<RiderTraits> traits;
};

class MonsterTalkMotionManager : public TalkMotionManagerBase {
 public:
  VELDEN_ENUM_IN(MOTION_INDEX, TALK_WAIT)
  using MotionManagerBase::PlayMotion;
  void PlayMotion(MOTION_INDEX index) { SetMotionNumber(static_cast<std::int32_t>(index)); }
};

}  // namespace velden
