#include "roster/thumbnails/accessory_skill_names.h"

#include "basics/id.h"
#include "combat/skills/accessory_skill.h"
#include "engine/motion/animator.h"
#include "engine/objects/templates.h"
#include "master/accessories/accessory_passives.h"

namespace velden {

VELDEN_COMPONENT(AccessorySkillNames, "AccessoryThumbnailPassiveSkillController")

void AccessorySkillNames::Set(const String& passiveSkill) {
  if (passiveSkill == _passiveSkill) return;
  _passiveSkill = passiveSkill;
  _passiveSkillNameList.Clear();
  if (auto skill = MasterAccessoryPassiveSkill::Instance().Find(passiveSkill))
    _passiveSkillNameList = BattleAccessorySkill::ShortLines(*skill);
  Restart();
}

void AccessorySkillNames::Clear() { Set(NoId); }

void AccessorySkillNames::Restart() {
  _rotation.Stop();
  int count = _passiveSkillNameList.Count();
  _passiveSkillNameText->text = count > 0 ? _passiveSkillNameList[0] : String("");
  if (!IsActive()) return;
  gameObject().GetOrAdd<Animator>()->Play(count > 0 ? "Stay" : "Wait");
  if (count > 1) _rotation = StartTask(Rotate());
}

Task AccessorySkillNames::Rotate() {
  Animator& animator = *Get<Animator>();
  for (int index = 1;; index = (index + 1) % _passiveSkillNameList.Count()) {
    co_await Seconds(_secondsPerName);
    animator.Play("Out");
    while (!animator.IsIn("Wait")) co_await NextFrame();
    _passiveSkillNameText->text = _passiveSkillNameList[index];
    animator.Play("In");
    while (!animator.IsIn("Stay")) co_await NextFrame();
  }
}

}  // namespace velden
