#include "models/character/motion_managers.h"

#include "engine/motion/animator.h"
#include "engine/objects/world.h"
#include "models/assembly/rider_traits.h"
#include "models/character/monster_blinking.h"
#include "storage/assets/model_names.h"

namespace velden {

void MotionManagerBase::Init() { animator = Get<Animator>(); }
std::int32_t MotionManagerBase::GetMotionNumber() const {
  return static_cast<std::int32_t>(animator->Parameter("state"));
}
void MotionManagerBase::PlayMotion(const String& stateName) { animator->Play(stateName); }
bool MotionManagerBase::IsInState(std::string_view stateName) const { return animator->IsIn(stateName); }

void MotionManagerBase::SetMotionNumber(std::int32_t index) {
  TriggerChange();
  animator->SetInteger("state", index);
}

void MonsterHomeMotionManager::Init() {
  MotionManagerBase::Init();
  blinking = Get<MonsterBlinking>();
}

void MonsterHomeMotionManager::PlayMotion(MOTION_INDEX index) {
  if (blinking && index == MOTION_INDEX::SLEEP)
    blinking->HoldLids(/*areShut=*/true);
  else if (blinking)
    blinking->StartBlinking();
  SetMotionNumber(static_cast<std::int32_t>(index));
}

void MonsterHomeMotionManager::Update() {
  if (!animator || !IsInState("HomeWait")) return;
  auto loops = static_cast<std::int32_t>(animator->CurrentState().normalizedTime);
  if (std::exchange(loopCount, loops) == loops || loops < LoopsBeforeSearch) return;
  if (gameObject().world().random.Range(0, 100) > PercentWithoutSearch) animator->SetTrigger("isSearch");
}

void TalkMotionManagerBase::TriggerChange() { animator->SetTrigger("isChange"); }

// Women and men each have their own animator, with ten numbers for each of their six personalities.
static std::int32_t TalkStateNumber(RiderTalkMotionManager::MOTION_INDEX index, EnumRiderPersonality personality) {
  auto group = static_cast<std::int32_t>(personality);
  if (group > ModelNames::PersonalitiesPerGender) group -= ModelNames::PersonalitiesPerGender;
  return 10 * (group - 1) + static_cast<std::int32_t>(index);
}

void RiderTalkMotionManager::Init() {
  MotionManagerBase::Init();
  traits = Get<RiderTraits>();
  PlayMotion(MOTION_INDEX::TALK_WAIT);
}

void RiderTalkMotionManager::PlayMotion(MOTION_INDEX index) { PlayMotion(index, traits->RiderPersonality); }
void RiderTalkMotionManager::PlayMotion(MOTION_INDEX index, EnumRiderPersonality personality) {
  SetMotionNumber(TalkStateNumber(index, personality));
}

bool RiderTalkMotionManager::IsInMotion(MOTION_INDEX index) const {
  return IsInMotion(index, traits->RiderPersonality);
}
bool RiderTalkMotionManager::IsInMotion(MOTION_INDEX index, EnumRiderPersonality personality) const {
  return GetMotionNumber() == TalkStateNumber(index, personality);
}

void RiderTalkMotionManager::SetSpecialMotion(SPECIAL_MOTION_INDEX index) {
  SetMotionNumber(SpecialMotionStartIndex + static_cast<std::int32_t>(index));
}

}  // namespace velden
