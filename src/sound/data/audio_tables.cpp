#include "sound/data/audio_tables.h"

#include "engine/audio/audio_system.h"
#include "sound/data/sound_reading.h"

namespace velden {
namespace {

SettingReader& ReadCommonColumns(SettingReader& reader, AudioRequestRow& to) {
  return reader.Read("reqNo", to.soundNumber)
      .Read("note", to.note)
      .Read("comment", to.comment)
      .Read("global", to.global)
      .Read("id01", to.id01)
      .Read("id02", to.id02)
      .Read("id03", to.id03)
      .Read("priority", to.priority)
      .Read("limit", to.limit)
      .Read("link", to.link)
      .Read("vol", to.volume)
      .Read("pan", to.pan)
      .Read("pitch", to.pitch)
      .Read("delayTime", to.delayTime)
      .Read("bookingTimer", to.repeatBlockTime)
      .Read("free00", to.loops)
      .Read("free01", to.output)
      .Read("free02", to.lifetime);
}

void ReadRow(const Json& from, SeRow& to) {
  SettingReader reader(from);
  ReadCommonColumns(reader, to)
      .Read("command", to.command)
      .Read("program", to.program)
      .Read("prgNo", to.programNumber)
      .Read("keyNo", to.keyNumber)
      .Read("free15", to.variantRule)
      .Read("bankAsset", to.bankAsset)
      .Done();
}

void ReadRow(const Json& from, StreamRow& to) {
  SettingReader reader(from);
  ReadCommonColumns(reader, to)
      .Read("command", to.command)
      .Read("time", to.time)
      .Read("killTime", to.stopFadeTime)
      .Read("clip", to.clip)
      .Done();
}

template <class Row>
bool ReadRows(const Json& from, AudioTable<Row>& to) {
  SettingReader reader(from);
  Row usual;
  usual.id01 = AudioRequestRow::OwnNumber;
  if (const Json* every = reader.Take("every")) ReadRow(*every, usual);
  const Json* rows = reader.Take("rows");
  if (!rows || !IsList(*rows)) return false;
  for (int i = 0; i < CountOf(*rows); ++i) {
    auto row = New<Row>(usual);
    ReadRow(ItemOf(*rows, i), *row);
    if (row->id01 == AudioRequestRow::OwnNumber) row->id01 = row->soundNumber;
    to.rows.push_back(row);
  }
  return reader.Done();
}

}  // namespace

bool ReadSetting(const Json& from, AudioRequestTableAsset& to) { return ReadRows(from, to); }
bool ReadSetting(const Json& from, AudioStreamRequestTableAsset& to) { return ReadRows(from, to); }

void ReadAsset(const AssetSource& from, Ref<AudioRequestTableAsset>& to) {
  ReadSoundAsset(from, "sounds", to);
  if (to) to->name = from.name;
}

void ReadAsset(const AssetSource& from, Ref<AudioStreamRequestTableAsset>& to) {
  ReadSoundAsset(from, "streams", to);
  if (to) to->name = from.name;
}

const AudioProgram* SeRow::Program() const {
  const Ref<AudioBankAsset>& bank = bankAsset.Get();
  if (!bank) return nullptr;
  return program.IsNull() ? bank->FindProgram(programNumber) : bank->FindProgram(program);
}

void AudioRequestTableAsset::AppendRowsOf(const Ref<AudioRequestTableAsset>& other) {
  if (!other) return;
  for (auto& row : std::vector(other->rows))
    if (row) rows.push_back(New<RequestParams>(*row));
}

void AudioRequestTableAsset::Preload() const {
  if (!AudioSystem::HasDevice()) return;
  for (auto& row : rows)
    if (const AudioProgram* program = row->Program())
      for (const AudioBankElement& element : program->elements)
        if (!element.clip.IsPart()) PreloadAudio(element.clip.Get());
}

}  // namespace velden
