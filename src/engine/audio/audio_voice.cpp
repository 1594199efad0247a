#include "engine/audio/audio_voice.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/audio/audio_device.h"
#include "engine/audio/openal.h"
#include "engine/audio/vorbis_reader.h"
#include "engine/objects/log.h"
#include "engine/platform/worker.h"

namespace velden {
namespace {

constexpr float MaxVoiceGain = 16;
constexpr float SpeakerAngle = std::numbers::pi_v<float> / 2;  // from this angle on, the other side is silent
// Four seconds are decoded ahead, so that music goes on during a long frame.
constexpr int PiecesPerSecond = 2, PiecesAhead = 8;

// Reads a long clip piece by piece, on whichever worker is free.
struct PieceDecoder {
  String name;
  std::shared_ptr<const std::string> ogg;
  std::int64_t frame;  // the next one
  std::optional<VorbisReader> reader;

  std::vector<float> DecodeNext(bool loops) {  // empty: the end
    try {
      if (!reader) {
        reader.emplace(ogg);
        if (frame > 0) reader->Seek(frame);
      }
      std::int64_t count = reader->sampleRate / PiecesPerSecond, remaining = reader->frameCount - frame;
      if (remaining < 2 * count) count = remaining;  // avoids a short piece at the end
      std::vector<float> piece = reader->Read(count);
      frame += count;
      if (loops && frame == reader->frameCount) ReturnToLoopStart(piece);
      return piece;
    } catch (const std::exception& error) {
      Log::Error(Format("{0}: {1}", name, error.what()));
      return {};
    }
  }

