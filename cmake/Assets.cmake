# Makes the game's assets in the folder "assets" beside its programs.
set(assets ${CMAKE_BINARY_DIR}/assets)

# add_asset(FILE FROM SOURCE BY COMMAND ...): makes a file of the game's assets from a source file.
function(add_asset file)
    cmake_parse_arguments(PARSE_ARGV 1 ASSET "" "FROM" "BY;USES")
    add_custom_command(OUTPUT ${assets}/${file} DEPENDS ${ASSET_FROM} ${ASSET_USES} COMMAND ${ASSET_BY} VERBATIM)
    set_property(GLOBAL APPEND PROPERTY assetFiles ${assets}/${file})
endfunction()

function(copy_asset file source)
    add_asset(${file} FROM ${source} BY ${CMAKE_COMMAND} -E copy ${source} ${assets}/${file})
endfunction()

include(cmake/Texts.cmake)

# Renders drawings at their size and at twice that: sharp in windows of up to 2160 x 3840, and quick to load in smaller
# ones. Signs tables with this machine's key, because the game checks them. Copies all other files.
if(DEFINED ENV{XDG_CONFIG_HOME} AND NOT "$ENV{XDG_CONFIG_HOME}" STREQUAL "")
    set(settingsHome $ENV{XDG_CONFIG_HOME})
else()
    set(settingsHome $ENV{HOME}/.config)
endif()
file(GLOB_RECURSE files CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR}/assets ${CMAKE_SOURCE_DIR}/assets/*)
list(FILTER files EXCLUDE REGEX "\\.md$") # documentation
foreach(file ${files})
    set(source ${CMAKE_SOURCE_DIR}/assets/${file})
    if(file STREQUAL "Config/texts.tsv")
        set(source ${texts})
    endif()
    if(file MATCHES "^((art|bundles|Kestrun/bundles)/.*)\\.svg$")
        set(picture ${CMAKE_MATCH_1})
        add_asset(${picture}.png FROM ${source} BY rsvg-convert --output=${assets}/${picture}.png ${source})
        add_asset(${picture}@2x.png FROM ${source}
            BY rsvg-convert --zoom=2 --output=${assets}/${picture}@2x.png ${source})
    elseif(file MATCHES "^(Config/.*\\.tsv|Settings\\.json)$")
        set(check)
        if(file STREQUAL "Settings.json")
            set(check python3 -m json.tool ${source} /dev/null COMMAND)
        endif()
        add_asset(${file} FROM ${source} USES SignTable ${settingsHome}/tillwick/settings.conf
            BY ${check} env XDG_CONFIG_HOME=${settingsHome} $<TARGET_FILE:SignTable> ${source} ${assets}/${file})
    elseif(file MATCHES "\\.json$") # stops the build if it isn't valid JSON
        add_asset(${file} FROM ${source} BY python3 -m json.tool --no-ensure-ascii ${source} ${assets}/${file})
    else()
        copy_asset(${file} ${source})
    endif()
endforeach()

# emoji.txt names the pictures that come from the emoji package.
set(emoji assets/art/emoji.txt)
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${emoji})
file(STRINGS ${emoji} lines REGEX "^[^#]+=")
foreach(line ${lines})
    if(NOT line MATCHES "^([^ ]+) = ([^ ]+\\.webp) *$")
        message(FATAL_ERROR "${emoji}: \"${line}\" is not \"name = file.webp\".")
    endif()
    copy_asset(art/${CMAKE_MATCH_1}.webp ${CMAKE_SOURCE_DIR}/node_modules/@lobehub/fluent-emoji-3d/assets/${CMAKE_MATCH_2})
endforeach()

copy_asset(ONETRUST/knockout-3.5.1.js ${CMAKE_SOURCE_DIR}/node_modules/knockout/build/output/knockout-latest.js)

# The build info changes with each commit, so it is made again when git's log of HEAD changes. Outside a clone
# there is no log, until the folder becomes a repository.
set(buildInfo ${CMAKE_SOURCE_DIR}/tools/build_info.py)
execute_process(COMMAND git rev-parse --git-path logs/HEAD WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
    OUTPUT_VARIABLE headLog OUTPUT_STRIP_TRAILING_WHITESPACE ERROR_QUIET)
file(GLOB headLog CONFIGURE_DEPENDS .git/logs/HEAD ${headLog})
add_asset(build-info.json USES ${buildInfo} ${headLog}
    BY ${buildInfo} ${assets}/build-info.json $<IF:$<CONFIG:Release>,3,0>)

include(cmake/Bundles.cmake)

# Makes the sounds again when their sources change or their folder is gone, but not whenever Kiln changes.
file(GLOB makeSounds CONFIGURE_DEPENDS tools/sounds/*)
add_program(MakeSounds FROM ${makeSounds} USES Kiln)
add_custom_command(OUTPUT ${assets}/sounds/made DEPENDS ${makeSounds} VERBATIM
    COMMAND ${CMAKE_COMMAND} -E rm -rf ${assets}/sounds
    COMMAND MakeSounds ${assets}/sounds
    COMMAND ${CMAKE_COMMAND} -E touch ${assets}/sounds/made)

# Removes files whose sources are gone.
get_property(made GLOBAL PROPERTY assetFiles)
file(GLOB_RECURSE old ${assets}/*)
list(FILTER old EXCLUDE REGEX "/assets/sounds/")
list(REMOVE_ITEM old ${made})
if(old)
    file(REMOVE ${old})
endif()

add_custom_target(Assets ALL DEPENDS ${made} ${assets}/sounds/made)
