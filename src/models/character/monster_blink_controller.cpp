#include "models/character/monster_blink_controller.h"

#include "engine/objects/world.h"
#include "engine/space/skinned_mesh_renderer.h"
#include "models/assembly/monster_model_setting_controller.h"

namespace velden {

void MonsterBlinkController::Init(bool blinks) {
  _lidObjList.clear();
  auto* monster = Get<MonsterModelSettingController>();
  for (SkinnedMeshRenderer* mesh : gameObject().GetInChildren<SkinnedMeshRenderer>()) {
    GameObject& lid = mesh->gameObject();
    if (!lid.name.Contains("lid")) continue;
    if (ModelDefine::IsOfOtherVariant(lid.name, monster ? monster->MonsterType : MONSTER_TYPE::BUDDY))
      lid.SetActive(false);
    else
      _lidObjList.emplace_back(&lid);
  }
  auto has = [this](const char* name) {
    return std::ranges::any_of(_lidObjList, [name](auto& lid) { return lid->name == name; });
  };
  if (has(LID_ON_NAME) && has(LID_OFF_NAME)) _mode = Mode::SWITCHING_OBJECT;
  SetLids(false);  // a model comes with all of them shown
  LetBlink(blinks);
}

void MonsterBlinkController::LetBlink(bool blinks) {
  _blinks = blinks;
  StartBlinking();
}

void MonsterBlinkController::StartBlinking() {
  if (!gameObject().activeInHierarchy()) return;
  _blinking.Stop();
  _isHeld = false;
  if (!_blinks)
    SetLids(false);
  else if (!_lidObjList.empty())
    _blinking = StartTask(Blink());
}

void MonsterBlinkController::HoldLids(bool isClose) {
  _blinking.Stop();
  _isHeld = true;
  SetLids(isClose);
}

Task MonsterBlinkController::Blink() {
  for (;;) {
    co_await Seconds(SecondsShut);
    SetLids(false);
    co_await Seconds(SecondsOpen + gameObject().world().random.Value());
    SetLids(true);
  }
}

void MonsterBlinkController::SetLids(bool isClose) const {
  for (const Ptr<GameObject>& lid : _lidObjList) {
    if (!lid) continue;
    if (_mode == Mode::NORMAL || lid->name == LID_ON_NAME)
      lid->SetActive(isClose);
    else if (lid->name == LID_OFF_NAME)
      lid->SetActive(!isClose);
  }
}

}  // namespace velden
