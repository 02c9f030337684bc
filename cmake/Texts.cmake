# The game's texts, and fonts with the characters that they need.
set(texts ${CMAKE_BINARY_DIR}/texts.tsv)
set(fillTexts ${CMAKE_SOURCE_DIR}/tools/fill_texts.py)
add_custom_command(OUTPUT ${texts} DEPENDS ${CMAKE_SOURCE_DIR}/assets/Config/texts.tsv ${fillTexts} VERBATIM
    COMMAND ${fillTexts} ${CMAKE_SOURCE_DIR}/assets/Config/texts.tsv ${texts})

set(packages ${CMAKE_SOURCE_DIR}/node_modules)
foreach(script latin latin-ext devanagari)
    foreach(weight 600 700 800)
        set(font baloo-2-${script}-${weight}-normal.woff)
        copy_asset(fonts/${font} ${packages}/@fontsource/baloo-2/files/${font})
    endforeach()
endforeach()
foreach(font @fontsource/baloo-2 @fontsource/jua @fontsource/m-plus-rounded-1c @fontsource-variable/chiron-goround-tc)
    cmake_path(GET font FILENAME name)
    copy_asset(fonts/${name}.LICENSE ${packages}/${font}/LICENSE)
endforeach()

set(packFonts ${CMAKE_SOURCE_DIR}/tools/pack_fonts.py)
set(packedFonts ${assets}/fonts/m-plus-rounded-1c-700.ttf ${assets}/fonts/m-plus-marks-700.ttf
    ${assets}/fonts/jua-700.ttf ${assets}/fonts/chiron-goround-tc-700.ttf)
add_custom_command(OUTPUT ${packedFonts} VERBATIM
    DEPENDS ${texts} ${packFonts} ${CMAKE_SOURCE_DIR}/assets/fonts/fonts.txt
    COMMAND ${packFonts} ${CMAKE_SOURCE_DIR}/assets/fonts/fonts.txt ${texts} ${packages} ${assets}/fonts)
set_property(GLOBAL APPEND PROPERTY assetFiles ${packedFonts})
