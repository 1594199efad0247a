#include "storage/ciphers.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "engine/platform/files.h"
#include "engine/testing/stage.h"
#include "engine/testing/temporary_home.h"

namespace velden {
namespace {

struct CiphersTest : testing::Test {
  Stage stage;
  TemporaryHome home;
};

TEST_F(CiphersTest, BytesComeBackWithThePaddingTakenOff) {
  for (std::size_t size : {0, 15, 16, 100}) {
    std::string plain(size, 'x'), encrypted = AppCipher::Encrypt(plain);
    EXPECT_EQ(encrypted.size(), size / 16 * 16 + 16);
    EXPECT_EQ(AppCipher::TakeDecrypted(encrypted), plain);
    EXPECT_TRUE(encrypted.empty());
  }
  std::string none, wrong(16, '?');
  EXPECT_ANY_THROW(AppCipher::TakeDecrypted(none));
  EXPECT_ANY_THROW(AppCipher::TakeDecrypted(wrong));
}

TEST_F(CiphersTest, TextsTravelAsBase64) {
  TextCipher own, other("0123456789abcdef0123456789abcdef", "0123456789abcdef");
  String encrypted = own.Encrypt("たまご");
  EXPECT_EQ(encrypted.Length(), 24);
  EXPECT_EQ(own.Decrypt(encrypted), "たまご");
  std::string bytes = own.DecryptKeepingLength(encrypted);
  EXPECT_EQ(bytes, std::string("たまご") + std::string(15, '\0'));
  EXPECT_EQ(other.Decrypt(encrypted), "");
  for (const char* text : {"abc", "ab=c", "ab c", "あ==="}) EXPECT_ANY_THROW(own.Decrypt(text)) << text;
}

TEST_F(CiphersTest, FilesHaveTheirDigest) {
  String path = Platform::Current().paths.persistent + "/a";
  EXPECT_EQ(FileDigests::DigestOfFile(path), "");
  ReplaceFile(path, "");
  EXPECT_EQ(FileDigests::DigestOfFile(path), "D41D8CD98F00B204E9800998ECF8427E");
  ReplaceFile(path, "abc");
  EXPECT_EQ(FileDigests::DigestOfFile(path, 2), "900150983CD24FB0D6963F7D28E17F72");
  EXPECT_TRUE(FileDigests::DigestOfFile(Platform::Current().paths.persistent).IsNull());  // a folder
}

}  // namespace
}  // namespace velden
