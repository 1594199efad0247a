#include "frame/resources/message.h"

#include <gmock/gmock.h>

#include "engine/testing/stage.h"
#include "engine/ui/canvas.h"

namespace velden {
namespace {

using testing::IsEmpty;
using SHEET = Message::SHEET;

TEST(MessageTest, EveryKeyHasItsText) {
  Stage stage;
  Canvas* owner = stage.canvas->Get<Canvas>();
  owner->StartTask(Message::LoadSheets(owner));
  stage.Step(5);
  for (Member sheet : MembersOf<SHEET>()) {
    if (sheet.name == "MAX") continue;
    for (Member key : Message::KeysOf(static_cast<SHEET>(sheet.value)))
      if (key.name != "MAX") Message::Get(static_cast<SHEET>(sheet.value), key.name);
  }
  EXPECT_THAT(stage.Logged(LogKind::ERROR), IsEmpty());
  EXPECT_EQ(Message::Get(SHEET::COMMON, Message::COMMON_MSG::REMAINING_TURN, 5), String("残り5ターン"));
  EXPECT_EQ(Message::Get(SHEET::COMMON, "SEPARATE_PARAM2", 1.5f, "{0}"), String("1.5/{0}"));
}

TEST(MessageTest, WhatIsMissingIsEmptyAndSaysSo) {
  Stage stage;
  auto expectNothing = [&](SHEET sheet, const char* logged) {
    EXPECT_EQ(Message::Get(sheet, "NOTHING", 5), String(""));
    stage.ExpectLog(LogKind::ERROR, logged);
  };
  expectNothing(SHEET::COMMON, "COMMON:NOTHINGのメッセージが存在しません。\n");  // not loaded yet
  Message::SetMessageAsset(SHEET::COMMON, nullptr);
  stage.ExpectLog(LogKind::ERROR, "COMMONのMessageAssetが存在しません。\n");
  expectNothing(SHEET::COMMON, "COMMON:NOTHING");
  auto asset = New<MessageAsset>();
  asset->SetTexts({{"NOTHING", "なし"}});
  Message::SetMessageAsset(SHEET::COMMON, asset);
  Message::SetMessageAsset(SHEET::MAX, asset);
  EXPECT_EQ(Message::Get(SHEET::COMMON, "NOTHING"), String("なし"));
  expectNothing(SHEET::MAX, "MAX:NOTHING");
  EXPECT_EQ(MessageAsset::PathOfSheet(SHEET::INFO_BEFORE_DAMAGE_ACTIVE_SKIL_EFC),
            String("message/jpn/INFO_BEFORE_DAMAGE_ACTIVE_SKIL_EFC_msg"));
}

}  // namespace
}  // namespace velden
