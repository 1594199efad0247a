#include "battle/messages/quest_titles.h"

#include "engine/objects/templates.h"
#include "sound/audio.h"
#include "storage/assets/life_span.h"

namespace velden {
namespace {

using TitleType = QuestTitles::TITLE_TYPE;
constexpr std::array TitleTypes{TitleType::START, TitleType::CLEAR, TitleType::FAILED};

}  // namespace

VELDEN_COMPONENT(QuestTitle, "UIBattleSpriteBaseController")
VELDEN_COMPONENT(QuestTitles, "UIBattleTitleController")

void QuestTitle::Play() {
  gameObject().SetActive(true);
  Get<Animator>()->Play("In");
  State = STATE::PLAY;
}

void QuestTitle::Update() {
  if (State == STATE::PLAY && Get<Animator>()->IsIn("Stay")) State = STATE::END;
}

QuestTitle* QuestTitles::TitleOf(TITLE_TYPE type) const {
  if (type == TITLE_TYPE::START) return _startTitle.get();
  return type == TITLE_TYPE::CLEAR ? _clearTitle.get() : _failedTitle.get();
}

void QuestTitles::Init() {
  for (TitleType type : TitleTypes) Close(type);
  if (!_soundTable->IsNullOrEmpty()) _load = StartTask(LoadSounds());
}

// A collaboration may bring sounds of its own.
Task QuestTitles::LoadSounds() {
  _sounds = gameObject().GetOrAdd<StreamPlayer>();
  co_await _sounds->LoadAndWait(Audio::QuestSoundPath(_soundTable), LifeSpan::IN_BATTLES);
  if (!_sounds->Table()) co_await _sounds->LoadAndWait(_soundTable, LifeSpan::IN_BATTLES);
}

void QuestTitles::Play(TITLE_TYPE type) const {
  auto* title = TitleOf(type);
  if (!title) return;
  title->Play();
  if (_sounds) _sounds->Request(static_cast<int>(type) + 1);
}

void QuestTitles::Close(TITLE_TYPE type) const {
  if (auto* title = TitleOf(type)) title->Close();
}

bool QuestTitles::HasEnded(TITLE_TYPE type) const {
  auto* title = TitleOf(type);
  return !title || title->State == QuestTitle::STATE::END;
}

bool QuestTitles::IsPlaying() const {
  return std::ranges::any_of(TitleTypes,
                             [this](TitleType type) { return !HasEnded(type) && TitleOf(type)->IsActive(); });
}

}  // namespace velden
