# `cmake --install` makes a folder that the game runs from alone. With ~/.local as its prefix, the desktop lists it.
set(home lib/bastionfall)
install(TARGETS bastionfall DESTINATION ${home})
install(DIRECTORY content ${PROJECT_BINARY_DIR}/baked DESTINATION ${home} PATTERN *.stamp EXCLUDE)
install(FILES packaging/bastionfall.svg DESTINATION share/icons/hicolor/scalable/apps)

install(CODE "set(source \"${PROJECT_SOURCE_DIR}/packaging\")")
install(CODE [[
  get_filename_component(CMAKE_INSTALL_PREFIX "${CMAKE_INSTALL_PREFIX}" ABSOLUTE)
  set(root "$ENV{DESTDIR}${CMAKE_INSTALL_PREFIX}")
  # The program finds its files beside itself, also when it is started through this link.
  file(MAKE_DIRECTORY "${root}/bin")
  file(CREATE_LINK ../lib/bastionfall/bastionfall "${root}/bin/bastionfall" SYMBOLIC)
  # The entry names the program in full, as the prefix may be on no search path.
  string(REGEX REPLACE "([\"`$])" "\\\\\\\\\\1" program "${CMAKE_INSTALL_PREFIX}/bin/bastionfall")
  if(program MATCHES "%")
    # Desktops look for the first word before they read "%%" as "%".
    string(REPLACE "%" "%%" program "${program}")
    set(launcher "env ")
  endif()
  configure_file("${source}/bastionfall.desktop.in" "${root}/share/applications/bastionfall.desktop"
                 @ONLY NO_SOURCE_PERMISSIONS)
]])

# `cpack` makes a Debian package of the same files.
set(notices share/doc/bastionfall)
install(FILES packaging/copyright DESTINATION ${notices})
foreach(library nlohmann-json3-dev libcli11-dev libglm-dev libstb-dev)
  install(FILES /usr/share/doc/${library}/copyright DESTINATION ${notices} RENAME ${library}.txt)
endforeach()
set(CPACK_GENERATOR DEB)
set(CPACK_SET_DESTDIR ON) # The menu entry names the final place, not that of packing.
set(CPACK_INSTALL_PREFIX /usr)
set(CPACK_STRIP_FILES ON)
set(CPACK_INSTALL_DEFAULT_DIRECTORY_PERMISSIONS
    OWNER_READ OWNER_WRITE OWNER_EXECUTE GROUP_READ GROUP_EXECUTE WORLD_READ WORLD_EXECUTE)
set(CPACK_PRE_BUILD_SCRIPTS ${PROJECT_SOURCE_DIR}/cmake/PackageDepends.cmake)
set(CPACK_PACKAGE_NAME bastionfall)
# The version that the game shows.
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS content/design/BuildConfig.json)
file(READ content/design/BuildConfig.json build_config)
string(JSON CPACK_PACKAGE_VERSION GET "${build_config}" version)
set(CPACK_PACKAGE_CONTACT "Bastionfall developers <developers@bastionfall.invalid>")
set(CPACK_PACKAGE_DESCRIPTION_SUMMARY "tower defence on floating islands")
set(CPACK_DEBIAN_PACKAGE_DESCRIPTION
    "Kills earn cards, which become towers, roads and upgrades. Hold the hall through 25 chapters.")
set(CPACK_DEBIAN_FILE_NAME DEB-DEFAULT)
set(CPACK_DEBIAN_PACKAGE_SECTION games)
set(CPACK_DEBIAN_PACKAGE_CONTROL_STRICT_PERMISSION ON)
include(CPack)
