#include "models/character/monster_blinking.h"

#include "engine/objects/world.h"
#include "engine/space/skinned_mesh_renderer.h"
#include "models/assembly/monster_settings.h"

namespace velden {

void MonsterBlinking::Init(bool blinks) {
  _lidObjList.clear();
  auto* monster = Get<MonsterSettings>();
  for (SkinnedMeshRenderer* mesh : gameObject().GetInChildren<SkinnedMeshRenderer>()) {
    GameObject& lid = mesh->gameObject();
    if (!lid.name.Contains("lid")) continue;
    if (ModelDefine::IsOfOtherVariant(lid.name, monster ? monster->MonsterType : MONSTER_TYPE::TAVRIN))
      lid.SetActive(false);
    else
      _lidObjList.emplace_back(&lid);
  }
  auto has = [this](const char* name) {
    return std::ranges::any_of(_lidObjList, [name](auto& lid) { return lid->name == name; });
  };
  if (has(LidOnName) && has(LidOffName)) _mode = Mode::SWITCHING_OBJECT;
  SetLids(false);  // a model comes with all of them shown
  LetBlink(blinks);
}

void MonsterBlinking::LetBlink(bool blinks) {
  _blinks = blinks;
  StartBlinking();
}

void MonsterBlinking::StartBlinking() {
  if (!gameObject().activeInHierarchy()) return;
  _blinking.Stop();
  _isHeld = false;
  if (!_blinks)
    SetLids(false);
  else if (!_lidObjList.empty())
    _blinking = StartTask(Blink());
}

void MonsterBlinking::HoldLids(bool areShut) {
  _blinking.Stop();
  _isHeld = true;
  SetLids(areShut);
}

Task MonsterBlinking::Blink() {
  for (;;) {
    co_await Seconds(SecondsShut);
    SetLids(false);
    co_await Seconds(SecondsOpen + gameObject().world().random.Value());
    SetLids(true);
  }
}

void MonsterBlinking::SetLids(bool areShut) const {
  for (const Ptr<GameObject>& lid : _lidObjList) {
    if (!lid) continue;
    if (_mode == Mode::NORMAL || lid->name == LidOnName)
      lid->SetActive(areShut);
    else if (lid->name == LidOffName)
      lid->SetActive(!areShut);
  }
}

}  // namespace velden
