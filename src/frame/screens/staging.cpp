#include "frame/screens/staging.h"

#include <algorithm>

#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "frame/screens/open_list.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(Staging)

namespace {

constexpr float PopSeconds = 0.25f, PopInterval = 0.14f, LongestReveal = 1.6f;

// From 0 to 1, with a swing beyond.
float PopScale(float part) {
  constexpr float Swing = 2.2f;
  float remaining = 1 - std::clamp(part, 0.f, 1.f);
  return 1 - remaining * remaining * ((Swing + 1) * remaining - Swing);
}

void ScalePiece(const Ptr<GameObject>& piece, float scale) {
  if (piece) piece->transform.scale = {scale, scale, 1};
}

}  // namespace

void Staging::Begin() {
  gameObject().SetActive(true);
  _isSkipped = false;
  _takesTaps = true;
  OpenList::AddOnTop(gameObject()).back = [this] { Tap(); };
}

void Staging::BeginUnskippable() {
  Begin();
  _takesTaps = false;
}

void Staging::End() { gameObject().SetActive(false); }

Task Staging::Play(Ptr<Animator> animator, String state) {
  if (!animator || !animator->IsActive()) co_return;
  animator->Play(state);
  auto isPlaying = [&] {
    return animator && animator->IsActive() && animator->IsIn(state.view()) &&
           animator->CurrentState().normalizedTime < 1;
  };
  while (isPlaying() && !IsSkipped()) co_await NextFrame();
  if (isPlaying()) animator->Advance(animator->CurrentState().length);
}

Task Staging::Wait(float seconds) {
  for (float time = 0; time < seconds && !IsSkipped(); time += World::Current().deltaTime) co_await NextFrame();
}

Task Staging::WaitForTap() {
  Begin();
  while (!IsSkipped()) co_await NextFrame();
  Begin();
}

void Staging::Conceal(const Pieces& pieces) {
  for (auto& piece : pieces) ScalePiece(piece, 0);
}

Task Staging::Reveal(Pieces pieces) {
  if (pieces.empty()) co_return;
  float count = static_cast<float>(pieces.size());
  float interval = std::min(PopInterval, LongestReveal / count), lastStart = interval * (count - 1);
  float nextSound = 0;
  for (float time = 0; time < lastStart + PopSeconds && !IsSkipped(); time += World::Current().deltaTime) {
    if (time >= nextSound && nextSound < interval * count) {
      PlaySe(Se::SND_SYSTEM_CHECKMARK);
      nextSound += PopInterval;
    }
    float start = 0;
    for (auto& piece : pieces) {
      ScalePiece(piece, PopScale((time - start) / PopSeconds));
      start += interval;
    }
    co_await NextFrame();
  }
  for (auto& piece : pieces) ScalePiece(piece, 1);
}

Task UntilCalledBack(Action<Action<>> open) {
  auto isClosed = New<bool>(false);
  open([isClosed] { *isClosed = true; });
  while (!*isClosed) co_await NextFrame();
}

}  // namespace velden
