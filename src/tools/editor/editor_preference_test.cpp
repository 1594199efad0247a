#include "tools/editor/editor_preference.h"

#include <gtest/gtest.h>

#include "engine/platform/platform.h"
#include "engine/testing/stage.h"
#include "engine/testing/temporary_home.h"

namespace velden {
namespace {

TEST(EditorPreference, IsReadLineByLineAndWhatIsBrokenKeepsItsDefault) {
  EditorPreference read;
  read.ReadLines(
      "screenX=-800\r\nscreenY=0\nScreenX=300\npreviewX=99999999999\nwaitTime=x\nautoSpeed=2.5\r\nuseShortCut=yes\n"
      "viewLineNumber= true\r\nno line\nTagColorWait=#112233FF=a");
  EXPECT_EQ(read.WriteLines(),
            "screenX=800\nscreenY=200\npreviewX=8192\npreviewY=1920\nwaitTime=1.5\nautoSpeed=2.5\n"
            "viewLineNumber=True\nuseShortCut=False\nuseDefaultSpse=False\nbackGroundColor=#B4B4B4FF\n"
            "mainEditorColor=#00000080\ncategoryActiveColor=#FFFF00DC\ncategoryInactiveColor=#000000DC\n"
            "TagColorWait=#112233FF\nTagColorText=#FFFFFFFF\nTagColorStandard=#566196FF\nTagColorSound=#FFFFFFFF\n");
}

TEST(EditorPreference, IsKeptInTheWritersOwnFile) {
  Stage stage;
  TemporaryHome home;
  EditorPreference changed = EditorPreference::Load();
  changed.useShortCut = !changed.useShortCut;
  ASSERT_TRUE(changed.Save());
  EXPECT_EQ(EditorPreference::Load().WriteLines(), changed.WriteLines());
  Platform::Current().paths.persistent = "/nowhere";
  EXPECT_FALSE(changed.Save());
}

}  // namespace
}  // namespace velden
