// Pictures of models and effects, without a display: scripts/look OUT.png THING... [OPTION=VALUE...]
//
// A THING is a template's or model's path, any FILE.glb, or an assembled figure (figures.h). What follows it applies to
// it:
//   at=1,0,2  turn=30  scale=2  alpha=0.5  clip=FOLDER/FILE#wait  on=_j100 (hangs on that bone of the thing before)
// For the whole picture:
//   size=360x480  frames=8  seconds=1.6  from=0.1   a strip of frames, evenly spread
//   eye=0,1,5  aim=0,1,0  fov=30                    else the camera looks at the front of everything
//   rows=0  each=1                                  a row for every EACH things; the first ROWS are in every row
//   back=#405060  profile=PATH  outline=PATH  smooth=0
#include <cstdio>
#include <fstream>
#include <map>
#include <nlohmann/json.hpp>

#include "engine/assets/asset.h"
#include "engine/assets/shipped.h"
#include "engine/draw/app_window.h"
#include "engine/draw/picture.h"
#include "engine/draw/renderer.h"
#include "engine/draw/texture.h"
#include "engine/motion/camera.h"
#include "engine/motion/pose_mixer.h"
#include "engine/motion/screen_painter.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/space/gpu/space_painter.h"
#include "engine/space/mesh_renderer.h"
#include "engine/space/model_asset.h"
#include "engine/space/post_processing.h"
#include "engine/space/skinned_mesh_renderer.h"
#include "models/character/model_fade.h"
#include "models/render/stencil_outline_filter.h"
#include "sandbox/look/figures.h"

namespace velden {
namespace {

struct Options : std::map<std::string, std::string> {
  std::string Text(const char* name, const char* otherwise = "") const { return contains(name) ? at(name) : otherwise; }
  float Number(const char* name, float otherwise) const { return contains(name) ? std::stof(at(name)) : otherwise; }
  Vector3 Point(const char* name, Vector3 point) const {
    std::sscanf(Text(name).c_str(), "%f,%f,%f", &point.x, &point.y, &point.z);
    return point;
  }
};

struct Thing {
  std::string path;
  Options options;
};

GameObject& CreateThing(const Thing& thing, GameObject& parent) {
  TemplateFile file{thing.path, {}};
  if (std::ifstream in(thing.path, std::ios::binary); in && thing.path.ends_with(".glb"))
    file = TemplateOfModel({"model", "glb", thing.path, {std::istreambuf_iterator<char>(in), {}}});
  GameObject* figure = AssembleFigure(thing.path, thing.options);
  GameObject& object = figure ? *figure : *Templates::Create(file);
  object.SetParent(&parent);
  object.transform.SetPosition(thing.options.Point("at", {}));
  if (!figure || thing.options.contains("turn"))
    object.transform.rotation = Quaternion::FromEuler({0, thing.options.Number("turn", 0), 0});
  object.transform.scale = object.transform.scale * thing.options.Number("scale", 1);
  if (thing.options.contains("alpha")) {
    auto* fader = object.Add<ModelFade>();
    fader->Setup(object.GetInChildren<SkinnedMeshRenderer>(/*inactiveToo=*/true),
                 object.GetInChildren<MeshRenderer>(/*inactiveToo=*/true));
    fader->SetInsideHidden(true);
    fader->SetAlpha(thing.options.Number("alpha", 1));
  }
  return object;
}

void AimCamera(Camera& camera, const Options& options) {
  Bounds all;
  for (const SpaceRenderer* renderer : SpaceRenderer::All()) all.Add(renderer->WorldBounds());
  if (all.IsEmpty()) all = {{-1.2f, -1, -1}, {1.2f, 1.6f, 1}};
  Vector2 view = camera.HalfViewAt(1);
  Vector3 half = all.Extents(), aim = options.Point("aim", all.Center());
  float distance = 1.15f * std::max(half.x / view.x, half.y / view.y) + half.z;
  Vector3 eye = options.Point("eye", aim + Vector3{0, 0.2f, 1} * distance), forward = Normalized(aim - eye);
  camera.transform().SetPosition(eye);
  camera.transform().rotation =
      Quaternion::FromEuler({ToDegrees(-std::asin(forward.y)), ToDegrees(std::atan2(forward.x, forward.z)), 0});
}

class Studio {
 public:
  Studio(const Options& options, int rows) : _options(options), _frames(static_cast<int>(options.Number("frames", 1))) {
    std::sscanf(options.Text("size").c_str(), "%dx%d", &_width, &_height);
    sheet = Picture(_width * _frames, _height * rows);
    _painter.Space().hasSmoothEdgesAndBloom = options.Number("smooth", 1) != 0;
    _camera.targetTexture = std::make_shared<RenderTarget>(_width, _height);
    _camera.fieldOfView = options.Number("fov", 30);
    ReadSetting(Json(options.Text("back", "#7f9bb3")), _camera.backgroundColor.value);
    if (options.contains("profile"))
      _camera.gameObject().Add<PostProcessingBehaviour>()->profile =
          Shipped::Load<PostProcessingProfile>(options.Text("profile"));
    if (options.contains("outline"))
      _camera.gameObject().Add<StencilOutlineFilter>()->profile =
          Shipped::Load<StencilOutlineProfile>(options.Text("outline"));
  }

