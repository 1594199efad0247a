// Reads long talk scripts, and runs the frames of a story's scene and of a script that jumps in a circle, without
// drawing.
#include <algorithm>
#include <cstdio>

#include "bench/processor_time.h"
#include "talk/testing/talk_stage.h"

namespace velden {
namespace {

std::string MakeScript(int lines) {
  std::string script = "<header><resources><chara,aoi></resources></header>";
  for (int line = 0; line < lines; ++line) {
    if (line % 20 == 19)
      script += Format("<label, part{0}>もう一度<touch><choice><answer, part19>はい</answer></choice></label>\n", line)
                    .view();
    else
      script +=
          "<charaFace,0,3,-1><talkHeader,アオイ,1,1,0,44,0,#FFFFFF,#CA5534,000,1,603>森で何かが起きてる。<touch>\n";
  }
  return script;
}

class TalkBench : public TalkStage {
 public:
  void TestBody() override {
    for (int lines : {10'000, 20'000, 40'000, 100'000}) {
      std::string script = MakeScript(lines);
      std::vector<double> times;
      for (int round = 0; round < 9; ++round) times.push_back(ProcessorMilliseconds([&] { ReadTalkScript(script); }));
      std::ranges::sort(times);
      std::printf("reading %d lines: %.2f ms (median); the goal is %d\n", lines, times[4], lines / 1000);
    }

    PlayFile("Talk/story/100/mainstory_000_001_0020");
    WaitForTouch();
    stage.Tap("autoButton");
    MeasureFrames("a story's scene");
    player->ReplaceRest("");
    WaitForEnd();
    Play(Header() + "<label,again><color,#ff0000><goto,again></label><goto,again>");
    MeasureFrames("jumps in a circle");
  }

 private:
  void MeasureFrames(const char* what) {
    std::vector<double> frames;
    while (frames.size() < 1800 && !player->HasStopped())
      frames.push_back(ProcessorMilliseconds([this] { stage.Step(); }));
    std::ranges::sort(frames);
    std::printf("a frame of %s: %.3f ms (median), %.3f ms (99th percentile); the goal is 2\n", what,
                frames[frames.size() / 2], frames[frames.size() * 99 / 100]);
  }
};

}  // namespace
}  // namespace velden

int main() { velden::TalkBench().TestBody(); }
