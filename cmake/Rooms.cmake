# One library a room. The floors are kept by the include path: a floor has a folder of doors, links to the rooms it may
# look into, and that folder is all that its sources can include from. A wrong include fails to compile.

function(floor name)
  cmake_parse_arguments(FLOOR "" "" "ROOMS;SEES" ${ARGN})
  set(rooms ${FLOOR_ROOMS})
  foreach(seen IN LISTS FLOOR_SEES)
    get_property(more GLOBAL PROPERTY rooms_on_${seen})
    list(APPEND rooms ${more})
  endforeach()
  set_property(GLOBAL PROPERTY rooms_on_${name} ${FLOOR_ROOMS})
  set_property(GLOBAL PROPERTY rooms_seen_from_${name} ${rooms})

  set(doors ${CMAKE_BINARY_DIR}/doors/${name})
  foreach(room IN LISTS rooms)
    cmake_path(GET room PARENT_PATH parent)
    file(MAKE_DIRECTORY ${doors}/${parent})
    file(CREATE_LINK ${CMAKE_SOURCE_DIR}/src/${room} ${doors}/${room} SYMBOLIC)
  endforeach()

  foreach(room IN LISTS FLOOR_ROOMS)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/src/${room}/*.cpp)
    list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")
    if(sources)
      string(REPLACE "/" "_" target ${room})
      add_library(${target} STATIC ${sources})
      target_include_directories(${target} PRIVATE ${doors})
      target_link_libraries(${target} PUBLIC libraries)
      target_precompile_headers(${target} PRIVATE ${CMAKE_SOURCE_DIR}/cmake/Standard.h)
    endif()
  endforeach()
endfunction()

# A program that stands on a floor: it sees and links every room that the floor sees. Rooms are linked whole, because
# components register themselves by name and nothing refers to them.
function(program name floor)
  add_executable(${name} ${ARGN})
  target_include_directories(${name} PRIVATE ${CMAKE_BINARY_DIR}/doors/${floor} ${CMAKE_SOURCE_DIR})
  target_precompile_headers(${name} PRIVATE ${CMAKE_SOURCE_DIR}/cmake/Standard.h)
  get_property(rooms GLOBAL PROPERTY rooms_seen_from_${floor})
  set(archives)
  foreach(room IN LISTS rooms)
    string(REPLACE "/" "_" target ${room})
    if(TARGET ${target})
      list(APPEND archives ${target})
    endif()
  endforeach()
  list(JOIN archives "," archives)
  target_link_libraries(${name} PRIVATE "$<LINK_LIBRARY:WHOLE_ARCHIVE,${archives}>" libraries)
endfunction()

add_library(libraries INTERFACE)
target_link_libraries(libraries INTERFACE Threads::Threads PkgConfig::sdl PkgConfig::gles PkgConfig::pango
  PkgConfig::curl PkgConfig::crypto PkgConfig::zip PkgConfig::sqlite PkgConfig::deflate PkgConfig::simdjson
  PkgConfig::pugixml PkgConfig::fmt)
