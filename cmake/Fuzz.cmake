# The program `fuzz`. What reads documents, or mends a save, is compiled again, instrumented; the rest is this build's
# objects.
file(GLOB_RECURSE sources RELATIVE ${PROJECT_SOURCE_DIR} CONFIGURE_DEPENDS src/*.cpp)
list(REMOVE_ITEM sources src/main.cpp) # libFuzzer brings its own.
foreach(source IN LISTS sources)
  file(STRINGS ${source} readings REGEX "[Jj]son|Base64|DateTime::Parse" LIMIT_COUNT 1)
  if(readings OR source MATCHES "^src/data/(records|save)/")
    list(APPEND reader_sources ${source})
  endif()
endforeach()
list(JOIN reader_sources "|" reader_pattern)

add_executable(fuzz EXCLUDE_FROM_ALL tools/fuzz/FuzzReaders.cpp ${reader_sources})
add_dependencies(fuzz art sounds fonts)
set_target_properties(fuzz PROPERTIES EXPORT_COMPILE_COMMANDS OFF) # Tools should see each file once.
set(fuzz_flags -fsanitize=fuzzer,address,undefined -fno-sanitize-recover=all)
target_compile_options(fuzz PRIVATE ${fuzz_flags})
target_precompile_headers(fuzz PRIVATE cmake/headers/Game.h)
target_link_options(fuzz PRIVATE ${fuzz_flags})
foreach(layer IN LISTS folders ITEMS headless test_support)
  if(TARGET ${layer})
    target_link_libraries(fuzz PRIVATE "$<FILTER:$<TARGET_OBJECTS:${layer}>,EXCLUDE,${reader_pattern}>")
    add_dependencies(fuzz ${layer})
  endif()
endforeach()
