find_package(PkgConfig REQUIRED)
find_package(Threads REQUIRED)
find_package(GTest REQUIRED)
pkg_check_modules(system REQUIRED IMPORTED_TARGET
  sdl2 SDL2_mixer egl glesv2 freetype2 harfbuzz icu-uc icu-i18n bullet pugixml stb libcurl libcrypto zlib fmt)
pkg_check_modules(vorbis REQUIRED IMPORTED_TARGET vorbisenc vorbis ogg)
pkg_check_modules(httplib REQUIRED IMPORTED_TARGET cpp-httplib)

# One set of flags for every file, so that the precompiled headers fit them all.
link_libraries(PkgConfig::system Threads::Threads)
add_compile_options(${httplib_CFLAGS_OTHER} -DGTEST_HAS_PTHREAD=1)
