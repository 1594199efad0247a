#include "engine/draw/renderer.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <array>
#include <cstddef>
#include <string>

#include "engine/draw/batches.h"
#include "engine/draw/gpu_image.h"
#include "engine/draw/picture.h"
#include "engine/draw/shader_program.h"
#include "engine/draw/texture.h"

namespace velden {
namespace {

// Each is compiled when a frame first needs it.
enum class ShaderKind : std::uint8_t { PLAIN, TEXTURED, GRAY, FLAT, MASK };

constexpr const char* VertexShader = R"(#version 330 core
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
uniform vec2 pixel;
out vec2 textureAt;
out vec4 tint;
void main() {
  gl_Position = vec4(position * pixel - 1.0, 0.0, 1.0);
  textureAt = uv;
  tint = color;
})";

constexpr const char* FragmentHead = R"(#version 330 core
uniform sampler2D picture;
in vec2 textureAt;
in vec4 tint;
out vec4 seen;
)";

const char* FragmentBody(ShaderKind kind) {
  switch (kind) {
    case ShaderKind::PLAIN:
      return "void main() { seen = tint; }";
    case ShaderKind::TEXTURED:
      return "void main() { seen = texture(picture, textureAt) * tint; }";
    case ShaderKind::GRAY:
      return "void main() {\n"
             "  vec4 color = texture(picture, textureAt) * tint;\n"
             "  seen = vec4(vec3(dot(color.rgb, vec3(0.299, 0.587, 0.114))), color.a);\n"
             "}";
    case ShaderKind::FLAT:
      return "void main() { seen = texture(picture, textureAt).a * tint; }";
    case ShaderKind::MASK:
      return "void main() {\n"
             "  if (texture(picture, textureAt).a * tint.a < 0.5) discard;\n"
             "  seen = vec4(0.0);\n"
             "}";
  }
  return "";
}

struct Shader {
  unsigned program = 0;
  int pixel = 0;
};

Shader LinkShader(ShaderKind kind) {
  Shader shader{LinkProgram({VertexShader}, {FragmentHead, FragmentBody(kind)})};
  shader.pixel = glGetUniformLocation(shader.program, "pixel");
  return shader;
}

void AllocateImage(int width, int height, bool isCoverage, const void* pixels, int mipmap = 0) {
  glTexImage2D(GL_TEXTURE_2D, mipmap, isCoverage ? GL_R8 : GL_RGBA8, width, height, 0, isCoverage ? GL_RED : GL_RGBA,
               GL_UNSIGNED_BYTE, pixels);
}

void SendMipmaps(int width, int height, std::span<const std::uint8_t> pixels) {
  for (int number = 1; width > 1 || height > 1; ++number) {
    pixels = pixels.subspan(std::size_t(width) * height * 4);
    width = std::max(width / 2, 1);
    height = std::max(height / 2, 1);
    AllocateImage(width, height, /*isCoverage=*/false, pixels.data(), number);
  }
}

void SetSampling(int filter, int wrap) {
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, filter);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
}

// The same picture in a new texture, half as large.
unsigned HalfOf(unsigned texture) {
  int width = 0, height = 0;
  glBindTexture(GL_TEXTURE_2D, texture);
  glGetTexLevelParameteriv(GL_TEXTURE_2D, 0, GL_TEXTURE_WIDTH, &width);
  glGetTexLevelParameteriv(GL_TEXTURE_2D, 0, GL_TEXTURE_HEIGHT, &height);
  int halfWidth = std::max(width / 2, 1), halfHeight = std::max(height / 2, 1);

  unsigned half = 0, framebuffers[2] = {};
  glGenTextures(1, &half);
  glBindTexture(GL_TEXTURE_2D, half);
  AllocateImage(halfWidth, halfHeight, /*isCoverage=*/false, nullptr);
  SetSampling(GL_LINEAR, GL_CLAMP_TO_EDGE);

  glGenFramebuffers(2, framebuffers);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, framebuffers[0]);
  glFramebufferTexture2D(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, framebuffers[1]);
  glFramebufferTexture2D(GL_DRAW_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, half, 0);
  glDisable(GL_SCISSOR_TEST);
  glBlitFramebuffer(0, 0, width, height, 0, 0, halfWidth, halfHeight, GL_COLOR_BUFFER_BIT, GL_LINEAR);
  glDeleteFramebuffers(2, framebuffers);
  return half;
}

}  // namespace

