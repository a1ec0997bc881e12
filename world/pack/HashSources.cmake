# Writes a header with the hash of all SOURCES, for a program that has to know whether it is a new one.
set(all "")
foreach(source IN LISTS SOURCES)
  file(SHA1 ${source} hash)
  string(APPEND all ${hash})
endforeach()
string(SHA1 hash "${all}")
file(WRITE ${OUTPUT} "inline constexpr const char* ${NAME} = \"${hash}\";\n")
