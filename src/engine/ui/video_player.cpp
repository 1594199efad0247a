#include "engine/ui/video_player.h"

#include <algorithm>
#include <charconv>
#include <nlohmann/json.hpp>

#include "engine/assets/asset.h"
#include "engine/assets/shipped.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"

namespace velden {

VELDEN_COMPONENT(VideoPlayer)

void ReadAsset(const AssetSource& from, Ref<VideoClip>& to) {
  if (from.kind != "video") return;
  auto clip = New<VideoClip>();
  Json json = Json::parse(from.bytes);
  clip->length = json.at("length");
  for (auto& [start, picture] : json.at("pictures").items()) {
    VideoClip::Shot shot{0, picture.get<std::string>()};
    if (!TryParse(start, shot.start)) throw std::runtime_error("\"" + start + "\" is no time");
    clip->shots.push_back(shot);
  }
  if (clip->shots.empty()) throw std::runtime_error("it has no pictures");
  std::ranges::sort(clip->shots, {}, &VideoClip::Shot::start);
  to = clip;
}

void VideoPlayer::Prepare() {
  _pictures.assign(clip->shots.size(), nullptr);
  _missing = static_cast<int>(_pictures.size());
  for (std::size_t i = 0; i < _pictures.size(); ++i) {
    auto take = Guard(this, [this, i](Ref<Sprite> sprite) {
      _pictures[i] = std::move(sprite);
      if (!--_missing) prepareCompleted.Invoke(*this);
    });
    const String& path = clip->shots[i].picture;
    loadPicture ? loadPicture(path, take) : take(Shipped::GetSprite(path));
  }
}

void VideoPlayer::Play() {
  if (_time >= clip->length) _time = 0;
  _isPlaying = true;
  Show();
}

void VideoPlayer::Stop() {
  _isPlaying = false;
  _time = 0;
}

void VideoPlayer::Update() {
  if (!_isPlaying) return;
  _time += World::Current().unscaledDeltaTime;
  Show();
  if (_time < clip->length) return;
  _isPlaying = false;
  loopPointReached.Invoke(*this);
}

void VideoPlayer::Show() {
  constexpr float FadeTime = 0.6f;
  int shot = 0;
  while (shot + 1 < static_cast<int>(clip->shots.size()) && clip->shots[std::size_t(shot) + 1].start <= _time) ++shot;
  float alpha = shot ? std::min((_time - clip->shots[std::size_t(shot)].start) / FadeTime, 1.0f) : 1;
  Show(*_back, std::max(shot - 1, 0), alpha < 1);
  Show(*_front, shot, alpha);
}

void VideoPlayer::Show(Image& image, int shot, float alpha) {
  const Ref<Sprite>& sprite = _pictures[static_cast<std::size_t>(shot)];
  image.sprite = sprite;
  image.color = Color{1, 1, 1, sprite ? alpha : 0};
  if (!sprite) return;
  Vector2 place = transform().Size();
  bool isByWidth = aspectRatio == VideoAspectRatio::FIT_HORIZONTALLY;
  float scale = isByWidth ? place.x / sprite->width : place.y / sprite->height;
  image.transform().SetSize({sprite->width * scale, sprite->height * scale});
}

}  // namespace velden
