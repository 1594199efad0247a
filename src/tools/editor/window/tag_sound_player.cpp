#include "tools/editor/window/tag_sound_player.h"

#include <algorithm>

#include "sound/players/sound_player.h"
#include "sound/players/stream_player.h"
#include "tools/editor/script_editor.h"

namespace velden {

VELDEN_COMPONENT(TagSoundPlayer)
VELDEN_COMPONENT(TagSoundButton)

namespace {

bool Has(const auto& player, std::int32_t number) { return player.Table() && player.Table()->FindRow(number); }

}  // namespace

template <class Player>
Task TagSoundPlayer::LoadAndPlay(Ptr<Player> player, TagSound sound) {
  if (!player->Table()) co_await player->LoadAndWait(sound.table);
  bool isStillAwaited = std::erase(_awaited, sound) > 0;
  if (isStillAwaited && Has(*player, sound.number)) player->Request(sound.number);
}

TagSoundPlayer& TagSoundPlayer::Instance() {
  return *ScriptEditor::Instance()->gameObject().GetOrAdd<TagSoundPlayer>();
}

const TagSoundPlayer::Table* TagSoundPlayer::Find(const TagSound& sound) const {
  auto table = std::ranges::find(_tables, sound.table, &Table::path);
  return table == _tables.end() ? nullptr : &*table;
}

void TagSoundPlayer::Play(const TagSound& sound, std::uint32_t row) {
  if (std::ranges::count(_awaited, sound)) return;
  _awaited.push_back(sound);
  if (!Find(sound)) {
    GameObject& home = *gameObject().NewChild("Sounds");
    if (sound.isStream)
      _tables.push_back({sound.table, nullptr, home.Add<StreamPlayer>()});
    else
      _tables.push_back({sound.table, home.Add<SoundPlayer>(), nullptr});
  }
  const Table& table = *Find(sound);
  if (sound.isStream) {
    _streams.push_back({sound, row});
    StartTask(LoadAndPlay(table.streams, sound));
  } else {
    StartTask(LoadAndPlay(table.sounds, sound));
  }
}

void TagSoundPlayer::Stop(const TagSound& sound) {
  std::erase(_awaited, sound);
  if (!IsPlaying(sound)) return;
  const Table& table = *Find(sound);
  if (table.streams)
    table.streams->Stop(sound.number);
  else
    table.sounds->Stop(sound.number);
}

void TagSoundPlayer::StopStreams() {
  for (const Stream& stream : std::exchange(_streams, {})) Stop(stream.sound);
}

void TagSoundPlayer::StopStreamsOf(std::uint32_t row) {
  std::erase_if(_streams, [&](const Stream& stream) {
    if (stream.row == row) Stop(stream.sound);
    return stream.row == row;
  });
}

bool TagSoundPlayer::IsPlaying(const TagSound& sound) const {
  const Table* table = Find(sound);
  if (!table) return false;
  if (table->streams) return Has(*table->streams, sound.number) && table->streams->IsSounding(sound.number);
  return Has(*table->sounds, sound.number) && table->sounds->IsSounding(sound.number);
}

void TagSoundPlayer::Update() {
  const EditedScript& script = ScriptEditor::Instance()->Script();
  if (_version == script.Version()) return;
  _version = script.Version();
  std::erase_if(_streams, [&](const Stream& stream) {
    if (stream.row == 0 || script.PlaceOf(stream.row) >= 0) return false;
    Stop(stream.sound);
    return true;
  });
}

void TagSoundButton::Created() {
  OnClick(Get<Button>(), [this] {
    TagSoundPlayer& player = TagSoundPlayer::Instance();
    if (player.IsPlaying(*_sound))
      player.Stop(*_sound);
    else
      player.Play(*_sound, _row);
  });
}

void TagSoundButton::Show(const ScriptRow& row) {
  const TagPanel& panel = PanelOf(row);
  _sound = panel.sound ? panel.sound(row) : std::nullopt;
  _row = row.id;
  gameObject().SetActive(_sound.has_value());
}

void TagSoundButton::Update() {
  bool isPlaying = _sound && TagSoundPlayer::Instance().IsPlaying(*_sound);
  if (std::exchange(_isPlaying, isPlaying) == isPlaying) return;
  Get<Button>()->label->text = isPlaying ? "<b>■</b>" : "<b>▶</b>";
  Get<Button>()->label->color = isPlaying ? Color{1, 0, 0, 1} : Color{1, 1, 1, 1};
}

}  // namespace velden
