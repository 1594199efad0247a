// Lets writers hear what a tag plays: in its row, and on the page of sounds.
#pragma once
#include "engine/ui/input/button.h"
#include "tools/editor/tag_panel.h"

namespace velden {

class SoundPlayer;
class StreamPlayer;

// Each table has a player of its own, so that one sound leaves another alone.
class TagSoundPlayer : public Component {
 public:
  static TagSoundPlayer& Instance();  // of the open editor

  // A stream that began in a row ends with that row; 0: in none.
  void Play(const TagSound& sound, std::uint32_t row = 0);
  void Stop(const TagSound& sound);
  void StopStreams();                     // all of them
  void StopStreamsOf(std::uint32_t row);  // 0: those that began in none
  bool IsPlaying(const TagSound& sound) const;

  void Update() override;
  void Disabled() override { StopStreams(); }

 private:
  struct Table {
    String path;
    Ptr<SoundPlayer> sounds;  // or:
    Ptr<StreamPlayer> streams;
  };
  struct Stream {
    TagSound sound;
    std::uint32_t row;
  };
  const Table* Find(const TagSound& sound) const;
  template <class Player>
  Task LoadAndPlay(Ptr<Player> player, TagSound sound);
  std::vector<Table> _tables;
  std::vector<TagSound> _awaited;  // until their tables are there
  std::vector<Stream> _streams;    // that have been started
  std::uint32_t _version = 0;      // of the script, when its rows were looked through
};

// ▶ on the row of a tag that has a sound, and ■ while it plays.
class TagSoundButton : public Component {
 public:
  void Show(const ScriptRow& row);
  void Created() override;
  void Update() override;

 private:
  std::optional<TagSound> _sound;
  std::uint32_t _row = 0;
  bool _isPlaying = false;
};

}  // namespace velden
