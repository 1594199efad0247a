// The opening's pictures: an egg hatches at dawn, the riders gather, a dragon wakes, and they ride out.
#pragma once

#include "art/models/cast.h"
#include "painting.h"

namespace movie {

class Opening {
 public:
  static constexpr int Seconds = 26;

  Opening();
  Picture At(float seconds) const;  // can be called from any thread

 private:
  struct Actor {
    Model model;
    MotionScript motions;
    BonePlacements Playing(const std::string& clip, float seconds) const;
  };
  struct Tag {
    Actor rider, tavrin;
    vec3 aura;
    Picture riderPortrait{0, 0}, tavrinPortrait{0, 0};
    std::vector<Picture> gallop{};
  };
  Tag MakeTag(const Looks& rider, bool ridesOut) const;

  // The valley, seen from its knoll. `day` is 0 at night; `lift` and `pan` turn the view up and right, in pixels.
  void PaintValley(Picture& frame, float seconds, float day, float lift, float pan = 0) const;
  void PaintEgg(Picture& frame, float seconds) const;
  void PaintFriends(Picture& frame, float seconds) const;
  void PaintRiders(Picture& frame, float seconds) const;
  void PaintDragon(Picture& frame, float seconds) const;
  void PaintRide(Picture& frame, float seconds) const;
  void PaintLogo(Picture& frame, float seconds) const;

  Cast _cast{"art/models"};
  Picture _sky = TitleDrawing("sky", {}, {300, 480}, 1);
  Picture _cloud = TitleDrawing("cloud", {-220, -120}, {440, 180}, .6f);
  Picture _hills = TitleDrawing("hills_far", {}, {1200, 720}, .62f);
  Picture _knoll = TitleDrawing("hills_near", {}, {1200, 660}, .55f);
  Picture _tuft = TitleDrawing("tuft", {-30, -46}, {60, 48}, 1);
  Picture _flower = TitleDrawing("flower", {-18, -18}, {36, 36}, 1);
  Picture _sparkle = TitleDrawing("sparkle", {-11, -11}, {22, 22}, 1.5f);
  Picture _logo = TitleDrawing("logo", {}, {1040, 520}, .49f);
  Picture _egg{0, 0}, _shrine{0, 0};
  Actor _dragon;
  std::vector<Tag> _tags;
};

}  // namespace movie
