# The libraries' headers, precompiled once for each set of flags. They lie in the machine's cache and hold nothing of
# ours, so that all checkouts compile with the same command and ccache serves them all.
string(TOUPPER "${CMAKE_BUILD_TYPE}" build_type)
separate_arguments(velden_flags UNIX_COMMAND "${CMAKE_CXX_FLAGS} ${CMAKE_CXX_FLAGS_${build_type}} -std=c++20")
get_directory_property(options COMPILE_OPTIONS)
list(APPEND velden_flags ${options})
execute_process(COMMAND dpkg-query -W clang-19 libc6-dev "libstdc++-*-dev" libgtest-dev OUTPUT_VARIABLE velden_versions)

# Sets `result` to the flags that begin every file with these headers; to none outside scripts/build.
function(velden_precompile result)
  if(NOT VELDEN_CACHE)
    return()
  endif()
  list(TRANSFORM ARGN REPLACE "(.+)" "#include <\\1>\n")
  string(JOIN "" text ${ARGN})
  string(MD5 digest "${velden_versions} ${velden_flags} ${text}")
  set(header ${VELDEN_CACHE}/headers/${digest}.h)
  file(LOCK ${header}.lock GUARD FUNCTION)
  if(NOT EXISTS ${header}.pch)
    file(WRITE ${header} "${text}")
    execute_process(COMMAND ${CMAKE_CXX_COMPILER} ${velden_flags} -fpch-instantiate-templates -Xclang -fno-pch-timestamp
                            -x c++-header ${header} -o ${header}.pch COMMAND_ERROR_IS_FATAL ANY)
  endif()
  set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${header}.pch)
  set(${result} -include-pch ${header}.pch PARENT_SCOPE)
endfunction()

set(standard_headers algorithm array bit charconv chrono cmath coroutine filesystem fstream functional map memory
                     optional random ranges set span string unordered_map variant vector)
velden_precompile(code_headers ${standard_headers})
velden_precompile(test_headers ${standard_headers} gmock/gmock.h)
list(APPEND test_headers -include engine/testing/print.h)

# The ground is optimised in every preset: it changes seldom, and the tests spend most of their time in it.
set(ground_options ${code_headers})
if(CMAKE_CXX_FLAGS MATCHES -O0)
  block(PROPAGATE ground_options)
    list(APPEND velden_flags -O1)
    velden_precompile(ground_options ${standard_headers})
    list(APPEND ground_options -O1)
  endblock()
endif()

# For scripts/check and the test "dropped_tasks".
list(TRANSFORM drawing_INCLUDE_DIRS PREPEND -isystem OUTPUT_VARIABLE includes)
string(JOIN " " text ${velden_flags} ${test_headers} ${includes} -Isrc -I.)
file(WRITE ${CMAKE_BINARY_DIR}/flags "${text}\n")
