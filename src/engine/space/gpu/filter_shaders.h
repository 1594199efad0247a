// Shaders that process a whole picture. Without a define they copy it.
#pragma once

namespace velden {

inline constexpr const char* FilterVertexShader = R"(
out vec2 at;
void main() {
  at = vec2(gl_VertexID & 1, gl_VertexID >> 1);
  gl_Position = vec4(at * 2 - 1, 1, 1);
})";

inline constexpr const char* FilterFragmentShader = R"(
uniform sampler2D picture, depth, small;
uniform vec4 depthCurve;  // from the depth buffer to meters: (x + y d) / (z + w d)
uniform vec2 texel, blur, bloom;
uniform vec4 lineColor, lineSteps, lineLeast, lineFade, dentSteps, dentFade;
in vec2 at;
out vec4 seen;

float Distance(vec2 place) {
  float stored = texture(depth, place).r;
  return (depthCurve.x + depthCurve.y * stored) / (depthCurve.z + depthCurve.w * stored);
}

void main() {
#if defined(NOTHING)
  seen = vec4(0);
#elif defined(SOFTEN)
  vec2 turned = vec2(texel.x, -texel.y);
  seen = (texture(picture, at + texel) + texture(picture, at - texel) + texture(picture, at + turned) +
          texture(picture, at - turned)) / 4;
#elif defined(LINES)
  float here = Distance(at);
  vec4 around = vec4(Distance(at + vec2(texel.x, 0)), Distance(at - vec2(texel.x, 0)),
                     Distance(at + vec2(0, texel.y)), Distance(at - vec2(0, texel.y))) - here;
  float jump = max(max(around.x, around.y), max(around.z, around.w));
  vec2 steps = max(lineSteps.xz * here + lineSteps.yw, lineLeast.xy);
  float line = clamp((jump - steps.x) / max(steps.y - steps.x, 1e-4), 0, 1);
#ifdef DENTS
  float dent = -max(around.x + around.y, around.z + around.w);
  line = max(line, clamp((dent - dentSteps.x) * dentSteps.y, 0, 1) * (1 - clamp((here - dentFade.x) * dentFade.y, 0, 1)));
#endif
  seen = vec4(lineColor.rgb, 1) * (lineColor.a * line * (1 - clamp((here - lineFade.x) * lineFade.y, 0, 1)));
#else
  seen = texture(picture, at);
#if defined(BLUR) || defined(BLOOM)
  vec4 soft = texture(small, at);
#endif
#ifdef BLUR
  seen = mix(seen, soft, smoothstep(.4, 1, (1 - blur.x / Distance(at)) * blur.y));
#endif
#ifdef BLOOM
  seen.rgb += soft.rgb * (smoothstep(bloom.x, 1, dot(soft.rgb, vec3(.3, .5, .2))) * bloom.y);
#endif
#endif
})";

}  // namespace velden
