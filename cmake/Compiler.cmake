find_program(CCACHE ccache)
if(CCACHE)
  set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_SOURCE_DIR}/cmake/compile)
  add_compile_options("$<$<COMPILE_LANGUAGE:CXX>:SHELL:-Xclang -fno-pch-timestamp>")
endif()

add_compile_options(-Wall -Wextra -Werror -Wno-missing-field-initializers -Wno-unused-parameter -fno-math-errno)
add_compile_options(-ffp-contract=off) # fractions are rounded after every operation, so that all processors count alike
if(CMAKE_SYSTEM_PROCESSOR STREQUAL "x86_64")
  add_compile_options(-march=westmere) # the JSON reader's fast form needs its carry-less multiplication
endif()
add_link_options(-fuse-ld=lld -Wl,--as-needed) # a program starts sooner without the libraries that it never calls
set(CMAKE_CXX_ARCHIVE_CREATE "<CMAKE_AR> qc --thin <TARGET> <OBJECTS>") # names the objects and holds no copy of them

# Assertions stay on in every build: our own bugs should stop in the line that made them.
set(CMAKE_CXX_FLAGS_RELEASE "")
set(CMAKE_CXX_FLAGS_DEBUG "-gline-tables-only")

# The optimiser is half of a build's time, so it only runs where the game's time goes: in these folders, and in targets
# that ask for it. Pages, requests and tables mostly wait and call the engine.
if(CHECKED)
  set(OPTIMISER -O1)
  set(OPTIMISED_SOURCES "/src/engine/")
else()
  set(OPTIMISER -O2)
  set(OPTIMISED_SOURCES "/src/(engine|core|rules|battle|resources|api/(client|userdata)|controls/list)/|/src/card/(list/SortUtil|accessory/AccessoryEntry)|/src/masterdata/[^/]*$")
endif()

if(CHECKED)
  add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=all -fno-omit-frame-pointer)
  add_link_options(-fsanitize=address,undefined -Wl,--compress-debug-sections=zlib)
  # A quarter of these large programs would only serve to load them at any address.
  add_compile_options(-fno-pie)
  add_link_options(-no-pie)
endif()

option(DEVELOP "Keep the battle's logs for developers" OFF)
if(DEVELOP)
  add_compile_definitions(DEVELOP)
endif()

option(FUZZ "Build the programs in tests/fuzz to search for new inputs; best together with CHECKED" OFF)
if(FUZZ)
  add_compile_options(-fsanitize=fuzzer-no-link)
  add_link_options(-fsanitize=fuzzer-no-link)
endif()
