# Synthesises the recipes under content/sounds into baked/sounds.
add_executable(bake_sounds tools/bake/main.cpp tools/bake/OggFile.cpp tools/bake/Synth.cpp)
target_link_libraries(bake_sounds PRIVATE PkgConfig::vorbis)
set_source_files_properties(tools/bake/Synth.cpp PROPERTIES COMPILE_OPTIONS -O2)

set(instruments ${PROJECT_SOURCE_DIR}/content/sounds/instruments.json)
file(GLOB recipe_files CONFIGURE_DEPENDS ${PROJECT_SOURCE_DIR}/content/sounds/*.json)
list(REMOVE_ITEM recipe_files ${instruments})

set(sound_stamps)
foreach(recipes IN LISTS recipe_files)
  get_filename_component(name ${recipes} NAME_WE)
  set(stamp ${PROJECT_BINARY_DIR}/baked/sounds/${name}.stamp)
  add_custom_command(
    OUTPUT ${stamp}
    COMMAND bake_sounds ${instruments} ${recipes} ${PROJECT_BINARY_DIR}/baked/sounds
    COMMAND ${CMAKE_COMMAND} -E touch ${stamp}
    DEPENDS bake_sounds ${instruments} ${recipes}
    COMMENT "Baking sounds/${name}.json"
    VERBATIM)
  list(APPEND sound_stamps ${stamp})
endforeach()

add_custom_target(sounds ALL DEPENDS ${sound_stamps})
