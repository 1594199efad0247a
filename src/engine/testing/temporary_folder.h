// A folder for a test, removed with its holder. All folders of a process lie in one, velden-XXXXXX. A small shell that
// outlives the process removes that one, so nothing is left behind, however the test ends.
#pragma once
#include <fcntl.h>
#include <spawn.h>
#include <stdlib.h>
#include <unistd.h>

#include <filesystem>
#include <string>

namespace velden {

class TemporaryFolder {
 public:
  TemporaryFolder() : path(NewIn(OfProcess())) {}
  TemporaryFolder(const TemporaryFolder&) = delete;
  ~TemporaryFolder() {
    std::error_code error;
    std::filesystem::remove_all(path, error);
  }
  const std::filesystem::path path;

 private:
  static std::filesystem::path NewIn(const std::filesystem::path& parent) {
    std::string name = (parent / "velden-XXXXXX").string();
    if (!mkdtemp(name.data())) throw std::filesystem::filesystem_error("no folder for tests", name, {});
    return name;
  }
  static const std::filesystem::path& OfProcess() {
    static const std::filesystem::path folder = [] {
      auto made = NewIn(std::filesystem::temp_directory_path());
      RemoveAfterwards(made);
      return made;
    }();
    return folder;
  }
  // The shell reads from a pipe whose other end closes only with this process.
  static void RemoveAfterwards(const std::filesystem::path& folder) {
    int ends[2];
    if (pipe2(ends, O_CLOEXEC)) return;
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    posix_spawn_file_actions_adddup2(&files, ends[0], STDIN_FILENO);
    for (int out : {STDOUT_FILENO, STDERR_FILENO})
      posix_spawn_file_actions_addopen(&files, out, "/dev/null", O_WRONLY, 0);
    std::string path = folder.string();
    const char* keeper[] = {"sh", "-c", R"(trap "" INT TERM HUP; read -r _; rm -rf -- "$0")", path.c_str(), nullptr};
    pid_t process;
    posix_spawn(&process, "/bin/sh", &files, nullptr, const_cast<char**>(keeper), environ);
    posix_spawn_file_actions_destroy(&files);
    close(ends[0]);
  }
};

}  // namespace velden
