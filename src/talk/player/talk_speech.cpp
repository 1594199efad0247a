#include "talk/player/talk_speech.h"

#include "engine/objects/game_object.h"
#include "models/character/rider_face.h"
#include "sound/audio_access.h"
#include "sound/engine/audio_manager.h"
#include "sound/engine/audio_mixer_manager.h"
#include "sound/players/stream_player.h"
#include "storage/assets/asset_bundle_manager.h"
#include "storage/assets/resource_loading.h"
#include "talk/script/script_reader.h"

namespace velden {

static bool AreVoicesMuted() {
  auto audio = Audio::GetAudioManager();
  return audio && audio->GetVolume(AudioMixerManager::VOLUME_TYPE_VOICE) <= AudioManager::MinDecibel;
}

String TalkSpeech::TableOf(const String& scriptPath) {
  return Format("Sound/voice/story/{0}/speech", scriptPath.Substring(scriptPath.LastIndexOf("/") + 1));
}

void TalkSpeech::Load(const String& scriptPath, GameObject& under) {
  Stop();
  _lines = nullptr;
  String table = TableOf(scriptPath);
  if (scriptPath.IsNullOrEmpty() || !AssetBundleManager::Exists(ResourceLoading::GetBundleName(table))) return;
  _lines = under.NewChild("SpeechObject")->Add<StreamPlayer>();
  _lines->Load(table);
}

std::int32_t TalkSpeech::LineOf(const String& speaker, std::string_view text) const {
  if (!_lines || !_lines->Table() || AreVoicesMuted()) return 0;
  String written = String(text).Trim();
  for (auto& row : _lines->Table()->rows)
    if (row->note == written && row->comment == speaker && row->clip.Get()) return row->soundNumber;
  return 0;
}

bool TalkSpeech::Begin(std::string_view text) {
  std::int32_t line = LineOf(_speaker, text);
  if (line == 0) return false;
  Stop();
  _line = line;
  _lines->Request(line);
  return true;
}

void TalkSpeech::Stop() {
  if (IsSpeaking()) _lines->Stop(_line);
  _line = 0;
  Update();
}

void TalkSpeech::SetPaused(bool isPaused) const {
  if (IsSpeaking()) isPaused ? _lines->Pause(_line) : _lines->Resume(_line);
}

bool TalkSpeech::IsSpeaking() const { return _line != 0 && _lines && _lines->IsSounding(_line); }

bool TalkSpeech::WillSpeakNext(std::span<const ScriptItem> script) const {
  String speaker = _speaker;
  for (const ScriptItem& item : script) {
    if (item.keyword == "touch" || item.keyword == "choice") return false;
    if (item.keyword == "talkHeader") {
      auto arguments = item.Arguments();
      speaker = arguments.empty() ? String("") : arguments.front();
    } else if (!item.isTag && !String(item.text).Trim().IsNullOrEmpty()) {
      return LineOf(speaker, item.text) != 0;
    }
  }
  return false;
}

void TalkSpeech::MoveLipsUntilEnd(const std::vector<Ptr<RiderFace>>& faces) {
  _lips.insert(_lips.end(), faces.begin(), faces.end());
  Update();
}

void TalkSpeech::Update() {
  if (_lips.empty() || IsSpeaking()) return;
  for (auto& face : std::exchange(_lips, {}))
    if (face) face->StopLipSyncing();
}

}  // namespace velden
