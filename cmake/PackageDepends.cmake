# Run by `cpack`, whose own search for libraries would look into each of the 2,000 files.
set(folder ${CPACK_TOPLEVEL_DIRECTORY}/depends)
file(WRITE ${folder}/debian/control "Source: bastionfall\n\nPackage: bastionfall\nArchitecture: any\n")
execute_process(
  COMMAND dpkg-shlibdeps --warnings=0 -O ${CPACK_TEMPORARY_DIRECTORY}/usr/lib/bastionfall/bastionfall
  WORKING_DIRECTORY ${folder}
  OUTPUT_VARIABLE libraries
  OUTPUT_STRIP_TRAILING_WHITESPACE COMMAND_ERROR_IS_FATAL ANY)
string(REPLACE "shlibs:Depends=" "" libraries "${libraries}")
# What is loaded only at run time: the graphics drivers, and the certificates.
set(CPACK_DEBIAN_PACKAGE_DEPENDS
    "${libraries}, libgl1-mesa-dri, libegl-mesa0 | libegl-vendor, ca-certificates")

# With the umask of who packs, the folders could be closed to players.
file(CHMOD_RECURSE ${CPACK_TEMPORARY_DIRECTORY}/usr
     DIRECTORY_PERMISSIONS ${CPACK_INSTALL_DEFAULT_DIRECTORY_PERMISSIONS})
