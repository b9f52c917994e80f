# The goal nets: a library, found by its name beside the programs.
file(GLOB sources CONFIGURE_DEPENDS standin/goalnet/*.cpp)
add_library(goalnet MODULE ${sources})
target_include_directories(goalnet PRIVATE ${CMAKE_SOURCE_DIR})
target_compile_options(goalnet PRIVATE -fvisibility=hidden)
set_target_properties(goalnet PROPERTIES PREFIX "")
add_dependencies(content goalnet)
