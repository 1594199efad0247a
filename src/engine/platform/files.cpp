#include "engine/platform/files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cstdio>
#include <filesystem>
#include <stdexcept>

namespace velden {

std::optional<std::string> ReadFile(const String& path) {
  std::FILE* file = std::fopen(path.str().c_str(), "rbe");
  if (!file) return std::nullopt;
  std::string bytes;
  std::size_t size = 0, wanted = 4096;
  do {
    bytes.resize(size + wanted);
    std::size_t read = std::fread(bytes.data() + size, 1, wanted, file);
    size += read;
    wanted = read < wanted ? 0 : size;
  } while (wanted);
  bytes.resize(size);
  bool isWhole = !std::ferror(file);
  std::fclose(file);
  return isWhole ? std::optional(std::move(bytes)) : std::nullopt;
}

static bool WriteDraft(const std::string& draft, std::string_view bytes, bool isSecret) {
  if (isSecret) unlink(draft.c_str());  // a draft that was left behind may have other permissions
  int file =
      open(draft.c_str(), O_WRONLY | O_CREAT | O_CLOEXEC | (isSecret ? O_EXCL : O_TRUNC), isSecret ? 0600 : 0666);
  if (file < 0) return false;
  while (!bytes.empty()) {
    ssize_t written = write(file, bytes.data(), bytes.size());
    if (written < 0 && errno == EINTR) continue;
    if (written <= 0) break;
    bytes.remove_prefix(static_cast<std::size_t>(written));
  }
  bool isWhole = bytes.empty() && (!isSecret || fsync(file) == 0);
  return close(file) == 0 && isWhole;
}

static bool ReplaceByDraft(const std::string& target, std::string_view bytes, bool isSecret) {
  std::string draft = target + ".new";
  if (WriteDraft(draft, bytes, isSecret) && std::rename(draft.c_str(), target.c_str()) == 0) return true;
  std::remove(draft.c_str());
  return false;
}

bool ReplaceFile(const String& path, std::string_view bytes) {
  return ReplaceByDraft(path.str(), bytes, /*isSecret=*/false);
}

bool ReplaceSecretFile(const String& path, std::string_view bytes) {
  if (!ReplaceByDraft(path.str(), bytes, /*isSecret=*/true)) return false;
  // The new name is on the disk once its folder is.
  int folder = open(std::filesystem::absolute(path.str()).parent_path().c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  if (folder < 0) return false;
  bool isSynced = fsync(folder) == 0 || errno == EINVAL;  // some file systems don't sync folders
  close(folder);
  return isSynced;
}

String NameForDamaged(const String& path) {
  std::error_code ignored;
  std::string aside = path.str() + ".damaged";
  for (int number = 2; std::filesystem::exists(aside, ignored); ++number)
    aside = path.str() + ".damaged" + std::to_string(number);
  return aside;
}

bool PutFileAside(const String& path) {
  std::error_code error;
  std::filesystem::rename(path.str(), NameForDamaged(path).str(), error);
  return !error;
}

void LinkOrCopy(const std::string& from, const std::string& to) {
  std::error_code error;
  std::filesystem::create_hard_link(from, to, error);
  if (error) std::filesystem::copy_file(from, to, std::filesystem::copy_options::overwrite_existing);
}

std::shared_ptr<void> LockFile(const String& path) {
  struct Lock {
    explicit Lock(int file) : file(file) {}
    Lock(const Lock&) = delete;
    ~Lock() { close(file); }
    const int file;
  };
  int file = open(path.str().c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
  if (file < 0) throw std::runtime_error("can't open " + path.str());
  auto lock = std::make_shared<Lock>(file);
  if (flock(file, LOCK_EX | LOCK_NB) == 0) return lock;
  return nullptr;
}

}  // namespace velden
