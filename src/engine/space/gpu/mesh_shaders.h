// The shaders of meshes. Defines select their variants, because every line takes time where the CPU draws.
#pragma once

namespace velden {

inline constexpr const char* MeshVertexShader = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec4 color;
layout(location = 3) in vec2 mask;
layout(location = 4) in vec2 uv;
uniform mat4 clip;   // from the world
uniform mat4x3 place;
uniform vec4 baseColor, maskR, maskG, mainPlace, extendPlace, fogColor, fogCurve;
uniform vec3 eye, toLight, ambient[3];
uniform vec4 ramps;  // tone and rim: scale and offset of each
uniform vec2 line, gloss;
uniform float lineDepth;
invariant gl_Position;
out vec4 tint;
out vec2 light, mainAt, extendAt;
out float glossAt;

void main() {
#ifdef PLACED
  vec3 p = place * vec4(position, 1);
  vec3 n = mat3(place) * normal;
#else
  vec3 p = position, n = normal;
#endif
  gl_Position = clip * vec4(p, 1);
  tint = color;
#ifdef MASKED
  tint.rgb *= mix(vec3(1), maskR.rgb, mask.x) * mix(vec3(1), maskG.rgb, mask.y);
#endif

#if defined(OUTLINE)
  // The back faces, pushed outwards: thinner from afar, and a little behind, so that folds draw no lines.
  vec2 outward = (clip * vec4(n, 0)).xy / line;
  gl_Position.xy += outward * inversesqrt(dot(outward, outward) + 1e-9) * line * min(gl_Position.w * .6 + 3, gl_Position.w * 1.4);
  gl_Position.z += lineDepth / gl_Position.w;
  tint.rgb = tint.rgb * tint.rgb * vec3(.3, .2, .24) + vec3(.1, .05, .08);
#elif defined(TOON)
  n *= inversesqrt(dot(n, n) + 1e-12);
  vec3 toEye = normalize(eye - p);
  light = vec2(dot(n, toLight), 1 - dot(n, toEye) + .2 * n.y) * ramps.xz + ramps.yw;
#ifdef AMBIENT
  tint.rgb *= mix(ambient[1], n.y > 0 ? ambient[0] : ambient[2], abs(n.y));
#endif
#ifdef GLOSS
  glossAt = n.y - toEye.y * .5 + n.x * gloss.x - .55 - gloss.y;
#endif
#endif
  tint *= baseColor;

#ifdef FOG
  float far = gl_Position.w * fogCurve.z;
  float clear = clamp(gl_Position.w * fogCurve.x + fogCurve.y, 0, 1) * exp(-far * mix(1, far, fogCurve.w));
  tint.rgb = mix(tint.rgb, fogColor.rgb, min(1 - clear, fogColor.a));
#endif
#ifdef BLENDED
  tint.rgb *= tint.a;
#endif
#ifdef ADDITIVE
  tint.a = 0;
#endif
#ifdef TEXTURED
  mainAt = uv * mainPlace.xy + mainPlace.zw;
#endif
#ifdef EXTENDED
  extendAt = uv * extendPlace.xy + extendPlace.zw;
#endif
})";

inline constexpr const char* MeshFragmentShader = R"(
uniform sampler2D mainTexture, extendTexture;
uniform vec3 shadeColor, rimColor, glossColor;
in vec4 tint;
in vec2 light, mainAt, extendAt;
in float glossAt;
out vec4 seen;

void main() {
#ifdef BLENDED
  seen = tint;
#else
  seen = vec4(tint.rgb, 1);
#endif
#ifdef TEXTURED
  vec4 painted = texture(mainTexture, mainAt, -.75);  // a finer mipmap keeps small faces sharp
#ifdef CUTOUT
  if (painted.a < .5) discard;
#endif
#ifdef BLENDED
  seen *= painted;
#else
  seen.rgb *= painted.rgb;
#endif
#endif
#ifdef TOON
  vec2 part = clamp(light, 0, 1);
  vec3 shade = seen.rgb * (seen.rgb * .25 + shadeColor * .75);
  seen.rgb = mix(shade, seen.rgb, part.x) + rimColor * (part.y * seen.a);
#ifdef GLOSS
  seen.rgb += glossColor * (clamp(3 - abs(glossAt) * 40, 0, 1) * seen.a);
#endif
#ifdef EXTENDED
  seen.rgb += texture(extendTexture, extendAt).rgb * seen.a;
#endif
#endif
})";

}  // namespace velden
