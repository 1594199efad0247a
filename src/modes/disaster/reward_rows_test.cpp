#include <gtest/gtest.h>

#include "api/quest/events.h"
#include "api/shared/item.h"
#include "modes/disaster/disaster_band.h"
#include "modes/disaster/point_rewards_modal.h"

namespace velden {
namespace {

using enum DisasterRewardType;

std::string Shown(const DisasterRewards& rows) {
  std::string text;
  for (auto& row : rows)
    text += Format("{0}{1}/{2}{3} ", row->Type == REPEATED ? "loop" : "", row->PointValue, row->PointValueMax,
                   row->IsReceived ? "!" : "")
                .str();
  return text;
}

const auto NoItems = Array<Ref<CommonAllItem>>::Empty();

CommonEventDisasterInfo EventOf(std::initializer_list<std::uint32_t> steps, std::uint32_t loop) {
  auto rewards = List<Ref<CommonEventAccumulatePointRewardContent>>::Empty();
  for (std::uint32_t points : steps) rewards.Add(New<CommonEventAccumulatePointRewardContent>(points, NoItems));
  return {.PointLimitThresholdArray = {100u, 200u},
          .AccumulatePointRewardListArray = rewards.ToArray(),
          .LoopPointRewardInfo = New<CommonEventLoopPointRewardContent>(loop, NoItems)};
}

TEST(DisasterRewardRows, AReceiptHasARowForEachReward) {
  CommonEventDisasterInfo event = EventOf({100, 300}, 50);
  EXPECT_EQ(Shown(ReceivedRewards(event, {.AccumulateReceiveListArray = {100u, 300u, 7u}, .LoopReceiveCount = 2})),
            "100/300! 300/300! loop50/300! loop50/300! ");
  EXPECT_EQ(ReceivedRewards(event, {.AccumulateReceiveListArray = Array<std::uint32_t>::Empty()}).Count(), 0);
  EXPECT_EQ(ReceivedRewards(event, {Array<std::uint32_t>::Empty(), 4'000'000'000}).Count(), 1000);
  EXPECT_EQ(ReceivedRewards(EventOf({}, 50), {{100u}, 1}).Count(), 1);
}

TEST(DisasterRewardRows, WhatALostAnswerToldComesWithTheNext) {
  CommonEventDisasterInfo event = EventOf({100, 300}, 50);
  const struct {
    std::uint32_t before, now;
    OutputEventDisasterPointRewardReceive answer;
    const char* rows;
  } cases[] = {
      {0, 120, {Array<std::uint32_t>::Empty(), 0}, "100/300! "},
      {100, 299, {Array<std::uint32_t>::Empty(), 0}, ""},
      {99, 300, {{300u}, 0}, "100/300! 300/300! "},
      {0, 300, {{100u, 300u}, 0}, "100/300! 300/300! "},
      {349, 400, {Array<std::uint32_t>::Empty(), 1}, "loop50/300! loop50/300! "},
      {3000, 20, {Array<std::uint32_t>::Empty(), 0}, ""},  // the event has begun anew
  };
  for (auto [before, now, answer, rows] : cases) {
    AddLostRewards(answer, event, before, now);
    EXPECT_EQ(Shown(ReceivedRewards(event, answer)), rows) << before << " " << now;
  }
}

TEST(DisasterRewardRows, AllRewardsComeFromTheHighestDown) {
  using Step = CommonEventDisasterAccumulatePointRewardContent;
  OutputEventDisasterRewardInfo answer{{New<Step>(100u, NoItems, true), New<Step>(300u, NoItems)},
                                       New<CommonEventDisasterLoopPointRewardContent>(50u, NoItems)};
  EXPECT_EQ(Shown(AllRewards(answer)), "loop50/300 300/300 100/300! ");
  answer.PointLoopRewardInfo->PointValue = 0;  // nothing is repeated
  EXPECT_EQ(Shown(AllRewards(answer)), "300/300 100/300! ");
}

TEST(DisasterGauge, FillsOnceAndThenForEachRepeatedReward) {
  const struct {
    std::uint32_t points, loop;
    float share;
    std::uint64_t goal;
    std::uint32_t color;
  } cases[] = {{0, 50, 0, 300, 0x0098FF},
               {100, 50, 1 / 3.f, 300, 0x0098FF},
               {200, 50, 2 / 3.f, 300, 0x00EE80},
               {299, 50, 299 / 300.f, 300, 0xFFCB00},
               {300, 50, 0, 350, 0xFF99C7},
               {405, 50, 0.1f, 450, 0xFF99C7},
               {4'000'000'000, 1, 0, 4'000'000'001, 0xFF99C7},
               {500, 0, 1, 300, 0xFF99C7}};
  for (auto& [points, loop, share, goal, color] : cases) {
    DisasterBand band = DisasterBand::WholeTrack(EventOf({100, 300}, loop), points);
    EXPECT_FLOAT_EQ(band.FractionAt(static_cast<float>(band.end)), share) << points;
    EXPECT_EQ(band.upper, goal) << points;
    EXPECT_EQ(band.color, color) << points;
  }
  EXPECT_EQ(DisasterBand::WholeTrack(EventOf({}, 0), 0).upper, 0u);
}

}  // namespace
}  // namespace velden
