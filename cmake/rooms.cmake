# The few words that the build is written in: library, program and room.

file(CONFIGURE OUTPUT ${PROJECT_BINARY_DIR}/empty.cpp CONTENT "")

add_library(standard_headers OBJECT ${PROJECT_BINARY_DIR}/empty.cpp)
target_precompile_headers(standard_headers PRIVATE
    <algorithm> <any> <array> <chrono> <cmath> <cstdint> <deque> <filesystem> <functional> <map> <memory> <optional>
    <set> <span> <stdexcept> <string> <string_view> <unordered_map> <utility> <variant> <vector>)

# Gives a target the third-party packages that it names; only its own sources see them.
function(use_packages target)
    foreach(package IN LISTS ARGN)
        pkg_check_modules(${package} REQUIRED QUIET ${package})
        target_include_directories(${target} SYSTEM PRIVATE ${${package}_INCLUDE_DIRS})
        target_link_libraries(${target} PRIVATE ${${package}_LINK_LIBRARIES})
    endforeach()
endfunction()

macro(set_up_target name)
    target_precompile_headers(${name} REUSE_FROM standard_headers)
    target_link_libraries(${name} PUBLIC ${ARG_LINKS} Threads::Threads)
    use_packages(${name} ${ARG_PACKAGES})
endmacro()

# library(NAME FOLDER path [EXCEPT regex] [LINKS targets] [PACKAGES names])
# All sources below the folder. Whoever links the library, and nobody else, can include "FOLDER_NAME/file.h".
function(library name)
    cmake_parse_arguments(ARG "" "FOLDER;EXCEPT" "LINKS;PACKAGES" ${ARGN})
    cmake_path(ABSOLUTE_PATH ARG_FOLDER NORMALIZE)
    string(REGEX REPLACE "/$" "" ARG_FOLDER ${ARG_FOLDER})
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${ARG_FOLDER}/*.cpp)
    if(ARG_EXCEPT)
        list(FILTER sources EXCLUDE REGEX ${ARG_EXCEPT})
    endif()
    add_library(${name} STATIC ${sources} ${PROJECT_BINARY_DIR}/empty.cpp)

    cmake_path(GET ARG_FOLDER FILENAME folder_name)
    set(door ${PROJECT_BINARY_DIR}/doors/${name})
    file(MAKE_DIRECTORY ${door})
    file(CREATE_LINK ${ARG_FOLDER} ${door}/${folder_name} SYMBOLIC)
    target_include_directories(${name} PUBLIC ${door})
    set_up_target(${name})
endfunction()

# program(NAME SOURCES files [LINKS targets] [PACKAGES names])
function(program name)
    cmake_parse_arguments(ARG "" "" "SOURCES;LINKS;PACKAGES" ${ARGN})
    add_executable(${name} ${ARG_SOURCES})
    set_up_target(${name})
endfunction()

# room(NAME [ON rooms] [EXCEPT regex] [PACKAGES names]): the library of src/NAME. It stands on the rooms after ON,
# or else on the room named before it.
macro(room name)
    cmake_parse_arguments(ROOM "" "EXCEPT" "ON;PACKAGES" ${ARGN})
    set(below_${name} ${last_room})
    if(ROOM_ON)
        set(below_${name} ${ROOM_ON})
    endif()
    library(${name} FOLDER src/${name} LINKS ${below_${name}} EXCEPT ${ROOM_EXCEPT} PACKAGES ${ROOM_PACKAGES})
    set(last_room ${name})
    list(APPEND rooms ${name})
endmacro()
