# The programs: the client as players and as developers have it, the stand-in server, which asks another one for the results of matches, and
# the packer of stored data.
function(program name)
    add_executable(${name} ${ARGN})
    target_precompile_headers(${name} REUSE_FROM engine)
endfunction()

set(client app/main.cpp app/Player.cpp app/Stock.cpp app/Terminal.cpp)
program(vmard ${client})
target_link_libraries(vmard engine client)

program(vmard-dev ${client})
target_link_libraries(vmard-dev engine client client-tools)

program(vmard-server app/server.cpp)
target_link_libraries(vmard-server engine standin-server standin-content)

program(vmard-results app/results.cpp)
target_link_libraries(vmard-results engine client)
add_dependencies(vmard-server vmard-results)

program(vmard-pack app/pack.cpp)
target_link_libraries(vmard-pack engine standin-content)

# What the game brings with it and what it downloads: made again when a source of it changed. Pictures and songs are kept for
# all checkouts, as ccache keeps what was compiled.
set(content ${CMAKE_BINARY_DIR}/content)
set(kept $ENV{XDG_CACHE_HOME})
if(NOT kept)
    set(kept $ENV{HOME}/.cache)
endif()
file(GLOB_RECURSE sources CONFIGURE_DEPENDS content/*)
foreach(program vmard vmard-dev)
    set(described ${CMAKE_BINARY_DIR}/${program}.classes.json)
    list(APPEND classes ${described})
    add_custom_command(OUTPUT ${described}
        COMMAND $<TARGET_FILE:${program}> --describe > ${described}.new
        COMMAND ${CMAKE_COMMAND} -E copy_if_different ${described}.new ${described}
        DEPENDS ${program} engine client client-tools
        COMMENT "Describing component classes of ${program}")
endforeach()
add_custom_command(OUTPUT ${content}/packed
    COMMAND ${CMAKE_COMMAND} -E env ASAN_OPTIONS=detect_leaks=0 $<TARGET_FILE:vmard-pack>
        ${CMAKE_SOURCE_DIR}/content ${classes} ${content} ${kept}/vmard
    COMMAND ${CMAKE_COMMAND} -E touch ${content}/packed
    DEPENDS vmard-pack engine standin-content ${classes} ${sources}
    COMMENT "Packing content")
add_custom_target(content ALL DEPENDS ${content}/packed)
