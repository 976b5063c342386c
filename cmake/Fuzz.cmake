# The program `fuzz`. Only the readers' own files are compiled again, instrumented; the rest is this build's objects.
set(reader_sources
  src/engine/core/DateTime.cpp src/engine/core/Fields.cpp src/engine/core/Json.cpp src/engine/core/JsonParser.cpp
  src/platform/common/FilePreferences.cpp
  src/foundation/encoding/Base64.cpp src/foundation/encoding/Compression.cpp
  src/data/DataHub.cpp src/data/save/ProfileCompletion.cpp src/data/appdata/RemoteData.cpp
  src/battle/core/waves/save/SaveChapterController.cpp
  src/online/backend/AuthManager.cpp src/foundation/backend/HttpAPI.cpp src/online/backend/StorageManager.cpp
  src/data/liveops/LiveOpsCampaignService.cpp src/online/remoteconfig/RemoteConfigService.cpp)
list(JOIN reader_sources "|" reader_pattern)

add_executable(fuzz EXCLUDE_FROM_ALL tools/fuzz/FuzzReaders.cpp ${reader_sources})
add_dependencies(fuzz art sounds)
set_target_properties(fuzz PROPERTIES EXPORT_COMPILE_COMMANDS OFF) # Tools should see each file once.
set(fuzz_flags -fsanitize=fuzzer,address,undefined -fno-sanitize-recover=all)
target_compile_options(fuzz PRIVATE ${fuzz_flags})
target_precompile_headers(fuzz PRIVATE cmake/headers/Game.h)
target_link_options(fuzz PRIVATE ${fuzz_flags})
foreach(layer IN LISTS game_layers ITEMS test_support)
  if(TARGET ${layer})
    target_link_libraries(fuzz PRIVATE "$<FILTER:$<TARGET_OBJECTS:${layer}>,EXCLUDE,${reader_pattern}>")
    add_dependencies(fuzz ${layer})
  endif()
endforeach()
