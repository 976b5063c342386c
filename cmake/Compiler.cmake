set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)

find_program(CCACHE ccache)
if(CCACHE)
  set(CMAKE_CXX_COMPILER_LAUNCHER env CCACHE_DEPEND=1
      CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime ${CCACHE})
endif()

add_compile_options(-Wall -Wextra -Werror -Wno-missing-field-initializers
                    -Wno-missing-designated-field-initializers "SHELL:-Xclang -fno-pch-timestamp")
# Spares only the standard library its deprecations: this one has a deprecated call inside every std::stable_sort.
add_compile_options(-U__DEPRECATED)
# The same seed and touches must give the same run on every machine.
add_compile_options(-ffp-contract=off)
# Nothing reads errno after a square root; the results are the same.
add_compile_options(-fno-math-errno)
add_compile_definitions(GLM_FORCE_CTOR_INIT GLM_FORCE_XYZW_ONLY)
add_link_options(-fuse-ld=mold)
# A smaller program that does the same.
add_link_options($<$<CONFIG:Release>:-Wl,--gc-sections,--icf=safe>)
include_directories(src tests tools)