struct Renderer::Data {
  std::shared_ptr<GpuLeftovers> leftovers = std::make_shared<GpuLeftovers>();
  std::array<Shader, 5> shaders;
  std::shared_ptr<Texture> white;      // for masks without a texture
  std::shared_ptr<Texture> undecoded;  // for pictures that a worker is still decoding
  unsigned vertexArray = 0;
  unsigned vertexBuffer = 0;
  unsigned indexBuffer = 0;
  std::vector<DrawList::Vertex> vertices;
  std::vector<std::uint32_t> indices;
  std::vector<std::uint32_t> firstVertex;  // for each list
  Batcher batcher;
};

Renderer::Renderer() : _data(std::make_unique<Data>()) {
  glGenVertexArrays(1, &_data->vertexArray);
  glBindVertexArray(_data->vertexArray);
  glGenBuffers(1, &_data->vertexBuffer);
  glGenBuffers(1, &_data->indexBuffer);
  glBindBuffer(GL_ARRAY_BUFFER, _data->vertexBuffer);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, _data->indexBuffer);
  using Vertex = DrawList::Vertex;
  auto at = [](std::size_t offset) { return reinterpret_cast<const void*>(offset); };
  glVertexAttribPointer(0, 2, GL_FLOAT, false, sizeof(Vertex), at(offsetof(Vertex, x)));
  glVertexAttribPointer(1, 2, GL_FLOAT, false, sizeof(Vertex), at(offsetof(Vertex, u)));
  glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, true, sizeof(Vertex), at(offsetof(Vertex, color)));
  for (unsigned i = 0; i < 3; ++i) glEnableVertexAttribArray(i);
}

Renderer::~Renderer() {
  FreeLeftovers();
  for (const Shader& shader : _data->shaders) glDeleteProgram(shader.program);
  glDeleteBuffers(1, &_data->vertexBuffer);
  glDeleteBuffers(1, &_data->indexBuffer);
  glDeleteVertexArrays(1, &_data->vertexArray);
}

void Renderer::Draw(const DrawList& list, std::optional<Rgba> background, RenderTarget* target) {
  const DrawList* lists[] = {&list};
  Draw(lists, background, target);
}

void Renderer::Draw(std::span<const DrawList* const> lists, std::optional<Rgba> background, RenderTarget* target) {
  FreeLeftovers();
  if (lists.empty()) return;
  auto batches = _data->batcher.MakeBatches(lists);
  for (const DrawBatch& batch : batches) {
    Texture* texture = batch.state->texture.get();
    if (!texture) continue;
    Upload(*texture);
    GpuImage& image = *texture->_image;
    for (int i = 0; i < batch.state->halvings; ++i)
      if (!image.smaller[i]) image.smaller[i] = HalfOf(i ? image.smaller[i - 1] : image.texture);
  }
  int width = lists.front()->Width(), height = lists.front()->Height();
  Begin(width, height, background, target);
  if (batches.empty()) return;

  Gather(lists, batches);
  bool hasMask = false;
  std::size_t firstIndex = 0;
  for (const DrawBatch& batch : batches) {
    if (!hasMask && batch.state->stencil != DrawList::Stencil::SHOW) {
      hasMask = true;
      glDisable(GL_SCISSOR_TEST);
      glClear(GL_STENCIL_BUFFER_BIT);
    }
    SetState(*batch.state, width, height);
    std::size_t count = 0;
    for (const DrawBatch::Piece& piece : batch.pieces) count += piece.indexCount;
    glDrawElements(GL_TRIANGLES, int(count), GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(firstIndex * sizeof(std::uint32_t)));
    firstIndex += count;
  }
  glColorMask(true, true, true, true);
}

Picture Renderer::ReadPicture(int width, int height, RenderTarget* target) {
  Picture picture(width, height);
  if (target) Upload(*target);
  glBindFramebuffer(GL_FRAMEBUFFER, target ? target->_image->framebuffer : 0);
  glPixelStorei(GL_PACK_ALIGNMENT, 1);
  for (int y = 0; y < height; ++y) {
    glReadPixels(0, height - 1 - y, width, 1, GL_RGBA, GL_UNSIGNED_BYTE, picture.At(0, y));
  }
  for (std::size_t i = 0; i < picture.pixels.size(); i += 4) {
    std::uint8_t* pixel = &picture.pixels[i];
    if (!target) pixel[3] = 255;
    for (int c = 0; c < 3 && pixel[3] > 0; ++c) pixel[c] = std::uint8_t(std::min(255, pixel[c] * 255 / pixel[3]));
  }
  return picture;
}

