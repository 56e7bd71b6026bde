# Draws the story server's own pictures during the build, and builds them into the server. So the server has them
# wherever it runs, and a game that starts for the first time needn't wait until two hundred pictures are drawn.
#
# - server/assets/ has the drawings: system/none.svg becomes assets/system/none.png.
# - server/theme/ has icons, and plates, which are backgrounds for them. icons.txt there says which buttons are made of
#   them, such as assets/theme/briefButton.png.
set(plates resting hover cursor)
set(drawn ${CMAKE_BINARY_DIR}/server)
file(GLOB_RECURSE drawings CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/server/assets/*.svg)

file(STRINGS server/theme/icons.txt rows REGEX "^[a-z]")
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS server/theme/icons.txt)
foreach(row IN LISTS rows)
  string(REGEX MATCHALL "[^ ]+" elements "${row}")
  list(POP_FRONT elements name)
  set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS server/theme/icons/${name}.svg)
  file(READ server/theme/icons/${name}.svg icon) # replaces @icon@ in the plates
  foreach(plate element IN ZIP_LISTS plates elements)
    if(element AND NOT element STREQUAL "-")
      configure_file(server/theme/${plate}.svg ${drawn}/assets/theme/${element}.svg @ONLY)
      list(APPEND drawings ${drawn}/assets/theme/${element}.svg)
    endif()
  endforeach()
endforeach()

foreach(drawing IN LISTS drawings)
  string(REGEX MATCH "assets/[^/]+/[^/]+$" name ${drawing})
  string(REPLACE ".svg" ".png" path ${name})
  get_filename_component(folder ${drawn}/${path} DIRECTORY)
  file(MAKE_DIRECTORY ${folder})
  add_custom_command(OUTPUT ${drawn}/${path}.inc COMMAND make-picture ${drawing} ${drawn}/${path}.inc
                     DEPENDS make-picture ${drawing} VERBATIM)
  list(APPEND pictures ${drawn}/${path}.inc)
  string(APPEND table "{\"${path}\",\n#include \"${path}.inc\"\n},\n")
endforeach()
file(CONFIGURE OUTPUT ${drawn}/own_pictures.inc CONTENT "${table}" @ONLY)
set_property(SOURCE server/assets.cpp APPEND PROPERTY OBJECT_DEPENDS "${pictures}")
