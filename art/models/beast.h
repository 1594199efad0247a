// What the body plans of tavrins and enemies share.
#pragma once

#include "makers.h"

namespace figures::beast {

enum : int { HIPS, CHEST, HEAD };

// A beast in the making. Its plan fills in the body and says where the face and the saddle go.
struct BeastBuilder {
  const Looks& looks;
  vec3 coat = looks["coat"], belly = looks["belly"], accent = looks["accent"];
  Model model{};
  Mesh body{}, head{};
  Mesh scarf{};  // only a tavrin wears it
  Blob skull{};
  vec3 center{};  // of the skull
  float eyeSpread = .54f, eyeSize = .175f;
  vec3 mouth{};
  float mouthSize = 0;  // 0: no mouth
  vec3 seat{};

  void AddSpineBones(vec3 hips, vec3 chest, vec3 neck);
  // These add bones for the clips to move, and return the index of the first.
  int AddTailBones(const std::vector<vec3>& places);
  int AddEarBone(float side, vec3 at);
  int AddWingBones(float side, vec3 root, vec3 wrist);
  int AddForelegBones(float side, const std::vector<vec3>& places);
  int AddHindlegBones(float side, const std::vector<vec3>& places);
  void AddScarf(vec3 neck, float radius);

  vec3 OnHead(float side, vec3 offset) const { return center + offset * vec3(side, 1, 1); }
};

void BuildFourLegged(BeastBuilder& beast);
void BuildBird(BeastBuilder& beast);
void BuildJelly(BeastBuilder& beast);
void BuildGolem(BeastBuilder& beast);
void BuildSerpent(BeastBuilder& beast);
void BuildBeetle(BeastBuilder& beast);

// A flash of lightning from `from` along `way`: for tails.
Mesh LightningBolt(vec3 from, vec3 way, vec3 aside, float width, const std::vector<int>& bones, vec3 root, vec3 tip);

// A head with a muzzle, and what grows on it according to the words in the beast's line.
void AddHead(BeastBuilder& beast, vec3 center);
void AddHeadFeatures(BeastBuilder& beast);
// The same for a four-legged beast's body: its tail, shell or wings; its mane, fleece, trunk or leaves. `back` is the
// middle of its trunk.
void AddBackFeatures(BeastBuilder& beast, vec3 back);
void AddCoatFeatures(BeastBuilder& beast, vec3 back);

}  // namespace figures::beast
