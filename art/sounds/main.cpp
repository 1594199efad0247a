// make_sounds OUT KEPT: writes every piece of music, effect and voice.
// make_sounds --chart PICTURE.png FILE.ogg...: draws and measures them.
// make_sounds --judge FILE.wav...: fails if anything that the game recorded is too loud or too soft.
#include <unistd.h>

#include <future>
#include <optional>
#include <set>

#include "band/band.h"
#include "band/effect.h"
#include "band/ogg.h"
#include "chart.h"

namespace sounds {
namespace {

namespace fs = std::filesystem;

const fs::path Home = "art/sounds";

// For the encoder. Below 0 it uses longer blocks: files are a third smaller than at .1, and just as good up to 4 kHz.
constexpr float MusicQuality = -0.01f, EffectQuality = 0.4f;

std::set<fs::path> FilesIn(const fs::path& folder) { return {fs::directory_iterator(folder), {}}; }

class Workshop {
 public:
  Workshop(const fs::path& out, fs::path kept) : _out(out / "Sound/clips"), _kept(std::move(kept)) {
    _version = std::to_string(MusicQuality) + std::to_string(EffectQuality);
    for (const fs::path& source : FilesIn(Home / "band")) _version += ReadFile(source);
  }

  void MakeAll() {
    for (const fs::path& path : FilesIn(Home / "scores")) {
      Make("music/" + path.stem().string(), ReadScore(path), [this](const std::string& text) {
        Score score(text);
        if (!_band) _band.emplace();
        return _band->Play(score);
      });
    }
    std::string effects = ReadFile(Home / "effects.txt");
    for (std::size_t at = effects.find("\nclip "), next; at != std::string::npos; at = next) {
      next = effects.find("\nclip ", at + 1);
      std::string text = effects.substr(at + 1, next - at - 1);
      Make(Split(text, ' ').at(1), text, Synthesize);
    }
    for (auto& encoding : _encodings) encoding.get();
  }

 private:
  // A clip is kept under the digest of its text and of the code that plays and encodes it. It is encoded while the next
  // one is played.
  void Make(const std::string& name, const std::string& text, const std::function<Sound(const std::string&)>& play) {
    fs::path kept = _kept / std::to_string(std::hash<std::string>()(_version + text)), made = _out / (name + ".ogg");
    if (fs::exists(kept)) return WriteFile(made, ReadFile(kept));
    try {
      _encodings.push_back(std::async(std::launch::async, Encode, play(text), made, kept));
    } catch (const std::exception& error) {
      throw std::runtime_error(name + ": " + error.what());
    }
  }

  static void Encode(Sound sound, const fs::path& made, const fs::path& kept) {
    bool isMusic = sound.channels.size() > 1;
    OggStream stream(1);
    stream.AddVorbis(sound, isMusic ? MusicQuality : EffectQuality);
    std::string bytes = OggStream::FileOf({&stream});
    WriteFile(made, bytes);
    fs::path fresh = kept.string() + "." + std::to_string(getpid());  // another checkout may be reading
    WriteFile(fresh, bytes);
    fs::rename(fresh, kept);
  }

  fs::path _out, _kept;
  std::string _version;
  std::optional<Band> _band;
  std::vector<std::future<void>> _encodings;
};

}  // namespace
}  // namespace sounds

int main(int count, char** arguments) try {
  sounds::Words words(arguments + 1, arguments + count);
  if (words.size() > 2 && words[0] == "--chart")
    sounds::DrawChart(words[1], {words.begin() + 2, words.end()});
  else if (words.size() > 1 && words[0] == "--judge")
    return sounds::CheckLoudness({words.begin() + 1, words.end()}) ? 0 : 1;
  else if (words.size() == 2)
    sounds::Workshop(words[0], words[1]).MakeAll();
  else
    throw std::runtime_error("make_sounds OUT KEPT, or make_sounds --chart PICTURE FILE...");
} catch (const std::exception& error) {
  std::fprintf(stderr, "%s\n", error.what());
  return 1;
}
