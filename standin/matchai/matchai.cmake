# The match AI: one source, a library for each version, found by its name beside the programs.
foreach(version 0001 11200 11300 11400 11500)
    file(GLOB sources CONFIGURE_DEPENDS standin/matchai/*.cpp)
    add_library(dravo_${version} MODULE ${sources})
    target_include_directories(dravo_${version} PRIVATE ${CMAKE_SOURCE_DIR})
    target_compile_definitions(dravo_${version} PRIVATE PREFIX=v${version} $<$<STREQUAL:${version},0001>:OLDEST>)
    # Fused multiplications would make another match of the same seed.
    target_compile_options(dravo_${version} PRIVATE -O2 -ffp-contract=off -fvisibility=hidden)
    # The oldest one keeps the sanitizers of a test build; a test compares what it says with the others.
    if(NOT version STREQUAL 0001)
        target_compile_options(dravo_${version} PRIVATE -fno-sanitize=all)
    endif()
    set_target_properties(dravo_${version} PROPERTIES PREFIX "")
    add_dependencies(content dravo_${version})
endforeach()