std::string Renderer::DeviceName() const {
  auto* name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
  return name ? name : "";
}

const GpuImage& Renderer::ImageOf(Texture& texture) {
  Upload(texture);
  return *texture._image;
}

const std::shared_ptr<GpuLeftovers>& Renderer::Leftovers() const { return _data->leftovers; }

void Renderer::Begin(int width, int height, std::optional<Rgba> background, RenderTarget* target) {
  if (target) Upload(*target);
  glBindFramebuffer(GL_FRAMEBUFFER, target ? target->_image->framebuffer : 0);
  glViewport(0, 0, width, height);
  glDisable(GL_SCISSOR_TEST);
  glEnable(GL_BLEND);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  if (!background) return;
  float alpha = background->a / 255.f;
  glClearColor(background->r / 255.f * alpha, background->g / 255.f * alpha, background->b / 255.f * alpha, alpha);
  glClear(GL_COLOR_BUFFER_BIT);
}

// Uploads the vertices of all lists in their order, and the indices in the order of the batches.
void Renderer::Gather(std::span<const DrawList* const> lists, std::span<const DrawBatch> batches) {
  auto& vertices = _data->vertices;
  auto& indices = _data->indices;
  auto& firstVertex = _data->firstVertex;
  vertices.clear();
  indices.clear();
  firstVertex.clear();
  for (const DrawList* list : lists) {
    firstVertex.push_back(std::uint32_t(vertices.size()));
    vertices.insert(vertices.end(), list->Vertices().begin(), list->Vertices().end());
  }
  for (const DrawBatch& batch : batches) {
    for (const DrawBatch::Piece& piece : batch.pieces) {
      const std::uint32_t* from = lists[piece.list]->Indices().data() + piece.firstIndex;
      for (std::uint32_t i = 0; i < piece.indexCount; ++i) indices.push_back(firstVertex[piece.list] + from[i]);
    }
  }
  glBindVertexArray(_data->vertexArray);
  glBindBuffer(GL_ARRAY_BUFFER, _data->vertexBuffer);
  auto upload = [](unsigned kind, const auto& values) {
    glBufferData(kind, GLsizeiptr(values.size() * sizeof values[0]), values.data(), GL_STREAM_DRAW);
  };
  upload(GL_ARRAY_BUFFER, vertices);
  upload(GL_ELEMENT_ARRAY_BUFFER, indices);
}

void Renderer::SetState(const DrawList::State& state, int width, int height) {
  bool isMask = state.stencil != DrawList::Stencil::SHOW;
  if (isMask && !_data->white) {
    Picture pixel(1, 1);
    pixel.pixels.assign(4, 255);
    _data->white = std::make_shared<Texture>(pixel);
    Upload(*_data->white);
  }
  Texture* texture = state.texture ? state.texture.get() : isMask ? _data->white.get() : nullptr;
  auto kind = isMask                         ? ShaderKind::MASK
              : !texture                     ? ShaderKind::PLAIN
              : state.mode == DrawMode::GRAY ? ShaderKind::GRAY
              : state.mode == DrawMode::FLAT ? ShaderKind::FLAT
                                             : ShaderKind::TEXTURED;
  Shader& shader = _data->shaders[std::size_t(kind)];
  if (!shader.program) shader = LinkShader(kind);
  glUseProgram(shader.program);
  glUniform2f(shader.pixel, 2.f / width, 2.f / height);
  if (texture) {
    const GpuImage& image = *texture->_image;
    glBindTexture(GL_TEXTURE_2D, state.halvings ? image.smaller[state.halvings - 1] : image.texture);
  }

  const DrawList::Bounds& clip = state.clip;
  if (clip == DrawList::Bounds{0, 0, float(width), float(height)}) {
    glDisable(GL_SCISSOR_TEST);
  } else {
    glEnable(GL_SCISSOR_TEST);
    glScissor(int(clip.left), int(clip.bottom), int(clip.right - clip.left), int(clip.top - clip.bottom));
  }

  glColorMask(!isMask, !isMask, !isMask, !isMask);
  if (!isMask && state.maskLevel == 0) {
    glDisable(GL_STENCIL_TEST);
    return;
  }
  // A mask raises the pixels at its own level by one. Each is raised only once, however often the mask's shapes
  // overlap.
  bool isLowered = state.stencil == DrawList::Stencil::LOWER;
  glEnable(GL_STENCIL_TEST);
  glStencilFunc(GL_EQUAL, state.maskLevel + isLowered, 0xFF);
  glStencilOp(GL_KEEP, GL_KEEP, !isMask ? GL_KEEP : isLowered ? GL_DECR : GL_INCR);
}