  // Goes back to the loop's start. To avoid a click, the clip's end is blended with the sound just before that start.
  void ReturnToLoopStart(std::vector<float>& end) {
    frame = reader->loopStart;
    std::int64_t blended = std::min<std::int64_t>(frame, reader->sampleRate / 50);
    reader->Seek(frame - blended);
    std::vector<float> before = reader->Read(blended);
    std::size_t offset = end.size() - std::min(end.size(), before.size());
    for (std::size_t i = 0; offset + i < end.size(); ++i)
      end[offset + i] = std::lerp(end[offset + i], before[i], static_cast<float>(i) / before.size());
  }
};

}  // namespace

struct AudioVoice::Stream {
  PieceDecoder decoder;  // belongs to a worker while `isDecoding`
  std::vector<float> decodedPiece;
  bool isDecoding = false, isExhausted = false;
};

AudioVoice::AudioVoice(AudioDevice& device, Ref<AudioClip> clip, std::int64_t startFrame)
    : _device(device), _clip(std::move(clip)), _frame(startFrame), _queueStart(startFrame) {
  alGenSources(1, &_source);
  alSourcef(_source, AL_MAX_GAIN, MaxVoiceGain);
  if (_clip->IsStreamed()) {
    _stream = New<Stream>();
    _stream->decoder.name = _clip->name;
    _stream->decoder.ogg = _clip->ogg;
    _stream->decoder.frame = startFrame;
  } else {
    PreloadAudio(_clip);
  }
}

AudioVoice::~AudioVoice() {
  alDeleteSources(1, &_source);
  for (QueuedPiece& queued : _queue) alDeleteBuffers(1, &queued.buffer);
  if (!_clip->isPart) return;  // there are hundreds of parts, and each is seldom heard again
  _clip->samples = nullptr;
  _clip->isDecoding = false;  // a result that is still to come is dropped
}

void AudioVoice::Update(const Settings& settings) {
  Apply(settings);
  if (_stream)
    UpdateStream(Query(AL_SOURCE_STATE), settings);
  else
    UpdateWhole(Query(AL_SOURCE_STATE), settings);
}

void AudioVoice::Apply(const Settings& next) {
  auto changed = [&](auto member) { return !_applied || (*_applied).*member != next.*member; };
  if (changed(&Settings::gain)) alSourcef(_source, AL_GAIN, std::clamp(next.gain, 0.f, MaxVoiceGain));
  if (changed(&Settings::pitch)) alSourcef(_source, AL_PITCH, next.pitch);
  if (changed(&Settings::pan)) SetPan(std::clamp(next.pan, -1.f, 1.f));
  if (changed(&Settings::treble)) _device.SetTreble(_source, std::min(next.treble, 1.f));
  if (changed(&Settings::loops) && !_stream) alSourcei(_source, AL_LOOPING, next.loops);
  _applied = next;
}

void AudioVoice::SetPan(float pan) {
  if (_clip->channels == 1) {
    alSource3f(_source, AL_POSITION, std::sin(pan * SpeakerAngle), 0, -std::cos(pan * SpeakerAngle));
    return;
  }
  // The far channel moves over to the near one. Positive angles are to the left.
  const float angles[] = {SpeakerAngle * (1 - 2 * std::max(pan, 0.f)), -SpeakerAngle * (1 + 2 * std::min(pan, 0.f))};
  alSourcefv(_source, AL_STEREO_ANGLES, angles);
}

void AudioVoice::UpdateWhole(int state, const Settings& settings) {
  if (!_samples) _samples = _clip->samples;
  if (!_samples) return PreloadAudio(_clip);  // decodes them again if another voice has just dropped them
  _hasEnded = state == AL_STOPPED || _samples->empty();
  if (_hasEnded) return;
  if (!std::exchange(_hasBuffer, true)) {
    alSourcei(_source, AL_BUFFER, static_cast<ALint>(_device.FindOrMakeBuffer(*_clip)));
    alSourcei(_source, AL_SAMPLE_OFFSET, static_cast<ALint>(_frame));
  }
  PlayOrPause(state, settings.isPaused);
}

void AudioVoice::UpdateStream(int state, const Settings& settings) {
  for (int played = Query(AL_BUFFERS_PROCESSED); played > 0; --played) {
    ALuint buffer = 0;
    alSourceUnqueueBuffers(_source, 1, &buffer);
    alDeleteBuffers(1, &buffer);
    _queueStart += _queue.front().frames;
    _queue.pop_front();
  }
  // It ran out of pieces. Those queued from now on haven't been played yet.
  if (state == AL_STOPPED) alSourceRewind(_source);
  if (!_stream->decodedPiece.empty()) {
    QueuedPiece& queued =
        _queue.emplace_back(0, static_cast<std::int64_t>(_stream->decodedPiece.size()) / _clip->channels);
    alGenBuffers(1, &queued.buffer);
    AudioDevice::FillBuffer(queued.buffer, *_clip, std::exchange(_stream->decodedPiece, {}));
    alSourceQueueBuffers(_source, 1, &queued.buffer);
  }
  DecodeAhead(settings.loops);
  _hasEnded = _queue.empty() && _stream->isExhausted;
  if (_queue.empty()) return;
  PlayOrPause(state, settings.isPaused);
  _frame = _clip->FrameAfter(_queueStart + Query(AL_SAMPLE_OFFSET));
}

void AudioVoice::DecodeAhead(bool loops) {
  if (_stream->isDecoding || _stream->isExhausted || _queue.size() >= PiecesAhead) return;
  _stream->isDecoding = true;
  Worker::Run([stream = _stream, loops] { return stream->decoder.DecodeNext(loops); },
              [stream = _stream](std::vector<float> piece) {
                stream->isDecoding = false;
                stream->isExhausted = piece.empty();
                stream->decodedPiece = std::move(piece);
              });
}

void AudioVoice::PlayOrPause(int state, bool isPaused) {
  if (isPaused && state == AL_PLAYING) alSourcePause(_source);
  if (!isPaused && state != AL_PLAYING) alSourcePlay(_source);
}

std::int64_t AudioVoice::FrameInClip() const {
  int state = Query(AL_SOURCE_STATE);
  if (_stream || state == AL_INITIAL) return _frame;
  return state == AL_STOPPED ? _clip->frameCount : Query(AL_SAMPLE_OFFSET);
}

int AudioVoice::Query(int what) const {
  ALint value = 0;
  alGetSourcei(_source, what, &value);
  return value;
}

}  // namespace velden
