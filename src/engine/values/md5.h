// The digests by which files are compared.
#pragma once
#include <memory>
#include <string>
#include <string_view>

namespace velden {

class Md5 {
 public:
  Md5();
  Md5(const Md5&) = delete;
  ~Md5();
  void Add(std::string_view bytes);
  std::string Text();  // for everything added: 32 hexadecimal digits in capital letters

 private:
  struct Context;
  std::unique_ptr<Context> _context;
};

std::string DigestText(std::string_view bytes);  // the same for these bytes alone

}  // namespace velden
