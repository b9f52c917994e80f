# Each folder of tests is one program, so that what one leaves behind does not disturb the others. Folders below client/
# and standin/ may use the whole client and the stand-in server; those below engine/ only the engine.
enable_testing()
find_package(GTest REQUIRED)

file(GLOB_RECURSE sources CONFIGURE_DEPENDS tests/*Test.cpp)
set(folders)
foreach(source ${sources})
    cmake_path(GET source PARENT_PATH folder)
    list(APPEND folders ${folder})
endforeach()
list(REMOVE_DUPLICATES folders)

# What tests share. It brings the precompiled header of all of them; who uses it links the client too.
file(GLOB sources CONFIGURE_DEPENDS tests/support/*.cpp)
add_library(test-support OBJECT ${sources})
target_include_directories(test-support PUBLIC ${CMAKE_SOURCE_DIR})
target_link_libraries(test-support PUBLIC PkgConfig::LIBRARIES Threads::Threads GTest::gtest)
target_precompile_headers(test-support PRIVATE <engine/Core.h> <gtest/gtest.h>)

foreach(folder ${folders})
    file(GLOB sources CONFIGURE_DEPENDS ${folder}/*.cpp)
    cmake_path(RELATIVE_PATH folder BASE_DIRECTORY ${CMAKE_SOURCE_DIR}/tests OUTPUT_VARIABLE name)
    string(REPLACE / - target test-${name})
    add_executable(${target} ${sources})
    target_link_libraries(${target} engine GTest::gtest GTest::gtest_main)
    if(NOT name MATCHES "^engine")
        target_link_libraries(${target} test-support client standin-server standin-content)
        add_dependencies(${target} content vmard-results)
        if(name MATCHES "^client/tools")
            target_link_libraries(${target} client-tools)
        endif()
    endif()
    target_precompile_headers(${target} REUSE_FROM test-support)
    add_test(NAME ${name} COMMAND ${target} --gtest_brief=1 WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
endforeach()

target_sources(test-gallery PRIVATE app/Player.cpp app/Stock.cpp)
target_sources(test-game PRIVATE app/Player.cpp app/Stock.cpp app/Terminal.cpp)
target_link_libraries(test-engine-data mcrypt)    # checks our cipher against an older one

file(GLOB plays CONFIGURE_DEPENDS tests/play/*.play)
foreach(play ${plays})
    cmake_path(GET play STEM name)
    add_test(NAME play-${name} COMMAND ${CMAKE_SOURCE_DIR}/tests/play/run ${CMAKE_BINARY_DIR} ${play} WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
endforeach()

# The longest ones begin first.
set_tests_properties(game gallery standin/content standin/server engine/model PROPERTIES COST 1000)

# What ./fuzz runs. Files that read what comes from outside tell it which way they went.
if(SANITIZE)
    set(COVERAGE -fsanitize-coverage=inline-8bit-counters,indirect-calls,trace-cmp,pc-table)
    file(GLOB readers engine/asset/*.cpp engine/data/*.cpp engine/text/*.cpp engine/vanim/*.cpp engine/object/Stored.cpp
        client/master/MasterDataDic.cpp client/match/engine/*.cpp client/match/engine/parser/*.cpp client/match/setup/*.cpp client/net/*.cpp client/workdata/*.cpp client/sound/*Table.cpp)
    set_source_files_properties(${readers} PROPERTIES COMPILE_OPTIONS "${COVERAGE}")
    file(GLOB sources CONFIGURE_DEPENDS tests/fuzz/*.cpp)
    list(FILTER sources EXCLUDE REGEX Test.cpp)
    add_executable(fuzz EXCLUDE_FROM_ALL ${sources})
    target_link_options(fuzz PRIVATE -fsanitize=fuzzer)
    target_link_libraries(fuzz engine client standin-server standin-content)
    target_precompile_headers(fuzz REUSE_FROM engine)
endif()

# All measures are one program, which ./bench builds optimised.
file(GLOB_RECURSE sources CONFIGURE_DEPENDS tests/bench/*.cpp)
find_package(benchmark REQUIRED)
add_executable(bench ${sources} tests/support/MadeUpMatch.cpp tests/gallery/ShownMatch.cpp)
target_link_libraries(bench engine client standin-server standin-content benchmark::benchmark)
add_dependencies(bench vmard vmard-server content)    # whose start is measured
target_precompile_headers(bench REUSE_FROM engine)
