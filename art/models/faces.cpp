#include "faces.h"

namespace figures {
namespace {

// One pixel of a cell: x goes from -1 to 1, y from -0.5 to 0.5. A shape is given by how far the pixel is outside of it;
// below zero inside.
struct Brush {
  vec2 p;
  vec4 color{};

  void Fill(float distance, vec3 paint, float opacity = 1) {
    if (distance < .005f) color = mix(color, vec4(paint, 1), min(.5f - distance * 100, 1.f) * opacity);
  }
};

std::shared_ptr<const Picture> PaintCells(ivec2 count, int width, const std::function<void(Brush&, ivec2)>& paint) {
  ivec2 size(width, width / 2);
  auto picture = std::make_shared<Picture>(count.x * size.x, count.y * size.y);
  for (int y = 0; y < picture->height; ++y)
    for (int x = 0; x < picture->width; ++x) {
      Brush brush{(vec2(ivec2(x, y) % size) + .5f - vec2(size) / 2.f) * vec2(2, -2) / float(width)};
      paint(brush, ivec2(x, y) / size);
      picture->At(x, y) = brush.color;
    }
  return picture;
}

float Oval(vec2 p, vec2 radii) { return (length(p / radii) - 1) * min(radii.x, radii.y); }
// A stroke along y = bow * x², thinning towards its ends.
float Arc(vec2 p, float bow, float half, float weight) {
  float thick = weight * (1 - .55f * p.x * p.x / (half * half));
  return max(abs(p.y - bow * p.x * p.x) / length(vec2(1, 2 * bow * p.x)) - thick, abs(p.x) - half);
}
float Stroke(vec2 p, vec2 from, vec2 to, float fromWeight, float toWeight) {
  float part = clamp(dot(p - from, to - from) / dot(to - from, to - from), 0.f, 1.f);
  return distance(p, mix(from, to, part)) - mix(fromWeight, toWeight, part);
}
float Twinkle(vec2 p, float radius) { return (sqrt(abs(p.x)) + sqrt(abs(p.y)) - sqrt(radius)) * .3f; }

enum class Eye { OPEN, SHUT, SMILING, SQUEEZED, BLANK, SPINNING, WINKING };

struct EyeCell {
  Eye kind = Eye::OPEN;
  float lid = .29f, slant = 0;
  vec2 look{};
  float iris = 1, brow = 0;
  bool sparkles = false, weeps = false, blushes = false;
};

struct EyeStyle {
  vec3 color;
  float droop = 0, slant = 0, iris = 1, pupil = .09f, blush = .5f;
  bool hasLashes = false, hasBrows = false, glows = false;
  vec3 line = Ink, brow = Ink;
};

// `q` is the point in the eye with x growing outward, `own` the same point unmirrored.
void PaintOpenEye(Brush& brush, vec2 own, vec2 q, const EyeStyle& style, const EyeCell& cell) {
  float slant = cell.slant + style.slant, top = cell.lid - style.droop * smoothstep(0.f, .3f, cell.lid);
  float lid = top + slant * q.x - .9f * q.x * q.x, white = max(Oval(q, {.28f, .335f}), q.y - lid);
  vec2 pupil = (own - cell.look * .075f + vec2(sign(brush.p.x) * .022f, .01f)) / (cell.iris * style.iris);
  float ring = Oval(pupil, {.215f, .3f});
  if (style.glows) {
    brush.Fill(white - .05f, Ink);
    brush.Fill(white + .03f, mix(White, style.color, smoothstep(.05f, .25f, length(q))));
    return;
  }
  brush.Fill(white - .014f, style.line, style.hasBrows ? .35f : 1);
  brush.Fill(max(Oval(q - vec2(.015f, .05f), {.325f, .37f}), max(q.y - lid - .07f, -q.y - .03f)), Ink);
  if (style.hasLashes) {
    vec2 corner(.24f, min(top + slant * .24f - .02f, .22f));
    brush.Fill(Stroke(q, corner, corner + vec2(.15f, .06f), .04f, .004f), Ink);
    brush.Fill(Stroke(q, corner - vec2(-.03f, .08f), corner + vec2(.16f, -.06f), .03f, .004f), Ink);
  }
  brush.Fill(white, mix(White, Hex(0xC9C6E6), smoothstep(lid - .14f, lid - .08f, q.y)));
  brush.Fill(max(white, ring), mix(style.color, Ink, .75f));
  vec3 glow = style.color * 1.2f + .12f;
  brush.Fill(max(white, ring + .02f), mix(glow, mix(style.color, Ink, .7f), smoothstep(-.22f, .2f, pupil.y)));
  brush.Fill(max(max(white, ring + .035f), Oval(pupil + vec2(0, .24f), {.15f, .11f})), mix(glow, White, .5f), .7f);
  brush.Fill(max(white, Oval(pupil - vec2(0, .02f), {style.pupil, .155f})), mix(style.color, Ink, .88f));
  brush.Fill(max(white, Oval(pupil - vec2(-.085f, min(.11f, top - .13f)), {.075f, .085f})), White);
  brush.Fill(max(white, Oval(pupil - vec2(.1f, -.13f), vec2(.034f))), White, .9f);
  if (cell.sparkles) brush.Fill(max(white, Twinkle(pupil, .26f)), Hex(0xFFF6B0));
}

void PaintEyes(Brush& brush, const EyeStyle& style, const EyeCell& cell) {
  vec2 own(brush.p.x - sign(brush.p.x) * .52f, brush.p.y + .07f), q(own.x * sign(brush.p.x), own.y);
  vec2 cheek = q - vec2(.2f, -.34f);
  brush.Fill(-1, Hex(0xFF7F80),
             (cell.blushes ? .9f : style.blush) * smoothstep(.015f, -.06f, Oval(cheek, {.21f, .07f})));
  float browSlant = (cell.slant + style.slant) * .7f, browHeight = .44f + cell.brow - style.droop * .7f;
  if (style.hasBrows)
    brush.Fill(Arc(q - vec2(0, browHeight + browSlant * q.x), -.9f, .2f, .018f + style.droop * .16f), style.brow);
  Eye kind = cell.kind != Eye::WINKING ? cell.kind : brush.p.x > 0 ? Eye::SMILING : Eye::OPEN;
  switch (kind) {
    case Eye::SHUT:
      brush.Fill(Arc(q + vec2(0, .12f - cell.slant * .5f * q.x), 1.4f, .28f, .04f), style.line);
      break;
    case Eye::SMILING:
      brush.Fill(Arc(q - vec2(0, .08f), -2.8f, .26f, .048f), style.line);
      break;
    case Eye::SQUEEZED:
      brush.Fill(Stroke({q.x, abs(q.y)}, {-.2f, 0}, {.22f, .17f}, .048f, .028f), Ink);
      break;
    case Eye::BLANK:
      brush.Fill(Oval(q, {.26f, .28f}), Ink);
      brush.Fill(Oval(q, {.21f, .23f}), White);
      break;
    case Eye::SPINNING:
      brush.Fill(
          max((abs(fract(length(own) * 7.5f - atan(own.y, own.x) / (2 * Pi)) - .5f) - .2f) / 7.5f, length(own) - .29f),
          Ink);
      break;
    default:
      PaintOpenEye(brush, own, q, style, cell);
  }
  if (cell.weeps) brush.Fill(Stroke(q, {.24f, -.16f}, {.28f, -.31f}, .02f, .075f), Hex(0xA8E0FF), .95f);
}

EyeCell RiderEyeCell(ivec2 cell) {
  const EyeCell specials[] = {{.kind = Eye::SQUEEZED, .slant = -.2f},
                              {.kind = Eye::SMILING, .brow = .02f, .blushes = true},
                              {.lid = .4f, .iris = .62f, .brow = .07f},
                              {.lid = .1f, .slant = -.05f, .iris = .85f, .brow = -.08f},
                              {.kind = Eye::BLANK, .slant = -.3f},
                              {.kind = Eye::SPINNING, .slant = -.3f},
                              {.kind = Eye::SHUT, .slant = -.35f, .weeps = true},
                              {.lid = .22f, .slant = -.2f, .look = {1, -.5f}, .blushes = true}};
  const EyeCell extras[] = {{.lid = .17f, .slant = -.12f}, {.kind = Eye::WINKING}, {.lid = .34f, .sparkles = true}};
  const EyeCell moods[] = {{}, {.lid = .21f, .slant = .36f, .brow = -.05f}, {.lid = .24f, .slant = -.32f}};
  const vec2 looks[] = {{}, {}, {}, {1, 0}, {-1, 0}, {}, {0, 1}, {0, -1}};
  if (cell.x == 3) return specials[cell.y];
  if (cell.y == 5) return extras[cell.x];
  EyeCell eye = moods[cell.x];
  eye.look = looks[cell.y];
  if (cell.y == 1) eye.lid = .05f;
  if (cell.y == 2) eye.kind = Eye::SHUT;
  return eye;
}

struct MouthCell {
  float half = .34f, smile = 0, open = 0;
  float wave = 0, skew = 0;
  bool isRound = false, showsTeeth = false, isClenched = false, showsTongue = false;
};

const vec3 Lip = Hex(0x8A3340), Tongue = Hex(0xF58E94);

void PaintMouth(Brush& brush, const MouthCell& cell) {
  vec2 p = brush.p;
  p.y -= cell.skew * p.x + cell.wave * cos(p.x * 15);
  if (cell.showsTongue) brush.Fill(max(Oval(p - vec2(.12f, -.04f), {.17f, .24f}), p.y), Tongue);
  if (cell.open == 0) {
    brush.Fill(Arc(p + vec2(0, cell.smile * .06f), cell.smile, cell.half, .042f), Lip);
    return;
  }
  // A smile hangs from its upper lip, a frown stands on its lower one.
  float way = cell.smile < 0 ? -1 : 1;
  vec2 q(p.x, p.y * way - cell.open * .45f);
  float inside = cell.isRound ? Oval(p, {cell.half, cell.open * .6f})
                              : max(Oval(q, {cell.half, cell.open}), q.y + .03f - abs(cell.smile) * .3f * q.x * q.x);
  brush.Fill(inside - .032f, Lip * .8f);
  brush.Fill(inside, cell.isClenched ? White : Lip * 1.15f);
  if (cell.isClenched) return;
  brush.Fill(max(inside, Oval(p + vec2(0, cell.open * .55f), {cell.half * .75f, cell.open * .5f})), Tongue);
  if (cell.showsTeeth) brush.Fill(max(inside, cell.open * .24f - p.y), White);
}

MouthCell RiderMouthCell(ivec2 cell) {
  const MouthCell specials[] = {{.half = .5f, .smile = -.6f, .open = .32f, .isClenched = true},
                                {.half = .55f, .smile = .9f, .open = .34f, .isClenched = true},
                                {.half = .3f, .open = .62f, .isRound = true},
                                {.half = .36f, .smile = .5f, .skew = .25f},
                                {.half = .5f, .open = .4f, .wave = .03f, .isRound = true},
                                {.half = .4f, .smile = .6f, .showsTongue = true},
                                {.half = .14f, .open = .22f, .isRound = true},
                                {.half = .3f}};
  const MouthCell extras[] = {{.half = .42f, .wave = -.05f},
                              {.half = .2f, .smile = -2.5f},
                              {.half = .36f, .smile = -.3f, .skew = -.2f},
                              {.half = .55f, .smile = -.5f, .open = .6f, .wave = .02f},
                              {.half = .2f, .smile = 1.6f},
                              {.half = .45f, .smile = .6f, .open = .3f, .skew = .2f, .showsTeeth = true}};
  // Each of these is shut, half open and open.
  const MouthCell talking[] = {{.half = .3f, .smile = .7f},
                               {.half = .36f, .smile = -.8f, .showsTeeth = true},
                               {.half = .44f, .smile = .9f},
                               {.half = .58f, .smile = .8f, .showsTeeth = true},
                               {.half = .3f, .wave = .035f, .isRound = true},
                               {.half = .24f, .smile = -1.2f, .isRound = true}};
  if (cell.x == 3) return specials[cell.y];
  if (cell.y >= 6) return extras[cell.x * 2 + cell.y - 6];
  MouthCell mouth = talking[cell.y / 3 * 3 + cell.x];
  mouth.open = cell.y % 3 * (.12f + mouth.half * .36f);
  return mouth;
}

}  // namespace

std::shared_ptr<const Picture> RiderEyes(const Looks& looks) {
  float stern = looks.Number("stern", 0);
  EyeStyle style{.color = looks["eyes"],
                 .droop = stern * .13f,
                 .slant = looks.Number("slant", 0),
                 .iris = 1 - max(stern, 0.f) * .14f,
                 .blush = stern > 0 ? .15f : .55f,
                 .hasLashes = looks.Has("lashes"),
                 .hasBrows = true,
                 .brow = mix(looks["hair"], Ink, .65f)};
  return PaintCells({4, 8}, 256, [&](Brush& brush, ivec2 cell) { PaintEyes(brush, style, RiderEyeCell(cell)); });
}

std::shared_ptr<const Picture> RiderMouths() {
  return PaintCells({4, 8}, 128, [](Brush& brush, ivec2 cell) { PaintMouth(brush, RiderMouthCell(cell)); });
}

std::shared_ptr<const Picture> BeastEyes(const Looks& looks, bool isFierce) {
  EyeStyle style{.color = looks["eyes"],
                 .iris = isFierce ? 1 : 1.13f,
                 .pupil = looks.Has("slit") ? .045f : .095f,
                 .blush = isFierce ? 0 : .5f,
                 .hasLashes = looks.Has("lashes"),
                 .glows = looks.Has("glowing")};
  EyeCell open{.lid = isFierce ? .17f : .33f - looks.Number("slant", 0) * .3f,
               .slant = isFierce ? .45f : looks.Number("slant", 0)};
  return PaintCells({1, 2}, 512, [&](Brush& brush, ivec2 cell) {
    PaintEyes(brush, style, cell.y == 0 ? open : EyeCell{.kind = Eye::SHUT});
  });
}

std::shared_ptr<const Picture> BeastMouths(const Looks& looks, bool isFierce) {
  bool hasFangs = looks.Has("fangs");
  return PaintCells({1, 2}, 256, [&](Brush& brush, ivec2 cell) {
    vec2 q(abs(brush.p.x), brush.p.y);
    bool isOpen = cell.y == 1;
    if (isOpen) PaintMouth(brush, {.half = .6f, .smile = .5f, .open = isFierce ? .76f : .62f});
    float lip = !isOpen ? .12f : isFierce ? .32f : .26f;
    if (hasFangs && (isOpen || isFierce)) {
      float fang = max(abs(q.x - .38f) - (q.y - lip + (isFierce ? .28f : .17f)) * .4f, q.y - lip - .02f);
      brush.Fill(fang - .02f, Ink, .6f);
      brush.Fill(fang, White);
    }
    if (!isOpen) brush.Fill(Arc(q - vec2(.28f, .12f), isFierce ? .6f : 1.7f, .3f, .036f), mix(Lip, Ink, .6f));
  });
}

}  // namespace figures