  void CaptureRow(std::span<const Thing> things, int row) {
    GameObject& set = *_world.New("Set");
    std::vector<std::pair<Ref<PoseLayer>, float>> poses;  // with their clips' lengths
    GameObject* previous = &set;
    for (const Thing& thing : things) {
      GameObject* bone = thing.options.contains("on") ? previous->FindDeep(thing.options.Text("on")) : nullptr;
      GameObject& object = CreateThing(thing, bone ? *bone : set);
      if (thing.path.find(':') != thing.path.npos) StartFigure(object, thing.options, previous);
      if (thing.options.contains("place"))
        PlaceEffect(object, thing.options, *previous);
      else if (!bone)
        previous = &object;
      if (auto clip = thing.options.contains("clip") ? MotionClip::Load(thing.options.Text("clip")) : nullptr)
        poses.emplace_back(PoseMixer::AddLayer(object, clip, 0), clip->length);
    }
    AimCamera(_camera, _options);

    float seconds = _options.Number("seconds", poses.empty() ? 1 : poses.front().second), now = 0;
    for (int frame = 0; frame < _frames; ++frame) {
      float due = _options.Number("from", 0) + seconds * static_cast<float>(frame) / static_cast<float>(_frames);
      do {
        float step = std::min(due - now, 1.f / 60);
        now += step;
        for (auto& [pose, length] : poses) *pose = {.time = std::min(now, length), .weight = 1};
        _world.Frame(step);
      } while (now < due - 1e-4f);
      CaptureFrame(frame, row);
    }
    set.Destroy();
    _world.Frame(0);
  }

  Picture sheet;

 private:
  void CaptureFrame(int column, int row) {
    _camera.Render();
    Picture picture = _renderer.ReadPicture(_width, _height, _camera.targetTexture.get());
    for (int y = 0; y < _height; ++y)
      std::copy_n(picture.At(0, y), _width * 4, sheet.At(column * _width, row * _height + y));
  }

  const Options& _options;
  int _width = 360, _height = 480, _frames;
  AppWindow _window{{.title = "look", .width = 16, .height = 16}};
  Renderer _renderer;
  ScreenPainter _painter{_renderer};
  World _world;
  Camera& _camera = *_world.Create<Camera>("Main Camera");
};

void MakePicture(const char* out, std::span<char*> words) {
  Options all;
  std::vector<Thing> things;
  for (std::string word : words) {
    std::size_t sign = word.find('=');
    if (sign == word.npos) {
      things.push_back({word, {}});
      continue;
    }
    all[word.substr(0, sign)] = word.substr(sign + 1);
    if (!things.empty()) things.back().options[word.substr(0, sign)] = word.substr(sign + 1);
  }
  auto common = std::min(static_cast<std::size_t>(all.Number("rows", INT16_MAX)), things.size());
  auto each = static_cast<std::size_t>(std::max(all.Number("each", 1), 1.f));
  std::size_t rows = std::max<std::size_t>((things.size() - common) / each, 1);
  Studio studio(all, static_cast<int>(rows));
  for (std::size_t row = 0; row < rows; ++row) {
    std::vector<Thing> shown(things.begin(), things.begin() + static_cast<std::ptrdiff_t>(common));
    for (std::size_t i = common + row * each; i < things.size() && shown.size() < common + each; ++i)
      shown.push_back(things[i]);
    studio.CaptureRow(shown, static_cast<int>(row));
  }
  std::vector<std::uint8_t> png = studio.sheet.EncodePng();
  if (!std::ofstream(out, std::ios::binary).write(reinterpret_cast<char*>(png.data()), std::ssize(png)))
    throw std::runtime_error(std::string("can't write ") + out);
}

}  // namespace
}  // namespace velden

int main(int count, char** words) {
  setenv("SDL_VIDEODRIVER", "offscreen", 1);
  try {
    if (count < 3) throw std::runtime_error("OUT.png THING... [OPTION=VALUE...]: see sandbox/look/main.cpp");
    velden::MakePicture(words[1], {words + 2, words + count});
    return 0;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "look: %s\n", error.what());
    return 1;
  }
}
