#include "engine/video/video_player.h"

#include <algorithm>
#include <optional>

#include "engine/assets/asset.h"
#include "engine/audio/audio_clip.h"
#include "engine/audio/audio_source.h"
#include "engine/draw/texture.h"
#include "engine/objects/log.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/platform/worker.h"
#include "engine/video/theora_reader.h"

namespace velden {
namespace {

constexpr std::size_t PicturesAhead = 3;
constexpr int MostPicturesLeftOut = 30;  // in one go of a worker

class FilmTexture : public Texture {
 public:
  FilmTexture(int width, int height) : Texture(width, height, PixelKind::COLOR) {}
  void Set(std::vector<std::uint8_t> pixels) {
    _pixels = std::move(pixels);
    _changedTo = Height();
  }
};

}  // namespace

VELDEN_COMPONENT(VideoPlayer)

Ref<VideoClip> VideoClip::FromOgg(String name, std::shared_ptr<const std::string> bytes) {
  TheoraReader reader(bytes);
  auto clip = New<VideoClip>();
  *clip = {.name = name,
           .width = reader.width,
           .height = reader.height,
           .pictureCount = reader.pictureCount,
           .picturesPerSecond = reader.picturesPerSecond,
           .length = static_cast<float>(reader.pictureCount / reader.picturesPerSecond),
           .ogg = bytes,
           .sound = AudioClip::FromOgg(name, bytes)};
  return clip;
}

void ReadAsset(AssetSource&& from, Ref<VideoClip>& to) {
  if (from.kind == "ogv")
    to = VideoClip::FromOgg(from.name, std::make_shared<const std::string>(std::move(from.bytes)));
}

struct VideoPlayer::Decoding {
  explicit Decoding(std::shared_ptr<const std::string> ogg) : ogg(std::move(ogg)) {}
  std::shared_ptr<const std::string> ogg;
  std::optional<TheoraReader> reader;

  DecodedPicture Decode(int picture) try {
    if (!reader) reader.emplace(ogg);
    return {.picture = picture, .pixels = reader->Read(picture)};
  } catch (const std::exception& error) {
    return {.error = error.what()};
  }
};

void VideoPlayer::Prepare() {
  Stop();
  _screen->texture = nullptr;
  _screen->color = Color{1, 1, 1, 0};
  _shownPicture = -1;
  _isBroken = !clip->ogg;
  _isPreparing = true;
}

void VideoPlayer::Play() {
  if (_time >= clip->length) Stop();
  _isPlaying = true;
  if (_isBroken) return;
  AudioSource& speaker = Speaker();
  speaker.clip = clip->sound;
  speaker.output = output;
  speaker.volume = trackVolumes.front();
  speaker.Play();
  speaker.SetTime(_time);
}

void VideoPlayer::Stop() {
  _isPlaying = false;
  _time = 0;
  Speaker().Stop();
  Rewind();
}

void VideoPlayer::SetTime(float seconds) {
  if (seconds < _time) Rewind();
  _time = std::clamp(seconds, 0.f, clip->length);
  Speaker().SetTime(_time);
}

void VideoPlayer::Rewind() {
  _decoding = nullptr;
  _decodedAhead.clear();
  _nextPicture = 0;
  _isDecoding = false;
}

void VideoPlayer::Update() {
  if (_isPreparing && (_isBroken || !_decodedAhead.empty())) {
    _isPreparing = false;
    onPrepared.Invoke(*this);
  } else if (_isPlaying) {
    Advance();
  }
  if (_isPlaying) Show();
  if (_isPreparing || _isPlaying) DecodeAhead();
}

// Follows the sound as its clock, for as long as that lasts.
void VideoPlayer::Advance() {
  AudioSource& speaker = Speaker();
  speaker.volume = trackVolumes.front();
  float heard = speaker.HasEnded() ? _time + World::Current().unscaledDeltaTime : static_cast<float>(speaker.Time());
  _time = _isBroken ? clip->length : std::clamp(heard, _time, clip->length);
  if (_time < clip->length) return;
  _isPlaying = false;
  speaker.Stop();
  onEnded.Invoke(*this);
}

void VideoPlayer::DecodeAhead() {
  if (_isBroken || _isDecoding || _decodedAhead.size() >= PicturesAhead || _nextPicture >= clip->pictureCount) return;
  if (!_decoding) _decoding = std::make_shared<Decoding>(clip->ogg);
  int due = _isPlaying ? PictureAt(_time + World::Current().unscaledDeltaTime) : 0;
  int picture = std::clamp(due, _nextPicture, _nextPicture + MostPicturesLeftOut);
  _nextPicture = picture + 1;
  _isDecoding = true;
  Worker::Run([decoding = _decoding, picture] { return decoding->Decode(picture); },
              Guard(this, [this, decoding = _decoding](DecodedPicture decoded) {
                if (decoding == _decoding) Take(std::move(decoded));
              }));
}

void VideoPlayer::Take(DecodedPicture decoded) {
  _isDecoding = false;
  _isBroken = decoded.pixels.empty();
  if (_isBroken)
    Log::Error(Format("{0}: {1}", clip->name, decoded.error));
  else
    _decodedAhead.push_back(std::move(decoded));
}

void VideoPlayer::Show() {
  for (; !_decodedAhead.empty() && _decodedAhead.front().picture <= PictureAt(_time); _decodedAhead.pop_front()) {
    if (!_screen->texture) _screen->texture = std::make_shared<FilmTexture>(clip->width, clip->height);
    static_cast<FilmTexture&>(*_screen->texture).Set(std::move(_decodedAhead.front().pixels));
    _screen->color = Color{1, 1, 1, 1};
    _shownPicture = _decodedAhead.front().picture;
  }
  if (!_screen->texture) return;
  Vector2 place = transform().Size(), size{static_cast<float>(clip->width), static_cast<float>(clip->height)};
  bool isByWidth = aspectRatio == VideoAspectRatio::FIT_HORIZONTALLY;
  _screen->transform().SetSize(size * (isByWidth ? place.x / size.x : place.y / size.y));
}

int VideoPlayer::PictureAt(float seconds) const {
  return std::min(static_cast<int>(seconds * clip->picturesPerSecond), clip->pictureCount - 1);
}

AudioSource& VideoPlayer::Speaker() { return *gameObject().GetOrAdd<AudioSource>(); }

}  // namespace velden
