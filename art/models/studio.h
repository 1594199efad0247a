// Draws models without a display, in the game's toon look: for thumbnails, portraits and sheets of frames.
#pragma once

#include "model.h"

namespace figures {

class Studio {
 public:
  // FINE rounds the corners of figures, with four times as many triangles.
  enum class Detail { AS_IN_GAME, FINE };
  explicit Studio(Detail detail = Detail::AS_IN_GAME) : _detail(detail) {}

  // Puts a model into the scene. Parts with the material "unseen" only hide what is behind them. Returns where its
  // bones are, so that other models can be attached to them.
  std::vector<mat4> Add(const Model& model, const BonePlacements& placements, const mat4& place = mat4(1));
  void Add(const Model& model, const mat4& place = mat4(1)) { Add(model, model.Rest(), place); }

  struct View {
    vec3 aim;
    float height;           // in meters: how much is seen around `aim`
    vec2 from{20, 6};       // degrees to the left of the front, and above
    float distance = 3.2f;  // relative to `height`
  };
  // The closest view that shows the whole scene in a square.
  View Fitting(vec2 from) const;
  Picture Draw(const View& view, ivec2 size) const;

 private:
  Detail _detail;
  std::vector<Part> _parts;
};

}  // namespace figures
