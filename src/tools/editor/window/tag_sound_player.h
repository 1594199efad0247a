// Lets writers hear what a tag plays: in its row, and on the page of sounds.
#pragma once
#include "engine/ui/input/button.h"
#include "tools/editor/tag_panel.h"

namespace velden {

class SoundPlayer;
class StreamPlayer;

// Each table has its own player, so that sounds don't cut each other off.
class TagSoundPlayer : public Component {
 public:
  static TagSoundPlayer& Instance();  // of the open editor

  // A stream that was started from a row stops when that row is gone; `row` 0: it wasn't started from a row.
  void Play(const TagSound& sound, std::uint32_t row = 0);
  void Stop(const TagSound& sound);
  void StopStreams();                     // all of them
  void StopStreamsOf(std::uint32_t row);  // 0: those that weren't started from a row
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
  std::vector<TagSound> _awaited;  // waiting for their tables to load
  std::vector<Stream> _streams;    // the started ones
  std::uint32_t _version = 0;      // the script's version when its rows were last checked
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