void Renderer::Upload(Texture& texture) {
  bool isUndecoded = _data->undecoded && texture._image == _data->undecoded->_image;
  bool isNew =
      !texture._image || texture._image->leftovers != _data->leftovers || (isUndecoded && !texture._pixels.empty());
  if (!isNew && texture._changedFrom >= texture._changedTo) return;
  if (texture._pixelKind == Texture::PixelKind::COLOR && texture._pixels.empty()) {
    if (!_data->undecoded) Upload(*(_data->undecoded = std::make_shared<Texture>(Picture(1, 1))));
    texture._image = _data->undecoded->_image;
    texture._changedFrom = texture._changedTo = 0;
    return;
  }
  bool isCoverage = texture._pixelKind == Texture::PixelKind::COVERAGE;
  bool isTarget = texture._pixelKind == Texture::PixelKind::TARGET;
  glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
  if (isNew) {
    texture._image = std::make_shared<GpuImage>(_data->leftovers);
    glGenTextures(1, &texture._image->texture);
    glBindTexture(GL_TEXTURE_2D, texture._image->texture);
    AllocateImage(texture._width, texture._height, isCoverage,
                  isCoverage || texture._pixels.empty() ? nullptr : texture._pixels.data());
    int filter = texture._filter == TextureFilter::NEAREST ? GL_NEAREST : GL_LINEAR;
    int wrap = texture._wrap == TextureWrap::REPEAT ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    bool hasMipmaps = texture._filter == TextureFilter::MIPMAP;
    SetSampling(filter, wrap);
    if (hasMipmaps) {
      SendMipmaps(texture._width, texture._height, texture._pixels);
      glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
    }
    if (isCoverage) {  // it reads as white with this alpha, so glyphs need no shader of their own
      const int all[] = {GL_RED, GL_RED, GL_RED, GL_RED};
      glTexParameteriv(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_RGBA, all);
      texture._changedFrom = 0;  // sends all rows it has so far
      texture._changedTo = static_cast<int>(texture._pixels.size()) / texture._width;
    }
  }
  if (!isNew || isCoverage) {
    glBindTexture(GL_TEXTURE_2D, texture._image->texture);
    std::size_t row = std::size_t(texture._width) * (isCoverage ? 1 : 4);
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, texture._changedFrom, texture._width,
                    texture._changedTo - texture._changedFrom, isCoverage ? GL_RED : GL_RGBA, GL_UNSIGNED_BYTE,
                    texture._pixels.data() + texture._changedFrom * row);
    auto& smaller = texture._image->smaller;  // they will be made again
    glDeleteTextures(int(smaller.size()), smaller.data());
    smaller = {};
  }
  texture._changedFrom = texture._changedTo = 0;
  if (!isCoverage) std::vector<std::uint8_t>().swap(texture._pixels);
  if (isTarget) MakeFramebuffer(texture);
}

void Renderer::MakeFramebuffer(Texture& texture) {
  GpuImage& image = *texture._image;
  glGenFramebuffers(1, &image.framebuffer);
  glGenRenderbuffers(1, &image.stencil);
  glBindRenderbuffer(GL_RENDERBUFFER, image.stencil);
  glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8, texture._width, texture._height);
  glBindFramebuffer(GL_FRAMEBUFFER, image.framebuffer);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, image.texture, 0);
  glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, image.stencil);
  glDisable(GL_SCISSOR_TEST);
  glClearColor(0, 0, 0, 0);
  glClear(GL_COLOR_BUFFER_BIT);
}

void Renderer::FreeLeftovers() {
  GpuLeftovers& leftovers = *_data->leftovers;
  std::lock_guard guard(leftovers.lock);
  auto free = [](auto& names, auto remove) {
    if (!names.empty()) remove(int(names.size()), names.data());
    names.clear();
  };
  free(leftovers.textures, [](int count, const unsigned* names) { glDeleteTextures(count, names); });
  free(leftovers.buffers, [](int count, const unsigned* names) { glDeleteBuffers(count, names); });
  free(leftovers.framebuffers, [](int count, const unsigned* names) { glDeleteFramebuffers(count, names); });
  free(leftovers.renderbuffers, [](int count, const unsigned* names) { glDeleteRenderbuffers(count, names); });
}

}  // namespace velden
