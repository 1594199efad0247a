// The large titles of a quest: its start, its clear and its failure.
#pragma once
#include "engine/motion/animator.h"

namespace velden {

class StreamPlayer;

// One title. It plays its animation's "In", and has ended once in "Stay".
class QuestTitle : public Component {
 public:
  enum class STATE { SETUP, PLAY, END };
  STATE State = STATE::SETUP;

  void Play();
  void Close() { gameObject().SetActive(false); }
  void Update() override;
};

class QuestTitles : public Component {
 public:
  enum class TITLE_TYPE { START, CLEAR, FAILED };
  void Init();
  void Play(TITLE_TYPE type) const;
  void Close(TITLE_TYPE type) const;
  bool HasEnded(TITLE_TYPE type) const;  // also true for a title that the template lacks
  bool IsPlaying() const;
  bool IsLoading() const { return !_load.IsOver(); }

 private:
  QuestTitle* TitleOf(TITLE_TYPE type) const;
  Task LoadSounds();

  using OptionalTitle = OptionalPart<QuestTitle>;
  OptionalTitle _startTitle{this, "_UISpriteQuestStart"}, _clearTitle{this, "_UISpriteQuestClear"};
  OptionalTitle _failedTitle{this, "_UISpriteQuestFailed"};
  Setting<String> _soundTable{this, "_soundTable", ""};  // one sound for each type, from 1; empty: no sounds
  Ptr<StreamPlayer> _sounds;
  StartedTask _load;
};

}  // namespace velden
