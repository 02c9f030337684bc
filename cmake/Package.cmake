# The content of the Debian package that tools/package makes: the game's folder from the build, the settings of the
# release, and what desktops need to list the game.
set(folder lib/tillwick)
install(TARGETS farm web-engine DESTINATION ${folder})
install(DIRECTORY ${assets} DESTINATION ${folder})
install(FILES ${settingsHome}/tillwick/settings.conf DESTINATION ${folder})
file(CREATE_LINK ../${folder}/farm ${CMAKE_BINARY_DIR}/tillwick SYMBOLIC)
install(FILES ${CMAKE_BINARY_DIR}/tillwick DESTINATION games)
install(FILES cmake/package/tillwick.desktop DESTINATION share/applications)
install(FILES cmake/package/tillwick.svg DESTINATION share/icons/hicolor/scalable/apps)
install(FILES cmake/package/copyright DESTINATION share/doc/tillwick)

set(CPACK_GENERATOR DEB)
set(CPACK_PACKAGE_NAME tillwick)
set(CPACK_PACKAGE_VERSION ${version})
set(CPACK_PACKAGE_CONTACT Quorvel)
set(CPACK_PACKAGE_DESCRIPTION_SUMMARY "Idle farming game")
# Debian's limit is 80 characters a line.
set(CPACK_PACKAGE_DESCRIPTION "Swipe over ripe crops to collect them, and spend the coins on more plants,
farmers and new beds. Harvest the whole farm to start the next season with
seeds that make everything pay more. Crops go on growing while the game is
closed. There are also crop cards to complete, research, pets and trips to
other farms.")
set(CPACK_PACKAGING_INSTALL_PREFIX /usr)
set(CPACK_STRIP_FILES ON)
set(CPACK_DEBIAN_FILE_NAME DEB-DEFAULT)
set(CPACK_DEBIAN_COMPRESSION_TYPE xz)
set(CPACK_THREADS 0) # one for each core
set(CPACK_DEBIAN_PACKAGE_SECTION games)
set(CPACK_DEBIAN_PACKAGE_RECOMMENDS xdg-utils) # opens links
include(CPack)
