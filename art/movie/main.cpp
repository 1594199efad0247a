// make_movie OUT KEPT: writes the opening film.
// make_movie --sheet PICTURE.png: draws a picture for each of its seconds.
#include <deque>
#include <future>

#include "art/sounds/band/band.h"
#include "art/sounds/band/effect.h"
#include "art/sounds/band/text.h"
#include "opening.h"
#include "theora.h"

namespace movie {
namespace {

sounds::Sound Soundtrack() {
  sounds::Sound sound = sounds::Band().Play(sounds::Score(sounds::ReadFile("art/movie/opening.txt")));
  sound.Add(sounds::Synthesize(sounds::ReadFile("art/movie/effects.txt")), 1);
  sound.Amplify(0);  // rounds off the peaks of both together
  return sound;
}

std::string Film() {
  constexpr int Frames = Opening::Seconds * FramesPerSecond;
  constexpr std::size_t Painters = 5;
  sounds::OggStream pictures(1), music(2);
  auto playing = std::async(std::launch::async, [&] { music.AddVorbis(Soundtrack()); });
  Opening opening;
  TheoraWriter writer(pictures);
  std::deque<std::future<Planes>> painted;
  for (int next = 0; next < Frames || !painted.empty(); painted.pop_front()) {
    for (; next < Frames && painted.size() < Painters; ++next)
      painted.push_back(
          std::async(std::launch::async, [&, next] { return Planes(opening.At(float(next) / FramesPerSecond)); }));
    writer.Add(painted.front().get(), painted.size() == 1);
  }
  playing.get();
  return sounds::OggStream::FileOf({&pictures, &music});
}

Picture Sheet() {
  constexpr int Columns = 9;
  const ivec2 tile(Width / 2, Height / 2);
  Opening opening;
  Picture sheet(tile.x * Columns, tile.y * ((Opening::Seconds + Columns - 1) / Columns));
  for (int i = 0; i < Opening::Seconds; ++i)
    sheet.Lay(opening.At(i + .5f).Halved(), tile * ivec2(i % Columns, i / Columns));
  return sheet;
}

}  // namespace
}  // namespace movie

int main(int count, char** arguments) try {
  if (count != 3) throw std::runtime_error("make_movie OUT KEPT, or make_movie --sheet PICTURE");
  if (std::string first = arguments[1]; first == "--sheet")
    sounds::WriteFile(arguments[2], movie::Sheet().Png());
  else
    sounds::WriteFile(first + "/movie/opmovie.ogv", movie::Film());
} catch (const std::exception& error) {
  std::fprintf(stderr, "%s\n", error.what());
  return 1;
}
