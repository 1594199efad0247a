// What the body plans of tavrins and enemies share.
#pragma once

#include "makers.h"

namespace figures::beast {

enum : int { HIPS, CHEST, HEAD };

// A beast in the making. Its plan fills in the body and says where the face and the saddle go.
struct Build {
  const Looks& looks;
  vec3 coat = looks["coat"], belly = looks["belly"], accent = looks["accent"];
  Model model{};
  Mesh body{}, head{};
  Mesh scarf{};  // only a tavrin wears it
  Blob skull{};
  vec3 center{};  // of the skull
  float eyeSpread = .54f, eyeSize = .175f;
  vec3 mouth{};
  float mouthSize = 0;  // none at 0
  vec3 seat{};

  void AddSpine(vec3 hips, vec3 chest, vec3 neck);
  // These answer the first of their bones.
  int AddTail(const std::vector<vec3>& places);
  int AddEar(float side, vec3 at);
  int AddWing(float side, vec3 root, vec3 wrist);
  int AddForeleg(float side, const std::vector<vec3>& places);
  int AddHindleg(float side, const std::vector<vec3>& places);
  void AddScarf(vec3 neck, float radius);

  vec3 OnHead(float side, vec3 offset) const { return center + offset * vec3(side, 1, 1); }
};

void FourLegged(Build& build);
void Bird(Build& build);
void Jelly(Build& build);
void Golem(Build& build);
void Serpent(Build& build);
void Beetle(Build& build);

// A flash of lightning from `from` along `way`: for tails.
Mesh Bolt(vec3 from, vec3 way, vec3 aside, float width, const std::vector<int>& bones, vec3 root, vec3 tip);

// A head with a muzzle, and what grows on it by the words of the beast's line.
void AddHead(Build& build, vec3 center);
void AddHeadFeatures(Build& build);
// The same for a four-legged beast's body: its tail, shell or wings; its mane, fleece, trunk or leaves. `back` is the
// middle of its trunk.
void AddBackFeatures(Build& build, vec3 back);
void AddCoatFeatures(Build& build, vec3 back);

}  // namespace figures::beast
