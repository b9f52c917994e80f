# The programs: the client, the stand-in server and the packer of stored data.
function(program name)
    add_executable(${name} ${ARGN})
    target_precompile_headers(${name} REUSE_FROM engine)
endfunction()

program(vmard app/main.cpp)
target_link_libraries(vmard engine client)

program(vmard-server app/server.cpp)
target_link_libraries(vmard-server engine standin-server)
