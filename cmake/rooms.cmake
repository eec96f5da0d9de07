# The few words that the build is written in: library, program and room.

file(CONFIGURE OUTPUT ${PROJECT_BINARY_DIR}/empty.cpp CONTENT "")

# headers(NAME [OF headers] [LINKS targets] [OPTIONS flags]): the standard headers and these, compiled once for all the
# targets that say HEADERS NAME. Write them in angle brackets: with a full path no other checkout shares the result.
function(headers name)
    cmake_parse_arguments(ARG "" "" "OF;LINKS;OPTIONS" ${ARGN})
    add_library(${name}_headers OBJECT ${PROJECT_BINARY_DIR}/empty.cpp)
    target_link_libraries(${name}_headers PRIVATE ${ARG_LINKS})
    target_compile_options(${name}_headers PRIVATE ${ARG_OPTIONS})
    set_property(TARGET ${name}_headers PROPERTY CXX_COMPILER_LAUNCHER
        ${PROJECT_SOURCE_DIR}/cmake/without_old_header ${CMAKE_CXX_COMPILER_LAUNCHER})
    target_precompile_headers(${name}_headers PRIVATE
        <algorithm> <any> <array> <chrono> <cmath> <cstdint> <deque> <filesystem> <functional> <map> <memory> <optional>
        <set> <span> <stdexcept> <string> <string_view> <unordered_map> <utility> <variant> <vector> ${ARG_OF})
endfunction()

headers(standard)
# For the rooms that seldom change and in which tests spend their time.
headers(optimised OPTIONS ${optimised})

# Gives a target the third-party packages that it names; only its own sources see them.
function(use_packages target)
    foreach(package IN LISTS ARGN)
        pkg_check_modules(${package} REQUIRED QUIET ${package})
        target_include_directories(${target} SYSTEM PRIVATE ${${package}_INCLUDE_DIRS})
        target_link_libraries(${target} PRIVATE ${${package}_LINK_LIBRARIES})
    endforeach()
endfunction()

macro(set_up_target name)
    if(NOT ARG_HEADERS)
        set(ARG_HEADERS standard)
    endif()
    target_precompile_headers(${name} REUSE_FROM ${ARG_HEADERS}_headers)
    target_compile_options(${name} PRIVATE $<TARGET_PROPERTY:${ARG_HEADERS}_headers,COMPILE_OPTIONS>)
    target_link_libraries(${name} PUBLIC ${ARG_LINKS} Threads::Threads)
    use_packages(${name} ${ARG_PACKAGES})
endmacro()

# join_folders(VARIABLE TARGET ABOVE): where folders are units, puts one for each in the place of the sources that the
# variable lists. It includes them by their path below the folder ABOVE, as if they were headers: with a full path no
# other checkout would share the result.
function(join_folders variable target above)
    if(NOT FOLDERS_ARE_UNITS)
        return()
    endif()
    set(folders)
    set(units)
    foreach(source IN LISTS ${variable})
        cmake_path(RELATIVE_PATH source BASE_DIRECTORY ${above})
        cmake_path(GET source PARENT_PATH folder)
        list(APPEND folders ${folder})
        string(APPEND includes_${folder} "#include <${source}>\n")
    endforeach()
    list(REMOVE_DUPLICATES folders)
    foreach(folder IN LISTS folders)
        set(unit ${CMAKE_CURRENT_BINARY_DIR}/units/${target}/${folder}.cpp)
        file(CONFIGURE OUTPUT ${unit} CONTENT "${includes_${folder}}" @ONLY)
        list(APPEND units ${unit})
    endforeach()
    set(${variable} ${units} PARENT_SCOPE)
endfunction()

# library(NAME FOLDER path [EXCEPT regex] [HEADERS name] [LINKS targets] [PACKAGES names])
# All sources below the folder. Whoever links the library, and nobody else, can include "FOLDER_NAME/file.h".
function(library name)
    cmake_parse_arguments(ARG "" "FOLDER;EXCEPT;HEADERS" "LINKS;PACKAGES" ${ARGN})
    cmake_path(ABSOLUTE_PATH ARG_FOLDER NORMALIZE)
    string(REGEX REPLACE "/$" "" ARG_FOLDER ${ARG_FOLDER})
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${ARG_FOLDER}/*.cpp)
    if(ARG_EXCEPT)
        list(FILTER sources EXCLUDE REGEX ${ARG_EXCEPT})
    endif()
    cmake_path(GET ARG_FOLDER PARENT_PATH above)
    join_folders(sources ${name} ${above})
    add_library(${name} STATIC ${sources} ${PROJECT_BINARY_DIR}/empty.cpp)

    cmake_path(GET ARG_FOLDER FILENAME folder_name)
    set(door ${PROJECT_BINARY_DIR}/doors/${name})
    file(MAKE_DIRECTORY ${door})
    file(CREATE_LINK ${ARG_FOLDER} ${door}/${folder_name} SYMBOLIC)
    target_include_directories(${name} PUBLIC ${door})
    set_up_target(${name})
endfunction()

# program(NAME SOURCES files [HEADERS name] [LINKS targets] [PACKAGES names])
function(program name)
    cmake_parse_arguments(ARG "" "HEADERS" "SOURCES;LINKS;PACKAGES" ${ARGN})
    add_executable(${name} ${ARG_SOURCES})
    set_up_target(${name})
endfunction()

# room(NAME [ON rooms] [EXCEPT regex] [HEADERS name] [PACKAGES names]): the library of src/NAME. It stands on the
# rooms after ON, or else on the room named before it.
macro(room name)
    cmake_parse_arguments(ROOM "" "EXCEPT;HEADERS" "ON;PACKAGES" ${ARGN})
    set(below_${name} ${last_room})
    if(ROOM_ON)
        set(below_${name} ${ROOM_ON})
    endif()
    library(${name} FOLDER src/${name} LINKS ${below_${name}} EXCEPT ${ROOM_EXCEPT} HEADERS ${ROOM_HEADERS}
            PACKAGES ${ROOM_PACKAGES})
    set(last_room ${name})
    list(APPEND rooms ${name})
endmacro()
