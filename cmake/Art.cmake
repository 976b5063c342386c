# Rasterises every SVG under content/art, at its natural size, into baked/art.
find_program(RSVG_CONVERT rsvg-convert REQUIRED)
set(art_root ${PROJECT_SOURCE_DIR}/content/art)
file(GLOB_RECURSE art_sources CONFIGURE_DEPENDS RELATIVE ${art_root} ${art_root}/*.svg)

set(art_outputs)
foreach(source IN LISTS art_sources)
  string(REGEX REPLACE "\\.svg$" ".png" picture ${source})
  set(output ${PROJECT_BINARY_DIR}/baked/art/${picture})
  get_filename_component(folder ${output} DIRECTORY)
  file(MAKE_DIRECTORY ${folder})
  add_custom_command(
    OUTPUT ${output}
    COMMAND ${RSVG_CONVERT} --output ${output} ${art_root}/${source}
    DEPENDS ${art_root}/${source}
    COMMENT "Baking ${source}"
    VERBATIM)
  list(APPEND art_outputs ${output})
endforeach()

add_custom_target(art ALL DEPENDS ${art_outputs})
