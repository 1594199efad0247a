// Films: the game's opening, whole and damaged.
#include <gmock/gmock.h>

#include "engine/assets/content.h"
#include "engine/audio/audio_system.h"
#include "engine/platform/worker.h"
#include "engine/testing/listening.h"
#include "engine/testing/ogg_pages.h"
#include "engine/testing/stage.h"
#include "engine/video/theora_reader.h"
#include "engine/video/video_player.h"

namespace velden {
namespace {

std::string Opening() { return Content::Read("movie/opmovie.ogv").value(); }
auto Shared(std::string bytes) { return std::make_shared<const std::string>(std::move(bytes)); }

// The opening with these bytes changed in its first header.
std::string OpeningWith(std::size_t place, std::string_view other) {
  std::string bytes = Opening();
  bytes.replace(bytes.find("\x80theora") + place, other.size(), other);
  MendChecksums(bytes);
  return bytes;
}

TEST(TheoraReaderTest, PicturesHaveTheirColorsAndStandUpright) {
  TheoraReader reader(Shared(Opening()));
  std::vector<std::uint8_t> valley = reader.Read(static_cast<int>(7 * reader.picturesPerSecond));
  ASSERT_EQ(valley.size(), reader.width * reader.height * 4);
  const std::uint8_t *grass = &valley[reader.width * 80 * 4], *sky = &valley[valley.size() - 4];
  EXPECT_GT(grass[1], grass[0] + 40);
  EXPECT_GT(grass[1], grass[2]);
  EXPECT_NEAR(sky[0], 0x22, 8);
  EXPECT_NEAR(sky[1], 0x70, 8);
  EXPECT_NEAR(sky[2], 0xCF, 8);
}

TEST(TheoraReaderTest, BrokenAndAbsurdFilmsAreRefused) {
  std::string whole = Opening();
  const std::pair<std::string, const char*> cases[] = {
      {"", "no Ogg Theora"},
      {EncodeOgg(Tone(440, 0.1)), "no Ogg Theora"},
      {whole.substr(0, whole.size() / 2), "cut off"},
      {std::string(whole).erase(whole.size() / 2, 100'000), "missing"},
      {OpeningWith(10, "\xff\xff\xff\xff"), "absurd"},  // its width and height
      {OpeningWith(22, "\x7f"), "speed is absurd"},
      {OpeningWith(25, "\x01"), "length is absurd"},  // one picture per second
  };
  for (auto& [bytes, reason] : cases)
    EXPECT_THAT([&] { VideoClip::FromOgg("film", Shared(bytes)); },
                testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr(reason)));
}

class VideoPlayerTest : public testing::Test {
 protected:
  void Begin(std::string bytes) {
    player.clip = VideoClip::FromOgg("film", Shared(std::move(bytes)));
    player.onPrepared.Add([](VideoPlayer& prepared) { prepared.Play(); });
    player.onEnded.Add([this](VideoPlayer&) { ++ends; });
    player.Prepare();
    Watch(2);
  }
  void Watch(int frames, double seconds = 1.0 / 60) {
    for (int i = 0; i < frames; ++i) {
      stage.Step(1, seconds);
      Worker::WaitForAll();
    }
  }

  Stage stage;
  VideoPlayer& player = *stage.world.Create<VideoPlayer>("Film");
  int ends = 0;
};

TEST_F(VideoPlayerTest, ThePicturesFollowTheSound) {
  AudioSystem::OpenLoopback();
  Begin(Opening());
  Watch(60);  // the device stands still
  EXPECT_EQ(player.ShownPicture(), 0);
  EXPECT_GT(Listen(2).Level(), 0.005);
  EXPECT_NEAR(player.Time(), 2, 0.06);
  EXPECT_NEAR(player.ShownPicture(), 2 * player.clip->picturesPerSecond, 2);
  player.trackVolumes = {0};
  Listen(0.1);
  EXPECT_LT(Listen(0.1).Level(), 1e-4);
}

TEST_F(VideoPlayerTest, SlowFramesLeavePicturesOutAndItEndsOnceAndBeginsAgain) {
  Begin(Opening());
  Watch(10, 0.2);
  EXPECT_NEAR(player.ShownPicture(), player.Time() * player.clip->picturesPerSecond, 1);
  EXPECT_GT(player.Time(), 1.7);
  player.SetTime(player.clip->length - 0.1f);
  Watch(3);
  EXPECT_EQ(ends, 0);
  Watch(10);
  EXPECT_EQ(ends, 1);
  EXPECT_FALSE(player.IsPlaying());
  player.Play();
  Watch(30);
  EXPECT_NEAR(player.ShownPicture(), player.clip->picturesPerSecond / 2, 2);
}

TEST_F(VideoPlayerTest, AFilmThatBreaksOnTheWayIsLoggedOnceAndHasEnded) {
  std::string bytes = Opening();
  std::size_t page = bytes.size() / 20;
  auto isNewPicture = [&] { return bytes[page + 5] == 0 && bytes.compare(page + 14, 4, bytes, 14, 4) == 0; };
  do page = bytes.find("OggS", page + 1);
  while (!isNewPicture());
  bytes.at(page + 27 + static_cast<std::uint8_t>(bytes[page + 26])) = '\xff';
  MendChecksums(bytes);
  Begin(bytes);
  Watch(200, 0.1);
  EXPECT_EQ(ends, 1);
  player.Play();
  Watch(1);
  EXPECT_EQ(ends, 2);
  stage.ExpectLog(LogKind::ERROR, "a picture of the film is broken");
}

}  // namespace
}  // namespace velden
