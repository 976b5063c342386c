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
  configure_file("${source}/bastionfall.desktop.in" "${root}/share/applications/bastionfall.desktop" @ONLY)
]])
