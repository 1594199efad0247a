#include "tools/editor/script_preview.h"

#include <gmock/gmock.h>

#include "engine/testing/stage.h"
#include "tools/editor/edited_script.h"

namespace velden {
namespace {

TEST(ScriptPreview, TheRowsBeforeTheFirstOnlySetTheScene) {
  ScriptDocument document;
  auto from = [&](int row) { return BodyFrom(document.rows(), row); };
  document.OpenBody("<fadeIn, #000000, 1.0, 0, 1>text<wait, 5><bgEffectStart, rain, 0><touch>\nhere<touch>");
  EXPECT_EQ(from(0), document.ExportBody());
  EXPECT_EQ(from(5), "<fadeIn, #000000, 1.0, 0, 0><bgEffectStart, rain, 0>\nhere<touch>");

  document.OpenBody("<bg, port, 1, 2.0><bgColor, 黒色, 1><2dImageIn, a, 1, 1><2dImageOut, 2, 1><charaPose, 0, 3>");
  EXPECT_EQ(from(5), "<bg, port, 0, 2.0><bgColor, 黒色, 0><2dImageIn, a, 0, 1><2dImageOut, 0, 1><charaPose, 0, 3>");

  document.OpenBody(
      "<bg, a><charaIn, aoi, 0><charaFace, 0, 1><charaFace, 1, 1><charaIn, mio, 1><charaFace, 0, 2><bg, b>"
      "<bgEffectStart, rain, 0><bgEffectStart, snow, 0><charaOut, 1><monsterIn, homura(敵), 1><touch>");
  EXPECT_EQ(from(11),
            "<charaIn, aoi, 0, 0, 0, 0><charaFace, 1, 1><charaFace, 0, 2><bg, b><bgEffectStart, rain, 0>"
            "<bgEffectStart, snow, 0><monsterIn, homura(敵), 1, 0, 0, 0><touch>");

  document.OpenBody("<charaVibrate, 0, 1><charaVibrate, 1, 1><charaVibrate, 0, 0><touch>");
  EXPECT_EQ(from(3), "<charaVibrate, 1, 1, 1, 0><touch>") << "only who still trembles";

  // Of the earlier speeches, only the last one's window is open, and only if the preview continues in it.
  document.OpenBody("<talkHeader, a>one<touch><talkHeader, b>two<touch>three<touch><talkHeader, c>four<talkHeaderOff>");
  EXPECT_EQ(from(5), "<talkHeader, b><touch>three<touch><talkHeader, c>four<talkHeaderOff>");
  EXPECT_EQ(from(8), "<talkHeader, c>four<talkHeaderOff>");

  // A label's rows are only played by whoever jumps there.
  document.OpenBody("<label, a>one</label><label, b>two<light, 1><touch>three</label>four");
  EXPECT_EQ(from(7), "<label, a>one</label><goto, b><label, b><light, 1>three</label>four");
  EXPECT_EQ(from(9), "<label, a>one</label><label, b>two<light, 1><touch>three</label>four");
  EXPECT_EQ(from(3), from(4)) << "from the label itself";
}

TEST(ScriptPreview, FaultsNameTheirRowsInTheWritersWords) {
  Stage stage;
  EditedScript script;
  script.Open("<touch>\n<prologue, a\nb>text\n<goto, nowhere><charaIn, nobody, 0><touch><none>");
  RowFaults faults = FaultsOf(script);
  EXPECT_EQ(faults.firstRow, 3);
  EXPECT_THAT(faults.message.str(), testing::AllOf(testing::HasSubstr("\n3行 : ラベル「nowhere」がありません"),
                                                   testing::HasSubstr("\n4行 : ライダー「nobody」はいません"),
                                                   testing::HasSubstr("\n6行 : ")));
  script.Open("<bg, , 0><title><wait, abc><charaPose, 1, 2>");
  EXPECT_THAT(FaultsOf(script).message.str(), testing::AllOf(testing::HasSubstr("何も選ばれていません"),
                                                             testing::HasSubstr("\n1行 : タイトルが入力されていません"),
                                                             testing::HasSubstr("\n2行 : 「abc」は数字ではありません"),
                                                             testing::HasSubstr("\n3行 : 右にはだれも立っていません")));
  script.Open("<touch>");
  EXPECT_EQ(FaultsOf(script).message, "");
}

TEST(ScriptPreview, OnlyWhatMeansSomethingElseCountsAsChanged) {
  auto changes = [](const char* after) {
    return ChangedPieces("<header><camera, 1></header>a<wait, 1.0>b<touch>", after);
  };
  EXPECT_THAT(changes("<header></header>a<wait,1.0>b<touch>"), testing::IsEmpty());
  EXPECT_THAT(changes("a<wait, 2>b<touch>"), testing::ElementsAre(1));
  EXPECT_THAT(changes("a<wait, 1.0>c"), testing::ElementsAre(1, 2));
}

}  // namespace
}  // namespace velden
