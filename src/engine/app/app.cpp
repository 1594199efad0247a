#include "engine/app/app.h"

#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <fstream>

#include "engine/app/clock_watch.h"
#include "engine/app/hurry.h"
#include "engine/app/kept_window_size.h"
#include "engine/app/scripted_steps.h"
#include "engine/assets/content.h"
#include "engine/audio/audio_system.h"
#include "engine/draw/app_window.h"
#include "engine/draw/picture.h"
#include "engine/draw/picture_size.h"
#include "engine/draw/renderer.h"
#include "engine/motion/screen_painter.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/platform/allocator.h"
#include "engine/platform/platform.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input/text_input.h"
#include "engine/ui/input_dispatcher.h"
#include "engine/web/arrivals.h"

namespace velden {
namespace {

using FrameClock = std::chrono::steady_clock;

void SavePicture(const Picture& picture, const String& path) {
  std::vector<std::uint8_t> bytes = picture.EncodePng();
  std::ofstream out(path.str(), std::ios::binary);
  out.write(reinterpret_cast<const char*>(bytes.data()), static_cast<std::streamsize>(bytes.size()));
  if (!out.flush()) throw std::runtime_error("can't write " + path.str());
}

// VELDEN_WINDOW=540x1200 shows the app as on a phone with other proportions.
const char* RequestedSize() { return std::getenv("VELDEN_WINDOW"); }

WindowSettings WindowFor(const AppSettings& settings) {
  WindowSettings window{.title = settings.title};
  if (const char* asked = RequestedSize()) {
    std::sscanf(asked, "%4dx%4d", &window.width, &window.height);
  } else if (auto kept = KeptWindowSize::Load()) {
    window.width = kept->width;
    window.height = kept->height;
    window.isPlayersSize = true;
  } else {
    window.grows = true;
  }
  return window;
}

void ShowIcon(AppWindow& window, const std::string& path) {
  if (auto picture = Picture::Decode(Content::Read(path).value_or(""))) window.SetIcon(*picture);
}

int RunFrames(const AppSettings& settings) {
  AvoidPageFaults();
  warnsOfDecodingInFrames = true;
  AppWindow window(WindowFor(settings));
  ShowIcon(window, settings.icon);
  Renderer renderer;
  ScreenPainter painter(renderer);
  World world;
  world.startedAt = ClockWatch::UnixMilliseconds();
  world.random.Seed(static_cast<std::uint32_t>(world.startedAt));  // other random numbers at each start
  Interface::SetScreenSize(window.Width(), window.Height());
  TextInput::Connect(&window);
  AudioSystem::OpenDevice();
  Platform& platform = Platform::Current();
  platform.device.graphics = renderer.DeviceName();
  platform.desktop = {
      .openPage = OpenInBrowser,
      .clipboardText = [&window]() -> String { return window.ClipboardText(); },
      .setClipboardText = [&window](const String& text) { window.SetClipboardText(text.str()); },
      .resizeWindow = [&window](int width, int height) { window.Resize(width, height); },
      .keepWindowSize = [&window]() -> Action<> {
        return [&window, size = window.Size()] { window.Resize(size.width, size.height, /*isPlayersSize=*/true); };
      },
      .showDocument =
          [&](const String& name) {
            window.SetTitle(name.IsNullOrEmpty() ? settings.title : name.str() + " - " + settings.title);
          },
  };
  Templates::ProvideScenes(world);
  settings.begin(world);
  Ptr<ScriptedSteps> steps = ScriptedSteps::FromEnvironment();
  if (!steps && !window.HasScreen()) throw std::runtime_error("there is no screen to play on");

  ClockWatch clock;
  for (auto last = FrameClock::now();;) {
    clock.SetWorldDate();
    FrameInput input = window.Poll();
    if (input.asksToClose && (!platform.mayClose || platform.mayClose())) break;
    if (steps) steps->AddInputTo(input);
    Interface::SetScreenSize(window.Width(), window.Height());
    Input::Feed(input);

    auto now = FrameClock::now();
    world.Frame(std::chrono::duration<double>(now - std::exchange(last, now)).count());

    String picturePath = steps ? steps->TakePicturePath() : nullptr;
    if (picturePath.IsNull() && Hurry::WaitInsteadOfDrawing(window.SecondsToNextPicture())) {
      Interface::LayOut();
    } else if (picturePath.IsNull() && window.IsMinimized()) {
      Interface::LayOut();
      window.WaitWithoutPicture(world.targetFrameRate, RestBetweenFrames);
    } else {
      painter.Draw(window.Width(), window.Height());
      if (!picturePath.IsNull()) SavePicture(renderer.ReadPicture(window.Width(), window.Height()), picturePath);
      window.Present(world.targetFrameRate, RestBetweenFrames);
    }
    window.KeepScreenOn(platform.stayAwakeCount > 0);
    if (platform.hasQuit || (steps && steps->IsOver())) break;
  }
  if (auto size = window.SizeSetByPlayer(); size && !RequestedSize()) KeptWindowSize::Save(*size);
  return steps && steps->HasFailed();
}

}  // namespace

int RunApp(const AppSettings& settings) {
  try {
    return RunFrames(settings);
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s: %s\n", settings.title.c_str(), error.what());
    return 1;
  }
}

}  // namespace velden
