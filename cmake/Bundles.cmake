# Makes the catalog with which the game finds the bundles on its server, those in assets/Kestrun/bundles. Each version
# of the game has its own catalog, signed like its tables.
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS src/Tillwick.Core/Consts.h)
file(STRINGS src/Tillwick.Core/Consts.h version REGEX "GameVersion = ")
string(REGEX REPLACE ".*\"(.*)\".*" "\\1" version ${version})
set(bundles ${assets}/Kestrun/bundles)
set(catalog ${bundles}/catalog_${version})
get_property(bundleFiles GLOBAL PROPERTY assetFiles)
list(FILTER bundleFiles INCLUDE REGEX "/assets/Kestrun/bundles/")
add_custom_command(OUTPUT ${catalog}.json ${catalog}.hash VERBATIM
    DEPENDS ${bundleFiles} PackBundles ${settingsHome}/tillwick/settings.conf
    COMMAND env XDG_CONFIG_HOME=${settingsHome} $<TARGET_FILE:PackBundles> ${bundles} ${bundleFiles})
set_property(GLOBAL APPEND PROPERTY assetFiles ${catalog}.json ${catalog}.hash)
