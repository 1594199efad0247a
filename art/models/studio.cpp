#include "studio.h"

namespace figures {
namespace {

vec3 TowardsCamera(vec2 from) { return Turned({-from.y, from.x, 0}) * Ahead; }

class Canvas {
 public:
  Canvas(const Studio::View& view, ivec2 size, int halvings)
      : picture(size.x, size.y), _size(size), _nearness(size.x * size.y), _focus(view.distance * size.y) {
    _view = lookAt(view.aim + TowardsCamera(view.from) * view.distance * view.height, view.aim, Up);
    _line = max(size.y * .0034f * pow(1.7f / view.height, .6f), 1.2f * (1 << halvings));
  }

  void DrawSurface(const Part& part) {
    bool isToonShaded = part.IsToonShaded(), isUnseen = part.material == "unseen";
    float fill = part.material == "head" ? .62f : .12f;
    const vec3 sun = normalize(vec3(-.5f, .6f, .62f));
    DrawTriangles(part, /*isOutline=*/false, [&](const Vertex& v, vec4& pixel) {
      if (part.picture) {
        vec4 decal = part.picture->Sample(v.uv);
        pixel = decal + pixel * (1 - decal.a);
        return;
      }
      if (isUnseen) {
        pixel = {};
        return;
      }
      vec3 normal = normalize(mat3(_view) * v.normal), shade = v.color * mix(v.color, vec3(.86f, .74f, .9f), .75f);
      float rim = clamp((1 - normal.z + .2f * normal.y) * 10 - 7.5f, 0.f, 1.f) * .13f;
      pixel = vec4(
          isToonShaded ? mix(shade, v.color, clamp((dot(normal, sun) + fill) * 14 - 1.5f, 0.f, 1.f)) + rim : v.color,
          1);
    });
  }

  // The far sides, pushed outward.
  void DrawOutline(const Part& part) {
    DrawTriangles(part, /*isOutline=*/true, [](const Vertex& v, vec4& pixel) {
      pixel = vec4(v.color * v.color * vec3(.3f, .2f, .24f) + vec3(.1f, .05f, .08f), 1);
    });
  }

  Picture picture;

 private:
  // x and y in pixels, z as one over the distance.
  vec3 Project(const Vertex& vertex, bool isOutline) const {
    vec3 p = _view * vec4(vertex.at, 1);
    vec2 at = vec2(p) * _focus / -p.z;
    if (isOutline) at += normalize(vec2(mat3(_view) * vertex.normal) + 1e-5f) * _line;
    return {_size.x / 2.f + at.x, _size.y / 2.f - at.y, 1 / (-p.z + (isOutline ? .025f : 0))};
  }

  void DrawTriangles(const Part& part, bool isOutline, auto shade) {
    const Mesh& mesh = part.mesh;
    std::vector<vec3> points;
    for (const Vertex& vertex : mesh.vertices) points.push_back(Project(vertex, isOutline));
    auto area = [](vec2 a, vec2 b, vec2 c) { return (b.y - a.y) * (c.x - a.x) - (b.x - a.x) * (c.y - a.y); };
    for (size_t i = 0; i < mesh.indices.size(); i += 3) {
      const unsigned* index = &mesh.indices[i];
      vec3 a = points[index[0]], b = points[index[1]], c = points[index[2]];
      float whole = area(a, b, c);
      if ((isOutline ? -whole : whole) <= 0 || min(a.z, min(b.z, c.z)) <= 0) continue;
      ivec2 low = clamp(vec2(min(a, min(b, c))), vec2(0), vec2(_size));
      ivec2 high = clamp(vec2(max(a, max(b, c))) + 1.f, vec2(0), vec2(_size));
      const Vertex &u = mesh.vertices[index[0]], &v = mesh.vertices[index[1]], &w = mesh.vertices[index[2]];
      for (int y = low.y; y < high.y; ++y)
        for (int x = low.x; x < high.x; ++x) {
          vec2 p(x + .5f, y + .5f);
          vec3 share = vec3(area(p, b, c), area(a, p, c), area(a, b, p)) / whole;
          if (share.x < 0 || share.y < 0 || share.z < 0) continue;
          share *= vec3(a.z, b.z, c.z);
          float nearness = share.x + share.y + share.z, &nearest = _nearness[y * _size.x + x];
          if (nearness <= nearest) continue;
          share /= nearness;
          auto blend = [&](auto Vertex::* member) {
            return u.*member * share.x + v.*member * share.y + w.*member * share.z;
          };
          if (!part.picture) nearest = nearness;
          shade({.normal = blend(&Vertex::normal), .color = blend(&Vertex::color), .uv = blend(&Vertex::uv)},
                picture.At(x, y));
        }
    }
  }

  ivec2 _size;
  std::vector<float> _nearness;
  float _focus, _line;
  mat4 _view;
};

}  // namespace

std::vector<mat4> Studio::Add(const Model& model, const BonePlacements& placements, const mat4& place) {
  std::vector<mat4> bones = model.Matrices(placements), skins;
  for (size_t i = 0; i < bones.size(); ++i) {
    bones[i] = place * bones[i];
    skins.push_back(translate(bones[i], -model.bones[i].at));
  }
  if (skins.empty()) skins = {place};
  int face = model.Find("_j200");
  for (const Part& part : model.parts) {
    if (part.object == "lidon") continue;
    vec2 cell{};
    if (face >= 0 && part.material == "eye") cell = vec2(placements[face].at) / vec2(2.5f, -1.25f);
    if (face >= 0 && part.material == "mouth") cell = vec2(placements[face].scale) / vec2(25, 12.5f);
    Mesh posed = part.mesh.Changed([&](Vertex& v) {
      mat4 skin(0);
      for (int k = 0; k < 4; ++k) skin += skins[v.bones[k]] * v.weights[k];
      v.at = skin * vec4(v.at, 1);
      v.normal = normalize(mat3(skin) * v.normal);
      v.uv += round(cell) * vec2(.25f, .125f);
    });
    if (_detail == Detail::FINE && !model.bones.empty()) posed = posed.Rounded();
    _parts.push_back({part.object, part.material, posed, part.picture});
  }
  return bones;
}

Studio::View Studio::Fitting(vec2 from) const {
  View view{{}, 3, from};
  // Perspective makes the fit depend on itself; a few rounds settle it.
  for (int round = 0; round < 4; ++round) {
    float away = view.distance * view.height;
    mat4 camera = lookAt(view.aim + TowardsCamera(from) * away, view.aim, Up);
    vec2 low(1e9), high(-1e9);
    for (const Part& part : _parts)
      for (const Vertex& vertex : part.mesh.vertices) {
        vec3 p = camera * vec4(vertex.at, 1);
        low = min(low, vec2(p) * away / -p.z);
        high = max(high, vec2(p) * away / -p.z);
      }
    view.aim += vec3((low + high) / 2.f, 0) * mat3(camera);
    view.height = max(high.x - low.x, high.y - low.y) * 1.06f;
  }
  return view;
}

Picture Studio::Draw(const View& view, ivec2 size) const {
  int halvings = size.y <= 256 ? 2 : 1;
  Canvas canvas(view, size << halvings, halvings);
  for (const Part& part : _parts)
    if (!part.picture) canvas.DrawSurface(part);
  for (const Part& part : _parts)
    if (part.IsToonShaded()) canvas.DrawOutline(part);
  for (const Part& part : _parts)
    if (part.picture) canvas.DrawSurface(part);
  return halvings == 2 ? canvas.picture.Halved().Halved() : canvas.picture.Halved();
}

}  // namespace figures
