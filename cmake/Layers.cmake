# A header compiled once and shared. OPTIMISED keeps its users fast enough to play in an unoptimised build.
function(add_precompiled_header name header)
  file(CONFIGURE OUTPUT ${name}.cpp CONTENT "")
  add_library(${name} OBJECT ${PROJECT_BINARY_DIR}/${name}.cpp)
  target_precompile_headers(${name} PRIVATE ${header})
  if("OPTIMISED" IN_LIST ARGN AND CMAKE_BUILD_TYPE STREQUAL "Debug")
    target_compile_options(${name} PUBLIC -O1)
  endif()
endfunction()

function(use_precompiled_header target header)
  target_precompile_headers(${target} REUSE_FROM ${header})
  target_compile_options(${target} PRIVATE $<TARGET_PROPERTY:${header},INTERFACE_COMPILE_OPTIONS>)
endfunction()

# An object library of every source below a folder; objects, so that self-registering types are always linked.
# EXCEPT names rooms that are layers of their own.
function(add_layer name folder header)
  cmake_parse_arguments(arg "" "" "EXCEPT" ${ARGN})
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${folder}/*.cpp)
  foreach(room IN LISTS arg_EXCEPT)
    list(FILTER sources EXCLUDE REGEX "/${folder}/${room}/")
  endforeach()
  list(FILTER sources EXCLUDE REGEX "Fixture\\.cpp$") # These need GoogleTest, which only the tests link.
  if(sources)
    add_library(${name} OBJECT ${sources})
    use_precompiled_header(${name} ${header})
  endif()
endfunction()

function(add_program name header)
  cmake_parse_arguments(arg "" "" "SOURCES;LAYERS" ${ARGN})
  add_executable(${name} ${arg_SOURCES})
  add_dependencies(${name} art sounds fonts)
  if(arg_SOURCES)
    use_precompiled_header(${name} ${header})
  endif()
  foreach(layer IN LISTS arg_LAYERS)
    if(TARGET ${layer})
      target_link_libraries(${name} PRIVATE ${layer})
    endif()
  endforeach()
endfunction()

add_custom_target(include_directions ALL
  COMMAND ${PROJECT_SOURCE_DIR}/cmake/check-includes
  WORKING_DIRECTORY ${PROJECT_SOURCE_DIR}
  COMMENT "Checking the direction of includes")
