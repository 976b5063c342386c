# Brings the system's fonts along in baked/fonts, with their licences and without hints, which drawing ignores.
find_program(HB_SUBSET hb-subset REQUIRED)
set(font_root /usr/share/fonts)
set(baked_fonts ${PROJECT_BINARY_DIR}/baked/fonts)
file(MAKE_DIRECTORY ${baked_fonts})

set(font_outputs)
# Further arguments choose what is left out.
function(bake_font source)
  get_filename_component(name ${source} NAME)
  add_custom_command(
    OUTPUT ${baked_fonts}/${name}
    COMMAND ${HB_SUBSET} --font-file=${font_root}/${source} --output-file=${baked_fonts}/${name} --no-hinting
            --notdef-outline --layout-features=* --layout-scripts=* --unicodes=* ${ARGN}
    DEPENDS ${font_root}/${source}
    COMMENT "Baking fonts/${name}"
    VERBATIM)
  set(font_outputs ${font_outputs} ${baked_fonts}/${name} PARENT_SCOPE)
endfunction()

bake_font(opentype/lemonada/Lemonada-Bold.otf)
bake_font(truetype/noto/NotoSans-Bold.ttf)
bake_font(truetype/noto/NotoSansArabic-Bold.ttf)
bake_font(truetype/noto/NotoSansSymbols-Bold.ttf)
# A player's name can hold any letter or emoji, and often Braille's blank, but hardly what no keyboard types, which is
# half of this font: ancient numbers, counting rods, tiles and cards, chess problems, and the blocks of old terminals.
bake_font(truetype/noto/NotoSansSymbols2-Regular.ttf
          --unicodes-=10100-102FF,10E60-10E7F,1D2E0-1D37F,1F005-1F0CE,1F0D0-1F0FF,1FA00-1FA6F,1FB00-1FBFF)

foreach(package fonts-lemonada fonts-noto-core)
  configure_file(/usr/share/doc/${package}/copyright ${baked_fonts}/${package}.txt COPYONLY)
endforeach()

add_custom_target(fonts ALL DEPENDS ${font_outputs})
