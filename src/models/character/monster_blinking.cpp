#include "models/character/monster_blinking.h"

#include "engine/objects/world.h"
#include "engine/space/skinned_mesh_renderer.h"
#include "models/assembly/monster_settings.h"

namespace velden {

void MonsterBlinking::Init(bool blinks) {
  _lids.clear();
  auto* monster = Get<MonsterSettings>();
  for (SkinnedMeshRenderer* mesh : gameObject().GetInChildren<SkinnedMeshRenderer>()) {
    GameObject& lid = mesh->gameObject();
    if (!lid.name.Contains("lid")) continue;
    if (ModelNames::IsOfOtherVariant(lid.name, monster ? monster->monsterType : MONSTER_TYPE::TAVRIN))
      lid.SetActive(false);
    else
      _lids.emplace_back(&lid);
  }
  auto has = [this](const char* name) {
    return std::ranges::any_of(_lids, [name](auto& lid) { return lid->name == name; });
  };
  if (has(LidOnName) && has(LidOffName)) _mode = Mode::SWITCHING_OBJECT;
  SetLids(/*areShut=*/false);  // a model comes with all of them shown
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
    SetLids(/*areShut=*/false);
  else if (!_lids.empty())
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
    SetLids(/*areShut=*/false);
    co_await Seconds(SecondsOpen + gameObject().world().random.Fraction());
    SetLids(/*areShut=*/true);
  }
}

void MonsterBlinking::SetLids(bool areShut) const {
  for (const Ptr<GameObject>& lid : _lids) {
    if (!lid) continue;
    if (_mode == Mode::NORMAL || lid->name == LidOnName)
      lid->SetActive(areShut);
    else if (lid->name == LidOffName)
      lid->SetActive(!areShut);
  }
}

}  // namespace velden
