#include "frame/resources/message.h"

#include <gmock/gmock.h>

#include "engine/testing/stage.h"
#include "engine/ui/canvas.h"

namespace velden {
namespace {

using testing::IsEmpty;

TEST(MessageTest, EveryKeyHasItsText) {
  Stage stage;
  Canvas* owner = stage.canvas->Get<Canvas>();
  owner->StartTask(Message::LoadSheets(owner));
  stage.Step(5);
  for (Member sheet : MembersOf<MessageSheet>()) {
    if (sheet.name == "MAX") continue;
    for (Member key : Message::KeysOf(static_cast<MessageSheet>(sheet.value)))
      if (key.name != "MAX") Message::Get(static_cast<MessageSheet>(sheet.value), key.name);
  }
  EXPECT_THAT(stage.Logged(LogKind::ERROR), IsEmpty());
  EXPECT_EQ(Message::Get(MessageSheet::COMMON, CommonText::REMAINING_TURN, 5), String("残り5ターン"));
  EXPECT_EQ(Message::Get(MessageSheet::COMMON, "SEPARATE_PARAM2", 1.5f, "{0}"), String("1.5/{0}"));
}

TEST(MessageTest, WhatIsMissingIsEmptyAndSaysSo) {
  Stage stage;
  auto expectNothing = [&](MessageSheet sheet, const char* logged) {
    EXPECT_EQ(Message::Get(sheet, "NOTHING", 5), String(""));
    stage.ExpectLog(LogKind::ERROR, logged);
  };
  expectNothing(MessageSheet::COMMON, "COMMON:NOTHINGのメッセージが存在しません。\n");  // not loaded yet
  Message::SetMessageAsset(MessageSheet::COMMON, nullptr);
  stage.ExpectLog(LogKind::ERROR, "COMMONのMessageAssetが存在しません。\n");
  expectNothing(MessageSheet::COMMON, "COMMON:NOTHING");
  auto asset = New<MessageAsset>();
  asset->SetTexts({{"NOTHING", "なし"}});
  Message::SetMessageAsset(MessageSheet::COMMON, asset);
  Message::SetMessageAsset(MessageSheet::MAX, asset);
  EXPECT_EQ(Message::Get(MessageSheet::COMMON, "NOTHING"), String("なし"));
  expectNothing(MessageSheet::MAX, "MAX:NOTHING");
  EXPECT_EQ(MessageAsset::PathOfSheet(MessageSheet::INFO_BEFORE_DAMAGE_ACTIVE_SKIL_EFC),
            String("message/jpn/INFO_BEFORE_DAMAGE_ACTIVE_SKIL_EFC_msg"));
}

}  // namespace
}  // namespace velden
